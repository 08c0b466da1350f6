/*
 * Turns the boosters selected in the saved profile into the slots shown during a level. Initialize
 * fills _shortcutItems in slot order, so ShortcutItems is empty until it has run.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The boosters that the player took along.</summary>
public sealed class OperatingSpaceShortcutTool : AbstractUIComponent
{
    const int FirstLevel = 21001001;

    readonly List<OperatingSpaceShortcutItem> _shortcutItems = [];

    [Child("Status")] readonly Controller _statusController = null!;

    public IReadOnlyList<OperatingSpaceShortcutItem> ShortcutItems => _shortcutItems;

    public void Initialize()
    {
        var profile = GameSave.Current.Get<PersistenceProfile>();
        // Worked out before the selection changes below, since that fills the empty list this test
        // relies on.
        var isHidden = profile.CurSelectPropIds.Count == 0
            && GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel
            && LevelInfo.Current.LevelId == FirstLevel;
        if (isHidden) profile.ChangeSelectPropId(0, FirstItems.ChocolateBooster);   // a step of the tutorial reveals it
        var chosen = profile.GetCurSelectProps().OfType<ShortcutPropEntry>().ToList();
        // Only exactly one booster gives "One"; none at all gives "Two" as well.
        _statusController.Page = chosen.Count == 1 ? "One" : "Two";
        for (var i = 0; i < chosen.Count; i++)
        {
            // Slot names count from 1, so chosen[0] goes to ShortcutItem1; boosters beyond the
            // last slot found get none.
            if (Child<OperatingSpaceShortcutItem>(string.Create(CultureInfo.InvariantCulture, $"ShortcutItem{i + 1}")) is not { } slot)
                break;
            slot.Initialize(chosen[i]);
            _shortcutItems.Add(slot);
        }
        if (isHidden && _shortcutItems.Count > 0) _shortcutItems[0].Visible = false;
    }
}
