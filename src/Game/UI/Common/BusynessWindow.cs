using Torvik.Quenbar.Assets.Loading;

namespace Torvik.Quenbar.UI;

/// <summary>Covers the game while it waits for a server. Only the message that the answer has come closes it.</summary>
public sealed class BusynessWindow : UIWindowView, IClosableWindow
{
    [Child] readonly Graph _carRoot = null!;
    [Child] readonly Graph _textRoot = null!;

    /// <summary>The answer may come before the window is open.</summary>
    public BusynessWindow() => Listen<UISystemEventDefine.CloseBusynessWindow>(_ => Close());

    public override async Task Initialize<T>(T data)
    {
        if (await UiToolkitUtils.CreateObjectToGraph(LoadingCover.Car, _carRoot) is { } car)
            car.GetInChildren<SkeletalAnimator>()?.PlaySkeletalClip("idle", true);
        await UiToolkitUtils.CreateObjectToGraph(LoadingWindow.JumpingTitle, _textRoot);
    }

    public void CloseWindow() { }
}
