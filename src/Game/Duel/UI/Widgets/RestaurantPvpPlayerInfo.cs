/*
 * Fills one side of a duel screen, either from the player's own save or from the matched opponent.
 * Initialize notes the side and picks the path. Both paths write the name and the tier badge, and
 * both go through PlaceRole, which sizes and turns the chef before it is created. CreateCard finds
 * the icon by the card's id, and the emote methods do nothing when there is no bubble.
 */
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Duel;

/// <summary>One side of a duel: chef, card, name, tier, and a bubble for emotes.</summary>
public class RestaurantPvpPlayerInfo : AbstractUIComponent
{
    /// <summary>Every opponent is shown with this card and this chef.</summary>
    public const int OpponentCardId = 41001010, OpponentRoleId = 1201001;

    [Child] readonly Loader _loaderCard = null!;
    [Child("Stand/CompRole")] readonly CommonRoleItem _roleItem = null!;
    [Child("CompTier")] readonly RestaurantPvpTierInfo _tierInfo = null!;
    [Child] readonly Text _textPlayerName = null!;
    [Child("CompEmojiBubble")] readonly RestaurantPvpEmojiBubble? _emojiBubble = null;

    bool _isLeft;

    public CommonRoleItem CompRole => _roleItem;

    public Loader LoaderCard => _loaderCard;

    protected Text TextPlayerName => _textPlayerName;

    protected virtual float RoleScale => 1.4f;

    protected override void OnConstruct()
    {
        _tierInfo.TierNameItem.Visible = false;
        _emojiBubble?.Visible = false;
    }

    public virtual Task Initialize(bool isSelf, bool isLeft)
    {
        // The side must be stored before either path runs, because PlaceRole reads it: the left
        // chef looks right and the right chef looks left.
        _isLeft = isLeft;
        return isSelf ? InitializeSelfUI() : InitializeOpponentUI();
    }

    public async Task InitializeSelfUI()
    {
        _textPlayerName.Value = GameSave.Current.Get<PlayerProfile>().PlayerName;
        await _tierInfo.InitializeSelfUI(isDynamicIcon: false, isShowDownEffect: false);
        await PlaceRole().CreateSelfRole();
        // With no used card the id is 0, and CreateCard leaves the loader as it is when no row has
        // the id.
        CreateCard(RestaurantPvpManager.Instance.UsedCardIds.FirstOrDefault());
    }

    public async Task InitializeOpponentUI()
    {
        // Without match data nothing is written, and name, tier, card and chef keep what they
        // showed.
        if (RestaurantPvpManager.Instance.RuntimeData?.QueryOpponentData() is not { } opponent) return;
        _textPlayerName.Value = opponent.DisplayName;
        // A missing or invalid tier skips only the badge; the card and the chef still follow.
        if (ReadTier(opponent) is { IsValid: true } tier) await _tierInfo.InitializeUI(tier, isDynamicIcon: false, isShowDownEffect: false);
        CreateCard(OpponentCardId);
        await PlaceRole().CreateRole(OpponentRoleId);
    }

    /// <summary>The other game's own word: it may name a class that does not exist.</summary>
    static RestaurantPvpUserTierData? ReadTier(MatchmakingPlayer player) => player.ConvertUserAttributes<UserAttributes>() is { } told
        ? new() { Tier = told.Rank, TierClass = told.Division, TierStar = told.Stars, Score = told.Score, Rank = told.LegendRank }
        : null;

    CommonRoleItem PlaceRole() => _roleItem.SetScale(RoleScale).SetRoleToward(_isLeft ? RoleToward.Right : RoleToward.Left);

    public void CreateCard(int cardId)
    {
        if (GameConfig.Current.Get<CardConfig>().QueryById(cardId) is { } card) _loaderCard.Url = card.IconUrl;
    }

    public void ShowEmojiBubble(int emojiId) => _emojiBubble?.Show(emojiId);

    public void ImmediatelyHideEmoji() => _emojiBubble?.ImmediatelyHide();
}
