namespace Torvik.Quenbar.Restaurant.Level;

public enum LevelStatus { PreStart = 0, Paused = 1, Running = 2, WaitFinish = 3, Finish = 4 }
