/*
 * Draws a bar of hearts, filled from below by a share between 0 and 1. SetHearts adds missing
 * hearts, switches surplus ones off for later use, sizes the background and applies the value
 * again. The number of hearts may be fractional.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A guest's patience as an upright row of hearts that empties smoothly from above.</summary>
public sealed class HeartBar : SceneComponent
{
    /// <summary>World units.</summary>
    const float HeartHeight = 0.34f;

    const float Edge = 0.14f;

    public Sprite Back = null!;

    /// <summary>Pictures of one heart.</summary>
    public string Full = "";

    public string Empty = "";

    readonly List<(Sprite Empty, Sprite Full)> _hearts = [];
    float _width;
    float _value = 1;

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            _value = value;
            // Spreads the share over the hearts: 0.5 of 5 hearts is 2.5, so two are full, the
            // third is half full and the rest are empty.
            for (var i = 0; i < _hearts.Count; i++) _hearts[i].Full.Amount = Math.Clamp(value * Hearts - i, 0, 1);
        }
    }

    public float Hearts { get; private set; }

    public float Height { get; private set; }

    /// <summary>Middle of a heart above the middle of the bar, counted from 1 below.</summary>
    public static float HeartAt(int heart, float hearts) => (heart - 1 - (hearts - 1) / 2) * HeartHeight;

    public static float HeightOf(float hearts) => hearts * HeartHeight + Edge;

    public void SetHearts(float hearts)
    {
        Hearts = hearts;
        // Rounds up, so 2.5 hearts need three pictures.
        var count = (int)MathF.Ceiling(hearts);
        while (_hearts.Count < count) _hearts.Add((Heart(Empty, FillKind.None), Heart(Full, FillKind.Vertical)));
        for (var i = 0; i < _hearts.Count; i++)
        {
            var (empty, full) = _hearts[i];
            empty.Object.IsActive = i < count;
            full.Object.IsActive = i < count;
            // Centred on the bar: 5 hearts sit at -0.68, -0.34, 0, 0.34 and 0.68.
            empty.Object.Position = full.Object.Position = new(0, HeartAt(i + 1, hearts), 0);
        }
        SetHeight(HeightOf(hearts));
        // Runs the setter again, as new hearts have no amount yet and the old share now covers
        // another number of hearts.
        Value = _value;
    }

    public void SetHeight(float height)
    {
        // The width is read once from the background; later calls change only the height.
        if (_width == 0) _width = Back.Size.X;
        Height = height;
        Back.Size = new(_width, height);
    }

    Sprite Heart(string picture, FillKind fill)
    {
        var heart = new SceneObject("Heart", Object).Add<Sprite>();
        heart.Src = picture;
        heart.Fill = fill;
        heart.Order = Back.Order + _hearts.Count + 1;
        return heart;
    }
}
