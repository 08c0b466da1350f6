/*
 * Shows the rewards of a won single-player level. PlayAnimation awaits ShowReward after the star
 * clip; it walks _rewardItems in order and needs the items, _windowData and _starAnimator that
 * Initialize has set. Gold and gem go through ShowGoldAndGem or ShowWithStars, which halt the
 * count, send icons out of the new stars with FlyIconFromStarsToItems and then count to the full
 * amount. Flashes and icons are started side by side without being awaited; fixed waits hold the
 * count back until the first icons should have landed.
 */
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>Rewards pop in and count up; what the new stars are worth flies out of them.</summary>
public sealed partial class GameWinWithSinglePlayerWindow
{
    const string StarFlash = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Appear_Trophy.prefab";
    const string GoldTail = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Tuowei_Trophy.prefab";
    const string GemTail = "Assets/Game/Effect/Prefab/IconFly/Effect_UI_Tuowei_Diamond.prefab";
    const float FlashScale = 45, TailScale = 130;
    const float FlightSize = 120;
    const float StarInterval = 0.15f, SecondIcon = 0.05f, FlightsTime = 0.75f, BeforeGoldFlies = 0.1f;

    /// <summary>Where the stars stand, from their middle.</summary>
    static readonly Vector2[] StarPlaces = [new(-215, 22), new(8, -10), new(225, 17)];

    async Task ShowReward()
    {
        if (_rewardItems.Count == 0) return;
        var (gold, gem) = (ItemOf(RewardType.Gold), ItemOf(RewardType.Gem));
        foreach (var item in _rewardItems)
        {
            if (item.Visible) await item.PlayAnimation();
            else if (item == gold && gem != null && _windowData.StarGold != 0) await ShowGoldAndGem(gold, gem);
            else if (item == gold) await ShowWithStars(gold, _windowData.Gold - _windowData.StarGold, _windowData.StarGold > 0);
            else if (item == gem) await ShowWithStars(gem, 0, isFromStars: true);
            else await item.PlayAnimation();
        }
        await Wait(0.3f);
    }

    CompRewardItem? ItemOf(RewardType type) => _rewardItems.FindLast(item => item.RewardType == type);

    async Task ShowGoldAndGem(CompRewardItem gold, CompRewardItem gem)
    {
        await gold.PlayShowAnimation();
        await gold.PlayTextChangeAnimation(_windowData.Gold - _windowData.StarGold);
        await gem.PlayShowAnimation();
        await FlyIconFromStarsToItems(gold, gem);
        Start(() => gold.PlayTextChangeAnimation(_windowData.Gold));
        await Wait(SecondIcon);
        await gem.PlayTextChangeAnimation(_windowData.Gem);
    }

    /// <summary>
    /// The pause at before leaves the rest for the icons to bring. A gem item comes with before 0,
    /// so its whole count waits for them; gold of 120 with 20 from stars pauses at 100.
    /// </summary>
    async Task ShowWithStars(CompRewardItem item, int before, bool isFromStars)
    {
        await item.PlayShowAnimation();
        await item.PlayTextChangeAnimation(before);
        if (isFromStars)
        {
            if (item.RewardType == RewardType.Gold) await Wait(BeforeGoldFlies);
            await FlyIconFromStarsToItems(item, null);
        }
        await item.PlayTextChangeAnimation(item.RewardCount);
    }

    /// <summary>One icon leaves each new star for each item. The last ones are still on their way when it ends.</summary>
    async Task FlyIconFromStarsToItems(CompRewardItem first, CompRewardItem? second)
    {
        // Without a star picture or a new star nothing can fly out: it returns at once and the
        // caller goes straight on to the final count.
        if (_starAnimator == null || NewStars == 0) return;
        for (var star = _starsBefore; star < _stars; star++)
        {
            // StarPlaces is relative to the star graph. Root coordinates are needed because flash
            // and icons are children of _compTop, and the item they fly to is looked up in root
            // coordinates too.
            var place = _graphStar.ToRoot(StarPlaces[star]);
            Start(() => FlashStar(place));
            Start(() => FlyIconFromStarToItem(first, place));
            if (second != null)
            {
                await Wait(SecondIcon);
                Start(() => FlyIconFromStarToItem(second, place));
            }
            // The wait before the second icon is part of the interval: 0.05 + 0.1 s with two
            // items, 0.15 s with one, so the stars follow each other at the same pace.
            await Wait(StarInterval - (second == null ? 0 : SecondIcon));
        }
        await Wait(FlightsTime - StarInterval * NewStars);
    }

    async Task FlashStar(Vector2 place)
    {
        var holder = _compTop.Add(new Graph { Position = _compTop.FromRoot(place) });
        await UiToolkitUtils.CreateObjectToGraph(StarFlash, holder, FlashScale);
        await Wait(1);
        holder.Dispose();
    }

    async Task FlyIconFromStarToItem(CompRewardItem item, Vector2 star)
    {
        const float PopTime = 0.15f, FlyTime = 0.6f, EndScale = 1.6f;
        var isGold = item.RewardType == RewardType.Gold;
        if (Game.Current.Packages.Create("CommonUIPackage", "CompIconFlyItem") is not { } body) return;
        _compTop.Add(body);
        body.Size = new(FlightSize);
        // Gold starts 46 left of the star and gem 46 right, so two icons from one star are 92
        // apart.
        var start = star + new Vector2(isGold ? -46 : 46, -30);
        var flight = new FlyingThing(body) { Place = start };
        var icon = body.Child<CommonRewardIconItem>("CompRewardIcon")!;
        icon.SetData(item.LoaderIcon.Url, -1, "");
        icon.Size = body.Size;
        await Tween.Value(0f, 1, PopTime, scale => icon.Scale = new(scale)).SetEase(Ease.BackOut).SetTarget(icon);
        var tail = await UiToolkitUtils.CreateObjectToGraph(
            isGold ? GoldTail : GemTail, body.Child<Graph>("GraphBelowTheIcon")!, TailScale);
        if (tail != null) flight.LeaveBehind(tail, TailScale);
        _ = Tween.Value(1, EndScale, FlyTime, scale => icon.Scale = new(scale)).SetEase(Ease.SineIn).SetTarget(icon);
        var target = UiToolkitUtils.GetRootPosition(item.LoaderIcon);
        // Bends the way to the right: from (100, 200) to (300, 600) it passes (350, 400), 150
        // beside the halfway point.
        var middle = (start + target) / 2 + new Vector2(150, 0);
        await SplineUtils.TweenPath([new(start, 0), new(middle, 0), new(target, 0)], FlyTime, Ease.SineIn, place => flight.Place = place)
            .SetTarget(body);
        foreach (var particles in tail?.GetAll<Particles>() ?? []) particles.Stop();
        icon.Visible = false;
        item.PlayIconAnimation();
    }
}
