/*
 * Turns XML in a test into a ContentNode tree, and that into a scene object or a component of the
 * current game, so a Game must be made first.
 */
using System.Xml.Linq;

namespace Torvik.Quenbar.Engine.Tests;

/// <summary>Reads an authored tree from the text of a test.</summary>
static class Authored
{
    public static ContentNode Node(string xml) => Of(XElement.Parse(xml));

    /// <summary>
    /// Calls itself for each child element; attributes become settings in their written order, and
    /// loose text is dropped.
    /// </summary>
    static ContentNode Of(XElement element)
    {
        var node = new ContentNode { Name = element.Name.LocalName };
        node.Settings.AddRange(element.Attributes().Select(setting => KeyValuePair.Create(setting.Name.LocalName, setting.Value)));
        node.Children.AddRange(element.Elements().Select(Of));
        return node;
    }

    public static SceneObject Object(string xml) => Game.Current.Templates.Create(Node(xml), "Test/Thing.prefab", null, "Thing");

    /// <summary>
    /// The component is on the stage when it is returned.
    /// </summary>
    public static T Component<T>(string xml) where T : UIComponent, new()
    {
        var component = new T();
        component.Construct(Node(xml), "");
        Game.Current.Stage.Add(component);
        return component;
    }
}
