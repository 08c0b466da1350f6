using System.Collections;
using System.Globalization;
using Torvik.Quenbar.Main;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Tutorial;

/// <summary>What the guide window is opened with.</summary>
public sealed record GuideWindowData(Action GuideEndCallBack, object? Param);

/// <summary>
/// Starts guides. Features tell it what happens at their trigger points; the first waiting guide that fits begins, and
/// while one runs no other does.
/// </summary>
public sealed class GuideManager : Singleton<GuideManager>
{
    // These two levels explain a booster: without it in a slot there is nothing to explain.
    const int OrderBombLevel = 21001007;
    const int CakeLevel = 21001010;

    readonly Dictionary<TriggerGuideType, List<GuideEntry>> _triggerGuideList = [];
    bool _isInitialized;
    GuideConfig _guideConfig = null!;
    GuideProfile _guideProfile = null!;
    GuideEntry? _currentEntry;
    Action? _triggerCallBack;

    /// <summary>Opens the window that shows a guide's steps.</summary>
    public Func<GuideWindowData, Task>? OpenWindow { get; set; } =
        static data => UISystem.Current.Open<GuideWindow, GuideWindowData>(data);

    /// <summary>The first step of the running guide.</summary>
    public int CurGuideTriggerId { get; set; }

    /// <summary>The step that was shown last, also when its guide is over.</summary>
    public int LastGuideId { get; set; }

    public bool IsInGuide => _currentEntry != null;

    public int CurGuideId => _currentEntry?.Id ?? -1;

    /// <summary>The step being shown.</summary>
    public GuideEntry? CurrentEntry
    {
        get => _currentEntry;
        set
        {
            _currentEntry = value;
            if (value == null) return;
            LastGuideId = value.Id;
            Log.Info($"切换引导至  -----> {value.Id}");
        }
    }

