/*
 * Shows a tier's badge as a still image or as an animated figure, with the class or the points on
 * it. SetData runs SetIcon and then SetText; SetIcon loads a figure only for a tier other than the
 * remembered one. The damage and entrance animations need that figure: without it the damage does
 * nothing and the special entrance falls back to the normal one. Texts hidden by the damage come
 * back with either entrance.
 */
namespace Torvik.Quenbar.Duel;

/// <summary>A tier's badge, still or alive, with the class on it; the highest tier bears the points.</summary>
public sealed class RestaurantPvpTierIconItem : UIComponent
{
    const string Glow = "Assets/Game/Effect/Prefab/Effect_UI_CommonBackgroundEffect.prefab";
    const int MostClasses = 10;

    [Child] readonly Graph _graphDownEffect = null!;
    [Child] readonly UIComponent _compIcon = null!;
    [Child("ShowIcon")] readonly Transition _showIcon = null!;
    [Child("CompIcon/ScaleTween")] readonly Transition _iconScaleTweenAnim = null!;
    [Child("CompIcon/Tier")] readonly Controller _tierCtrl = null!;
    [Child("CompIcon/GraphTierIcon")] readonly Graph _graphTierIcon = null!;
    [Child("CompIcon/LoaderTierIcon")] readonly Loader _loaderTierIcon = null!;
    [Child("CompIcon/TextTierClass")] readonly Text _textTierClass = null!;
    [Child("CompIcon/TextScore")] readonly Text _textScore = null!;

    SkeletalAnimator? _iconPuppetAnimation;

    /// <summary>The tier whose figure stands in the graph.</summary>
    int _currentDisplayTier = -1;

    public Text TextScore => _textScore;

    /// <summary>
    /// The highest tier has points where the others have a class, so one number carries both and
    /// SetText decides by the tier where it goes.
    /// </summary>
    public Task SetData(RestaurantPvpUserTierData userTierData, bool isDynamic) =>
        SetData(userTierData.Tier, userTierData.IsMaxTier ? userTierData.Score : userTierData.TierClass, isDynamic);

    /// <param name="textValue">The class or the points; -1 writes nothing.</param>
    public async Task SetData(int tier, int textValue, bool isDynamic)
    {
        await SetIcon(tier, isDynamic);
        SetText(tier, textValue);
    }

    public async Task SetIcon(int tier, bool isDynamic)
    {
        _tierCtrl.Page = $"{tier}";
        if (isDynamic)
        {
            // The figure is kept between calls: tier 3 after tier 3 only starts the idle clip
            // again, tier 4 after tier 3 loads a new figure.
            if (tier != _currentDisplayTier) await LoadFigure(tier);
            _iconPuppetAnimation?.PlaySkeletalClip("idle", isLoop: true);
            PlayIconScaleTweenAnimation();
        }

        // The swap waits for the load, so what was visible before stays in view until then.
        _loaderTierIcon.Visible = !isDynamic;
        _graphTierIcon.Visible = isDynamic;
    }

    async Task LoadFigure(int tier)
    {
        // Noted before the wait, so that a second call for the same tier during the load does not
        // start another one.
        _currentDisplayTier = tier;
        var badge = await UiToolkitUtils.CreateObjectToGraph(RestaurantPvpConfig.Current.QueryTierIconPuppetPath(tier)!, _graphTierIcon);
        _iconPuppetAnimation = badge?.Find("Puppet")?.Get<SkeletalAnimator>();
    }

    public void SetText(int tier, int textValue)
    {
        var isMaxTier = RestaurantPvpConfig.Current.IsMaxTier(tier);
        // One text is always emptied, so a reused badge keeps nothing from its last tier. A lower
        // tier with 3 shows III and no points; the highest with 4300 shows 4300 and no class.
        _textTierClass.Value = isMaxTier ? "" : GetTierClassStr(textValue);
        _textScore.Value = isMaxTier ? GetScoreStr(textValue) : "";
    }

    /// <summary>Roman, in plain letters: the game's font has no signs for numerals.</summary>
    public static string GetTierClassStr(int textValue) => textValue is >= 1 and <= MostClasses ? StringUtils.IntToRoman(textValue) : "";

    public static string GetScoreStr(int textValue) => textValue < 0 ? "" : $"{textValue}";

    public async Task CreateDownEffect(int tier)
    {
        // Tier 3 gives 300, tiers 4 and 5 give 330, and tier 6 gives 360.
        var scale = tier switch { < 4 => 300, < 6 => 330, _ => 360 };
        // A glow that is already there is only rescaled, so repeated calls do not pile up effects.
        if (_graphDownEffect.Shown is { } glow) glow.Scale = scale;
        else await UiToolkitUtils.CreateObjectToGraph(Glow, _graphDownEffect, scale);
    }

    /// <summary>The badge breaks. Its texts stay hidden.</summary>
    public async Task PlayDamageAnimation()
    {
        if (_iconPuppetAnimation is not { } badge) return;
        ShowTexts(false);
        badge.PlaySkeletalClip("damage", isLoop: false);
        await Clock.Game.Delay(badge.GetAnimationTime("damage"), this);
    }

    public void HideIcon()
    {
        _compIcon.Visible = false;
        _iconScaleTweenAnim.Stop();
    }

    public async Task PlayNormalShowIconAnimation()
    {
        _compIcon.Visible = true;
        ShowTexts(true);
        await _showIcon.PlayAsync();
        PlayIconScaleTweenAnimation();
    }

    /// <summary>The entrance of a new tier.</summary>
    public async Task PlaySpecialShowIconAnimation()
    {
        if (_iconPuppetAnimation is not { } badge)
        {
            await PlayNormalShowIconAnimation();
            return;
        }

        ShowTexts(false);
        _compIcon.Visible = true;
        badge.PlaySkeletalClip("show", isLoop: false, "idle", isNextLoop: true);
        // The wait covers only the show clip, so the texts return as the idle loop takes over.
        await Clock.Game.Delay(badge.GetAnimationTime("show"), this);
        ShowTexts(true);
        PlayIconScaleTweenAnimation();
    }

    public void PlayIconScaleTweenAnimation() => _iconScaleTweenAnim.Play(times: -1);

    void ShowTexts(bool isShown)
    {
        _textTierClass.Visible = isShown;
        _textScore.Visible = isShown;
    }
}
