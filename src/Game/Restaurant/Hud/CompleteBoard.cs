/*
 * Shows what a finished dish brought: Show writes the numbers, lifts the object, waits on the game
 * clock, fades it out and destroys it, so one board serves one call.
 */
namespace Torvik.Quenbar.Restaurant.Hud;

/// <summary>Rises with what a dish has brought, stands a moment and is gone.</summary>
public sealed class CompleteBoard : SceneComponent
{
    const float Rise = 80 / Camera.WorldUnit;
    const float RiseTime = 0.1f;
    const float StandTime = 0.4f;
    const float FadeTime = 0.2f;

    public SceneObject SatietyNode = null!;
    public SceneObject ComboNode = null!;
    public Label TextSatiety = null!;
    public Label TextCombo = null!;

    public async Task Show(int satietyValue, int comboValue)
    {
        TextSatiety.Text = $"+{satietyValue}";
        // A combo counts from 2: with 1 or less its node is made invisible at once.
        if (comboValue > 1)
        {
            Fade(ComboNode, 1);
            TextCombo.Text = $"{comboValue}";
        }
        else ComboNode.Alpha = 0;
        var start = Object.Position;
        // Not awaited, so the 0.1 seconds of rising lie within the 0.4 of standing; the object is
        // destroyed about 0.6 seconds after the call.
        _ = Tween.Value(0, Rise, RiseTime, way => Object.Position = start with { Y = start.Y + way }).SetTarget(Object);
        await Clock.Game.Delay(StandTime, this);
        Fade(Object, 0);
        await Clock.Game.Delay(FadeTime, this);
        Object.Destroy();
    }

    static void Fade(SceneObject thing, float to) => Tween.Value(thing.Alpha, to, FadeTime, alpha => thing.Alpha = alpha).SetTarget(thing);
}
