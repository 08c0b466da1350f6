namespace Torvik.Quenbar.Tutorial;

/// <summary>How far the player has come in the tutorial.</summary>
public sealed class GuideProfile : SavedProfile
{
    /// <summary>The levels that a new player is led through.</summary>
    public const int MaxNoviceLevel = 3;

    const float NormalRate = -1;

    /// <summary>How many of them were won.</summary>
    public int NoviceLevel;

    /// <summary>The last step of their window that was shown.</summary>
    public int ShowedNoviceLevel;

    /// <summary>The first steps of all guides that are done.</summary>
    public List<int> CompletedGuides = [];

    /// <summary>The mood, 0 to 1, with which the next guest comes; -1: a normal one.</summary>
    public float ForceCreateCustomerWithRate = NormalRate;

    /// <summary>The tutorial of the first levels is over.</summary>
    public bool IsPassedNoviceLevel => ShowedNoviceLevel > MaxNoviceLevel;

    public bool IsPassedLastNoviceLevel => NoviceLevel >= MaxNoviceLevel;

    public override void BeginSeasoned() => NoviceLevel = ShowedNoviceLevel = MaxNoviceLevel + 1;

    public void PassedNoviceLevel() => NoviceLevel++;

    public bool IsCompleted(int id) => CompletedGuides.Contains(id);

    public void Completed(int id)
    {
        if (IsCompleted(id)) return;
        CompletedGuides.Add(id);
        SaveToCache();
    }

    public void ResetGuide(int id) => CompletedGuides.Remove(id);
}
