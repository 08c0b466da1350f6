using Torvik.Quenbar.Common.Words;
using Torvik.Quenbar.Server;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Team.UI;

/// <summary>What the team's pages and windows share.</summary>
static class TeamScreens
{
    public const string Package = "ui://TeamWindowPackage/";

    public static class Icons
    {
        public const string Trophy = "ui://CommonResIconPackage/ico_jiangbei";
        public const string Activity = "ui://CommonResIconPackage/ico_gonghuihuoyue";
        public const string Star = "ui://CommonResIconPackage/ico_xingxing";
        public const string Gold = "ui://CommonResIconPackage/ico_cantingjinbi";
        public const string Gem = "ui://CommonResIconPackage/ico_baoshi";
    }

    public static TeamManager Manager => TeamManager.Instance;

    public static string Say(string key, params object?[] args) => StringUtils.GetLocalizedString(key, args)!;

    /// <summary>Opens the offline window when it is true.</summary>
    public static bool IsOffline() => NetworkHelper.CheckNetError(isShowNetOffLineWindow: true);

    /// <summary>Asks a question; closing it is a no.</summary>
    /// <param name="isFarewell">The yes is the red button then, as wherever a player leaves, and the green one stays.</param>
    public static async Task<bool> Confirm(string titleKey, string question, string? quitTitle = null, bool isFarewell = false)
    {
        var isConfirmed = false;
        var window = await UISystem.Current.Open<CommonTipsWindow, CommonTipsWindowData>(new()
        {
            Title = Say(titleKey),
            Tips = question,
            ShowConfirmButton = true,
            ShowQuitButton = true,
            ConfirmButtonTitle = isFarewell ? Say("BUTTON_STAY") : null,
            QuitButtonTitle = isFarewell ? Say(titleKey) : quitTitle,
            ConfirmCallback = () => isConfirmed = !isFarewell,
            QuitCallback = () => isConfirmed = isFarewell,
        });
        await Clock.Real.Until(() => window.IsClose);
        return isConfirmed;
    }

    /// <summary>Trims what the player has typed and covers its bad words.</summary>
    public static async Task<string> Censor(string typed)
    {
        var filter = await WordFilterManager.Instance.CreateFilter();
        return filter?.ReplaceAll(typed.Trim()) ?? typed.Trim();
    }

    /// <summary>Where a reward flies from; nowhere when that has gone while the server answered.</summary>
    public static UIObject? Alive(UIObject source) => source.IsDisposed ? null : source;

    /// <summary>The page of a controller that frames a reward.</summary>
    public static string RewardKind(RewardItem reward)
    {
        if (RewardHelperNew.IsCardReward(reward) || RewardHelperNew.IsRandomCardReward(reward)) return "Card";
        return RewardHelperNew.IsShortcutPropReward(reward) ? "ShortcutProp" : "Other";
    }
}
