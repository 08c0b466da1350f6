using System.Reflection;

namespace Torvik.Quenbar.Engine.Ui;

/// <summary>
/// Fills a field with the part of the authored component that has its name: "_btnClose" is "BtnClose". A path such as
/// "CompPanel/BtnQuit" goes deeper. Controllers and transitions are found too; a nullable field may stay empty.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ChildAttribute(string? path = null) : Attribute
{
    public string? Path { get; } = path;
}

/// <summary>The fields of a class that want a child.</summary>
public sealed record ChildField(FieldInfo Field, string Path, bool IsOptional)
{
    public static IEnumerable<ChildField> Of(Type type)
    {
        var nullability = new NullabilityInfoContext();
        for (var part = type; part != null && part != typeof(object); part = part.BaseType)
        {
            foreach (var field in part.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.GetCustomAttribute<ChildAttribute>() is not { } child) continue;
                var name = field.Name.TrimStart('_');
                yield return new(
                    field, child.Path ?? char.ToUpperInvariant(name[0]) + name[1..],
                    nullability.Create(field).WriteState == NullabilityState.Nullable);
            }
        }
    }
}

/// <summary>Hands authored parts to the fields that want them.</summary>
public static class ChildBinding
{
    sealed class Known
    {
        public readonly Dictionary<Type, ChildField[]> Fields = [];
    }

    /// <exception cref="InvalidOperationException">A part is missing or of another kind; the message says what is there.</exception>
    public static void Bind(object target, UIComponent? content)
    {
        var known = Game.Current.Get<Known>().Fields;
        if (!known.TryGetValue(target.GetType(), out var fields)) known[target.GetType()] = fields = [.. ChildField.Of(target.GetType())];
        foreach (var (field, path, isOptional) in fields)
        {
            var found = content == null ? null : Find(content, path, field.FieldType);
            if (found != null && field.FieldType.IsInstanceOfType(found)) field.SetValue(target, found);
            else if (!isOptional || found != null) throw new InvalidOperationException(Miss(target, content, field, path, found));
        }
    }

    static object? Find(UIComponent content, string path, Type type)
    {
        if (type != typeof(Controller) && type != typeof(Transition)) return content.Child(path);
        var slash = path.LastIndexOf('/');
        var owner = slash < 0 ? content : content.Child<UIComponent>(path[..slash]);
        return type == typeof(Controller) ? owner?.Controller(path[(slash + 1)..]) : owner?.Transition(path[(slash + 1)..]);
    }

    static string Miss(object target, UIComponent? content, FieldInfo field, string path, object? found)
    {
        var wanted = $"{target.GetType().Name} needs the {field.FieldType.Name} '{path}'";
        if (content == null) return $"{wanted}, but has no content";
        if (found != null) return $"{wanted}, but it is a {found.GetType().Name} in '{content.Url}'";
        return $"{wanted}; "
            + $"'{content.Url}' has "
                + string.Join(", ", content.Children.Where(child => child.Name.Length > 0)
                    .Select(child => $"{child.GetType().Name} '{child.Name}'"));
    }
}
