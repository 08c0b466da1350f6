/*
 * Answers each ShowOrderCombo message of the player: it works out the coins, announces them with
 * GetGoldByCombo and plays a ComboPlayer where the order was. Players wait in a queue that is
 * filled at creation. One leaves the queue while it plays and comes back through Return; when the
 * queue is empty, Make builds another, so the pool grows with demand.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Pops the combo up above every order that the player completes, and books the gold that long combos bring.</summary>
public sealed class ComboPlayControl : SceneComponent
{
    public const string ComboPath = "Assets/Game/Restaurants/Common/Prefabs/Target/Combo.prefab";

    const int InitSize = 10;
    const int SmallestCombo = 3;

    readonly Queue<ComboPlayer> _comboPool = new();

    /// <summary>A kitchen without one of its own gets one.</summary>
    public static void Ensure()
    {
        if (Game.Current.World.FindComponent<ComboPlayControl>() == null)
            new SceneObject("Combos") { Clock = Clock.Pausable }.Add<ComboPlayControl>();
    }

    protected override void OnCreate()
    {
        // A failed load only leaves the pool smaller, because PlayCombo calls Make again when it
        // finds no idle player.
        for (var i = 0; i < InitSize; i++) if (Make() is { } player) _comboPool.Enqueue(player);
    }

    /// <summary>
    /// Paired with StopListening in OnDisable; without that, enabling again would add a second
    /// listener and book the gold twice.
    /// </summary>
    protected override void OnEnable() =>
        Listen<LevelEventDefine.ShowOrderCombo>(message =>
        {
            if (message.PlayerType == PlayerType.Player) PlayCombo(message.TargetPos, message.Combo);
        });

    protected override void OnDisable() => StopListening();

    ComboPlayer? Make()
    {
        if (AssetsManager.Instance.LoadAndInstance(ComboPath, Object) is { } thing && thing.Get<ComboPlayer>() is { } player)
        {
            thing.IsActive = false;
            thing.Name = $"ComboPlayer_{_comboPool.Count}";
            return player;
        }
        Log.Error("加载Combo预制体失败，请检查预制体路径 " + ComboPath);
        return null;
    }

    /// <summary>The gold counts whether or not the combo can be shown.</summary>
    void PlayCombo(Vector3 targetPos, int combo)
    {
        if (LevelManager.Instance is not { } level) return;
        if (level.LevelRuntimeData.MaxComboCount < combo) level.LevelRuntimeData.UpdateMaxCombo(combo);
        var gold = combo < SmallestCombo
            ? 0
            : GameConfig.Current.Get<RestaurantConfig>().GetComboGoldByRegionId(level.LevelInfo.Region, combo);
        // Negative gold counts as 0 and fractions are dropped: 5 gold at a multiplier of 1.5 gives
        // 7 coins.
        var coins = (int)MathF.Floor(Math.Max(0, gold) * level.GetCoinsMultiplier());
        LevelEventDefine.GetGoldByCombo.SendEventMessage(coins);
        if ((_comboPool.TryDequeue(out var idle) ? idle : Make()) is not { } player) return;
        player.Object.WorldPosition = targetPos;
        player.Object.IsActive = true;
        player.Play(combo, coins, Return);
    }

    void Return(ComboPlayer player)
    {
        // The reset comes before queueing because Play switches on one effect without switching
        // off the other.
        player.ResetComboPlayer();
        player.Object.IsActive = false;
        _comboPool.Enqueue(player);
    }
}
