/*
 * Boils a save down to five values and draws them as one side of the choice between the local save
 * and the server's copy. OfCurrent and OfServer read the profiles of the one current GameSave and
 * hand them to Of, so a summary is a snapshot that later play does not change. OfServer needs a
 * downloaded copy and throws without one. IsAheadOf ranks two summaries, level first, and its
 * outcome can be given to CompSaveSummary.Show as isAhead.
 */
using System.Globalization;
using Torvik.Quenbar.Player.Growth;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Server;

/// <summary>What a player tells two saves apart by.</summary>
/// <param name="LevelId">The highest that was passed.</param>
/// <param name="SaveTime">UTC.</param>
public sealed record SaveSummary(int LevelId, int Trophies, int Diamonds, int Gold, DateTime SaveTime)
{
    static GameSave Save => GameSave.Current;

    public static SaveSummary OfCurrent() =>
        Of(Save.Get<RestaurantProfile>(), Save.Get<PlayerGrowthProfile>(), Save.Get<ConsumablesProfile>(), Save.Get<MetaProfile>());

    /// <summary>Of the copy that was downloaded last.</summary>
    public static SaveSummary OfServer() => Save.GetServer<MetaProfile>() is { } meta
        ? Of(Save.GetServer<RestaurantProfile>()!, Save.GetServer<PlayerGrowthProfile>()!, Save.GetServer<ConsumablesProfile>()!, meta)
        : throw new InvalidOperationException("No copy has come from the server");

    /// <summary>The first number that differs decides; of two that are alike, this one is ahead.</summary>
    public bool IsAheadOf(SaveSummary other) =>
        (LevelId, Trophies, Diamonds, Gold, SaveTime)
            .CompareTo((other.LevelId, other.Trophies, other.Diamonds, other.Gold, other.SaveTime)) >= 0;

    /// <summary>
    /// Both sources pass through here, so the two summaries are always built from the same fields.
    /// Trophies are the growth profile's Exp; diamonds and gold are item counts from the purse.
    /// </summary>
    static SaveSummary Of(RestaurantProfile restaurants, PlayerGrowthProfile growth, ConsumablesProfile purse, MetaProfile meta) => new(
        restaurants.MaxPassLevelId, growth.Exp, purse.GetCount(SharedConsts.GemId), purse.GetCount(SharedConsts.CoinId),
        meta.GetSaveTime());
}

/// <summary>One of the two saves that the player chooses from.</summary>
public sealed class CompSaveSummary : UIComponent
{
    [Child] readonly Controller _color = null!;
    [Child] readonly Text _textTitle = null!;
    [Child] readonly Text _textRestaurantName = null!;
    [Child] readonly Text _textSaveTime = null!;
    [Child] readonly List _itemList = null!;

    public void Show(SaveSummary save, string titleKey, bool isAhead)
    {
        // An id without an entry gives null: the region falls back to -1, the level row shows 0,
        // and the name stays empty if no restaurant is found.
        var level = GameConfig.Current.Get<LevelConfig>().Entries.Find(entry => entry.Id == save.LevelId);
        var restaurant = GameConfig.Current.Get<RestaurantConfig>().GetEntriesByRegionId(level?.Region ?? -1, withNormal: true);
        _color.Page = isAhead ? "Green" : "Red";
        _textTitle.Value = StringUtils.GetLocalizedString(titleKey) ?? "";
        _textRestaurantName.Value = restaurant?.NameText ?? "";
        // ToLocalTime leaves a time marked as local unchanged, so the kind is set to UTC first.
        _textSaveTime.Value = DateTime.SpecifyKind(save.SaveTime, DateTimeKind.Utc).ToLocalTime()
            .ToString("d MMM yyyy, HH:mm", CultureInfo.InvariantCulture);
        // Without this, a second Show would add its four rows below the old ones.
        _itemList.ReturnAll();
        // The row shows the level's number within its region, not the id that IsAheadOf compares.
        AddItem("level", "SAVE_ROW_LEVEL", level?.RegionLvl ?? 0);
        AddItem($"{SharedConsts.Trophy}", "SAVE_ROW_TROPHIES", save.Trophies);
        AddItem($"{SharedConsts.GemId}", "SAVE_ROW_DIAMONDS", save.Diamonds);
        AddItem($"{SharedConsts.CoinId}", "SAVE_ROW_GOLD", save.Gold);
    }

    void AddItem(string icon, string nameKey, int number)
    {
        var item = _itemList.AddItem()!;
        item.Child<Image>("LoaderIcon")!.Src = "ui://ProgressReplaceWindowPackage/icon_" + icon;
        item.Child<Text>("TextName")!.Value = StringUtils.GetLocalizedString(nameKey) ?? "";
        item.Child<Text>("TextNum")!.Value = number.ToString(CultureInfo.InvariantCulture);
    }
}
