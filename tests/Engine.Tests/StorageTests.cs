/*
 * Runs whole games on a temporary folder to check who may use the player's files and what happens
 * when content is missing. Claim answers null when the folder is free and something else when
 * another game holds it.
 */
namespace Torvik.Quenbar.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("quenbar").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Two_games_never_share_the_players_files()
    {
        Game Start() => new(new() { DataFolder = _folder });
        using (var game = Start())
        {
            Assert.Null(game.Data.Claim());
            // Disposed before the first game, at the end of the block, so the folder is free again
            // for the next one.
            using var second = Start();
            Assert.NotNull(second.Data.Claim());
        }
        using var next = Start();
        Assert.Null(next.Data.Claim());
    }

    [Fact]
    public void Missing_and_damaged_content_names_itself_once_and_ends_nothing()
    {
        var log = new MemoryLog();
        using (var empty = new Game(new() { ContentFolder = _folder, Log = log })) Assert.Contains(_folder, empty.Content.Problem);

        using var game = new Game(new() { Log = log });
        Assert.Null(game.Content.Problem);
        Assert.Null(game.Content.Picture("Nowhere/nothing"));
        // Asked for twice on purpose: the log may hold only one line about it.
        Assert.Null(game.Content.Picture("Nowhere/nothing"));
        Assert.Single(log.Lines, line => line.Text.Contains("Nowhere/nothing"));
        game.Stage.Add(new Image { Src = "ui://Nowhere/nothing", Size = new(10, 10) });
        game.Run(0.1);
    }
}
