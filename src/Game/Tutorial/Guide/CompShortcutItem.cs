/*
 * Plays the unlocking of the player's first booster in two calls. ShowShortcutItemUnLock gives the
 * boosters, puts the card in the middle and hides the slot; ShowShortcutItemFlyEffect then fades
 * the name, flies the card to the slot and shows the slot with a pop. The slot stays hidden in
 * between, and OnDispose shows it again if the second call is cut short while the bar still lives.
 */
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tutorial;

/// <summary>The player's first booster: it shines in the middle of the screen, then flies into its slot.</summary>
public sealed class CompShortcutItem : UIComponent
{
    const string Effect = "Assets/Game/Guide/Prefabs/Effect_DaojuJiesuo.prefab";
    const float NameRise = 200, BarDip = 30, Bend = 80;
    const float Quick = 0.15f, FlyTime = 0.5f, BeforeDip = 0.4f;

    [Child] readonly Loader _icon = null!;
    [Child] readonly Text _textName = null!;
    [Child] readonly Graph _effectRoot = null!;

    CompOperatingSpace _bar = null!;
    SceneObject? _effect;

    /// <summary>
    /// Needs a bar with at least one slot, which is why the unlocking returns null before it makes
    /// a card.
    /// </summary>
    OperatingSpaceShortcutItem Slot => _bar.ShortcutItems[0];

    /// <summary>Gives the boosters and shows them.</summary>
    /// <returns>Null when the bar has no slot for them.</returns>
    public static async Task<CompShortcutItem?> ShowShortcutItemUnLock(CompOperatingSpace bar, UIComponent root)
    {
        // Given before the slot check, so a bar without slots still leaves the player with the
        // boosters.
        GameSave.Current.Get<PersistenceProfile>().GetProp(FirstItems.ChocolateBooster, FirstItems.Count, force: true);
        if (bar.ShortcutItems is not [var slot, ..]) return null;
        var card = root.Add((CompShortcutItem)Game.Current.Packages.Create("GuideWindowPackage", nameof(CompShortcutItem))!);
        card.Name = "ShortcutItemForGuide";
        card.Position = (root.Size - card.Size) / 2;
        card._bar = bar;
        card._icon.Url = slot.Entry.IconUrl;
        card._textName.Value = slot.Entry.NameText ?? "";
        slot.Visible = false;
        // The card is already on screen while the effect loads, and _effect is null until then.
        card._effect = await UiToolkitUtils.CreateObjectToGraph(Effect, card._effectRoot);
        return card;
    }

    /// <summary>Over when the booster has popped up in its slot.</summary>
    public async Task ShowShortcutItemFlyEffect()
    {
        _bar.ShortcutTool.Visible = true;
        _ = Tween.Value(_textName.Y, _textName.Y - NameRise, Quick, y => _textName.Y = y).SetTarget(this);
        await Tween.Value(1f, 0, Quick, alpha => _textName.Alpha = alpha).SetTarget(this);
        await Fly();
        _icon.Visible = false;
        if (_effect?.Find("Beiguang") is { } glow)
            _ = Tween.Value(glow.Scale, Vector3.Zero, 0.1f, scale => glow.Scale = scale).SetTarget(glow);
        _effect?.Find("Tuowei").TrySetActive(false);
        _effect?.Find("Baodian").TrySetActive(true);
        SEManager.Instance.Play(SoundEffect.RestaurantUnlockShortcutProp);
        Slot.Scale = Vector2.Zero;
        Slot.Visible = true;
        _ = Slot.ScaleThrough((1.15f, Quick), (1, 0.1f));
        // Ends about when the slot peaks at 1.15; the last 0.1 seconds of settling run on.
        await Clock.Game.Delay(Quick, this);
    }

    Tween Fly()
    {
        // The slot's centre less half the card's size: a centre at (900, 1600) and a card of 300
        // by 300 give (750, 1450).
        var end = Parent!.FromRoot(Slot.CentreInRoot) - Size / 2;
        var path = new CurvePath(PathKind.CatmullRom, new(Position, 0), new(Position + new Vector2(Bend, -Bend), 0), new(end, 0));
        var bg = _bar.Child("bg")!;
        _effect?.Find("Tuowei").TrySetActive(true);
        SEManager.Instance.Play(SoundEffect.EnergyFly);
        // The bar starts down at 0.4 and is lowest at 0.55 seconds, just after the landing at 0.5;
        // the second loop brings it back to 0.
        Tween.Value(0, BarDip, Quick, y => bg.Shift = new(0, y)).SetDelay(BeforeDip).SetLoops(2, LoopType.BackAndForth).SetTarget(bg);
        return new Tween(FlyTime, way =>
        {
            Position = new(path.At(way).X, path.At(way).Y);
            // Shrinks to the slot's width: 150 against a card of 300 ends at 0.5.
            Scale = new(float.Lerp(1, Slot.Width / Width, way));
        }).SetEase(Ease.QuintIn).SetTarget(this);
    }

    /// <summary>However the step ends, the player has the booster.</summary>
    protected override void OnDispose()
    {
        if (_bar is { IsDisposed: false }) Slot.Visible = true;
        base.OnDispose();
    }
}
