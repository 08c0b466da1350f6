namespace Torvik.Quenbar.Gallery.Exhibits;

/// <summary>What lies over the kitchen while a level is played.</summary>
public static class Level
{
    [Exhibit("Level/Display")]
    public static void Display(Showcase show)
    {
        Kit.Background(show);
        var window = show.Put("ui://LevelWindowPackage/LevelMainWindow", default(Vector2));
        window.Size = show.Game.Stage.Size;
        var hud = show.Put("ui://LevelWindowPackage/CompGameTargetHudWithSinglePlayer", default(Vector2));
        hud.Child<Loader>("CompScores/IconScore")!.Url = "ui://CommonUIPackage/Goal_Gold";
        hud.Child<Text>("CompScores/TextSelfScore")!.Value = "158";
        hud.Child<Loader>("CompSideGoal/IconSideGoal")!.Url = "ui://CommonUIPackage/Goal_Customer";
        hud.Child<Text>("CompSideGoal/TextSideGoal")!.Value = "12";
        hud.Child<List>("ListLimit")!.AddItem()!.Child<Loader>("LoaderIcon")!.Url = "ui://CommonUIPackage/Limit_NoBurn";
        hud.Child<ProgressBar>("GoalProgress")!.Value = 83;
        for (var i = 1; i < 3; i++) hud.Child<UIComponent>($"GoalProgress/CompGoal_{i}")!.Controller("State")!.Index = 1;
        hud.Child<ProgressBar>("ComboProgress")!.Value = 75;
        show.Shot();
    }
}
