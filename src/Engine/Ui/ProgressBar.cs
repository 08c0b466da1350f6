namespace Torvik.Quenbar.Engine.Ui;

/// <summary>Shows how far something has come: its child "bar" grows, its child "title" tells the numbers.</summary>
public class ProgressBar : UIComponent
{
    double _max = 100, _value;
    Vector2 _full;

    public double Max { get => _max; set { _max = value; Show(); } }

    /// <summary>May lie beyond the ends; what is shown does not.</summary>
    public double Value { get => _value; set { _value = value; Show(); } }

    /// <summary>Grows upwards instead of to the right.</summary>
    public bool GrowsUp { get; set; }

    public Func<double, double, string>? Describe { get; set; }

    protected override void OnConstruct()
    {
        _full = Child("bar")?.Size ?? default;
        Show();
    }

    protected override void OnResized(Vector2 before)
    {
        var bar = Child("bar");
        if (bar != null && _full != default)
        {
            if (GrowsUp) bar.Y -= _full.Y - bar.Height;
            bar.Size = _full;
        }
        base.OnResized(before);
        if (bar != null && _full != default) _full = bar.Size;
        Show();
    }

    void Show()
    {
        if (Child<Text>("title") is { } title && Describe != null) title.Value = Describe(_value, _max);
        if (Child("bar") is not { } bar || _full == default) return;
        var part = _max <= 0 ? 0 : (float)Math.Clamp(_value / _max, 0, 1);
        if (bar is Image { Fill: not FillKind.None } image) { image.Amount = part; return; }
        bar.Visible = part > 0;
        // Never shorter than its round ends.
        if (GrowsUp)
        {
            var height = Math.Max(Math.Min(_full.X, _full.Y), _full.Y * part);
            bar.Y += bar.Height - height;
            bar.Size = new(_full.X, height);
        }
        else bar.Size = new(Math.Max(Math.Min(_full.X, _full.Y), StepwiseWidth(_full.X, part)), _full.Y);
    }

    /// <summary>Each width of a bar is an image of its own. In steps, a bar that runs again and again finds them all painted.</summary>
    public static float StepwiseWidth(float full, float part)
    {
        const float Step = 4;   // about two pixels of the usual window
        return part >= 1 ? full : Math.Min(full, MathF.Round(full * part / Step) * Step);
    }

    protected internal override bool Set(string key, string value)
    {
        switch (key)
        {
            case "max": Max = ContentValue.Number(value); break;
            case "value": Value = ContentValue.Number(value); break;
            case "up": GrowsUp = ContentValue.Flag(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }
}
