/*
 * Keeps one save per player in the database and replaces it through an upload in steps. Begin
 * opens a row in uploads, Receive puts the bytes there, and End copies them to saves and deletes
 * the row by way of Abort, which the game can also call alone. List and Download read only saves,
 * so the old save is served until End succeeds. Nothing is held in memory between the requests.
 */
namespace Torvik.Quenbar.Hosting;

/// <summary>
/// The copy of each player's save, byte for byte. An upload has three steps and belongs to the session that began it;
/// only the last step makes the new bytes the save.
/// </summary>
sealed class Saves : Feature
{
    const string FileName = "Save";
    const int LongestUpload = 60;   // seconds

    const string OwnUpload = "player = @Player AND session = @Session AND lapses > @Now";

    public override IEnumerable<SchemaStep> Schema =>
    [
        new("saves",
            """
            CREATE TABLE saves (player TEXT PRIMARY KEY, changed BIGINT NOT NULL, content BYTEA NOT NULL);
            CREATE TABLE uploads (player TEXT PRIMARY KEY, session TEXT NOT NULL, lapses BIGINT NOT NULL, content BYTEA);
            """),
    ];

    public override void Map(Routes routes)
    {
        routes.Map<GetFilesRequest, GetFilesResult>(ApiCalls.GetFiles, List);
        routes.Map<FileUploadsRequest, InitiateFileUploadsResult>(ApiCalls.InitiateFileUploads, Begin);
        routes.Map<FileUploadsRequest, ResultEmpty>(ApiCalls.FinalizeFileUploads, End);
        routes.Map<FileUploadsRequest, ResultEmpty>(ApiCalls.AbortFileUploads, Abort);
        routes.MapBytes("PUT", ApiCalls.Save, Receive, WireLimits.Save);
        routes.MapBytes("GET", ApiCalls.Save, (call, _) => Download(call), 0);
    }

    /// <summary>
    /// Only tidies up: a lapsed row blocks nobody, as Begin overwrites it.
    /// </summary>
    public override void Start(Call call) => call.Db.Execute("DELETE FROM uploads WHERE lapses <= @Now", new { call.Now });

    static GetFilesResult List(Call call, GetFilesRequest request)
    {
        CheckOwner(call, request.Entity);
        var size = call.Db.ExecuteScalar<int?>("SELECT length(content) FROM saves WHERE player = @Player", new { call.Player });
        return new() { Files = size == null ? [] : new() { [FileName] = new() { Size = size.Value, DownloadUrl = ApiCalls.Save } } };
    }

    static byte[] Download(Call call) =>
        call.Db.ExecuteScalar<byte[]>("SELECT content FROM saves WHERE player = @Player", new { call.Player })
        ?? throw new Refusal("There is no save") { HttpStatus = 404 };

    static InitiateFileUploadsResult Begin(Call call, FileUploadsRequest request)
    {
        Check(call, request);
        // With a row that has not lapsed, the update's WHERE fails and no row changes, so zero
        // means pending, even for the session that began it. A lapsed row is taken over and its
        // old bytes are cleared, so End cannot store them.
        var begun = call.Db.Execute(
            """
            INSERT INTO uploads (player, session, lapses) VALUES (@Player, @Session, @lapses)
            ON CONFLICT (player) DO UPDATE SET session = @Session, lapses = @lapses, content = NULL WHERE uploads.lapses <= @Now
            """,
            new { call.Player, call.Session, call.Now, lapses = call.Now + LongestUpload });
        if (begun == 0) throw new Refusal(ServerErrorCodes.FileOperationPending, "Another upload is pending");
        return new() { UploadDetails = [new() { FileName = FileName, UploadUrl = ApiCalls.Save }] };
    }

    static byte[] Receive(Call call, byte[] content)
    {
        if (content.Length == 0) throw new Refusal("The save is empty") { HttpStatus = 400 };
        var stored = call.Db.Execute(
            $"UPDATE uploads SET content = @content WHERE {OwnUpload}", new { content, call.Player, call.Session, call.Now });
        // No row matches when none was begun, it lapsed, or another session began it. A second PUT
        // before End replaces the first.
        return stored == 1 ? [] : throw new Refusal("No upload was begun") { HttpStatus = 409 };
    }

    static ResultEmpty End(Call call, FileUploadsRequest request)
    {
        Check(call, request);
        // Without received bytes nothing is selected, so the present save stays as it is.
        var stored = call.Db.Execute(
            $"""
            INSERT INTO saves (player, changed, content) SELECT player, @Now, content FROM uploads WHERE {OwnUpload} AND content IS NOT NULL
            ON CONFLICT (player) DO UPDATE SET changed = excluded.changed, content = excluded.content
            """,
            new { call.Player, call.Session, call.Now });
        return stored == 1 ? Abort(call, request) : throw new Refusal("Nothing was uploaded");
    }

    static ResultEmpty Abort(Call call, FileUploadsRequest request)
    {
        Check(call, request);
        call.Db.Execute("DELETE FROM uploads WHERE player = @Player", new { call.Player });
        return new();
    }

    static void Check(Call call, FileUploadsRequest request)
    {
        CheckOwner(call, request.Entity);
        // The pattern fits only a list of exactly one name, in this letter case.
        if (request.FileNames is not [FileName]) throw new Refusal($"The only file is '{FileName}'");
    }

    static void CheckOwner(Call call, EntityKey entity)
    {
        if (entity.Id != call.Player) throw Refusal.Unauthorized();
    }
}
