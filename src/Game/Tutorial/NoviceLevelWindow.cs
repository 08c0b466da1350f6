namespace Torvik.Quenbar.Tutorial;

/// <summary>Stands in the street's place for a new player. As long as nobody leads through the first levels, it hands over.</summary>
public sealed class NoviceLevelWindow : UIWindowView
{
    public override Task Initialize<T>(T data)
    {
        Listen<SceneEventDefine.SceneLoadCompleted>(_ => GuideEventDefine.FTUEGuideEnd.SendEventMessage(CloseImmediately));
        return Task.CompletedTask;
    }
}
