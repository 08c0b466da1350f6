/*
 * Takes the trophy counter's value from the growth profile, renews it on PlayerExpChanged, and
 * opens the road's window at a tap.
 */
using Torvik.Quenbar.EventDefine;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>The player's trophies.</summary>
public sealed class ExpHudItem : HudItemBase
{
    public override int ProfileValue => GameSave.Current.Get<PlayerGrowthProfile>().Exp;

    protected override void RegisterEvents() => Listen<UserEventDefine.PlayerExpChanged>(_ => ChangeDisplayToProfileData());

    protected override void OnClick() => Start(UISystem.Current.Open<PlayerGrowthWindow>);
}
