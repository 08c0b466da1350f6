namespace Torvik.Quenbar.Tests.Journey;

/// <summary>What a player sees on the stage, and what his finger can reach.</summary>
static class Sight
{
    const int MostDrags = 8;
    const float DragLength = 400;

    public static UIWindowView? Top => UISystem.Find()?.GetTopWindow();

    /// <summary>All visible things of a kind.</summary>
    public static IEnumerable<T> All<T>(this UIComponent parent) => parent.Children.Where(child => child.Visible)
        .SelectMany(child => child is T wanted ? [wanted] : child is UIComponent component ? component.All<T>() : []);

    public static List<string> Texts(this UIComponent parent) => [.. parent.All<Text>().Select(text => text.Value)];

    public static bool IsInReach(this UIObject thing)
    {
        var hit = Game.Current.Stage.HitTest(thing.CentreInRoot);
        while (hit != null && hit != thing) hit = hit.Parent;
        return hit != null;
    }

    /// <summary>Taps the first of these buttons of the top window that can be reached.</summary>
    public static bool TryTap(this Showcase show, params string[] names)
    {
        var button = names.Select(name => Showcase.FindUi(Top!, name)).FirstOrDefault(found => found?.IsInReach() == true);
        if (button != null) show.Tap(button);
        return button != null;
    }

    /// <summary>Drags the list until the thing can be reached, then taps it.</summary>
    public static void ScrollToAndTap(this Showcase show, UIObject thing)
    {
        for (var drags = 0; !thing.IsInReach(); drags++)
        {
            Assert.True(drags < MostDrags, $"{thing.PathText} cannot be reached");
            var list = thing.Parent!;
            while (list.ScrollPane == null) list = list.Parent!;
            var away = thing.CentreInRoot - list.CentreInRoot;
            var along = Math.Abs(away.X) > Math.Abs(away.Y) ? away with { Y = 0 } : away with { X = 0 };
            show.Drag(list.CentreInRoot, list.CentreInRoot - Vector2.Normalize(along) * DragLength, seconds: 0.6).Run(1);
        }
        show.Tap(thing);
    }
}
