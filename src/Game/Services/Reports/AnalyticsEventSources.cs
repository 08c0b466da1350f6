/*
 * Listens to messages of the game and builds one report from each, which On writes to the log and
 * passes to AnalyticsTracking. A builder that returns null sends nothing. Level reports are built
 * in layers: OfLevel fills what they share, OfPlayedLevel adds the goals reached, and
 * LevelCompleted adds stars and coins. Much of the content is read from the save and the current
 * level when the message arrives, not from the message itself.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Services.Reports;

/// <summary>Turns the game's messages into reports, so that no feature has to know of them.</summary>
public sealed class AnalyticsEventSources : IAnalyticsEventSources
{
    readonly EventGroup _eventGroup = new();

    /// <summary>
    /// Read from the save at each use, so a report carries the value of that moment.
    /// </summary>
    static int MaxLevelId => GameSave.Current.Get<RestaurantProfile>().MaxPassLevelId;

    /// <summary>Novice levels are told by how many of them are won.</summary>
    public static int FixLevelId(int levelId) =>
        GameSave.Current.Get<GuideProfile>() is { IsPassedNoviceLevel: false } novice ? novice.NoviceLevel : levelId;

    public void RegisterEventSources()
    {
        On<UserEventDefine.ConsumablesCountChanged>(CountChanged);
        On<UserEventDefine.VirtualCurrencySpent>(CurrencySpent);
        // The message names just the card and the reason; PropUsed takes level and restaurant from
        // LevelInfo.Current.
        On<UserEventDefine.UsedCard>(used => PropUsed(used.Id, used.Reason));
        On<UserEventDefine.GetCard>(got => PropEarned(got.Id, got.Count, got.Reason));
        On<GuideEventDefine.TriggerBegin>(guide => new EventTutorialStarted { TutorialID = guide.Id });
        On<GuideEventDefine.GuideComplete>(guide => new EventTutorialFinished { TutorialID = guide.Id, IsTutorialSkipped = guide.IsSkip });
        On<GeneralEventDefine.UnlockEntry>(unlocked => new EventTrophyRoadProgress { TrophyRoadId = unlocked.Id });
        On<LevelEventDefine.LevelStart>(start => OfLevel<EventLevelStarted>(start.LevelEntry));
        // One message covers two endings. A level manager with GiveUp set makes it a quit, without
        // the goals reached; otherwise, also when there is no level manager, it is reported as a
        // failure.
        On<LevelEventDefine.GameFailTriggered>(end => LevelManager.Instance is { GiveUp: true }
            ? OfLevel<EventLevelQuited>(end.LevelInfo.LevelEntry)
            : OfPlayedLevel<EventLevelFailed>(end.LevelInfo));
        On<LevelEventDefine.LevelComplete>(LevelCompleted);
        // Leaving a level by this message is reported under the same event as giving up.
        On<LevelEventDefine.GameAbandoned>(end => OfLevel<EventLevelQuited>(end.LevelInfo.LevelEntry));
        On<GeneralEventDefine.ExperimentGroupChanged>(changed =>
            new EventExperiment { ExperimentName = changed.ExperimentName, ExperimentGroup = changed.ExperimentGroup });
        On<TeamEventDefine.TeamRequestMessageSendSuccess>(help =>
            new EventTeamHelpRequested { TeamId = help.TeamId, PropId = help.PropId });
        On<TeamEventDefine.ClaimTeamRequestSuccess>(help => new EventTeamHelpCompleted { TeamId = help.TeamId, PropId = help.PropId });
        // A booster given to the team counts as used, with a fixed reason because none is taken
        // from the message.
        On<TeamEventDefine.DonateBoosterMessageSendSuccess>(gift => PropUsed(gift.CardId, "TeamDonateBooster"));
    }

    void On<TMessage>(Func<TMessage, AnalyticsEvent?> report) where TMessage : IEventMessage => _eventGroup.Listen<TMessage>(message =>
    {
        // Null is the builders' way to say that this message needs no report, as CountChanged does
        // for money that is spent.
        if (report(message) is not { } reported) return;
        Log.Verbose($"[AnalyticsEventSources] Log{reported.GetDefaultEventName()} {string.Join(' ', reported.ToParams())}");
        AnalyticsTracking.Instance.LogEvent(reported);
    });

    /// <summary>Money that is spent comes with a message of its own.</summary>
    static AnalyticsEvent? CountChanged(UserEventDefine.ConsumablesCountChanged change)
    {
        var isMoney = change.Id is SharedConsts.CoinId or SharedConsts.GemId;
        // The sign decides the direction. A change of -3 gems returns null, since CurrencySpent
        // reports it and it would otherwise be counted twice; -1 of another item becomes a used
        // prop. A gain of 5 coins goes on to the currency event below, and a gain of any other
        // item becomes an earned prop.
        if (change.ChangeCount < 0) return isMoney ? null : PropUsed(change.Id, change.Reason);
        if (!isMoney) return PropEarned(change.Id, change.ChangeCount, change.Reason);
        return new EventVirtualCurrencyEarned
        {
            VirtualCurrencyID = change.Id,
            VirtualCurrencyAmount = change.ChangeCount,
            VirtualCurrencyEarnedSource = change.Reason,
        };
    }

    static EventVirtualCurrencySpent CurrencySpent(UserEventDefine.VirtualCurrencySpent spent) => new()
    {
        VirtualCurrencyID = spent.Id,
        VirtualCurrencyAmount = spent.Count,
        VirtualCurrencySpentReason = spent.Reason,
        PropId = spent.BoosterId,
        PropAmount = spent.BoosterAmount,
        MaxLevelId = MaxLevelId,
    };

    static EventPropEarned PropEarned(int id, int count, string reason) =>
        new() { PropId = id, PropAmount = count, PropEarnedSource = reason };

    /// <summary>A duel is told by its restaurant alone: its id is that of another level.</summary>
    static EventPropUsed PropUsed(int id, string reason) => new()
    {
        PropId = id,
        PropUsedReason = reason,
        LevelId = LevelInfo.Current.BattleType == BattleType.Pvp ? 0 : LevelInfo.Current.LevelId,
        RestaurantId = LevelInfo.Current.LevelEntry.Region,
    };

    static EventLevelCompleted LevelCompleted(LevelEventDefine.LevelComplete end)
    {
        // The shared layers come first, and the values that belong to a win alone are then set on
        // the same object.
        var reported = OfPlayedLevel<EventLevelCompleted>(end.LevelInfo);
        reported.LevelStarReached = LevelManager.Instance?.LevelScore ?? 0;
        // Parts of a coin are dropped: 12.7 is reported as 12.
        reported.LevelCoinEarned = (int)MathF.Floor(end.LevelRuntimeData.CurGolds);
        return reported;
    }

    static T OfPlayedLevel<T>(LevelInfo level) where T : LevelEndAnalyticsEvent, new()
    {
        var reported = OfLevel<T>(level.LevelEntry);
        // The managers are asked at the time of the report, so they must still hold the finished
        // level; without one the goal is 0. The same 0 stands for a level without a robot
        // opponent.
        reported.LevelGoalReached = LevelManager.Instance?.LevelGoalReached ?? 0;
        reported.BotLevelGoalReached = LevelManagerWithRobot.Instance?.GetRobotLevelGoal() ?? 0;
        return reported;
    }

    static T OfLevel<T>(LevelEntry level) where T : LevelAnalyticsEvent, new()
    {
        var (chosen, owned) = (GameSave.Current.Get<PersistenceProfile>(), GameSave.Current.Get<ConsumablesProfile>());
        // LevelId passes through FixLevelId, so with the novice levels unfinished and NoviceLevel
        // at 2 it is 2, whatever id the entry has. Of the chosen cards the first is reported, of
        // the props the first two by position; an empty place gives 0. Goal and type are sent as
        // text, because an enum or another object would not be a supported parameter.
        return new()
        {
            LevelId = FixLevelId(level.Id),
            MaxLevelId = MaxLevelId,
            LevelGoal = level.LevelGoal.ToString(),
            LevelType = level.BattleType.ToString(),
            BoosterId = chosen.GetCurSelectCards().FirstOrDefault()?.Id ?? 0,
            Perk1Id = chosen.GetCurSelectProps().ElementAtOrDefault(0)?.Id ?? 0,
            Perk2Id = chosen.GetCurSelectProps().ElementAtOrDefault(1)?.Id ?? 0,
            UserCoins = owned.GetCount(SharedConsts.CoinId),
            UserGems = owned.GetCount(SharedConsts.GemId),
        };
    }
}
