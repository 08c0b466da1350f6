using System.Globalization;
using System.Runtime.CompilerServices;
using Torvik.Quenbar.ContentBuild.Sound.Synthesis;

namespace Torvik.Quenbar.ContentBuild.Sound;

/// <summary>A sound effect: how loud, how long, and what is heard.</summary>
/// <param name="Loudness">one of the levels below</param>
/// <param name="Seconds">room to ring; silence at the end is cut off</param>
/// <param name="Room">how much of the small wooden room is heard</param>
/// <param name="Recipe">the text of <paramref name="Make"/>, filled in by the compiler</param>
sealed record Effect(
    double Loudness, double Seconds, Action<Sketch> Make, double Room = 0.25, bool Loops = false,
    [CallerArgumentExpression(nameof(Make))] string Recipe = "")
{
    // The loudest 0.4 s in LUFS. Music lies at -23.

    /// <summary>Loops of devices; eight at once still lie below the music.</summary>
    public const double Under = -36;

    /// <summary>Fingers, plates, whatever is heard every second.</summary>
    public const double Touch = -29;

    /// <summary>Coins, hearts, finished dishes, small mishaps.</summary>
    public const double Notice = -25;

    /// <summary>Stars, unlocks, cards.</summary>
    public const double Reward = -21;

    /// <summary>The level is won or lost.</summary>
    public const double Grand = -18;

    /// <summary>Changes whenever the effect would sound different with the same instruments.</summary>
    public string Key => string.Create(CultureInfo.InvariantCulture, $"{Loudness}/{Seconds}/{Room}/{Loops}/{Recipe}");

    public Clip Render()
    {
        var sketch = new Sketch(Seconds, Loops);
        Make(sketch);
        return sketch.Finish(Loudness, Room);
    }
}
