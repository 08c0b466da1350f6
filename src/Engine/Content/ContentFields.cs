using System.Reflection;

namespace Torvik.Quenbar.Engine.Content;

/// <summary>Lets authored files set a private field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute;

/// <summary>One field or property that an authored file may set.</summary>
public sealed class ContentField(string name, Type type, Action<object, object?> set)
{
    public string Name { get; } = name;

    public Type Type { get; } = type;

    public void Set(object target, object? value) => set(target, value);
}

/// <summary>What can be set in a class: its public fields and properties, and private fields marked as authored.</summary>
public sealed class ContentFields
{
    readonly Dictionary<Type, Dictionary<string, ContentField>> _classes = [];

    /// <summary>Small and capital letters and a leading underscore make no difference.</summary>
    public ContentField? Find(Type type, string name) => Of(type).GetValueOrDefault(name);

    public IReadOnlyDictionary<string, ContentField> Of(Type type)
    {
        if (_classes.TryGetValue(type, out var fields)) return fields;
        fields = new(StringComparer.OrdinalIgnoreCase);
        for (var part = type; part != null && part != typeof(object); part = part.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var property in part.GetProperties(Own))
            {
                if (property.SetMethod == null || property.GetIndexParameters().Length > 0) continue;
                if (property.SetMethod.IsPublic || property.IsDefined(typeof(AuthoredAttribute)))
                    fields.TryAdd(property.Name, new(property.Name, property.PropertyType, property.SetValue));
            }
            foreach (var field in part.GetFields(Own))
            {
                if (field.IsInitOnly || !(field.IsPublic || field.IsDefined(typeof(AuthoredAttribute)))) continue;
                fields.TryAdd(field.Name.TrimStart('_'), new(field.Name, field.FieldType, field.SetValue));
            }
        }
        return _classes[type] = fields;
    }
}
