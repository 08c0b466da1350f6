/*
 * Shows one row of an item's values before and after an upgrade. The static Of picks the
 * attributes worth a row, and the list's owner passes each with its values to Initialize, which
 * compares the displayed level with the next one. The result is kept in _changesWithUpgrade, so
 * that PlayUpgradeAnimation can later light up the rows whose value changes.
 */
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

public enum AttributeType { Portions, CookTime, Gold, OverCook }

/// <summary>One thing that an upgrade changes: what it is now, and what it will be.</summary>
public sealed class WorkTableUpgradeAttributeItem : AbstractUIComponent
{
    /// <summary>The device that learns to cook by itself with its first upgrade.</summary>
    const int AutoCookingDevice = 22000205;

    [Child] readonly Controller _status = null!;
    [Child("AttributeType")] readonly Controller _attributePage = null!;
    [Child] readonly Text _textAttributeName = null!;
    [Child] readonly Text _textCurrentValue = null!;
    [Child] readonly Text _textNextValue = null!;
    [Child] readonly Text _textMaxLevelValue = null!;
    [Child] readonly Loader _loaderAttribute = null!;
    [Child("CompUpgradeEffect/Upgrade")] readonly Transition _upgrade = null!;

    /// <summary>
    /// Belongs to the upgrade last shown. The animation has to be played before Initialize runs for
    /// the new level and overwrites it.
    /// </summary>
    bool _changesWithUpgrade;

    /// <summary>The item's attributes that are not the same on every level, with their values by level.</summary>
    public static List<(AttributeType Type, List<float> Values)> Of(UpgradableEntry item)
    {
        // Whatever is not a device must be an ingredient, or the cast throws. The order here is
        // the order of the rows.
        List<(AttributeType Type, List<float> Values)> all = item is DeviceEntry device
            ?
            [
                (AttributeType.Portions, device.Portions.ConvertAll(count => (float)count)),
                (AttributeType.CookTime, device.CookTime),
                (AttributeType.OverCook, device.OverCook),
            ]
            : [(AttributeType.Gold, ((IngredientEntry)item).Gold.ConvertAll(gold => (float)gold))];
        // Values of 3, 3, 3 get no row; 3, 3, 2 get one on all levels, even where the next step
        // changes nothing.
        return all.FindAll(attribute => attribute.Values.Distinct().Count() > 1);
    }

    public void Initialize(AttributeType type, List<float> values, WorkTableUpgradeItemData item)
    {
        var isMax = item.CurrentUpgradeStatus == UpgradeStatus.MaxLevel;
        // Levels count from 1 and the list from 0. At level 2 of 5, 4, 3 the current value is 4
        // and the next is 3.
        var current = values[item.DisplayLevel - 1];
        // At the highest level there is no next entry, so the current value stands in for it and
        // no index runs past the end.
        var next = isMax ? current : values[item.DisplayLevel];
        var (name, icon) = type switch
        {
            AttributeType.Portions => ("UPGRADE_SERVINGS_AT_A_TIME", "ico_number"),
            AttributeType.CookTime => ("UPGRADE_COOKING_TIME", "ico_time"),
            AttributeType.OverCook => ("UPGRADE_BURN_TIME", "ico_overcook"),
            _ => ("UPGRADE_PRICE", "ico_coin"),
        };
        // Exact comparison is enough, as both numbers are read from the list and not calculated.
        _changesWithUpgrade = next != current;
        _status.Page = isMax ? "MaxLevel" : _changesWithUpgrade ? "WaitUpgrade" : "Unchanged";
        _attributePage.Page = type == AttributeType.CookTime && item is { Id: AutoCookingDevice, Level: 1 } ? "AutoCooking" : "Normal";
        _textAttributeName.Value = StringUtils.GetLocalizedString(name) ?? "";
        _loaderAttribute.Url = "ui://WorkTableUpgradeWindowPackage/" + icon;
        // The invariant culture writes a decimal point whatever the language of the device.
        _textCurrentValue.Value = current.ToString(CultureInfo.InvariantCulture);
        _textMaxLevelValue.Value = _textCurrentValue.Value;
        _textNextValue.Value = next.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Lights up if the upgrade that it announced changes its value.</summary>
    public void PlayUpgradeAnimation()
    {
        if (_changesWithUpgrade) _upgrade.Play();
    }
}
