using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What the kitchen has explained to the player.</summary>
public sealed class KitchenHintsProfile : SavedProfile
{
    public bool HasThrownFood;
}

/// <summary>
/// Nobody guesses that two quick taps throw food away. Food burns from the first level on, long before a guide speaks of it,
/// so a tap on burnt food or on the bin says it, until the player has done it once. Where it would lose the level, nothing is said.
/// </summary>
public sealed class ThrowHint : SceneComponent
{
    const float ShownFor = 2.5f;
    const float PopTime = 0.25f;

    /// <summary>World units that the bubble's middle lies beside its tip.</summary>
    const float Aside = 1.7f;

    public SceneObject Bubble = null!;
    public Sprite Panel = null!;
    public Label Text = null!;

    static KitchenHintsProfile Hints => GameSave.Current.Get<KitchenHintsProfile>();

    public static void Show(SceneObject at) => Game.Current.Find<ThrowHint>()?.ShowOver(at);

    protected override void OnCreate()
    {
        Game.Current.Set(this);
        Bubble.IsActive = false;
        Listen<LevelEventDefine.ThrowProduct>(_ =>
        {
            Bubble.IsActive = false;
            if (Hints.HasThrownFood) return;
            Hints.HasThrownFood = true;
            Hints.SaveToCache();
        });
    }

    protected override void OnDestroy()
    {
        if (Game.Current.Find<ThrowHint>() == this) Game.Current.Set<ThrowHint>(null);
    }

    void ShowOver(SceneObject at)
    {
        if (Hints.HasThrownFood || LevelManager.Instance is not { IsRunning: true, NoTrash: false }) return;
        var isRight = at.WorldPosition.X > 0;
        Object.WorldPosition = at.WorldPosition;
        Panel.Mirrored = isRight;
        Bubble.IsActive = true;
        Text.Text = StringUtils.GetLocalizedString("KITCHEN_THROW_HINT") ?? "";
        Panel.Object.Position = Panel.Object.Position with { X = isRight ? -Aside : Aside };
        Game.Current.Tweens.Kill(Bubble);
        Tween.Value(0f, 1f, PopTime, scale => Bubble.Scale = new(scale, scale, 1))
            .SetEase(Ease.BackOut)
            .WithLevel(Bubble);
        Tween.Wait(ShownFor, () => Bubble.IsActive = false).WithLevel(Bubble);
    }
}
