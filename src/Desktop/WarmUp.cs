using System.Reflection;
using System.Runtime.CompilerServices;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>
/// Has the game's code compiled on a spare core while the player looks at the street, so that the first guest does not
/// make the picture stumble: first what a level needs, by playing two that nobody sees, then all the rest.
/// </summary>
static class WarmUp
{
    const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    const int Level = 21001009, BossLevel = 21001016;
    const double CardSeconds = 4;
    const double Seconds = 30;   // of the level's time, until a few guests have been served
    const int Picture = 15;   // every so many steps

    /// <summary>
    /// Begins with the first scene that can be played in, and tidies the memory up whenever a loading screen hides how long that takes.
    /// </summary>
    public static void Follow(EventGroup events)
    {
        var hasBegun = false;
        events.Listen<SceneEventDefine.SceneSceneEntered>(_ =>
        {
            if (!hasBegun) new Thread(Run) { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "Warm-up" }.Start();
            hasBegun = true;
        });
        events.Listen<SceneEventDefine.SceneBuildCompleted>(_ => TidyMemory());
    }

    /// <summary>What survives two collections counts as old, and the quick ones during play do not look at it again.</summary>
    public static void TidyMemory()
    {
        GC.Collect(1);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    public static void Run()
    {
        try
        {
            PlayUnseen(Level, play => play(Seconds));
            PlayUnseen(BossLevel, PlayEveryCard);
        }
        catch (Exception error) { Log.Warning($"[Warm-up] {error}"); }
        Compile();
    }

    /// <param name="script">Gets a way to let the level go on for some seconds.</param>
    static void PlayUnseen(int level, Action<Action<double>> script)
    {
        using var game = new Game(new() { Screen = (270, 585), Data = new MemoryFolder() }).WithSeasonedPlayer();
        using var screen = new Screen(270, 585, threads: 1);
        LevelTrial.Begin(game, level);
        var player = new ScriptedPlayer(0.5f);
        script(seconds =>
        {
            for (var left = Game.StepsOf(seconds); left > 0; left--)
            {
                player.Tick();
                game.Step();
                if (left % Picture == 0) screen.Draw(game.Draw, game.View.Scale, game.Frame);
            }
        });
    }

    static void PlayEveryCard(Action<double> play)
    {
        foreach (var card in GameConfig.Current.Get<CardConfig>().QueryValidCardEntries())
        {
            play(CardSeconds);
            LevelEventDefine.UseCardInGame.SendEventMessage(card.Id, PlayerType.Player, BlackHoleHelper.GetBlackHoleIncreasedScore(false));
        }
        play(CardSeconds);
    }

    static void Compile()
    {
        foreach (var assembly in (ReadOnlySpan<Assembly>)[typeof(UISystem).Assembly, typeof(Game).Assembly])
            foreach (var type in assembly.GetTypes())
            {
                if (type.ContainsGenericParameters || type.IsInterface) continue;
                foreach (var method in type.GetMethods(Own)) Prepare(method);
                foreach (var constructor in type.GetConstructors(Own & ~BindingFlags.Static)) Prepare(constructor);
            }
    }

    static void Prepare(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
        catch (Exception error) when (error is NotSupportedException or BadImageFormatException or TypeLoadException)
        {
            // it is compiled when it is called
        }
    }
}
