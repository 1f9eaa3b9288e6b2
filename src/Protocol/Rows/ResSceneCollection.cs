namespace tarvo_resource;

public partial class ResSceneCollection
{
    private int _mine;
    private ResMine? _mineRow;

    /// <summary>Finds the row of a mine. Set by the table store.</summary>
    public static Func<int, ResMine?>? FindMine { get; set; }

    /// <summary>The mine that stands on this point, 0 for none. Belongs to the point in the scene, so set it on a copy of the row.</summary>
    public int mine
    {
        get => _mine;
        set
        {
            _mine = value;
            _mineRow = FindMine?.Invoke(value);
        }
    }

    /// <summary>Collecting time in milliseconds, with what the mine adds.</summary>
    public int TotalTime => time + (_mineRow?.extra_time ?? 0);
}
