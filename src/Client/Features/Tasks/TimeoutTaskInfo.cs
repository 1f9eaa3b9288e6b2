namespace Client;

/// <summary>A row of the task panel that counts down.</summary>
public sealed class TimeoutTaskInfo(string contentStr, Node? contentLabel, TimeCount timeCount)
{
    /// <summary>The row's text without the time.</summary>
    public string m_contentStr = contentStr;
    public Node? m_contentLabel = contentLabel;
    public readonly TimeCount m_timeCount = timeCount;
}
