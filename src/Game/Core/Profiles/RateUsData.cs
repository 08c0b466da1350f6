/*
 * Decides whether the player may be asked for a rating, from two switches that hold for all
 * occasions and one record for each occasion. Changes go through Info, which adds a missing
 * record, while questions go through Find and add nothing. Nothing is saved here;
 * PlayerBehaviorProfile does that after its changes.
 */
using Torvik.Quenbar.RateUs;

namespace Torvik.Quenbar.Common.BaseInfo;

/// <summary>Whether and when the game asks the player to rate it.</summary>
public sealed class RateUsData
{
    public bool IsRateUs;

    public bool NotPromptAgain;

    public List<RateUsSaveInfo> RateUsSaveInfoList = [];

    public void SetRateUs(bool state) => IsRateUs = state;

    /// <summary>Counts one win.</summary>
    public void SetWinTimes(RateType type) => Info(type).WinTimes++;

    public void ClearWinTimes() => RateUsSaveInfoList.ForEach(info => info.WinTimes = 0);

    public int GetWinTimes(RateType type) => Find(type)?.WinTimes ?? 0;

    /// <summary>The question of this occasion was shown.</summary>
    public bool GetOpenRateUsTag(RateType type) => Find(type)?.IsOpened ?? false;

    public void SetOpened(RateType type) => Info(type).IsOpened = true;

    /// <summary>Wins before the game asks.</summary>
    public static int GetTargetTimes(RateType type) => type == RateType.BonusPass ? 0 : 3;

    /// <summary>
    /// All four conditions must hold. BonusPass needs 0 wins, so it may be asked about even without
    /// a record.
    /// </summary>
    public bool CanAsk(RateType type) =>
        !NotPromptAgain && !IsRateUs && !GetOpenRateUsTag(type) && GetWinTimes(type) >= GetTargetTimes(type);

    /// <summary>
    /// Takes the first occasion in enum order that may be asked about. On false, rateType is only
    /// the default, which equals BonusPass, so look at the result first.
    /// </summary>
    public bool CheckAutoOpenRateUs(out RateType rateType)
    {
        foreach (var type in Enum.GetValues<RateType>())
        {
            rateType = type;
            if (CanAsk(type)) return true;
        }
        rateType = default;
        return false;
    }

    RateUsSaveInfo? Find(RateType type) => RateUsSaveInfoList.Find(info => info.OpenRateType == type);

    RateUsSaveInfo Info(RateType type)
    {
        if (Find(type) is { } known) return known;
        var info = new RateUsSaveInfo { OpenRateType = type };
        RateUsSaveInfoList.Add(info);
        return info;
    }
}

public sealed class RateUsSaveInfo
{
    public bool IsOpened;

    public RateType OpenRateType;

    public int WinTimes;
}
