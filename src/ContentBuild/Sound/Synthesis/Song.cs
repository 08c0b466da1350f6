namespace Torvik.Quenbar.ContentBuild.Sound.Synthesis;

/// <summary>One player of a song and his place in the room.</summary>
/// <param name="Home">a plain letter means the note in the octave from here upwards</param>
/// <param name="Level">decibels</param>
/// <param name="Pan">-1 left, 1 right</param>
/// <param name="Late">seconds behind the beat</param>
sealed record Seat(string Name, Instrument Instrument, int Home, double Level, double Pan, double Room, double Late);

/// <summary>A written note; times in beats since the start of the song.</summary>
/// <param name="Sign">the sign of the chord that it belongs to: v down, ^ up, x together</param>
/// <param name="String">place of the note in that chord</param>
sealed record Written(
    Seat Seat, double Beat, double Beats, int Pitch, double Force,
    bool Short = false, bool Rolled = false, bool Grace = false, char Sign = ' ', int String = 0)
{
    public int Strum => Sign is 'v' or 'V' ? 1 : Sign == '^' ? -1 : 0;
}

/// <summary>Music as it is written down, ready for the band.</summary>
sealed class Song
{
    public string Title { get; set; } = "";

    /// <summary>Beats a minute.</summary>
    public double Tempo { get; set; } = 100;

    /// <summary>Where the second half of a beat falls, in percent: 50 is straight, 67 a triplet.</summary>
    public double Swing { get; set; } = 50;

    public int BeatsPerBar { get; set; } = 4;

    public bool Loops { get; set; } = true;

    /// <summary>On average, in LUFS.</summary>
    public double Loudness { get; set; } = -23;

    public int Bars { get; set; }

    public List<Seat> Seats { get; } = [];

    public List<Chord> Chords { get; } = [];

    public List<Written> Notes { get; } = [];

    public List<(string Name, int Bar)> Form { get; } = [];

    public double Seconds => Bars * BeatsPerBar * 60 / Tempo;
}
