/*
 * Measures the server by running it as a separate process, so that its processor time and memory
 * can be read apart from those of the load. Run starts it on an empty data folder, reads its
 * address from its first output line, logs the players in and hands a BenchRun to Measure. Measure
 * prepares the loads, runs them all together and prints the figures. The exit code is 0 when no
 * timed deed was lost, and 1 when one was.
 */
using System.CommandLine;
using System.Diagnostics;
using System.Security.Cryptography;

namespace Torvik.Quenbar.Hosting;

/// <summary>One kind of load. The bench finds every such class by itself and runs them all at the same time.</summary>
interface IBenchLoad
{
    /// <summary>Before the clock starts: founds teams, opens connections.</summary>
    Task Prepare(BenchRun run) => Task.CompletedTask;

    /// <summary>Ends by itself, about <see cref="BenchRun.Length"/> later.</summary>
    Task Run(BenchRun run);
}

/// <summary>Starts a server as a second process on this computer, puts load on it, and stops by itself.</summary>
static class BenchCommand
{
    /// <summary>
    /// The goals are only printed beside the figures; missing them does not change the exit code.
    /// </summary>
    const double MostCores = 1;
    const double MostMegabytes = 250;

    public static Command Create()
    {
        var players = new Option<int>("--players") { DefaultValueFactory = _ => 1000 };
        var seconds = new Option<int>("--seconds") { DefaultValueFactory = _ => 20 };
        var command = new Command("bench", "Measures a server under load on this computer") { players, seconds };
        command.SetAction((parsed, _) =>
            Run(Math.Clamp(parsed.GetValue(players), 2, 10_000), Math.Clamp(parsed.GetValue(seconds), 1, 300)));
        return command;
    }

    static async Task<int> Run(int players, int seconds)
    {
        var folder = Directory.CreateTempSubdirectory("quenbar-bench-");
        using var server = StartServer(folder.FullName);
        try
        {
            var line = await server.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server did not start");
            using var link = new WebLink(new(line[Program.Listening.Length..]));
            var run = new BenchRun(link, TimeSpan.FromSeconds(seconds));
            // One after another and before the clock starts, so these logins are in no timing.
            for (var i = 0; i < players; i++) run.Players.Add(await LogIn(run));
            return await Measure(run, server) ? 0 : 1;
        }
        finally
        {
            // The process must be gone before the folder is deleted, as it may still hold files
            // open there.
            server.Kill();
            await server.WaitForExitAsync();
            folder.Delete(recursive: true);
        }
    }

    static Process StartServer(string folder)
    {
        var program = Environment.ProcessPath!;
        // Under the dotnet host the process path is the host itself, which needs the assembly as
        // its first argument; a program with its own executable needs none. Port 0 has the system
        // pick a free port.
        string[] assembly = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [typeof(BenchCommand).Assembly.Location] : [];
        return Process.Start(
            new ProcessStartInfo(program, [.. assembly, "--data", folder, "--listen", "127.0.0.1:0"]) { RedirectStandardOutput = true })!;
    }

    static Task<LoginResult> LogIn(BenchRun run) => run.Ask<LoginResult>(null, ApiCalls.LoginWithDevice, new LoginWithDeviceRequest
    {
        DeviceId = "bench",
        Secret = RandomNumberGenerator.GetHexString(64),
        CreateAccount = true,
    });

    /// <returns>Whether nothing was lost.</returns>
    static async Task<bool> Measure(BenchRun run, Process server)
    {
        var loads = GameServer.MakeAll<IBenchLoad>().ToList();
        foreach (var load in loads) await load.Prepare(run);
        server.Refresh();
        var (busyBefore, began) = (server.TotalProcessorTime, Stopwatch.GetTimestamp());
        await Task.WhenAll(loads.Select(load => load.Run(run)));
        server.Refresh();
        // Processor time over real time: 10 busy seconds in 20 give 0.50. The real time is
        // measured, since loads may run past the asked length.
        var cores = (server.TotalProcessorTime - busyBefore) / Stopwatch.GetElapsedTime(began);
        Console.WriteLine($"players {run.Players.Count}\nseconds {run.Length.TotalSeconds}");
        foreach (var timing in run.Timings) Console.WriteLine(timing);
        Console.WriteLine(FormattableString.Invariant($"server_cores {cores:0.00}\nserver_cores_goal {MostCores}"));
        // Shifting by 20 turns bytes into whole megabytes of 1,048,576 bytes, rounded down. The
        // peak covers the process from its start, logins included.
        Console.WriteLine($"server_mb {server.PeakWorkingSet64 >> 20}\nserver_mb_goal {MostMegabytes}");
        return run.Timings.All(timing => timing.Lost == 0);
    }
}
