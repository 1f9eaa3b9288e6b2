using Channel = Client.ChatMessageType;

namespace Client;

/// <summary>The panels of the voice rooms, above the lines of guild, team and host.</summary>
public sealed partial class ChatMainWindow
{
    private const int GuildRoom = 1, WarRoom = 2, InRoomText = 2630771, OutOfRoomText = 2630738, CountText = 1100069;

    private static readonly string[] s_lockedAtBoss = ["_all", "_world", "_team", "_sociaty", "_private", "_roar", "_recruit", "_chatSys", "_host"];

    private readonly int[] m_UitWarRoleLs = new int[3];
    private int m_guildState = GuildRoom;

    private static RTVoiceChatSys Rooms => RTVoiceChatSys.Instance;

    private static VoiceChannelInfo RoomInfo => Rooms.m_curVoiceChannelInfo;

    private static bool HasRooms => OpenFunctionAdvanceSys.Instance.isComeInToSysByLevel(EnumFunctionID.RealVoice);

    private static bool ShowsGuildRoom => HasRooms && GuildSys.Instance.CheckHasJoinGuild() && !Version.Instance.CheckIsKoreaChannel();

    private static bool ShowsTeamRoom => HasRooms && TeamSys.Instance.HasTeam() && !Version.Instance.CheckIsKoreaChannel();

    private Node? topTrans => GetTrans("top");

    private Node? m_hostPic => GetTrans("anchor", "pic_host");

    public static bool AcrossBossLockChannel(string name) => Array.Exists(s_lockedAtBoss, part => name.Contains(part, StringComparison.Ordinal));

    public static bool IsCanHost(bool showTip)
    {
        if (showTip && RoomInfo.host_name.Length == 0)
        {
            ShowTips(RTVoiceChatSys.NoHostText);
        }
        return RoomInfo.host_name.Length > 0;
    }

    public static void HandleSendHostGift() => OpenWindow(TarvoWindowEnum.gift_ui_window, 1);

    public static void HandleHostFanRank() => OpenWindow(TarvoWindowEnum.fans_ui_window, 1);

    public static void HandleVolumeChange(int bgmChange) => Rooms.SetBgmVolume(Math.Clamp(Rooms.BgmVolume + bgmChange, 0, 100));

    public static void HandleCallRoleJoinVoice(SCVoiceCallRole call)
    {
        var (text, room) = (EnumVoiceChannelType)call.channel_type switch
        {
            EnumVoiceChannelType.Team => (2630760, Channel.Team),
            EnumVoiceChannelType.Guild => (2630735, Channel.Guild),
            var kind => (2630769, kind == EnumVoiceChannelType.UnitWar ? Channel.UnitWar : Channel.None),
        };
        HandleErrorWindow.Call(
            TextData.GetText(text, "", TextMarkup.Defuse(call.role_name)), () => Rooms.EnterChannel(room),
            isWanted: () => room == Channel.Team ? TeamSys.Instance.HasTeam() : GuildSys.Instance.CheckHasJoinGuild(),
            isForFights: true);
    }

    public void AcrossBossSet()
    {
        if (MapMgr.Instance.isAcrossBoss() && m_curType != Channel.Area)
        {
            SwitchChatType(Channel.Area, false);
        }
    }

    public void HandleShowVoice(Channel type)
    {
        SetActive(btn_host, HasRooms);
        SetActive(topTrans, HasRooms && type is Channel.Guild or Channel.UnitWar or Channel.Team or Channel.Host);
        SetActive("voice_guild", type is Channel.Guild or Channel.UnitWar && ShowsGuildRoom);
        SetActive("voice_team", type == Channel.Team && ShowsTeamRoom);
        SetActive("anchor", type == Channel.Host);
        if (HasRooms && type is Channel.Guild or Channel.UnitWar)
        {
            InitGuildPanel();
        }
        else if (HasRooms && type == Channel.Host)
        {
            Rooms.PullHostInfo(_ => HandleRealVoice());
        }
        HandleRealVoice();
    }

    public void InitGuildPanel()
    {
        GuildSys.Instance.GetCommanderLs(null);
        var commands = RTVoiceChatSys.LeadsGuild;
        ShowChosen(GetTrans("tab_guild"), m_guildState == GuildRoom);
        ShowChosen(GetTrans("tab_war"), m_guildState == WarRoom);
        SetActive("voice_guild1", m_guildState == GuildRoom);
        SetActive("voice_war", m_guildState == WarRoom);
        SetActive("btn_Guildconvene", RTVoiceChatSys.LeadsGuild);
        SetActive("btn_speakMode", RTVoiceChatSys.LeadsGuild);
        SetActive("btn_warconvene", commands);
        SetActive("btn_warmute", commands);
        SetActive("btn_other", !commands);
    }

    /// <summary>Turns to the guild's room (1) or the war room (2). False when that shows already.</summary>
    public bool HandleIntoGuild(int flag)
    {
        if (flag == m_guildState)
        {
            return false;
        }
        m_guildState = flag;
        InitGuildPanel();
        return true;
    }

