namespace Torvik.Quenbar.Server;

/// <summary>
/// Remembers, beside the save, which copy this installation left on each server. The save itself knows only its last parent,
/// so without this the player would be asked about an own old copy: back on an earlier server, or after an answer was lost.
/// </summary>
static class OwnCopies
{
    const string File = "Servers";
    const string Key = "Copies";

    sealed class Notes
    {
        /// <summary>The signature that the save last took as its parent, on whichever server.</summary>
        public string Parent = "";

        /// <summary>By server: the last copy that is known to have been there.</summary>
        public Dictionary<string, string> Stored = [];

        /// <summary>By server: the last upload that was begun. It may have arrived though its answer did not.</summary>
        public Dictionary<string, string> Sent = [];
    }

    static string Server => ServerExchange.Link?.Name ?? "";

    /// <summary>A save that was lost, begun anew or put back to an earlier one has another parent: it replaces no copy unasked.</summary>
    public static bool IsAncestor(string signature, string parentSignature)
    {
        var notes = DataSaver.Load(Key, new Notes(), File);
        return notes.Parent == parentSignature
            && (notes.Stored.GetValueOrDefault(Server) == signature || notes.Sent.GetValueOrDefault(Server) == signature);
    }

    /// <param name="replaced">The copy that the server has now, if it is an ancestor of the save.</param>
    public static void NoteSent(string signature, string? replaced) => Change(notes =>
    {
        if (replaced != null) notes.Stored[Server] = replaced;
        notes.Sent[Server] = signature;
    });

    /// <summary>The player wants this save, whatever its parent: after "start over", the old copies must not come back.</summary>
    public static void NoteChosen(string parentSignature) => Change(notes => notes.Parent = parentSignature);

    public static void NoteParent(string signature) => Change(notes =>
    {
        notes.Parent = notes.Stored[Server] = signature;
        notes.Sent.Remove(Server);
    });

    /// <summary>A note that cannot be written costs at worst a needless question.</summary>
    static void Change(Action<Notes> change)
    {
        try
        {
            var notes = DataSaver.Load(Key, new Notes(), File);
            change(notes);
            DataSaver.Save(Key, notes, File);
        }
        catch (Exception error) when (DataFolder.IsDiskError(error)) { Log.Warning($"[SaveFileSynchronizer] {error.Message}"); }
    }
}
