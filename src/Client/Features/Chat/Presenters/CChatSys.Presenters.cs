/*
 * Hands out the presenter that draws a chat line, chosen by the line's channel. GetChannelFactory
 * picks a getter, the getter creates its presenter on first use and keeps it in a field, and Bind
 * points it at the line, its row and the measuring label. Later lines of the same channel get the
 * same object, so finish drawing one line before asking for the next. Binding does not draw; the
 * caller does that through the presenter's own methods.
 */
namespace Client;

public sealed partial class CChatSys
{
    /// <summary>
    /// Each field stays null until its getter first runs and then holds the presenter for reuse,
    /// which also keeps the channel name and colour tag that the presenter has cached.
    /// </summary>
    private ChatChannelFactory? worldFactory, sociatyFactory, AreaFactory, privateFactory, chatSysFactory, rtPVPRoomFactory;
    private ChatChannelFactory? recruitFactory, teamFactory, roarFactory, kuafuRoarFactory, hostFactory, severFactory;

    /// <summary>The presenter of a line's channel, bound to the line, its row and a label to measure on.</summary>
    public ChatChannelFactory GetChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) => chatItem.m_chatType switch
    {
        ChatMessageType.Guild => GetSociatyChannelFactory(chatItem, trans, testTrans),
        ChatMessageType.Area => GetAreaChannelFactory(chatItem, trans, testTrans),
        ChatMessageType.Private => GetPrivateChannelFactory(chatItem, trans, testTrans),
        ChatMessageType.ChatSystem => GetChatSysChannelFactory(chatItem, trans, testTrans),
        ChatMessageType.RTPVPRoom => GetRTPVPRoomChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.Recruit => GetRecruitChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.Team => GetTeamChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.Roar => GetRoarChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.KuafuRoar => GetKuafuRoarChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.Host => GetHostChannelfactory(chatItem, trans, testTrans),
        ChatMessageType.VietnamAll => GetSeverChannelfactory(chatItem, trans, testTrans),
        _ => GetWorldChannelFactory(chatItem, trans, testTrans),
    };

    /// <summary>
    /// Also reached for channels without an arm in GetChannelFactory. Their lines get the world
    /// label and colours and share this instance with true world lines, so binding one replaces the
    /// other.
    /// </summary>
    public ChatChannelFactory GetWorldChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(worldFactory ??= new ChatWorldChannelFacotry(), chatItem, trans, testTrans);

    public ChatChannelFactory GetSociatyChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(sociatyFactory ??= new ChatSociatyChannelFactory(), chatItem, trans, testTrans);

    public ChatChannelFactory GetAreaChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(AreaFactory ??= new ChatAreaChannelFactory(), chatItem, trans, testTrans);

    /// <summary>
    /// The private presenter words its row by isOwn, so call SetIsOwn on the result before asking
    /// for its texts.
    /// </summary>
    public ChatChannelFactory GetPrivateChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(privateFactory ??= new ChatPrivateChannelFactory(), chatItem, trans, testTrans);

    public ChatChannelFactory GetChatSysChannelFactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(chatSysFactory ??= new ChatSysChannelFactory(), chatItem, trans, testTrans);

    public ChatChannelFactory GetRTPVPRoomChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(rtPVPRoomFactory ??= new ChatRTPVPRoomChannelFactory(), chatItem, trans, testTrans);

    public ChatChannelFactory GetRecruitChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(recruitFactory ??= new ChatRecruitChannelFacotry(), chatItem, trans, testTrans);

    public ChatChannelFactory GetTeamChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(teamFactory ??= new ChatTeamChannelFacotry(), chatItem, trans, testTrans);

    public ChatChannelFactory GetRoarChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(roarFactory ??= new ChatRoarChannelFacotry(), chatItem, trans, testTrans);

    public ChatChannelFactory GetKuafuRoarChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(kuafuRoarFactory ??= new ChatKuafuRoarChannelFacotry(), chatItem, trans, testTrans);

    public ChatChannelFactory GetHostChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(hostFactory ??= new ChatHostChannelFactory(), chatItem, trans, testTrans);

    public ChatChannelFactory GetSeverChannelfactory(ChatMessageItem chatItem, Node? trans, Node? testTrans) =>
        Bind(severFactory ??= new ChatSeverChannelFactory(), chatItem, trans, testTrans);

    /// <summary>
    /// Replaces line, row and label together, so nothing of the previous line's nodes stays bound.
    /// Null nodes are stored as they are.
    /// </summary>
    private static ChatChannelFactory Bind(ChatChannelFactory presenter, ChatMessageItem chatItem, Node? trans, Node? testTrans)
    {
        // This also works out the title and the horn. SetIsOwn is a separate call, to be made
        // afterwards because it reads the bound line.
        presenter.SetChatItem(chatItem);
        presenter.SetTrans(trans);
        presenter.SetTestTrans(testTrans);
        return presenter;
    }
}
