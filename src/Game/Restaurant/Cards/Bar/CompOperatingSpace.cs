using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The bar at the lower edge of a level: the card in the middle, a booster on each side.</summary>
public sealed class CompOperatingSpace : AbstractUIComponent
{
    [Child("CompShortcutTool")] readonly OperatingSpaceShortcutTool _shortcutTool = null!;
    [Child("CompCardTool")] readonly OperatingSpaceCardTool _cardTool = null!;

    public OperatingSpaceShortcutTool ShortcutTool => _shortcutTool;

    public OperatingSpaceCardTool CardTool => _cardTool;

    public IReadOnlyList<OperatingSpaceShortcutItem> ShortcutItems => _shortcutTool.ShortcutItems;

    public Task Initialize()
    {
        var disabled = LevelInfo.Current.DisableOperatingSpace;
        _shortcutTool.Initialize();
        _shortcutTool.Visible = disabled == OperatingSpace.Normal;
        return _cardTool.Initialize(isUnlock: disabled != OperatingSpace.DisableAll);
    }

    public Task ShowEnterEffect() => _cardTool.ShowCardEnterEffect();
}
