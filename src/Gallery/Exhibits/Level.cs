using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What lies over the kitchen while a level is played.</summary>
public static class Level
{
    static readonly Vector2 Order = new(706, 1220);
    static readonly Box Popping = new(500, 980, 920, 1340);

    /// <summary>A level for gold, from the first coins to the third star.</summary>
    [Exhibit("Level/Display")]
    public static void Display(Showcase show)
    {
        WaffleStand.Build(2);
        LevelStage.Open(show, 21001001);
        show.Strip("chef", 2.4, new(0, 0, 560, 420));
        show.Run(1);
        Earn(12, combo: 1);
        show.Strip("coins", 1.2, new(100, 0, 1080, 1400)).Run(0.3);
        Earn(18, combo: 2);
        show.Run(0.6);
        Earn(18, combo: 3);
        show.Strip("combo", 1.6, Popping);
        Earn(18, combo: 4);
        show.Run(0.6).Shot();
        Earn(40, combo: 5);
        show.Run(1.4).Strip("stars", 1.6, new(500, 0, 1080, 420)).Shot("won");
    }

    static void Earn(float gold, int combo)
    {
        LevelEventDefine.SettleSingleOrderGold.SendEventMessage(gold, PlayerType.Player);
        LevelEventDefine.AfterSettleSingleOrderGold.SendEventMessage(gold, new(Order, 0), PlayerType.Player);
        LevelEventDefine.ShowCompleteOrderFinished.SendEventMessage(null!, PlayerType.Player);
        LevelEventDefine.ShowOrderCombo.SendEventMessage(Camera.ToWorld(Order), combo, PlayerType.Player);
    }
}
