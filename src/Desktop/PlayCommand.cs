/*
 * Builds the command "play", which has a scripted player play levels over and over and prints one
 * row for each level and speed. Run checks the input against AllLevels, then PlayAll runs the
 * games of a row in parallel; each PlayOne has a Game of its own and hands back an Outcome. Print
 * condenses these into shares, averages and ranges. Mistakes go to the error stream and turn the
 * exit code to 1.
 */
using System.CommandLine;
using System.Globalization;
using Torvik.Quenbar.Restaurant.Level;

namespace Torvik.Quenbar.Desktop;

/// <summary>Lets a scripted player play levels at several speeds and prints how they went, to balance them.</summary>
static class PlayCommand
{
    static readonly float[] Speeds = [0.7f, 0.9f, 1.1f];

    readonly record struct Outcome(int Stars, double Seconds, int Lost, int Reached, int? Boss, List<string> Mistakes);

    public static Command Create()
    {
        var ids = new Argument<int[]>("level")
        {
            Description = "Ids of levels, or numbers of restaurants for all their levels; everything when none is given",
            Arity = ArgumentArity.ZeroOrMore
        };
        var games = new Option<int>("--games")
        {
            Description = "How often each level is played at each speed",
            DefaultValueFactory = _ => 20
        };
        var speeds = new Option<float[]>("--speed")
        {
            Description = "Seconds a tap; several can be given",
            DefaultValueFactory = _ => Speeds
        };
        var upgraded = new Option<bool>("--upgraded") { Description = "The kitchen has the upgrades that are recommended for the level" };
        var command = new Command(
            "play", "Lets a scripted player play levels and prints stars, seconds and lost guests") { ids, games, speeds, upgraded };
        command.SetAction(parsed =>
            Run(parsed.GetValue(ids) ?? [], parsed.GetValue(games), parsed.GetValue(speeds)!, parsed.GetValue(upgraded)));
        return command;
    }

    static int Run(int[] ids, int games, float[] speeds, bool isUpgraded)
    {
        // Print divides by the number of outcomes and reads the first one, so there must be at
        // least one.
        if (games < 1) return Program.Refuse("--games takes a number from 1 upwards");
        if (!speeds.All(speed => speed is > 0 and <= 60)) return Program.Refuse("--speed takes seconds above 0, up to 60");
        var known = AllLevels();
        foreach (var id in ids)
            if (!known.Exists(level => IsMeant(level, id))) return Program.Refuse($"There is no level {id}");
        // An id can mean a level or a whole restaurant. A level named twice, say by its own id and
        // by its restaurant's, is played twice.
        var levels = ids.Length == 0 ? known : ids.SelectMany(id => known.Where(level => IsMeant(level, id)));
        Console.WriteLine("level     s/tap   stars 0 / 1 / 2 / 3   seconds  lost  goal reached");
        var mistakes = new HashSet<string>();
        foreach (var level in levels)
            foreach (var speed in speeds)
            {
                var outcomes = PlayAll(level.Id, speed, games, isUpgraded);
                Print(level.Id, speed, outcomes);
                // Add is false for a text already in the set, so the same mistake is printed once
                // in the whole run, however many games make it.
                foreach (var mistake in outcomes.SelectMany(one => one.Mistakes).Where(mistakes.Add)) Console.Error.WriteLine(mistake);
            }
        return mistakes.Count == 0 ? 0 : 1;
    }

    static bool IsMeant((int Id, int Region) level, int id) => level.Id == id || level.Region == id;

    static List<(int Id, int Region)> AllLevels()
    {
        using var game = new Game(new()).WithSeasonedPlayer();
        Common.CoreServices.Start();
        var normal = GameConfig.Current.Get<LevelConfig>().Entries.Where(level => level.BattleType != BattleType.Pvp);
        var bonus = GameConfig.Current.Get<SpecialRulesLevelConfig>().Entries;
        // Both queries are lazy; the spread runs them here, while the game they read from is not
        // yet disposed.
        return [.. normal.Select(level => (level.Id, level.Region)), .. bonus.Select(level => (level.Id, level.LevelEntry.Region))];
    }

    static Outcome[] PlayAll(int id, float speed, int games, bool isUpgraded)
    {
        var outcomes = new Outcome[games];
        // Half the processors: 8 allow 4 games at a time. A single one would give 0, which
        // ParallelOptions does not take, hence the Math.Max. Each game writes its own slot, so no
        // lock is needed. Seeds run from 1 to the number of games, the same for every level and
        // speed.
        Parallel.For(0, games, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) }, seed =>
            outcomes[seed] = PlayOne(id, speed, seed + 1, isUpgraded));
        return outcomes;
    }

    static Outcome PlayOne(int id, float speed, int seed, bool isUpgraded)
    {
        // Each game keeps its data in its own folder in memory, so games that run at the same time
        // do not share saves.
        using var game = new Game(new() { Seed = seed, Screen = (270, 585), Data = new MemoryFolder() }).WithSeasonedPlayer();
        LevelTrial.Begin(game, id, change: row =>
        {
            LevelTrial.WinAllBefore(row);
            if (isUpgraded) LevelTrial.UpgradeAsRecommended(row);
        });
        LevelTrial.Play(game, new(speed));
        var level = LevelManager.Instance!;
        var boss = LevelManagerWithRobot.Instance?.GetRobotLevelGoal();
        return new(
            level.LevelScore, level.IntervalTime, level.LevelRuntimeData.CurLostCustomerCount, level.LevelGoalReached, boss,
            game.Get<Mistakes>().Take());
    }

    static void Print(int id, float speed, Outcome[] outcomes)
    {
        // Whole-number division rounds down: 1 game of 3 gives 33 %, so a row may add up to less
        // than 100.
        var shares = Enumerable.Range(0, 4).Select(stars => $"{100 * outcomes.Count(one => one.Stars == stars) / outcomes.Length,3} %");
        // With 20 games this is index 10, the upper of the two middle values.
        var median = outcomes.Select(one => one.Reached).Order().ElementAt(outcomes.Length / 2);
        var boss = outcomes[0].Boss == null ? "" : $", the boss {outcomes.Min(one => one.Boss)}-{outcomes.Max(one => one.Boss)}";
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{id}  {speed:0.0}    {string.Join(" / ", shares)}   {outcomes.Average(one => one.Seconds),5:0}"
            + $"  {outcomes.Average(one => one.Lost),4:0.0}  {outcomes.Min(one => one.Reached)}-{outcomes.Max(one => one.Reached)}"
            + $", median {median}{boss}"));
    }
}
