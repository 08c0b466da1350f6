/*
 * Starts the server from the command line and keeps it running until it is cancelled. Main
 * declares the options and the bench command, and hands a plain start to Serve. Serve parses the
 * address, loads a certificate if one is named, turns the options into ServerOptions and starts
 * the web server with them. Expected failures become one line on the error stream and exit code 1,
 * while an ordinary stop gives 0.
 */
using System.CommandLine;
using System.Data.Common;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Torvik.Quenbar.Hosting;

static class Program
{
    /// <summary>The first line that a server writes, followed by its address.</summary>
    internal const string Listening = "Quenbar's server listens on ";

    /// <summary>
    /// The password comes from the environment, so it does not show among the command's arguments.
    /// </summary>
    const string PasswordVariable = "QUENBAR_CERTIFICATE_PASSWORD";

    static readonly Option<DirectoryInfo?> Data = new("--data") { Description = "Keeps the database and RemoteConfig in this folder" };

    static readonly Option<string> Listen = new("--listen")
    {
        Description = "Address and port; any other than this computer's own needs a certificate",
        DefaultValueFactory = _ => "127.0.0.1:5170",
    };

    static readonly Option<FileInfo?> Certificate = new("--certificate")
    {
        Description = $"A PKCS #12 file for https; its password is read from {PasswordVariable}"
    };

    static readonly Option<string?> PublicAddress = new("--public-address") { Description = "What players connect to, behind a proxy" };
    static readonly Option<bool> Cooks = new("--cooks") { Description = "Adds simulated cooks" };
    static readonly Option<string?> Country = new("--country") { Description = "The two-letter country of new players" };

    static Task<int> Main(string[] arguments)
    {
        var root = new RootCommand("The server of Quenbar") { Data, Listen, Certificate, PublicAddress, Cooks, Country };
        // Serve is the root command's own action, so it runs when no subcommand is given.
        root.SetAction(Serve);
        root.Add(BenchCommand.Create());
        return root.Parse(arguments).InvokeAsync();
    }

    static async Task<int> Serve(ParseResult parsed, CancellationToken stopped)
    {
        try
        {
            // Only a literal IP address parses here; a host name such as localhost is turned down.
            if (!IPEndPoint.TryParse(parsed.GetValue(Listen)!, out var listen))
                throw new ArgumentException("--listen takes an address and a port, such as 127.0.0.1:5170");
            // Declared before the server because disposal runs in reverse: the server shuts down
            // first, while its certificate is still usable.
            using var certificate = parsed.GetValue(Certificate) is { } file ? Read(file) : null;
            await using var server = await WebServer.Start(OptionsOf(parsed), listen, certificate);
            // Printed only after Start has returned, so whoever waits for this line can connect at
            // once. The address is the one that the server reports, not the text of the option.
            Console.WriteLine(Listening + server.Address.GetLeftPart(UriPartial.Authority));
            // Cancellation is the normal way out of this endless wait. Without SuppressThrowing it
            // would raise an exception that the filter below does not list, and the return of 0
            // would not be reached.
            await Task.Delay(Timeout.Infinite, stopped).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            return 0;
        }
        catch (Exception error) when (error
            is IOException or UnauthorizedAccessException or ArgumentException or CryptographicException or DbException or SocketException)
        {
            // Line breaks in the message become spaces, so the failure stays on a single line.
            Console.Error.WriteLine("The server cannot start: " + error.Message.ReplaceLineEndings(" "));
            return 1;
        }
    }

    /// <summary>The loader does not say what is wrong with a file that is not there.</summary>
    static X509Certificate2 Read(FileInfo certificate) => certificate.Exists
        ? X509CertificateLoader.LoadPkcs12FromFile(certificate.FullName, Environment.GetEnvironmentVariable(PasswordVariable))
        : throw new FileNotFoundException($"there is no certificate '{certificate.FullName}'");

    static ServerOptions OptionsOf(ParseResult parsed)
    {
        var address = parsed.GetValue(PublicAddress);
        // A null from ProblemOf means that the address can be used; anything else is the reason
        // put into the error.
        if (address != null && WebLink.ProblemOf(address) is { } problem) throw new ArgumentException("--public-address: " + problem);
        // A missing option becomes an empty string, which the length check accepts as no country.
        var country = parsed.GetValue(Country)?.ToUpperInvariant() ?? "";
        // Only the length is tested: "de" becomes "DE" and passes, "deu" is refused.
        if (country.Length is not (0 or 2)) throw new ArgumentException("--country takes two letters");
        // Without --data the folder lies under the user's local application data, and the Create
        // option makes that parent if it does not exist.
        return new()
        {
            DataFolder = parsed.GetValue(Data)?.FullName
                ?? Path.Combine(
                    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                    "QuenbarServer"),
            ContentFolder = new BuiltContent(null).RequireFolder(),   // teams and duels cannot do without its tables
            Seed = Environment.TickCount,
            HasCooks = parsed.GetValue(Cooks),
            PublicAddress = address == null ? null : new(address),
            Country = country,
        };
    }
}
