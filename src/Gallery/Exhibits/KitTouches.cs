/*
 * Tries out partial fills, shaking, repeated presses and an inverted mask on one panel. The steps
 * build on each other: the bars and the counting button stay on the stage and are what the holes
 * in the cover finally reveal.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Small abilities of the interface that no kit picture shows.</summary>
public static class KitTouches
{
    /// <summary>Two bars that meet and shake, a button that counts while it is held, and a cover with holes below a button.</summary>
    [Exhibit("Kit/Touches")]
    public static void Touches(Showcase show)
    {
        var stage = show.Game.Stage;
        KitFields.Panel(show, "Touches", new(80, 200), 700);
        var bars = stage.Add(new UIComponent { Position = new(140, 360), Size = new(800, 66) });
        bars.Add(new Image { Src = "ui://Kit/track-66", Size = bars.Size });
        Image Bar(string color, FillKind fill) =>
            bars.Add(new Image { Src = $"ui://Kit/fill-{color}-66", Position = new(8), Size = new(784, 50), Fill = fill, Amount = 0 });
        var (own, other) = (Bar("blue", FillKind.Horizontal), Bar("red", FillKind.FromRight));
        // The amounts end at 0.6 from the left and 0.4 from the right, which add up to 1, so the
        // bars meet just as the shaking starts. Fill and shake take 1 second together, within the
        // strip's 1.2.
        Tween.Value(0f, 1f, 0.5f, way => (own.Amount, other.Amount) = (way * 0.6f, way * 0.4f)).OnComplete(() => bars.Shake(15, 0.5f));
        show.Strip("bars", 1.2, new(80, 300, 1000, 480));

        var count = 0;
        var number = stage.Add(new Text { Value = "0", Style = "title", Position = new(300, 500), Size = new(260, 116) });
        var plus = (Button)show.Put("ui://Kit/RoundPlus", new(600, 500));
        // Serves both the click and the repetition, so every call adds 100 to the same count.
        void Raise() => number.Value = $"{count += 100}";
        plus.Click.Add(Raise);
        plus.RepeatWhileHeld(Raise);
        show.Tap(plus, held: 1.2);

        // The high sorting order keeps this button above the cover, although the cover is added
        // later.
        var skip = (Button)show.Put("ui://Kit/SmallYellow", new(440, 720));
        (skip.Title, skip.SortingOrder) = ("Skip", 999);
        var cover = stage.Add(new UIComponent { Size = stage.Size, MaskIsInverted = true });
        cover.Add(new Graph()).DrawRectangle(stage.Width, stage.Height, 0, default, UIRoot.ModalColor);
        var holes = cover.Add(new Graph { Radius = 30 });
        // The first hole leaves 20 units around the bars on each side: 340 = 360 - 20 and 106 = 66
        // + 40.
        holes.DrawRectangles([Box.Of(120, 340, 840, 106), Box.Of(580, 480, 156, 160)]);
        cover.Mask = holes;
        show.Shot("holes");
    }
}
