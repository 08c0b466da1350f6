namespace Torvik.Quenbar.Team.UI;

/// <summary>What a list of the team's screens says while it has no rows.</summary>
public static class ListStates
{
    /// <param name="emptyKey">Said when the server has answered that there is nothing.</param>
    public static void ShowRows(this ListState state, int rows, string emptyKey, bool hasFailed = false)
    {
        state.Child<Text>("empty")!.Value = Game.Current.Localise(hasFailed ? "TEAM_LIST_FAILED" : emptyKey);
        state.Child<Loader>("picture")!.Url = hasFailed ? "ui://Kit/icon-refresh" : "ui://Kit/icon-team";
        state.ShowCount(rows);
    }

    /// <summary>Says nothing, while the list is fetched.</summary>
    public static void Hush(this ListState state) => state.ShowCount(1);
}
