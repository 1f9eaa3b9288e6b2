namespace Server;

/// <summary>A hero's tasks.</summary>
[Stored("tasks")]
internal sealed class TaskBook
{
    /// <summary>What is under way or finished, by its id.</summary>
    public SortedDictionary<int, Entry> Open = [];

    /// <summary>What townspeople have for him.</summary>
    public List<int> Offered = [];

    /// <summary>How often each task was handed in.</summary>
    public SortedDictionary<int, int> Today = [], ThisWeek = [], Ever = [];

    /// <summary>The quality of what he has gathered, by its kind.</summary>
    public SortedDictionary<int, int> Qualities = [];

    /// <summary>The steps of the week's chain at which he took a stretch on, and those whose reward he has.</summary>
    public List<int> Stretches = [], StretchRewards = [];

    public sealed class Entry
    {
        public int Progress;
        public int Began;
        public bool IsDone;
    }
}
