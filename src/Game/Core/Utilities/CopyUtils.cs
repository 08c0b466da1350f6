/*
 * Clones an object shallowly, then replaces what its fields or elements refer to by copies,
 * recursively. The public methods all end in DeepCopy, which starts each call with a fresh table
 * from source to copy. Constructors are not run.
 */
using System.Reflection;

namespace Torvik.Quenbar.Common.Utilities;

/// <summary>
/// Copies whole data objects: the copy shares nothing with the original that could change. What is reached twice
/// is copied once, so circles are no trouble.
/// </summary>
public static class CopyUtils
{
    /// <summary>
    /// Protected in object, hence the reflection; it also clones arrays and boxed structs.
    /// </summary>
    static readonly MethodInfo ShallowCopy = typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static T DeepCopy<T>(T obj) => (T)Copy(obj, new(ReferenceEqualityComparer.Instance))!;

    public static T DeepCopyByBin<T>(T obj) => DeepCopy(obj);

    public static T DeepCopyByReflect<T>(T obj) => DeepCopy(obj);

    public static T DeepCopyByXml<T>(T obj) => DeepCopy(obj);

    static object? Copy(object? source, Dictionary<object, object> copied)
    {
        // These are handed back as they are, so a copied delegate still calls its original target.
        if (source is null or string or Delegate or Type or Enum || source.GetType().IsPrimitive) return source;
        if (copied.TryGetValue(source, out var known)) return known;
        var copy = ShallowCopy.Invoke(source, null)!;
        // Must precede the descent: an object whose field points to itself then finds its copy
        // here instead of recursing endlessly.
        copied[source] = copy;
        if (copy is Array array) CopyElements(array, copied);
        else CopyFields(copy, copied);
        return copy;
    }

    static void CopyElements(Array array, Dictionary<object, object> copied)
    {
        // The shallow clone already holds the primitive values.
        if (array.GetType().GetElementType()!.IsPrimitive) return;
        for (var i = 0; i < array.Length; i++) array.SetValue(Copy(array.GetValue(i), copied), i);
    }

    static void CopyFields(object copy, Dictionary<object, object> copied)
    {
        // Climbs the base types because GetFields on a derived type leaves out their private
        // fields.
        for (var type = copy.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.FieldType.IsPrimitive) field.SetValue(copy, Copy(field.GetValue(copy), copied));
        }
    }
}
