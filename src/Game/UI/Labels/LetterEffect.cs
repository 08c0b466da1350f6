namespace Torvik.Quenbar.UI;

/// <summary>
/// Changes the letters of the <see cref="Label"/> on the same object one by one, also those of a text that it is given
/// later. Several effects can work on one label.
/// </summary>
public abstract class LetterEffect : SceneComponent
{
    List<Label> _letters = [];
    string _text = "";

    /// <param name="letter">In its place of a straight row.</param>
    protected abstract void Change(Label letter);

    /// <summary>The first effect makes the letters, for all.</summary>
    protected override void OnLateUpdate()
    {
        if (Object.Get<LetterEffect>() != this || Object.Get<Label>() is not { } whole || whole.Text == _text) return;
        _text = whole.Text;
        whole.IsEnabled = false;   // its letters stand in its place
        foreach (var letter in _letters) letter.Object.DestroyNow();
        _letters = Letters.Create(Object, _text, whole.Style, whole.Size);
        foreach (var letter in _letters)
        {
            (letter.Color, letter.Order, letter.Layer) = (whole.Color, whole.Order, whole.Layer);
            foreach (var effect in Object.Components.OfType<LetterEffect>()) effect.Change(letter);
        }
    }
}
