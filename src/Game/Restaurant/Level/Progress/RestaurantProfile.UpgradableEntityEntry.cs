using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Level;

public enum SlotType { None = -1, Device, Ingredient }

public sealed partial class RestaurantProfile
{
    /// <summary>The upgrade level of one device or ingredient, and its upgrade while that takes time.</summary>
    public sealed class UpgradableEntityEntry : DataEntry
    {
        /// <summary>The upgrade screen still has to show the last upgrade.</summary>
        public bool IsNeedPlayUpgradeAnimInUI;

        /// <summary>The kitchen has shown the last upgrade.</summary>
        public bool IsPlayedUpgradeAnimInLevel;

        public bool IsUpgrading;

        /// <summary>When the running upgrade ends, in the save's form of dates; empty without one.</summary>
        public string LeftTime = "";

        public int Level = 1;

        public UpgradableEntityEntry()
        {
        }

        public UpgradableEntityEntry(int id) => (Id, IsPlayedUpgradeAnimInLevel) = (id, true);

        /// <summary>An item that gets its record by being upgraded: at once to the level, or from level 1 after the seconds.</summary>
        public UpgradableEntityEntry(int id, int level, int upgradeTime)
        {
            Id = id;
            if (upgradeTime > 0) StartUpgrade(upgradeTime);
            else Level = level;
        }

        DateTime EndDate => TimeKit.GetEndOfWait(ref LeftTime, TimeSpan.FromSeconds(GetUpgradeSec()));

        UpgradableEntry Row => GameConfig.Current.QueryById<UpgradableEntry>(Id)!;

        public bool IsIngredient() => GetSlotType() == SlotType.Ingredient;

        public SlotType GetSlotType() => GameConfig.Current.QueryById(Id) is DeviceEntry ? SlotType.Device : SlotType.Ingredient;

        public int MaxLevel() => Row.MaxLevel;

        public bool IsMaxLevel() => Level >= MaxLevel();

        /// <summary>The level from which the item is there is passed or the next one.</summary>
        public bool IsActive() => Levels.QueryById(Row.MinLevel) is { } level
            && GameSave.Current.Get<RestaurantProfile>().GetRestaurantEntryByRegionId(level.Region).IsPassed(level.RegionLvl - 1);

        /// <summary>The item can grow and the player can pay for it.</summary>
        public bool CanUpgrade()
        {
            if (Row.NotUpgrade == 1 || !IsActive() || IsMaxLevel() || IsUpgrading) return false;
            var (gold, gems) = GetWorkTableUpgradeGoldAndDiamond(Id, Level);
            var purse = GameSave.Current.Get<ConsumablesProfile>();
            return purse.IsEnough(SharedConsts.CoinId, gold) && purse.IsEnough(SharedConsts.GemId, gems);
        }

        /// <summary>The upgrade is ready to be received. A damaged date counts as passed.</summary>
        public bool CheckCanReceive() => IsUpgrading && TimeKit.CheckDateExceededUtcTime(EndDate, false);

        public void Receiving()
        {
            if (CheckCanReceive()) UpdateEntity();
        }

        /// <summary>One level up at once.</summary>
        public bool UpdateEntity()
        {
            if (IsMaxLevel()) return false;
            Level++;
            EndUpgrade();
            IsPlayedUpgradeAnimInLevel = false;
            return true;
        }

        /// <summary>One level up, after the seconds if there are any; true only when it is done at once.</summary>
        public bool TryUpdateEntity(int upgradeTime)
        {
            if (IsMaxLevel() || IsUpgrading) return false;
            if (upgradeTime <= 0) return UpdateEntity();
            StartUpgrade(upgradeTime);
            return false;
        }

        public void SpeedUpOverTime() => EndAt(TimeKit.GetServerTimeUtc());

        /// <summary>Ends an upgrade that has at most these seconds left, else halves the rest; true when it ended.</summary>
        public bool SpeedUpReduceTime(int adsSpeedUpSpecialTime)
        {
            var left = GetUpdateLeftTime();
            var ends = left.TotalSeconds <= adsSpeedUpSpecialTime;
            EndAt(TimeKit.GetServerTimeUtc() + (ends ? TimeSpan.Zero : left / 2));
            return ends;
        }

        public int GetUpgradeSec() => UpgradeSeconds(Id, Level);

        public string GetEntryUpgradeTime() => TimeKit.GetLeftTimeText(GetUpgradeSec(), DateTimeFormat.Colon_NotShowHours);

        /// <summary>Negative once the upgrade is ready.</summary>
        public TimeSpan GetUpdateLeftTime() => TimeKit.GetTimeSpanByDate(EndDate, false);

        public int GetRestaurantId() => Row.Region;

        public void SetIsNeedPlayUpgradeAnimInUI(bool value) => IsNeedPlayUpgradeAnimInUI = value;

        public void DebugUpdateEntity(int addValue)
        {
            Level = Math.Clamp(Level + addValue, 1, MaxLevel());
            EndUpgrade();
        }

        public int GetUnlockLevel() => -1;

        internal static int UpgradeSeconds(int id, int level) => GameConfig.Current.QueryById(id) is DeviceEntry
            ? GameConfig.Current.Get<DeviceConfig>().GetUpgradeTime(id, level)
            : GameConfig.Current.Get<IngredientConfig>().GetUpgradeTime(id, level);

        void StartUpgrade(int seconds)
        {
            IsUpgrading = true;
            EndAt(TimeKit.GetServerTimeUtc().AddSeconds(seconds));
        }

        void EndUpgrade() => (IsUpgrading, LeftTime) = (false, "");

        void EndAt(DateTime moment) => LeftTime = DateTimeUtils.ToUnifiedString(moment);
    }
}
