using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The head of the preparation: which level it is, how hard, and what it asks for.</summary>
public sealed class CompTopContent : AbstractUIComponent
{
    const int Hard = 1, SuperHard = 2;
    const float TextWidth = 500;

    [Child] readonly Controller _difficulty = null!;
    [Child] readonly RichText _textLevel = null!;
    [Child("CompHudListContent")] readonly CommonHudListContent _hudListContent = null!;
    [Child] readonly CompLevelInfoWithSinglePlayer _compLevelInfoWithSinglePlayer = null!;
    [Child] readonly CompLevelInfoWithDoublePlayer _compLevelInfoWithDoublePlayer = null!;

    public CommonHudListContent HudListContent => _hudListContent;

    public void Initialize(BattleType battleType)
    {
        _hudListContent.SetData([HudItemType.Diamond]);
        if (battleType == BattleType.Pvp) return;
        var level = LevelInfo.Current;
        if (level.LevelType == LevelType.SpecialRule)
        {
            _difficulty.Page = "BonusLevel";
            return;
        }
        _difficulty.Index = level.Diff;
        _textLevel.Width = Math.Min(_textLevel.Width, TextWidth);
        _textLevel.Value = $"{StringUtils.GetLocalizedString("BOOSTERS_CHOICE_LEVEL")} {level.Region}-{level.RegionLvl}{DifficultyOf(level)}";
        CompLevelInfoBase info = level.BattleType == BattleType.PveWithRobot ? _compLevelInfoWithDoublePlayer : _compLevelInfoWithSinglePlayer;
        info.Visible = true;
        info.Initialize(level.Diff);
    }

    static string DifficultyOf(LevelInfo level) => level.Diff switch
    {
        Hard => " " + StringUtils.GetLocalizedString("BOOSTERS_CHOICE_HARD"),
        SuperHard => " " + StringUtils.GetLocalizedString("BOOSTERS_CHOICE_SUPER_HARD"),
        _ => "",
    };
}
