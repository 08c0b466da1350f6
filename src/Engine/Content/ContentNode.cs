using System.Text;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>One element of an authored file: its name, its settings in their order and its children.</summary>
public sealed class ContentNode
{
    public required string Name { get; init; }

    public List<KeyValuePair<string, string>> Settings { get; } = [];

    public List<ContentNode> Children { get; } = [];

    /// <summary>The line in the authored file; 0 in a built one.</summary>
    public int Line { get; init; }

    /// <summary>The value of a setting, or null.</summary>
    public string? this[string name]
    {
        get
        {
            foreach (var setting in Settings) if (setting.Key == name) return setting.Value;
            return null;
        }
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.Write7BitEncodedInt(Settings.Count);
        foreach (var (key, value) in Settings) { writer.Write(key); writer.Write(value); }
        writer.Write7BitEncodedInt(Children.Count);
        foreach (var child in Children) child.Write(writer);
    }

    public static ContentNode Read(BinaryReader reader)
    {
        var node = new ContentNode { Name = string.Intern(reader.ReadString()) };
        for (var i = reader.Read7BitEncodedInt(); i > 0; i--)
            node.Settings.Add(new(string.Intern(reader.ReadString()), reader.ReadString()));
        for (var i = reader.Read7BitEncodedInt(); i > 0; i--) node.Children.Add(Read(reader));
        return node;
    }

    public override string ToString()
    {
        var text = new StringBuilder("<").Append(Name);
        foreach (var (key, value) in Settings) text.Append(' ').Append(key).Append("=\"").Append(value).Append('"');
        return text.Append('>').ToString();
    }
}
