namespace Torvik.Quenbar.ContentBuild;

/// <summary>Everything that the game will find, by the ways in which it asks for it.</summary>
sealed class Addresses(IEnumerable<string> built)
{
    const string Root = "Interface/";
    const string Scheme = "ui://";

    readonly HashSet<string> _known = [.. built.SelectMany(Ways)];

    public bool Has(string address) => _known.Contains(address);

    static IEnumerable<string> Ways(string address)
    {
        yield return address;
        if (address.StartsWith(Root, StringComparison.Ordinal)) yield return Scheme + string.Join('/', address.Split('/')[^2..]);
    }
}

/// <summary>Looks at what is named by its address.</summary>
interface IAddressRule
{
    void Check(Sources sources, Addresses addresses, Report report);
}
