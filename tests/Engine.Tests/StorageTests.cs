namespace Torvik.Quenbar.Engine.Tests;

public class StorageTests
{
    [Fact]
    public void Two_games_never_share_the_players_files()
    {
        using var game = new Game();
        Assert.Null(game.Data.Claim());
        using (var second = new Game(new() { DataFolder = game.Data.Root })) Assert.NotNull(second.Data.Claim());
        game.Dispose();
        using var next = new Game(new() { DataFolder = game.Data.Root });
        Assert.Null(next.Data.Claim());
    }

    [Fact]
    public void Missing_and_damaged_content_names_itself_once_and_ends_nothing()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var log = new MemoryLog();
        using (var empty = new Game(new() { ContentFolder = folder, Log = log })) Assert.Contains(folder, empty.Content.Problem);

        using var game = new Game(new() { Log = log });
        Assert.Null(game.Content.Problem);
        Assert.Null(game.Content.Picture("Nowhere/nothing"));
        Assert.Null(game.Content.Picture("Nowhere/nothing"));
        Assert.Single(log.Lines, line => line.Text.Contains("Nowhere/nothing"));
        game.Stage.Add(new Image { Src = "ui://Nowhere/nothing", Size = new(10, 10) });
        game.Run(0.1);
    }
}
