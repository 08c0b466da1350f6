/*
 * Shows one activity in the side menu: its icon, remaining time, bubble and red point. Initialize
 * binds the button to its activity and to the events, and RefreshUI then redraws it from the
 * activity's status whenever an update names it or a countdown ends. A score event starts
 * CheckShowGetScore, which plays the gain and counts the bubble up to the new number. While that
 * runs, IsPlayingAnimation keeps RefreshUI from touching the bubble.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

public sealed class ActivityButton : SideMenuButton
{
    const float GrowTime = 0.6f;
    const float PopScale = 1.4f;
    const float PopTime = 0.3f;

    [Child] readonly UIComponent _baseNode = null!;
    [Child("BaseNode/Type")] readonly Controller _typeController = null!;
    [Child("BaseNode/TipBubble")] readonly UIComponent _tipBubble = null!;
    [Child("BaseNode/TipBubble/ImageIcon")] readonly Loader _tipsBubbleIcon = null!;
    [Child("BaseNode/TipBubble/Text")] readonly Text _tipsBubbleText = null!;
    [Child("BaseNode/TipBubble/TextCtr")] readonly Controller _tipsBubbleCtr = null!;
    [Child("BaseNode/GetScoreItem/Gain/ScoreIcon")] readonly Loader _scoreIcon = null!;
    [Child("BaseNode/GetScoreItem/Gain/ScoreText")] readonly Text _scoreText = null!;
    [Child("BaseNode/GetScoreItem/GetScoreRight")] readonly Transition _getScoreRight = null!;
    [Child("BaseNode/GetScoreItem/GetScoreLeft")] readonly Transition _getScoreLeft = null!;

    public IActivity Activity { get; private set; } = null!;

    public bool IsPlayingAnimation { get; private set; }

    public override string GetActivityName() => Activity.GetActivityName();

    /// <summary>
    /// Activity and Name are set first, because the listeners and RefreshUI depend on them. The
    /// first refresh can already close the activity and dispose this button, hence the check before
    /// the icon is loaded.
    /// </summary>
    public async Task Initialize(IActivity data)
    {
        Activity = data;
        Name = GetActivityName();
        _typeController.Page = $"{data.GetMenuType()}";
        if (data is ISideMenuScore score) _scoreIcon.Url = $"ui://CommonResIconPackage/icon_{score.ScoreId}";
        Click.Add(() => data.OnClick(this));
        Listen<ActivityEventDefine.ActivityGetScore>(_ => Work.Start(CheckShowGetScore, Name));
        Listen<ActivityEventDefine.ActivityEntryUpdate>(message =>
        {
            if (message.ActivityName == Name) RefreshUI();
        });
        RedPointEventSystem.Instance.Init(data.GetRedPointEventType(), this);   // on the corner: inside the tile the icon drowns it
        RefreshUI();
        if (!IsDisposed) await ShowIcon(ActivityManager.IconAddressOf(Name));
    }

    public override void RefreshUI()
    {
        if (IsDisposed) return;
        var status = Activity.GetStatus();
        if (status == ActivityStatus.Unavailable) ActivityEventDefine.ActivityEntryClosed.SendEventMessage(GetActivityName());
        // Asking for the status or announcing the closure can make the menu dispose this button,
        // so it is checked a second time before any child is touched.
        if (IsDisposed) return;

        if (status is ActivityStatus.InSettle or ActivityStatus.SettledAndWaitReceiveRewards or ActivityStatus.IsJustShow)
            ShowText("ICON_TIPS_RESULTS");
        else if (status != ActivityStatus.IsMissedThisEvent)
        {
            // An activity that has yet to start counts down to its start, any other to its end.
            // EndTime has to be set before InitCountDown, which reads it. A missed event keeps
            // whatever text it had.
            if (Activity is ISideMenuTime time) EndTime = status == ActivityStatus.WaitingActive ? time.StartDateTime : time.EndDateTime;
            InitCountDown();
        }
        if (Activity is ISideMenuBubble bubble && !IsPlayingAnimation) ShowTipsBubble(bubble);
    }

    /// <summary>Until a gain has been shown, the bubble keeps the number from before it.</summary>
    void ShowTipsBubble(ISideMenuBubble bubble)
    {
        _tipBubble.Visible = bubble.BubbleEnabled;
        if (!bubble.BubbleEnabled) return;
        // A bubble that can grow shows BubbleNumber, the value before the gain; GrowText later
        // counts from there to ShowBubbleText.
        _tipsBubbleText.Value = bubble.GetBubbleStyle(bubble.BubbleNumberGrowEnabled ? $"{bubble.BubbleNumber}" : bubble.ShowBubbleText);
        _tipsBubbleIcon.Url = bubble.ShowBubbleIconUrl;
        _tipsBubbleCtr.Page = bubble.ShowBubbleIconUrl.Length > 0 ? "Icon" : "TextOnly";
    }

    /// <summary>
    /// Does nothing unless the activity has a gain to show. Touches are blocked until the pop is
    /// over, and the flag is cleared even if a step throws, as the bubble would otherwise never be
    /// refreshed again.
    /// </summary>
    async Task CheckShowGetScore()
    {
        if (Activity is not ISideMenuScore gaining || !gaining.CheckShowGetScore(out var score)) return;
        Log.Info($"CheckShowGetScore: {score}");
        IsPlayingAnimation = true;
        try
        {
            using var block = UITouchController.Block(this);
            await ShowGain(score);
            UiToolkitUtils.ShakeScale(_baseNode, PopScale, PopTime);
            if (Activity is ISideMenuBubble bubble) GrowText(bubble);
            // Waits for the pop of 0.3 only, while the number grows for 0.6. The flag is therefore
            // down when the growth completes, and the RefreshUI called at that point may redraw
            // the bubble.
            await Clock.Game.Delay(PopTime, this);
        }
        finally { IsPlayingAnimation = false; }
    }

    Task ShowGain(int score)
    {
        _scoreText.Value = $"+{score}";
        var transition = Activity.GetMenuType() == MenuType.Left ? _getScoreLeft : _getScoreRight;
        // The hooks are set before the transition plays, so that its sounds are in place when it
        // reaches them.
        transition.SetHook("ShowSound", () => SEManager.Instance.Play(SoundEffect.ScoreShow));
        transition.SetHook("HideSound", () => SEManager.Instance.Play(SoundEffect.ScoreHide));
        return transition.PlayAsync();
    }

    void GrowText(ISideMenuBubble bubble)
    {
        // Only a plain whole number can be counted up to; a text such as "3/5" is shown at once
        // instead.
        if (!int.TryParse(bubble.ShowBubbleText, CultureInfo.InvariantCulture, out var target))
        {
            ShowTipsBubble(bubble);
            return;
        }
        // The cast cuts off fractions, so in growing from 3 to 8 the bubble shows 8 only at the
        // very end.
        Tween.Value((float)bubble.BubbleNumber, target, GrowTime, count => _tipsBubbleText.Value = bubble.GetBubbleStyle($"{(int)count}"))
            .SetEase(Ease.Linear).SetTarget(_tipsBubbleText).OnComplete(RefreshUI);
    }

    /// <summary>Lets a guide point at the button of an activity that can be joined.</summary>
    public void CheckGuide()
    {
        // An activity that has not started, is being settled or was missed triggers no guide.
        if (Activity.GetStatus() is ActivityStatus.NoQualifyJoin or ActivityStatus.IsWaitJoin or ActivityStatus.IsActive)
            GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.ShowEntry, new List<string> { GetActivityName() });
    }
}
