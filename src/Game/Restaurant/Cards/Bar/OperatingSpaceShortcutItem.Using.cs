/*
 * Carries out a booster by its effect type. Those with an instant effect only send a message with
 * the booster's id and parameters and leave the spending to its receiver. The others go through
 * StartUsing, which spends one and keeps _usingInfo, and UpdateReamingTime then counts it down
 * with the level until it is cleared.
 */
using System.Globalization;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Cards;

// What each kind of booster asks of the level, and those that work for a while.
public sealed partial class OperatingSpaceShortcutItem
{
    const float ServeInterval = 0.2f;

    /// <summary>
    /// Drops the fraction: 2.9 becomes 2.
    /// </summary>
    int WholeParam => (int)Param(0);

    /// <summary>
    /// A parameter that the entry lacks reads as 0.
    /// </summary>
    float Param(int index) => Entry.Params.ElementAtOrDefault(index);

    void Use()
    {
        switch (Entry.EffectType)
        {
            case ShortcutPropEffectType.Chocolate or ShortcutPropEffectType.Cake:
                // The second parameter is a percentage: 50 is sent as 0.5.
                LevelEventDefine.RestoreCustomerMoodByUseShortcutProp.SendEventMessage(Id, WholeParam, Param(1) / 100, this);
                break;
            case ShortcutPropEffectType.MiniOrderBoom or ShortcutPropEffectType.OrderBoom:
                LevelEventDefine.OrderBoomByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.AutoServer:
                StartUsing(ServeInterval);
                break;
            case ShortcutPropEffectType.EnergyAgent:
                LevelEventDefine.EnergyAgentByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.MiniCleanWorkTable or ShortcutPropEffectType.CleanWorkTable:
                LevelEventDefine.CleanWorkTableByUseShortcutProp.SendEventMessage(Id, WholeParam, this);
                break;
            case ShortcutPropEffectType.CoinMagnet:
                // StartUsing runs while the arguments are gathered, so the booster is spent and
                // its countdown visible before this message goes out.
                LevelEventDefine.CoinMagnetByUseShortcutProp.SendEventMessage(Id, StartUsing(0), this);
                break;
            case ShortcutPropEffectType.QuickSeat:
                LevelEventDefine.QuickSeatByUseShortcutProp.SendEventMessage(Id, StartUsing(0), this);
                break;
        }
    }

    /// <summary>One that works for a while is spent at the tap.</summary>
    ShortcutPropUsingInfo StartUsing(float interval)
    {
        _usingInfo = new(Entry.EffectType, WholeParam, interval);
        ChangeCountDownState(true);
        ShowReamingTime(_usingInfo);
        UserEventDefine.CostShortcutProp.SendEventMessage(Id, 1, BoosterUsedLocation.ShortcutTools, default);
        return _usingInfo;
    }

    /// <param name="intervalTime">Seconds that the level has run.</param>
    void UpdateReamingTime(float intervalTime)
    {
        // Nothing is counted while no booster of this slot is at work.
        if (_usingInfo is not { } info) return;
        var isDue = info.Advance(intervalTime);
        ShowReamingTime(info);
        // Sent before the check for the end, so a serving that falls due in the last update still
        // takes place.
        if (isDue && info.EffectType == ShortcutPropEffectType.AutoServer) LevelEventDefine.AutoServeOrder.SendEventMessage(this);
        if (info.ReamingTime > 0) return;
        ChangeCountDownState(false);
        _usingInfo = null;
    }

    void ShowReamingTime(ShortcutPropUsingInfo info)
    {
        // Time below 0 counts as an empty countdown. The seconds are rounded up, so 2.1 reads 3S
        // and 0S appears only at the end.
        _countDown.Amount = Math.Max(0, info.ReamingTime / info.MaxReamingTime);
        _textReamingTime.Value = string.Create(CultureInfo.InvariantCulture, $"{(int)MathF.Ceiling(info.ReamingTime)}S");
    }

    void ChangeCountDownState(bool state) => _countDown.Visible = _textReamingTime.Visible = state;
}
