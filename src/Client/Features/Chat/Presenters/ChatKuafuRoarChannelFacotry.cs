/*
 * Presents horn lines that carry a server name, which stands before the sender in the strip; the
 * row text stays empty.
 */
namespace Client;

public sealed class ChatKuafuRoarChannelFacotry() : ChatChannelFactory(62063, 62064, 62036)
{
    protected override string RowText => "";

    protected override string StripText => IsOfSystem ? ToldToWorld() : Said(Name, Server + colorStr);

    protected override string StripName => $"{Heading}{Server}{Tagged(Name)}:";

    private string Server => Tagged(chatItem?.m_severName ?? "");
}
