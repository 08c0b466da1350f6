/*
 * Plays notes on each other waiting guest of the player's side and changes his mood after a short
 * delay, each in a task of his own.
 */
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>What the werewolf's howl does to the others.</summary>
static class WolfNoise
{
    const string Notes = Effects.Folder + "WolfNoise.prefab";
    const float MoodRate = 0.5f;
    const float MoodDelay = 0.2f;

    public static void WolfScream(this CustomerManager manager, CustomerEntity source)
    {
        foreach (var guest in manager.GetWaitingCustomers(PlayerType.Player))
            if (guest != source) Work.Start(guest.WolfScream(MoodRate), nameof(WolfScream));
    }

    public static async Task WolfScream(this CustomerEntity guest, float rate)
    {
        // Guests are used again, so a howl heard in one visit must not change the mood of a later
        // one when the delay ends.
        var visit = guest.Visit;
        if (Game.Current.Templates.Create(Notes, guest.EffectRoot) is { } notes)
            notes.GetInChildren<Figure>()!.Play("idle", loop: false, completed: () => notes.Destroy());
        await GameTweenManager.Instance.DelayAsync(MoodDelay, guest);
        if (guest.Visit == visit) guest.ModifyMood(rate);
    }
}
