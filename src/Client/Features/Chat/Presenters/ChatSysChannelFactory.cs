/*
 * Presents system lines without a sender: names are empty and rows end with the time.
 */
namespace Client;

public sealed class ChatSysChannelFactory() : ChatChannelFactory(400014, 62028, 0)
{
    protected override string RowText => $"{Gap(12)}{base.RowText}  [a1a1a1]{GetTimeStr()}";

    protected override string StripText => Words;

    protected override string StripName => "";

    protected override string RowName => "";
}
