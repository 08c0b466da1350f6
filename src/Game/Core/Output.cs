namespace Torvik.Quenbar.Entity.Abstract;

/// <summary>Where an avatar or frame can be won.</summary>
public enum AvaterItemEntryFromeType { BattlePass = 0, BrimoladeFun = 1, MixGift = 2 }

/// <summary>An avatar or frame that a timed event gives away.</summary>
public sealed class Output
{
    public AvaterItemEntryFromeType OutputType;
    public string OutputTypeParam = "";
}
