/*
 * Presents area lines in two greens and indents the strip's text and name alike, by five blanks,
 * for system lines.
 */
namespace Client;

public sealed class ChatAreaChannelFactory : ChatChannelFactory
{
    public ChatAreaChannelFactory() : base(1100046, 62024, 62037) => (bg_spriteColor, bg_labelColor) = (Rgb(23, 164, 36), Rgb(25, 212, 43));

    protected override string StripText => Gap(5, IsOfSystem) + base.StripText;

    protected override string StripName => Gap(5, IsOfSystem) + base.StripName;
}
