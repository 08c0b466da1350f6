/*
 * Shows the start of the game, the loading screen and the windows shared by many features. Start
 * watches the launch itself, while the other exhibits call MainScreen first and begin from a
 * settled main window. Open starts a window without waiting for its end, and the exhibit then lets
 * time run until the window is ready for a picture. Some scenes are driven by events instead of
 * taps, and these need a listener that is already there.
 */
using Torvik.Quenbar.Assets.Loading;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>The start, the loading screen and the windows that every feature shares.</summary>
public static class Windows
{
    [Exhibit("Windows/Start")]
    public static void Start(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        show.Run(0.02).Strip("comes", 0.4);
        show.Run(0.3).Shot("splash");
        // Find may give nothing this early in the start, which counts as not yet. Further down the
        // system exists, and Current is used.
        show.Until(() => UISystem.Find()?.GetTopWindow() is ILoadingView);
        show.Run(0.3).Shot("window");
        show.Strip("street-comes", 1.2);
        show.Until(() => UISystem.Current.GetTopWindow() is IMainWindow);
        show.Run(0.5).Shot("main");
    }

    [Exhibit("Windows/Loading")]
    public static void Loading(Showcase show)
    {
        MainScreen(show);
        Open<LoadingWindow>(show);
        // Sent after the window is open, because an event reaches only those who listen at that
        // moment.
        SceneEventDefine.LoadingBarProgressUpdate.SendEventMessage(0.62f, true);
        show.Run(0.7).Shot();
        show.Strip("letters", 1, new(0, 560, 1080, 860));
    }

