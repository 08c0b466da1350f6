using Torvik.Quenbar.Main.UI;
using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Restaurant.Screens;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Main;

/// <summary>
/// The windows that open by themselves on the street: they come one at a time, and only while the street is free.
/// There is one trigger for each visit of the street.
/// </summary>
public sealed class ModalWindowTrigger
{
    public const int WindowQueueMaxCount = 3;

    const float BeforeOpening = 0.01f;
    const int LevelBeforeUpgradeLesson = 21001003;
    const int UpgradeGuide = 32000181;

    readonly ModalWindowQueue _modalWindowQueue = new();
    readonly EventGroup _eventGroup = new();
    bool _isOpeningWindow;
    bool _isInitializedWindowQueue;
    bool _isAutoOpenPreparationWindow;

    public ModalWindowTrigger() => RegisterMessages();

    public int PopupWindowsCount => _modalWindowQueue.PopupWindowsCount;

    void RegisterMessages()
    {
        _eventGroup.Listen<SceneEventDefine.JumpScene>(_ => ClearWindowQueue());
        _eventGroup.Listen<UISystemEventDefine.ClearAutoOpenWindowQueue>(_ => ClearWindowQueue());
        _eventGroup.Listen<UISystemEventDefine.ViewDidClose>(message =>
        {
            if (message.WindowView.AutoCheckWindowQueue) Trigger();
        });
        _eventGroup.Listen<GuideEventDefine.ExecuteLuckBoxUnlockGuide>(_ => _isAutoOpenPreparationWindow = true);
        _eventGroup.Listen<GuideEventDefine.ExecuteRankUnlockGuide>(_ =>
        {
            _isAutoOpenPreparationWindow = true;
            EnqueuePreparationWindow();
        });
    }

    public void UnregisterMessages()
    {
        _eventGroup.RemoveAllListener();
        ClearWindowQueue();
    }

    /// <summary>Only the first call fills the queue.</summary>
    public void InitializeWindowQueue()
    {
        if (_isInitializedWindowQueue) return;
        _isInitializedWindowQueue = true;
        EnqueueRateUsWindow();
        EnqueueWelcomePackWindow();
        EnqueuePiggyBankWindow();
        EnqueuePreparationWindow();
    }

    public void EnqueueWindow<T, TParam>(TParam param, int index = -1, bool canRepeat = false) where T : UIWindowView =>
        _modalWindowQueue.EnqueueWindow<T, TParam>(param, index, canRepeat);

    public void EnqueueRateUsWindow() => EnqueueIfRoom(PopupOffers.RateUs);

    public void EnqueueWelcomePackWindow() => EnqueueIfRoom(PopupOffers.WelcomePack);

    public void EnqueuePiggyBankWindow() => EnqueueIfRoom(PopupOffers.PiggyBank);

    /// <param name="isForced">Also into a full queue, and also when nothing can be upgraded.</param>
    public void EnqueueWorktableUpgradeWindow(bool isForced = false)
    {
        if (!GameSave.Current.Get<GuideProfile>().IsCompleted(UpgradeGuide)) return;
        if (isForced || !WindowQueueIsFull()) Enqueue(PopupOffers.WorktableUpgrade(isForced));
    }

    /// <summary>At set points of the tutorial the next level is offered, however full the queue is.</summary>
    public void EnqueuePreparationWindow()
    {
        var (level, profile) = (LevelInfo.Current, GameSave.Current.Get<RestaurantProfile>());
        var isLessonNext = level is { GameResult: GameResult.Win, LevelId: LevelBeforeUpgradeLesson }
            && profile.MaxPassLevelId == LevelBeforeUpgradeLesson;
        if (!isLessonNext && !_isAutoOpenPreparationWindow) return;
        _isAutoOpenPreparationWindow = false;
        level.LevelId = profile.GetNotPassedLevelEntryByLastRegionId().Id;
        EnqueueWindow<PreparationWindow, object?>(null);
    }

    /// <summary>An offer is not even asked while the queue is full: asking may use it up.</summary>
    void EnqueueIfRoom(Func<ModalWindow?> offer)
    {
        if (!WindowQueueIsFull()) Enqueue(offer());
    }

    void Enqueue(ModalWindow? window)
    {
        if (window != null) _modalWindowQueue.EnqueueWindow(window.Name, window.Param);
    }

    public bool WindowQueueIsFull() => PopupWindowsCount >= WindowQueueMaxCount;

    public void ClearWindowQueue() => _modalWindowQueue.ClearWindow();

    /// <summary>Opens the next window in a moment, if the street is free then.</summary>
    public void Trigger() => Work.Start(async () =>
    {
        await Clock.Game.Delay(BeforeOpening);
        if (PopupWindowsCount > 0 && CanOpenWindow()) await OpenWindow();
    }, nameof(ModalWindowTrigger));

    public bool CanOpenWindow()
    {
        if (UISystem.Current.IsOpening) return false;
        if (GuideManager.Instance.IsInGuide) return Refuse("正在引导中, 不打开自动弹窗");
        if (_isOpeningWindow) return Refuse("有界面正在打开中, 不打开自动弹窗");
        var top = UISystem.Current.GetTopWindow();
        return top == null || (top as MainWindow)?.GetCurrentOpenView() is RestaurantSelectView || Refuse($"{top.Name}界面正在显示, 不打开自动弹窗");
    }

    static bool Refuse(string reason)
    {
        Log.Info(reason);
        return false;
    }

    async Task OpenWindow()
    {
        if (_modalWindowQueue.DequeueWindow() is not { } window) return;
        Log.Info($"开始自动弹出界面 windowName = {window.Name}, 剩余等待弹出界面数量 = {PopupWindowsCount}");
        _isOpeningWindow = true;
        try { await UISystem.Current.Open(window.Name, window.Param); }
        finally { _isOpeningWindow = false; }
    }
}
