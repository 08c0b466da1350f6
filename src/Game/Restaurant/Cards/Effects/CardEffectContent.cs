/*
 * Turns played cards into effects on screen and shares one dark curtain among them. A
 * UseCardInGame event builds an effect with its own component; running effects then ask by further
 * events for the curtain and for the return of highlighted objects. The list, kept in the order of
 * play, settles which effect gets the curtain and who keeps an object that several want.
 * Initialize must come first, since it stores the display and registers the listeners.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Cards;

/// <summary>
/// The layer on which played cards show what they do, whichever side played them. Its dark curtain lies right behind the
/// newest effect that wants it.
/// </summary>
public sealed class CardEffectContent : AbstractUIComponent
{
    const float FadeTime = 0.2f;
    const float SameAlpha = 0.001f;

    /// <summary>The newest is the last and lies in front.</summary>
    readonly List<CardEffect> _cardEffects = [];

    ILevelDisplay? _gameTargetHud;
    Tween? _blackCurtainAlphaTweener;

    [Child] readonly Graph _blackCurtain = null!;

    public IReadOnlyList<CardEffect> CardEffects => _cardEffects;

    public void Initialize(ILevelDisplay? targetHud)
    {
        _gameTargetHud = targetHud;
        Listen<LevelEventDefine.UseCardInGame>(message => ShowCardEffect(message.CardId, message.PlayerType, message.Param));
        Listen<LevelEventDefine.CardEffectDisposeInGame>(_ => _cardEffects.RemoveAll(effect => effect.IsDispose));
        Listen<LevelEventDefine.ShowCardEffectBlackCurtain>(message => ShowBlackMask(message.CardEffect));
        Listen<LevelEventDefine.HideCardEffectBlackCurtain>(message => HideBlackMask(message.CardEffect, message.CallBack));
        Listen<LevelEventDefine.RestoreHighlightObject>(message => RestoreHighlightObject(message.CardEffect, message.HighlightObject));
        Listen<LevelEventDefine.GameFinish>(_ => HideLateCaptions());
    }

    /// <summary>A card that has nothing to show in this level is passed over.</summary>
    void ShowCardEffect(int cardId, PlayerType playerType, object? param)
    {
        if (GameConfig.Current.Get<CardConfig>().QueryById(cardId) is not { } card) return;
        if (CardEffectFactory.CreateCardEffect(card, playerType) is not { } effect) return;
        if (Game.Current.Packages.Create("LevelWindowPackage", "CompEffectItem") is not { } root) return;
        root.Size = Size;
        effect.Initialize(card, playerType, root, _gameTargetHud, param);
        Add(root);
        // The effect must be in the list before Show starts, because requests for the curtain are
        // ignored from effects the list does not hold.
        _cardEffects.Add(effect);
        Start(effect.Show);
        LevelEventDefine.StartDisplayCardEffect.SendEventMessage(cardId, playerType);
    }

    void HideLateCaptions() => _cardEffects.ForEach(effect => effect.HideLateCaption());

    void ShowBlackMask(CardEffect effect)
    {
        HideLateCaptions();
        // With A played before B and B using the curtain, a request from A ends here, so the
        // curtain stays behind B.
        if (!IsRunning(effect) || NewestWithCurtain(effect) is { } newer && _cardEffects.IndexOf(newer) > _cardEffects.IndexOf(effect))
            return;
        PutCurtainBehind(effect);
    }

    void HideBlackMask(CardEffect effect, Action<bool>? callBack)
    {
        if (!IsRunning(effect)) return;
        // The leaving effect is left out of the search, as its own flag may still be set. The
        // callback gets true when no other effect wants the curtain.
        var other = NewestWithCurtain(effect);
        if (other != null) PutCurtainBehind(other);
        else ChangeBlackCurtainAlpha(0);
        callBack?.Invoke(other == null);
    }

    bool IsRunning(CardEffect effect) => !IsDisposed && !effect.Root.IsDisposed && _cardEffects.Contains(effect);

    CardEffect? NewestWithCurtain(CardEffect except) => _cardEffects.FindLast(other => other != except && other.IsShowingBlackCurtain);

    void PutCurtainBehind(CardEffect effect)
    {
        var index = IndexOf(effect.Root);
        // Taking the curtain out shifts what lies above it down by one. Curtain at 2 and root at 5
        // gives 4; curtain at 5 and root at 2 gives 2.
        SetIndex(_blackCurtain, IndexOf(_blackCurtain) < index ? index - 1 : index);
        ChangeBlackCurtainAlpha(effect.BlackCurtainAlpha);
    }

    void ChangeBlackCurtainAlpha(float target)
    {
        // Killed before the comparison, or an older fade could still carry the alpha away from a
        // target it happens to equal now.
        _blackCurtainAlphaTweener?.Kill();
        if (Math.Abs(target - _blackCurtain.Alpha) < SameAlpha) return;
        _blackCurtainAlphaTweener = Tween.Value(_blackCurtain.Alpha, target, FadeTime, alpha => _blackCurtain.Alpha = alpha)
            .WithLevel(_blackCurtain);
    }

    /// <summary>Another effect that wants it too keeps it; else it returns to the display.</summary>
    void RestoreHighlightObject(CardEffect effect, UIObject thing)
    {
        if (IsDisposed) return;
        for (var i = _cardEffects.Count - 1; i >= 0; i--)
            if (_cardEffects[i] != effect && _cardEffects[i].CheckAgainShowHighlightObject(thing)) return;
        _gameTargetHud?.RestoreObject(thing);
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        // Runs over a copy, because the dispose listener removes effects from the list, which
        // would break a loop over the list itself.
        foreach (var effect in _cardEffects.ToArray()) effect.OnDispose();
    }
}
