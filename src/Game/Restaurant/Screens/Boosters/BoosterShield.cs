/*
 * Shows how many shields the player holds, on a HUD button and again in the help window that a
 * click on it opens. Both read the static Held, which looks the shield up in the config and counts
 * it in the save, and both write the number once, in Initialize.
 */
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>How many shields the player holds; without any it is not there.</summary>
public sealed class BtnBoosterShieldHud : Button
{
    [Child] readonly Loader _loaderBg = null!;
    [Child] readonly Text _textAmount = null!;

    /// <summary>
    /// Gives 0 as well when the config has no shield, so the button then hides like one with no
    /// stock.
    /// </summary>
    public static int Held => GameConfig.Current.Get<ConsumablesConfig>().QueryBoosterShield() is { } shield
        ? GameSave.Current.Get<ConsumablesProfile>().GetCount(shield.Id)
        : 0;

    public void Initialize()
    {
        Visible = Held > 0;
        _textAmount.Value = $"{Held}";
        Click.Add(() => UIWindowHelper.Open(nameof(BoosterShieldHelpWindow)));
    }

    public void SetBg(string url) => _loaderBg.Url = url;
}

/// <summary>Tells what a shield is good for.</summary>
public sealed class BoosterShieldHelpWindow : UIWindowView, IClosableWindow
{
    [Child("CompPanel/CompCount/TextCount")] readonly Text _textCount = null!;
    [Child("CompPanel/BtnClose")] readonly Button _btnClose = null!;

    public override Task Initialize<T>(T data)
    {
        _textCount.Value = $"{BtnBoosterShieldHud.Held}";
        _btnClose.Click.Add(CloseWindow);
        return Task.CompletedTask;
    }

    public void CloseWindow() => Close();
}
