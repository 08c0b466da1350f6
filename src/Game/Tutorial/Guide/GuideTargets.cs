/*
 * Resolves the target paths of guide steps to scene or interface objects and carries out taps on
 * scene objects. GuideHighLights builds its targets from the lookups; GuideWindow calls Tap when a
 * step with a scene target is completed. How a path is read depends on the current guide id as
 * well as on its text, so the manager must already stand at the step in question. A lookup that
 * finds nothing gives null or an empty sequence.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Shop;

namespace Torvik.Quenbar.Tutorial;

/// <summary>Finds what a step points at, and knows what a tap on it does.</summary>
static class GuideTargets
{
    const string FirstGuest = "GetWaitingCustomer";
    const string JuiceGuest = "GetJuiceCustomer";
    const string AllGuests = "GetAllWaitingCustomer";

    static readonly int[] NeedGetShortcutItemGuideIds = [GuideIds.Chocolate, GuideIds.Rocket, GuideIds.RocketAgain, GuideIds.Cake];

    static int GuideId => GuideManager.Instance.CurGuideId;

    public static IEnumerable<SceneObject> FindInScene(string path)
    {
        var guests = LevelManager.Instance?.CustomerManager;
        // Cake lights all waiting guests at once; in another step this word is not special and
        // goes to the world as a path.
        if (path == AllGuests && GuideId == GuideIds.Cake)
            return guests?.GetWaitingCustomers(PlayerType.Player).Select(guest => guest.Object) ?? [];
        var thing = path switch
        {
            FirstGuest => guests?.GetWaitingCustomer()?.Object,
            JuiceGuest => guests?.GetWaitingCustomers(PlayerType.Player).Find(WantsJuice)?.Object,
            _ => Game.Current.World.FindObject(path),
        };
        return thing == null ? [] : [thing];
    }

    /// <param name="path">A window's class, then names of children; in a list also the number of an item.</param>
    public static UIObject? GetObjectByUrl(string path)
    {
        // For "A/List/2" the search starts in the content of window A, takes its child List and
        // then item 2 of that. A missing child, or a step into something that cannot have
        // children, ends with null.
        var segments = path.Split('/');
        UIObject? found = FindWindow(segments[0])?.Content;
        for (var i = 1; i < segments.Length && found != null; i++)
            found = found is UIComponent parent ? ChildOf(parent, segments[i], isLast: i == segments.Length - 1) : null;
        return found;
    }

    public static void LogMissing(string path)
    {
        var segments = path.Split('/');
        if (FindWindow(segments[0]) == null) Log.Error("[GuideWindow] 目标窗口为空:" + segments[0]);
        else Log.Error($"[GuideWindow] 高亮地址错误: 地址 = {path}，错误位置 = {segments.Length}, 地址长度 = {segments.Length}");
    }

    /// <summary>The nearest list that scrolls up and down brings the target to its middle.</summary>
    public static void ScrollTo(UIObject target)
    {
        for (var above = target.Parent; above != null; above = above.Parent)
        {
            if (above.ScrollPane is not { Kind: ScrollKind.Vertical } pane) continue;
            // A target centred at 900 in a list centred at 500 moves the pane on by 400. The
            // search stops here, so lists farther out are left alone.
            pane.Position += new Vector2(0, target.CentreInRoot.Y - above.CentreInRoot.Y);
            return;
        }
    }

    /// <summary>The guide's window takes the finger, so it taps the thing in the player's place.</summary>
    public static void Tap(SceneObject thing, GuideEntry step)
    {
        if (!thing.IsAlive) return;
        if (step.Id == GuideIds.CollectMoney) thing.Get<Expense>()?.GetExpense(PlayerType.Player);
        else if (thing.Get<ContainerTapResponder>() is not { } responder) return;
        else if (step.ActionType == GuideActionType.DoubleClickButton) responder.OnDoubleTapped();
        else
        {
            // A single tap is played as a press, then a release.
            responder.OnFingerDown();
            responder.OnFingerUp();
        }
    }

    static bool WantsJuice(CustomerEntity guest) => guest.Menu.Orders.Exists(order => order.Id == FirstItems.Juice);

    static UIWindowView? FindWindow(string name) => UISystem.Current.FindUIView(name) as UIWindowView;

    static UIObject? ChildOf(UIComponent parent, string segment, bool isLast)
    {
        // NumberStyles.None takes digits alone, so a segment such as -1 counts as a name.
        if (!int.TryParse(segment, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return parent.Child(segment);
        // Here the number is an item's id, not its place; an unknown id gives null, without
        // falling back to the order of children.
        if (isLast && parent is OperatingSpaceShortcutTool tool && NeedGetShortcutItemGuideIds.Contains(GuideId))
            return tool.ShortcutItems.FirstOrDefault(item => item.Id == number);
        if (parent is not List list) return parent.Child(segment);
        // In some steps the number is tried as an id first. If no item has it, it is a zero-based
        // index, and one past the end gives null.
        return GetListSpecialObject(list, number) ?? list.Children.ElementAtOrDefault(number);
    }

    static Button? GetListSpecialObject(List list, int id) => GuideId switch
    {
        GuideIds.FreeBox or GuideIds.FreeSpin =>
            list.Children.OfType<ProductItem>().FirstOrDefault(product => product.ShopEntry.Reward.Id == id)?.ItemBase,
        GuideIds.Chocolate => list.Children.OfType<OperatingSpaceShortcutItem>().FirstOrDefault(item => item.Id == id),
        _ => null,
    };
}
