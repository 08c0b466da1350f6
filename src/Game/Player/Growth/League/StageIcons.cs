/*
 * Turns a league stage's numbers into the picture addresses of its emblems and of the line across
 * the road. SetData composes these addresses and hands them to the loaders, while the static
 * LevelUrl and LineUrl give the same addresses without a component. Grey or normal colour is
 * separate state: SetData leaves it as it was, so a caller that binds another stage must also call
 * SetColorStatus.
 */
using static Torvik.Quenbar.Player.Growth.PlayerGrowthHelper;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>A stage's emblem with its level.</summary>
public sealed class CompStageSmallIcon : AbstractUIComponent
{
    [Child] readonly Controller _colorStatus = null!;
    [Child] readonly Loader _loaderStageBg = null!;
    [Child] readonly Loader _loaderStageLevel = null!;

    /// <summary>
    /// Stage 3 at level 2 gives icon_stage_3_2_s; the big icon uses the same name without the _s.
    /// </summary>
    public static string LevelUrl(PlayerStageEntry stage) => $"{StagePackage}icon_stage_{stage.Stage}_{stage.StageLevel}_s";

    public void SetData(PlayerStageEntry stage)
    {
        _loaderStageBg.Url = $"{StagePackage}icon_stage_{stage.Stage}";
        _loaderStageLevel.Url = LevelUrl(stage);
    }

    public void SetColorStatus(bool isGray) => _colorStatus.Page = isGray ? "Gray" : "Normal";
}

/// <summary>A stage's emblem over a banner with its name.</summary>
public sealed class CompStageBigIcon : AbstractUIComponent
{
    [Child] readonly Controller _colorStatus = null!;
    [Child] readonly Loader _loaderStageName = null!;
    [Child] readonly Text _textStageName = null!;
    [Child] readonly Loader _loaderStageLevel = null!;

    public void SetData(PlayerStageEntry stage)
    {
        _loaderStageName.Url = $"ui://{GetStageAssetPackageName()}/icon_stage_{stage.Stage}";
        Log.Verbose("BigStageIconUrl = " + _loaderStageName.Url);
        // A missing text becomes empty, so the name of an earlier stage does not stay on the
        // banner.
        _textStageName.Value = StringUtils.GetLocalizedString(stage.TextId) ?? "";
        _loaderStageLevel.Url = $"{StagePackage}icon_stage_{stage.Stage}_{stage.StageLevel}";
    }

    public void SetColorStatus(bool isGray) => _colorStatus.Page = isGray ? "Gray" : "Normal";
}

/// <summary>A line across the road in a stage's metal, with pennants.</summary>
public sealed class CompStageItemLine : AbstractUIComponent
{
    [Child] readonly Loader _loaderBaseLine = null!;
    [Child] readonly Loader _loaderAddLine = null!;

    public static string LineUrl(int stage) => $"{RoadPackage}stage_line_{stage}";

    public void SetData(int stage)
    {
        _loaderBaseLine.Url = LineUrl(stage);
        _loaderAddLine.Url = LineUrl(stage) + "_1";
        // Binding turns the added line on again, so a caller that wants it hidden must call
        // SetAddLineStatus after SetData.
        SetAddLineStatus(true);
    }

    public void SetAddLineStatus(bool isShow) => _loaderAddLine.Visible = isShow;
}
