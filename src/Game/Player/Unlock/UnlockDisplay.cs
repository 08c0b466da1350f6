/*
 * Decides how an unlocked entry looks and builds the component that shows it. Of picks the
 * component's address, texts, starting scale and optional picture by the entry's type, using
 * Named, FeatureItem and General. Build then creates that component in a container and fills in
 * picture, name and chef. UnlockWindowBase calls the two in this order and puts the title and
 * description into its own texts.
 */
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Unlock;

/// <summary>How an unlock window presents one kind of thing.</summary>
/// <param name="Url">The component of the item. It may have the transitions "Show" and "Idle", which play once it has settled.</param>
/// <param name="StartFlyScale">About the size at which the player has seen it before.</param>
sealed record UnlockDisplay(string Url, string? Title, string? Name, string? Describe, float StartFlyScale)
{
    /// <summary>The loader of the item that shows the entry's own picture.</summary>
    public (string Loader, string Url)? Picture { get; init; }

    /// <summary>
    /// A case whose condition fails falls through to General: a feature unknown to FeatureItem gets
    /// the common item, and so does a consumable other than a BoosterShield. Features start at
    /// scale 0, growing from nothing, except the lucky box at 0.45.
    /// </summary>
    public static UnlockDisplay Of(DataEntry entry) => entry switch
    {
        CardEntry card => Named("UnlockCardPackage", "UNLOCK_TITLE_CARD", card, 0.2f) with { Picture = ("LoaderCard", card.IconUrl) },
        ShortcutPropEntry booster =>
            Named("UnlockShortcutPropPackage", "UNLOCK_TITLE_BOOSTER", booster, 0.4f) with { Picture = ("LoaderProp", booster.IconUrl) },
        RestaurantDataEntry restaurant =>
            new(ItemOf("UnlockRestaurantPackage"), Text("UNLOCK_TITLE_RESTAURANT"), null, restaurant.NameText, 0.25f)
            {
                Picture = ("LoaderRestaurant", restaurant.IconUrl),
            },
        RoleEntry role => Named("UnlockRolePackage", "UNLOCK_TITLE_CHEF", role, 0.5f),
        AvatarEntry avatar =>
            new(ItemOf("UnlockAvatarPackage"), Text("UNLOCK_TITLE_AVATAR"), null, null, 0.4f)
            {
                Picture = ("Portrait/Clip/LoaderAvatar", avatar.IconUrl),
            },
        SystemEntry feature when FeatureItem(feature.Id) is { } url =>
            new(url, feature.NameText, feature.NameText, feature.Describe, feature.Id == SharedConsts.LuckyBoxSystemId ? 0.45f : 0),
        ConsumablesEntry { Type: ConsumableType.BoosterShield } shield =>
            new(ItemOf("UnlockBoosterShieldPackage"), shield.NameText, null, shield.Describe, 0.45f),
        _ => General(entry as ItemEntry),
    };

    /// <summary>
    /// Null is a normal answer here: it makes the feature case in Of fail, so General takes over.
    /// The super spin shares the lucky spin's package but has its own component, hence the full
    /// address.
    /// </summary>
    static string? FeatureItem(int id) => id switch
    {
        SharedConsts.RankSystemId => ItemOf("UnlockLeaderboardPackage"),
        SharedConsts.DailyTaskSystemId => ItemOf("UnlockDailyTasksPackage"),
        SharedConsts.LuckyBoxSystemId => ItemOf("UnlockLuckyBoxPackage"),
        SharedConsts.LuckySpinSystemId => ItemOf("UnlockLuckySpinPackage"),
        SharedConsts.SuperLuckySpinSystemId => "ui://UnlockLuckySpinPackage/CompSuperUnlockItem",
        SharedConsts.TeamSystemId => ItemOf("UnlockTeamPackage"),
        SharedConsts.ChestSystemId => ItemOf("UnlockChestPackage"),
        SharedConsts.DuelSystemId => ItemOf("UnlockDuelPackage"),
        _ => null,
    };

    static UnlockDisplay Named(string package, string titleKey, ItemEntry item, float startFlyScale) =>
        new(ItemOf(package), Text(titleKey), item.NameText, item.Describe, startFlyScale);

    /// <summary>
    /// An entry that is not an ItemEntry arrives as null and still gets the common title, with no
    /// name and an empty picture address.
    /// </summary>
    static UnlockDisplay General(ItemEntry? item) =>
        new("ui://UnlockCommonPackage/CompGeneralUnlockItem", Text("UNLOCK_TITLE_OTHER"), item?.RewardName, null, 0.4f)
        {
            Picture = ("LoaderProp", item?.IconUrl ?? ""),
        };

    static string ItemOf(string package) => $"ui://{package}/CompUnlockItem";

    static string? Text(string key) => StringUtils.GetLocalizedString(key);

    /// <summary>Makes the item inside its container.</summary>
    public async Task<UIComponent> Build(UIComponent container, int entryId)
    {
        // A missing component stops the build with an exception that names the address, before
        // anything is added to the container.
        var item = container.Add(Game.Current.Packages.Create(Url) ?? throw new InvalidOperationException($"There is no {Url}"));
        // The loader must exist in the component, as the result is used unchecked. Its name may be
        // a path, as for avatars.
        if (Picture is var (loader, url)) item.Child<Loader>(loader)!.Url = url;
        (item.Child<Text>("CompName/TextName") ?? item.Child<Text>("CompPageTips/TextName"))?.Value = Name ?? "";
        // Only a component with a CompRole gets a figure, and there the entry's id serves as the
        // role id. Waiting for it means the chef is ready when Build returns.
        if (item.Child<CommonRoleItem>("CompRole") is { } role) await role.CreateRole(entryId);
        return item;
    }
}
