/*
 * Turns the messages of a running level into the player's counts. Initialize hangs handlers for
 * guests, kitchen, boosters and cards on one EventGroup, and UnRegisterEvents drops them together,
 * so the two calls frame the time in which anything is counted. Handlers that check a player type
 * let PlayerType.Player through, and some guest counts also take the other side when guests are
 * shared. Amounts then go through the Add methods or straight into a counter, and a broken limit
 * also leaves its place in FailPos.
 */
using Torvik.Quenbar.Common.BaseInfo;
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Level;

// What happens in the level becomes numbers. The other side of a level keeps its own.
public sealed partial class LevelRuntimeData
{
    readonly EventGroup _events = new();

    public void Initialize()
    {
        ListenToGuests();
        ListenToKitchen();
        ListenToBoosters();
        ListenToCards();
    }

    public void UnRegisterEvents()
    {
        Log.Notice("-----------LevelRuntimeData  UnRegisterEvents");
        _events.RemoveAllListener();
    }

    void ListenToGuests()
    {
        _events.Listen<CustomerEventDefine.CustomerLeft>(CustomerLeft);
        _events.Listen<CustomerEventDefine.FinishOrder>(message => { if (IsOwn(message.PlayerType)) CurServerCustomerCount++; });
        _events.Listen<CustomerEventDefine.SettleHeart>(message => { if (IsOwn(message.PlayerType)) AddHeartCount(message.Count); });
        _events.Listen<CustomerEventDefine.SettleLike>(message => { if (IsOwn(message.PlayerType)) AddLikeCount(message.Count); });
        _events.Listen<CustomerEventDefine.GenerateCustomer>(message =>
        {
            // A guest made for the other side counts too when guests do not stand alone.
            // CustomerLeft uses the same condition for CurLeftCustomerCount, so arrivals and
            // departures are counted over the same guests.
            if (IsOwn(message.PlayerType) || !levelInfo.LevelEntry.CustomerStandAlone) AddCreateCustomerCount(1);
        });
    }

    void ListenToKitchen()
    {
        _events.Listen<LevelEventDefine.ComboLevelUpdate>(message => AddCombo(message.Level));
        _events.Listen<LevelEventDefine.GetGoldByCombo>(message => AddComboGolds(message.Count));
        _events.Listen<LevelEventDefine.SettleSingleOrderGold>(message => { if (IsOwn(message.PlayerType)) AddDishGold(message.Gold); });
        _events.Listen<LevelEventDefine.ExpenseCharged>(message =>
        {
            if (!IsOwn(message.Expense.PlayerType)) return;
            // Price and tips are booked apart so that TipGolds can be told from dish gold, yet
            // both raise CurGolds: a bill of 30 with 5 in tips adds 35 in two steps.
            AddDishGold(message.Expense.OrdersPrice);
            AddTipGolds(message.Expense.Tips);
        });
        _events.Listen<LevelEventDefine.CompleteOrder>(message => { if (IsOwn(message.PlayerType)) AddDishCount(1); });
        _events.Listen<LevelEventDefine.ProductBurnt>(message =>
        {
            FailedAt(LevelResult.Burned, message.Target.WorldPosition);
            BurntCount++;
        });
        _events.Listen<LevelEventDefine.ThrowProduct>(message =>
        {
            FailedAt(LevelResult.ThrowAway, message.Container.Object.WorldPosition);
            ThrowCount++;
        });
        _events.Listen<LevelEventDefine.ServeWrongDish>(_ => ServeWrongDishCount++);
    }

    void ListenToBoosters()
    {
        _events.Listen<UserEventDefine.OneMoreTimeByUseShortcutProp>(_ =>
        {
            // RelieveLimitTarget goes by the result that LevelManager holds now, so this message
            // has to arrive while the result that ended the level is still set.
            IsUsePropResume = true;
            RelieveLimitTarget();
            UsePropItem++;
        });
        _events.Listen<UserEventDefine.CostShortcutProp>(_ => UsePropItem++);
        _events.Listen<UserEventDefine.AddGameTimeByUseShortcutProp>(message => AddExtraLimitTimer(message.Time));
        _events.Listen<UserEventDefine.AddCustomerByUseShortcutProp>(message => AddExtraCustomer(message.Count));
    }

