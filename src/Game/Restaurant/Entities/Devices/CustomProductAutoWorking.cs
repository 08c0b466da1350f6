using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A device that fills all its places by itself whenever the last of them was emptied, and shows how many are left.</summary>
public sealed class CustomProductAutoWorking : SceneComponent, IPlaysClips
{
    /// <summary>Seconds of the work clip as it is authored.</summary>
    const float ClipTime = 7;

    /// <summary>The second of that clip at which the basket comes up.</summary>
    const float UpAt = 5.5f;

    /// <summary>The item whose stage is the second number in the names of clips.</summary>
    public int GraphLId;

    /// <summary>The device whose stage is the first number, and whose first cook time sets the speed.</summary>
    public int CookTimeId;

    public ContainerGroup ContainerGroup = null!;
    public SkeletalAnimator SkeletalAnimator = null!;

    bool _isWorking;
    Tween? _rise;

    /// <summary>Of the work clip, at the normal speed of cooking.</summary>
    float _speed = 1;

    string Suffix => $"{Stage.Of(CookTimeId)}_{Stage.Of(GraphLId)}";

    protected override void OnEnable()
    {
        Listen<LevelEventDefine.WorkTableStartPrepare>(_ => Initialize());
        Listen<LevelEventDefine.WorkTableStartWork>(_ => StartWork());
        Listen<LevelEventDefine.CookerTimerFlowRateChanged>(message =>
        {
            if (message.PlayerType != PlayerType.Player || !_isWorking) return;
            SkeletalAnimator.SetTimeScale(_speed * message.FlowRate);
            _rise?.TimeScale = message.FlowRate;
        });
    }

    protected override void OnDisable() => StopListening();

    public void Initialize() => SkeletalAnimator.PlaySkeletalClip($"idle{Suffix}", isLoop: true);

    public void StartWork()
    {
        if (ContainerGroup.IsEmpty) OnWork();
    }

    public void OnWork()
    {
        SetWorking(true);
        ContainerGroup.OnServed(ContainerGroup.Source!, serveAll: true);
        if (TableMotion.IsFlashWork) { FlashWork(); return; }
        var firstCookTime = GameConfig.Current.Get<DeviceConfig>().GetCookTime(CookTimeId)![0];
        _speed = ContainerGroup.CookingAnimationTimeScale * ClipTime / firstCookTime;
        SEManager.Instance.Play(SoundEffect.CrabPotDown);
        _rise = Tween.Wait(UpAt / _speed, () => SEManager.Instance.Play(SoundEffect.CrabPotUp)).WithDevice(this);
        _rise.TimeScale = TableMotion.FlowRate;
        SkeletalAnimator.PlaySkeletalClip($"work{Suffix}", isLoop: false, _speed * TableMotion.FlowRate, ShowDone);
    }

    public void FlashWork() => ShowDone();

    /// <summary>For the places' DiscardResponse: one product is gone.</summary>
    public void CheckAnimationState()
    {
        if (ContainerGroup.IsEmpty) StartWork();
        else ShowDone();
    }

    public void ListClips(ClipList clips)
    {
        var suffix = $"{clips.StageOf(CookTimeId)}_{clips.StageOf(GraphLId)}";
        clips.Add(SkeletalAnimator, $"idle{suffix}", $"work{suffix}");
        var portions = clips.PortionsOf(ContainerGroup.LinkedIdForCookerNum);
        for (var count = 1; count <= portions; count++) clips.Add(SkeletalAnimator, $"done{suffix}_{count}");
    }

    void ShowDone()
    {
        var speed = ContainerGroup.GetProductHolder()?.ProductCooking?.NormalTimeScale ?? 1;
        SkeletalAnimator.PlaySkeletalClip($"done{Suffix}_{ContainerGroup.ProductContainerHolderCount}", isLoop: true, speed);
        SetWorking(false);
    }

    void SetWorking(bool isWorking)
    {
        _isWorking = isWorking;
        Object.Get<TapArea>()?.IsEnabled = !isWorking;
    }
}
