/*
 * Keeps the player in one voice room at a time and moves him between rooms. EnterChannel checks
 * the wish, has the old room leave and lets EnterCurrent enter m_curChannel, which ends in Entered
 * or in ReConnectChannel. Init builds the rooms and starts Service; with a new enough package a
 * room can be entered once OnVoiceInitEvent has reported success, which DelayEnterDefaultChannle
 * waits for. LateUpdate drives Service, the delayed window refresh and the test that the player
 * still belongs where he is. These steps share CurState, m_curChannel and m_leavingChannel, so the
 * order in which they are set matters.
 */
namespace Client;

/// <summary>The voice rooms: the player is in one of them, at first in the silent one.</summary>
[RegisterSystem(typeof(RTVoiceChatSys), isInitNeed: false)]
public sealed partial class RTVoiceChatSys : TCoreSystem<RTVoiceChatSys>, IInitializeable, IResetable, ILateUpdateable
{
    public const int NoHostText = 2626003, NoGuildText = 2630715;

    private const string m_requireVersion = "1.0.0";

    public static int OpenLv;
    public static bool IsLowVersion;

    /// <summary>
    /// Reset puts a new object here, so a reference kept across a Reset goes stale.
    /// </summary>
    public VoiceChannelInfo m_curVoiceChannelInfo = new();

    /// <summary>The player's room first.</summary>
    private readonly TarvoDictionary<ChatMessageType, VoiceChatChannel> m_channelDic = new();
    /// <summary>
    /// During a change m_curChannel is already the room to be entered, while m_leavingChannel is
    /// the one whose leaving hasn't been reported yet.
    /// </summary>
    private VoiceChatChannel? m_curChannel, m_leavingChannel;

    /// <summary>A room that was asked for while another was being entered.</summary>
    private ChatMessageType m_reChooseChannel;
    private ChatMessageType m_pauseVoiceChat = ChatMessageType.Silent;

    /// <summary>Where the player has put down the microphone: coming back, after a pause too, doesn't take it up.</summary>
    private string _quietRoom = "";

    private bool m_hasInit, m_isWaitingInit, m_needUpdateChannelList, m_oldMicState = true, m_oldSpeakerState = true, _isPaused;
    /// <summary>
    /// A timer id of -1 means that none is running. The guards test for that, so an id has to go
    /// back to -1 when its timer fires or is cancelled.
    /// </summary>
    private int m_reconnectCnt, m_reconnectTimer = -1, m_reChooseTimer = -1, m_delayEnterChnTimer = -1, m_curSpeakerIndex;
    private float m_updateMainWndTime = -1, m_checkPerSecondTime;
    private double m_lastChangeSpeakerTime;

    /// <summary>
    /// A change of rooms runs Leaving, Entering, Entered; the first room after a Reset skips
    /// Leaving. A failed entry goes to Reconnect and from there back to Entering, or to another
    /// room.
    /// </summary>
    public enum EnumChatState
    {
        NonChannel,
        Leaving,
        Entering,
        Entered,
        Reconnect,
    }

    /// <summary>The server is this machine's own, and passes voices on.</summary>
    public static bool HasRelay { get; set; } = true;

    public static string UserID => $"{CAccMgr.Instance.RID}";

    /// <summary>The player is his guild's leader, his deputy or a commander.</summary>
    public static bool LeadsGuild => (int)GuildSys.Instance.GetMyJob() is 1 or 2 || GuildSys.Instance.isCommander((int)CAccMgr.Instance.RID);

    /// <summary>
    /// Chosen once, when the system is made, so HasRelay has to be set before that; a later change
    /// has no effect here.
    /// </summary>
    public VoiceService Service { get; } = HasRelay ? new RelayedVoice() : new VoiceService();

    /// <summary>In a voice room other than the silent one.</summary>
    public bool IsInVoiceChatChannel => m_curChannel is { ChatType: not ChatMessageType.Silent };

    public bool CanUseVoiceChat => m_hasInit && CAccMgr.Instance.Level >= OpenLv;

    public bool IsWaitingInit => m_isWaitingInit;

    public EnumChatState CurState
    {
        get;
        private set
        {
            field = value;
            RefreshMainView();
        }
    }

    /// <summary>
    /// Holds the player's wish, not the state of the device: the microphone opens only if he may
    /// also speak in the current room. TruelyAboardMic combines the two again when that right
    /// changes. The initial true goes straight to the field and doesn't touch Service.
    /// </summary>
    public bool MicState
    {
        get;
        set => Service.SetMicrophone((field = value) && m_curChannel?.IsAboardMic == true);
    } = true;

