namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <param name="Length">seconds until the player lets go</param>
/// <param name="Pitch">semitones, 60 = middle C; 0 for drums</param>
/// <param name="Force">0.2 very soft, 0.5 normal, 0.9 as hard as it gets; harder is also brighter</param>
/// <param name="From">the pitch before, when this note is slurred to it</param>
/// <param name="Joined">the next note is slurred to this one and takes over at once</param>
readonly record struct Note(double Length, double Pitch, double Force, double? From = null, bool Joined = false);

/// <summary>Renders one note to mono. Asked twice with other dice it gives two sides of a wide instrument.</summary>
delegate float[] Player(Note note, Random dice);

/// <param name="Low">lowest note, 0 for drums</param>
/// <param name="Home">where its letters start when a song says nothing</param>
/// <param name="Room">how much of it goes into the room</param>
/// <param name="Loose">how far a good player strays from the beat, in seconds</param>
/// <param name="Strings">lowest note of each string or finger, for those who play chords</param>
/// <param name="Wide">left and right are played apart</param>
/// <param name="Slurs">notes that touch are joined in one breath</param>
sealed record Instrument(
    Player Play, int Low, int High, int Home, double Room, double Loose, int[]? Strings = null, bool Wide = false, bool Slurs = false)
{
    public bool IsDrum => Low == 0;
}

/// <summary>Everything that can sound, by the name that songs and effects use. All are about equally loud at normal force.</summary>
static partial class Instruments
{
    public static readonly Dictionary<string, Instrument> All = new()
    {
        ["marimba"] = new(Marimba, 45, 89, 65, 0.25, 0.005, [53, 58, 62]),
        ["kalimba"] = new(Kalimba, 53, 89, 65, 0.30, 0.006, [53, 58, 62]),
        ["glock"] = new(Glock, 72, 101, 77, 0.40, 0.005),
        ["bell"] = new(Bell, 84, 101, 89, 0.40, 0.003),

        ["ukulele"] = new(Ukulele, 55, 81, 60, 0.18, 0.006, [67, 60, 64, 69]),
        ["harp"] = new(Harp, 36, 89, 53, 0.35, 0.006, [53, 58, 62]),
        ["bass"] = new(Bass, 28, 55, 28, 0.06, 0.005),

        ["clarinet"] = new(Clarinet, 50, 88, 65, 0.32, 0.008, Slurs: true),
        ["flute"] = new(Flute, 60, 93, 72, 0.36, 0.008, Slurs: true),
        ["whistle"] = new(Whistle, 72, 96, 77, 0.36, 0.009, Slurs: true),
        ["horn"] = new(Horn, 41, 77, 53, 0.32, 0.008, Slurs: true),
        ["accordion"] = new(Accordion, 53, 89, 60, 0.30, 0.008, [57, 60, 64], Wide: true),

        ["kick"] = new(Kick, 0, 0, 0, 0.06, 0.003),
        ["brush"] = new(Brush, 0, 0, 0, 0.16, 0.004),
        ["sweep"] = new(Sweep, 0, 0, 0, 0.12, 0.006),
        ["shaker"] = new(Shaker, 0, 0, 0, 0.12, 0.004),
        ["rim"] = new(Rim, 0, 0, 0, 0.22, 0.004),
        ["clap"] = new(Clap, 0, 0, 0, 0.28, 0.006, Wide: true),
        ["snap"] = new(Snap, 0, 0, 0, 0.28, 0.005),

        ["block"] = new(Block, 0, 0, 77, 0.25, 0.004),
        ["spoon"] = new(Spoon, 0, 0, 0, 0.22, 0.005),
        ["lid"] = new(Lid, 0, 0, 0, 0.16, 0.004),
        ["plate"] = new(Plate, 0, 0, 77, 0.20, 0.005),
        ["glass"] = new(Glass, 0, 0, 89, 0.35, 0.005),
        ["coin"] = new(Coin, 0, 0, 96, 0.20, 0.005),
        ["knife"] = new(Knife, 0, 0, 0, 0.18, 0.005),
    };

    /// <summary>Loudness by force: 0.5 leaves the level alone.</summary>
    static float[] Touch(this float[] sound, Note note, double steep)
    {
        float gain = (float)Math.Pow(note.Force / 0.5, steep);
        for (int i = 0; i < sound.Length; i++) sound[i] *= gain;
        return sound;
    }
}
