using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Restaurant.Cards;

// The dark curtain behind an effect, and parts of the display that are lifted above it.
public abstract partial class CardEffect
{
    const float CurtainTime = 0.2f;

    /// <summary>With where each lies: before the effect's own pictures, or in front of all.</summary>
    readonly Dictionary<UIObject, bool> _highlightGObject = [];

    Task _curtainMove = Task.CompletedTask;
    bool _isCurtainOver;

    public bool IsShowingBlackCurtain { get; private set; }

    protected void ShowBlackMask() => Start(async () =>
    {
        IsShowingBlackCurtain = true;
        LevelEventDefine.ShowCardEffectBlackCurtain.SendEventMessage(this);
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
        if (fadesOut) await Delay(CurtainTime);
        _isCurtainOver = true;
        LevelEventDefine.EndDisplayCardEffectBlackCurtain.SendEventMessage(CardEntry.Id, ReleaserType);
    }

    /// <summary>The card is free only when the curtain's end was told, so that is told even when there never was one.</summary>
    async Task EndBlackMask()
    {
        await _curtainMove;
        if (!_isCurtainOver) await HideBlackMask();
    }

    /// <param name="isBeforeEffect">Else it lies in front of everything of the effect.</param>
    protected void ShowHighlightGObject(UIObject? thing, bool isBeforeEffect)
    {
        if (thing is not { IsDisposed: false } || IsDispose) return;
        _highlightGObject.TryAdd(thing, isBeforeEffect);
        UiToolkitUtils.AddChildWithWorldPosition(Root, thing, isBeforeEffect ? Root.IndexOf(Content) : int.MaxValue);
    }

    protected void HideHighlightGObject(UIObject? thing)
    {
        if (thing is not { IsDisposed: false } || IsDispose) return;
        _highlightGObject.Remove(thing);
        if (thing.Parent == Root) LevelEventDefine.RestoreHighlightGObject.SendEventMessage(this, thing);
    }

    /// <summary>Takes over what another effect gives back, if this one wants it too.</summary>
    public bool CheckAgainShowHighlightGObject(UIObject thing)
    {
        if (thing.IsDisposed || IsDispose || !_highlightGObject.TryGetValue(thing, out var isBeforeEffect)) return false;
        ShowHighlightGObject(thing, isBeforeEffect);
        return true;
    }
}
