/*
 * Runs the celebration of one unlock, from saving it to closing the window. Initialize records the
 * unlock, takes the texts from UnlockDisplay and builds the item; OnFirstShown then starts
 * overlapping steps, each on its own delay. Subclasses change only the top and bottom effects.
 * PopButton ends by setting _isCanClose, and until then TryClose refuses. Both buttons close
 * through TryClose, which decides whether their callbacks run.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Player.Identity;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Player.Unlock;

/// <summary>
/// Celebrates one thing that was unlocked. Opening the window finishes the unlock: the id leaves the queue, and a card or
/// booster is taken along into the next level.
/// </summary>
public abstract class UnlockWindowBase : UIWindowView, IClosableWindow
{
    protected const string Effects = "Assets/Game/Effect/Prefab/Unlock/";

    const float FlyTime = 0.2f;
    const float IdleAfter = 0.7f;

    [Child] readonly UIObject _compBackground = null!;
    [Child("CompShow/GraphBottomEffect")] protected readonly Graph GraphBottomEffect = null!;
    [Child("CompShow/GraphTopEffect")] protected readonly Graph GraphTopEffect = null!;
    [Child("CompShow/CompUnlockItem")] readonly UIComponent _compUnlockItem = null!;
    [Child("CompShow/CompTitle")] readonly UIComponent _compTitle = null!;
    [Child("CompShow/CompTitle/UnlockTextDisplay")] readonly Controller _unlockTextDisplayCtrl = null!;
    [Child("CompShow/CompTitle/Ribbon/TextTitle")] readonly Text _textTitle = null!;
    [Child("CompShow/CompTitle/GraphBottomEffect")] readonly Graph _graphTitleEffect = null!;
    [Child("CompShow/CompTitle/Show")] readonly Transition _showTitle = null!;
    [Child("CompShow/CompDescribe")] readonly UIComponent _compDescribe = null!;
    [Child("CompShow/CompDescribe/TextDescribe")] readonly Text _textDescribe = null!;
    [Child("CompShow/BtnAmazing")] readonly Button _btnAmazing = null!;
    [Child("CompShow/BtnGo")] readonly Button _btnGo = null!;
    [Child] readonly Button _btnTouchPad = null!;

    UnlockWindowData _windowData = null!;
    /// <summary>
    /// The component built by UnlockDisplay. It sits inside _compUnlockItem, which is the part that
    /// flies and scales, while this one plays its own transitions.
    /// </summary>
    UIComponent _item = null!;
    float _startFlyScale;
    bool _isShowGoButton;
    bool _isCanClose;

    public override async Task Initialize<T>(T data)
    {
        _windowData = DataAs<UnlockWindowData>(data) ?? throw new ArgumentNullException(nameof(data));
        var id = _windowData.UnlockEntryId;
        var entry = GameConfig.Current.QueryById(id) ?? throw new ArgumentException($"There is no row {id}");
        // Done before the display is built, so the unlock is kept even if building fails.
        FinishUnlock(entry);
        // An avatar shares the card's window but never gets the Go button, even when the caller
        // allows it.
        _isShowGoButton = _windowData.IsCanShowUnlockGoButton && entry is (CardEntry or ShortcutPropEntry);

        var display = UnlockDisplay.Of(entry);
        _startFlyScale = display.StartFlyScale;
        _textTitle.Value = display.Title ?? "";
        _textDescribe.Value = display.Describe ?? "";
        if (entry is AvatarEntry) _unlockTextDisplayCtrl.Page = "Hide";
        _btnAmazing.Click.Add(CloseWindow);
        _btnGo.Click.Add(OnGoButtonClick);
        // The touch pad does the same as whichever button is going to be shown.
        _btnTouchPad.Click.Add(_isShowGoButton ? OnGoButtonClick : CloseWindow);
        _item = await display.Build(_compUnlockItem, id);
    }

    static void FinishUnlock(DataEntry entry)
    {
        // A window can be opened directly for an id that never went through the queue, so the
        // unlock is recorded here as well.
        EntryUnlockHelper.AddUnlockEntryId(entry.Id);
        if (EntryUnlockHelper.IsWaitingToDisplayUnlockedEntry(entry.Id))
            GameSave.Current.Get<RewardReserveProfile>().RemoveWaitingToDisplayUnlockedEntries(entry.Id);
        if (entry is CardEntry) GameSave.Current.Get<PersistenceProfile>().ChangeSelectCardId(0, entry.Id);
        if (entry is ShortcutPropEntry) GameSave.Current.Get<PersistenceProfile>().ChangeSelectPropId(1, entry.Id);
    }

    /// <summary>
    /// The delays all count from this moment, not from one another. The title comes at 0.3 s, while
    /// the item is still large; the item settles at about 0.47 s, before the description at 0.7 s
    /// and the button at 0.75 s. An empty description is never faded in.
    /// </summary>
    protected override void OnFirstShown()
    {
        SEManager.Instance.Play(SoundEffect.UnlockWindow);
        FadeIn(_compBackground);
        Start(PlayUnlockItemAnimation);
        After(0.1f, ShowTopEffect);
        After(0.15f, ShowBottomEffect);
        After(0.3f, ShowTitle);
        if (_textDescribe.Value.Length > 0) After(0.7f, () => FadeIn(_compDescribe));
        After(0.75f, () => Start(PopButton));
    }

    protected void After(float seconds, Action step) => Tween.Wait(seconds, step).SetTarget(this);

    protected void ShowEffect(string path, Graph holder, float scale) =>
        Start(() => UiToolkitUtils.CreateObjectToGraph(path, holder, scale));

    protected virtual void ShowTopEffect() => ShowEffect(Effects + "Effect_LibaoJiesuo.prefab", GraphTopEffect, 1);

    /// <summary>
    /// Empty by default, so UnlockFunctionWindow shows the top effect alone.
    /// </summary>
    protected virtual void ShowBottomEffect() { }

    static void FadeIn(UIObject thing)
    {
        // Made transparent before it becomes visible, or it would flash up at full strength first.
        thing.Alpha = 0;
        thing.Visible = true;
        Tween.Value(0f, 1, 0.2f, alpha => thing.Alpha = alpha).SetEase(Ease.Linear).SetTarget(thing);
    }

    void ShowTitle()
    {
        _compTitle.Visible = true;
        _showTitle.Play();
        ShowEffect(Effects + "Effect_biaotiXX.prefab", _graphTitleEffect, 1);
    }

    /// <summary>It flies by its shift, so that its place can follow the game's window meanwhile.</summary>
    async Task PlayUnlockItemAnimation()
    {
        var item = _compUnlockItem;
        // The shift leads from the resting place back to the source: source (100, 300) and centre
        // (400, 700) give (-300, -400), which then shrinks to zero. Without a source the item only
        // grows.
        var away = _windowData.SourcePos.IsUnset() ? Vector2.Zero : _windowData.SourcePos - item.CentreInRoot;
        item.Shift = away;
        item.Scale = new(_startFlyScale);
        item.Visible = true;
        // Flight and growth are not awaited, so they run side by side for 0.2 s. The 0.3 s delay
        // outlasts them, leaving the item at 1.3 for a moment before it dips to 0.9 and settles at
        // 1.
        _ = Tween.Value(away, Vector2.Zero, FlyTime, shift => item.Shift = shift).SetTarget(item);
        _ = item.ScaleTo(new(1.3f), FlyTime);
        await Clock.Game.Delay(0.3f, this);
        await item.ScaleTo(new(0.9f), 0.1f);
        await item.ScaleTo(Vector2.One, 0.0667f);

        // Either transition may be missing from the component; that step is then skipped.
        _item.Transition("Show")?.Play();
        if (_item.Child<CommonRoleItem>("CompRole") is { } chef && chef.HasClip("Veryhappy")) chef.PlayRoleClip("Veryhappy", isLoop: true);
        await Clock.Game.Delay(IdleAfter, this);
        _item.Transition("Idle")?.Play(times: -1);
    }

    /// <summary>
    /// Closing is possible only after the 0.3 s pop, about 1.05 s after the window is shown.
    /// Earlier calls to close do nothing, so the celebration cannot be skipped by accident.
    /// </summary>
    async Task PopButton()
    {
        var button = _isShowGoButton ? _btnGo : _btnAmazing;
        button.Scale = Vector2.Zero;
        button.Visible = true;
        await button.ScaleTo(new(1.2f), 0.2f);
        await button.ScaleTo(Vector2.One, 0.1f);
        _btnTouchPad.Visible = true;
        _isCanClose = true;
    }

    public void CloseWindow()
    {
        if (TryClose()) _windowData.CloseCallBack?.Invoke();
    }

    /// <summary>
    /// GoCallBack runs before CloseCallBack, so the Go action has begun by the time whoever waits
    /// for the window carries on.
    /// </summary>
    void OnGoButtonClick()
    {
        if (!TryClose()) return;
        GeneralEventDefine.UnlockWindowClickGoButton.SendEventMessage();
        _windowData.GoCallBack?.Invoke();
        _windowData.CloseCallBack?.Invoke();
    }

    /// <summary>
    /// The flag is cleared before the message goes out, so a listener that closes the window again
    /// gets false and no callback runs twice.
    /// </summary>
    bool TryClose()
    {
        if (!_isCanClose) return false;
        _isCanClose = false;
        UISystemEventDefine.CloseUnlockWindow.SendEventMessage(_windowData.UnlockEntryId);
        Close();
        return true;
    }
}
