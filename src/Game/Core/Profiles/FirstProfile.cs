namespace Torvik.Quenbar.Common.First;

/// <summary>Things that happen once; the numbers stand in the save.</summary>
public enum FirstType
{
    FirstEnterGame = 1,
    FirstPassedLevelEight = 2,
    FirstShowQuestionnaireWindow = 3,
}

/// <summary>What has happened for the first time already.</summary>
public sealed class FirstProfile : SavedProfile
{
    public List<FirstType> Entries = [];

    public bool CheckFirstFinishedStatus(FirstType type) => Entries.Contains(type);

    public void SetFirstFinishedStatus(FirstType type, bool isFinish)
    {
        if (!isFinish) Entries.Remove(type);
        else if (!Entries.Contains(type)) Entries.Add(type);
        SaveToCache();
    }
}
