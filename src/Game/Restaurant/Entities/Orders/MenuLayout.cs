using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Sizes and colours of a bubble's panel and slots. Lengths are world units.</summary>
sealed class MenuLayout(MenuEntity menu)
{
    /// <summary>Where the middles of the slots lie below the upper edge, for one, two and three orders.</summary>
    static readonly float[][] SlotPlaces = [[1.16f], [0.64f, 1.68f], [0.62f, 1.66f, 2.7f]];

    float _smallMaskHeight;

    public void LayOut(int count)
    {
        if (_smallMaskHeight == 0) _smallMaskHeight = menu.Mask.Size.Y;
        var isLarge = count > 2;
        menu.SmallPanel.IsActive = !isLarge;
        menu.LargePanel.IsActive = isLarge;
        var height = isLarge ? _smallMaskHeight + 1 : _smallMaskHeight;
        // The mask hangs from its upper edge, the slots from the bubble's.
        menu.Mask.Object.Position = menu.Mask.Object.Position with { Y = -height / 2 };
        menu.Mask.Size = menu.Mask.Size with { Y = height };
        for (var i = 0; i < count; i++)
            menu.OrderRoots[i].Position = menu.OrderRoots[i].Position with { Y = height / 2 - SlotPlaces[count - 1][i] };
        menu.LoadBar.Object.Position = menu.LoadBar.Object.Position with { Y = -height / 2 };
    }

    /// <summary>Where guests of both sides wait on one screen, the slots carry the colour of their side.</summary>
    public void InitOrderRoot(SceneObject slot)
    {
        const string Folder = "Assets/Game/Restaurants/Common/Textures/";
        slot.IsActive = false;
        var entry = LevelInfo.Current.LevelEntry;
        var side = menu.Customer.PlayerType == PlayerType.Opponent ? "Red" : "Blue";
        if (slot.Find("RootNode/Bg/Bg2")?.Get<Sprite>() is { } panel)
        {
            panel.Object.IsActive = entry.SameScreenAndStandalone;
            if (entry.SameScreenAndStandalone) panel.Src = $"{Folder}SharedMenu/Panel3_{side}.png";
        }
        if (entry.ServeCustomerState == ServeCustomerState.SameScreenAndSharedCustomer) side = "Common";
        if (slot.Find("EnergyItem/Icon")?.Get<Sprite>() is { } energy) energy.Src = $"{Folder}NewMenu/Energy_{side}.png";
    }
}
