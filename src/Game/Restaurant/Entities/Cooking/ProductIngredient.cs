using Torvik.Quenbar.Restaurant.Level;
using Torvik.Quenbar.Services.Audio;

namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>One ingredient as it lies on a product that needs no cooking: on a plate, in a glass, in an order.</summary>
public abstract class ProductIngredient : SceneComponent
{
    /// <summary>Played once, when the next ingredient comes.</summary>
    public IngredientAddSound AddSound = IngredientAddSound.None;

    public int LinkedId;

    /// <summary>A device that shapes its look too; 0 for none.</summary>
    public int DeviceId;

    /// <summary>The place it is meant for; below 1 any.</summary>
    public int DependIndex;

    public List<Dependency> Dependencies = [];

    /// <summary>Ingredients that cover this one.</summary>
    public List<int> RepulsionSeries = [];

    /// <summary>Flashes where everything is done at once.</summary>
    public SceneObject? FlashPotGo;

    protected int GraphLevel { get; private set; }

    protected int DeviceGraphLevel { get; private set; }

    protected ProductHolder? ProductHolder { get; private set; }

    public SceneEvent<bool> OnInitialize = new();

    public SceneEvent<int> OnAddIngredient = new();

    /// <param name="isOrder">It belongs to the picture of an order: finished and silent.</param>
    public void Initialize(bool isOrder, ProductHolder? holder)
    {
        (ProductHolder, GraphLevel, DeviceGraphLevel) = (holder, Stage.Of(LinkedId), Stage.Of(DeviceId));
        OnInitialize.Invoke(isOrder);
        InitGraph(isOrder);
        if (isOrder) AddSound = IngredientAddSound.None;
        else if (LevelManager.Instance is { } level && level.CheckDevicesIsSpeedUp(out _, out var isFlashWork) && isFlashWork)
            Effects.ShowFlashPot(FlashPotGo);
    }

    public virtual void AddIngredient(int addIngredientId)
    {
        if (ProductHolder == null) return;
        foreach (var held in ProductHolder.Ingredients) if (held != LinkedId) OnAddIngredient.Invoke(held);
        SEManager.Instance.Play(AddSound.Convert2SoundEffect());
        AddSound = IngredientAddSound.None;
    }

    protected abstract void InitGraph(bool isOrder);
}

/// <summary>Which upgrade stages choose the picture.</summary>
public enum ProductSpriteType { CtrByIngredient = 0, CtrByIngredientAndDevice = 1, CtrByDevice = 2 }

public sealed class ProductIngredientWithSprite : ProductIngredient
{
    public ProductSpriteType ProductSprType;
    public Sprite Render = null!;
    public string[] Sprites = [];

    public override void AddIngredient(int addIngredientId)
    {
        if (ProductHolder != null && addIngredientId != LinkedId && RepulsionSeries.Contains(addIngredientId))
            Render.Object.IsActive = false;
        base.AddIngredient(addIngredientId);
    }

    protected override void InitGraph(bool isOrder)
    {
        if (Sprites.Length < GraphLevel) Log.Error($"SpriteIngredientEntity ID {LinkedId} GraphLevel  Greater Than Sprites Length");
        Render.Src = Stage.Picture(Sprites, ProductSprType switch
        {
            ProductSpriteType.CtrByIngredient => GraphLevel,
            ProductSpriteType.CtrByIngredientAndDevice => Stage.OfBoth(GraphLevel, DeviceGraphLevel),
            ProductSpriteType.CtrByDevice => DeviceGraphLevel,
            _ => 1,
        });
        foreach (var piece in Object.GetAll<UpgradableEntity>())
            piece.Initialize(piece.LinkedId == 0 ? GraphLevel : Stage.Of(piece.LinkedId));
    }
}

/// <summary>An ingredient that moves until it is done.</summary>
public sealed class ProductIngredientWithPuppet : ProductIngredient, IIngredientState, IPlaysClips
{
    public bool HaveWorkAnimation;
    public BaseAnimationType WorkAnimationType = BaseAnimationType.CtrByFirst;
    public BaseAnimationType DoneAnimationType = BaseAnimationType.CtrByFirst;
    public Figure PuppetAnimation = null!;

    bool _isCooking;

    public bool IsCooking() => _isCooking;

    public bool IsBurt() => false;

    public bool IsReadyToServe() => false;

    public bool IsAccepting() => false;

    protected override void InitGraph(bool isOrder)
    {
        _isCooking = true;
        if (!HaveWorkAnimation || isOrder) ShowDone();
        else PuppetAnimation.Play("work" + Suffix(WorkAnimationType), loop: false, completed: ShowDone);
    }

    void ShowDone()
    {
        _isCooking = false;
        PuppetAnimation.Play("done" + Suffix(DoneAnimationType));
    }

    public void ListClips(ClipList clips)
    {
        var (own, device) = (clips.StageOf(LinkedId), clips.StageOf(DeviceId));
        if (HaveWorkAnimation) clips.Add(PuppetAnimation, "work" + Suffix(WorkAnimationType, own, device));
        clips.Add(PuppetAnimation, "done" + Suffix(DoneAnimationType, own, device));
    }

    string Suffix(BaseAnimationType type) => Suffix(type, GraphLevel, DeviceGraphLevel);

    static string Suffix(BaseAnimationType type, int own, int device) => type switch
    {
        BaseAnimationType.CtrByFirst => $"{own}",
        BaseAnimationType.CtrByBoth => $"{device}_{own}",
        _ => "",
    };
}

/// <summary>The clip of one ingredient in a picture that several share.</summary>
public sealed class ProductAnimationSetting
{
    public int IngredientId = -1;

    /// <summary>Its track, and how the clip's name begins.</summary>
    public int AnimationIndex = -1;

    /// <summary>Once it is done, its work clip plays before the done one.</summary>
    public bool HaveDoneWorkAnimation;

    public DeviceWorkingSound WorkSounds = DeviceWorkingSound.None;
    public BaseAnimationType CookingAnimationType = BaseAnimationType.CtrByFirst;
    public BaseAnimationType DoneAnimationType = BaseAnimationType.CtrByFirst;
    public BaseAnimationType BurntAnimationType = BaseAnimationType.CtrByFirst;
}

/// <summary>Several ingredients in one picture, each on a track of its own.</summary>
public sealed class ProductIngredientGroup : SceneComponent
{
    public List<int> Ingredients = [];
    public List<Dependency> Dependencies = [];
    public List<ProductAnimationSetting> AnimationSettings = [];
    public Figure PuppetAnimation = null!;

    /// <returns>Those that it cannot show.</returns>
    public List<int> TryAddIngredients(List<int> ingredients) => ingredients.FindAll(ingredient => !AddIngredient(ingredient));

    bool AddIngredient(int ingredient)
    {
        if (AnimationSettings.Find(one => one.IngredientId == ingredient) is not { } setting) return false;
        var stage = setting.DoneAnimationType == BaseAnimationType.CtrByFirst ? $"{Stage.Of(ingredient)}" : "";
        PuppetAnimation.Play($"{setting.AnimationIndex}done{stage}", track: setting.AnimationIndex);
        return true;
    }
}
