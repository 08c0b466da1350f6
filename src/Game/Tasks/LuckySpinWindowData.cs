/*
 * Names the two wheels and carries a window's opening choice.
 */
namespace Torvik.Quenbar.Tasks;

public enum LuckySpinType { General = 0, Super = 1 }

public sealed class LuckySpinWindowData
{
    public LuckySpinType Type;
    public Action? OnClose;
}
