namespace Torvik.Quenbar.Desktop;

/// <summary>This computer cannot run the game. The message tells the player why.</summary>
sealed class CannotPlayException(string why) : Exception(why.ReplaceLineEndings(" "))
{
    public static CannotPlayException AtStart(string why) => new("Quenbar cannot start: " + why);
}
