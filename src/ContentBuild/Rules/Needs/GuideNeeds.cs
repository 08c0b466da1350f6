/*
 * Names the following step and the dialogue text of each guide step.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.ContentBuild.Rules.Needs;

/// <summary>The steps of the guides.</summary>
sealed class GuideNeeds : RowNeeds
{
    /// <summary>
    /// A negative NextId becomes 0, which ReferencesExist skips: -1 asks for nothing, 7 must be a
    /// GuideEntry.
    /// </summary>
    public override IEnumerable<Reference> References(DataEntry row) => row switch
    {
        GuideEntry guide => [Of<GuideEntry>(Math.Max(0, guide.NextId))],
        _ => [],
    };

    public override IEnumerable<string?> Texts(DataEntry row) => row is GuideEntry guide ? [guide.Dialogue.TextId] : [];
}
