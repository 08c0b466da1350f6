namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>While it lasts, a tap on the window lets the rest of its show run fast: who has seen it sixty times wants to go on.</summary>
sealed class Hurry : IDisposable
{
    const float Speed = 6;

    readonly Clock _clock = Clock.Game;
    readonly UIObject _window;

    public Hurry(UIObject window)
    {
        _window = window;
        window.TouchBegin.Add(SpeedUp);
    }

    void SpeedUp() => _clock.Scale = Speed;

    public void Dispose()
    {
        _window.TouchBegin.Remove(SpeedUp);
        _clock.Scale = 1;
    }
}
