namespace Torvik.Quenbar.Common.BaseInfo;

public sealed partial class PlayerBehaviorProfile
{
    /// <summary>Sets a career number and writes the save at once.</summary>
    public void SetPlayerCareerValueByType(PlayerCareerType type, float value)
    {
        CareerData.Set(type, value);
        SaveToFile();
    }
}
