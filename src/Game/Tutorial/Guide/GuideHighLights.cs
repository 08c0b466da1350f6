namespace Torvik.Quenbar.Tutorial;

/// <summary>
/// Makes the targets of a step stand out of the dark: a thing of the kitchen by a framed hole, a part of the interface by
/// showing it above the mask. One hand points at them.
/// </summary>
sealed class GuideHighLights(UIComponent content, Graph holes, UIComponent root, Graph hand)
{
    const string Hand = "Assets/Game/Guide/Prefabs/HandAni.prefab";
    const float FrameAlpha = 0.7f;

    /// <summary>The frame's glow reaches this far over the hole's edge.</summary>
    const float FrameMargin = 14;

    /// <summary>The hand lies this far to the right of its fingertip; nearer to the edge it comes from the left.</summary>
    const float HandReach = 160;

    /// <summary>Seconds that a window or a page may need to bring a target.</summary>
    const float LongestWait = 2;

    readonly List<HighLightMaskData> _highLightMasksData = [];
    readonly List<(HighLightMaskData Target, Loader Frame)> _frames = [];
    readonly List<UIObject> _unpaused = [];
    readonly List<ScrollPane> _held = [];
    SkeletalAnimator? _handAnimator;
    HighLightMaskData? _pointedAt;

    public IReadOnlyList<HighLightMaskData> Targets => _highLightMasksData;

    public HighLightMaskData? ClickTarget => _highLightMasksData.Find(static target => target.HighLight.TriggerClick);

    public async Task InitHand()
    {
        _handAnimator = (await UiToolkitUtils.CreateObjectToGraph(Hand, hand))?.Get<SkeletalAnimator>();
        hand.Touchable = false;
        Clear();
    }

    /// <summary>The tap that ended the step before may have opened the window in which this step's targets lie.</summary>
    public Task WaitForTargets(GuideEntry step)
    {
        var end = Clock.Game.Now + LongestWait;
        return Clock.Game.Until(() => Clock.Game.Now > end || step.HighLights.TrueForAll(HasCome), content);

        static bool HasCome(GuideHighLight light) => light.GUIType == GUIType.Other
            || light.TargetPath.Length == 0
            || GuideTargets.GetObjectByUrl(light.TargetPath) is { IsShownInTree: true };
    }

    /// <param name="given">What the trigger has handed over; it stands for the first empty path.</param>
    public void Show(GuideEntry step, object? given)
    {
        foreach (var light in step.HighLights)
        {
            if (light.TargetPath.Length > 0) AddByPath(light);
            else
            {
                var thing = given as SceneObject ?? (given as SceneComponent)?.Object;
                if (thing != null || given is UIObject) _highLightMasksData.Add(new(light, given as UIObject, thing));
                given = null;
            }
        }
        foreach (var target in _highLightMasksData)
        {
            if (target.Obj == null) AddFrame(target);
            else Lift(target.Obj, target.HighLight.TriggerClick && step.ActionType == GuideActionType.ClickUIButton);
        }
        _pointedAt = _highLightMasksData.FindLast(static target => target.HighLight.HandType != HandType.None);
        if (_pointedAt != null) _handAnimator?.PlaySkeletalClip(_pointedAt.HighLight.HandType.ToString(), isLoop: true);
        Follow();
    }

    /// <summary>Each frame: pages slide, and the player may resize the window.</summary>
    public void Follow()
    {
        hand.Visible = _pointedAt is { IsThere: true };
        if (hand.Visible) hand.Position = content.FromRoot(_pointedAt!.HandPos);
        hand.Scale = new(hand.X > content.Width - HandReach ? -1 : 1, 1);
        var hasMoved = false;
        foreach (var (target, frame) in _frames)
        {
            var before = frame.Position;
            if (target.IsThere) frame.Position = content.FromRoot(target.Pos) - new Vector2(FrameMargin);
            hasMoved |= frame.Position != before;
        }
        if (hasMoved) holes.DrawRectangles(_frames.Select(static one => HoleIn(one.Frame)));
    }

    public void Clear()
    {
        foreach (var lifted in _unpaused) lifted.Clock = null;
        foreach (var pane in _held) pane.IsEnabled = true;
        foreach (var (_, frame) in _frames) frame.Dispose();
        _unpaused.Clear();
        _held.Clear();
        _frames.Clear();
        _highLightMasksData.Clear();
        _pointedAt = null;
        root.RemoveAll(dispose: true);
        holes.DrawRectangles([]);
        hand.Visible = false;
    }

    void AddByPath(GuideHighLight light)
    {
        if (light.GUIType == GUIType.Other)
            _highLightMasksData.AddRange(GuideTargets.FindInScene(light.TargetPath).Select(
                thing => new HighLightMaskData(light, null, thing)));
        else if (GuideTargets.GetObjectByUrl(light.TargetPath) is not { } found) GuideTargets.LogMissing(light.TargetPath);
        else
        {
            if (light.NeedAutoScroll) GuideTargets.ScrollTo(found);
            _highLightMasksData.Add(new(light, found, null));
        }
    }

    /// <summary>A touch that becomes a drag must not take the page away with what is lit on it.</summary>
    void Hold(UIObject target)
    {
        for (var above = target.Parent; above != null; above = above.Parent)
        {
            if (above.ScrollPane is not { IsEnabled: true } pane) continue;
            pane.IsEnabled = false;
            _held.Add(pane);
        }
    }

    /// <summary>What is being explained moves on although the level stands still.</summary>
    void Lift(UIObject target, bool takesTouches)
    {
        root.Add(new Spotlight(target) { Touchable = takesTouches });
        if (takesTouches) Hold(target);
        if (target.Clock != Clock.Pausable) return;
        target.Clock = Clock.Game;
        _unpaused.Add(target);
    }

    void AddFrame(HighLightMaskData target)
    {
        var frame = new Loader
        {
            Url = "ui://GuideWindowPackage/" + (target.HighLight.MaskType == MaskType.Circle ? "ellipse" : "rect"),
            Fit = LoaderFit.Stretch,
            Size = target.Size + new Vector2(2 * FrameMargin),
            Alpha = FrameAlpha,
            Touchable = false,
        };
        _frames.Add((target, content.Insert(frame, 1)));
    }

    static Box HoleIn(Loader frame) =>
        Box.Of(frame.X + FrameMargin, frame.Y + FrameMargin, frame.Width - 2 * FrameMargin, frame.Height - 2 * FrameMargin);
}