    /// <summary>From the street into the kitchen and back, as the player sees it.</summary>
    [Exhibit("Windows/Trip")]
    public static void Trip(Showcase show)
    {
        MainScreen(show);
        // Chosen before the jump, so that the kitchen knows which level to open when its scene
        // loads.
        LevelInfo.Current.LevelId = 21001001;
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameGameScene);
        // The additional five seconds let the kitchen settle before the way back begins.
        show.Strip("there", 1.4).Run(5);
        SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        show.Strip("back", 1.4);
    }

    [Exhibit("Windows/Quit question")]
    public static void QuitQuestion(Showcase show)
    {
        MainScreen(show);
        // Nothing is opened by code here: the key alone brings up the question.
        show.Game.Pointers.Key("Escape");
        show.Run(0.03).Strip("opens", 0.45, new(0, 600, 1080, 1740));
        show.Run(0.5).Shot();
        show.Tap("BtnConfirm").Strip("closes", 0.25, new(0, 600, 1080, 1740));
    }

    [Exhibit("Windows/Question box")]
    public static void QuestionBox(Showcase show)
    {
        MainScreen(show);
        // With ReverseTwoButton the two buttons change places, which the picture "mirrored"
        // records.
        var question = new CommonTipsWindowData
        {
            Title = "Leave the team?",
            Tips = "Your friends will cook without you. You can join again at any time.",
            ShowQuitButton = true,
            ReverseTwoButton = true
        };
        Open<CommonTipsWindow, CommonTipsWindowData>(show, question);
        show.Run(0.5).Shot("mirrored");
        // Each box is closed before the next one opens, since this exhibit is about single boxes
        // and not about a pile of them.
        show.Tap("BtnConfirm").Run(0.3);
        Open<CommonTipsWindow, CommonTipsWindowData>(
            show, new() { Title = "Saved", Tips = "Everything is in its place.", ShowConfirmButton = true });
        show.Run(0.5).Shot("one-button");
        show.Tap("BtnConfirm").Run(0.3);
        // Without a title and without buttons for an answer, the box can only be left through
        // BtnClose.
        Open<CommonTipsWindow, CommonTipsWindowData>(show, new() { Tips = "A message without a title and without an answer." });
        show.Run(0.5).Shot("message");
        show.Tap("BtnClose").Run(0.3);
        Open<CommonTipsWindow, CommonTipsWindowData>(show, new()
        {
            Title = "A long story",
            ShowConfirmButton = true,
            Picture = CommonTipsWindow.SadHost,
            Tips = "Once upon a time there was a small waffle stand at the end of a long street. Nobody knew its cook, "
                + "but everybody knew the smell of her waffles, and so it came that the street was never empty again.",
        });
        show.Run(0.5).Shot("long");
    }

    /// <summary>Each window hides the one below it and brings it back when it closes.</summary>
    [Exhibit("Windows/Stack")]
    public static void Stack(Showcase show)
    {
        MainScreen(show);
        // Covers the middle of the stage, where the boxes open and close.
        Box middle = new(0, 600, 1080, 1740);
        Open<CommonTipsWindow, CommonTipsWindowData>(
            show, new() { Title = "First", Tips = "I was here before the others.", ShowConfirmButton = true });
        show.Run(0.6);
        // The first box is left open, so the second has something to hide and to bring back.
        Open<CommonTipsWindow, CommonTipsWindowData>(
            show, new() { Title = "Second", Tips = "The first one waits below me.", ShowQuitButton = true });
        show.Strip("second-comes", 0.5, middle);
        show.Run(0.5);
        Open<NetOffLineWindow>(show);
        show.Run(0.6).Shot("third");
        // The windows close in the reverse order of their opening. This tap ends the third, and
        // the two on BtnConfirm end the second and then the first. The same name works twice
        // because only the top box is shown.
        show.Tap("BtnClose").Strip("second-returns", 0.5, middle);
        show.Run(0.5).Tap("BtnConfirm").Run(0.6).Shot("first-again");
        show.Tap("BtnConfirm").Run(0.5).Shot("empty");
    }

    [Exhibit("Windows/Busy")]
    public static void Busy(Showcase show)
    {
        MainScreen(show);
        Open<BusynessWindow>(show);
        show.Run(0.6).Shot();
        // The busy window offers the player no button, so an event closes it.
        UISystemEventDefine.CloseBusynessWindow.SendEventMessage();
        show.Run(0.3).Shot("over");
    }

    [Exhibit("Windows/Tips")]
    public static void Tips(Showcase show)
    {
        MainScreen(show);
        UIWindowHelper.ShowTips("Not enough [color=#ffc529]gold[/color] yet", 1);
        show.Strip("toast-flies", 1.6, new(0, 1000, 1080, 1340));
        UIWindowHelper.ShowTips("The first guests of the day are on their way to your kitchen", 1);
        show.Run(0.4).Shot("toast");
        // Lets the second toast go before the bubble is put on the stage.
        show.Run(1.5);
        var bubble = (CommonBubbleTipsComponent)show.Put("ui://CommonUIPackage/CompBubbleTips");
        // The bubble points at the play button, so that button must be on the stage when this is
        // called.
        bubble.ShowTips("Opens at level 12", Showcase.FindUi(show.Game.Stage, "BtnPlay")!);
        show.Strip("bubble-opens", 0.3, new(200, 1540, 880, 2040));
        show.Run(0.5).Shot("bubble");
        show.Run(3).Shot("bubble-gone");
    }

    /// <summary>The currencies count to their new values.</summary>
    [Exhibit("Windows/Currencies")]
    public static void Currencies(Showcase show)
    {
        MainScreen(show);
        var gold = GameSave.Current.Get<ConsumablesProfile>();
        gold.AddConsumable(SharedConsts.CoinId, "Exhibit", 123500);
        // Adding to the save does not move the number on the screen. This event, sent for the same
        // currency, starts the counting.
        GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(SharedConsts.CoinId);
        show.Strip("count", 0.6, new(0, 0, 1080, 200));
        show.Run(0.5).Shot();
    }

    /// <summary>The game as a player finds it after its start.</summary>
    static void MainScreen(Showcase show)
    {
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        // The main window can be on top while the start scene is still there, so both conditions
        // are needed. A UISystem that does not exist yet fails the first one and the wait goes on.
        show.Until(() => UISystem.Find()?.GetTopWindow() is IMainWindow && show.Game.World.Find(SharedConsts.SceneNameGameStart) == null);
        show.Run(0.5);
    }

    /// <summary>
    /// For windows that take no data: null is passed on as an object.
    /// </summary>
    static void Open<T>(Showcase show) where T : UIWindowView => Open<T, object?>(show, null);

    /// <summary>
    /// Started as separate work and not awaited, so the exhibit can film the window while it opens.
    /// The short run only sets it going, and callers add their own time before a shot. The type's
    /// name labels the work.
    /// </summary>
    static void Open<T, U>(Showcase show, U data) where T : UIWindowView
    {
        Work.Start(() => UISystem.Current.Open<T, U>(data), typeof(T).Name);
        show.Run(0.02);
    }
}
