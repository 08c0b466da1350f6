/*
 * Carries the wheel to open on and an optional close callback.
 */
namespace Torvik.Quenbar.Tasks;

public sealed class LuckySpinWindowData
{
    public LuckySpinType Type;
    public Action? OnClose;
}
