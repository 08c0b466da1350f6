namespace Torvik.Quenbar.Tasks;

/// <summary>The number of rewards that wait in an activity. No activity counts any yet, so it stays hidden.</summary>
public sealed class ClaimableRewardCountTips : UIComponent
{
    [Child] readonly Text _textClaimableRewardCount = null!;

    public IActivity? Activity { get; private set; }

    public static ClaimableRewardCountTips CreateTips(IActivity data)
    {
        var tips = (ClaimableRewardCountTips)Game.Current.Packages.Create("MainMapPackage", "CompClaimableRewardCount")!;
        tips.SetData(data);
        return tips;
    }

    public void SetData(IActivity data) => Activity = data;

    public int GetClaimableRewardCount() => 0;

    public void RefreshUI()
    {
        _textClaimableRewardCount.Value = $"{GetClaimableRewardCount()}";
        Visible = GetClaimableRewardCount() > 0;
    }
}
