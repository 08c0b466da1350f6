/*
 * Shows effect prefabs on a plain blue background. Night has to come first, as it covers the whole
 * view; Put then places an effect in a holder at a given point and scale. Celebration plays its
 * effects one after another, and Flashes puts all of its own on the stage together.
 */
namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>Everything that flashes, glitters and rains, at the size in which screens show it.</summary>
public static class Effects
{
    const string Folder = "Assets/Game/Effect/Prefab/";

    [Exhibit("Effects/Celebration")]
    public static void Celebration(Showcase show)
    {
        Night(show);
        (string Name, float Scale, float Y)[] shows =
        [
            ("GameWin/Effect_shengli", 100, 1050), ("GameWin/Effect_WINyanhua", 100, 1050), ("GameWin/Confetti", 100, -40),
            ("Effect_Fireworks", 180, 900)
        ];
        foreach (var (name, scale, y) in shows)
        {
            var holder = Put(show, name, new(540, y), scale);
            // Names the strip after the part behind the slash: "GameWin/Confetti" gives
            // "Confetti". Without a slash IndexOf returns -1, so the slice starts at 0 and keeps
            // the whole name.
            show.Run(0.15).Strip(name[(name.IndexOf('/') + 1)..], 2.4);
            // Removed before the next effect starts, or the two would mix.
            holder.Dispose();
        }
    }

    [Exhibit("Effects/Flashes")]
    public static void Flashes(Showcase show)
    {
        Night(show);
        (string Name, float Scale)[] flashes =
        [
            ("Effect_jiesuocanting", 130), ("Unlock/Effect_biaotiXX", 1), ("IconFly/Effect_UI_Appear_Trophy", 45),
            ("IconFly/Effect_UI_FlyEnd_Trophy", 100), ("Effect_UI_BaoDian_Orange", 30),
            ("Effect_TuoWei/Effect_UI_HudFeiRu", 100), ("RestaurantPvp/Effect_zhuang2", 100), ("Effect_UI_WorktableUpgradeFinish", 80),
            ("Effect_UI_CommonBackgroundEffect", 200), ("Effect_renwuxuanze", 50),
            ("Effect_GuanqiaXinxi", 60), ("GameWin/Effect_BoosterShieldTop", 100),
        ];
        // Two columns, filled row by row: i = 5 lands at x 810, y 960.
        for (var i = 0; i < flashes.Length; i++) Put(show, flashes[i].Name, new(270 + i % 2 * 540, 200 + i / 2 * 380), flashes[i].Scale);
        show.Run(0.18).Shot("1");
        show.Run(0.2).Shot("2");
    }

    static Graph Put(Showcase show, string name, Vector2 place, float scale)
    {
        var holder = new Graph { Name = name, Position = place };
        // If no template is created, the holder stays empty and is still added.
        if (show.Game.Templates.Create($"{Folder}{name}.prefab") is { } effect) holder.Show(effect, scale);
        show.Game.Stage.Add(holder);
        return holder;
    }

    static void Night(Showcase show)
    {
        var sky = new Graph { Name = "Sky" };
        sky.DrawRectangle(View.Width, show.Game.View.Height, 0, default, Color.Parse("#2a79c9"));
        show.Game.Stage.Add(sky);
    }
}
