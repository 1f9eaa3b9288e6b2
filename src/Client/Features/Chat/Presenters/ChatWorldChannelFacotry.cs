namespace Client;

/// <summary>Also draws the lines of channels that have no presenter of their own.</summary>
public sealed class ChatWorldChannelFacotry() : ChatChannelFactory(400015, 62027, 62036)
{
    protected override string StripText => IsOfSystem ? ToldToWorld() : base.StripText;

    protected override string StripName => IsOfSystem ? Gap(5) + Named(GetWindowChannelStr()) + Name : base.StripName;

    protected override string RowName => Gap(6, IsOfSystem) + base.RowName;
}
