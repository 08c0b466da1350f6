/*
 * Puts together a tier's badge, its name on a ribbon and an arch of stars. InitializeUI waits for
 * the badge, writes the name and then builds the row of stars anew; the highest tier has no stars
 * and ends early. The height of each star is computed when it is added, so a new curve coefficient
 * counts only for rows built after it. The ribbon remembers its scale from construction, and
 * showing or restoring it returns to that scale.
 */
namespace Torvik.Quenbar.Duel;

/// <summary>A standing as a picture: the badge under an arch of stars, and the tier's name.</summary>
public sealed class RestaurantPvpTierInfo : UIComponent
{
    /// <summary>From the middle of one star to the next.</summary>
    public const float StarPitch = 140;

    [Child("CompTierIcon")] readonly RestaurantPvpTierIconItem _tierIconItem = null!;
    [Child("CompTierName")] readonly RestaurantPvpTierNameItem _tierNameItem = null!;
    [Child] readonly List _listStar = null!;

    float _starCurveCoefficient = 0.001f;

    public RestaurantPvpTierIconItem TierIconItem => _tierIconItem;

    public RestaurantPvpTierNameItem TierNameItem => _tierNameItem;

    public List ListStar => _listStar;

    /// <summary>How many places a star stands right of the middle of its row.</summary>
    public static float FromMiddle(int index, int count) => index - (count - 1) / 2f;

    public Task InitializeSelfUI(bool isDynamicIcon, bool isShowDownEffect) =>
        InitializeUI(RestaurantPvpProfile.Current.GetSelfTierData(), isDynamicIcon, isShowDownEffect);

    public async Task InitializeUI(RestaurantPvpUserTierData tierData, bool isDynamicIcon, bool isShowDownEffect)
    {
        // The row tells how many stars the tier has, the data how many of them are lit: five
        // places with three won give three bright stars and then two dark ones.
        var stars = tierData.Row.TierStar;
        await _tierIconItem.SetData(tierData, isDynamicIcon);
        if (isShowDownEffect) await _tierIconItem.CreateDownEffect(tierData.Tier);
        _tierNameItem.SetData(tierData);
        _listStar.Visible = !tierData.IsMaxTier;
        if (tierData.IsMaxTier) return;

        _listStar.ReturnAll();
        for (var i = 0; i < stars; i++)
        {
            var star = (RestaurantPvpTierStarItem)_listStar.AddItem()!;
            star.Shift = new(0, GetStarPosY(i, stars));
            star.SetData(isBright: i < tierData.RevisedTierStar);
        }
    }

    /// <summary>
    /// A parabola around the middle of the row. With five stars and a coefficient of 0.001 the
    /// outer ones are 2 * 140 = 280 from the middle and shift by 280 * 280 * 0.001 = 78.4, their
    /// neighbours by 19.6 and the middle one by 0. With four stars none stands in the middle; the
    /// places are -1.5, -0.5, 0.5 and 1.5.
    /// </summary>
    public float GetStarPosY(int currentIndex, int totalCount) =>
        MathF.Pow(FromMiddle(currentIndex, totalCount) * StarPitch, 2) * _starCurveCoefficient;

    public void SetStarCurveCoefficient(float value) => _starCurveCoefficient = value;

    public void PlayIconScaleTweenAnimation() => _tierIconItem.PlayIconScaleTweenAnimation();
}

public sealed class RestaurantPvpTierStarItem : UIComponent
{
    [Child("Status")] readonly Controller _statusCtrl = null!;

    public void SetData(bool isBright) => _statusCtrl.Page = isBright ? "Bright" : "Dark";
}

/// <summary>The tier's name and class on a ribbon.</summary>
public sealed class RestaurantPvpTierNameItem : UIComponent
{
    [Child("Tier")] readonly Controller _tierController = null!;
    [Child] readonly Text _textTier = null!;

    Vector2 _sourceScale;

    /// <summary>
    /// Read before any tween has run; taken later, it could be a size from the middle of an
    /// animation.
    /// </summary>
    protected override void OnConstruct() => _sourceScale = Scale;

    public void SetData(RestaurantPvpUserTierData userTierData) => SetData(userTierData.Tier, userTierData.TierClass);

    public void SetData(int tier, int tierClass)
    {
        SetTierController(tier);
        SetName(tier, tierClass);
    }

    /// <summary>The page of the highest tier writes its name in gold.</summary>
    public void SetTierController(int tier) => _tierController.Page = $"{tier}";

    public void SetName(int tier, int tierClass) => _textTier.Value = GetTierName(tier, tierClass);

    public static string GetTierName(int tier, int tierClass)
    {
        var ladder = RestaurantPvpConfig.Current;
        var name = ladder.QueryTierNameByTier(tier) ?? "";
        // Class 2 of a lower tier gives the name, a space and 2. Class 0, or any class in the
        // highest tier, gives the name alone.
        return tierClass > 0 && !ladder.IsMaxTier(tier) ? $"{name} {tierClass}" : name;
    }

    public void PlayShowAnimation(float duration) => ScaleTo(_sourceScale, duration);

    public void PlayHideAnimation(float duration) => ScaleTo(Vector2.Zero, duration);

    public void RestoreScale()
    {
        // The tween goes first, since a running one would write over the restored scale. Kill
        // finds it by the target that ScaleTo sets.
        Game.Current.Tweens.Kill(this);
        Scale = _sourceScale;
    }

    void ScaleTo(Vector2 scale, float duration) => Tween.Value(Scale, scale, duration, value => Scale = value).SetTarget(this);
}
