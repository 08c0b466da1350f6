using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Hud;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>The display of two sides shows a card beside each chef.</summary>
public interface IDoublePlayerCards
{
    UIObject? CompSelfCard { get; }

    UIObject? CompOpponentCard { get; }
}

/// <summary>
/// Shows one played card and changes the level accordingly. Each step waits on the level's clock; once the effect is
/// disposed, what still waits ends as cancelled and changes nothing any more.
/// </summary>
public abstract partial class CardEffect
{
    readonly EventGroup _eventGroup = new();
    LevelManager? _level;
    bool _isSendDisplayCardEffectEndMessage;
    bool _isPreparationOver;

    public UIComponent Root { get; private set; } = null!;

    public CardEntry CardEntry { get; private set; } = null!;

    /// <summary>The side that played the card.</summary>
    public PlayerType ReleaserType { get; private set; }

    public bool IsDispose { get; private set; }

    public virtual float BlackCurtainAlpha => 0.8f;

    protected CompGameTargetHud? HudComponent { get; private set; }

    /// <summary>Holds everything that can be seen of the effect.</summary>
    protected UIComponent Content { get; private set; } = null!;

    protected Graph GraphEffect { get; private set; } = null!;

    /// <summary>What came with the card's use. It may come from another player: never trust it.</summary>
    protected object? Param { get; private set; }

    protected bool GameIsFinished { get; private set; }

    /// <summary>Seconds that the effect stays after its show.</summary>
    protected virtual float DisposeDelay => 0.5f;

    /// <summary>Nothing of the effect may change the level any more.</summary>
    bool IsGone => IsDispose || LevelManager.Instance != _level;

    UIObject? ReleaserCard =>
        ReleaserType == PlayerType.Player
            ? (HudComponent as IDoublePlayerCards)?.CompSelfCard
            : (HudComponent as IDoublePlayerCards)?.CompOpponentCard;

    public void Initialize(CardEntry cardEntry, PlayerType playerType, UIComponent root, CompGameTargetHud? hudComponent, object? param)
    {
        CardEntry = cardEntry;
        ReleaserType = playerType;
        Root = root;
        HudComponent = hudComponent;
        Param = param;
        _level = LevelManager.Instance;
        Content = root.Child<UIComponent>("CompBase")!;
        GraphEffect = Content.Child<Graph>("GraphEffect")!;
        _eventGroup.Listen<LevelEventDefine.GamePause>(_ => OnPause());
        _eventGroup.Listen<LevelEventDefine.GameRunning>(_ => OnRunning());
        _eventGroup.Listen<LevelEventDefine.GameFinish>(_ => GameIsFinished = true);
    }

    /// <summary>
    /// The whole life of an effect. Whatever goes wrong in its show, the curtain opens, what it had borrowed returns, and the
    /// card is free again.
    /// </summary>
    public async Task Run()
    {
        try
        {
            InitRootSizeAndPosition();
            await PreLoadEffect();
            if (IsPause) await Delay(0.01f);   // a show begins with the level
            ShowHighlightGObject(ReleaserCard, isBeforeEffect: true);
            await ShowEffect();
        }
        catch (OperationCanceledException) when (IsGone) { return; }
        catch (Exception error)
        {
            Log.Error($"[Cards] {GetType().Name}: {error}");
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
        foreach (var thing in _highlightGObject.Keys.ToArray()) HideHighlightGObject(thing);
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
        if (delay > 0) await GameTweenManager.Instance.DelayAsync(delay);
        if (!IsGone) LevelEventDefine.EndDisplayCardEffect.SendEventMessage(CardEntry.Id, ReleaserType);
    }

    public void Dispose(float delay)
    {
        const float BeforeEndMessage = 0.2f;
        if (IsDispose) return;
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
        _eventGroup.Dispose();
        LevelEventDefine.CardEffectDisposeInGame.SendEventMessage();
    }
}
