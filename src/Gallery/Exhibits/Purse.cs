using Torvik.Quenbar.EventDefine;
using Torvik.Quenbar.Shop.Rewards;

namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>
/// Gold and diamonds to give and take away. Opened with a data folder it changes a player's own save, and what was
/// given is there the next time.
/// </summary>
public static class Purse
{
    [Exhibit("Debug/Purse")]
    public static void Build(Showcase show)
    {
        Kit.Background(show);
        var hud = (CommonHudListContent)show.Put("ui://CommonHudPackage/CompHudList", new(540, 700));
        hud.SetData([HudItemType.Exp, HudItemType.Gold, HudItemType.Diamond]);
        hud.X = (View.Width - hud.Width) / 2;
        Row(show, SharedConsts.CoinId, "ui://Kit/icon-gold", 900);
        Row(show, SharedConsts.GemId, "ui://Kit/icon-gem", 1080);
        show.Run(0.1).Shot();
    }

    static void Row(Showcase show, int id, string icon, float y)
    {
        var purse = GameSave.Current.Get<ConsumablesProfile>();
        var (take, give) = (Kit.Button(show, "ButtonRed", new(200, y), "-100"), Kit.Button(show, "ButtonGreen", new(570, y), "+100"));
        take.Icon = give.Icon = icon;
        take.Click.Add(_ => purse.UseConsumable(id, "Debug", Math.Min(100, purse.GetCount(id))));
        give.Click.Add(_ =>
        {
            purse.AddConsumable(id, "Debug", 100);
            GeneralEventDefine.CurrencyFirstFlightEnd.SendEventMessage(id);   // nothing flies here
        });
    }
}
