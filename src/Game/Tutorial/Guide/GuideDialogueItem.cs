/*
 * Shows one guide line with its speaker and moves the speaker in and out; the item with the
 * full-size figure derives from it. Initialize stores side, text and clip, then ShowRole swaps the
 * figure if the name has changed. ShowEnterAnimation comes after that, for BeginToSpeak uses the
 * animator and clip set there and makes the item visible. The guide id is read from GuideManager
 * at each use, so the manager must already stand at this step.
 */
using System.Globalization;
using Torvik.Quenbar.Common.BasicInformation;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Tutorial;

/// <summary>A line of a guide, beside its speaker's face in a round frame. The speaker stays loaded from step to step.</summary>
public class GuideDialogueItem : UIComponent
{
    protected const string RoleFolder = "Assets/Game/Guide/Prefabs/Role/";

    /// <summary>
    /// The last speaker loaded, written by LoadRole alone; a step with an empty name leaves it as
    /// it is.
    /// </summary>
    string _lastRoleName = "";

    /// <summary>
    /// The side at the last load. The leave animation needs it, because RolePosType already holds
    /// the new step's side by then.
    /// </summary>
    protected RolePosType LastRolePosType { get; private set; }

    protected SkeletalAnimator? RoleAnimator { get; private set; }

    protected Text TextDialogue { get; private set; } = null!;

    protected Graph GraphRole { get; private set; } = null!;

    protected RolePosType RolePosType { get; private set; }

    /// <summary>This step has another speaker than the one before.</summary>
    protected bool ChangedRole { get; private set; }

    protected string AnimationName { get; private set; } = "";

    protected static int GuideId => GuideManager.Instance.CurGuideId;

    protected override void OnConstruct()
    {
        TextDialogue = Child<Text>("TextDialogue")!;
        GraphRole = Child<Graph>("GraphRole") ?? Child<Graph>("CompFrame/GraphRole")!;
    }

    public virtual Task Initialize(RolePosType rolePos, string roleName, string text, string animationName, bool maskStatus)
    {
        RolePosType = rolePos;
        TextDialogue.Value = GetDialogueText(text);
        AnimationName = animationName.Length == 0 ? "idle" : animationName;
        return ShowRole(roleName);
    }

    /// <summary>
    /// In these three steps the text is a format string that takes the player's name. Other texts
    /// skip string.Format, which would throw on a stray brace.
    /// </summary>
    static string GetDialogueText(string text) => GuideId is GuideIds.MeetBoss or GuideIds.BeatBoss or GuideIds.FirstTrophies
        ? string.Format(CultureInfo.InvariantCulture, text, GameSave.Current.Get<PlayerProfile>().PlayerName)
        : text;

    protected virtual async Task ShowRole(string roleName)
    {
        ChangedRole = roleName != _lastRoleName;
        if (_lastRoleName.Length == 0) GraphRole.Visible = roleName.Length > 0;
        // The old figure must be gone before LoadRole overwrites LastRolePosType and fills the
        // same graph, and before the controller turns to the new side. The first speaker has
        // nobody to send away.
        if (ChangedRole && _lastRoleName.Length > 0) await ShowLeaveAnimation();
        if (ChangedRole && roleName.Length > 0) await LoadRole(roleName);
        Controller("RolePosType")!.Page = RolePosType.ToString();
    }

    async Task LoadRole(string roleName)
    {
        _lastRoleName = roleName;
        LastRolePosType = RolePosType;
        var role = await UiToolkitUtils.CreateObjectToGraph(GetRolePath(roleName), GraphRole);
        GraphRole.Visible = role != null;
        RoleAnimator = role?.Find("Spine")?.Get<SkeletalAnimator>() ?? RoleAnimator;
        RoleAnimator?.SetFlipX(RolePosType == RolePosType.Right);
    }

    protected virtual string GetRolePath(string roleName) => $"{RoleFolder}RoundFrame_{roleName}.prefab";

    public virtual Task ShowEnterAnimation() => BeginToSpeak() ? Transition($"{RolePosType}Enter")!.PlayAsync() : Task.CompletedTask;

    /// <returns>False without a speaker.</returns>
    protected bool BeginToSpeak()
    {
        if (RoleAnimator == null) return false;
        Visible = true;
        RoleAnimator.PlaySkeletalClip(AnimationName, isLoop: true);
        SEManager.Instance.Play(SoundEffect.GuideTalkBubbleOpen);
        return true;
    }

    public virtual Task ShowLeaveAnimation()
    {
        // The entrance of the old side runs backwards, and the task ends once it has stopped
        // playing.
        var enter = Transition($"{LastRolePosType}Enter")!;
        enter.PlayReverse();
        return Clock.Game.Until(() => !enter.IsPlaying, this);
    }

    /// <summary>What has to happen before the step is over.</summary>
    public virtual Task CheckLeaveAction() => Task.CompletedTask;
}
