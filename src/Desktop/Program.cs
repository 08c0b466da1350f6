namespace Torvik.Quenbar.Desktop;

static class Program
{
    static int Main()
    {
        using var game = new Game();
        game.Run(1);
        return 0;
    }
}
