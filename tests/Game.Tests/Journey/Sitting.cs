/*
 * Starts the game on a given folder and server and carries the walker through it. All waiting goes
 * through Until, which calls Glance each frame: it follows guides and, once a window has stayed on
 * top undisturbed for a while, lets Answer deal with it. Reach, Settle, GoTo and GoHome build on
 * that wait, so a caller gets its window only when it is calm. Diary and Ledger are handed in from
 * outside and gather faults and bookings, and a fault ends the wait and fails the test.
 */
using System.Runtime.CompilerServices;
using Torvik.Quenbar.Common.Reward.UI;
using Torvik.Quenbar.Duel;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.RateUs;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Services;
using Torvik.Quenbar.Shop;
using Torvik.Quenbar.Shop.CardWindows;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tasks;
using Torvik.Quenbar.Tutorial;
using static Torvik.Quenbar.Tests.Journey.Sight;

namespace Torvik.Quenbar.Tests.Journey;

/// <summary>One run of the program. Whatever the walker waits for, he follows guides and answers the windows that come between.</summary>
sealed class Sitting : IDisposable
{
    // Seconds
    const double Look = 0.6, LookAtStreet = 1.5, LongestWait = 400;

    readonly Diary _diary;
    readonly EventGroup _events;
    readonly Newcomer _pupil;
    UIWindowView? _seen;
    double _seenSince;

    /// <summary>
    /// The listeners are registered before the first scene is loaded, so that what happens during
    /// the start is noted too. Show must exist before the pupil, who is built on it.
    /// </summary>
    public Sitting(DataFolder folder, SteppedServer server, int seed, Ledger ledger, Diary diary)
    {
        var game = new Game(new() { Data = folder, Log = diary, Seed = seed, WallClock = server.GetUtcNow });
        SteppedServer.Connect(game, server);
        Show = new(game, "journey");
        Ledger = ledger;
        _diary = diary;
        _pupil = new(Show);
        _events = new();
        diary.Follow(_events);
        ledger.Follow(_events);
        SceneManagerUtility.LoadScene(SharedConsts.SceneNameGameStart);
        Show.Until(() => SceneManagerUtility.ActiveSceneName == SharedConsts.SceneNameMain);
    }

    public Showcase Show { get; }

    public Ledger Ledger { get; }

    public static bool IsNovice => !GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel;

    /// <summary>
    /// A missing UI system also counts as busy, since null is not false.
    /// </summary>
    bool IsBusy => !UITouchController.IsEnabled || UISystem.Find()?.IsOpening != false || Show.Game.Get<SceneSwitch>().IsRunning;

    /// <summary>Seconds for which the top window has been waiting for the player.</summary>
    double Calm => Clock.Real.Now - _seenSince;

    /// <param name="work">What he does in the kitchen meanwhile, each frame.</param>
    public void Until(Func<bool> isThere, Action? work = null, [CallerArgumentExpression(nameof(isThere))] string what = "")
    {
        // Forgets the window seen before, so that each wait measures its calm from its own
        // beginning.
        _seen = null;
        _seenSince = Clock.Real.Now;
        // A fault ends the wait at once, so it is reported in place of a timeout.
        Show.Until(() => _diary.Faults.Count > 0 || isThere(), LongestWait, what: what, eachFrame: () =>
        {
            work?.Invoke();
            Glance();
        });
        // Mistakes and lost guide steps are collected only after the wait, so they do not cut it
        // short, but they fail it here even if its condition was met.
        _diary.Faults.AddRange(Show.Game.Get<Mistakes>().Take());
        _diary.Faults.AddRange(_pupil.Lost.Select(step => $"The guide's step {step} points at nothing"));
        if (_diary.Faults.Count > 0) Assert.Fail(string.Join('\n', _diary.Faults));
    }

    /// <summary>Until the window waits for him and no guide has anything to say about it.</summary>
    public TWindow Reach<TWindow>(double calm = Look / 2) where TWindow : UIWindowView
    {
        // The default calm is 0.3 seconds, half of what Glance allows before it answers a window.
        // That lets the caller have the window he asked for before it is closed; a calm of 0.6 or
        // more would lose this lead.
        Until(() => _seen is TWindow && Calm >= calm, what: typeof(TWindow).Name);
        return (TWindow)_seen!;
    }

    /// <summary>
    /// Waits longer than for other windows, so that those which open by themselves over the street
    /// can come first. Glance never answers the street itself, so the longer wait does no harm.
    /// </summary>
    public MainWindow Settle() => Reach<MainWindow>(LookAtStreet);

