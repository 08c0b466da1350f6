using Torvik.Quenbar.Protocol;

namespace Torvik.Quenbar.Tasks;

/// <summary>A button of the side menu, with a moving icon and the time that is left.</summary>
public abstract class SideMenuButton : Button
{
    [Child("BaseNode/Render")] readonly Graph _render = null!;
    [Child("BaseNode/TextCountDown")] readonly RemainingTime _textCountDown = null!;

    /// <summary>UTC.</summary>
    public DateTime EndTime { get; protected set; }

    public abstract string GetActivityName();

    /// <summary>Also called when the countdown has run down.</summary>
    public abstract void RefreshUI();

    protected async Task ShowIcon(string path)
    {
        var icon = await UiToolkitUtils.CreateObjectToGraph(path, _render);
        icon?.GetInChildren<SkeletalAnimator>()?.PlaySkeletalClip("idle", isLoop: true);
    }

    protected void InitCountDown()
    {
        if (GetActivityName() == InGameEventNames.INVITE_FRIENDS) ShowText("INVITE_ENTRY");   // it never ends
        else if (ActivityConfig.Current.GetDesTextIdByActivityName(GetActivityName()) is { Length: > 0 } key) ShowText(key);
        else ShowCountDown();
    }

    protected void ShowText(string key)
    {
        _textCountDown.Stop();
        _textCountDown.Value = StringUtils.GetLocalizedString(key) ?? "";
    }

    /// <summary>A countdown that starts at zero refreshes nothing: that would start it again, without end.</summary>
    void ShowCountDown()
    {
        var left = TimeKit.GetTimeSpanByDate(EndTime, useLocalTime: false);
        Log.Verbose($"countDownSpan.TotalSeconds is {left.TotalSeconds}, ActivityName = {GetActivityName()}");
        _textCountDown.CountTo(EndTime, left > TimeSpan.Zero ? RefreshUI : null);
    }
}
