using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>The player's trophies.</summary>
public sealed class ExpHudItem : HudItemBase
{
    const string GrowthWindow = "PlayerGrowthWindow";

    public override int ProfileValue => GameSave.Current.Get<PlayerGrowthProfile>().Exp;

    public override void Initialize(HudItemType type)
    {
        base.Initialize(type);
        Touchable = UISystem.Current.UIData.QueryByName(GrowthWindow) != null;
    }

    protected override void RegisterEvents() => Listen<UserEventDefine.PlayerExpChanged>(_ => ChangeDisplayToProfileData());

    protected override void OnClick() => UIWindowHelper.Open(GrowthWindow);
}
