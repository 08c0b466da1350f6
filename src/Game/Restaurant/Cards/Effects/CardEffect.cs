using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// Shows one played card and changes the level accordingly. All of it stands still in a pause; once the effect is
/// disposed, what still waits ends as cancelled and changes nothing any more.
/// </summary>
public abstract class CardEffect : IOwner
{
    protected const string Prefabs = "Assets/Game/Restaurants/CardEffect/Prefabs/";

    const float CurtainTime = 0.2f;

    LevelManager? _level;
    bool _isSendDisplayCardEffectEndMessage;
    bool _isPreparationOver;

    /// <summary>With where each lies: before the effect's own pictures, or in front of all.</summary>
    readonly Dictionary<UIObject, bool> _highlightObject = [];

    Task _curtainMove = Task.CompletedTask;
    bool _isCurtainOver;
    CardSpotlight _spotlight = null!;

    public UIComponent Root { get; private set; } = null!;

    public CardEntry CardEntry { get; private set; } = null!;

    /// <summary>The side that played the card.</summary>
    public PlayerType ReleaserType { get; private set; }

    public bool IsDispose { get; private set; }

    public virtual float BlackCurtainAlpha => 0.8f;

    protected PlayerType VictimType => ReleaserType == PlayerType.Player ? PlayerType.Opponent : PlayerType.Player;

    protected CardDisplay Display { get; private set; } = null!;

    /// <summary>Holds everything that can be seen of the effect.</summary>
    protected UIComponent Content { get; private set; } = null!;

    protected Graph GraphEffect { get; private set; } = null!;

    /// <summary>What came with the card's use. It may come from another player: never trust it.</summary>
    protected object? Param { get; private set; }

    protected bool GameIsFinished => _level is not { IsFinish: false };

    /// <summary>Seconds that the effect stays after its show.</summary>
    protected virtual float DisposeDelay => 0.5f;

    /// <summary>Where light and caption stand while the curtain is down.</summary>
    protected virtual CardSpot Spot => new(GraphEffect.Position);

    /// <summary>False once it is disposed or its level is gone: then nothing of it may change the level any more.</summary>
    public bool IsAlive => !IsDispose && LevelManager.Instance == _level;

    public void Initialize(CardEntry cardEntry, PlayerType playerType, UIComponent root, ILevelDisplay? hudComponent, object? param)
    {
        CardEntry = cardEntry;
        ReleaserType = playerType;
        Root = root;
        Param = param;
        _level = LevelManager.Instance;
        Content = root.Child<UIComponent>("CompBase")!;
        GraphEffect = Content.Child<Graph>("GraphEffect")!;
        Display = new(hudComponent, Content);
        _spotlight = new(root, cardEntry, playerType);
    }

    /// <summary>
    /// The whole life of an effect. Whatever goes wrong in its show, the curtain opens, what it had borrowed returns, and the
    /// card is free again.
    /// </summary>
    public async Task Show()
    {
        try
        {
            InitRootSizeAndPosition();
            await Task.WhenAll(_spotlight.Load(), PreLoadEffect());
            if (IsPause) await Delay(0.01f);   // a show begins with the level
            ShowHighlightObject(Display.Card(ReleaserType), isBeforeEffect: true);
            await ShowEffect();
        }
        catch (OperationCanceledException) when (!IsAlive) { return; }
        catch (Exception error)
        {
            ShowErrors.Report($"{CardEntry.CardEffectType} Show", error);
            await Clock.Game.NextFrame(Root);   // the card waits for its effect only from then on
        }
        await GiveBack();
        Dispose(DisposeDelay);
    }

    /// <summary>Places the effect's parts.</summary>
    protected virtual void InitRootSizeAndPosition()
    {
    }

    protected virtual Task PreLoadEffect() => Task.CompletedTask;

    protected abstract Task ShowEffect();

    async Task GiveBack()
    {
        if (!_isPreparationOver) SendSkillPreparationStageEndMessage();
        await EndBlackMask();
        foreach (var thing in _highlightObject.Keys.ToArray()) HideHighlightObject(thing);
    }

    /// <summary>Hands the card back to its bar.</summary>
    /// <param name="coolingDuration">Seconds before the card gathers energy again.</param>
    protected void SendSkillPreparationStageEndMessage(float coolingDuration = 0)
    {
        _isPreparationOver = true;
        LevelEventDefine.SkillPreparationStageEnd.SendEventMessage(ReleaserType, CardEntry.Id, coolingDuration);
    }

    /// <summary>Only the first call counts.</summary>
    protected async Task SendDisplayCardEffectEndMessage(float delay)
    {
        if (_isSendDisplayCardEffectEndMessage) return;
        _isSendDisplayCardEffectEndMessage = true;
        if (delay > 0) await GameTweenManager.Instance.DelayAsync(delay, this);
        if (IsAlive) LevelEventDefine.EndDisplayCardEffect.SendEventMessage(CardEntry.Id, ReleaserType);
    }

