/*
 * Plays a card whose box bursts into 32 coins and books the card's gold for the releaser.
 * PreLoadEffect builds the box and the coins while they are still hidden, so it has to finish
 * before ShowEffect runs. ShowEffect opens the box, lets Spread lay the coins out in a grid and
 * hands over to PlayGoldCoinFlyAnimation, which sends them off and calls SendScore. These steps
 * share the coins through _goldCoinItems, and whether gold is the level's goal decides where the
 * coins fly and whether arrival effects are loaded and shown.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>A chest opens, its coins spread out and stream into the score of whoever has played the card.</summary>
public abstract class GoldCoinBoxEffect : CardEffect
{
    const int Coins = 32;
    const int Rows = 4;
    /// <summary>
    /// In order of departure, coins 0, 6, 12, 18, 24 and 30 show an arrival effect: six of the 32.
    /// </summary>
    const int ArrivalEvery = 6;
    const float CoinScale = 0.95f;
    const float FlyTime = 0.45f;
    const string Folder = "Assets/Game/Effect/Prefab/IconFly/";
    const float OffScreen = 50;

    static readonly Vector2 Spacing = new(100, 110);

    readonly List<UIComponent> _goldCoinItems = [];
    UIComponent _compGoldCoinBox = null!;
    /// <summary>
    /// The corner position that puts a coin's middle 20 units below the middle of the content.
    /// Coins start here, and GoldCoinFly bends their paths towards the line from here to the
    /// target.
    /// </summary>
    Vector2 _centerPoint;

    protected override float DisposeDelay => 1;

    protected override CardSpot Spot => new(Content.Size / 2 + new Vector2(0, 130), Scale: 1.2f, IsGolden: true);

    static bool IsGoldGoalLevel => LevelManager.Instance?.LevelGoal == LevelGoal.Gold;

    protected int Gold => (int)CardEntry.Params[0];

    protected override async Task PreLoadEffect()
    {
        // Takes over the index of GraphEffect and pushes that one further, so the box lies behind
        // the effect and behind the coins, which go in after it.
        _compGoldCoinBox = Content.Insert(CardParts.Make("CompGoldCoinBoxEffect"), Content.IndexOf(GraphEffect));
        _compGoldCoinBox.Position = new((Content.Width - _compGoldCoinBox.Width) / 2, 0);
        _compGoldCoinBox.Visible = false;
        await Task.WhenAll(GraphEffect.Load(Folder + "Effect_UI_Appear_Trophy.prefab"), CreateCoins());
    }

    async Task CreateCoins()
    {
        for (var i = 0; i < Coins; i++)
        {
            var coin = Content.Insert(CardParts.Make("CompGoldCoinEffect"), Content.IndexOf(GraphEffect) + 1);
            _centerPoint = (Content.Size - coin.Size) / 2 + new Vector2(0, 20);
            coin.Position = _centerPoint;
            coin.Scale = new(CoinScale);
            coin.Visible = false;
            _goldCoinItems.Add(coin);
            var thing = await coin.Child<Graph>("GraphGoldCoin")!.Load(Prefabs + "GoldCoin.prefab");
            // no coin turns like its neighbour
            if (thing.Get<Figure>() is { } turning) turning.TimeScale = 0.7f + 0.6f * Game.Current.LookRandom.NextSingle();
            // Without a gold goal no arrival effect is loaded; PlayGoldCoinFlyAnimation checks the
            // same property before it lets a coin show one.
            if (!IsGoldGoalLevel) continue;
            var arrival = coin.Child<Graph>("GraphEffect")!;
            arrival.Visible = false;
            (await arrival.Load(Folder + "Effect_UI_FlyEnd_Trophy.prefab", i == 0 ? 100 : 50)).IsActive = false;
        }
    }

    protected override async Task ShowEffect()
    {
        using var shown = new ShownEffect(nameof(CardEffect));
        ShowBlackMask();
        _compGoldCoinBox.Visible = true;
        _compGoldCoinBox.Transition("GoldCoinBoxEnter2")!.Play();
        PlaySound(SoundEffect.SkillGoldCoinBox1, delay: 0.25f);
        await Delay(0.63f);
        GraphEffect.Visible = true;
        Spread();
        // Spread moves the coins for 0.5 s and each flight starts from the coin's current
        // position, so this wait has to outlast that move.
        await Delay(1);
        _ = HideBlackMask(0.1f);
        await PlayGoldCoinFlyAnimation();
    }

    void Spread()
    {
        PlaySound(SoundEffect.SkillGoldCoinBox2);
        for (var i = 0; i < Coins; i++)
        {
            var (row, column) = Math.DivRem(i, Coins / Rows);
            // Subtracting half the grid centres it on the start point. Coin 13 is in row 1, column
            // 5 of 8, so it moves by (5 - 3.5, 1 - 1.5) * (100, 110) = (150, -55).
            var offset = new Vector2(column - (Coins / Rows - 1) / 2f, row - (Rows - 1) / 2f) * Spacing;
            var coin = _goldCoinItems[i];
            coin.Visible = true;
            coin.Transition("Show")!.Play();
            _ = coin.MoveTo(coin.Position + offset, 0.5f, Ease.QuadOut);
        }
    }

    /// <summary>The nearest coins leave first. The gold counts when the last ones are about to land.</summary>
    async Task PlayGoldCoinFlyAnimation()
    {
        SendSkillPreparationStageEndMessage();
        var target = GetFlyTargetPos(_goldCoinItems[0].Size);
        // 0.1 / 32 is about 0.003, so the lower bound applies and the coins leave 0.008 s apart.
        var interval = Math.Clamp(0.1f / Coins, 0.008f, 0.04f);
        var showsArrival = IsGoldGoalLevel;
        var coins = _goldCoinItems.OrderBy(coin => Vector2.Distance(coin.Position, target)).ToArray();
        for (var i = 0; i < coins.Length; i++) GoldCoinFly(coins[i], target, i * interval, showsArrival && i % ArrivalEvery == 0);
        // 32 * 0.008 + 0.2 = 0.456 s, just after the first coin lands at 0.45 s. The last one
        // leaves at 0.248 s and lands at about 0.7 s, when this method has already returned.
        await Delay(coins.Length * interval + 0.2f);
        SendScore();
    }

    /// <summary>Where the corner of a coin ends: on the score, or beyond the releaser's corner when gold is not the goal.</summary>
    Vector2 GetFlyTargetPos(Vector2 coinSize)
    {
        var corner = new Vector2(ReleaserType == PlayerType.Player ? -OffScreen : Content.Width + OffScreen, -OffScreen);
        return (IsGoldGoalLevel && Display.Score(ReleaserType) is { } score ? Display.Centre(score) : corner) - coinSize / 2;
    }

    void GoldCoinFly(UIComponent item, Vector2 target, float delay, bool isShowEndEffect)
    {
        const float Kick = 30;
        const float LastScale = 0.7f;
        var (start, coin) = (item.Position, item.Child("GraphGoldCoin")!);
        // Normalizing a zero vector gives NaN, which would spoil the whole path, so a coin already
        // on its target gets no kick.
        var away = start == target ? default : Vector2.Normalize(start - target);
        // The coin first backs off 30 units from the target, then passes a point 80% of the way
        // from the common centre to the target. That point is the same for all coins, so the
        // spread grid narrows into one stream.
        var path = new CurvePath(
            PathKind.CatmullRom, At(start), At(start + away * Kick), At(Vector2.Lerp(_centerPoint, target, 0.8f)), At(target));
        Tween.Value(coin.Scale, coin.Scale * LastScale, FlyTime, scale => coin.Scale = scale)
            .SetEase(Ease.QuartIn)
            .SetDelay(delay)
            .WithLevel(coin);
        new Tween(FlyTime, way => { var now = path.At(way); item.Position = new(now.X, now.Y); }).SetEase(Ease.SineIn)
            .SetDelay(delay)
            .WithLevel(item)
            .OnComplete(() =>
        {
            // Hides only the picture, because the arrival effect is a child of the same item and
            // needs the item to stay visible.
            coin.Visible = false;
            if (isShowEndEffect) ShowArrival(item.Child<Graph>("GraphEffect")!);
        });

        static Vector3 At(Vector2 place) => new(place, 0);
    }

    static void ShowArrival(Graph graph)
    {
        graph.Visible = true;
        graph.Shown?.Target.TrySetActive(true);
    }

    protected virtual void SendScore()
    {
        LevelEventDefine.AddGoalScoreByCard.SendEventMessage(ReleaserType, Gold, LevelGoal.Gold);
        LevelEventDefine.AddSkillScore.SendEventMessage(ReleaserType, Gold, LevelGoal.Gold);
    }
}

public sealed class SelfReleasedGoldCoinBoxEffect : GoldCoinBoxEffect
{
    /// <summary>
    /// Adds a message to the two scoring ones, which still go out first; the opponent's card sends
    /// only those two.
    /// </summary>
    protected override void SendScore()
    {
        base.SendScore();
        LevelEventDefine.ObtainGoldCoinByCard.SendEventMessage(ReleaserType, Gold);
    }
}

public sealed class OpponentReleasedGoldCoinBoxEffect : GoldCoinBoxEffect;
