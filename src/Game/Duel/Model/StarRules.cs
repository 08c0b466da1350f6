/*
 * Turns the result of a duel into a signed change of stars or points and returns it; the standing
 * itself is not touched here, since AddStarOrScore applies the number later.
 * GetAvailableStarOrScore first resets what the last duel left, then takes the legend score in the
 * highest tier, or goes to the win, fail or tie rule. Wins are multiplied and then capped, while
 * losses look for a protection before a star is taken.
 */
using static Torvik.Quenbar.Duel.RestaurantPvpResultWindowStarPrompt;

namespace Torvik.Quenbar.Duel;

/// <summary>What a duel is worth. Each rule that applies leaves its prompt in the profile, and a card that protects is used up.</summary>
public static class StarRules
{
    /// <summary>A win in a streak counts this many times.</summary>
    public const int StreakFactor = 2;

    /// <summary>Stars, or points in the highest tier. The streaks must count this duel already.</summary>
    public static int GetAvailableStarOrScore(this RestaurantPvpProfile profile, RestaurantPvpResult result, RestaurantPvpRuntimeData duel)
    {
        // Both resets come before the early return for legends, so no prompt or factor of an
        // earlier duel survives in any tier.
        profile.ResultWindowStarPrompts.Clear();
        profile.LastSeasonAwardMagnification = 0;
        if (profile.UserTierData.IsMaxTier) return duel.GetLegendGradeAddScore(result);
        return result switch
        {
            RestaurantPvpResult.Win => GetWinAddStarOrScore(profile),
            RestaurantPvpResult.Fail => GetFailReduceStarOrScore(profile),
            _ => GetTipAddStarOrScore(),
        };
    }

    /// <summary>A tie moves no star.</summary>
    static int GetTipAddStarOrScore() => 0;

    static int GetWinAddStarOrScore(RestaurantPvpProfile profile)
    {
        var (now, last) = (profile.UserTierData, profile.LastSeasonUserTierData);
        var ladder = RestaurantPvpConfig.Current;
        // The factor itself is the base number of stars, so a factor of 2 in a streak gives 4.
        var stars = ladder.QueryLastSeasonAwardMagnification(now.Tier, now.TierClass, last.Tier, last.TierClass);
        if (stars > 1)
        {
            profile.LastSeasonAwardMagnification = stars;
            profile.AddResultWindowTierTips(LastSeasonAward);
        }

        if (now.Row.IsHaveConsecutiveWinsAward && profile.NumberOfConsecutiveWins >= RestaurantPvpProfile.MinNumberOfConsecutiveWins)
        {
            stars *= StreakFactor;
            profile.AddResultWindowTierTips(ConsecutiveWins);
        }

        // Caps the gain at what the ladder still holds: with 1 star left to the top, a doubled win
        // of 2 yields 1.
        return Math.Min(stars, ladder.QueryMaxEntry().TotalStar - now.GetCurrentTotalStar());
    }

    static int GetFailReduceStarOrScore(RestaurantPvpProfile profile)
    {
        // Without protection a loss costs one star, but a total of 0 stays at 0.
        if (FindProtection(profile) is not { } protection) return profile.UserTierData.GetCurrentTotalStar() > 0 ? -1 : 0;
        profile.AddResultWindowTierTips(protection);
        if (protection == StarProtection_Card) profile.UseStarProtectionCard();
        if (protection == TierClassProtection_Card) profile.UseTierClassProtectionCard();
        return 0;
    }

    static RestaurantPvpResultWindowStarPrompt? FindProtection(RestaurantPvpProfile profile)
    {
        var row = profile.UserTierData.Row;
        var wouldLoseClass = profile.UserTierData.TierStar <= RestaurantPvpProfile.TierClassMinStar;
        // The order matters: protections of the row come before cards, so no card is spent where
        // the ladder protects already, and a star card goes before a class card.
        if (row.NotLoseStar) return StarProtection_System;
        if (wouldLoseClass && row.NotLoseTierClass) return TierClassProtection_System;
        if (profile.StarProtectionCardCount > 0) return StarProtection_Card;
        if (wouldLoseClass && profile.TierClassProtectionCardCount > 0) return TierClassProtection_Card;
        return null;
    }
}
