namespace Torvik.Quenbar.Tests;

/// <summary>The files of one player, for a test that ends the game and starts it again.</summary>
sealed class PlayerFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("quenbar").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
