using Torvik.Quenbar.Player.Unlock;
using Torvik.Quenbar.Protocol;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>Collects diamonds with each level won, for some days of every week. A new week's bank starts empty.</summary>
public sealed class PiggyBankProfile() : BaseActivity(InGameEventNames.PIGGY_BANK), ISideMenuTime, ISideMenuScore
{
    public int CurrentDiamondCount;

    /// <summary>What its window has last shown.</summary>
    public int LastDiamondCount;

    /// <summary>What it held before the last win.</summary>
    public int LastDiamondCountInGameWin;

    /// <summary>What the side menu has not shown yet.</summary>
    [Saved] int _addScore;

    /// <summary>A full bank calls attention to itself once for each start of the game.</summary>
    bool _popTag = true;

    public static PiggyBankProfile Current => GameSave.Current.Get<PiggyBankProfile>();

    static List<PiggyBankProduct> Products => GameConfig.Current.Get<PiggyBankConfig>().Products;

    public override bool BubbleEnabled => true;

    public override bool DelayBubbleUpdate => true;

    public override bool BubbleNumberGrowEnabled => _addScore != 0;

    public override string ShowBubbleText => IsFull() && _addScore == 0 ? "Full" : $"{CurrentDiamondCount}";

    public override string ShowBubbleIconUrl => IsFull() ? "" : base.ShowBubbleIconUrl;

    public override ActivityStatus GetStatus() =>
        EntryUnlockHelper.IsEntryUnlock(SharedConsts.LuckyBoxSystemId) && CheckInActivityTime()
            ? ActivityStatus.IsActive
            : ActivityStatus.Unavailable;

    public bool IsActive() => GetStatus() == ActivityStatus.IsActive;

    /// <summary>Also begins a new week. All dates go by the server's clock, so that no time zone sees another Monday.</summary>
    public bool CheckInActivityTime()
    {
        if (ActivityConfig.Current.GetActivityEntry(ActivityName) is not { } row) return false;
        var now = TimeKit.GetServerTimeUtc();
        var monday = now.Date.AddDays(-ReMapWeekDay((int)now.DayOfWeek));
        var start = monday.AddDays(ReMapWeekDay(row.StartDate.FirstOrDefault())).AddHours(row.GetStartTimeToHour());
        var end = start.AddHours(row.TimeLength);
        if (now < start || now >= end) return false;

        if (now < StartDateTime || now >= EndDateTime) ClearData();
        SetBaseData(start, end);
        return true;
    }

    /// <summary>Days since Monday, for a day that counts Sunday as 0 or as 7.</summary>
    static int ReMapWeekDay(int day) => day == 0 ? 6 : day - 1;

    void SetBaseData(DateTime start, DateTime end)
    {
        if (StartDateTime == start && EndDateTime == end) return;
        StartTime = start.ToUnifiedString();
        EndTime = end.ToUnifiedString();
        SaveToCache();
    }

    public override void ClearData()
    {
        base.ClearData();
        ResetPiggyBankData();
    }

    public void ResetPiggyBankData()
    {
        CurrentDiamondCount = 0;
        LastDiamondCount = 0;
        LastScore = 0;
        _addScore = 0;
        SaveToCache();
    }

    /// <summary>-1 for a win that brings nothing.</summary>
    public static int GetGoldByDiff(int diff, int star) => (diff, star) switch
    {
        (_, < 1 or > 3) => -1,
        (0, _) => 5 * star + 20,
        (1, _) => 10 * star + 40,
        (2, _) => 10 * star + 55,
        _ => -1,
    };

    public void SetCurrentDiamondCountByDiff(int diff, int star)
    {
        var gain = GetGoldByDiff(diff, star);
        if (IsFull() || gain < 1) return;
        LastScore = CurrentDiamondCount;
        _addScore += gain;
        SetCurrentDiamond(Math.Min(CurrentDiamondCount + gain, GetMaxStageDiamondCount()));
    }

    public void SetCurrentDiamond(int count)
    {
        CurrentDiamondCount = count;
        SaveToCache();
    }

    public void SetLastDiamond()
    {
        LastDiamondCount = CurrentDiamondCount;
        SaveToCache();
    }

    /// <summary>Empties the bank and pays what it held, in one step. Null while it holds too little.</summary>
    public RewardItem? Break()
    {
        if (!CheckIsCanBuy()) return null;
        var diamonds = new RewardItem(SharedConsts.GemId, CurrentDiamondCount);
        ResetPiggyBankData();
        RewardHelperNew.OnRewardNotDisplay([diamonds], nameof(PiggyBankWindow));
        return diamonds;
    }

    /// <summary>0, then what each stage requires.</summary>
    public List<int> GetStageDiamondList() => [0, .. Products.Select(stage => stage.Requirement)];

    public List<string> GetStageProductIdList() => Products.ConvertAll(stage => stage.ProductId);

    public int GetMaxStageDiamondCount() => Products[^1].Requirement;

    public bool IsFull() => CurrentDiamondCount >= GetMaxStageDiamondCount();

    public bool LastIsFull() => LastDiamondCountInGameWin >= GetMaxStageDiamondCount();

    public bool IsEmpty() => CurrentDiamondCount < 1;

    public bool CheckIsCanBuy() => CurrentDiamondCount >= Products[0].Requirement;

    /// <summary>Counts from 1; the first stage is had from the beginning.</summary>
    public int GetCurStageByScore(int score) => Math.Max(1, Products.FindLastIndex(stage => stage.Requirement <= score) + 1);

    public string GetProductId() => (Products.Find(stage => stage.Requirement > CurrentDiamondCount) ?? Products[^1]).ProductId;

    public bool CheckIsPopPiggyBank()
    {
        if (!IsAssetExists() || !IsActive()) return false;
        if (!IsFull() || !_popTag) return GetCurStageByScore(CurrentDiamondCount) > GetCurStageByScore(LastDiamondCount);
        _popTag = false;
        return true;
    }

    public bool CheckShowGetScore(out int score)
    {
        score = _addScore;
        if (score == 0) return false;
        _addScore = 0;
        SaveToCache();
        return true;
    }

    public bool CheckNeedShowGetScore() => _addScore > 0;
}
