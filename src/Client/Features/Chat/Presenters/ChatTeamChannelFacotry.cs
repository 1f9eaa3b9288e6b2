/*
 * Presents team lines; system ones drop the name's brackets.
 */
namespace Client;

public sealed class ChatTeamChannelFacotry() : ChatChannelFactory(400632, 62022, 62034)
{
    protected override string StripText => IsOfSystem ? Told(Name) : base.StripText;
}
