using System.ComponentModel;
using System.Diagnostics;

namespace Torvik.Quenbar.ContentBuild;

/// <summary>Tells which revision of the sources is built.</summary>
static class SourceRevision
{
    /// <returns>What git has answered; no answer is an error.</returns>
    public static string RunGitCommand(string gitCommand)
    {
        var start = new ProcessStartInfo("git", gitCommand)
        {
            UseShellExecute = false,
            CreateNoWindow = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true
        };
        using var git = Start(start);
        var errors = git.StandardError.ReadToEndAsync();   // neither of the two may wait for the other to be read
        var output = git.StandardOutput.ReadToEnd();
        var error = errors.GetAwaiter().GetResult();
        git.WaitForExit();
        if (output.Length == 0 || output == "no-git" || output.Contains("fatal", StringComparison.Ordinal))
            throw new InvalidOperationException($"Command: git {gitCommand} Failed\n{output}{error}");
        if (error.Length > 0) Console.Error.WriteLine("Git Error: " + error);
        return output;
    }

    /// <summary>Seven letters that name the last commit.</summary>
    public static string RetrieveCommitShortHashFromGit()
    {
        var hash = string.Concat(RunGitCommand("rev-parse --short=7 --verify HEAD").Where(letter => !char.IsWhiteSpace(letter)));
        Console.WriteLine("Current Commit: " + hash);
        return hash;
    }

    static Process Start(ProcessStartInfo start)
    {
        try { return Process.Start(start)!; }
        catch (Win32Exception)
        {
            Console.Error.WriteLine("Git is not set-up correctly, required to be on PATH, and to be a git project.");
            throw;
        }
    }
}
