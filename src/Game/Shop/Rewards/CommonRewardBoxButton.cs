/*
 * Draws a chest whose animation follows the state in the owner's data. SetData loads the chest if
 * needed, then takes over the data and plays the clip; SetClaimedStatus later changes the state in
 * that same object and plays again. Clicks go to the data's ClickAction, and do nothing as long as
 * no data has been taken over.
 */
namespace Torvik.Quenbar.Shop.Rewards;

/// <summary>
/// The numbers are part of the animation clips' names, so they cannot be changed without the clips.
/// </summary>
public enum ChestQuality { Bronze = 1, Silver = 2, Gold = 3, Diamond = 4 }

public enum BoxButtonState { Idle = 0, WaitClaim = 1, Claimed = 2 }

public sealed class RewardBoxButtonData
{
    /// <summary>Carried for the owner, like <see cref="Stage"/>.</summary>
    public List<RewardItem>? Rewards;

    public ChestQuality ChestQuality = ChestQuality.Bronze;
    public BoxButtonState BoxButtonState;
    public float BoxScale = 0.5f;

    /// <summary>Lifts the chest, in units of the interface.</summary>
    public float FixPosY;

    public string TextValue = "";
    public int Stage;
    public Action<CommonRewardBoxButton>? ClickAction;
}

/// <summary>A treasure chest with a caption. It rests, hops or stands open; its owner decides what a click does.</summary>
public sealed class CommonRewardBoxButton : Button
{
    const string Chest = "Assets/Game/Common/Prefabs/PropTreasureChest.prefab";

    [Child] readonly Graph _graphBox = null!;
    [Child] readonly Text _textValue = null!;

    SceneObject? _chest;

    public RewardBoxButtonData? BoxData { get; private set; }

    protected override void OnConstruct()
    {
        base.OnConstruct();
        Click.Add(() => BoxData?.ClickAction?.Invoke(this));
    }

    /// <summary>
    /// Once there is a chest it is kept; if loading gave none, the next call tries again.
    /// </summary>
    public async Task Initialize() => _chest ??= await UiToolkitUtils.CreateObjectToGraph(Chest, _graphBox, 1);

    public void SetData(RewardBoxButtonData data) => Start(async () =>
    {
        await Initialize();
        // Without a chest the former data, text and touch state stay as they were.
        if (_chest == null) return;
        BoxData = data;
        _textValue.Value = data.TextValue;
        Touchable = data.BoxButtonState != BoxButtonState.Claimed;
        _chest.Scale = new(data.BoxScale);
        _chest.Position = new(0, data.FixPosY, 0);
        PlayBoxAnimation();
    });

    public void SetClaimedStatus()
    {
        // Writes into the object that the owner passed to SetData, so the owner sees the new state
        // too.
        BoxData?.BoxButtonState = BoxButtonState.Claimed;
        Touchable = false;
        PlayBoxAnimation();
    }

    public void PlayBoxAnimation()
    {
        if (BoxData is not { } data) return;
        var state = data.BoxButtonState switch
        {
            BoxButtonState.WaitClaim => "jump",
            BoxButtonState.Claimed => "opened",
            _ => "idle",
        };
        // A gold chest that waits to be claimed plays "box3_jump". With no chest or no animator in
        // it, nothing is played.
        _chest?.GetInChildren<SkeletalAnimator>()?.PlaySkeletalClip($"box{(int)data.ChestQuality}_{state}", isLoop: true);
    }
}
