namespace Torvik.Quenbar.Common.EffectHelper;

/// <summary>Every burst of a reward looks different, while the sources of one group keep in step.</summary>
public sealed class CommonReceiveRewardEffect : SceneComponent
{
    const int Seeds = 2000, SecondGroupOffset = 150;

    /// <summary>Names of the objects that carry the sources.</summary>
    public string[] NeedSetRandomSeedPs_1 = [], NeedSetRandomSeedPs_2 = [];

    protected override void OnCreate()
    {
        var seed = Game.Current.LookRandom.Next(Seeds);
        foreach (var source in Object.GetAll<Particles>())
        {
            if (NeedSetRandomSeedPs_1.Contains(source.Object.Name)) source.SetRandomSeed(seed);
            if (NeedSetRandomSeedPs_2.Contains(source.Object.Name)) source.SetRandomSeed(seed + SecondGroupOffset);
        }
    }
}
