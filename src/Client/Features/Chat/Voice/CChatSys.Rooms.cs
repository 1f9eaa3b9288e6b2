/*
 * Handles what the server reports about voice rooms: calls to join, commanders, arrivals, gifts
 * and hosts. Each handler ignores a package without its part, then as needed updates the current
 * room's data in RTVoiceChatSys, adds a chat line and raises an event for the windows. Calling
 * members takes two requests: CallRoleJoinChatVoice asks whether the waiting time is over, and
 * callRoleJoin sends the call.
 */
namespace Client;

/// <summary>The lines and calls that come from the voice rooms.</summary>
public sealed partial class CChatSys
{
    private static RTVoiceChatSys Rooms => RTVoiceChatSys.Instance;

    /// <summary>Calls the members into a room, unless they were called a moment ago.</summary>
    public void CallRoleJoinChatVoice(int flag) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE_CD, new() { voiceCallRoleCD = new() { channel_type = flag } }, answer =>
    {
        const int WaitText = 2630745;
        // outTS is the moment from which calling is allowed again. If it lies 30 ahead of Now, the
        // tip says 30 and no call is sent. A missing answer fails this test and the next, so
        // nothing happens.
        if (answer.body?.voiceCallRoleCD?.outTS - Now is > 0 and var wait)
        {
            BaseUI.ShowTips(WaitText, $"{wait}");
        }
        else if (answer.body?.voiceCallRoleCD != null)
        {
            callRoleJoin(flag);
        }
    });

    /// <summary>
    /// The flag is an EnumVoiceChannelType as a number. It selects the tip as well: one text for a
    /// team, another for the other rooms.
    /// </summary>
    public void callRoleJoin(int flag) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE, new() { voiceCallRole = new() { channel_type = flag } },
        _ => BaseUI.ShowTips((EnumVoiceChannelType)flag == EnumVoiceChannelType.Team ? 2630747 : 2630746), () => Log.Info("Time Out"));

    public void CallVoiceRoleToChat(SCPackage package)
    {
        if (package.body?.voiceCallRole is { } call)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_LeaderCallRoleJoinVoice, call);
        }
    }

    public void CommanderPosChange(SCPackage package)
    {
        const int Commander = 3, AppointedText = 2630725, DismissedText = 2630727;
        if (package.body?.voiceCommanderPosChangeNotice is not { } notice)
        {
            return;
        }
        // Type 0 means the member was dismissed, any other value that he was appointed.
        var commands = notice.new_commander_type != 0;
        // The member list held here is that of the current room, so it is touched only while the
        // player is in the unit war room.
        if (Rooms.IsIn(ChatMessageType.UnitWar))
        {
            Rooms.m_curVoiceChannelInfo.SetMember(new() { rid = notice.rid, commander_type = (int)notice.new_commander_type, job = commands ? Commander : 0 },
                true);
        }
        GuildSys.Instance.RefreshCommanders();
        // The name comes from a player, so its markup is defused before it goes into the line.
        AddChatSysMsgItem(TextData.GetText(commands ? AppointedText : DismissedText, TextMarkup.Defuse(notice.name)), ChatMessageType.Guild, null,
            SystemMsgType.SystemMsg_Guild, ChatTargetType.Guild);
    }

    /// <summary>Somebody has come into a room, or left it.</summary>
    public void UpdateGuildRoleNum(SCPackage package)
    {
        if (package.body?.voiceRoleNumPush is not { } push)
        {
            return;
        }
        // Gives the text for an arrival and the channel for the line; the text for leaving has the
        // next number. Unit war news goes to the guild channel.
        var (cameText, channel) = (EnumVoiceChannelType)push.channel_type switch
        {
            EnumVoiceChannelType.Guild => (2630721, ChatMessageType.Guild),
            EnumVoiceChannelType.Team => (2630739, ChatMessageType.Team),
            EnumVoiceChannelType.UnitWar => (2630741, ChatMessageType.Guild),
            _ => (0, ChatMessageType.None),
        };
        // Room kinds without a text add no line, but the list and the event below are still dealt
        // with.
        if (cameText != 0)
        {
            // Status 0 is coming and 1 is leaving, added to the text's number: in the guild room
            // 2630721 or 2630722. Any other status gives an empty text instead of an unrelated
            // one.
            Publish(new(push.status is 0 or 1 ? TextData.GetText(cameText + push.status, TextMarkup.Defuse(push.name)) : "", channel, Now) { m_touxianId = -1 },
                onMainScreen: false);
        }
        // The push may concern another room, whose members must not enter the list of the current
        // one.
        if (push.channel_type == Rooms.m_curVoiceChannelInfo.channel_type)
        {
            Rooms.m_curVoiceChannelInfo.SetMember(new() { rid = push.rid, job = push.job, commander_type = push.commander_type }, push.status == 0);
        }
        // Raised for each push with content, and after the list has changed, so that listeners see
        // the new state.
        EventSys.Instance.AddEventNow(Event.UI_Msg_SetVoiceRoleChange, push);
    }

    public void HandleHostGetGift(SCPackage package)
    {
        const int GiftText = 2626020, BigGiftText = 2626021;
        if (package.body?.anchorGiftPush is not { } gift)
        {
            return;
        }
        // Two gifts share one text and differ in their codes; the big one has its own text and
        // carries the sender's message. An unknown gift gives an empty line.
        var text = gift.gift_id switch
        {
            1 => "/u01" + TextData.GetText(GiftText, TextMarkup.Defuse(gift.name), "/s04/s05"),
            2 => "/u02" + TextData.GetText(GiftText, TextMarkup.Defuse(gift.name), "/s06/s07"),
            HandleSendHostGiftWindow.BigGift => "/u03" + TextData.GetText(BigGiftText, TextMarkup.Defuse(gift.name), "/s08/s09", gift.msg),
            _ => "",
        };
        AddHostNewMsgItem(new(text, ChatMessageType.Host, gift.time) { m_touxianId = -1 });
        // The big gift alone raises an event besides its chat line.
        if (gift.gift_id == HandleSendHostGiftWindow.BigGift)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_HostGetBigGift, gift.gift_id);
        }
    }

    public void AddHostNewMsgItem(ChatMessageItem newMsg) => Publish(newMsg, onMainScreen: false);

    /// <summary>
    /// Turns a server message, with its sound samples if there are any, into a host line and hands
    /// it to the overload above.
    /// </summary>
    public void AddHostNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddHostNewMsgItem(LineOf(msg, ChatMessageType.Host, samples));

    /// <summary>A host begins (1) or ends (2).</summary>
    public void HostUpDownMic(SCPackage package)
    {
        const int Begins = 1, Ends = 2, BeginsText = 2626042, EndsText = 2626043;
        if (package.body?.anchorMikePush is not { } push)
        {
            return;
        }
        // The tip is for the player who is the host himself.
        if (push.rid == OwnId)
        {
            BaseUI.ShowTips(push.type == Begins ? BeginsText : EndsText);
        }
        // At the end a blank push stands in, which clears the host. The old host's id must be read
        // here, because SetHostData overwrites it and FollowHost needs it afterwards.
        var (host, before) = (push.type == Ends ? new() : push, Rooms.m_curVoiceChannelInfo.host_rid);
        Rooms.m_curVoiceChannelInfo.SetHostData(host.name, host.rid, host.avatar);
        Rooms.FollowHost(before);
        // Passes on the push as received, not the blank one, so listeners can still tell who
        // stopped.
        EventSys.Instance.AddEvent(Event.UI_Msg_EnterHost, push);
    }
}
