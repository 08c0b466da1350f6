namespace Torvik.Quenbar.Server;

/// <summary>The login. There is no server yet, so a player counts as logged in from the start.</summary>
public sealed class UserLogin : Singleton<UserLogin>
{
    public bool IsPlayFabLoggedIn => true;

    public string PlayFabId => PersistentObjectLocator.Find<GameSave>() == null ? "" : LoginUtils.GetPlayFabId();

    public Task Login() => Task.CompletedTask;
}
