/*
 * Logs a player in through the game's own server, with a fresh database and with a spoiled one,
 * and expects a signed profile both times.
 */
using System.Diagnostics;
using Torvik.Quenbar.Common;
using Torvik.Quenbar.Common.Persistence;
using Torvik.Quenbar.Server;

namespace Torvik.Quenbar.Desktop.Tests;

public class OwnServerTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_save_reaches_the_games_own_server_even_if_its_database_was_damaged(bool isDamaged)
    {
        var log = new MemoryLog();
        using var game = new Game(new() { Deterministic = false, Log = log }).WithSeasonedPlayer();
        var folder = Directory.CreateDirectory(Path.Combine(game.Data.Root, "Server")).FullName;
        // Has to be there before `ServerChoice` is made. The spoiled file should end up set aside
        // under a `damaged-` name.
        if (isDamaged) File.WriteAllText(Path.Combine(folder, "Server.db"), new string('x', 5000));
        using var server = new ServerChoice(game);
        CoreServices.Start();
        var login = UserLogin.Instance.Login();
        // The login moves on as frames are stepped. Running out of time does not throw; the check
        // below then fails and shows the log.
        for (var waited = Stopwatch.StartNew(); !login.IsCompleted && waited.Elapsed.TotalSeconds < 60; Thread.Sleep(16))
        {
            game.Step();
            server.AfterFrame();
        }
        Assert.True(GameSave.Current.Get<MetaProfile>().ParentSignature.Length > 0, string.Join('\n', log.Lines));
        Assert.Equal(isDamaged ? 1 : 0, Directory.GetFiles(folder, "Server.db.damaged-*").Length);
    }
}
