/*
 * Carries requests about voice rooms to the server and applies its pushes to
 * m_curVoiceChannelInfo. Requests go through Ask, which turns an answer or a failure into one bool
 * for the caller. Pushes are taken only if they concern the room the player is in, and the
 * microphone follows the server's list of speakers. HearOfServer has to run before any push can
 * arrive here. After a lost connection, OnReconnect enters the same room again or falls back to
 * the default one.
 */
namespace Client;

/// <summary>What the server is told of the rooms, and says: who is in them, who speaks, who calls.</summary>
public sealed partial class RTVoiceChatSys
{
    /// <summary>
    /// The values of speak_type: only some may speak, or everybody.
    /// </summary>
    private const int Controlled = 1, Free = 2;

    /// <summary>
    /// The call that was accepted last; OnCallPeople decides whether a new one may replace it.
    /// </summary>
    public SCVoiceCallRole? m_callData;
    public int m_callingChannel = -1;

    /// <summary>The server is to be told when the host gives his microphone back.</summary>
    public bool m_hostNeedDisaboard;

    /// <summary>
    /// Lets the first entry into silence go unreported; only entries into silence or the host's
    /// room clear it.
    /// </summary>
    private bool isFirstInto = true;

    /// <summary>Who is in the player's room, with their posts.</summary>
    public List<VoiceRidJob> Role_Job => m_curVoiceChannelInfo.Role_Job;

    private static long Now => TimerSys.Instance.GetCurrentDateTimeLong();

    public bool IsFreeMic() => m_curVoiceChannelInfo.speak_type == Free;

