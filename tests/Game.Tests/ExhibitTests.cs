namespace Torvik.Quenbar.Tests;

public class ExhibitTests
{
    public static TheoryData<string> Names => new(Exhibit.All.Select(exhibit => exhibit.Name));

    [Theory, MemberData(nameof(Names))]
    public void Every_exhibit_can_be_built_and_played_without_a_fault(string name) =>
        Assert.Empty(
            Exhibit.All.Single(exhibit => exhibit.Name == name).Show(Environment.GetEnvironmentVariable("QUENBAR_SHOTS"), 540, 1170));
}