    /// <summary>Shows who is in the war room: the leader, his deputy and a commander.</summary>
    public void HandleUnitWarPanel(bool isShow)
    {
        for (var slot = 0; slot < m_UitWarRoleLs.Length; slot++)
        {
            var post = !isShow ? null : RoomInfo.Role_Job.Find(entry => slot < 2 ? entry.job == slot + 1 : entry.job > 2 && entry.commander_type != 0);
            var member = post is { rid: > 0 } && GuildSys.Instance.GetMyGuildMemberByRid(post.rid) is { rid: > 0 } found ? found : null;
            var seat = GetTrans($"command_{slot + 1}");
            m_UitWarRoleLs[slot] = member == null ? 0 : post!.rid;
            SetActive(GetTrans(seat, "show_panel"), member != null);
            SetActive(GetTrans(seat, "Un_show"), member == null);
            SetLabel(GetTrans(seat, "title"), TextMarkup.Defuse(member?.name ?? ""));
        }
    }

    public void HandleUnitWarRoleChange(SCVoiceRoleNumPush push) => HandleUnitWarPanel(Rooms.IsIn(Channel.UnitWar));

    /// <summary>The list of members was brought up to date when the news came.</summary>
    public void HandleRoleNumChange(SCVoiceRoleNumPush push)
    {
        switch ((EnumVoiceChannelType)push.channel_type)
        {
            case EnumVoiceChannelType.Team:
                SetLabelActive(GetTrans("voice_team", "read_num2"), $"{push.num}/5");
                break;
            case EnumVoiceChannelType.Guild:
                SetLabel(GetTrans("join_num"), TextData.GetText(CountText, $"{push.num}"));
                break;
            case EnumVoiceChannelType.UnitWar:
                HandleUnitWarRoleChange(push);
                break;
        }
    }

    /// <summary>Shows in every panel which room the player is in.</summary>
    public void HandleRealVoice()
    {
        if (IsDestroyed)
        {
            return;
        }
        foreach (var (button, room) in ((string, Channel)[])[("btn_guildmute", Channel.Guild), ("btn_teammute", Channel.Team), ("btn_warmute", Channel.UnitWar),
            ("btn_other", Channel.UnitWar)])
        {
            SetLabel(GetTrans(button, "txt_name"), TextData.GetText(Rooms.IsIn(room) ? InRoomText : OutOfRoomText));
        }
        SetActive("join_num", Rooms.IsIn(Channel.Guild));
        SetLabel(GetTrans("join_num"), TextData.GetText(CountText, $"{RoomInfo.Role_Job.Count}"));
        SetActive("read_num2", Rooms.IsIn(Channel.Team));
        SetLabel(GetTrans("read_num2"), $"{RoomInfo.Role_Job.Count}/5");
        SetActive("btn_teamconvene", TeamSys.Instance.IsLeader);
        SetActive(GetTrans("voice_team", "mic_live"), Rooms.GetCurrentChannel() is { ChatType: Channel.Team, IsAboardMic: true });
        SetActive(GetTrans("voice_guild", "mic_live"), Rooms.GetCurrentChannel() is { ChatType: Channel.Guild or Channel.UnitWar, IsAboardMic: true });
        HandleUnitWarPanel(Rooms.IsIn(Channel.UnitWar));
        if (m_curType == Channel.Host)
        {
            InitHostPanel();
        }
    }

    public void InitHostPanel()
    {
        const int NobodyText = 2630706, HostText = 2626005, LeaveText = 2626006, ListenText = 2626008;
        var hasHost = IsCanHost(false);
        IfHaveHost(hasHost);
        SetLabel(GetTrans("anchor", "read_num"), hasHost ? TextData.GetText(HostText, RoomInfo.host_name) : TextData.GetText(NobodyText));
        SetActive(m_hostPic, false);
        SetActive("host_face", hasHost);
        if (hasHost)
        {
            LoadUISprite(GetTrans("host_face", "ico"), GetHeadByAvatar(RoomInfo.host_avatar, false));
            Rooms.SetHostPic(m_hostPic);
        }
        SetActive("music", Rooms.IsHost());
        if (Rooms.IsHost())
        {
            ChangeVolumeState(Rooms.isBGMPlaying);
            SetVolumeNum(Rooms.BgmVolume);
            HostState();
        }
        else
        {
            ShowHostButton(Rooms.IsIn(Channel.Host), LeaveText, ListenText);
        }
    }

    public void IfHaveHost(bool b)
    {
        foreach (var name in (string[])["read_num", "btn1", "btn2", "btn3", "btn4"])
        {
            SetActive(GetTrans("anchor", name), b);
        }
        SetLabel(GetTrans("anchor")?.Find("label"), b ? "" : TextData.GetText(2626007));
    }

    public void HostState() => ShowHostButton(Rooms.GetCurrentChannel() is { ChatType: Channel.Host, IsAboardMic: true }, 2626044, 2626045);

    public void HandleSwitchAudio() => EnterOrLeave(Channel.Host);

    public void ChangeVolumeState(bool isPlay)
    {
        SetActive("btn_on", !isPlay);
        SetActive("btn_off", isPlay);
        var field = GetTrans("anchor", "msg_input")!;
        field.Get<TextField>()!.Value = isPlay ? Rooms.getMusicName : "";
        field.Get<Collider>()!.Enabled = !isPlay;
    }

