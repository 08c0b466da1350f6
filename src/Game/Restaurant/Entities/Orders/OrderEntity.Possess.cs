/*
 * Runs the time in which one side keeps an order: PossessOrder stores the owner and the end time
 * and listens to level updates, ShowPossessEffect paints splashes and then the panel, and the
 * updates drain the panel until the time is up. PossessData ties them together: it is null while
 * no possession runs, and ShowPossessEffect checks it again after its wait. Fades are registered
 * on the panel's image, so one Kill stops a running fade or blink before new values are set.
 * InitPossess must have looked up the panel before any of this can be seen.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

// In a duel one side can keep an order for itself for a while.
public sealed partial class OrderEntity
{
    const float BeforePossess = 0.8f;
    const float BlockInterval = 0.15f;
    /// <summary>
    /// Keeps the panel full for a moment: with a duration of 10 seconds the clamped amount stays at
    /// 1 until about 9.35 seconds are left.
    /// </summary>
    const float FullUntil = 1.07f;
    /// <summary>
    /// An amount, not a time: 0.3 / 1.07 is about 0.28, so of 10 seconds roughly the last 2.8
    /// blink.
    /// </summary>
    const float BlinkFrom = 0.3f;

    readonly List<SceneObject> _orderPossessPaintBlockAnims = [];
    SceneObject? _orderPossess;
    Sprite? _orderPossessImage;
    EventGroup? _eventGroup;
    bool _isRunOrderPossessAnim;
    bool _isPlayingOrderPossessEndTips;

    /// <param name="duration">Seconds on the level's clock.</param>
    public override void PossessOrder(PlayerType playerType, float duration)
    {
        var now = LevelManager.Instance?.IntervalTime ?? 0;
        PossessData = new() { PlayerType = playerType, Duration = duration, EndTime = now + duration };
        // Updates leave the panel alone until ShowPossessEffect has set it up, though the end time
        // counts from here on.
        _isRunOrderPossessAnim = false;
        // A renewed possession only replaces the data; the listener already there reads the new
        // end time.
        if (_eventGroup != null) return;
        _eventGroup = new();
        _eventGroup.Listen<LevelEventDefine.LevelUpdate>(_ => UpdateOrderPossessStatus());
    }

    /// <param name="orderPossessPaintBlock">Address of a splash of paint with a puppet that can play "idle1" and "idle2".</param>
    public void ShowPossessEffect(string orderPossessPaintBlock) => Work.Start(async () =>
    {
        Work.Start(ShowOrderPossessPaintBlock(orderPossessPaintBlock), "Orders");
        await Clock.Game.Delay(BeforePossess, Go);
        // The possession may have been cancelled or have run out during the delay.
        if (PossessData is not { } possess || _orderPossess == null || _orderPossessImage == null) return;
        _orderPossessImage.Src = SideTexture("OrderPossess", possess.PlayerType);
        Game.Current.Tweens.Kill(_orderPossessImage);
        _orderPossessImage.Amount = 1;
        _isPlayingOrderPossessEndTips = false;
        _isRunOrderPossessAnim = true;
        _orderPossessImage.Alpha = 1;
        if (_orderPossess.IsActive) return;
        _orderPossess.IsActive = true;
        _ = Fade(0, 1, 0.2f);
    }, "Orders");

    public void CancelPossessOrder(bool playAnim)
    {
        // The state is cleared before the null check, so a slot without a panel ends its
        // possession too.
        PossessData = null;
        _isRunOrderPossessAnim = false;
        _isPlayingOrderPossessEndTips = false;
        if (_orderPossess == null || _orderPossessImage == null) return;
        Game.Current.Tweens.Kill(_orderPossessImage);
        if (playAnim) Fade(_orderPossessImage.Alpha, 0, 0.2f).OnComplete(() => _orderPossess.IsActive = false);
        else _orderPossess.IsActive = false;
    }

    void InitPossess()
    {
        _orderPossess = RootNode.Find("RootNode/Bg/OrderPossess");
        _orderPossessImage = _orderPossess?.Find("Image")?.Get<Sprite>();
        _orderPossess.TrySetActive(false);
    }

    void EndPossess()
    {
        _eventGroup?.Dispose();
        _eventGroup = null;
        CancelPossessOrder(playAnim: false);
        _orderPossessPaintBlockAnims.Clear();
    }

    void UpdateOrderPossessStatus()
    {
        var now = LevelManager.Instance?.IntervalTime ?? 0;
        if (PossessData is not { } possess) return;
        if (now >= possess.EndTime) { CancelPossessOrder(playAnim: true); return; }
        if (!_isRunOrderPossessAnim || _orderPossessImage == null) return;
        _orderPossessImage.Amount = Math.Clamp((possess.EndTime - now) / possess.Duration * FullUntil, 0, 1);
        if (_isPlayingOrderPossessEndTips || _orderPossessImage.Amount > BlinkFrom) return;
        // Set before the endless blink starts, since the next update would otherwise start another
        // one on top.
        _isPlayingOrderPossessEndTips = true;
        Fade(1, 0.4f, 0.4f).SetEase(Ease.Linear).SetLoops(-1, LoopType.BackAndForth);
    }

    async Task ShowOrderPossessPaintBlock(string address)
    {
        var places = RandomPaintBlockPos();
        for (var i = 0; i < places.Count && Go is { IsAlive: true } && _orderPossess != null; i++)
        {
            // The list works as a pool: with two splashes in it and three places, the first two
            // are reused and the third is made.
            if (i == _orderPossessPaintBlockAnims.Count && Game.Current.Templates.Create(address, RootNode) is { } made)
                _orderPossessPaintBlockAnims.Add(made);
            if (i >= _orderPossessPaintBlockAnims.Count) return;
            var block = _orderPossessPaintBlockAnims[i];
            (block.IsActive, block.Position) = (true, places[i]);
            block.GetInChildren<Figure>()?.Play(PossessData?.PlayerType == PlayerType.Opponent ? "idle1" : "idle2", loop: false);
            await Clock.Game.Delay(BlockInterval, Go);
        }
    }

    /// <summary>Two or three splashes, from left to right.</summary>
    static List<Vector3> RandomPaintBlockPos()
    {
        // Next(10) gives 0 to 9, so four values in ten lead to two splashes and the other six to
        // three.
        var random = Game.Current.LookRandom;
        (float, float)[] columns = random.Next(10) <= 3
            ? [(-0.4f, -0.25f), (0.23f, 0.4f)]
            : [(-0.4f, -0.25f), (-0.1f, 0.1f), (0.25f, 0.4f)];
        return [.. columns.Select(column => new Vector3(Between(column.Item1, column.Item2), Between(-0.18f, 0.12f), 0))];

        float Between(float from, float to) => from + (to - from) * random.NextSingle();
    }

    Tween Fade(float from, float to, float seconds) =>
        Tween.Value(from, to, seconds, alpha => _orderPossessImage!.Alpha = alpha).SetTarget(_orderPossessImage);
}
