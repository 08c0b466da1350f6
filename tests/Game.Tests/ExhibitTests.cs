/*
 * Builds and plays each exhibit as a test case of its own and fails on any fault it reports. All
 * cases share one WindowRoll, which crosses off the windows they open. The last case to run fails
 * if a window is left over.
 */
namespace Torvik.Quenbar.Tests;

public class ExhibitTests(ExhibitTests.WindowRoll roll) : IClassFixture<ExhibitTests.WindowRoll>
{
    public static TheoryData<string> Names => new(Exhibit.All.Select(exhibit => exhibit.Name));

    [Theory, MemberData(nameof(Names))]
    public void Every_exhibit_can_be_built_and_played_without_a_fault(string name)
    {
        var folder = Environment.GetEnvironmentVariable("QUENBAR_SHOTS");
        var faults = Exhibit.All.Single(exhibit => exhibit.Name == name).Show(folder, 540, 1170, roll.Note);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        if (roll.IsLastAfter(name)) Assert.True(roll.Missing.Count == 0, "No exhibit opens " + string.Join(", ", roll.Missing));
    }

    /// <summary>The windows that the exhibits have opened. Whichever exhibit runs last answers for those that none has.</summary>
    public sealed class WindowRoll
    {
        readonly HashSet<string> _exhibits = [];
        HashSet<string>? _missing;

        public IReadOnlySet<string> Missing => _missing!;

        public void Note(string window)
        {
            // Filled on the first call, when a game's window list exists.
            _missing ??= [.. UISystem.Current.UIData.ViewEntries.Select(entry => entry.ViewClass)];
            _missing.Remove(window);
        }

        /// <summary>
        /// False until all exhibits have run, so a filtered run skips the check.
        /// </summary>
        public bool IsLastAfter(string exhibit) => _exhibits.Add(exhibit) && _exhibits.Count == Exhibit.All.Count;
    }
}
