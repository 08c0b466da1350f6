using Torvik.Quenbar.GameSetting.Model;

namespace Torvik.Quenbar.Player.Growth;

/// <summary>What the views of the trophy road and the league share: the places of their pictures, and steps of their shows.</summary>
public static class PlayerGrowthHelper
{
    public const string RoadPackage = "ui://PlayerGrowthWindowPackage/";
    public const string StagePackage = "ui://PlayerStageCommonPackage/";
    public const string StageEffects = "Assets/Game/Effect/Prefab/Stage/";

    /// <summary>The banners of the stages are the same in every language.</summary>
    public static string GetStageAssetPackageName() => $"PlayerStage{LanguageType.English}Package";

    /// <summary>The picture that the road has of its own for a row, or null.</summary>
    public static string? OwnIconUrl(int id)
    {
        var url = $"ui://PlayerGrowthIconPackage/icon_{id}";
        return Game.Current.Packages.Exists(url) ? url : null;
    }

    /// <summary>Plays an effect from its beginning; an earlier one in that graph goes.</summary>
    public static Task Flash(this Graph graph, string effect, float scale = Camera.WorldUnit)
    {
        graph.Visible = true;
        return UiToolkitUtils.CreateObjectToGraph(effect, graph, scale);
    }

    /// <summary>A rest in a show, during which touches wait.</summary>
    public static async Task Pause(this UIObject owner, float seconds)
    {
        using var block = UITouchController.Block(owner);
        await Clock.Game.Delay(seconds, owner);
    }
}
