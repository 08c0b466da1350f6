/*
 * Fills the slots of a spin wheel with rewards, runs its lights and turns it by a given angle.
 * Initialize hands one entry to each slot and starts the loading of the lights once; the lights
 * join a shared list as they arrive, so the idle and work clips reach only those already loaded.
 * The wheel picks no prize: the caller passes the angle to PlayLotteryDrawAnimation and can find a
 * slot's icon through the entry's Pos.
 */
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Tasks;

/// <summary>A wheel with its slots, clockwise from the pointer, and its lights.</summary>
public abstract class LuckySpinWheel : UIComponent
{
    const string RewardItemNamePrefix = "CompRewardItem";
    const string LightRing = "Assets/Game/Shop/Prefabs/LuckySpinLight.prefab";
    const int FullTurns = 3;

    [Child] readonly UIComponent _compRewardContent = null!;
    [Child] readonly Graph _graphLightNode = null!;
    [Child] readonly Transition _rattle = null!;

    readonly List<SkeletalAnimator> _lights = [];
    bool _hasLights;

    /// <summary>The rows that it shows.</summary>
    public IReadOnlyList<LuckySpinEntry> Entrys { get; private set; } = [];

    /// <summary>
    /// Searched anew at each enumeration. Child order decides which entry a slot gets, and a child
    /// whose name matches but is no LuckySpinRewardItem makes the cast throw.
    /// </summary>
    public IEnumerable<LuckySpinRewardItem> Slots =>
        _compRewardContent.Children.Where(child => child.Name.Contains(RewardItemNamePrefix)).Cast<LuckySpinRewardItem>();

    public void Initialize(List<LuckySpinEntry> entrys)
    {
        var slots = Slots.ToList();
        // With too few rows Entrys keeps its former value, empty at first, and Zip fills only as
        // many slots as that has; surplus rows are cut off.
        if (entrys.Count < slots.Count) Log.Error("【LuckySpin】 转盘奖励数量不足");
        else Entrys = entrys[..slots.Count];
        foreach (var (slot, entry) in slots.Zip(Entrys)) slot.Initialize(entry);
        if (!_hasLights) Start(LoadLights);
        _hasLights = true;
    }

    protected virtual Task LoadLights() => AddLight(LightRing, _graphLightNode);

    protected async Task AddLight(string path, Graph holder)
    {
        if ((await UiToolkitUtils.CreateObjectToGraph(path, holder))?.GetInChildren<SkeletalAnimator>() is { } light) _lights.Add(light);
        // Starts the clip on the whole list, not just on the new light.
        PlayLightIdle();
    }

    public void PlayLightIdle() => _lights.ForEach(light => light.PlaySkeletalClip("idle", isLoop: true));

    public void PlayLightWork() =>
        _lights.ForEach(light => light.PlaySkeletalClip("work", isLoop: false, () => light.PlaySkeletalClip("idle", isLoop: true)));

    public int GetCurRewardContentRotation() => (int)MathF.Round(_compRewardContent.Rotation);

    /// <summary>
    /// First throws when no slot holds the entry's Pos, so Initialize must have run with that
    /// entry.
    /// </summary>
    public Loader GetRewardItemLoader(LuckySpinEntry entry) => Slots.First(slot => slot.Pos == entry.Pos).LoaderIcon;

    /// <summary>Ends when the wheel stands.</summary>
    public async Task PlayLotteryDrawAnimation(int curRotation, float targetAngle, float duration)
    {
        var sound = SEManager.Instance.Play(SoundEffect.LuckySpin_Wheel, isLoop: true);
        _rattle.Play();
        try
        {
            // targetAngle counts from curRotation, not from zero: from 90 with a target of 45 the
            // wheel runs to 90 + 1080 + 45 = 1215.
            var end = curRotation + FullTurns * 360 + targetAngle;
            await Tween.Value(curRotation, end, duration, now => _compRewardContent.Rotation = now).SetEase(Ease.QuadOut).SetTarget(this);
        }
        finally
        {
            // The looping sound must stop even if the tween throws; the reward sound below is
            // reached only after a completed turn.
            SEManager.Instance.Stop(SoundEffect.LuckySpin_Wheel, sound, isNeedFade: true);
        }
        SEManager.Instance.Play(SoundEffect.LuckySpin_Reward);
    }
}

public sealed class LuckySpinGeneralWheel : LuckySpinWheel;

/// <summary>It has a second layer of light, behind it.</summary>
public sealed class LuckySpinSuperWheel : LuckySpinWheel
{
    const string BackLight = "Assets/Game/Shop/Prefabs/LuckySpinLightDi.prefab";

    [Child] readonly Graph _graphDiLightNode = null!;

    protected override async Task LoadLights()
    {
        await AddLight(BackLight, _graphDiLightNode);
        await base.LoadLights();
    }
}

/// <summary>One slot of a wheel.</summary>
public sealed class LuckySpinRewardItem : UIComponent
{
    [Child] readonly Loader _loaderIcon = null!;
    [Child] readonly Text _textAmount = null!;

    public Loader LoaderIcon => _loaderIcon;

    public int Pos { get; private set; }

    public void Initialize(LuckySpinEntry entry)
    {
        var reward = entry.Reward;
        Pos = entry.Pos;
        _textAmount.Value = $"{reward.Amount}";
        // Coins and gems have icons in this package; for other rewards RewardItem supplies the
        // picture.
        _loaderIcon.Url = reward.Id is SharedConsts.CoinId or SharedConsts.GemId
            ? $"ui://LuckySpinPackage/icon_{reward.Id}"
            : new RewardItem(reward.Id, reward.Amount).ImageUrl;
    }
}
