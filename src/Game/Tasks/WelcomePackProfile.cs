namespace Torvik.Quenbar.Tasks;

/// <summary>The pack that greets a new player. Nobody is offered one yet.</summary>
public sealed class WelcomePackProfile : PersistentScriptableObject
{
    public bool CanAutoOpenWindow() => false;
}