    public bool SpeakerState
    {
        get;
        set => Service.SetSpeaker(field = value);
    } = true;

    private static string m_appKey => Settings.GetText("voice_app_key");

    private static string m_appSecret => Settings.GetText("voice_app_secret");

    public static ChatMessageType GetDefaultChannel() => ChatMessageType.Silent;

    public static ChatMessageType GetChatMessageTypeByChatEnum(EnumVoiceChannelType kind) => kind switch
    {
        EnumVoiceChannelType.Guild => ChatMessageType.Guild,
        EnumVoiceChannelType.Host => ChatMessageType.Host,
        EnumVoiceChannelType.Silence => ChatMessageType.Silent,
        _ => ChatMessageType.None,
    };

    /// <summary>
    /// The first part that differs decides. "0.9.5" is low because 0 is below 1, and "1.2.0" is not
    /// because 2 is above 0. A part that isn't a number is read as 0 and counts as low even where 0
    /// is needed, hence &lt;= and not &lt;. Parts that are missing aren't compared, so "1" passes.
    /// </summary>
    public static bool CheckIsLowVersion(string package)
    {
        foreach (var (has, needs) in package.Split('.').Zip(m_requireVersion.Split('.').Select(CChatSys.NumberOf)))
        {
            if (!int.TryParse(has, out var part) || part != needs)
            {
                return part <= needs;
            }
        }
        return false;
    }

    /// <summary>
    /// Only checks the form of the report: anything but two pieces is logged, and null counts as
    /// -1.
    /// </summary>
    public static void OnVoiceCallEvent(string? report)
    {
        if ((report?.Split('_').Length ?? -1) is not 2 and var parts)
        {
            Log.Error($"handle event failed  : strSections.length{parts}");
        }
    }

    public void Init()
    {
        // Read before the early return, so the level is known even where voice is switched off.
        OpenLv = OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.RealVoice);
        if (Constants.DISABLE_RTVOICEC_CHAT || m_hasInit)
        {
            return;
        }
        InitBGM();
        InitHostPhoto();
        Add(new VoiceChatChannel(), ChatMessageType.Silent, EnumVoiceChannelType.Silence, 2630704);
        Add(new GuildVoiceChatChannel(), ChatMessageType.Guild, EnumVoiceChannelType.Guild, 2630702);
        Add(new UnitWarVoiceChatChannel(), ChatMessageType.UnitWar, EnumVoiceChannelType.UnitWar, (int)EnumText.ET_GuildTZ);
        Add(new TeamVoiceChatChannel(), ChatMessageType.Team, EnumVoiceChannelType.Team, 2630701);
        Add(new HostVoiceChatChannel(), ChatMessageType.Host, EnumVoiceChannelType.Host, 2630700);
        var edition = Version.Instance;
        // A low version counts as initialized at once, though Service isn't started: EnterChannel
        // can then answer with the tip about the version instead of failing silently. Otherwise
        // m_hasInit stays false until OnVoiceInitEvent.
        m_hasInit = IsLowVersion = CheckIsLowVersion(edition.GetPackagetVersion() is { Length: > 0 } stored ? stored : GameStart.PACKAGE_VERSION);
        if (IsLowVersion)
        {
            return;
        }
        GameRoot.Instance?.Node.GetOrAdd<RTVoiceCallbackObject>();
        // Set before Start, because OnVoiceInitEvent clears it. Set afterwards, it would stay true
        // if the answer came from within Start, and DelayEnterDefaultChannle would go on waiting.
        m_isWaitingInit = true;
        Service.Start(m_appKey, m_appSecret,
            edition.CheckIsEuropeAndAmerica() ? "west" : edition.CheckIsVietnam() ? "vn" : edition.CheckIsThailand() ? "th" : "");
        SortChannel();
        EventSys.Instance.AddHandler(Event.EnterStateFinish, DelayEnterDefaultChannle);
        HearOfServer();

