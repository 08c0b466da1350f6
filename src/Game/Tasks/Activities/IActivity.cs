using Torvik.Quenbar.Entity.Abstract;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;
using Torvik.Quenbar.UI.RedPoints;

namespace Torvik.Quenbar.Tasks;

/// <summary>An offer or event that comes and goes.</summary>
public interface IActivity : ISideMenuDisplayable
{
    bool CanAutoOpenWindow();
    void ClearData();
    ActivityStatus GetStatus();
    string GetActivityName();
    int GetLevelRequired();
    void Initialize();

    /// <summary>The content that must have been fetched before it opens.</summary>
    List<string> GetAssetLabels();

    string GetStartTime();
    Output? GetAvatarOutPut();
    Output? GetFrameOutPut();
}

public interface ISideMenuDisplayable
{
    int GetMenuPriority();
    MenuType GetMenuType();
    RedPointEventType GetRedPointEventType();
    bool CanDisplayMenu();
    void OnClick(SideMenuButton button);
}

/// <summary>The bubble beside an activity's button.</summary>
public interface ISideMenuBubble
{
    bool DelayBubbleUpdate { get; }

    /// <summary>Where the count starts when it grows.</summary>
    int BubbleNumber { get; }

    bool BubbleNumberGrowEnabled { get; }
    bool BubbleEnabled { get; }
    string ShowBubbleText { get; }
    string ShowBubbleIconUrl { get; }

    string GetBubbleStyle(string bubbleText);
}

public interface ISideMenuTime
{
    DateTime StartDateTime { get; }
    DateTime EndDateTime { get; }
}

/// <summary>An activity whose button shows what it has gained.</summary>
public interface ISideMenuScore
{
    /// <summary>The item that it collects.</summary>
    int ScoreId { get; }

    /// <summary>Hands out the gain since the last call, once.</summary>
    bool CheckShowGetScore(out int score);

    bool CheckNeedShowGetScore();
}

public interface IActivityServer : IActivity
{
    int GetQueryId();
    bool NeedUpdateData();

    /// <param name="inGameEvent">Null when the server runs none.</param>
    void OnServerDataFetched(InGameEvent? inGameEvent);
}

/// <summary>An activity that shows its score after a win.</summary>
public interface IActivityScore
{
    bool ShowInGameWinWindow { get; }
    int ScoreInGame { get; }
    RewardItem? InGameReward { get; }
}

/// <summary>An activity that shows its score during a level.</summary>
public interface IActivityScoreInLevel
{
    bool ShowScoreInGame { get; }

    void CheckCreateScore(Vector2 place);
}

/// <summary>An activity that keeps nothing in the save.</summary>
public abstract class AbstractActivity : IActivity
{
    public string Name = "";
    public MenuType MenuType;
    public RedPointEventType RedPointEventType;
    public bool AutoOpenWindow = true;
    public int LevelRequired;

    public string GetActivityName() => Name;
    public int GetLevelRequired() => LevelRequired;
    public MenuType GetMenuType() => MenuType;
    public RedPointEventType GetRedPointEventType() => RedPointEventType;
    public int GetMenuPriority() => ActivityConfig.Current.GetSortPriority(Name);
    public bool CanDisplayMenu() => GetStatus() != ActivityStatus.Unavailable;
    public virtual bool CanAutoOpenWindow() => AutoOpenWindow;
    public virtual void ClearData() { }
    public virtual void Initialize() { }
    public virtual List<string> GetAssetLabels() => [];
    public abstract void OnClick(SideMenuButton button);
    public abstract ActivityStatus GetStatus();
    public abstract string GetStartTime();
    public abstract Output? GetAvatarOutPut();
    public abstract Output? GetFrameOutPut();
}
