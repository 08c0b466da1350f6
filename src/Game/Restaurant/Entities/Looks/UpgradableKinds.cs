using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>A figure with the clips "idle" and "work" for each stage.</summary>
public sealed class UpgradableEntityAnimation : UpgradableEntity, IPlaysClips
{
    ClipAnimation Clips => field ??= Object.GetInChildren<ClipAnimation>(evenInactive: true) ?? Object.Add<ClipAnimation>();

    public override void ShowUpgradeAnimation() => ShowUpgradeAnimation(Clips.Object);

    public override void PlayUsingAnimation() => Clips.PlayAnimation($"work{GraphLevel}", isLoop: false, InitGraph);

    public void ListClips(ClipList clips) =>
        clips.Add(Object.GetInChildren<Figure>(evenInactive: true), $"idle{clips.StageOf(LinkedId)}", $"work{clips.StageOf(LinkedId)}");

    protected override void InitGraph() => Clips.PlayAnimation($"idle{GraphLevel}", isLoop: true);
}

/// <summary>One renderer for each stage.</summary>
public sealed class UpgradableEntityRendererEnabled : UpgradableEntity
{
    public List<SceneRenderer> Renderers = [];

    public override void ShowUpgradeAnimation() { }

    protected override void PlayUnLockEffect() { }

    protected override void InitGraph()
    {
        for (var i = 0; i < Renderers.Count; i++) Renderers[i].IsEnabled = i + 1 == GraphLevel;
    }
}

/// <summary>Which stages end the name of a clip.</summary>
public enum AnimationType { CtrByIngredient = 0, CtrByDevice = 1, CtrByIngredientAndDevice = 2, None = 3 }

/// <summary>A figure that idles in the look of its stage and works, with a sound, when it is used.</summary>
public sealed class UpgradableEntityPuppet : UpgradableEntity, IPlaysClips
{
    public AnimationType AnimType;
    public SkeletalAnimator Render = null!;

    /// <summary>It works at the speed of cooking, and not at all where everything is done at once.</summary>
    public bool CanFlashWork;

    public bool IgnoreIdleLevel;
    public bool IgnoreWorkLevel;
    public SoundEffect SoundEffect = SoundEffect.None;

    AudioPlayer? _audio;

    string Suffix => GetAnimationNameSuffix(GraphLevel, Stage.Of(DeviceId));

    public override void ShowUpgradeAnimation() => ShowUpgradeAnimation(Render.Object);

    public override void PlayUsingAnimation()
    {
        if (CanFlashWork && TableMotion.IsFlashWork) return;
        PlaySound();
        Render.SetTimeScale(CanFlashWork ? TableMotion.FlowRate : 1);
        Render.PlaySkeletalClip(IgnoreWorkLevel ? "work" : "work" + Suffix, isLoop: false, IdleClip(Suffix), isNextLoop: true, () =>
        {
            StopSound();
            Render.SetTimeScale(1);
        });
    }

    public void PlayReadyAnimation(string suffix) => Render.PlaySkeletalClip("ready", isLoop: false);

    public void PlayIdleAnimation(string suffix) => Render.PlaySkeletalClip("idle", isLoop: true);

    public void PlayWorkAnimation(string suffix) => Render.PlaySkeletalClip($"work{suffix}", isLoop: false);

    public void PlayDoneAnimation(string suffix) => Render.PlaySkeletalClip("done", isLoop: true);

    /// <summary>Whether it ever works is up to the template's calls, so only the idle clip is certain.</summary>
    public void ListClips(ClipList clips) =>
        clips.Add(Render, IdleClip(GetAnimationNameSuffix(clips.StageOf(LinkedId), clips.StageOf(DeviceId))));

    protected override void InitGraph() => Render.PlaySkeletalClip(IdleClip(Suffix), isLoop: true);

    protected override void PlaySound()
    {
        StopSound();
        _audio = SEManager.Instance.Play(SoundEffect);
    }

    void StopSound()
    {
        SEManager.Instance.Stop(SoundEffect, _audio, isNeedFade: true);
        _audio = null;
    }

    string IdleClip(string suffix) => IgnoreIdleLevel ? "idle" : "idle" + suffix;

    string GetAnimationNameSuffix(int own, int device) => AnimType switch
    {
        AnimationType.CtrByIngredient => $"{own}",
        AnimationType.CtrByDevice => $"{device}",
        AnimationType.CtrByIngredientAndDevice => $"{own}_{device}",
        _ => "",
    };
}

/// <summary>Stands where something will be once it is unlocked or upgraded, and wobbles when it is tapped.</summary>
public sealed class UpgradableEntityLocked : SceneComponent, ITapResponder, IPlaysClips
{
    public int LinkedId;

    /// <summary>It goes as soon as the item is in the kitchen.</summary>
    public bool IgnoreLv;

    /// <summary>Else it goes at this upgrade level.</summary>
    public int Level;

    public SkeletalAnimator? TapAnimation;

    bool _isWorking;

    protected override void OnCreate() => Listen<LevelEventDefine.WorkTablePrepared>(_ => UpdateEntity());

    public void UpdateEntity()
    {
        var level = LevelManager.Instance!;
        Object.IsActive = IgnoreLv ? !level.CheckEntityActivity(LinkedId) : level.GetEntityLevel(LinkedId) < Level;
    }

    public bool OnSingleTapped()
    {
        if (_isWorking) return false;
        Start(PlayTapAnimation);
        return true;
    }

    public bool OnDoubleTapped() => OnSingleTapped();

    public void ListClips(ClipList clips) => clips.Add(TapAnimation, "work");

    async Task PlayTapAnimation()
    {
        _isWorking = true;
        if (TapAnimation != null) await TapAnimation.PlayAsync("work");
        _isWorking = false;
    }
}
