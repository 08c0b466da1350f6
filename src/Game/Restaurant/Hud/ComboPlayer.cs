/*
 * Plays a combo in two stages: the number springs up and vanishes, then, for long combos, the
 * coins grow, rise and fade. Play fills in the texts and starts Show, which awaits one tween after
 * another and finally hands the component to the caller's callback. ResetComboPlayer must run
 * before the next Play, since Play restores neither the coins' look nor the effects.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>One combo that pops up: its number, and for long ones the coins that it brings.</summary>
public sealed class ComboPlayer : SceneComponent
{
    /// <summary>
    /// Equal to SmallestCombo in ComboPlayControl; if the two differed, coins would be paid unseen
    /// or a combo without gold would show 0.
    /// </summary>
    const int SmallestWithCoins = 3;
    const int SmallestMaxEffect = 8;
    const float ShowTime = 0.6f;
    const float Rise = 1.2f;

    static readonly Vector3 CoinsPlace = new(0.06f, -0.55f, 0);

    // Parts of its template.
    public SceneObject ComboNode = null!;
    public Label ComboText = null!;
    public SceneObject NormalEffect = null!;
    public SceneObject MaxEffect = null!;
    public SceneObject CoinsNode = null!;
    public SceneObject FlyTarget = null!;
    public Label CoinsText = null!;

    public void Play(int combo, int coins, Action<ComboPlayer> onDestroy)
    {
        ComboText.Text = Digits(combo);
        CoinsText.Text = $"{coins}";
        (combo < SmallestMaxEffect ? NormalEffect : MaxEffect).IsActive = true;
        ComboNode.IsActive = true;
        Start(() => Show(combo, coins, onDestroy));
    }

    async Task Show(int combo, int coins, Action<ComboPlayer> onDestroy)
    {
        // The finally hands the player back after a short combo's early return and after a failure
        // alike, but not once it is destroyed.
        try
        {
            await Move(ShowTime, PopNumber);
            ComboNode.IsActive = false;
            if (combo < SmallestWithCoins) return;
            // Sent before the coins animate, so the display's icons set off from FlyTarget while
            // the coins are still to be seen.
            LevelEventDefine.FlyComboGold.SendEventMessage(coins, FlyTarget, PlayerType.Player);
            await ShowCoins();
        }
        finally { if (IsAlive) onDestroy(this); }
    }

    /// <summary>Springs up, stays for a moment and vanishes.</summary>
    void PopNumber(float time)
    {
        // The spring takes the first 35% of the time, 0.21 s. From 0.8 on the number fades, so at
        // 0.9 its alpha is 0.5.
        var grown = time < 0.35f ? Ease.BackOut.At(time / 0.35f) : 1;
        ComboNode.Scale = new(grown, grown, 1);
        ComboNode.Rotation = (1 - grown) * 25;
        ComboNode.Alpha = time > 0.8f ? (1 - time) / 0.2f : 1;
    }

    async Task ShowCoins()
    {
        await Move(0.4f, time =>
        {
            CoinsNode.Alpha = Math.Min(1, time * 2);
            CoinsNode.Scale = new(1.2f * Ease.QuadOut.At(time));
        });
        // Shrinks from 1.2 to 0.9 at half time, then settles at 1; both formulas give 0.9 there,
        // so nothing jumps.
        await Move(0.2f, time => CoinsNode.Scale = new(time < 0.5f ? 1.2f - 0.6f * time : 0.8f + 0.2f * time));
        await Move(0.4f, time => CoinsNode.Position = CoinsPlace + new Vector3(0, Rise * Ease.QuadOut.At(time), 0));
        await Move(0.2f, time => CoinsNode.Alpha = 1 - time);
    }

    Tween Move(float seconds, Action<float> apply) =>
        new Tween(seconds, apply).SetEase(Ease.Linear).WithLevel(Object);

    public void ResetComboPlayer()
    {
        CoinsNode.Alpha = 0;
        CoinsNode.Scale = Vector3.Zero;
        CoinsNode.Position = CoinsPlace;
        ComboNode.IsActive = NormalEffect.IsActive = MaxEffect.IsActive = false;
    }

    /// <summary>Big numbers are pictures, one for each digit.</summary>
    static string Digits(int number) =>
        string.Concat(
            number.ToString().Select(digit => $"<img src='Assets/Game/Restaurants/Common/number-{digit}' width='44' height='80'/>"));
}
