namespace Torvik.Quenbar.Common.Utilities;

/// <summary>A service that exists once in a running game, made when it is first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Game.Current.Get<T>();
}
