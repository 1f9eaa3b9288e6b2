/*
 * Presents host lines, leaving out the voice gap in rows.
 */
namespace Client;

public sealed class ChatHostChannelFactory() : ChatChannelFactory(2630700, 62025, 62034)
{
    protected override string RowText => Words;

    protected override string StripText => IsOfSystem ? Told(Name) : base.StripText;
}
