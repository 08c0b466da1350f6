/*
 * Shows one drawn card, from its back to its face, and sends its icon to the player on collecting.
 * Initialize comes first: it loads the sparks, hooks Pop into the show transition and resets the
 * card. PlayShowAnimation then fills in the card and plays the transition, which calls Pop at its
 * marked moment to swap back for face. The derived classes decide what surrounds this: one sways
 * after the show, the other flies to its place. Reset makes the same object ready for another
 * draw.
 */
using Torvik.Quenbar.Common.IconFly;
using Torvik.Quenbar.Restaurant.Cards;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Shop.CardWindows;

/// <summary>A drawn card: it turns from its back to its face with a pop, and flies to the player when it is collected.</summary>
public abstract class CardRandomlyObtainedItemBase : UIComponent
{
    const string PopEffect = "Assets/Game/Effect/Prefab/CardLuckyBox/Effect_UI_CardPop.prefab";

    [Child] readonly Graph _graphPopEffect = null!;
    [Child("CompBase/LoaderIcon")] readonly Loader _loaderIcon = null!;
    [Child("CompBase/LoaderUnknown")] readonly Loader _loaderUnknown = null!;
    [Child] readonly UIComponent _compCaption = null!;
    [Child("CompCaption/TextName")] readonly Text _textName = null!;
    /// <summary>
    /// Optional, since a layout may lack it; PlayShowAnimation writes the description only where
    /// the text exists.
    /// </summary>
    [Child("CompCaption/TextDescribe")] readonly Text? _textDescribe = null;
    [Child("Show")] readonly Transition _showAnim = null!;

    List<Particles> _pop = [];
    CardEntry _cardEntry = null!;

    protected float TimeScale { get; private set; } = 1;

    protected virtual float PopPsScale => 80;

    public virtual async Task Initialize()
    {
        _pop = await CreateEffect(PopEffect, _graphPopEffect, PopPsScale);
        _showAnim.SetHook("Pop", Pop);
        Reset();
    }

    /// <summary>
    /// Gives an empty list when no object was created, so that later loops over the particles
    /// simply do nothing.
    /// </summary>
    protected static async Task<List<Particles>> CreateEffect(string path, Graph holder, float scale) =>
        (await UiToolkitUtils.CreateObjectToGraph(path, holder, scale))?.GetAll<Particles>() ?? [];

    public virtual void Reset()
    {
        _graphPopEffect.Visible = false;
        _compCaption.Visible = false;
        _loaderIcon.Visible = false;
        // The face starts with no width and the back at full width, the two ends of a turn about
        // the upright axis.
        _loaderIcon.Scale = new(0, 1);
        _loaderUnknown.Visible = true;
        _loaderUnknown.Scale = Vector2.One;
        Visible = false;
    }

    /// <param name="soundDelay">Seconds until the face is seen.</param>
    protected Task PlayShowAnimation(CardEntry cardEntry, float soundDelay)
    {
        // Kept for PlayCollectAnimation, which needs the card's id; collecting therefore requires
        // an earlier show.
        _cardEntry = cardEntry;
        _loaderIcon.Url = cardEntry.IconUrl;
        _loaderUnknown.Url = cardEntry.UnknownBackIconUrl;
        _textName.Value = cardEntry.NameText ?? "";
        _textDescribe?.Value = cardEntry.Describe ?? "";
        SEManager.Instance.Play(SoundEffect.RandomCard, delay: soundDelay);
        Visible = true;
        return _showAnim.PlayAsync();
    }

    /// <summary>
    /// Called by the hook in the transition and not by code here, so the swap stays in step with
    /// the turn at any speed.
    /// </summary>
    void Pop()
    {
        _loaderUnknown.Visible = false;
        _loaderIcon.Visible = true;
        _compCaption.Visible = true;
        _graphPopEffect.Visible = true;
        _pop.ForEach(sparks => sparks.Play());
    }

    /// <summary>
    /// Returns at once and goes on by itself, so a window can start several cards with growing
    /// delays. The sparks and the caption vanish immediately, the icon flies after the delay.
    /// </summary>
    public virtual void PlayCollectAnimation(float delayTime) => Start(async () =>
    {
        _graphPopEffect.Visible = false;
        _compCaption.Visible = false;
        await Clock.Game.Delay(delayTime, this);
        await new UniversalReceiveRewardEffectController().PlayAnimation(
            new() { RewardId = _cardEntry.Id, SourceObj = _loaderIcon, FlyCount = 1, HideSourceObj = true });
    });

    /// <summary>
    /// Changes what is already running and keeps the value, which a derived class needs for
    /// animations it starts later.
    /// </summary>
    public virtual void SetTimeScale(float timeScale)
    {
        TimeScale = timeScale;
        _showAnim.TimeScale = timeScale;
        _pop.ForEach(sparks => sparks.SimulationSpeed = timeScale);
    }
}

/// <summary>The single card of its window; it sways once when it lies open.</summary>
public sealed class CompRandomlyObtainedItem : CardRandomlyObtainedItemBase
{
    const float SoundDelay = 0.55f;
    const float UntilSway = 0.5f;

    [Child("Sway")] readonly Transition _swayAnim = null!;

    protected override float PopPsScale => 110;

    public async Task Show(CardEntry cardEntry)
    {
        // After a replacement the same item still lies open from the last card, so it is turned
        // back first.
        Reset();
        await PlayShowAnimation(cardEntry, SoundDelay);
        _swayAnim.Play(delay: UntilSway);
    }

    public override void Reset()
    {
        base.Reset();
        _swayAnim.Stop();
    }

    public override void PlayCollectAnimation(float delayTime)
    {
        // Ends the sway before the icon takes off, so that the two movements do not mix.
        _swayAnim.Stop();
        base.PlayCollectAnimation(delayTime);
    }
}
