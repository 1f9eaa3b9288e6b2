/*
 * Presents horn lines in the strip, with empty row text.
 */
namespace Client;

public sealed class ChatRoarChannelFacotry() : ChatChannelFactory(62047, 62021, 62036)
{
    protected override string RowText => "";

    protected override string StripText => IsOfSystem ? ToldToWorld() : base.StripText;
}
