/*
 * Draws one picture over its object's box. Setting the source looks the picture up at once through
 * Find, and each draw asks Target where it goes. Loader overrides those two, adding address
 * schemes and proportional fitting, while tint, partial fill and the passing light stay in Image.
 */
namespace Torvik.Quenbar.Engine.Ui;

public interface IColored
{
    Color Color { get; set; }
}

/// <summary>A picture of a package, stretched to the object's size.</summary>
public class Image : UIObject, IColored
{
    string _src = "";
    DrawSite _site;

    /// <summary>`ui://Package/picture`, or the address of any other picture.</summary>
    public string Src
    {
        get => _src;
        set
        {
            // Setting the same address again does nothing, so there is no second lookup and
            // OnPictureChanged is not called.
            if (_src == value) return;
            _src = value;
            Art = Find(value);
            // Only an object that has no size yet takes the picture's; one that already has a size
            // keeps it, and the picture is stretched.
            if (Art != null && Size == default) Size = new(Art.Box.Width, Art.Box.Height);
            OnPictureChanged();
        }
    }

    public Art? Art { get; set; }

    public Color Color { get; set; } = Color.White;

    public FillKind Fill { get; set; }

    /// <summary>How much of it is visible, 0 to 1.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>A light that keeps passing over the picture.</summary>
    public FlowLight? FlowLight { get; set; }

    protected virtual Art? Find(string src) => src.Length == 0 ? null : Game.Current.Packages.Picture(src);

    protected virtual void OnPictureChanged() { }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "src": Src = value; break;
            case "color": Color = Color.Parse(value); break;
            case "fill": Fill = (FillKind)ContentValue.Read(typeof(FillKind), value); break;
            case "amount": Amount = ContentValue.Number(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }

    protected virtual Box Target => new(0, 0, Width, Height);

    protected override void DrawSelf(Painter painter)
    {
        if (Art == null) return;
        // Amount counts only with a fill kind: at 0.5 the picture is clipped, at 0 nothing is
        // drawn, yet with None even 0 shows it whole. The clip also holds the light and must be
        // ended below.
        var clipped = Fill != FillKind.None && Amount < 1;
        if (clipped && Amount <= 0) return;
        if (clipped) Sprite.BeginFill(painter, Target, Fill, Amount);
        painter.Draw(Art, ref _site, Target, Color);
        FlowLight?.Draw(painter, Art, Target, Clock.Now);
        if (clipped) painter.EndClip();
    }

    /// <summary>
    /// Without a picture it takes no touches, whatever its size.
    /// </summary>
    internal override UIObject? Hit(Vector2 point) => Art == null ? null : base.Hit(point);
}

public enum LoaderFit { Inside, Stretch, Own, Cover }

/// <summary>A place for a picture that is chosen while the game runs; it keeps the picture's proportions.</summary>
public class Loader : Image
{
    public LoaderFit Fit { get; set; }

    public TextAlign Align { get; set; } = TextAlign.Centre;

    /// <summary>The same as its source, under the name that loaders use.</summary>
    public string Url { get => Src; set => Src = value; }

    protected override Art? Find(string src)
    {
        foreach (var scheme in (ReadOnlySpan<string>)["atlas://", "tex://"])
            if (src.StartsWith(scheme, StringComparison.Ordinal)) return Game.Current.Content.Picture(src[scheme.Length..]);
        return base.Find(src);
    }

    protected override Box Target
    {
        get
        {
            if (Art == null || Fit == LoaderFit.Stretch) return base.Target;
            var (width, height) = (Art.Box.Width, Art.Box.Height);
            // A 200 by 100 picture in a 100 by 100 place gives the ratios 0.5 and 1. Inside takes
            // the smaller and draws 100 by 50; Cover takes the larger and draws 200 by 100.
            var scale = Fit == LoaderFit.Own
                ? 1
                : Fit == LoaderFit.Cover ? Math.Max(Width / width, Height / height) : Math.Min(Width / width, Height / height);
            (width, height) = (width * scale, height * scale);
            // Negative when the picture is wider than its place: 200 in 100, centred, starts at
            // -50. Align works sideways only; the height is always centred.
            var left = Align switch { TextAlign.Left => 0, TextAlign.Right => Width - width, _ => (Width - width) / 2 };
            return Box.Of(left, (Height - height) / 2, width, height);
        }
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "fit": Fit = (LoaderFit)ContentValue.Read(typeof(LoaderFit), value); break;
            case "align": Align = (TextAlign)ContentValue.Read(typeof(TextAlign), value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
