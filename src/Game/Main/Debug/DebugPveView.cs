/*
 * Starts a level with chosen cards and boosters, and offers tools for upgrades, trophies and
 * treasure chests. InitializeUI fills in the defaults and adds the click handlers, so it runs once
 * and before the page is used. Show puts the first level back into the fields each time. The play
 * button checks the three lists of ids, stores the choice where the preparation window can find
 * it, and only then opens that window.
 */
using System.Globalization;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.Main;

/// <summary>Starts any level with any card and boosters.</summary>
public sealed class DebugPveView : SwitchView
{
    [Child] readonly TextInput _levelId = null!;
    [Child] readonly TextInput _levelTime = null!;
    [Child] readonly TextInput _regionId = null!;
    [Child] readonly TextInput _cardList = null!;
    [Child] readonly TextInput _propList = null!;
    [Child] readonly TextInput _playerLevel = null!;
    [Child] readonly Button _btnImport = null!;
    [Child] readonly Button _btnUpgradeDevice = null!;
    [Child] readonly Button _btnUpgradeIngredient = null!;
    [Child] readonly Button _btnPlay = null!;
    [Child] readonly Button _btnPlayerLevelSave = null!;
    [Child] readonly Button _btnDropChest = null!;
    [Child] readonly Button _btnChestSpeedUp = null!;
    [Child] readonly TreasureChestSlotNode _treasureChestSlotNode = null!;

    static GameConfig Tables => GameConfig.Current;

    static PlayerGrowthProfile Trophies => GameSave.Current.Get<PlayerGrowthProfile>();

    public override Task InitializeUI()
    {
        _playerLevel.Value = $"{Trophies.Exp}";
        _cardList.Value = $"{Tables.Get<CardConfig>().Entries[0].Id}";
        // Written in the form that Ids reads back, with commas between the ids.
        _propList.Value = string.Join(',', Tables.Get<ShortcutPropConfig>().Entries.Take(2).Select(booster => booster.Id));
        Offer(_btnImport, "导入", Import);
        Offer(_btnUpgradeDevice, "设备升级", () => SetRestaurantLevel(isDevice: true));
        Offer(_btnUpgradeIngredient, "食材升级", () => SetRestaurantLevel(isDevice: false));
        // An unreadable number falls back to the present trophies, so the total is set to what it
        // already is.
        Offer(_btnPlayerLevelSave, "保存", () => Trophies.SetExp(_playerLevel.Number() ?? Trophies.Exp));
        _btnPlay.Click.Add(RestaurantButtonOnClick);
        InitChest();
        return Task.CompletedTask;
    }

    void InitChest()
    {
        _treasureChestSlotNode.InitializeUI();
        Offer(_btnDropChest, "概率掉箱子", () =>
        {
            TreasureChestProfile.Current.DebugDrop();
            // The profile makes the drop first; the node checks for it afterwards and would
            // otherwise look too early.
            Start(_treasureChestSlotNode.CheckNewDrop);
        });
        Offer(_btnChestSpeedUp, "箱子加速30M", () =>
        {
            TreasureChestProfile.Current.DebugSpeedUp();
            foreach (var slot in _treasureChestSlotNode.Slots) slot.DebugUpdate();
        });
    }

    /// <summary>
    /// Runs at every switch to this page, so a level id typed earlier is replaced.
    /// </summary>
    public override void Show() => Import();

    static void Offer(Button button, string label, Action action)
    {
        button.Title = label;
        button.Click.Add(action);
    }

    void Import()
    {
        var first = Tables.Get<LevelConfig>().Entries[0];
        // Importing also changes the current level, not just the text in the fields.
        LevelInfo.Current.LevelId = first.Id;
        _levelId.Value = $"{first.Id}";
        _levelTime.Value = $"{first.Limits.Timer}";
    }

    /// <summary>The number names the restaurant and is also the number of upgrades.</summary>
    void SetRestaurantLevel(bool isDevice)
    {
        // A 3 adds three upgrades to what can be upgraded in restaurant 3, and pressing again adds
        // three more. A field without a number keeps the complaint from Number.
        if (_regionId.Number() is { } region && !DebugActions.ChangeUpgrades(region, ofIngredients: !isDevice, region))
            _regionId.Value = DebugActions.InvalidId;
    }

    void RestaurantButtonOnClick()
    {
        // The lists are read here and the level comes first in the condition below, so all three
        // fields are checked in one press and each bad one shows its complaint.
        var (cards, boosters) = (Ids<CardEntry>(_cardList), Ids<ShortcutPropEntry>(_propList));
        // Exactly one level is needed: an empty field or two valid ids pass Ids but not this
        // pattern. Cards and boosters may be empty lists.
        if (Ids<LevelEntry>(_levelId) is not [var level] || cards == null || boosters == null) return;
        var chosen = GameSave.Current.Get<PersistenceProfile>();
        chosen.CurSelectCardIds = cards;
        chosen.CurSelectPropIds = boosters;
        LevelInfo.Current.LevelId = level;
        PreparationWindow.Open();
    }

    /// <summary>Null unless all that stands between the commas names a row of that kind.</summary>
    static List<int>? Ids<TEntry>(TextInput field) where TEntry : DataEntry
    {
        // Empty parts are dropped, so "5,,7" gives 5 and 7, and an empty field gives an empty list
        // instead of null. Text that is no number becomes 0 and must pass the same lookup.
        var ids = field.Value.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(text => int.TryParse(text, CultureInfo.InvariantCulture, out var id) ? id : 0)
            .ToList();
        // The type test refuses ids that exist but belong to another table, such as a booster in
        // the card field.
        if (ids.TrueForAll(id => Tables.QueryById(id) is TEntry)) return ids;
        field.Value = DebugActions.InvalidId;
        return null;
    }
}