    public void Initialize()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        (_guideConfig, _guideProfile) = (GameConfig.Current.Get<GuideConfig>(), GameSave.Current.Get<GuideProfile>());
        InitTriggerData();
    }

    /// <summary>The player begins anew.</summary>
    public void ResetData() => InitTriggerData();

    public void ResetGuide(IEnumerable<int> ids)
    {
        foreach (var id in ids) ResetGuide(id);
    }

    /// <summary>Lets a guide wait for its trigger again.</summary>
    public void ResetGuide(int id)
    {
        if (_guideConfig.QueryById(id) is not { } entry)
        {
            Log.Error($"ResetGuide Error 不存在引导 {id}");
            return;
        }
        if (!Waiting(entry.TriggerType).Contains(entry)) Waiting(entry.TriggerType).Add(entry);
        _guideProfile.ResetGuide(id);
    }

    public bool IsPlayingGuideById(int guideId) => _currentEntry?.Id == guideId;

    public GuideEntry? GetNextGuide() => Next(_currentEntry);

    /// <summary>
    /// Tells that something happened which a guide may wait for. A guide that fits has begun when this returns, so whoever
    /// must go on either way asks <see cref="IsInGuide"/> then; the callback runs only at a begun guide's end.
    /// </summary>
    /// <param name="param">A text, a list or a number, as the guide's own parameters say.</param>
    /// <param name="param2">The target that the guide is to highlight.</param>
    public void CheckGuideTrigger(TriggerGuideType triggerType, object? param = null, Action? callback = null, object? param2 = null)
    {
        if (DebugProfile.IsSkipAllGuide || Game.Current.Settings.Seasoned) return;
        if (IsInGuide || _triggerGuideList.GetValueOrDefault(triggerType) is not { Count: > 0 } candidates) return;
        _triggerCallBack = callback;
        if (triggerType == TriggerGuideType.EnterGameScene)
        {
            if (candidates.Find(entry => ShouldTriggerGuideForEnterGameScene(entry, param)) is { } level)
                PlayTriggerGuideAsync(level, param);
            return;
        }
        var offered = Texts(param);
        var guide = candidates.Find(entry => !_guideProfile.IsCompleted(entry.Id) && ListExtensions.SameAs(entry.TriggerParam, offered));
        if (guide is { Id: GuideIds.Upgrade } && KnowsUpgrades) SetGuideComplete(guide.Id);
        else if (guide != null) PlayTriggerGuideAsync(guide, param2);
    }

    /// <summary>A step is done, or the player skips the rest of the guide.</summary>
    public void OnComplete(bool isSkip)
    {
        GuideEventDefine.GuideComplete.SendEventMessage(CurGuideTriggerId, isSkip);
        var saving = _currentEntry;
        if (isSkip) while (saving is { NeedSave: false }) saving = Next(saving);
        if (saving is { NeedSave: true }) SetGuideComplete(CurGuideTriggerId);
        CurrentEntry = null;
    }

    /// <summary>The guide never begins again.</summary>
    /// <param name="id">Its first step.</param>
    public void SetGuideComplete(int id, bool isSkip = false)
    {
        if (_guideConfig.QueryById(id) is not { } entry)
        {
            Log.Error($"设置引导完成不存在 Id = {id}");
            return;
        }
        _guideProfile.Completed(id);
        if (!_triggerGuideList.TryGetValue(entry.TriggerType, out var waiting)) return;
        waiting.RemoveAll(other => other.Id == id);
        Log.Notice($"引导完成 记录Id = {id}");
    }

    /// <summary>The window of a guide has closed.</summary>
    public void GuideEndCallBack()
    {
        var callback = _triggerCallBack;
        _triggerCallBack = null;
        callback?.Invoke();
    }

    /// <summary>The place for what a guide needs before its first step; none needs anything.</summary>
    public void AddOperationBeforePlay(int guideId)
    {
    }

    /// <summary>The place for guides that end together with another one; there are none.</summary>
    public void CheckAssociatedComplete(int id)
    {
    }

    void InitTriggerData()
    {
        _triggerGuideList.Clear();
        foreach (var entry in _guideConfig.Entries)
            if (entry.Flag != -1 && entry.TriggerType != TriggerGuideType.FinishLastGuide && !_guideProfile.IsCompleted(entry.Id))
                Waiting(entry.TriggerType).Add(entry);
    }

    /// <summary>Before the tutorial is over a guide waits for a novice level, later for a level's id or what the caller names.</summary>
    bool ShouldTriggerGuideForEnterGameScene(GuideEntry entry, object? param)
    {
        if (_guideProfile.IsCompleted(entry.Id) || !CheckSpecialConditions()) return false;
        if (!_guideProfile.IsPassedNoviceLevel)
            return entry.TriggerParam is ["NoviceLevel", var novice, ..] && Number(novice) == _guideProfile.NoviceLevel + 1;
        return entry.TriggerParam.Count > 0
            && Number(entry.TriggerParam[0]) is { } wanted
            && wanted == (param as int? ?? (param == null ? LevelInfo.Current.LevelId : null));
    }

    /// <summary>Nothing is left to teach: the iron's next step takes a minute and costs diamonds.</summary>
    static bool KnowsUpgrades =>
        GameSave.Current.Get<RestaurantProfile>().GetUpgradableEntryById(FirstItems.WaffleIron) is { Level: > 1 } or { IsUpgrading: true };

    static bool CheckSpecialConditions() => LevelInfo.Current.LevelId switch
    {
        OrderBombLevel => GameSave.Current.Get<PersistenceProfile>().OwnAndWoreProp(FirstItems.OrderBombBooster),
        CakeLevel => GameSave.Current.Get<PersistenceProfile>().OwnAndWoreProp(FirstItems.CakeBooster),
        _ => true,
    };

    void PlayTriggerGuideAsync(GuideEntry entry, object? param)
    {
        Log.Notice($"触发引导: {entry.Id}");
        CurGuideTriggerId = entry.Id;
        AddOperationBeforePlay(entry.Id);
        CurrentEntry = entry;
        Work.Start(() => Open(new(GuideEndCallBack, param)), "Guide");
    }

    /// <summary>Without its window the guide is over at once: the game must go on.</summary>
    async Task Open(GuideWindowData data)
    {
        try
        {
            await (OpenWindow ?? throw new InvalidOperationException("There is no window for guides"))(data);
        }
        catch
        {
            CurrentEntry = null;
            GuideEndCallBack();
            throw;
        }
    }

    List<GuideEntry> Waiting(TriggerGuideType type) =>
        _triggerGuideList.TryGetValue(type, out var waiting) ? waiting : _triggerGuideList[type] = [];

    GuideEntry? Next(GuideEntry? entry) => entry is { NextId: > 0 } ? _guideConfig.QueryById(entry.NextId) : null;

    static int? Number(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : null;

    static List<string> Texts(object? param) => param switch
    {
        null => [],
        string text => [text],
        IList list => [.. list.Cast<object?>().Select(Text)],
        _ => [Text(param)],
    };

    static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
