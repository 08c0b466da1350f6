using Torvik.Quenbar.Restaurant.Entities;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Furnishes the kitchen for a level and presents what is new in it.</summary>
sealed class WorkTableSetup(LevelManager level)
{
    const float NewsTime = 2;

    readonly List<UpgradableEntity> _lockedItems = [];
    readonly List<UpgradeAnimationEntity> _upgradeItems = [];

    /// <summary>A duel's clock and rival wait for no show: its news comes in the next level of that kitchen.</summary>
    bool ShowsNews => level.BattleType != BattleType.Pvp;

    /// <summary>Shows what the player has by now, each thing at its stage. Something broken must not keep the level shut.</summary>
    public void Prepare()
    {
        _lockedItems.Clear();
        _upgradeItems.Clear();
        try
        {
            InitUpgradableEntities();
            foreach (var group in level.WorkTable.GetAll<ContainerGroup>(evenInactive: true))
            {
                Log.Verbose($"container name is {group.Name}----------linkId {group.LinkedIdForUnLock}");
                group.Object.IsActive = level.CheckEntityActivity(group.LinkedIdForUnLock);
                if (group.IsActing) group.Init();
            }
            foreach (var layout in level.WorkTable.GetAll<ContainerPosition>()) layout.Initialize(Stage.Of(layout.LinkedId));
            InitUpgradeAnimations();
        }
        catch (Exception error) { Mistakes.Report($"初始化台面报错 e = {error}"); }
    }

    void InitUpgradableEntities()
    {
        var unlocked = new HashSet<int>();   // one item may have several pieces
        foreach (var entity in level.WorkTable.GetAll<UpgradableEntity>(evenInactive: true))
        {
            entity.SetActive(level.CheckEntityActivity(entity.LinkedId));
            if (!entity.IsActing && !entity.ForceInit) continue;
            if (unlocked.Contains(entity.LinkedId)
                || (ShowsNews && level.Profile.IsNewLockedItem(entity.LinkedId, level.LevelInfo.LevelId, true)))
            {
                unlocked.Add(entity.LinkedId);
                _lockedItems.Add(entity);
                entity.Object.Scale = Vector3.Zero;
                level.Profile.AddUnLockedItem(entity.LinkedId, true);
            }
            entity.Initialize(level.Profile.GetEntityGraphLevel(entity.LinkedId));
        }
    }

    /// <summary>What was upgraded before it ever stood in the kitchen has no old look: it only pops in as new.</summary>
    void InitUpgradeAnimations()
    {
        if (!ShowsNews) return;
        foreach (var reveal in level.WorkTable.GetAll<UpgradeAnimationEntity>())
        {
            if (!reveal.IsActing || !level.Profile.CheckNeedPlayUpgradeAnimation(reveal.LinkedId)) continue;
            if (_lockedItems.Exists(item => item.LinkedId == reveal.LinkedId))
            {
                level.Profile.SetPlayedUpgradeEffectInRestaurant(reveal.LinkedId);
                continue;
            }
            _upgradeItems.Add(reveal);
            reveal.Initialize();
        }
    }

    /// <summary>What this level brings pops into the kitchen, upgrades are revealed; a level without news begins at once.</summary>
    public async Task ShowUpgradeAnimation()
    {
        if (_lockedItems.Count == 0 && _upgradeItems.Count == 0) return;
        using (UITouchController.Block(level))
        {
            foreach (var item in _lockedItems) item.PlayUnLockAnimation();
            foreach (var reveal in _upgradeItems)
            {
                reveal.PlayUpgradeAnimation();
                level.Profile.SetPlayedUpgradeEffectInRestaurant(reveal.LinkedId);
            }
            await GameTweenManager.Instance.DelayAsync(NewsTime, level);
        }
    }
}
