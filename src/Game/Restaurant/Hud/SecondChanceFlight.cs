using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Time or guests that a second chance brings: icons spring up in the middle of the screen and fly to their counter.</summary>
static class SecondChanceFlight
{
    const float Radius = 170;
    const float AppearTime = 0.3f;
    const float FlyTime = 1;
    const float BetweenIcons = 0.08f;
    const float IconSize = 140;

    /// <summary>Over when the first icon arrives. The level stands still meanwhile, so these follow the game's time.</summary>
    public static async Task Show(Loader target, int count)
    {
        var arrived = new TaskCompletionSource();
        for (var i = 0; i < Math.Max(1, count); i++) Fly(target, i, count, () => arrived.TrySetResult());
        await arrived.Task;
    }

    static void Fly(Loader target, int index, int count, Action arrived)
    {
        var stage = Game.Current.Stage;
        var icon = stage.Add(new Loader
        {
            Size = new(IconSize),
            Pivot = new(0.5f),
            PivotIsAnchor = true,
            Touchable = false,
            Url = target.Url
        });
        var angle = MathF.Tau * index / Math.Max(1, count) - MathF.PI / 2;
        var (middle, end) = (stage.Size / 2, target.IsDisposed ? stage.Size / 2 : target.CentreInRoot);
        var ring = count > 1 ? middle + Radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)) : middle;
        icon.Position = middle;
        var last = target.ActualSize.X / IconSize;
        var way = new Sequence();
        way.Append(
            new Tween(AppearTime, time =>
                (icon.Position, icon.Scale) = (Vector2.Lerp(middle, ring, time), new(time))).SetEase(Ease.BackOut));
        way.AppendInterval(index * BetweenIcons + 0.1f);
        way.Append(
            new Tween(FlyTime, time =>
                (icon.Position, icon.Scale) = (Vector2.Lerp(ring, end, time), new(1 + (last - 1) * time))).SetEase(Ease.QuadInOut));
        way.SetTarget(icon).SetEase(Ease.Linear).OnKill(() =>
        {
            icon.Dispose();
            if (!target.IsDisposed) target.Swell(1.4f, 0.4f).WithLevel(target);
            arrived();
        });
    }
}
