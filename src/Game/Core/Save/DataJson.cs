using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Torvik.Quenbar.Common.Persistence;

/// <summary>Marks a private field that belongs to what its object saves.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SavedAttribute : Attribute;

/// <summary>
/// How the game's data objects look as text: their public fields, their properties that can be written,
/// and private fields marked <see cref="SavedAttribute"/>.
/// </summary>
public static class DataJson
{
    public static readonly JsonDocumentOptions Reading = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>Authored rows: a field that the class does not know is an error.</summary>
    public static readonly JsonSerializerOptions Tables = Make(options =>
    {
        options.UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow;
        options.ReadCommentHandling = JsonCommentHandling.Skip;
        options.AllowTrailingCommas = true;
        options.Converters.Add(new JsonStringEnumConverter());
    });

    /// <summary>Saved profiles: a field of another version is passed over.</summary>
    public static readonly JsonSerializerOptions Profiles =
        Make(options => options.TypeInfoResolver = options.TypeInfoResolver!.WithAddedModifier(RefuseNullElements));

    /// <summary>Sets the members that the element names; all others stay as they are.</summary>
    public static void FillGiven(object target, JsonElement element, JsonSerializerOptions options)
    {
        var members = options.GetTypeInfo(target.GetType()).Properties.ToDictionary(member => member.Name, StringComparer.Ordinal);
        foreach (var given in element.EnumerateObject())
        {
            if (members.TryGetValue(given.Name, out var member)) member.Set!(target, given.Value.Deserialize(member.PropertyType, options));
            else if (options.UnmappedMemberHandling == JsonUnmappedMemberHandling.Disallow)
                throw new JsonException($"{target.GetType().Name} has no field '{given.Name}'");
        }
    }

    /// <summary>Gives the target every saved value of another object of its class; lists are replaced, not joined.</summary>
    public static void CopyState(object source, object target)
    {
        foreach (var member in Profiles.GetTypeInfo(target.GetType()).Properties) member.Set!(target, member.Get!(source));
    }

    static JsonSerializerOptions Make(Action<JsonSerializerOptions> more)
    {
        var options = new JsonSerializerOptions
        {
            IncludeFields = true,
            RespectNullableAnnotations = true,   // a null where a list belongs would only be noticed much later
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,   // the text is never part of a web page
            NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
            TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepState } },
            Converters = { new VectorConverter() },
        };
        more(options);
        options.MakeReadOnly();
        return options;
    }

    static void KeepState(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object) return;
        var members = info.Properties.Where(member => member.Set != null).ToList();
        for (var type = info.Type; type != null && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.IsDefined(typeof(SavedAttribute))) members.Add(PrivateMember(info, field));
        }
        // only what is read may be refused
        foreach (var member in members.Where(member => !member.PropertyType.IsValueType)) member.IsGetNullable = true;
        info.Properties.Clear();
        foreach (var member in members.OrderBy(member => member.Name, StringComparer.Ordinal)) info.Properties.Add(member);
    }

    /// <summary>Also when it is written: the next start would take the whole save for damaged.</summary>
    static void RefuseNullElements(JsonTypeInfo info)
    {
        if (info.ElementType is not { IsValueType: false }) return;
        info.OnSerializing = info.OnDeserialized = static collection =>
        {
            foreach (var element in (collection as IDictionary)?.Values ?? (IEnumerable)collection)
                if (element == null) throw new JsonException("A saved list holds null");
        };
    }

    static JsonPropertyInfo PrivateMember(JsonTypeInfo info, FieldInfo field)
    {
        var member = info.CreateJsonPropertyInfo(field.FieldType, field.Name);
        member.Get = field.GetValue;
        member.Set = field.SetValue;
        return member;
    }
}

/// <summary>A point or size is written as [x, y].</summary>
sealed class VectorConverter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y]
            ? new(x, y)
            : throw new JsonException("A point is written as [x, y]");

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        writer.WriteNumberValue(value.X);
        writer.WriteNumberValue(value.Y);
        writer.WriteEndArray();
    }
}
