/*
 * Show plays the entry and starts a timer that calls Hide, and each change of state first passes
 * through Turn, which stops the timer and both transitions so that an earlier showing cannot
 * disturb the next.
 */
namespace Torvik.Quenbar.Duel;

/// <summary>Shows one emote beside a chef, and goes by itself.</summary>
public sealed class RestaurantPvpEmojiBubble : AbstractUIComponent
{
    /// <summary>Seconds.</summary>
    const float DelayHideTime = 5;

    [Child("Body/LoaderEmoji")] readonly Loader _loaderEmoji = null!;
    [Child("Show")] readonly Transition _showTransition = null!;
    [Child("Hide")] readonly Transition _hideTransition = null!;

    Tween? _delayTweener;

    public bool IsShow { get; private set; }

    public bool IsHide => !IsShow;

    public void Show(int emojiId)
    {
        _loaderEmoji.Url = RestaurantPvpEmojiSelectPanel.PictureOf(emojiId);
        Show();
    }

    public void Show()
    {
        Turn(isShow: true);
        Visible = true;
        _showTransition.Play();
        _delayTweener = Tween.Wait(DelayHideTime, Hide).SetTarget(this);
    }

    public void Hide()
    {
        Turn(isShow: false);
        // IsShow is already false, but the bubble stays visible until the transition has ended.
        _hideTransition.Play(() => Visible = false);
    }

    public void ImmediatelyHide()
    {
        Turn(isShow: false);
        Visible = false;
    }

    void Turn(bool isShow)
    {
        IsShow = isShow;
        // Without this, a second Show after 3 seconds would be hidden 2 seconds later by the first
        // timer.
        _delayTweener?.Kill();
        _showTransition.Stop();
        _hideTransition.Stop();
    }
}
