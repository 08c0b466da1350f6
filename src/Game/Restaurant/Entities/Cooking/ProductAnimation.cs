/*
 * Gives the components that show a product's state a common base, and a version with plain
 * pictures. Initialize stores the product and reads the stages of the linked items once;
 * OnProductStateChanged then picks the look from the product's state and those stages. Cooking,
 * done and burnt looks each have their own rule for which stages count.
 */
namespace Torvik.Quenbar.Restaurant.Entities;

/// <summary>Which upgrade stages choose a look: none, both linked items, or only the first.</summary>
public enum BaseAnimationType { None = -1, CtrByBoth = 0, CtrByFirst = 1 }

/// <summary>Shows the state of a product on the product itself.</summary>
public abstract class ProductAnimation : SceneComponent
{
    /// <summary>An item whose stage shapes the look; 0 for none.</summary>
    public int LinkId1;

    public int LinkId2;

    public BaseAnimationType CookingAniType = BaseAnimationType.CtrByFirst;
    public BaseAnimationType BurntAniType = BaseAnimationType.CtrByFirst;
    public BaseAnimationType DoneAniType = BaseAnimationType.CtrByFirst;

    protected AbstractProductCooking? CookerProduct { get; private set; }

    /// <summary>
    /// Read in Initialize, so a later upgrade does not show until that runs again.
    /// </summary>
    protected int GraphLevel1 { get; set; }

    protected int GraphLevel2 { get; private set; }

    public void Initialize(AbstractProductCooking productCooking)
    {
        (CookerProduct, GraphLevel1, GraphLevel2) = (productCooking, Stage.Of(LinkId1), Stage.Of(LinkId2));
    }

    /// <summary>
    /// Swaps the product but keeps the stages already read.
    /// </summary>
    public void SetCookerProduct(AbstractProductCooking productCooking) => CookerProduct = productCooking;

    public virtual void OnProductStateChanged()
    {
    }

    public virtual void SetAnimRunningState(bool isStop)
    {
    }
}

/// <summary>One picture for each state and stage.</summary>
public sealed class ProductAnimationSprite : ProductAnimation
{
    public Sprite? Render;
    public string[] CookingSprites = [];
    public string[] CookedSprites = [];
    public string[] BurntSprites = [];

    public override void OnProductStateChanged()
    {
        if (Render == null || CookerProduct == null) return;
        // Burning still shows the cooked picture, and a state without a picture here, such as
        // Preparing, leaves the present one in place.
        Render.Src = CookerProduct.CurrentState switch
        {
            ProductState.Cooked or ProductState.Burning => GetSprite(CookedSprites, DoneAniType),
            ProductState.Burnt => GetSprite(BurntSprites, BurntAniType),
            ProductState.Cooking => GetSprite(CookingSprites, CookingAniType),
            _ => Render.Src,
        };
    }

    /// <summary>
    /// With None the picture of stage 1 is used, whatever the links are.
    /// </summary>
    string GetSprite(string[] sprites, BaseAnimationType type) => Stage.Picture(sprites, type switch
    {
        BaseAnimationType.CtrByFirst => GraphLevel1,
        BaseAnimationType.CtrByBoth => Stage.OfBoth(GraphLevel1, GraphLevel2),
        _ => 1,
    });
}
