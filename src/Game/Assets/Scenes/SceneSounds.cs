/*
 * Passes requests for silence on to the callbacks added for music and for effects, which are held
 * per current game; with none added, a request does nothing.
 */
namespace Torvik.Quenbar.Assets;

/// <summary>Silence between two scenes: whoever plays sounds listens here.</summary>
public static class SceneSounds
{
    sealed class Players
    {
        public event Action? MusicStops, EffectsStop;

        public void StopMusic() => MusicStops?.Invoke();

        public void StopEffects() => EffectsStop?.Invoke();
    }

    static Players Current => Game.Current.Get<Players>();

    public static void StopMusic() => Current.StopMusic();

    /// <summary>
    /// Reaches the effects callbacks only; those for music answer to StopMusic.
    /// </summary>
    public static void StopAll() => Current.StopEffects();

    public static void OnMusicStops(Action stop) => Current.MusicStops += stop;

    public static void OnEffectsStop(Action stop) => Current.EffectsStop += stop;
}