    public SwitchView GoTo(NavigationButtonType page)
    {
        // Each tap is followed by another wait for a calm street and a new look at the open page,
        // so a tap that led nowhere is repeated.
        for (var main = Settle(); ; main = Settle())
        {
            if (main.GetCurrentOpenView() == main.GetView(page)) return main.GetView(page);
            Show.TapAt(main.All<NavigationButton>().Single(button => button.ButtonType == page).CentreInRoot);
        }
    }

    /// <summary>Back on the street everything adds up.</summary>
    public void GoHome()
    {
        // BookDeeds has to come before Check, because upgrades and tasks enter the ledger only
        // there.
        GoTo(NavigationButtonType.PVE);
        Ledger.BookDeeds();
        Ledger.Check();
    }

    public void Dispose()
    {
        _events.Dispose();
        Show.Dispose();
        Show.Game.Dispose();
    }

    void Glance()
    {
        var top = Top;
        // A guide is under way but its window is not on top yet, so nothing may be tapped.
        var isGuideComing = GuideManager.Instance.IsInGuide && top is not GuideWindow;
        // Any change or hindrance restarts the clock. A window first seen at 10.0 seconds is
        // answered from 10.6 on, if nothing intervenes.
        if (top != _seen || IsBusy || isGuideComing) (_seen, _seenSince) = (top, Clock.Real.Now);
        else if (top is GuideWindow guide) _pupil.Answer(guide);
        else if (top is not (null or MainWindow) && Calm >= Look)
        {
            Answer(top);
            // Treats the window as new, so one that is still open gets another 0.6 seconds before
            // the next tap.
            _seen = null;
        }
    }

    /// <summary>Takes what is offered for nothing and closes what he has not asked for.</summary>
    void Answer(UIWindowView window)
    {
        // The order of the cases matters: the preparation window is played in the tutorial but
        // escaped from later, and the wheel is spun only while that is free. A window that no case
        // matches stays open.
        switch (window)
        {
            case NoviceLevelWindow or PreparationWindow when IsNovice:
                Show.TryTap("BtnPlay");
                break;
            case UnlockWindowBase or RewardWindow or TreasureChestRewardWindow or RestaurantPvpResultWindow or GameWinWindowBase:
            case { Name: "QuickChoseCharacterWindow" or "QuickModifyNameWindow" }:
                // TryTap takes the first name that can be reached, so the order of the names is
                // their priority.
                Show.TryTap("BtnChoose", "BtnOK", "BtnNext", "BtnCollect", "BtnTouchPad");
                break;
            case GameFailWindowBase or PlayerGrowthWindow:
                Show.TryTap("BtnBack");
                break;
            case RandomlyObtainedCardWindowBase draw:
                // The same draw may be answered several times before it closes, so its cards are
                // booked once, and only when they are ready to collect.
                if (draw.WindowStatus == WindowStatus.WaitCollect && Ledger.IsNew(draw))
                    Ledger.Book("drawn cards", draw.RewardCardEntries.Select(card => new RewardItem(card, 1)));
                Show.TryTap("BtnCollect", "BtnTouchPad");
                break;
            case CommonTipsWindow when window.Texts().Contains("New season"):
                // The rewards are read before the tap, while they are still unclaimed.
                if (Ledger.IsNew(window)) Ledger.Book("duel seasons", RestaurantPvpProfile.Current.UnclaimedRewards);
                Show.TryTap("BtnConfirm");
                break;
            case WelcomePackWindow:
                var pack = ShopConfig.Current.QueryEntriesByType(ShopItemType.GiftPack)[0].Reward;
                if (Show.TryTap("BtnBuy")) Ledger.Book("welcome pack", ((RewardBundleEntry)pack.ItemEntry!).BundledRewards);
                break;
            // The tap is part of the condition: the diamonds are booked and the bank emptied only
            // if the button could be reached.
            case PiggyBankWindow when Show.TryTap("BtnBuy"):
                Ledger.Book("piggy bank", Ledger.Gems, Ledger.Pig);
                Ledger.Pig = 0;
                break;
            case LuckySpinWindow when ((UIComponent)Showcase.FindUi(window, "BtnSpin")!).Controller("BtnState")!.Page == "Free":
                Show.TryTap("BtnSpin");
                break;
            case PreparationWindow or WorkTableUpgradeWindow or WorkTableUpgradeReceiveWindow or LevelScoreWindow or GameFailReasonWindow:
            case LuckySpinWindow or RankWindow or RateUsWindow or NotificationPermissionTipsWindow or PurchaseShortcutPropWindow:
                // These are closed only when nobody asked for them, since Reach returns before
                // they have been calm for long enough to be answered.
                Show.Game.Pointers.Key("Escape");
                break;
        }
    }
}
