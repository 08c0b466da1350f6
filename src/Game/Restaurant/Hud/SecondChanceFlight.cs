using Torvik.Quenbar.Common.IconFly;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Time or guests that a second chance brings: icons spring up in the middle of the screen and fly to their counter.</summary>
static class SecondChanceFlight
{
    const float FlyTime = 1;

    /// <summary>Over when the first icon arrives; the others land on their own.</summary>
    public static async Task Show(Loader target, int count)
    {
        var hasArrived = false;
        Work.Start(new RandomSurroundFlyController().PlayFlyingAnim(new()
        {
            FlyTarget = target,
            FlyTime = FlyTime,
            FlySourcePos = Game.Current.Stage.Size / 2,
            FlyCount = count,
            FirstFlightEndCallBack = () => hasArrived = true,
        }), nameof(SecondChanceFlight));
        await Clock.Game.Until(() => hasArrived, target);
    }
}
