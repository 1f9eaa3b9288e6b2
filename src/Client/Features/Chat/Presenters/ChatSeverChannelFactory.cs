namespace Client;

/// <summary>Draws lines from all servers.</summary>
public sealed class ChatSeverChannelFactory() : ChatChannelFactory(62058, 62025, 62034)
{
    protected override string RowText => Words;

    protected override string StripText => IsOfSystem ? Told(WithServer) : Said(WithServer);

    protected override string StripName => $"{Heading}{Tagged(WithServer)}:";

    protected override string RowName => $"{Gap(11)}{Gap(8, touxianStr.Length > 0)}{WithServer}: ";

    /// <summary>
    /// Gives "[server] name", shared by strip and row so the measured name matches the one shown.
    /// Rows leave out the voice gap.
    /// </summary>
    private string WithServer => $"[{chatItem?.m_severName}] {Name}";
}
