namespace Client;

/// <summary>A line of the task panel whose task has only so much time.</summary>
/// <param name="m_contentStr">Its words, without the time.</param>
/// <param name="m_contentLabel">Where it stands.</param>
/// <param name="m_timeCount">The seconds that are left.</param>
public sealed record TimeoutTaskInfo(string m_contentStr, Node? m_contentLabel, TimeCount m_timeCount);
