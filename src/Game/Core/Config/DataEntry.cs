namespace Torvik.Quenbar.Common.DataConfiguration;

/// <summary>One row of a table.</summary>
public class DataEntry
{
    /// <summary>Unique over all tables; its first two digits tell the table.</summary>
    public int Id;
}