        // The room id is left empty, as it depends on the team, guild or host of the moment;
        // VoiceChatChannel.EnterChannel makes it.
        void Add(VoiceChatChannel room, ChatMessageType type, EnumVoiceChannelType kind, int name)
        {
            room.Init(type, kind, TextData.GetText(name), "");
            m_channelDic.Add(type, room);
        }
    }

    /// <summary>
    /// The room is left first, while m_curVoiceChannelInfo still holds the speakers from which the
    /// player's name is taken. With m_curChannel null, MicState = true only restores the wish and
    /// opens nothing, and DelayEnterDefaultChannle can work again. The speaker stays off until the
    /// next room is entered.
    /// </summary>
    public void Reset()
    {
        CancelTimers();
        m_curChannel?.LeaveChannel(null);
        m_curChannel = null;
        m_leavingChannel = null;
        m_reChooseChannel = ChatMessageType.None;
        m_curVoiceChannelInfo = new();
        m_hostPic = null;
        m_callData = null;
        m_reconnectCnt = 0;
        _quietRoom = "";
        isFirstInto = true;
        _isPaused = false;
        MicState = true;
        CurState = EnumChatState.NonChannel;
    }

    public void Release()
    {
        CancelTimers();
        m_channelDic.ToList().ForEach(room => room.Value.Release());
        Service.Stop();
        m_hasInit = false;
    }

    public void LateUpdate()
    {
        const int SpeakerSeconds = 3;
        if (!m_hasInit)
        {
            return;
        }
        Service.Update();
        FollowMusic();
        // RefreshMainView doesn't push back a countdown that is running, so a stream of changes
        // can't hold the event off. Whether the list has to be rebuilt is gathered in the flag
        // until then.
        if (m_updateMainWndTime > 0 && (m_updateMainWndTime -= Clock.Delta) <= 0)
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RealVoice, m_needUpdateChannelList);
            m_needUpdateChannelList = false;
        }
        if ((m_checkPerSecondTime += Clock.Delta) < 1)
        {
            return;
        }
        // Keeps the fraction: 1.02 goes on from 0.02. After a stall of 3.4 seconds the checks
        // below run once, not three times.
        m_checkPerSecondTime %= 1;
        // With one speaker there is nothing to rotate. As this is tested about once a second, the
        // next name comes some three to four seconds after the last.
        if (m_curVoiceChannelInfo.role_name.Count >= 2 && Clock.RealTime - m_lastChangeSpeakerTime > SpeakerSeconds)
        {
            (m_curSpeakerIndex, m_lastChangeSpeakerTime) = (m_curSpeakerIndex + 1, Clock.RealTime);
            RefreshMainView();
        }

        // Whoever is put out of his team or guild must not be left with an open microphone.
        if (CurState == EnumChatState.Entered && IsInVoiceChatChannel && GenRoomID(m_curChannel!.ChatType) != m_curChannel.CurRoomID)
        {
            // The id made anew differs from the one entered when the player has changed or lost
            // his team or guild, or when the host has changed. This is tested only in Entered,
            // because before that m_curChannel may still carry the id of an earlier visit.
            EnterChannel(ChatMessageType.Silent);
        }
    }

    /// <summary>Null outside of all rooms.</summary>
    public VoiceChatChannel? GetCurrentChannel() => m_curChannel;

    public bool IsIn(ChatMessageType room) => m_curChannel?.ChatType == room;

    public VoiceChatChannel? GetChannelByType(ChatMessageType type) => m_channelDic.TryGetValue(type, out var room) ? room : null;

    public TarvoDictionary<ChatMessageType, VoiceChatChannel> GetAllChannels() => m_channelDic;

    /// <summary>The windows hear of it half a second later, once for all that happens meanwhile.</summary>
    public void RefreshMainView() => m_updateMainWndTime = m_updateMainWndTime > 0 ? m_updateMainWndTime : 0.5f;

    /// <summary>
    /// The current room gets place 0 and the others follow by the number of their type. It has to
    /// run after m_curChannel is set, and the flag makes the next window event ask for a new list.
    /// </summary>
    public void SortChannel()
    {
        int Place(VoiceChatChannel room) => room == m_curChannel ? 0 : (int)room.ChatType;
        m_needUpdateChannelList = true;
        RefreshMainView();
        m_channelDic.SortByValue((one, other) => Place(one) - Place(other));
    }

    /// <summary>Empty when the player has no such room.</summary>
    public string GenRoomID(ChatMessageType type)
    {
        var zid = CNetSys.Instance.m_stClientData.zid;
        // With zone 7, guild 55 and a type numbered 3 this gives "7_3_55". Guild and UnitWar share
        // the guild's id, and the type keeps their rooms apart. An id below 1 means no team or
        // guild and gives the empty string, on which entering fails.
        string Of(long id) => id < 1 ? "" : $"{zid}_{(int)type}_{id}";
        return type switch
        {
            ChatMessageType.World or ChatMessageType.VietnamAll => $"{zid}_{(int)type}_0",
            ChatMessageType.Guild or ChatMessageType.UnitWar => Of(GuildSys.Instance.GetSelfGuildID()),
            ChatMessageType.Team => Of(TeamSys.Instance.m_myTeamId),
            ChatMessageType.Silent => "silentChannel_0",
            ChatMessageType.Host => m_curVoiceChannelInfo.host_rid > 0 ? $"host_channel_{m_curVoiceChannelInfo.host_rid}" : $"host_channel_unknow_{zid}",
            _ => "",
        };
    }

    /// <summary>False, after a tip, when the player can't go there.</summary>
    public bool EnterChannel(ChatMessageType chatType)
    {
        // The first case that fits wins, so on a low version the tip about the version comes
        // before one about a missing guild, host or team. The silent room is never refused here.
        var refusal = chatType switch
        {
            not ChatMessageType.Silent when IsLowVersion => 2630736,
            ChatMessageType.UnitWar when !GuildSys.Instance.CheckHasJoinGuild() => NoGuildText,
            ChatMessageType.Host when m_curVoiceChannelInfo.host_name.Length == 0 => NoHostText,
            ChatMessageType.Team when !TeamSys.Instance.HasTeam() => 2630714,
            _ => 0,
        };
        if (m_hasInit && refusal != 0)
        {
            BaseUI.ShowTips(refusal);
        }
        if (!m_hasInit || refusal != 0 || GetChannelByType(chatType) is not { } room || !room.CheckCanEnterChannel(true))
        {
            return false;
        }
        // An entry under way isn't broken off. The wish is kept, a later one replacing it, and
        // CheckReChooseChannel takes it up when the entry has ended.
        if (CurState == EnumChatState.Entering)
        {
            m_reChooseChannel = chatType;
            return true;
        }
        (m_leavingChannel, m_curChannel) = (m_leavingChannel ?? m_curChannel, room);
        // A second choice during Leaving changes only the target. If the player goes from Guild to
        // Team and picks Host before Guild is left, Guild stays the room being left and
        // EnterCurrent enters Host, never Team.
        SortChannel();
        if (m_leavingChannel == null)
        {
            EnterCurrent();
        }
        else if (CurState != EnumChatState.Leaving)
        {
            // Set before LeaveChannel, which calls back at once when nothing was joined or the
            // joining wasn't finished. Set afterwards, it would overwrite the Entering of
            // EnterCurrent.
            CurState = EnumChatState.Leaving;
            m_leavingChannel.LeaveChannel((_, _) => EnterCurrent());
        }
        return true;
    }

    /// <summary>Takes the microphone or gives it back, and says which.</summary>
    public void SwitchMicrophone(Action? done)
    {
        // The room is held on to, since the answer may come after the player has moved on. Without
        // a room nothing happens and done isn't called.
        var room = m_curChannel;
        room?.AboardMic(!room.IsAboardMic, success =>
        {
            if (success)
            {
                NoteQuietRoom(room);
                BaseUI.ShowTips(room.IsAboardMic ? EnumText.ET_MicrophoneOn : EnumText.ET_MicrophoneOff);
                done?.Invoke();
            }
        });
    }

    /// <summary>Whether whoever enters a room takes its microphone by himself: not where he has put it down.</summary>
    public bool MaySpeakAtOnce(VoiceChatChannel room) => room.CurRoomID != _quietRoom && (IsFreeMic() || LeadsGuild);

    /// <summary>
    /// Looks again each second until the initialization has been answered. A running timer or a
    /// current room makes further calls do nothing, so repeated events don't start a second wait.
    /// </summary>
    public void DelayEnterDefaultChannle()
    {
        if (m_delayEnterChnTimer >= 0 || m_curChannel != null)
        {
            return;
        }
        if (m_isWaitingInit)
        {
            m_delayEnterChnTimer = After(1, () => m_delayEnterChnTimer = -1, DelayEnterDefaultChannle);
        }
        else
        {
            EnterChannel(ChatMessageType.Silent);
        }
    }

    /// <summary>
    /// Takes the wish noted during an entry and clears it, so that it is acted on once. True tells
    /// ReConnectChannel that the player wants to go elsewhere and the failed room needs no further
    /// attempt.
    /// </summary>
    public bool CheckReChooseChannel()
    {
        var wish = m_reChooseChannel;
        m_reChooseChannel = ChatMessageType.None;
        if (wish != ChatMessageType.None && m_reChooseTimer < 0)
        {
            m_reChooseTimer = After(0.3f, () => m_reChooseTimer = -1, () => EnterChannel(wish));
        }
        return wish != ChatMessageType.None;
    }

    public void ReConnectChannel()
    {
        const int MostAttempts = 3, UnreachableText = 2630730;
        // Comes first because EnterChannel, while the state is Entering, would merely note the
        // wish for the silent room and never go there.
        CurState = EnumChatState.Reconnect;
        TimerSys.Instance.RemoveTimerEvt(m_reconnectTimer);
        if (CheckReChooseChannel())
        {
            return;
        }
        // Failures 1 to 3 each lead to another attempt and the fourth gives up, so a room is tried
        // four times in all. EnterCurrent sets the count back to 0 on success.
        if (++m_reconnectCnt > MostAttempts || m_curChannel is not { } room)
        {
            BaseUI.ShowTips(UnreachableText);
            EnterChannel(ChatMessageType.Silent);
            return;
        }
        // Within that second the player may have picked another room, so both the room and the
        // state are checked again.
        m_reconnectTimer = After(1, () => m_reconnectTimer = -1, () =>
        {
            if (m_curChannel == room && CurState == EnumChatState.Reconnect)
            {
                EnterCurrent();
            }
        });
    }

    public void PauseVoiceChat()
    {
        if (!m_hasInit || _isPaused || m_curChannel == null)
        {
            return;
        }
        // While this is set, EnterCurrent leaves the speaker off, so entering the silent room
        // doesn't turn it on again.
        _isPaused = true;
        m_pauseVoiceChat = m_curChannel.ChatType;
        m_oldMicState = MicState;
        m_oldSpeakerState = SpeakerState;
        // Has to come before the room is left, because leaving clears IsAboardMic and the room
        // would then look like one where he had put the microphone down.
        NoteQuietRoom(m_curChannel);
        MicState = SpeakerState = false;
        if (IsInVoiceChatChannel)
        {
            EnterChannel(ChatMessageType.Silent);
        }
    }

    /// <summary>
    /// The pause ends before the room is entered, so that EnterCurrent turns the speaker on.
    /// Restoring MicState opens nothing in the silent room unless he may speak there;
    /// MaySpeakAtOnce decides it in the old one.
    /// </summary>
    public void ResumeVoiceChat()
    {
        if (!_isPaused)
        {
            return;
        }
        (_isPaused, MicState, SpeakerState) = (false, m_oldMicState, m_oldSpeakerState);
        if (m_pauseVoiceChat != ChatMessageType.Silent)
        {
            EnterChannel(m_pauseVoiceChat);
        }
    }

    /// <summary>
    /// Two pieces parted by "_" mean success. The waiting ends either way; after a failure
    /// EnterChannel returns false without a tip.
    /// </summary>
    public void OnVoiceInitEvent(string report)
    {
        (m_isWaitingInit, m_hasInit) = (false, report.Split('_').Length == 2);
        EventSys.Instance.AddEvent(Event.UI_Msg_RealVoice, m_hasInit);
    }

    /// <summary>
    /// Needs at least three pieces, of which further ones are ignored; a shorter report is dropped.
    /// </summary>
    public void OnCommonStatusEvent(string report)
    {
        if (report.Split(ConstantsData.GetSplitStrConstant()) is [var kind, var user, var status, ..])
        {
            m_curChannel?.HandleCommonStatusEvent(CChatSys.NumberOf(kind), user, CChatSys.NumberOf(status));
        }
    }

    /// <summary>
    /// The two actions run in one call, forget first. DelayEnterDefaultChannle may start its next
    /// timer from act, and clearing the id afterwards would wipe out the new one.
    /// </summary>
    private static int After(float seconds, Action forget, Action act) => TimerSys.Instance.AddTimerEventByLeftTime((forget + act).Invoke, seconds);

    private void NoteQuietRoom(VoiceChatChannel room) => _quietRoom = room.IsAboardMic ? "" : room.CurRoomID;

    private void EnterCurrent()
    {
        (m_leavingChannel, CurState) = (null, EnumChatState.Entering);
        var room = m_curChannel;
        room?.EnterChannel((outcome, _) =>
        {
            // The answer may come after a Reset, when m_curChannel is null; it must not change the
            // state then.
            if (room != m_curChannel)
            {
                return;
            }
            if (outcome != VoiceCallEvent.Connected)
            {
                ReConnectChannel();
                return;
            }
            (m_reconnectCnt, SpeakerState, CurState) = (0, !_isPaused, EnumChatState.Entered);
            // The state is already Entered here, so the wish, carried out 0.3 seconds later,
            // starts a proper leave instead of being noted again.
            CheckReChooseChannel();
        });
    }

    private void CancelTimers()
    {
        foreach (var timer in (int[])[m_reChooseTimer, m_delayEnterChnTimer, m_reconnectTimer])
        {
            TimerSys.Instance?.RemoveTimerEvt(timer);
        }
        // Without this the guards in DelayEnterDefaultChannle and CheckReChooseChannel would take
        // the cancelled timers for running ones and start no more.
        m_reChooseTimer = m_delayEnterChnTimer = m_reconnectTimer = -1;
    }
}
