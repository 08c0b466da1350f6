/*
 * Runs the game's own loading code over every XML tree and turns what it complains about into
 * report entries. Check first makes a Game from all trees, registers a UISystem and listens for
 * content faults, then picks the check that suits each tree's root. Screens are made in full and
 * their children bound to the fields of their classes. Faults arrive either through the event or
 * as exceptions from binding, and both end in the local Report.
 */
using Torvik.Quenbar.Common.Utilities;
using Torvik.Quenbar.ContentBuild.Data;
using Torvik.Quenbar.UI;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>
/// Scenes, screens and figures are read by the game's own code: each setting must be one of its class, each link must
/// lead somewhere, and each screen must have the parts that its class works with.
/// </summary>
sealed class PartsFitTheirClasses : IAddressRule
{
    public void Check(Sources sources, Addresses addresses, Report report)
    {
        var trees = new List<KeyValuePair<string, ContentNode>>();
        // All trees are collected before any is checked, since one template or screen may refer to
        // another.
        foreach (var file in sources.Ending(".xml"))
            if (sources.Node(file, report) is { } tree) trees.Add(new(NodeBuilder.AddressOf(file), tree));
        using var game = new Game(new() { Content = new(trees) });
        PersistentObjectLocator.Register(new UISystem());   // interface classes ask for it as they are made
        // Attached before the loop, because faults raised while a tree is checked would otherwise
        // go unheard.
        game.Content.FaultFound += (address, node, fault) => Report(address, node, fault);
        foreach (var (address, tree) in trees)
        {
            CheckNames(address, tree);
            // The text styles have no check of their own; asking for one style makes the game read
            // them. Any root that is not named here is treated as a screen.
            if (tree.Name == "object") game.Templates.Check(address);
            else if (tree.Name == "figure") Figure.Check(address);
            else if (address == TextStyles.Address) TextStyles.Find("body");
            else CheckScreen(game, address, tree);
        }

        // each is found by its name, so a second one would never play
        void CheckNames(string address, ContentNode node)
        {
            // Only siblings of the same kind compete for a name, so a clip and a controller may
            // share one. Of three equal names the second and third are reported.
            foreach (var same in node.Children.Where(child => child.Name is "transition" or "controller" or "clip")
                .GroupBy(child => (child.Name, child["name"])))
                foreach (var other in same.Skip(1)) Report(address, other, $"there is another {other.Name} '{other["name"]}'");
            foreach (var child in node.Children) CheckNames(address, child);
        }

        void CheckScreen(Game game, string address, ContentNode tree)
        {
            // A screen without a window node, or with an unknown window class, still has its
            // components checked.
            var window = tree.Children.Find(child => child.Name == "window");
            var view = window == null ? null : MakeWindow(game, address, window);
            var parts = ComponentCheck.Run(address);
            foreach (var (made, node, file) in parts) if (made is UIComponent component) CheckChildren(component, component, file, node);
            // The last entry of parts serves as the content of the whole screen, to which the
            // window's class is bound.
            if (view != null && parts.Count > 0) CheckChildren(view, (UIComponent)parts[^1].Made, address, window!);
        }

        IUIView? MakeWindow(Game game, string address, ContentNode window)
        {
            // Without a class setting, the class is looked up by the name in the address.
            var name = window["class"] ?? ContentPath.NameOf(address);
            if (game.Get<ContentTypes>().Find<IUIView>(name) is not { } type)
            {
                Report(address, window, $"there is no window class '{name}'");
                return null;
            }
            // The window class needs a public constructor without parameters.
            var view = (IUIView)Activator.CreateInstance(type)!;
            view.BindExtensions();
            return view;
        }

        void CheckChildren(object owner, UIComponent content, string address, ContentNode node)
        {
            // Binding signals a missing or unfit part by InvalidOperationException, which becomes
            // a report so that the remaining screens are still checked; other exceptions pass
            // through.
            try { ChildBinding.Bind(owner, content); }
            catch (InvalidOperationException error) { Report(address, node, error.Message); }
        }

        void Report(string address, ContentNode node, string fault) => report.Error(NodeBuilder.FileOf(address), node.Line, fault);
    }
}
