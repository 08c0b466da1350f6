namespace Torvik.Quenbar.Services.Audio;

/// <summary>Pieces of music. Restaurants find theirs by name and region number.</summary>
public enum Bgm
{
    Main = 1,

    /// <summary>The first levels of a new player.</summary>
    FTUERestaurant = 25901,

    Restaurant1 = 26001,
    Restaurant2 = 26002,
    Restaurant3 = 26003,
    Restaurant4 = 26004,

    BossBattle1 = 30001,
    BossBattle2 = 30002,
    BossBattle3 = 30003,
    BossBattle4 = 30004,

    Restaurant1_2 = 41001,
}
