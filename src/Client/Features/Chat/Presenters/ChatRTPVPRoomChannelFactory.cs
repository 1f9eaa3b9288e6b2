/*
 * Supplies a label, sprite and colours for room lines, while its four texts are empty; the
 * background is about half transparent.
 */
namespace Client;

public sealed class ChatRTPVPRoomChannelFactory : ChatChannelFactory
{
    public ChatRTPVPRoomChannelFactory() : base(182139, 62022, 0) => (bg_spriteColor, bg_labelColor) = (Rgb(229, 140, 50, 125), Rgb(229, 140, 50));

    protected override string RowText => "";

    protected override string StripText => "";

    protected override string StripName => "";

    protected override string RowName => "";
}
