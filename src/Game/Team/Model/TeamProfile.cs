/*
 * Keeps two independent day counts in the save: cards given, by quality, and help requests. Each
 * stores the time at which its day began, and DayAfter and HasCome turn that into the moment of
 * the reset. The counts do not clear themselves: CheckResetDonateBooster and CheckResetTeamRequest
 * do it when the day is over, while HasRoom and CanRequest already treat an expired count as free.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Team.Model;

/// <summary>Counts the cards that the player gives and the help asked for, each for 24 hours from the first.</summary>
public sealed class TeamProfile : SavedProfile
{
    /// <summary>
    /// Count is here the number already given; in TeamConfig the same type holds the limit.
    /// </summary>
    public List<DonateBoosterEntry> DonateBoosterEntries = [];
    public string LastDonateBoosterDateTime = "";
    public int TeamRequestCount;
    public int TeamRequestReplaceCount;

    /// <summary>What the player can ask for this time.</summary>
    public List<RewardItem> TeamRequestRewards = [];

    public string LastTeamRequestDateTime = "";

    static DateTime Now => TimeKit.GetServerTimeUtc();

    public void OnDonateBooster(CardEntry cardEntry)
    {
        // Must come before the entry is added, since an empty list marks the first card. Given at
        // 10:00, that card sets the reset to 10:00 the next day, and another at 20:00 does not
        // move it.
        if (DonateBoosterEntries.Count == 0) LastDonateBoosterDateTime = Now.ToUnifiedString();
        if (Given(cardEntry.Quality) is { } given) given.Count++;
        else DonateBoosterEntries.Add(new() { Quality = cardEntry.Quality, Count = 1 });
        SaveToCache();
    }

    public int QueryDonateBoosterCount(CardQuality quality) => Given(quality)?.Count ?? 0;

    public bool CanDonateBooster() => GameConfig.Current.Get<TeamConfig>().DonateBoosterEntries.Exists(HasRoom);

    /// <summary>The player owns a card that may still be given.</summary>
    public bool HasCardToDonate() => GameConfig.Current.Get<CardConfig>().QueryValidCardEntries().Exists(card =>
        card.GetOwnCount() > 0
        && GameConfig.Current.Get<TeamConfig>().DonateBoosterEntries.Exists(limit => limit.Quality == card.Quality && HasRoom(limit)));

    public DateTime GetNextDonateBoosterResetDateTime() => DayAfter(ref LastDonateBoosterDateTime);

    /// <summary>
    /// The count test is needed because an empty start date makes DayAfter return the present,
    /// which would pass as a reset that is due.
    /// </summary>
    public bool IsNeedResetDonateBooster() => DonateBoosterEntries.Count > 0 && HasCome(GetNextDonateBoosterResetDateTime());

    public void ResetDonateBoosterCount()
    {
        DonateBoosterEntries.Clear();
        LastDonateBoosterDateTime = "";
        SaveToCache();
    }

    public void CheckResetDonateBooster()
    {
        if (IsNeedResetDonateBooster()) ResetDonateBoosterCount();
    }

    /// <param name="askedAt">For a request that the game learns of late.</param>
    public void OnTeamRequest(string? askedAt = null)
    {
        if (TeamRequestCount == 0) LastTeamRequestDateTime = askedAt ?? Now.ToUnifiedString();
        TeamRequestCount++;
        SaveToCache();
    }

    public bool CanRequest() => TeamRequestCount < 1 || IsNeedResetTeamRequest();

    public DateTime GetNextTeamRequestResetDateTime() => DayAfter(ref LastTeamRequestDateTime);

    public bool IsNeedResetTeamRequest() => HasCome(GetNextTeamRequestResetDateTime());

    public void ResetTeamRequestCount()
    {
        TeamRequestCount = 0;
        TeamRequestReplaceCount = 0;
        TeamRequestRewards = [];
        // Set to now and not emptied, unlike the date for cards: an empty one would count as due
        // at the next check and discard the offered rewards again.
        LastTeamRequestDateTime = Now.ToUnifiedString();
        SaveToCache();
    }

    public void CheckResetTeamRequest()
    {
        if (IsNeedResetTeamRequest()) ResetTeamRequestCount();
    }

    public void SetTeamRequestReward(List<RewardItem> rewards)
    {
        // Copied, so that later changes to the caller's list do not reach the save.
        TeamRequestRewards = [.. rewards];
        SaveToCache();
    }

    public void OnTeamRequestReplace()
    {
        TeamRequestReplaceCount++;
        SaveToCache();
    }

    /// <summary>
    /// With a limit of 5 and 5 given, 5 &gt; 5 fails until the day is over; then there is room even
    /// before the reset has run.
    /// </summary>
    bool HasRoom(DonateBoosterEntry limit) => IsNeedResetDonateBooster() || limit.Count > QueryDonateBoosterCount(limit.Quality);

    DonateBoosterEntry? Given(CardQuality quality) => DonateBoosterEntries.Find(given => given.Quality == quality);

    static DateTime DayAfter(ref string start) => start.Length == 0 ? Now : TimeKit.GetPast(ref start).AddDays(1);

    static bool HasCome(DateTime moment) => Now >= moment;
}
