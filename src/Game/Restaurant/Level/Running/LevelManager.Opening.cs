/*
 * Prepares the kitchen and leads the level through its opening. InitWorkTable decides which
 * entities and container groups are there and collects the new ones in _lockedItems; it has to run
 * before GameStart, which pops those in. Open wraps GameStart, and that awaits one step after
 * another: the window's entry, the goal, the news, the start of work, guides and at last the
 * guests. A player at one certain novice stage takes ShowNoviceLevelStart instead. The waits are
 * given this level as their owner.
 */
using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Restaurant.Entities;
using Torvik.Quenbar.Services.Audio;
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

// From the closed kitchen to the first guest.
public partial class LevelManager
{
    /// <summary>
    /// Compared for equality: at any other novice stage, lower or higher, the normal opening runs.
    /// </summary>
    const int FirstNoviceLevelDone = 2;
    const float BeforeFirstGuest = 0.2f;
    const float NewsTime = 2;

    readonly List<UpgradableEntity> _lockedItems = [];
    bool _isPreparationShown;

    /// <summary>Shows what the player has by now, each thing at its stage. Something broken must not keep the level shut.</summary>
    void InitWorkTable()
    {
        // Listeners get this event before anything is switched on or off, and WorkTablePrepared
        // only when the container lists are filled, even if the preparation broke off halfway.
        LevelEventDefine.WorkTableStartPrepare.SendEventMessage();
        _lockedItems.Clear();
        try
        {
            InitUpgradableEntities();
            foreach (var group in WorkTable.GetAll<ContainerGroup>(evenInactive: true))
            {
                Log.Notice($"container name is {group.Name}----------linkId {group.LinkedIdForUnLock}");
                group.Object.IsActive = CheckEntityActivity(group.LinkedIdForUnLock);
                if (group.IsActing) group.Init();
            }
        }
        catch (Exception error) { Log.Error($"初始化台面报错 e = {error}"); }
        // Collected after the groups were switched on or off, because this search, unlike those
        // above, does not ask for inactive objects.
        ProductContainers = WorkTable.GetAll<ProductContainer>();
        IngredientContainers = WorkTable.GetAll<IngredientContainer>();
        LevelEventDefine.WorkTablePrepared.SendEventMessage();
    }

    void InitUpgradableEntities()
    {
        // The profile is told of an item at its first piece, so the set has to answer for the
        // others. With three pieces of item 7, the first is found new by the profile, the next two
        // by the set, and all three are animated.
        var unlocked = new HashSet<int>();   // one item may have several pieces
        foreach (var entity in WorkTable.GetAll<UpgradableEntity>(evenInactive: true))
        {
            entity.SetActive(CheckEntityActivity(entity.LinkedId));
            // An inactive entity is skipped unless it insists on being initialised.
            if (!entity.IsActing && !entity.ForceInit) continue;
            if (unlocked.Contains(entity.LinkedId) || Profile.IsNewLockedItem(entity.LinkedId, LevelInfo.LevelId, true))
            {
                unlocked.Add(entity.LinkedId);
                _lockedItems.Add(entity);
                // Hidden by its size until ShowUpgradeAnimation plays the unlocking, so the item
                // does not stand there before its entrance.
                entity.Object.Scale = Vector3.Zero;
                Profile.AddUnLockedItem(entity.LinkedId, true);
            }
            entity.Initialize(Profile.GetEntityGraphLevel(entity.LinkedId));
        }
    }

    /// <summary>A level that cannot open leads back to the main scene instead of leaving the player in a dead kitchen.</summary>
    async Task Open()
    {
        try { await GameStart(); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error($"[Level] The level cannot open: {error}");
            SceneEventDefine.JumpScene.SendEventMessage(SharedConsts.SceneNameMain);
        }
    }

    protected virtual async Task GameStart()
    {
        // Expects _window to be set already; both branches use it without a check.
        if (_guideProfile.NoviceLevel == FirstNoviceLevelDone)
        {
            await ShowNoviceLevelStart();
            return;
        }
        await _window!.ShowEnterEffect();
        await ShowPrepareCookingWindow();
        await ShowUpgradeAnimation();
        LevelEventDefine.LevelStart.SendEventMessage(LevelInfo.LevelEntry);
        ContainersStartWork();
        // Guides are triggered before the waits below, so one that starts here holds back the
        // first guest until it is over.
        CheckGuide();
        await Clock.Game.Delay(BeforeFirstGuest, this);
        await Clock.Game.Until(() => !GuideManager.Instance.IsInGuide, this);
        LevelEventDefine.StartCreateCustomer.SendEventMessage();
    }

    async Task ShowNoviceLevelStart()
    {
        await _window!.ShowEnterEffect();
        await ILevelScreens.Current.ShowFirstEnter();
        // This guide comes before the goal is shown, and the wait below keeps the goal's window
        // from opening over it.
        GuideManager.Instance.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "NoviceLevel", "3" });
        await Clock.Game.Until(() => !GuideManager.Instance.IsInGuide, this);
        await Clock.Game.Delay(BeforeFirstGuest, this);
        LevelEventDefine.NoviceLevelShowPrepareCooking.SendEventMessage();
        await ShowPrepareCookingWindow();
        LevelEventDefine.LevelStart.SendEventMessage(LevelInfo.LevelEntry);
        ContainersStartWork();
        await Clock.Game.Delay(BeforeFirstGuest, this);
        LevelEventDefine.StartCreateCustomer.SendEventMessage();
    }

    /// <summary>Shows the goal once in a level.</summary>
    protected virtual async Task ShowPrepareCookingWindow()
    {
        if (_isPreparationShown) return;
        await ILevelScreens.Current.ShowPrepareCooking(BattleType);
        // Set only after the window has closed, so a showing that failed or was cancelled does not
        // count as shown.
        _isPreparationShown = true;
    }

    /// <summary>What this level brings pops into the kitchen; a level without news begins at once.</summary>
    async Task ShowUpgradeAnimation()
    {
        if (_lockedItems.Count == 0) return;
        // Touches are blocked until the wait ends, also when it ends by cancellation. All items
        // start together, so one wait of 2 seconds serves any number of them; it stands still
        // while the level is paused.
        using (UITouchController.Block(this))
        {
            foreach (var item in _lockedItems) item.PlayUnLockAnimation();
            await GameTweenManager.Instance.DelayAsync(NewsTime, this);
        }
    }

    void ContainersStartWork()
    {
        // The groups are filled before the event tells others that work has begun.
        foreach (var group in WorkTable.GetAll<ContainerGroup>()) if (group.IsActing) group.TryAutoFill();
        LevelEventDefine.WorkTableStartWork.SendEventMessage();
        if (BattleType == BattleType.PveWithRobot) SEManager.Instance.Play(SoundEffect.BattleBegin);
    }

    protected virtual void CheckGuide()
    {
        var guides = GuideManager.Instance;
        guides.CheckGuideTrigger(TriggerGuideType.EnterGameScene);
        // A level without a special limit has no guide for one; the limit's number is handed on as
        // the trigger's parameter.
        if (LevelInfo.FirstLimitType > 0) guides.CheckGuideTrigger(TriggerGuideType.EnterGameScene, LevelInfo.FirstLimitType);
        guides.CheckGuideTrigger(TriggerGuideType.CustomCondition, new List<string> { "FirstGoalType", $"{(int)LevelGoal}" });
    }
}
