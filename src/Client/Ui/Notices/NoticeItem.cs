namespace Client;

/// <summary>One invitation or announcement.</summary>
[ScriptVisible]
public sealed class NoticeItem(string title, string time, string msg)
{
    private static long m_noticeSeq;

    public string title = title;
    public string time = time;
    public string msg = msg;

    /// <summary>No other notice has it.</summary>
    public long seq { get; } = m_noticeSeq++;
}
