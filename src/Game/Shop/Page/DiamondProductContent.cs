namespace Torvik.Quenbar.Shop;

/// <summary>The diamonds of the shop's page.</summary>
public sealed class DiamondProductContent : UIComponent, IProductContent
{
    [Child] readonly List _listItem = null!;

    public ProductContentGroup ProductContentGroup => ProductContentGroup.DiamondProduct;

    public void InitUI()
    {
        DiamondProductItem.Fill(_listItem);
        _listItem.FitHeight();
        Height = _listItem.Y + _listItem.Height;
    }

    /// <summary>Diamonds are always on offer.</summary>
    public void RefreshUI(bool isReset) { }
}
