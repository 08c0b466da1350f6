/*
 * Checks through weak references that a restaurant's content stays in memory between two of its
 * levels and is released once a level of another restaurant is entered. Watch steps and draws the
 * game until the screen has tidied up, Follow takes the references, and StillInMemory collects
 * garbage before it asks which targets are still alive.
 */
using System.Runtime.CompilerServices;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tests.Restaurant;

public class RestaurantChangeTests
{
    const string Lagoon = "Assets/Game/Restaurants/Restaurant_26000004/";

    /// <summary>The screen tidies its pixels up within so many frames.</summary>
    const int UntilTidied = 130;

    /// <summary>A template, a backdrop, a picture of a sprite and one that only a figure shows.</summary>
    static readonly string[] Content = ["Restaurant_26000004.prefab", "Textures/Background/26000004_0.jpg", "grill-1", "slack-1"];

    [Fact]
    public void A_restaurant_stays_loaded_for_its_next_level_and_goes_when_another_is_entered()
    {
        using var rig = GameRig.InLevel(21004001);
        using var screen = new Screen(108, 234, threads: 1);
        Watch();
        var loaded = Array.ConvertAll(Content, name => Follow(Lagoon + name));
        Enter(21004002);
        Assert.Equal(Content, StillInMemory());
        Enter(21002001);
        Assert.Empty(StillInMemory());
        Enter(21004001);
        Assert.Empty(rig.Errors);

        void Enter(int level)
        {
            // The way leads through the main scene, and the level id is set before the jump to the
            // game scene, so that the scene starts with it.
            JumpTo(SharedConsts.SceneNameMain);
            LevelInfo.Current.LevelId = level;
            JumpTo(SharedConsts.SceneNameGameScene);
            Watch();
        }

        void JumpTo(string scene)
        {
            SceneEventDefine.JumpScene.SendEventMessage(scene);
            rig.Until(() => SceneManagerUtility.ActiveSceneName == scene && !rig.Game.Get<SceneSwitch>().IsRunning);
        }

        void Watch()
        {
            for (var frame = 0; frame < UntilTidied; frame++)
            {
                rig.Game.Step();
                screen.Draw(rig.Game.Draw, 0.1f, rig.Game.Frame);
            }
        }

        string[] StillInMemory()
        {
            GC.Collect();
            return [.. Content.Where((_, index) => loaded[index].IsAlive)];
        }
    }

    /// <summary>
    /// Inlined, this could leave a strong reference in the test's own frame, and the collection
    /// would then find the content still in use.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference Follow(string address)
    {
        var content = Game.Current.Content;
        return new(content.Find(address)!.Kind == ContentKind.Node ? content.Node(address) : content.Picture(address));
    }
}
