using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>Turns one card of a given quality face up.</summary>
public sealed class RandomlyObtainedCardWindow : RandomlyObtainedCardWindowBase
{
    [Child("CompPanel/CompCardItem")] readonly CompRandomlyObtainedItem _cardItem = null!;

    CardQuality Quality => (CardQuality)ConsumablesEntry.EffectParam;

    /// <summary>A card that the player does not know yet comes with its introduction, not for a break.</summary>
    protected override bool HasAlternative =>
        CardConfig.QueryValidCardEntries(Quality).Exists(card => card.IsUnlock() && !RewardCardEntries.Contains(card));

    protected override async Task InitUI()
    {
        await base.InitUI();
        await _cardItem.Initialize();
    }

    /// <summary>A replacement is another card.</summary>
    protected override List<CardEntry> GetReward()
    {
        int[] last = [.. RewardCardEntries.Select(card => card.Id)];
        return CardConfig.RandomSkillEntryByQuality(Quality, true, last) is { } card ? [card] : [];
    }

    protected override void ResetShow() => _cardItem.Reset();

    protected override Task Reveal() => _cardItem.Show(RewardCardEntries[0]);

    protected override void PlayCollectAnimation() => _cardItem.PlayCollectAnimation(0);

    protected override void OnTimeScaleChanged() => _cardItem.SetTimeScale(TimeScale);
}
