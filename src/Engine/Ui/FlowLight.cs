namespace Torvik.Quenbar.Engine.Ui;

/// <summary>A slanted band of light that crosses a picture again and again. It shows only where the picture does.</summary>
public sealed class FlowLight(Color color)
{
    const float Period = 2, CrossingTime = 1;
    const float Slant = -0.4f;
    const int Bands = 12;

    /// <summary>Half the width of the widest band, as a part of the picture's.</summary>
    const float Reach = 0.16f;

    DrawSite _site;

    internal void Draw(Painter painter, Art art, Box box, double now)
    {
        var way = (float)(now % Period) / CrossingTime;
        if (way > 1) return;
        var (matrix, reach) = (painter.Matrix, Reach * box.Width);
        var x = (2 * way - 1) * (box.Width / 2 + reach + Math.Abs(Slant) * box.Height / 2);
        painter.BeginLayer(box);
        painter.Matrix = new Matrix3x2(1, 0, Slant, 1, box.Centre.X + x, box.Centre.Y) * matrix;
        for (var band = 1; band <= Bands; band++)
            painter.Rectangle(new(-reach * band / Bands, -box.Height / 2, reach * band / Bands, box.Height / 2), color.WithAlpha(0.11f));
        painter.Matrix = matrix;
        painter.BeginMask(inverted: false);
        painter.Draw(art, ref _site, box, Color.White);
        painter.EndMask();
        painter.EndLayer();
    }
}
