namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>Opens the window of a random card or of a lucky box.</summary>
public sealed class RandomlyObtainedCardWindowData
{
    /// <summary>The consumable that is opened.</summary>
    public int EntryId;

    /// <summary>To be called when the cards are drawn, before the save is written: the reward is no longer kept for later then.</summary>
    public Action? OnRandomCard;

    public Action? OnClose;
}
