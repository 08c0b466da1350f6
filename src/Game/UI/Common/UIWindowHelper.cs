namespace Torvik.Quenbar.UI;

/// <summary>Short ways to the windows that many features open.</summary>
public static class UIWindowHelper
{
    /// <summary>
    /// Seconds; systems take two presses within half a second for a double click. The second one would take away unread what
    /// the first has brought.
    /// </summary>
    public const float AfterDoubleClick = 0.5f;

    const string PurchaseDiamondWindow = "PurchaseDiamondWindow";

    /// <summary>Activities by the names under which others ask for them; the last word tells whether they need a network.</summary>
    static readonly Dictionary<string, (string Window, bool NeedsNetwork)> Activities = new()
    {
        ["welcome_pack"] = ("WelcomePackWindow", true),
        ["piggy_bank"] = ("PiggyBankWindow", true),
        ["invite_friends"] = ("InviteFriendsWindow", false),
    };

    /// <summary>A message that goes by itself.</summary>
    /// <param name="duration">Seconds.</param>
    public static void ShowTips(string? tips, float duration = 2)
    {
        if (string.IsNullOrWhiteSpace(tips)) return;
        (Game.Current.Packages.Create("CommonUIPackage", "TipsComponent") as CommonTipsComponent)?.Show(tips, duration);
    }

    /// <summary>
    /// Tells that something failed which the game cannot go on without. Ends when the player wants the way out;
    /// the other button leaves the game.
    /// </summary>
    public static async Task AskAfterFailure(string tipsKey, string wayOutKey)
    {
        var answered = new TaskCompletionSource();
        try { await AskOrQuit("START_FAILED_TITLE", tipsKey, wayOutKey, () => answered.TrySetResult()); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            BootStrap.GiveUp(error);   // not even the question opens
            throw;
        }
        await answered.Task;
    }

    /// <summary>A question above all other windows; its second button leaves the game.</summary>
    /// <param name="closed">Called when it has gone, whatever was answered.</param>
    public static async Task AskOrQuit(string titleKey, string tipsKey, string stayKey, Action? closed = null)
    {
        var question = await UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Title = StringUtils.GetLocalizedString(titleKey),
            Tips = StringUtils.GetLocalizedString(tipsKey),
            Picture = CommonTipsWindow.SadHost,
            ConfirmButtonTitle = StringUtils.GetLocalizedString(stayKey),
            CloseCallback = closed,
            ShowQuitButton = true,
            QuitButtonTitle = StringUtils.GetLocalizedString("LEAVING_COMPETITION_BUTTON_QUIT"),
            QuitCallback = BackButtonResponder.Quit,
        });
        question.AlwaysOnTop = true;
    }

    /// <summary>Covers the game until somebody calls this again with false.</summary>
    public static async Task DisplayBusynessWindow(bool display)
    {
        if (display) await UISystem.Current.Open<BusynessWindow>();
        else UISystemEventDefine.CloseBusynessWindow.SendEventMessage();
    }

    /// <param name="flyTargetPos">Where bought diamonds fly to, on the stage.</param>
    public static void OpenPurchaseDiamondWindow(Vector2? flyTargetPos = null) =>
        Open(PurchaseDiamondWindow, flyTargetPos is { } place ? new PurchaseDiamondWindowData(place) : null);

    public static void OpenPurchaseDiamondWindow(HudItemBase? hudItem) =>
        OpenPurchaseDiamondWindow(
            hudItem is { HudItemType: HudItemType.Diamond } ? UiToolkitUtils.GetRootPosition(hudItem.LoaderIcon) : null);

    public static void OpenPurchaseDiamondWindow(CommonHudListContent? hudContent) =>
        OpenPurchaseDiamondWindow(hudContent?.GetHudItem(HudItemType.Diamond));

    public static Task OpenActivityWindow(string eventName)
    {
        Log.Notice("[OpenActivityWindow] " + eventName);
        if (!Activities.TryGetValue(eventName, out var activity)) return Task.CompletedTask;
        if (!activity.NeedsNetwork || UISystem.Current.RequireNetwork()) Open(activity.Window);
        return Task.CompletedTask;
    }

    /// <summary>No activity has a preview.</summary>
    public static void OpenActivityPreviewWindow(string eventName) { }

    /// <summary>Opens a window by its name and does not wait for it.</summary>
    public static void Open(string viewName, object? data = null) => Work.Start(() => UISystem.Current.Open(viewName, data), viewName);
}

public sealed record PurchaseDiamondWindowData(Vector2 FlyTargetPos);
