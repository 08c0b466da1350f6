namespace Torvik.Quenbar.UI;

/// <summary>Lies over a list and tells why it shows nothing.</summary>
public sealed class ListState : UIComponent
{
    public void ShowLoading() => Controller("Status")!.Page = "Loading";

    /// <summary>The list has come: with items nothing is said, without any that it is empty.</summary>
    public void ShowCount(int items) => Controller("Status")!.Page = items == 0 ? "Empty" : "Filled";
}
