using System.Reflection;
using Torvik.Quenbar.Common.TKCamera;

namespace Torvik.Quenbar.Assets;

/// <summary>Which class builds which scene, and what waits there for it.</summary>
public static class SceneManagerUtility
{
    public static string TemplateOf(string sceneName) => $"Assets/Game/Scenes/{sceneName}.scene";

    sealed class State
    {
        public readonly Dictionary<string, SceneArgs> Args = [];
        public readonly Dictionary<string, Type> ControllerTypes = [];
    }

    static State Current => Game.Current.Get<State>();

    public static string ActiveSceneName => Game.Current.World.ActiveScene.Name;

    public static T GetAttribute<T>(Type type) where T : Attribute =>
        type.GetCustomAttributes<T>(inherit: true).LastOrDefault()
            ?? throw new InvalidOperationException("场景控制器缺少SceneController标记" + typeof(T).Name);

    public static string GetSceneNameFromAttribute(Type type) => GetAttribute<SceneControllerAttribute>(type).SceneName;

    public static void RegisterSceneControllerType(Type type) => Current.ControllerTypes.TryAdd(GetSceneNameFromAttribute(type), type);

    public static Type GetSceneControllerType(string sceneName) => Current.ControllerTypes[sceneName];

    /// <summary>Hands over what waits for the controller's scene; the first one to ask takes it.</summary>
    public static T GetArgs<T>(Type type) where T : SceneArgs, new() =>
        Current.Args.Remove(GetSceneNameFromAttribute(type), out var args) && args is T wanted ? wanted : new T { IsNull = true };

    public static void SetArgs(string sceneName, SceneArgs args) => Current.Args[sceneName] = args;

    /// <summary>A switch that failed half way leaves nothing behind for a later one.</summary>
    public static void DropArgs(string sceneName) => Current.Args.Remove(sceneName);

    /// <summary>
    /// Opens a scene beside the others: its authored template, if there is one, and its controller. All but the loading
    /// scene become the active one at once, so that whatever they make belongs to them.
    /// </summary>
    public static Scene LoadScene(string sceneName)
    {
        var world = Game.Current.World;
        var scene = world.Load(sceneName);
        if (sceneName != SharedConsts.SceneNameLoading) world.SetActive(scene);
        var root = new SceneObject(sceneName);
        root.MoveTo(scene);
        var eye = new SceneObject("Main Camera", root);
        eye.Add<Camera>();
        eye.Add<CameraController>();
        if (Game.Current.Content.Exists(TemplateOf(sceneName))) Game.Current.Templates.Create(TemplateOf(sceneName), root, keepName: true);
        if (root.GetInChildren<ISceneBuilder>(evenInactive: true) == null && FindControllerType(sceneName) is { } type)
            root.Add((SceneComponent)Activator.CreateInstance(type)!);
        return scene;
    }

    public static Scene LoadSceneWithArgs(string sceneName, SceneArgs args)
    {
        SetArgs(sceneName, args);
        return LoadScene(sceneName);
    }

    static Type? FindControllerType(string sceneName) =>
        Game.Current.Get<ContentTypes>().All<ISceneBuilder>()
            .FirstOrDefault(type => type.GetCustomAttribute<SceneControllerAttribute>()?.SceneName == sceneName);

    /// <summary>Switches scenes behind the loading screen; ends when the new scene stands.</summary>
    public static Task LoadSceneWithLoadingScene(string sceneToUnload, string sceneToLoad, SceneArgs? args = null) =>
        Game.Current.Get<SceneSwitch>().Start(sceneToUnload, sceneToLoad, args ?? new SceneArgs { IsNull = true });
}
