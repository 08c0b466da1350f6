namespace Torvik.Quenbar.Main;

/// <summary>Switches for trying things out. They are off at every start and never saved.</summary>
public static class DebugProfile
{
    /// <summary>Seconds of a timed level while <see cref="IsEasilyPlay"/> is on.</summary>
    public const int EasyTimer = 15;

    sealed class Switches
    {
        public bool IsEasilyPlay;
        public bool IsSkipAllGuide;
        public bool ShowMemoryLog;
        public bool UseRecommendLv;
    }

    /// <summary>Levels have one guest, little time and stars for next to nothing.</summary>
    public static bool IsEasilyPlay { get => On.IsEasilyPlay; set => On.IsEasilyPlay = value; }

    public static bool IsSkipAllGuide { get => On.IsSkipAllGuide; set => On.IsSkipAllGuide = value; }

    public static bool ShowMemoryLog { get => On.ShowMemoryLog; set => On.ShowMemoryLog = value; }

    /// <summary>Devices and ingredients have the upgrade level that the level being played expects.</summary>
    public static bool UseRecommendLv { get => On.UseRecommendLv; set => On.UseRecommendLv = value; }

    static Switches On => Game.Current.Get<Switches>();
}
