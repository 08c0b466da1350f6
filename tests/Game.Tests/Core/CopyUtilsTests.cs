/*
 * Checks that DeepCopyByBin rebuilds a whole object graph, cycles included. The source is changed
 * only after the copy is made, so anything still shared would show up as "burnt" or 9, while
 * references to one object must again meet in one object inside the copy.
 */
namespace Torvik.Quenbar.Tests.Core;

public sealed class CopyUtilsTests
{
    sealed class Menu
    {
        public string Name = "lunch";
        public DayOfWeek Day = DayOfWeek.Friday;
        public int[]? Prices = [4, 5];
        public List<Menu> Courses = [];
        public Dictionary<string, Menu> ByName = [];
        public Menu? Parent;
        public (int, Menu?) Pair;
    }

    [Fact]
    public void A_copy_shares_nothing_that_can_change()
    {
        var soup = new Menu { Name = "soup" };
        var menu = new Menu { Courses = [soup, soup], ByName = { ["soup"] = soup }, Pair = (1, soup) };
        soup.Parent = menu;
        var copy = CopyUtils.DeepCopyByBin(menu);
        soup.Name = "burnt";
        menu.Prices![0] = 9;
        menu.ByName["tea"] = soup;

        Assert.Equal(("lunch", DayOfWeek.Friday, 4), (copy.Name, copy.Day, copy.Prices![0]));
        Assert.Equal("soup", copy.Courses[0].Name);
        Assert.Same(copy, copy.Courses[0].Parent);
        Assert.Same(copy.Courses[0], copy.Courses[1]);
        Assert.Same(copy.Courses[0], copy.Pair.Item2);
        Assert.Same(copy.Courses[0], Assert.Single(copy.ByName).Value);
        // The copied dictionary must find its old key and take a new one, so its lookup has to
        // work and not just its enumeration.
        copy.ByName["cake"] = soup;
        Assert.True(copy.ByName.ContainsKey("soup") && copy.ByName.ContainsKey("cake"));
    }
}
