/*
 * Logs players in and binds the identities, device secrets or platform users, that open their
 * accounts. Each login or link request first becomes an Identity, a provider and a hash, which
 * OwnerOf looks up and Attach writes. LogIn finds or creates the player, has Sessions.Begin issue
 * a ticket and reads the profile; Link adds or moves an identity for the player of the call. The
 * state is in the database, and the sessions table made here is the one that Sessions works on.
 */
using System.Security.Cryptography;

namespace Torvik.Quenbar.Hosting;

/// <summary>Players, the identities that open their accounts, and the logins.</summary>
public sealed class Accounts : Feature
{
    const int SecretLength = 64;
    const int LongestToken = 8192;

    /// <summary>
    /// An identity has one owner, by its primary key, while a player may have many identities. The
    /// second step keeps only avatars made of digits: TRIM takes digits off both ends, so '17'
    /// leaves nothing and stays, while 'a17' leaves 'a' and is emptied.
    /// </summary>
    public override IEnumerable<SchemaStep> Schema =>
    [
        new("accounts",
            """
            CREATE TABLE players (
                id TEXT PRIMARY KEY, created BIGINT NOT NULL, seen BIGINT NOT NULL,
                display_name TEXT NOT NULL DEFAULT '', country_code TEXT NOT NULL DEFAULT '', avatar_url TEXT NOT NULL DEFAULT '',
                avatar_frame BIGINT NOT NULL DEFAULT 0, chef BIGINT NOT NULL DEFAULT 0, trophy BIGINT NOT NULL DEFAULT 0);
            CREATE TABLE identities (provider TEXT NOT NULL, hash TEXT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (provider, hash));
            CREATE INDEX identities_by_player ON identities (player);
            CREATE TABLE sessions (ticket TEXT PRIMARY KEY, player TEXT NOT NULL, device TEXT NOT NULL, seen BIGINT NOT NULL);
            CREATE INDEX sessions_by_player ON sessions (player);
            """),
        // other games would fetch a picture from whatever else once came
        new("accounts_avatars_are_numbers", "UPDATE players SET avatar_url = '' WHERE TRIM(avatar_url, '0123456789') <> '';"),
    ];

    public override void Map(Routes routes)
    {
        routes.Map<LoginWithDeviceRequest, LoginResult>(
            ApiCalls.LoginWithDevice, (call, request) => LogIn(call, request, OfDevice(request.Secret)), Access.Login);
        routes.Map<LoginWithPlatformRequest, LoginResult>(
            ApiCalls.LoginWithPlatform, (call, request) => LogIn(call, request, OfPlatform(request.IdentityToken)), Access.Login);
        routes.Map<LinkDeviceRequest, ResultEmpty>(ApiCalls.LinkDevice, (call, request) => Link(call, request, OfDevice(request.Secret)));
        routes.Map<LinkPlatformRequest, ResultEmpty>(
            ApiCalls.LinkPlatform, (call, request) => Link(call, request, OfPlatform(request.IdentityToken)));
        routes.Map<ClientRequest, ResultEmpty>(ApiCalls.UnlinkPlatform, (call, _) => UnlinkPlatform(call));
    }

    /// <summary>A damaged disk may have taken a known player's row. His game tells the rest of it after the login.</summary>
    void AddIfMissing(Call call) => call.Db.Execute(
        "INSERT INTO players (id, created, seen, country_code) VALUES (@Player, @Now, @Now, @Country) ON CONFLICT (id) DO NOTHING",
        new { call.Player, call.Now, Server.Options.Country });

    sealed record Identity(string Provider, string Hash);

    /// <summary>
    /// The hash is of the text as sent, so the same digits in another letter case are another
    /// identity.
    /// </summary>
    static Identity OfDevice(string secret) =>
        secret.Length == SecretLength && secret.All(char.IsAsciiHexDigit)
            ? new(IdentityProviders.Device, Sessions.HashOf(secret))
            : throw new Refusal("That is no login secret");

    Identity OfPlatform(string token)
    {
        var verify = Server.Options.VerifyPlatformToken ?? throw new Refusal("This server knows no platform accounts");
        // The user that the check returns is hashed below, not the token, so another token that
        // yields the same user opens the same account.
        var user = verify(Require.Text(token, 1, LongestToken, "the token")) ?? throw new Refusal("The token is not valid");
        return new(IdentityProviders.Platform, Sessions.HashOf(user));
    }

    LoginResult LogIn(Call call, LoginRequest request, Identity identity)
    {
        var device = Require.Line(request.DeviceId, 1, 128, "the device id");
        var known = OwnerOf(call, identity);
        if (known == null && !request.CreateAccount) throw new Refusal(ServerErrorCodes.AccountNotFound, "No account has this identity");
        call = call with { Player = known ?? RandomNumberGenerator.GetHexString(16) };
        AddIfMissing(call);
        if (known == null) Attach(call, identity);
        return new()
        {
            PlayerId = call.Player,
            NewlyCreated = known == null,
            SessionTicket = Sessions.Begin(call, device),
            Entity = new() { Id = call.Player, Type = "player" },
            Profile = ProfileOf(call, request.ProfileParts),
        };
    }

    LoginProfile ProfileOf(Call call, ProfileParts parts)
    {
        // The tuple is filled by column position, and all three are strings, so a changed order in
        // the SELECT would swap values without an error.
        var (name, avatar, country) = call.Db.QuerySingle<(string, string, string)>(
            "SELECT display_name, avatar_url, country_code FROM players WHERE id = @Player", new { call.Player });
        var providers = call.Db.Query<string>("SELECT DISTINCT provider FROM identities WHERE player = @Player", new { call.Player });
        if (country.Length == 0) country = Server.Options.Country;
        return new()
        {
            DisplayName = parts.ShowDisplayName ? name : null,
            AvatarUrl = parts.ShowAvatarUrl ? avatar : null,
            LinkedAccounts = parts.ShowLinkedAccounts ? [.. providers.Select(provider => new LinkedAccount { Platform = provider })] : [],
            Locations = parts.ShowLocations && country.Length > 0 ? [new() { CountryCode = country }] : [],
        };
    }

    /// <summary>
    /// Say B links an identity: if nobody has it, it is added; if B has it, nothing is written; if
    /// A has it, B is refused unless ForceLink is set, and then A loses it. A's player row and
    /// sessions stay.
    /// </summary>
    static ResultEmpty Link(Call call, LinkRequest request, Identity identity)
    {
        var owner = OwnerOf(call, identity);
        if (owner == call.Player) return new();
        if (owner != null && !request.ForceLink) throw new Refusal("The identity belongs to another account");
        Attach(call, identity);
        return new();
    }

    /// <summary>
    /// Device identities stay, and a player without a platform identity gets the same success.
    /// </summary>
    static ResultEmpty UnlinkPlatform(Call call)
    {
        call.Db.Execute(
            "DELETE FROM identities WHERE player = @Player AND provider = @provider",
            new { call.Player, provider = IdentityProviders.Platform });
        return new();
    }

    static string? OwnerOf(Call call, Identity identity) =>
        call.Db.ExecuteScalar<string>("SELECT player FROM identities WHERE provider = @Provider AND hash = @Hash", identity);

    static void Attach(Call call, Identity identity) => call.Db.Execute(
        """
        INSERT INTO identities (provider, hash, player) VALUES (@Provider, @Hash, @Player)
        ON CONFLICT (provider, hash) DO UPDATE SET player = excluded.player
        """,
        new { identity.Provider, identity.Hash, call.Player });
}
