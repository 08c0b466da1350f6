namespace Torvik.Quenbar.Tasks;

public enum RankType { Global, Teams }

/// <summary>The leaderboards as the server last sent them. None is asked for yet.</summary>
public sealed class RankProfile : PersistentScriptableObject
{
    public void RequestRankData(RankType rankType) { }
}
