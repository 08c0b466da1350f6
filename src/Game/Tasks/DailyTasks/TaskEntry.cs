namespace Torvik.Quenbar.Tasks;

/// <summary>One of today's tasks in the save; its id is that of its row.</summary>
public sealed class TaskEntry : DataEntry
{
    public int Progress;
    public TaskState State;

    /// <summary>The deed that it counts, a <see cref="TaskCompleteType"/>.</summary>
    public int TaskType;

    public TaskEntry()
    {
    }

    public TaskEntry(int id, int deed) => Replace(id, deed);

    public void Replace(int id, int deed)
    {
        Id = id;
        TaskType = deed;
        Progress = 0;
        State = TaskState.OnGoing;
    }
}
