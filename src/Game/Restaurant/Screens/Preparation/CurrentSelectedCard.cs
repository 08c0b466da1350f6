/*
 * Puts the picked card into the large view: Show overwrites the icon, the name picture and both
 * texts and starts the transition on each call, while Colour turns the quality into the last part
 * of the name picture's address.
 */
using Torvik.Quenbar.Restaurant.Cards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>The chosen card in large, with its name and what it does.</summary>
public sealed class CurrentSelectedCard : AbstractUIComponent
{
    [Child] readonly UIObject _imageEmpty = null!;
    [Child("Card/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child] readonly Loader _loaderName = null!;
    [Child] readonly Text _textName = null!;
    [Child] readonly Text _textEffect = null!;
    [Child] readonly Transition _take = null!;

    public void Show(CardEntry card)
    {
        _imageEmpty.Visible = false;
        _loaderIcon.Url = card.IconUrl;
        _loaderName.Url = $"ui://Kit/name-{card.Quality.Colour()}";
        (_textName.Value, _textEffect.Value) = (card.NameText ?? "", card.Describe);
        _take.Play();
    }
}

static class CardQualityColour
{
    /// <summary>How the kit names the colour of a quality.</summary>
    public static string Colour(this CardQuality quality) => quality switch
    {
        CardQuality.Silver => "blue",
        CardQuality.Gold => "purple",
        CardQuality.Diamond => "yellow",
        _ => "green",
    };
}