    public void SetVolumeNum(int volume)
    {
        SetLabel(GetTrans("buyNum"), TextData.GetText(2626053, $"{volume}") + "%");
        SetFillSprite(GetTrans("music", "line"), volume / 100f);
    }

    public void HandleHostPlayMusic(bool isPlay)
    {
        const int NoSuchSongText = 2626052;
        var wish = isPlay ? GetTrans("anchor", "msg_input")!.Get<TextField>()!.Value : "";
        if (wish.Length == 0)
        {
            Rooms.PlayBGM(isPlay);
        }
        else if (!Rooms.isContainMus(wish))
        {
            ShowTips(NoSuchSongText);
        }
    }

    private static void EnterOrLeave(Channel room) => Rooms.EnterChannel(Rooms.IsIn(room) ? Channel.Silent : room);

    private void ShowHostButton(bool isOn, int onText, int offText)
    {
        ShowChosen(GetTrans("btn1"), isOn);
        SetLabel(GetTrans("btn1", "txt_name"), TextData.GetText(onText));
        SetLabel(GetTrans("btn1", "txt_name1"), TextData.GetText(offText));
    }

    private void HearOfRooms()
    {
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_HostMicOpen, OnHostMicrophone);
        events.AddHandler(Event.UI_Msg_MicState, HandleRealVoice);
        events.AddHandler(Event.UI_Msg_RealVoice, HandleRealVoice);
        events.AddHandler(Event.UI_Msg_EnterHost, HandleRealVoice);
        events.AddHandler(Event.UI_Msg_SetVoiceRoleChange, HandleRoleNumChange);
        events.AddHandler(Event.UI_Msg_playBgm, ChangeVolumeState);
        events.AddHandler(Event.UI_Msg_BgmVolume, SetVolumeNum);
        events.AddHandler(Event.UI_Msg_HostGetBigGift, () => HandleSendHostGiftWindow.Flash(GetTrans("fx_texiao", "fx_bangbang_03"), 5));
    }

    private void OnHostMicrophone(bool isOn)
    {
        if (isOn)
        {
            HostState();
        }
    }

    private bool ClickRooms(string name)
    {
        Action? act = name switch
        {
            "tab_guild" or "tab_war" => () => Turn(name == "tab_guild" ? GuildRoom : WarRoom),
            "btn_teamconvene" when TeamSys.Instance.IsLeader => () => Chat.CallRoleJoinChatVoice((int)EnumVoiceChannelType.Team),
            "btn_Guildconvene" => () => Chat.CallRoleJoinChatVoice((int)EnumVoiceChannelType.Guild),
            "btn_warconvene" => () => Chat.CallRoleJoinChatVoice((int)EnumVoiceChannelType.UnitWar),
            "btn_teammute" => () => EnterOrLeave(Channel.Team),
            "btn_guildmute" => () => EnterOrLeave(Channel.Guild),
            "btn_warmute" or "btn_other" => () => EnterOrLeave(Channel.UnitWar),
            "btn_speakMode" => Rooms.ChangeSpeakMode,
            "btn1" when Clock.RealTime - showTween >= BTN_CLICK_DELTA_TIME => OnHostButton,
            "btn2" when IsCanHost(true) => HandleSendHostGift,
            "btn3" when IsCanHost(true) => HandleHostFanRank,
            "btn4" when IsCanHost(true) => () => RankSys.Instance.OpenRankWindow(RankEnum.TYPE_ANCHOR_GIFT),
            "btn_on" or "btn_off" => () => HandleHostPlayMusic(name == "btn_on"),
            "btn_plus" or "btn_reduce" => () => HandleVolumeChange(name == "btn_plus" ? 10 : -10),
            _ when name.StartsWith("btn_sendflower_", StringComparison.Ordinal) => () => SendFlowers(m_UitWarRoleLs[PartOf(name, 2) - 1]),
            _ => null,
        };
        act?.Invoke();
        return act != null;

        void Turn(int view)
        {
            if (HandleIntoGuild(view))
            {
                ShowGuildChat();
            }
        }
    }

    private void OnHostButton()
    {
        if (Rooms.IsHost() && Rooms.IsIn(Channel.Host))
        {
            Rooms.SwitchMicrophone(HandleRealVoice);
        }
        else
        {
            HandleSwitchAudio();
        }
    }

    private static void SendFlowers(int rid)
    {
        const int YourselfText = 2630765;
        if (GuildSys.Instance.GetMyGuildMemberByRid(rid) is not { rid: > 0 } member)
        {
            return;
        }
        if (member.rid == CAccMgr.Instance.RID)
        {
            ShowTips(YourselfText);
            return;
        }
        FriendInfo receiver = new() { rid = member.rid, name = member.name, vip = member.vip, avatar = member.avatar, level = member.level };
        CSendFlowersSys.Instance.ReqActorCharm(rid, charm => receiver.charm = charm);
        OpenWindow(TarvoWindowEnum.sendflowers_record_ui_window, 1, receiver, animated: false);
    }
}
