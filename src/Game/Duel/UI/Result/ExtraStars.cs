/*
 * Shows the stars gained by a win in one or two rows and later sends them to the badge. Show
 * chooses its course from the prompts in the player's profile: with both awards the stars are
 * split over two rows, each with its own text, otherwise all go into the first row.
 * PlayFlyAnimation needs the rows that Show has filled, and takes the visibility of the second row
 * as the sign that the stars were split.
 */
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Duel;

/// <summary>The stars of a win, lined up above the badge with their reason, before they fly into it.</summary>
sealed class ExtraStars(List firstRow, List secondRow, RestaurantPvpResultTierResultDescribe tips, UIObject badgeCentre)
{
    const float TipsRise = 30;
    const float RowRise = 50;

    static RestaurantPvpProfile Profile => RestaurantPvpProfile.Current;

    public static bool IsHaveConsecutiveWinsAward =>
        Profile.IsHaveResultWindowTierTips(RestaurantPvpResultWindowStarPrompt.ConsecutiveWins);

    public static bool IsHaveLastSeasonAward => Profile.IsHaveResultWindowTierTips(RestaurantPvpResultWindowStarPrompt.LastSeasonAward);

    public static bool IsHaveBothAwards => IsHaveConsecutiveWinsAward && IsHaveLastSeasonAward;

    public async Task Show(int gained)
    {
        if (IsHaveBothAwards)
        {
            await ShowLastSeasonAwardThenConsecutiveWinsAward(gained);
            return;
        }

        // At most one of the two texts appears here, as each checks its own prompt. The first is
        // not awaited and runs beside the stars, the second follows them.
        Work.Start(tips.CheckShowLastSeasonAwardTips);
        await ShowExtraStars(firstRow, gained, isDisplayOneByOne: true);
        await tips.CheckShowConsecutiveWinsTips();
    }

    async Task ShowLastSeasonAwardThenConsecutiveWinsAward(int gained)
    {
        // Integer division, with the remainder left to the second row: of 7 stars 3 come first and
        // 4 later.
        var forLastSeason = gained / 2;
        Work.Start(tips.CheckShowLastSeasonAwardTips);
        await ShowExtraStars(firstRow, forLastSeason, isDisplayOneByOne: true);
        await tips.Wait(0.3);
        Work.Start(tips.PlayHideAnimation);
        Raise(tips, TipsRise);
        Raise(firstRow, RowRise);
        await tips.Wait(0.3);
        Work.Start(tips.CheckShowConsecutiveWinsTips);
        await ShowExtraStars(secondRow, gained - forLastSeason, isDisplayOneByOne: false);
        await tips.Wait(0.5);
    }

    static void Raise(UIObject thing, float by) => Tween.Value(thing.Y, thing.Y - by, 0.2f, y => thing.Y = y).SetTarget(thing);

    async Task ShowExtraStars(List row, int starsCount, bool isDisplayOneByOne)
    {
        row.ReturnAll();
        if (starsCount < 1) return;
        for (var i = 0; i < starsCount; i++) await ((RestaurantPvpResultIncreaseStar)row.AddItem()!).Initialize(badgeCentre, i, starsCount);
        // The more stars, the tighter the row: from 10 on the gap is negative and they overlap.
        // LayOut must follow, so that the stars stand in place before the row is seen.
        row.Gap = new(starsCount switch { <= 8 => 12, 9 => 0, _ => -10 }, 0);
        row.LayOut();
        row.Visible = true;
        if (!isDisplayOneByOne)
        {
            foreach (var star in StarsOf(row)) star.Show_2();
            SEManager.Instance.Play(SoundEffect.PvpAStarShow);
            return;
        }

        foreach (var star in StarsOf(row))
        {
            star.Show_1();
            await row.Wait(0.2);
        }
    }

    public async Task PlayFlyAnimation()
    {
        Work.Start(tips.PlayHideAnimation);
        // The second row leaves from its first star to its last, then the first row backwards: A B
        // above C D E fly as A, B, E, D, C.
        foreach (var star in secondRow.Visible ? StarsOf(secondRow).Concat(StarsOf(firstRow).Reverse()) : StarsOf(firstRow))
        {
            star.FlyToTarget();
            await tips.Wait(0.1);
        }

        await tips.Wait(0.2);
        if (secondRow.Visible) tips.Y += RowRise;
    }

    static IEnumerable<RestaurantPvpResultIncreaseStar> StarsOf(List row) => row.Children.Cast<RestaurantPvpResultIncreaseStar>();
}
