using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The dish of a portion that was taken. Whatever becomes of its flight, it lands once: on disposal at the latest.</summary>
sealed class ServedDish(CardPortion portion, UIComponent layer, int index, CompleteOrderType type = CompleteOrderType.Card) : IDisposable
{
    readonly LevelManager? _level = LevelManager.Instance;
    FlyingThing? _flight;
    bool _hasLanded;

    public FlyingThing Flight => _flight ?? throw new InvalidOperationException("The dish is not shown yet");

    public UIObject Picture => Flight.Body.Child("GraphOrder")!;

    /// <summary>In units of the interface's root.</summary>
    public Vector2 Target => portion.Place ?? Flight.Place;

    /// <param name="place">In units of the layer.</param>
    public void Show(Vector2 place)
    {
        _flight = new(layer.Insert(CardParts.Make("CompOrder"), index)) { Place = layer.ToRoot(place) };
        FlyingDish.Load(_flight.Body, portion.Order.Id);
    }

    public async Task FlyToOrder(float seconds, Ease ease)
    {
        await Flight.MoveTo(Target, seconds, ease);
        SEManager.Instance.Play(SoundEffect.OrderComplete);
        foreach (var sparks in Flight.Trail) sparks.Stop();
        Land();
    }

    public void Dispose() => Land();

    void Land()
    {
        if (_hasLanded || LevelManager.Instance != _level) return;
        _hasLanded = true;
        portion.Land(FlyingDish.Take(_flight?.Body), type);
    }
}
