using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Restaurant.Screens;

/// <summary>What won and lost levels show alike.</summary>
static class ResultParts
{
    public const float FadeTime = 0.2f;

    const string ThreeStar = "Assets/Game/Restaurants/UI/Prefabs/ThreeStar.prefab";

    /// <summary>Only gold is told apart by where it came from; without that list the screen is laid out anew.</summary>
    public static string DetailPage => LevelManager.Instance?.LevelGoal == LevelGoal.Gold ? "Rows" : "None";

    /// <summary>The stars, still invisible; a special level has none.</summary>
    public static async Task<SkeletalAnimator?> CreateStar(Graph holder, int stars)
    {
        if (LevelInfo.Current.LevelType == LevelType.SpecialRule) return null;
        var animator = (await UiToolkitUtils.CreateObjectToGraph(ThreeStar, holder))?.Find("Puppet")?.Get<SkeletalAnimator>();
        animator?.PlaySkeletalClip($"idle{stars}", isLoop: true);
        animator?.SetSkeletonAlpha(0);
        return animator;
    }
}
