/*
 * Shows texts that belong to scene objects, and a light that passes over an icon. Write hangs a
 * labelled object below a parent and returns it, so that effects can be chained on; a Graph then
 * brings the parent onto the stage.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Texts that stand in the world.</summary>
public static class Labels
{
    [Exhibit("World/Labels")]
    public static void Signs(Showcase show)
    {
        Kit.Background(show);
        var graph = new Graph { Position = new(540, 600) };
        show.Game.Stage.Add(graph);
        var signs = new SceneObject("Signs");
        var arch = Write(signs, 3, "An arch of letters");
        // The sign of the radius decides the bend: 6 makes the arch, -6 the bowl below it.
        arch.Add(new AnnularCurvedText { Radius = 6 });
        Write(signs, 1, "A bowl of letters").Add(new AnnularCurvedText { Radius = -6 });
        Write(signs, -1, "Butter and honey")
            .Add(new GradientText { StartColor = Color.Parse("#fef134"), EndColor = Color.Parse("#febd11") });
        Write(signs, -3, "").Add(new LabelLanguage { TextKey = "LOADING" });
        // The value of the direction sets the row: 0 stands at -4, 1 at -5.2.
        foreach (var direction in Enum.GetValues<GradientDirection>())
            Write(signs, -4 - 1.2f * (int)direction, $"{direction}")
                .Add(new GradientText { StartColor = Color.Parse("#fef134"), EndColor = Color.Parse("#ff4d2b"), Direction = direction });
        graph.Show(signs);
        show.Run(0.1).Shot();
        // Effect and text change after the first picture, to show that a label already curved and
        // drawn takes up both.
        arch.Add(new GradientText { StartColor = Color.Parse("#fef134"), EndColor = Color.Parse("#febd11") });
        arch.Get<Label>()!.Text = "A later text, in gold";
        show.Run(0.1).Shot("later");
    }

    [Exhibit("World/FlowLight")]
    public static void FlowLight(Showcase show)
    {
        Kit.Background(show);
        var gem = new Loader { Position = new(240, 800), Size = new(600), Url = "ui://CommonResIconPackage/icon_11010021" };
        UiToolkitUtils.SetFlowLightMaterial(show.Game.Stage.Add(gem));
        // Ends half a second into a 2-second cycle, whatever the clock reads: from 3.3 it runs 1.2
        // seconds to 4.5. The run lasts more than 0.5 and at most 2.5 seconds.
        show.Run(2.5 - gem.Clock.Now % 2).Shot();
    }

    static SceneObject Write(SceneObject parent, float y, string text)
    {
        var sign = new SceneObject(text, parent) { Position = new(0, y, 0) };
        var label = sign.Add<Label>();
        (label.Text, label.Style) = (text, "title");
        return sign;
    }
}
