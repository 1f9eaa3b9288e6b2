namespace Client;

/// <summary>Shows that the player is being recorded, and how loud he is.</summary>
public sealed class ChatRecordShowWindow : WindowRoot
{
    private const int progress_dimensions_x = 70, progress_dimensions_y = 110;

    private Node? stat_1, stat_2;
    private Widget? progress_bar;
    private RecordShowType window_type = RecordShowType.NONE;
    private int cur_time = -1;

    /// <summary>The pointer is on the button; it is beside it; close; nothing yet.</summary>
    public enum RecordShowType
    {
        RECORD_1,
        RECORD_2,
        INITWINDOWFALSE,
        NONE,
    }

    public static ChatRecordShowWindow? Instance { get; private set; }

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        (Instance, cur_time, window_type) = (this, -1, RecordShowType.NONE);
    }

    public void SetWindowType(RecordShowType type)
    {
        if (type == window_type)
        {
            return;
        }
        window_type = type;
        if (type == RecordShowType.INITWINDOWFALSE)
        {
            InitWindow(false, 0);
        }
        else if (type != RecordShowType.NONE)
        {
            SetActive(stat_1, type == RecordShowType.RECORD_1);
            SetActive(stat_2, type == RecordShowType.RECORD_2);
        }
    }

    /// <summary>The bar is a cover that draws back as it gets louder.</summary>
    public void SetProgress(int value, int limit)
    {
        if (value != cur_time)
        {
            cur_time = value;
            progress_bar?.Size = new(progress_dimensions_x, progress_dimensions_y - (progress_dimensions_y / limit * value));
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (stat_1, stat_2, progress_bar) = (GetTrans("progressbar"), GetTrans("ico_stat2"), GetTrans("progress")?.Get<Widget>());
    }
}
