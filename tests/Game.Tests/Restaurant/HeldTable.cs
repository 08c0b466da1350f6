using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

static class HeldTable
{
    /// <summary>Freezes or pauses the running level: no figure on the table moves until that is over.</summary>
    public static void AssertTableIsHeld(this GameRig rig, bool isFrost)
    {
        if (isFrost) LevelEventDefine.AddBuff.SendEventMessage(PlayerType.Player, -1, BuffType.WorktableFreeze, 1, 3);
        else LevelEventDefine.ChangeGameStatus.SendEventMessage(LevelStatus.Paused);
        var before = Poses();
        rig.Run(2);
        Assert.Equal(before, Poses());

        if (!isFrost) LevelEventDefine.GameResume.SendEventMessage();
        rig.Run(1.5);
        Assert.NotEqual(before, Poses());
    }

    static List<(Vector3, float)> Poses() =>
        GameRig.Level.WorkTable.GetAll<Figure>().ConvertAll(figure => (figure.Object.WorldPosition, figure.Time()));
}
