namespace Torvik.Quenbar.UI;

/// <summary>
/// A button of the kit. Its colour and height choose the picture, its text and icon stand together in the middle, and all
/// of it goes down with the finger.
/// </summary>
public class KitButton : Button
{
    const string Usually = "green";
    const float Shadow = 10;        // below the button, not part of its size
    const float Travel = 8;         // how far it is pressed down
    const float Edge = 30, Gap = 14;

    DrawSite _site;
    (string? Title, string? Icon, Vector2 Size) _arranged;
    string? _titleStyle;

    /// <summary>green, yellow, blue, red, grey, purple or magenta.</summary>
    public string Color { get; set; } = Usually;

    public bool IsRound { get; set; }

    /// <summary>Its text and icon keep their authored places.</summary>
    public bool IsFree { get; set; }

    protected override bool HasPressedLook => true;

    /// <summary>Pictures exist for four heights; others stretch the nearest.</summary>
    string Face
    {
        get
        {
            var look = !Touchable ? "disabled" : Color;
            var down = IsPressed && Touchable ? "-down" : "";
            if (IsRound) return $"ui://Kit/round-{look}{(Width < 92 ? "-small" : "")}{down}";
            return $"ui://Kit/button-{look}-{(Height < 111 ? 96 : Height < 146 ? 126 : Height < 181 ? 166 : 196)}{down}";
        }
    }

    protected override void DrawSelf(Painter painter)
    {
        if (!IsFree) Arrange();
        ShowOff();
        if (Game.Current.Packages.Picture(Face) is { } face)
        {
            var shadow = IsRound ? Shadow * Width / (Width < 92 ? 68 : 116) : Shadow;
            painter.Draw(face, ref _site, new Box(0, 0, Width, Height + shadow), Engine.Drawing.Color.White);
        }
        var matrix = painter.Matrix;
        if (IsPressed) painter.Matrix = Matrix3x2.CreateTranslation(0, Travel) * matrix;
        base.DrawSelf(painter);
        painter.Matrix = matrix;
    }

    /// <summary>White letters would be lost on the pale face of a disabled button.</summary>
    void ShowOff()
    {
        if (Touchable == (_titleStyle == null) || Child<Text>("title") is not { } title) return;
        if (_titleStyle != null) (title.Style, _titleStyle) = (_titleStyle, null);
        else (_titleStyle, title.Style) = (title.Style, "off");
    }

    void Arrange()
    {
        var (title, icon) = (Child<Text>("title"), Child<Image>("icon"));
        var now = (title?.Value, icon?.Src, Size);
        if (now == _arranged) return;
        _arranged = now;
        var middle = (Height - Shadow) / 2 + 1;
        var iconWidth = icon is { Src.Length: > 0, Visible: true } ? icon.Width : 0;
        var between = iconWidth > 0 && title is { Value.Length: > 0 } ? Gap : 0;
        var textWidth = 0f;
        if (title != null)
        {
            title.Size = new(Math.Max(10, Width - 2 * Edge - iconWidth - between), Height - Shadow);
            textWidth = title.Value.Length > 0 ? title.TextWidth : 0;
            title.Position = new((Width - iconWidth - between - textWidth) / 2 + iconWidth + between - (title.Width - textWidth) / 2, 1);
        }
        if (icon != null) icon.Position = new((Width - iconWidth - between - textWidth) / 2, middle - icon.Height / 2);
    }

    protected override bool Set(string key, string value)
    {
        switch (key)
        {
            case "color": Color = value; break;
            case "round": IsRound = ContentValue.Flag(value); break;
            case "free": IsFree = ContentValue.Flag(value); break;
            default: return base.Set(key, value);
        }
        return true;
    }

    protected override string? Usual(string key) => key == "color" ? Usually : base.Usual(key);
}
