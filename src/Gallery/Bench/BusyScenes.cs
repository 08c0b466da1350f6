using Torvik.Quenbar.Desktop;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Gallery.Exhibits;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Team;

namespace Torvik.Quenbar.Gallery.Bench;

/// <summary>Where the game has most to do. Each is played from its first frame on, and returns its middle frame in full swing.</summary>
static class BusyScenes
{
    const float SecondsPerTap = 0.9f;
    const int UntilFullSwing = 1800;   // frames
    const int FullSwing = 600;
    const int BossLevel = 21001016;
    const int CardShow = 110;   // no show is shorter
    const int BetweenCards = 240;
    const int ChatLines = 1000;
    const float BriskScroll = 45;   // units a frame

    public static FrameCost Kitchen(FrameMeter meter, int level, bool isUpgraded)
    {
        LevelTrial.Begin(meter.Game, level, change: isUpgraded ? BuyEverything : null);
        return Cook(meter, new(SecondsPerTap));

        static void BuyEverything(LevelEntry row) => LevelTrial.Upgrade(row.Region, item => item.MaxLevel);
    }

    /// <summary>Every card is played by both sides in turn; the time is that of the heaviest show.</summary>
    public static FrameCost BossWithCards(FrameMeter meter)
    {
        LevelTrial.Begin(meter.Game, BossLevel, change: level => level.Limits.Timer = 600);
        var player = new ScriptedPlayer(SecondsPerTap);
        Cook(meter, player);
        var shows = new List<FrameCost[]>();
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries())
            foreach (var side in new[] { PlayerType.Player, PlayerType.Opponent })
            {
                shows.Add(meter.Measure(CardShow, player.Tick, beginning: () => Use(card, side)));
                meter.Measure(BetweenCards, player.Tick);
            }
        return FrameCost.Middle([.. shows.SelectMany(show => show)]) with { Time = shows.Max(show => FrameCost.Middle(show).Time) };
    }

    static void Use(CardEntry card, PlayerType side) =>
        LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, side, BlackHoleHelper.GetBlackHoleIncreasedScore(isRobot: true));

    public static FrameCost Duel(FrameMeter meter)
    {
        meter.ArriveOnStreet().InSeason().PrepareDuel().Tap("BtnPlay").Until(() => LevelManager.Instance is { IsRunning: true }, 60);
        return Cook(meter, new(SecondsPerTap));
    }

    /// <summary>From its foot to the league; every picture on the way is seen for the first time.</summary>
    public static FrameCost Road(FrameMeter meter)
    {
        meter.ArriveOnStreet().Await(UISystem.Current.Open<PlayerGrowthWindow>());
        var list = meter.Run(1).Shown<VirtualList>("CompPanel/ListItem");
        return FrameCost.Middle(meter.MeasureScrolling(list.Pane, BriskScroll));
    }

    /// <summary>From the newest of a thousand lines back to the oldest.</summary>
    public static FrameCost Chat(FrameMeter meter)
    {
        var mate = meter.ReadyForTeams(cooks: false).Founding().OpenTeamPage().Mate("Hana");
        for (var i = 0; i < ChatLines; i++) mate.Say($"{i} " + string.Concat(Enumerable.Repeat("soup and bread ", i * 7 % 11)));
        var list = meter.Tap("BtnChatTab").Run(0.5).Shown<VirtualList>("ListChat");
        while (meter.Await(TeamManager.Instance.PullMoreMessageData())) { }
        list.Pane.ScrollToBottom();
        meter.Run(1);
        return FrameCost.Middle(meter.MeasureScrolling(list.Pane, BriskScroll));
    }

    static FrameCost Cook(FrameMeter meter, ScriptedPlayer player)
    {
        // The game does both behind its loading screen: the kitchen's first picture, and collecting what the loading has left.
        meter.Run(1 / 60.0);
        WarmUp.TidyMemory();
        meter.Measure(UntilFullSwing, player.Tick);
        return FrameCost.Middle(meter.Measure(FullSwing, player.Tick));
    }
}
