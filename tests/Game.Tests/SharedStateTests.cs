using System.Reflection;
using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Tests;

/// <summary>Two games in one process share nothing, so that tests run side by side and a restart starts afresh.</summary>
public class SharedStateTests
{
    const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Theory]
    [InlineData(typeof(Engine.Loop.Game))]
    [InlineData(typeof(GameSave))]
    public void No_class_keeps_state_of_its_own_between_games(Type member)
    {
        var changeable = member.Assembly.GetTypes()
            .Where(type => !Made(type))
            .SelectMany(type => type.GetFields(Own))
            .Where(field => !field.IsLiteral && (!field.IsInitOnly || IsList(field)))
            .Where(field => !field.IsDefined(typeof(ThreadStaticAttribute)))   // what a thread keeps to save work, such as fonts
            .Select(field => $"{field.DeclaringType}.{field.Name}");
        Assert.Empty(changeable);
    }

    /// <summary>Lists that are filled once say so by their type; the tables of a class are private and never written.</summary>
    static bool IsList(FieldInfo field) =>
        !field.IsPrivate && field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() is { } type
        && (type == typeof(List<>) || type == typeof(Dictionary<,>) || type == typeof(HashSet<>));

    static bool Made(Type type) =>
        type.IsDefined(typeof(CompilerGeneratedAttribute)) || type.Name.StartsWith('<') || type.DeclaringType is { } outer && Made(outer);
}
