/*
 * Plays the show between losing a level and what comes after it. Initialize picks the text and the
 * band, OnShown starts ShowAnimation, and that runs ShowLimit for results with a broken limit,
 * then the line, and closes the window itself. CloseWindow hands over: novices go straight to
 * ShowGameFail, others get GameFailReasonWindow, which receives ShowGameFail as its callback for
 * giving up. Without a LevelManager nothing follows.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Shows why a level is lost: first the spot where a rule was broken, then a line that runs across the screen.</summary>
public sealed class GameFailReasonHintWindow : UIWindowView, IClosableWindow
{
    const float SpotSize = 300;
    const float SpotY = -20;
    const float IconScale = 2.5f;
    const float LookTime = 0.6f, GrowTime = 1.5f, FadeTime = 1;

    static readonly string[] Bands = ["bg_lanse", "bg_zise", "bg_zihong"];

    [Child("RootNode/LoaderBg")] readonly Loader _loaderBg = null!;
    [Child("RootNode/TextDes")] readonly Text _textDes = null!;
    [Child] readonly UIComponent _maskLayer = null!;
    [Child("MaskLayer/HighLightMask")] readonly Graph _highLightMask = null!;
    [Child] readonly UIComponent _compFailReasonIcon = null!;
    [Child("CompFailReasonIcon/Icon")] readonly Loader _failReasonIcon = null!;
    [Child] readonly Transition _showHint = null!;

    LevelResult _levelResult;

    public override Task Initialize<T>(T data)
    {
        // Without a result the window still opens, with Unknown and so with an empty line of text.
        _levelResult = DataAs<GameFailReasonHintWindowData>(data)?.LevelResult ?? LevelResult.Unknown;
        _textDes.Value = Reason() ?? "";
        // Difficulties past the last band share it: 5 gives index 2.
        _loaderBg.Url = "ui://GameResultWindowPackage/" + Bands[Math.Clamp(LevelInfo.Current.Diff, 0, Bands.Length - 1)];
        return Task.CompletedTask;
    }

    string? Reason() => _levelResult switch
    {
        LevelResult.TimeOverFail =>
            StringUtils.GetLocalizedString("LEVEL_FAILED_OUT_OF", StringUtils.GetLocalizedString("LEVEL_FAILED_TIME")),
        LevelResult.CustomerOverFail =>
            StringUtils.GetLocalizedString("LEVEL_FAILED_OUT_OF", StringUtils.GetLocalizedString("LEVEL_FAILED_CUSTOMERS")),
        LevelResult.ThrowAway => StringUtils.GetLocalizedString("FAILED_TIPS_THROW"),
        LevelResult.Burned => StringUtils.GetLocalizedString("FAILED_TIPS_CASSEROLE"),
        LevelResult.LostCustomer => StringUtils.GetLocalizedString("FAILED_TIPS_ANGRY"),
        _ => "",
    };

    public override void OnShown()
    {
        base.OnShown();
        Start(ShowAnimation);
    }

    async Task ShowAnimation()
    {
        // Released when the method ends, which is after the finally block: touches stay blocked
        // until CloseWindow has run.
        using var block = UITouchController.Block(this);
        try
        {
            if (_levelResult.BrokenLimit() != null) await ShowLimit();
            await _showHint.PlayAsync();
        }
        finally
        {
            if (!IsDisposed) CloseWindow();   // the level must go on, whatever happened in the show
        }
    }

    /// <summary>All but the spot is dark, and the broken rule grows out of it.</summary>
    async Task ShowLimit()
    {
        // No recorded place for this result means no spot to show; the line still runs, as the
        // caller goes on.
        if (LevelManager.Instance is not { } level || !level.LevelRuntimeData.FailPos.TryGetValue(_levelResult, out var place)) return;
        var spot = new Vector2(place.X, place.Y + SpotY);
        // A square with a radius of half its side is a circle. A place at (400, 300) gives the
        // spot (400, 280) and the mask position (250, 130).
        _highLightMask.DrawRectangle(SpotSize, SpotSize, 0, default, Color.White);
        (_highLightMask.Radius, _highLightMask.Position) = (SpotSize / 2, spot - new Vector2(SpotSize / 2));
        _maskLayer.Visible = true;
        (_compFailReasonIcon.Position, _failReasonIcon.Url) = (spot, level.GetLimitLoader(_levelResult)?.Url ?? "");
        SEManager.Instance.Play(SoundEffect.GameTriggerFail);
        await Clock.Game.Delay(LookTime, this);   // the sign would hide what has happened
        _compFailReasonIcon.Visible = true;
        _ = Tween.Value(1, IconScale, GrowTime, scale => _compFailReasonIcon.Scale = new(scale)).SetTarget(_compFailReasonIcon);
        // The fade waits 1 s and lasts 1 s, so it outlasts the 1.5 s of growth; awaiting it covers
        // both, and the mask goes only when the icon has faded.
        await Tween.Value(1f, 0, FadeTime, alpha => _compFailReasonIcon.Alpha = alpha).SetDelay(FadeTime).SetTarget(_compFailReasonIcon);
        _maskLayer.Visible = false;
    }

    /// <summary>Who is past the novice levels is offered to go on.</summary>
    public void CloseWindow()
    {
        // ShowAnimation calls this at its end even if the window was closed in the meantime, and a
        // second pass would open the next window again.
        if (IsClose) return;
        Close();
        if (LevelManager.Instance == null) return;
        if (!GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel) ShowGameFail();
        else LevelEnd.Open(nameof(GameFailReasonWindow), new GameFailReasonWindowData(_levelResult, ShowGameFail));
    }

    void ShowGameFail()
    {
        // As a callback this may run much later, so the level is looked up again.
        if (LevelManager.Instance is not { } level) return;
        LevelEventDefine.ShowGameFailed.SendEventMessage(_levelResult, level.LevelRuntimeData, level.LevelInfo);
        level.ShowGameFailWindow();
    }
}
