using Torvik.Quenbar.Common.BasicInformation;

namespace Torvik.Quenbar.Player.Identity;

public enum RoleToward { Left = 0, Right = 1 }

/// <summary>
/// Shows a chef who moves; one without a figure is a still picture. Facing and shadow may be set before or after the
/// chef has come.
/// </summary>
public sealed class CommonRoleItem : AbstractUIComponent
{
    const string SelectionEffect = "Assets/Game/Effect/Prefab/Effect_renwuxuanze.prefab";
    const float SelectionScale = 50;
    const string Idle = "Idle";

    int _created;
    bool _isActiveShadow = true;
    bool _isFlipX;

    [Child("Show")] readonly Transition _animShow = null!;
    [Child] readonly Graph _graphRole = null!;
    [Child] readonly Graph _graphEffect = null!;
    [Child] readonly Loader _loaderRole = null!;
    [Child] readonly UIObject _imageShadow = null!;

    /// <summary>The chef's movements, or null while there is no chef who moves.</summary>
    public SkeletalAnimator? RoleAnimator { get; private set; }

    public bool IsPause => RoleAnimator?.IsPause() == true;

    /// <summary>When two calls overlap the later one wins.</summary>
    /// <returns>The chef, or null when only its still picture could be shown.</returns>
    public async Task<SceneObject?> CreateRole(int roleId, bool isShowExpansionAnim = false)
    {
        var turn = ++_created;
        RoleAnimator = null;
        _animShow.Stop();
        var address = $"Assets/Game/Role/Prefabs/Role_{roleId}.prefab";
        var role = AssetsManager.CheckAssetExist(address) ? await AssetsManager.Instance.LoadAndInstanceAsync(address) : null;
        if (turn != _created || IsDisposed)
        {
            role?.Destroy();
            return null;
        }
        if (role == null) ShowPicture(roleId);
        else ShowRole(UiToolkitUtils.SetObjectToGraph(role, _graphRole)!, isShowExpansionAnim);
        return role;
    }

    /// <summary>The chef that the player has chosen.</summary>
    public Task<SceneObject?> CreateSelfRole() => CreateRole(GameSave.Current.Get<PlayerProfile>().RoleId);

    void ShowRole(SceneObject role, bool isShowExpansionAnim)
    {
        if (isShowExpansionAnim) _animShow.Play();
        _graphRole.Visible = true;
        _loaderRole.Visible = false;
        _imageShadow.Visible = _isActiveShadow;
        RoleAnimator = role.Find("Puppet")?.Get<SkeletalAnimator>();
        PlayRoleClip(Idle, isLoop: true);
        RoleAnimator?.SetFlipX(_isFlipX);
    }

    void ShowPicture(int roleId)
    {
        if (GameConfig.Current.Get<RoleConfig>().QueryById(roleId) is not { } entry) return;
        _loaderRole.Url = entry.IconUrl;
        _graphRole.Visible = false;
        _loaderRole.Visible = true;
        _imageShadow.Visible = false;
    }

    /// <summary>Rings the chef as the chosen one.</summary>
    public Task<SceneObject?> CreateEffect() => UiToolkitUtils.CreateObjectToGraph(SelectionEffect, _graphEffect, SelectionScale);

    public CommonRoleItem SetRoleToward(RoleToward toward)
    {
        _isFlipX = toward == RoleToward.Right;
        RoleAnimator?.SetFlipX(_isFlipX);
        _loaderRole.Scale = new(_isFlipX ? -1 : 1, _loaderRole.Scale.Y);
        return this;
    }

    public CommonRoleItem SetScale(float scale)
    {
        Scale = new(scale);
        return this;
    }

    public CommonRoleItem SetShadowActiveStatus(bool isActive)
    {
        _isActiveShadow = isActive;
        _imageShadow.Visible = isActive && !_loaderRole.Visible;
        return this;
    }

    public void PlayRoleClip(string clip, bool isLoop, Action? complete = null) => RoleAnimator?.PlaySkeletalClip(clip, isLoop, complete);

    /// <summary>Plays one clip after the other at normal speed.</summary>
    public void PlayRoleClip(string clip, bool isLoop, string nextClip, bool isNextLoop)
    {
        SetTimeScale(1);
        RoleAnimator?.PlaySkeletalClip(clip, isLoop, nextClip, isNextLoop);
    }

    /// <summary>Some chefs are rather angry when they are sad.</summary>
    public string SadClip => HasClip("Sad") ? "Sad" : "Angry";

    public bool HasClip(string clip) => RoleAnimator?.CheckHaveAnim(clip) == true;

    public void SetRoleAlpha(float alpha) => RoleAnimator?.SetSkeletonAlpha(alpha);

    public void FadeRole(float value, float duration) => RoleAnimator?.DoSkeletonAlpha(value, duration);

    public void SetPauseStatue(bool isPause, float normalTimeScale = 1) => SetTimeScale(isPause ? 0 : normalTimeScale);

    public void SetTimeScale(float timeScale) => RoleAnimator?.SetTimeScale(timeScale);
}
