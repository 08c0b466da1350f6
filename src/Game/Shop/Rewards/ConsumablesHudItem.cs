/*
 * Keeps the shown number of gold or diamonds apart from the saved one, which ProfileValue reads
 * live. A loss refreshes the display through the count event; a gain waits for
 * CounterFlyController's first landing or for the treasure chest's reward window to close.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>Gold or diamonds. What is spent shows at once, what is won when its icons arrive.</summary>
public sealed class ConsumablesHudItem : HudItemBase
{
    [Child] readonly Controller _add = null!;

    ConsumablesItem? _consumablesItem;

    public override int ProfileValue => _consumablesItem?.Count ?? 0;

    public override void Initialize(HudItemType type)
    {
        // The counter's enum value doubles as the item id. Until this is set, ProfileValue gives
        // 0, so it comes before the base call.
        _consumablesItem = GameSave.Current.Get<ConsumablesProfile>().GetOrCreateEntry((int)type);
        base.Initialize(type);
        LoaderIcon.Url = _consumablesItem.Entry?.IconUrl ?? "";
        Touchable = type == HudItemType.Diamond;
        _add.Page = Touchable ? "Shown" : "None";
    }

    protected override void RegisterEvents()
    {
        Listen<UserEventDefine.ConsumablesCountChanged>(message =>
        {
            // A change of -50 or 0 passes; +50 is left to the landing below.
            if (message.ChangeCount <= 0 && message.Id == (int)HudItemType) ChangeDisplayToProfileData();
        });
        Listen<GeneralEventDefine.CurrencyFirstFlightEnd>(message => { if (message.Id == (int)HudItemType) ChangeDisplayToProfileData(); });
        Listen<UISystemEventDefine.CloseTreasureChestRewardWindow>(_ => ChangeDisplayToProfileData());
    }

    protected override void OnClick()
    {
        if (HudItemType == HudItemType.Diamond) UIWindowHelper.OpenPurchaseDiamondWindow(this);
    }
}