    void ListenToCards()
    {
        _events.Listen<LevelEventDefine.AddSkillScore>(message =>
        {
            // Skill scores are summed for each goal type and stay out of the goal counts, unlike
            // card scores. A first score of 3 finds no entry and stores 3; a following 2 makes it
            // 5.
            if (IsOwn(message.PlayerType))
                _skillScores[message.GoalType] = _skillScores.GetValueOrDefault(message.GoalType) + message.Score;
        });
        _events.Listen<LevelEventDefine.AddGoalScoreByCard>(message =>
        {
            if (IsOwn(message.PlayerType)) AddGoalScore(message.GoalType, message.Score);
        });
        _events.Listen<LevelEventDefine.ObtainGoldCoinByCard>(message =>
        {
            if (IsOwn(message.PlayerType)) ObtainGoldCoinCountByCard += message.Value;
        });
    }

    static bool IsOwn(PlayerType playerType) => playerType == PlayerType.Player;

    /// <summary>
    /// The limit is the key, so a second burnt dish overwrites the place of the first while
    /// BurntCount goes on rising. The place is converted from world to stage, with 0 as its depth.
    /// </summary>
    void FailedAt(LevelResult limit, Vector3 world) => FailPos[limit] = new(Camera.ToStage(world), 0);

    /// <summary>
    /// Three counts with different reach: every departure raises the total, the player's own or
    /// shared guests raise CurLeftCustomerCount, and only the player's own raise LeftCustomerCount.
    /// So a guest of the other side in a level with shared guests raises the first two and then
    /// stops at the return, without touching losses or the career.
    /// </summary>
    void CustomerLeft(CustomerEventDefine.CustomerLeft message)
    {
        TotalLeftCustomerCount++;
        if (IsOwn(message.PlayerType) || !levelInfo.LevelEntry.CustomerStandAlone) CurLeftCustomerCount++;
        if (!IsOwn(message.PlayerType)) return;
        LeftCustomerCount++;
        if (message.IsFailToLeave)
        {
            FailedAt(LevelResult.LostCustomer, message.LeftPos);
            CurLostCustomerCount++;
        }
        if (levelInfo.LevelEntry.ServeCustomerState == ServeCustomerState.SceneStandaloneAndCustomerStandalone)
            CountCareer(message.IsFailToLeave);
    }

    /// <summary>The save's file is written at the end of the level, not for every guest.</summary>
    static void CountCareer(bool isLost)
    {
        var behaviour = GameSave.Current.Get<PlayerBehaviorProfile>();
        var type = isLost ? PlayerCareerType.LostCustomerCnt : PlayerCareerType.ServerCustomerCnt;
        var career = behaviour.CareerData;
        // The setter takes the new total and not a step: with 41 lost so far, one more writes 42.
        behaviour.SetPlayerCareerValueByType(type, 1 + (isLost ? career.LostCustomerCnt : career.ServerCustomerCnt), savesFile: false);
    }

    void AddGoalScore(LevelGoal goalType, float score)
    {
        // Gold and tips keep their fractions, while the casts cut the others towards zero: 2.7
        // likes add 2. Goals without a case, Combo among them, add nothing.
        switch (goalType)
        {
            case LevelGoal.Gold: AddDishGold(score); break;
            case LevelGoal.Like: AddLikeCount((int)score); break;
            case LevelGoal.Dish: AddDishCount((int)score); break;
            case LevelGoal.Heart: AddHeartCount((int)score); break;
            case LevelGoal.Tips: AddTipGolds(score); break;
        }
        // Sent after the count has changed, so a listener reads the new value, and in addition to
        // what the Add call itself may have announced.
        if (goalType == levelInfo.LevelGoal) LevelEventDefine.LevelGoalChangedByCard.SendEventMessage(PlayerType.Player);
    }

    /// <summary>The player goes on: what ended the level is forgiven, other counts stay.</summary>
    void RelieveLimitTarget()
    {
        // Only the three broken limits have a count to clear. A level lost by time or by the end
        // of its guests changes nothing here, and neither does null when there is no level.
        switch (LevelManager.Instance?.Result)
        {
            case LevelResult.LostCustomer: CurLostCustomerCount = 0; break;
            case LevelResult.Burned: BurntCount = 0; break;
            case LevelResult.ThrowAway: ThrowCount = 0; break;
        }
    }
}
