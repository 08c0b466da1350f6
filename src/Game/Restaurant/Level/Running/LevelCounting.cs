/*
 * Listens to the events of guests, kitchen, boosters and cards from construction until Dispose,
 * and writes them into the LevelRuntimeData it was given. Most messages that name a side must pass
 * IsOwn, so the opponent's dishes, gold and hearts stay out; guests are judged more finely,
 * because both sides may share them. It also raises the career's guest counts in the save, from
 * which LevelManager works out the satisfaction rate after a win.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Turns what happens in a level into the player's numbers. The other side of a level keeps its own.</summary>
sealed class LevelCounting : IDisposable
{
    const int NoProp = -1;

    readonly EventGroup _events = new();
    readonly LevelRuntimeData _data;
    readonly LevelInfo _levelInfo;

    public LevelCounting(LevelRuntimeData data, LevelInfo levelInfo)
    {
        _data = data;
        _levelInfo = levelInfo;
        ListenToGuests();
        ListenToKitchen();
        ListenToBoosters();
        ListenToCards();
    }

    /// <summary>
    /// Ends all the listening at once; handlers left behind would go on counting a later level's
    /// events into this level's data.
    /// </summary>
    public void Dispose() => _events.Dispose();

    void ListenToGuests()
    {
        _events.Listen<CustomerEventDefine.CustomerLeft>(CustomerLeft);
        _events.Listen<CustomerEventDefine.FinishOrder>(message => { if (IsOwn(message.PlayerType)) _data.FinishCustomerOrder(1); });
        _events.Listen<CustomerEventDefine.SettleHeart>(message => { if (IsOwn(message.PlayerType)) _data.AddHeartCount(message.Count); });
        _events.Listen<CustomerEventDefine.SettleLike>(message => { if (IsOwn(message.PlayerType)) _data.AddLikeCount(message.Count); });
        _events.Listen<CustomerEventDefine.GenerateCustomer>(message =>
        {
            // The same test as for the current count in CustomerLeft, so that a guest who was
            // counted on arrival is counted on leaving too. Change both together.
            if (IsOwn(message.PlayerType) || !_levelInfo.LevelEntry.CustomerStandAlone) _data.AddCreateCustomerCount(1);
        });
    }

    void ListenToKitchen()
    {
        // Combos are counted without asking for a side, unlike the gold and dishes below.
        _events.Listen<LevelEventDefine.ComboLevelUpdate>(message => _data.AddCombo(message.Level));
        _events.Listen<LevelEventDefine.GetGoldByCombo>(message => _data.AddComboGolds(message.Count));
        _events.Listen<LevelEventDefine.SettleSingleOrderGold>(message =>
        {
            if (IsOwn(message.PlayerType)) _data.AddDishGold(message.Gold);
        });
        _events.Listen<LevelEventDefine.ExpenseCharged>(message =>
        {
            // A charged expense is split: the price of the orders goes to the dish gold and the
            // tips to their own count.
            if (!IsOwn(message.Expense.PlayerType)) return;
            _data.AddDishGold(message.Expense.OrdersPrice);
            _data.AddTipGolds(message.Expense.Tips);
        });
        _events.Listen<LevelEventDefine.CompleteOrder>(message => { if (IsOwn(message.PlayerType)) _data.AddDishCount(1); });
        _events.Listen<LevelEventDefine.ProductBurnt>(message =>
        {
            // The place is noted before the count rises, so whoever reacts to the count already
            // finds where it happened.
            FailedAt(LevelResult.Burned, message.Target.WorldPosition);
            _data.AddBurntCount(1);
        });
        _events.Listen<LevelEventDefine.ThrowProduct>(message =>
        {
            FailedAt(LevelResult.ThrowAway, message.Container.Object.WorldPosition);
            _data.AddThrowCount(1);
        });
        _events.Listen<LevelEventDefine.ServeWrongDish>(_ => _data.AddServeWrongDishCount(1));
    }

    void ListenToBoosters()
    {
        _events.Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ =>
        {
            _data.UsePropResume(NoProp);
            _data.RelieveLimitTarget();
            _data.AddUsePropNum(1);
        });
        // The number of props used rises in every level, but the profile's record for each level
        // only outside duels.
        _events.Listen<UserEventDefine.CostShortcutProp>(message =>
        {
            _data.AddUsePropNum(1);
            if (_levelInfo.IsPveLevel)   // the id of a duel is another level's, which would become easier
                GameSave.Current.Get<PlayerBehaviorProfile>().OnUsePropInLevel(_levelInfo.LevelId, message.Id);
        });
        _events.Listen<UserEventDefine.AddGameTimeByUseShortcutProp>(message => _data.AddExtraLimitTimer(message.Time));
        _events.Listen<UserEventDefine.AddCustomerByUseShortcutProp>(message => _data.AddExtraCustomer(message.Count));
    }

    void ListenToCards()
    {
        _events.Listen<LevelEventDefine.AddSkillScore>(message =>
        {
            if (IsOwn(message.PlayerType)) _data.AddSkillScore(message.GoalType, message.Score);
        });
        _events.Listen<LevelEventDefine.AddGoalScoreByCard>(message =>
        {
            if (IsOwn(message.PlayerType)) _data.AddGoalScore(message.GoalType, message.Score);
        });
        _events.Listen<LevelEventDefine.ObtainGoldCoinByCard>(message =>
        {
            if (IsOwn(message.PlayerType)) _data.AddObtainGoldCoinCountByCard(message.Value);
        });
    }

    static bool IsOwn(PlayerType playerType) => playerType == PlayerType.Player;

    /// <summary>
    /// Keeps one place for each kind of failure, so a second burnt dish replaces the place of the
    /// first. The world position is turned into a stage position with a depth of 0.
    /// </summary>
    void FailedAt(LevelResult limit, Vector3 world) => _data.FailPos[limit] = new(Camera.ToStage(world), 0);

    void CustomerLeft(CustomerEventDefine.CustomerLeft message)
    {
        // The total takes in guests of both sides. An opponent's guest also counts as currently
        // left when the sides share their guests, and then the method ends. A player's own guest
        // goes on to the player's count and, if unhappy, to the lost ones: one lost guest raises
        // all four counts by 1.
        _data.AddTotalLeftCustomerCount(message.CustomerId, 1);
        if (IsOwn(message.PlayerType) || !_levelInfo.LevelEntry.CustomerStandAlone) _data.AddCurLeftCustomerCount(1);
        if (!IsOwn(message.PlayerType)) return;
        _data.AddLeftCustomerCount(message.CustomerId, 1);
        if (message.IsFailToLeave)
        {
            FailedAt(LevelResult.LostCustomer, message.LeftPos);
            _data.AddLostCustomerCount(1);
        }
        // The career counts only guests who were the player's alone, and none who were sent home.
        // UpdateCareer tests the same state before it sets the satisfaction rate.
        var hasOwnGuests = _levelInfo.LevelEntry.ServeCustomerState == ServeCustomerState.SceneStandaloneAndCustomerStandalone;
        if (hasOwnGuests && !message.IsSentHome) CountCareer(message.IsFailToLeave);
    }

    /// <summary>The save's file is written at the end of the level, not for every guest.</summary>
    static void CountCareer(bool isLost)
    {
        // The setter takes a whole value and not a difference, so the new one is the stored count
        // plus 1: with 12 served guests, the next one sets 13.
        var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
        var type = isLost ? PlayerCareerType.LostCustomerCnt : PlayerCareerType.ServerCustomerCnt;
        var career = behaviour.CareerData;
        behaviour.SetPlayerCareerValueByType(type, 1 + (isLost ? career.LostCustomerCnt : career.ServerCustomerCnt), savesFile: false);
    }
}
