/*
 * Presents a guest with the mission of a level and closes by a tap or by itself. Initialize sets
 * the texts and loads the figure, which DoShowAnimation then lets enter, with AllowClosing as the
 * callback of that clip. Until AllowClosing has run, _isCanClose makes CloseWindow do nothing.
 */
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>A guest announces the mission of the level that is about to begin. A tap sends him away.</summary>
public sealed class SpecificMissionsLoadingWindow : UIWindowView, IClosableWindow
{
    /// <summary>Seconds after which the level begins without a tap, as all others do.</summary>
    const float ReadingTime = 6;

    [Child] readonly Graph _puppetNode = null!;
    [Child] readonly Text _textDes = null!;
    [Child] readonly RichText _textTitle = null!;

    SkeletalAnimator? _puppetAnimation;
    bool _isCanClose;

    public override async Task Initialize<T>(T data)
    {
        var mission = LevelManager.Instance!.LevelInfo.LevelEntry.SpecificMissionType;
        _textTitle.SetVariable("Des", StringUtils.GetLocalizedString("RESTAURANT_STARTING_TIPS1") ?? "");
        if (DescriptionOf(mission) is { } key) _textDes.Value = StringUtils.GetLocalizedString(key) ?? "";
        Log.Verbose($"Load    {mission.FigureAddress()}");
        // Stays null when no object comes back; the show and the hide animation both allow for
        // that.
        _puppetAnimation = (await UiToolkitUtils.CreateObjectToGraph(mission.FigureAddress(), _puppetNode))?.Get<SkeletalAnimator>();
        Click.Add(CloseWindow);
    }

    public override void DoShowAnimation()
    {
        base.DoShowAnimation();
        SEManager.Instance.Play(SoundEffect.MissionShow);
        // Without a figure there is no clip to call back, so closing is allowed at once; otherwise
        // neither a tap nor the time would end the window.
        if (_puppetAnimation == null) AllowClosing();
        else _puppetAnimation.PlaySkeletalClip("Show", isLoop: false, "Idle", isNextLoop: true, AllowClosing);
    }

    public override void DoHideAnimation()
    {
        _puppetAnimation?.PlaySkeletalClip("Hide", isLoop: false);
        base.DoHideAnimation();
    }

    public void CloseWindow()
    {
        if (_isCanClose) Close();
    }

    void AllowClosing() => Start(async () =>
    {
        // Set ahead of the wait, so that a tap counts during these 6 seconds instead of after
        // them.
        _isCanClose = true;
        await Clock.Game.Delay(ReadingTime, this);
        Close();
    });

    /// <returns>Null for the text that the window has by itself.</returns>
    static string? DescriptionOf(SpecificMissionType mission) => mission switch
    {
        SpecificMissionType.FastDelivery => "RESTAURANT_STARTING_FAST_DELIVERY",
        SpecificMissionType.RushHour => "RESTAURANT_STARTING_RUSH_HOUR",
        SpecificMissionType.HeartyBrunch => "RESTAURANT_STARTING_HEARTY_BRUNCH",
        SpecificMissionType.Common => "RESTAURANT_STARTING_COMMON",
        _ => null,
    };
}
