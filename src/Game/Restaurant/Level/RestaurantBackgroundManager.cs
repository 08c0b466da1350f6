/*
 * Chooses one background picture when the component starts and gives it to the sprite. Until the
 * novice level is passed, picture and place are fixed; afterwards the name configured for the
 * current level decides, and the level's region leads to the restaurant whose folder holds it.
 */
using Torvik.Quenbar.Tutorial;

namespace Torvik.Quenbar.Restaurant.Level;

/// <summary>Hangs the level's own view behind the kitchen, if it has one.</summary>
public sealed class RestaurantBackgroundManager : SceneComponent
{
    const string FirstPicture = "26000001_0";

    /// <summary>Where the view of the novice levels hangs below its holder.</summary>
    static readonly Vector3 FirstPlace = new(0, -2.14f, 0);

    public Sprite BgSprite = null!;

    protected override void OnStart() => SetBgSprite();

    void SetBgSprite()
    {
        if (!GameSave.Current.Get<GuideProfile>().IsPassedNoviceLevel)
        {
            Show(FirstItems.Restaurant, FirstPicture);
            BgSprite.Object.Position = FirstPlace;
            return;
        }
        var (levels, level) = (GameConfig.Current.Get<LevelConfig>(), LevelInfo.Current.LevelId);
        if (levels.GetRestaurantBgName(level) is { Length: > 0 } name)
            Show(GameConfig.Current.Get<RestaurantConfig>().GetIdByRegionId(levels.GetRegionById(level)), name);
    }

    void Show(int restaurant, string name)
    {
        var address = $"Assets/Game/Restaurants/Restaurant_{restaurant}/Textures/Background/{name}.jpg";
        // A picture that does not exist leaves the sprite as it was, without an error.
        if (Game.Current.Content.Exists(address)) BgSprite.Src = address;
    }
}