    public void Dispose(float delay)
    {
        const float BeforeEndMessage = 0.2f;
        if (IsDispose) return;
        _ = Content.FadeTo(0, CurtainTime).SetDelay(Math.Max(0, delay - CurtainTime));   // nothing vanishes with a jolt
        Start(() => SendDisplayCardEffectEndMessage(BeforeEndMessage));
        Start(async () =>
        {
            await Delay(delay);
            OnDispose();
        });
    }

    public virtual void OnDispose()
    {
        if (IsDispose) return;
        IsDispose = true;
        Root.Dispose();
        LevelEventDefine.CardEffectDisposeInGame.SendEventMessage();
    }

    public bool IsShowingBlackCurtain { get; private set; }

    protected void ShowBlackMask() => Start(async () =>
    {
        IsShowingBlackCurtain = true;
        LevelEventDefine.ShowCardEffectBlackCurtain.SendEventMessage(this);
        _spotlight.Show(Spot);
        await Delay(CurtainTime);
        LevelEventDefine.StartDisplayCardEffectBlackCurtain.SendEventMessage(CardEntry.Id, ReleaserType);
    });

    /// <summary>Over when the curtain is gone or has passed to another effect.</summary>
    protected Task HideBlackMask(float delayTime = 0) => _curtainMove = HideCurtain(delayTime);

    async Task HideCurtain(float delayTime)
    {
        await Delay(delayTime);
        IsShowingBlackCurtain = false;
        var fadesOut = true;
        LevelEventDefine.HideCardEffectBlackCurtain.SendEventMessage(this, isGone => fadesOut = isGone);
        _spotlight.Hide(isLast: fadesOut);
        if (fadesOut) await Delay(CurtainTime);
        _isCurtainOver = true;
        LevelEventDefine.EndDisplayCardEffectBlackCurtain.SendEventMessage(CardEntry.Id, ReleaserType);
    }

    /// <summary>A caption that has outlived its curtain makes room.</summary>
    public void HideLateCaption()
    {
        if (!IsShowingBlackCurtain && !IsDispose) _spotlight.HideCaption();
    }

    /// <summary>The card is free only when the curtain's end was told, so that is told even when there never was one.</summary>
    async Task EndBlackMask()
    {
        await _curtainMove;
        if (!_isCurtainOver) await HideBlackMask();
    }

    /// <param name="isBeforeEffect">Else it lies in front of everything of the effect.</param>
    protected void ShowHighlightObject(UIObject? thing, bool isBeforeEffect)
    {
        if (thing is not { IsDisposed: false } || IsDispose) return;
        _highlightObject.TryAdd(thing, isBeforeEffect);
        UiToolkitUtils.AddChildWithWorldPosition(Root, thing, isBeforeEffect ? Root.IndexOf(Content) : int.MaxValue);
    }

    protected void HideHighlightObject(UIObject? thing)
    {
        if (thing is not { IsDisposed: false } || IsDispose) return;
        _highlightObject.Remove(thing);
        if (thing.Parent == Root) LevelEventDefine.RestoreHighlightObject.SendEventMessage(this, thing);
    }

    /// <summary>Takes over what another effect gives back, if this one wants it too.</summary>
    public bool CheckAgainShowHighlightObject(UIObject thing)
    {
        if (thing.IsDisposed || IsDispose || !_highlightObject.TryGetValue(thing, out var isBeforeEffect)) return false;
        ShowHighlightObject(thing, isBeforeEffect);
        return true;
    }

    bool IsPause => !Root.Clock.IsRunning;

    /// <summary>Starts work that nobody awaits; it ends quietly with the effect.</summary>
    protected void Start(Func<Task> work) => Work.Start(work, GetType().Name);

    /// <summary>Stands still in a pause. An effect that is gone by then ends here.</summary>
    protected async Task Delay(float seconds)
    {
        if (seconds > 0) await GameTweenManager.Instance.DelayAsync(seconds, this);
        if (!IsAlive) throw new OperationCanceledException();
    }

    /// <summary>One that begins in a pause is heard when the level goes on.</summary>
    protected void PlaySound(SoundEffect soundEffect, float delay = 0) => Start(async () =>
    {
        await Delay(IsPause ? Math.Max(delay, 0.01f) : delay);
        SEManager.Instance.Play(soundEffect);
    });

    /// <summary>Goes on in a pause. An effect that is gone by then ends here.</summary>
    protected Clock.Wait DelayThroughPause(float seconds) => Clock.Game.Delay(seconds, this);

    /// <summary>An empty place for an object of the world, right in front of the effect's figure.</summary>
    protected Graph AddGraph(Vector2 position, bool visible = true) =>
        Content.Insert(new Graph { Position = position, Visible = visible, Touchable = false }, Content.IndexOf(GraphEffect) + 1);
}
