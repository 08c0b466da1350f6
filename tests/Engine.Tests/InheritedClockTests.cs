/*
 * Checks that a transition and a particle effect follow the clock of the component above them
 * until they get one of their own. One test stops Clock.Pausable, sees both stand still, frees the
 * wheel with Clock.Game, and then starts the first clock again.
 */
namespace Torvik.Quenbar.Engine.Tests;

public class InheritedClockTests
{
    /// <summary>The transition begins with its component, before that has a parent to inherit from.</summary>
    [Fact]
    public void Transitions_and_shown_objects_stand_with_the_clock_above_them_unless_they_have_their_own()
    {
        using var game = new Game();
        var window = game.Stage.Add(new UIComponent { Clock = Clock.Pausable });
        var wheel = window.Add(Authored.Component<UIComponent>(
            """<component><transition name="Spin" auto="true"><turn from="0" to="360" for="10"/></transition></component>"""));
        var effect = Authored.Object("""<object><object name="Sparks"><Particles pictures="x" rate="60"/></object></object>""");
        var sparks = effect.GetInChildren<Particles>()!;
        window.Add(new Graph()).Show(effect);
        // The delay counts on the stopped clock too: after a second of standing still, 0.4 leaves
        // the sparks alive and 0.2 more passes 0.5.
        sparks.Object.Destroy(delay: 0.5f);
        Clock.Pausable.IsRunning = false;
        game.Run(1);
        Assert.Equal((0, 0, true), (wheel.Rotation, sparks.Count, sparks.IsAlive));
        wheel.Clock = Clock.Game;
        game.Run(1);
        Assert.True(wheel.Rotation > 0);
        Clock.Pausable.IsRunning = true;
        game.Run(0.4);
        Assert.True(sparks.Count > 0);
        game.Run(0.2);
        Assert.False(sparks.IsAlive);
    }
}
