namespace Torvik.Quenbar.Services.Audio;

/// <summary>While a device works.</summary>
public enum DeviceWorkingSound
{
    None = -1,
    Barbecue,
    Oven,
    Oven1,
    Oven2,
    CoffeeMachineGrinding,
    CoffeeMachineRunningWater,
    PutPlate,
    Ceramics,
    PlaceGlass,
    CastingRod,
    PullRod,
    CrabPotDown,
    CrabPotUp,
    PourWater,
    AddIce,
    Fried,
    Pancake,
    OvenDoor,
    PourCocoa,
    NoodlesBoil,
    BrothSimmer,
    SteamerHiss,
    TeaPour,
}

/// <summary>When a device is done.</summary>
public enum DeviceCompleteSound
{
    None = -1,
    OvenFinished,
    FishBite,
    ParrotReturns,
    Chopsticks,
    Gong,
}

/// <summary>When a dish is cooked.</summary>
public enum DeviceCookedSound
{
    None = -1,
}

/// <summary>When an ingredient is put into something.</summary>
public enum IngredientAddSound
{
    None = -1,
    PutPlate,
    Ceramics,
    PlaceGlass,
    PutCup,
    Ladle,
}

/// <summary>When a finger touches a container.</summary>
public enum TapContainerSound
{
    None = -1,
    TapOven,
    TapButton,
    TapMeat,
    TapWater,
    TapPaste,
    TapLever,
    TapSprinkles,
}

/// <summary>The kitchen names its sounds by kind; each is an effect of the same name.</summary>
public static class SoundEffectTypeExtensions
{
    public static SoundEffect Convert2SoundEffect(this DeviceWorkingSound sound) => Named(sound.ToString());

    public static SoundEffect Convert2SoundEffect(this DeviceCompleteSound sound) => Named(sound.ToString());

    public static SoundEffect Convert2SoundEffect(this DeviceCookedSound sound) => Named(sound.ToString());

    public static SoundEffect Convert2SoundEffect(this IngredientAddSound sound) => Named(sound.ToString());

    public static SoundEffect Convert2SoundEffect(this TapContainerSound sound) => Named(sound.ToString());

    static SoundEffect Named(string name) =>
        Enum.TryParse<SoundEffect>(name, out var effect) && Enum.IsDefined(effect) ? effect : SoundEffect.None;
}
