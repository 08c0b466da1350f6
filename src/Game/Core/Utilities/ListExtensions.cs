using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Torvik.Quenbar.Common.Utilities;

public static class ListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? list) => list is not { Count: > 0 };

    /// <summary>Despite its name true when the list can be read at the index; its callers rely on that.</summary>
    public static bool IsInvalidIndex<T>([NotNullWhen(true)] this IReadOnlyCollection<T>? list, int index) =>
        list != null && index >= 0 && index < list.Count;

    /// <summary>Whether every element of the target occurs in the list, however often.</summary>
    public static bool IsContainsAll<T>(this IEnumerable<T> list, IEnumerable<T> target) => !target.Except(list).Any();

    /// <summary>Whether each element of the second list has one of its own in the first.</summary>
    public static bool IsTrueContainsAll<T>(this IEnumerable<T> listA, IEnumerable<T> listB)
    {
        var left = listA.ToList();
        return listB.All(left.Remove);
    }

    /// <summary>Whether both hold the same elements equally often, in whatever order. No list is an empty one.</summary>
    public static bool SameAs<T>(this IReadOnlyCollection<T>? theList, IReadOnlyCollection<T>? anotherList) =>
        (theList?.Count ?? 0) == (anotherList?.Count ?? 0)
            && (theList == null || anotherList == null || anotherList.IsTrueContainsAll(theList));

    /// <summary>Compares numbers with their decimal texts.</summary>
    public static bool SameAs(this IReadOnlyCollection<int>? theList, IReadOnlyCollection<string>? anotherList) =>
        theList?.Select(number => number.ToString(CultureInfo.InvariantCulture)).ToList().SameAs(anotherList)
            ?? anotherList.IsNullOrEmpty();
}