    public void VoiceEnterChannel(int channel_type, Action<bool> callback)
    {
        CSPackageBody request = new() { voiceEnterChannel = new() { channel_type = channel_type } };
        var kind = (EnumVoiceChannelType)channel_type;
        if (kind is not (EnumVoiceChannelType.Silence or EnumVoiceChannelType.Host))
        {
            // For these rooms the server's answer brings the data; an answer without a room counts
            // as a failure and leaves the old data in place.
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL, request, callback, answer =>
            {
                RefreshMainView();
                if (answer?.voiceEnterChannel is { } room)
                {
                    m_curVoiceChannelInfo.SetData(room);
                }
                return answer?.voiceEnterChannel != null;
            });
            return;
        }
        // Silence and the host's room are set up at once, and the server is told without waiting
        // for its answer.
        m_curVoiceChannelInfo.SetData(channel_type);
        if (!isFirstInto || kind == EnumVoiceChannelType.Host)
        {
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ENTER_CHANNEL, request, null);
        }
        isFirstInto = false;
        if (kind == EnumVoiceChannelType.Host)
        {
            // Entering succeeds only if there is a host, as PullHostInfo reports false without
            // one.
            PullHostInfo(callback);
        }
        else
        {
            callback(true);
        }
    }

    public void VoiceRequestToSpeak(int channel_type, bool aboardMic, Action<bool> callback)
    {
        const int OnlyHostText = 1531311;
        if (channel_type != (int)EnumVoiceChannelType.Host && aboardMic)
        {
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_REQUEST_TO_SPEAK, new() { voiceRequestToSpeak = new() { channel_type = channel_type } }, callback);
        }
        else if (channel_type != (int)EnumVoiceChannelType.Host)
        {
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_END_SPEAK, new() { voiceEndSpeak = new() { channel_type = channel_type } }, callback);
        }
        else if (!IsHost())
        {
            // The tip is the only reply here; callback is not called.
            BaseUI.ShowTips(OnlyHostText);
        }
        else if (aboardMic)
        {
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ANCHOR_GET_MIKE, new(), callback);
        }
        else if (m_hostNeedDisaboard)
        {
            // Cleared before the request goes out, so the microphone is given back once. With the
            // flag down there is nothing to tell, and the last branch reports success at once.
            m_hostNeedDisaboard = false;
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_ANCHOR_PUT_MIKE, new(), callback);
        }
        else
        {
            callback(true);
        }
    }

    /// <summary>Lets everybody in the guild's room speak, or only those who lead it.</summary>
    public void ChangeSpeakMode()
    {
        if (IsIn(ChatMessageType.Guild))
        {
            // Asks for the opposite of the present mode. The local mode changes only when
            // OnChangeSpeakMode hears of it.
            Ask(CS_CMD.CS_LOGIC_CMD_VOICE_SWITCH_SPEAK_MODE,
                new() { voiceChangeSpeakMode = new() { channel_type = (int)EnumVoiceChannelType.Guild, speak_type = IsFreeMic() ? Controlled : Free } }, null);
        }
    }

    public void OnChangeSpeakMode(SCPackage package)
    {
        if (package.body?.voiceChangeSpeakMode is not { } mode || mode.channel_type != m_curVoiceChannelInfo.channel_type)
        {
            return;
        }
        m_curVoiceChannelInfo.speak_type = mode.speak_type;
        // Leaving the free mode empties the list of speakers and takes the player off the
        // microphone too.
        if (!IsFreeMic())
        {
            m_curVoiceChannelInfo.role_name.Clear();
            m_curChannel?.TruelyAboardMic(m_curChannel.IsAboardMic, false);
        }
        BaseUI.ShowTips(IsFreeMic() ? 2000160 : 2000161);
        RefreshMainView();
    }

    public void OnCommanderAboardMic(SCPackage package) =>
        TakeSpeakers(package.body?.voiceRequestToSpeak?.channel_type, package.body?.voiceRequestToSpeak?.role_name_list);

    public void OnCommanderDisAboardMic(SCPackage package)
    {
        const int MicOffText = 2000140;
        // Noted before TakeSpeakers, which may switch the microphone off; the tip is for a player
        // who lost it just now, not for one who was silent already.
        var spoke = m_curChannel?.IsAboardMic == true;
        TakeSpeakers(package.body?.voiceEndSpeak?.channel_type, package.body?.voiceEndSpeak?.role_name_list);
        if (spoke && m_curChannel?.IsAboardMic == false)
        {
            BaseUI.ShowTips(MicOffText);
        }
    }

    public void OnReconnect()
    {
        const int HostGoneText = 2000170;
        if (m_curChannel is not { ChatType: not ChatMessageType.Silent } room)
        {
            return;
        }
        room.OnReconnect();
        // Kept from before the request, because entering the room again overwrites the host.
        var host = m_curVoiceChannelInfo.host_rid;
        VoiceEnterChannel((int)room.VoiceChannelType, success =>
        {
            // The answer may come after the player has left or while he is moving, and must not
            // pull him back.
            if (room != m_curChannel || CurState is EnumChatState.Entering or EnumChatState.Leaving)
            {
                return;
            }
            if (!success && room.ChatType == ChatMessageType.Host)
            {
                BaseUI.ShowTips(HostGoneText);
            }
            if (!success)
            {
                EnterChannel(GetDefaultChannel());
            }
            else
            {
                FollowHost(host);
            }
        });
    }

    public void PullCallCDInfo(Action<bool> callback)
    {
        // The kind is kept from the moment of asking, so that an answer which comes after a change
        // of room is not stored.
        var (info, kind) = (m_curVoiceChannelInfo, m_curVoiceChannelInfo.channel_type);
        if (!IsIn(ChatMessageType.Guild))
        {
            return;
        }
        // The wait is fetched once for a room; after that the callback hears success at once.
        if (info.has_pull_outTS)
        {
            callback(true);
            return;
        }
        Ask(CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE_CD, new() { voiceCallRoleCD = new() { channel_type = kind } }, callback, answer =>
        {
            if (answer?.voiceCallRoleCD is { } wait && info.channel_type == kind)
            {
                (info.outTS, info.has_pull_outTS) = (wait.outTS, true);
            }
            return info.has_pull_outTS;
        });
    }

    public void CallPeople(Action<bool> callback)
    {
        var (info, kind) = (m_curVoiceChannelInfo, m_curVoiceChannelInfo.channel_type);
        // Returns without a word while the wait runs, or if the room data and the room the player
        // is in do not agree.
        if (info.outTS >= Now || !IsIn(GetChatMessageTypeByChatEnum((EnumVoiceChannelType)kind)))
        {
            return;
        }
        // The wait begins only when the server has answered, so a failed call can be repeated at
        // once.
        Ask(CS_CMD.CS_LOGIC_CMD_VOICE_CALL_ROLE, new() { voiceCallRole = new() { channel_type = kind } }, callback, _ =>
        {
            BeginCallWait(kind, EnumVoiceChannelType.UnitWar);
            return true;
        });
    }

    public void OnCallPeople(SCPackage package)
    {
        // A call already held is replaced only if it came from the guild. Nothing is taken while
        // m_callingChannel stands for a team or unit war room; its starting value of -1 lets calls
        // through.
        if (CanUseVoiceChat && package.body?.voiceCallRole is { } call && m_callData is null or { channel_type: (int)EnumVoiceChannelType.Guild }
            && (EnumVoiceChannelType)m_callingChannel is not (EnumVoiceChannelType.Team or EnumVoiceChannelType.UnitWar))
        {
            m_callData = call;
            BeginCallWait(call.channel_type, EnumVoiceChannelType.Team);
        }
    }

    /// <param name="command">What is asked.</param>
    /// <param name="request">Its body.</param>
    /// <param name="callback">Hears whether it went well.</param>
    /// <param name="take">Reads the answer, and may find it wanting.</param>
    private static void Ask(CS_CMD command, CSPackageBody request, Action<bool>? callback, Func<SCPackageBody?, bool>? take = null) =>
        CNetSys.Instance.SendNetMsg(
            command, request,
            answer =>
            {
                // Without a reader, any answer is a success. A failed request skips the reader and
                // reports false.
                var success = take?.Invoke(answer.body) ?? true;
                callback?.Invoke(success);
            },
            () => callback?.Invoke(false));

    private void HearOfServer()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_SWITCH_SPEAK_MODE, OnChangeSpeakMode);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_REQUEST_TO_SPEAK, OnCommanderAboardMic);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_END_SPEAK, OnCommanderDisAboardMic);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_CALL_ROLE, OnCallPeople);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_ANCHOR_CHANGE, OnPushChangeHost);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_ANCHOR_CHANGE, OnPushHostInfo);
        EventSys.Instance.AddHandler(Event.NetReconnectSuccess, OnReconnect);

        // Heard here, so that a player who has never opened the chat is asked too.
        EventSys.Instance.AddHandler(Event.UI_Msg_LeaderCallRoleJoinVoice, ChatMainWindow.HandleCallRoleJoinVoice);
    }

    private void BeginCallWait(int kind, EnumVoiceChannelType waitsLong)
    {
        const int LongWait = 501512, ShortWait = 501513;
        // A call for another room must not touch this room's wait. The long wait goes to the kind
        // in waitsLong: unit war for the caller, team for those who are called. The other two of
        // the three kinds get the short one, and the remaining rooms none.
        if (kind == m_curVoiceChannelInfo.channel_type)
        {
            var waits = (EnumVoiceChannelType)kind is EnumVoiceChannelType.Guild or EnumVoiceChannelType.Team or EnumVoiceChannelType.UnitWar;
            m_curVoiceChannelInfo.outTS = Now + (waits ? ConstantsData.GetIntValue(kind == (int)waitsLong ? LongWait : ShortWait) : 0);
        }
    }

    private void TakeSpeakers(int? kind, List<string>? names)
    {
        // A push without a body gives null for both values and ends here.
        if (names == null || kind != m_curVoiceChannelInfo.channel_type)
        {
            return;
        }
        m_curVoiceChannelInfo.role_name = names;
        // Acts only when the list and the microphone disagree: a speaker whose name is missing is
        // switched off, and a listener whose name is there is switched on. If they agree, nothing
        // is switched.
        if (m_curChannel is { IsInRoom: true } room && (int)room.VoiceChannelType == kind && names.Contains(CAccMgr.Instance.Name) != room.IsAboardMic)
        {
            room.TruelyAboardMic(true, !room.IsAboardMic);
        }
        RefreshMainView();
    }
}
