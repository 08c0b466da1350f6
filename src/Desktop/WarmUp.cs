using System.Reflection;
using System.Runtime.CompilerServices;

namespace Torvik.Quenbar.Desktop;

/// <summary>Compiles the game's code on a spare core while the player looks at the street, so that the first guest does not make the picture stumble.</summary>
static class WarmUp
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static void Start() => new Thread(Compile) { IsBackground = true, Priority = ThreadPriority.Lowest, Name = "Warm-up" }.Start();

    static void Compile()
    {
        foreach (var assembly in (ReadOnlySpan<Assembly>)[typeof(UISystem).Assembly, typeof(Game).Assembly])
            foreach (var type in assembly.GetTypes())
            {
                if (type.ContainsGenericParameters || type.IsInterface) continue;
                foreach (var method in type.GetMethods(Own)) Prepare(method);
                foreach (var constructor in type.GetConstructors(Own & ~BindingFlags.Static)) Prepare(constructor);
            }
    }

    static void Prepare(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
        catch (Exception error) when (error is PlatformNotSupportedException or NotSupportedException or BadImageFormatException or TypeLoadException) { }   // it is compiled when it is called
    }
}
