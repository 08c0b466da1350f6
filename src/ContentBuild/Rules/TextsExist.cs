/*
 * Checks that the text keys the game can show are named in the English JSON files under Texts/en/.
 * Check first gathers the known keys into one set, then compares three sources with it: the rows
 * of the tables, the settings in the XML files, and the string literals in the compiled game
 * assembly. Rows are asked through RowNeeds, so a feature's keys count only if its subclass
 * returns them from Texts. XML and code have no such list, so there the Key pattern decides what
 * looks like a key. Faults from rows and XML carry a file and line; those from code cannot.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.ContentBuild.Data;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A key without a text would be shown to the player as it is.</summary>
sealed partial class TextsExist : IContentRule
{
    /// <summary>
    /// The three passes are independent and only add to the report, so a key that is missing in
    /// several places is reported at each of them.
    /// </summary>
    public void Check(Sources sources, Report report)
    {
        // A key counts as known by its name alone; whether its text is empty is not looked at
        // here. The comparison is ordinal, so a key that differs only in case is missing.
        var known = sources.Ending(".json").Where(file => file.StartsWith("Texts/en/", StringComparison.Ordinal))
            .SelectMany(file => JsonParts.Read(sources, file, new())).Select(part => part.Name).ToHashSet();
        var tables = AuthoredTables.Of(sources);
        // Rows often leave a text out, so null and empty keys are dropped before the lookup.
        foreach (var row in tables.Config.DataCollection.SelectMany(table => table.Rows()))
            foreach (var key in Keys(row).Where(key => !string.IsNullOrEmpty(key) && !known.Contains(key)))
            {
                var (file, line) = tables.PlaceOf(row);
                report.Error(file, line, $"{row.Id}: there is no English text {key}");
            }
        // A file for which Node gives null is skipped. In the others KeysIn walks the whole tree:
        // a setting whose last dotted part is "key" gives its values whatever they look like,
        // while another setting gives only those that match the pattern. Values are split at
        // commas first, so "SHOP_TITLE, SHOP_HINT" is checked as two keys.
        foreach (var file in sources.Ending(".xml"))
            if (sources.Node(file, report) is { } root)
                foreach (var (line, key) in KeysIn(root).Where(named => !known.Contains(named.Key)))
                    report.Error(file, line, $"there is no English text {key}");
        // A literal in the assembly has no line in the sources, so the error points at the folder
        // where the text has to be added.
        foreach (var key in KeysInCode().Where(key => !known.Contains(key)))
            report.Error("Texts/en", 1, $"the game shows {key}, but there is no English text");
    }

    /// <summary>Whatever a screen calls a key or writes like one.</summary>
    static IEnumerable<(int Line, string Key)> KeysIn(ContentNode node) =>
        node.Settings.SelectMany(setting => setting.Value.Split(',', StringSplitOptions.TrimEntries)
            .Where(text => setting.Key.Split('.')[^1] == "key" || Key().IsMatch(text)))
            .Select(text => (node.Line, text))
            .Concat(node.Children.SelectMany(KeysIn));

    /// <summary>Whatever the game's code writes like a key.</summary>
    static List<string> KeysInCode()
    {
        // The metadata reader reads memory that belongs to the PEReader, so this must stay open
        // until the loop is done. The list holds ordinary strings and can outlive it.
        using var program = new PEReader(File.OpenRead(typeof(GameConfig).Assembly.Location));
        var (metadata, keys) = (program.GetMetadataReader(), new List<string>());
        // Starting from the default handle gives the first entry of the user string heap, and a
        // nil handle ends the walk. The heap holds whole literals, so a key that is put together
        // at run time is not seen. SHOP_TITLE matches the pattern; SHOP has one word, A_B has a
        // first word of one letter, and LC_ALL is shut out by its prefix.
        for (var text = metadata.GetNextHandle(default(UserStringHandle)); !text.IsNil; text = metadata.GetNextHandle(text))
            if (metadata.GetUserString(text) is var literal && Key().IsMatch(literal)) keys.Add(literal);
        return keys;
    }

    /// <summary>Two words or more. The names of the system's own settings, and one state of a duel's ticket, look the same.</summary>
    [GeneratedRegex(@"^(?!LC_|REGEX_|TIMED_OUT$)[A-Z][A-Z0-9]+(_[A-Z0-9]+)+$")]
    private static partial Regex Key();

    /// <summary>
    /// Subclasses that do not know the row answer with an empty list, so asking all of them is
    /// harmless.
    /// </summary>
    static IEnumerable<string?> Keys(DataEntry row) => RowNeeds.All.SelectMany(needs => needs.Texts(row));
}
