/*
 * Builds the command "plan", which works out levels without a window and prints what they hold.
 * Run sets up a game, the core services and one LevelInfo, in that order, and refuses unknown ids.
 * Print then points that shared LevelInfo at one level after another and gives it to a new
 * LevelSimulator. Either the simulator's own log or a summary of its orders goes to the console.
 */
using System.CommandLine;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>Prints what levels hold for a new player: goal, guests, orders and the gold that they bring.</summary>
static class PlanCommand
{
    public static Command Create()
    {
        var ids = new Argument<int[]>("level")
        {
            Description = "Ids of levels; all levels when none is given",
            Arity = ArgumentArity.ZeroOrMore
        };
        // The default is fixed, so repeated runs without this option start from the same seed.
        var seed = new Option<int>("--seed") { Description = "Another number plans other orders", DefaultValueFactory = _ => 1 };
        var raw = new Option<bool>("--raw") { Description = "Only the ids and prices of the dishes, and their sums" };
        var command = new Command("plan", "Prints the plan of a level") { ids, seed, raw };
        command.SetAction(parsed => Run(parsed.GetValue(ids) ?? [], parsed.GetValue(seed), parsed.GetValue(raw)));
        return command;
    }

    static int Run(int[] ids, int seed, bool isRaw)
    {
        using var game = new Game(new() { Seed = seed }).WithSeasonedPlayer();
        if (game.Content.Problem is { } problem) return Program.Refuse(problem);
        CoreServices.Start();
        PersistentObjectLocator.Register(new LevelInfo());
        var levels = GameConfig.Current.Get<LevelConfig>();
        // Array.Find gives 0 when no id fails the test; another result is the first unknown id,
        // and the command ends with 1 before any level is printed.
        if (Array.Find(ids, id => levels.QueryById(id) == null) is var unknown && unknown != 0)
            return Program.Refuse($"There is no level {unknown}");
        foreach (var id in ids.Length > 0 ? ids : [.. levels.Entries.Select(level => level.Id)]) Print(id, isRaw);
        return 0;
    }

    static void Print(int id, bool isRaw)
    {
        var level = LevelInfo.Current;
        // The id goes in first, because the next line already reads this level's LevelScore from
        // the same object.
        level.LevelId = id;
        var simulator = new LevelSimulator(level, level.LevelScore[0]);
        if (isRaw) PrintLog(simulator);
        else PrintSummary(level, simulator);
    }

    static void PrintLog(LevelSimulator simulator)
    {
        // A new log for each level, so the text of the level before is not printed again. It must
        // be the sink before OnSimulate runs, because what is logged there is the output.
        var log = new MemoryLog();
        Game.Current.LogSink = log;
        simulator.OnSimulate();
        foreach (var (_, text) in log.Lines) Console.Write(text);
    }

    static void PrintSummary(LevelInfo level, LevelSimulator simulator)
    {
        var (id, orders) = (level.LevelId, simulator.Orders);
        Console.WriteLine($"Level {id}, number {level.RegionLvl} of {RestaurantName(level.Region)}");
        Console.WriteLine(
            $"  goal       {level.LevelGoal}: "
            + $"{string.Join(" / ", level.LevelScore)}{(level.HaveLimit ? "; " + string.Join(", ", level.Limits) : "")}");
        Console.WriteLine(level.HaveLimitTimer
            ? $"  guests     as many as come in {level.LimitTimer} s, one about every {level.Spawn:0.0} s; each waits {level.WaitTime:0} s"
            : $"  guests     {level.CustomerNum}, one about every {level.Spawn:0.0} s; each waits {level.WaitTime:0} s");
        Console.WriteLine(
            $"  orders     {orders.Count}{(level.HaveLimitTimer ? " to begin with" : "")}, {orders.Sum(order => order.Count)} dishes");
        foreach (var order in orders)
            Console.WriteLine($"    {OrderGeneratorUtility.ExpectedOrderPrice(id, order),4}  {string.Join(", ", order.Select(DishName))}");
        Console.WriteLine($"  gold       {orders.Sum(order => OrderGeneratorUtility.ExpectedOrderPrice(id, order))} expected");
        // OrderCompleteNumAverage is turned over to get the seconds for one order: 0.05 gives 1 /
        // 0.05 = 20 s. Levels with another goal get no such line.
        if (level.LevelGoal == LevelGoal.Gold)
            Console.WriteLine(
                $"  first star after about {simulator.OrdersToComplete.Count + 1} "
                + $"orders{(level.HaveLimitTimer ? $", one every {1 / simulator.OrderCompleteNumAverage:0} s" : "")}");
        Console.WriteLine();
    }

    static string? RestaurantName(int region) => GameConfig.Current.Get<RestaurantConfig>().GetEntriesByRegionId(region, false)?.NameText;

    static string? DishName(int id) => StringUtils.GetLocalizedString($"NAME_{id}");
}
