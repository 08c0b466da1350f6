using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

static class HeldTable
{
    /// <summary>Freezes or pauses the running level: no figure on the table moves until that is over.</summary>
    /// <param name="bounce">Seconds in which what was just tapped still bounces to its end.</param>
    /// <param name="figures">Only these are watched; without them no new figure may appear either.</param>
    public static void AssertTableIsHeld(this GameRig rig, bool isFrost, double bounce = 0, List<Figure>? figures = null)
    {
        if (isFrost) LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, -1, BuffType.WorktableFreeze, 1, 3);
        else LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        if (bounce > 0) rig.Run(bounce);
        var before = Poses();
        rig.Run(2);
        Assert.Equal(before, Poses());

        if (!isFrost) LevelEventDefine.GameResume.SendEventMessage();
        rig.Run(1.5);
        Assert.NotEqual(before, Poses());

        List<(Vector3, float)> Poses() =>
            (figures ?? GameRig.Level.WorkTable.GetAll<Figure>()).ConvertAll(figure => (figure.Object.WorldPosition, figure.Time()));
    }
}
