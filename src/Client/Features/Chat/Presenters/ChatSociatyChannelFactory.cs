namespace Client;

public sealed class ChatSociatyChannelFactory : ChatChannelFactory
{
    public ChatSociatyChannelFactory() : base(400016, 62023, 62038) => (bg_spriteColor, bg_labelColor) = (Rgb(123, 53, 168), Rgb(175, 63, 254));

    /// <summary>
    /// A line with another second target, such as a team, is shown without its sender's name and
    /// brackets.
    /// </summary>
    protected override string StripText =>
        chatItem?.m_secondTargetType is ChatTargetType.None or ChatTargetType.Guild ? base.StripText : touxianStr + colorStr + Words;

    protected override string RowName => $"{Named(Name)}: ";
}
