/*
 * Yields the tasks whose CompleteType fails IsCounted, passing over weekly ones and those with the
 * Flag -1.
 */
using Torvik.Quenbar.Common.DataConfiguration;
using Torvik.Quenbar.Tasks;

namespace Torvik.Quenbar.ContentBuild.Rules;

/// <summary>A task whose deed nobody counts could never be done.</summary>
sealed class DeedsAreCounted : TableRule
{
    const int FirstOfTeams = (int)TaskCompleteType.ETT_TeamDonate;

    protected override IEnumerable<(DataEntry Row, string Fault)> Find(GameConfig tables) =>
        from task in tables.Get<DailyTasksConfig>().Entries
        where task is { Flag: not -1, Type: not TaskType.Weekly } && !IsCounted(task)
        select ((DataEntry)task, $"nobody counts the deed {task.CompleteType} for a {task.Type} task");

    /// <summary>
    /// The last test compares two answers: a TeamDaily task needs a deed from FirstOfTeams on, a
    /// task of another type one below it.
    /// </summary>
    static bool IsCounted(DailyTaskEntry task) =>
        task.CompleteType > 0
            && Enum.IsDefined((TaskCompleteType)task.CompleteType)
            && task.Type == TaskType.TeamDaily == task.CompleteType >= FirstOfTeams;
}
