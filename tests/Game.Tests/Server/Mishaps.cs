/*
 * Offers failures to put on a link, each in the place of the normal handling of a request.
 */
namespace Torvik.Quenbar.Tests.Server;

/// <summary>What can happen to a request, by name.</summary>
static class Mishaps
{
    public static readonly IReadOnlyDictionary<string, SteppedLink.Interference> All = new Dictionary<string, SteppedLink.Interference>
    {
        ["cut line"] = (_, _) => throw new IOException("Connection reset"),
        ["silence"] = (_, _) => null,
        ["500"] = (_, _) => new(500, []),
        ["broken JSON"] = (_, _) => new(200, [.. """{"code":200,"da"""u8]),
        ["no body"] = (_, _) => new(200, []),
        ["lost answer"] = (request, handle) =>
        {
            // The server does its work first, so its state has changed although the game sees a
            // failure.
            handle(request);
            throw new IOException("Connection reset");
        },
    };
}
