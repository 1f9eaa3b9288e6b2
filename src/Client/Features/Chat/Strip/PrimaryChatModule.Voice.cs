/*
 * Runs the folding column of voice buttons and the voice room panel of the strip.
 * CreateVoiceControls must come first, since it finds the nodes and picks the first button;
 * OpenVoiceControls then reads team and guild again at each opening. The chosen button, haveGroup
 * and isInTeam are shared state: they decide which buttons unfold and how tall their background
 * is. Taps on the voice buttons arrive through OtherClick, other clicks through ClickVoice, and
 * events redraw the panel through SetupVoiceChat.
 */
using Channel = Client.ChatMessageType;

namespace Client;

/// <summary>The buttons that are held for a voice message, and the list of voice rooms.</summary>
public sealed partial class PrimaryChatModule
{
    /// <summary>
    /// The voice buttons show only if the constant under VoiceSwitch equals 1. SlotHeight is the
    /// step from one stacked button to the next.
    /// </summary>
    private const int VoiceSwitch = 942006, SlotHeight = 74;

    /// <summary>
    /// The order here is the order of the rows in the room list, counted from the lowest y.
    /// </summary>
    private static readonly Channel[] m_channelArr = [Channel.Silent, Channel.Guild, Channel.UnitWar, Channel.Team, Channel.Host];

    /// <summary>
    /// Both are null until CreateVoiceControls has run. m_curSoundTrans is the button that stays
    /// visible when the column is folded.
    /// </summary>
    private Node _soundRoot = null!, m_curSoundTrans = null!;
    /// <summary>
    /// haveGroup and isInTeam filter the guild and team buttons, so they must be up to date before
    /// the column is unfolded or measured.
    /// </summary>
    private bool haveGroup, isInTeam, isSoundFuncOpen;

    /// <summary>What was last told of the guild: each new level tells of it again.</summary>
    private bool _isMember;

    private static RTVoiceChatSys Rooms => RTVoiceChatSys.Instance;

    private static bool HasRooms => OpenFunctionAdvanceSys.Instance.isComeInToSysByLevel(EnumFunctionID.RealVoice);

    /// <summary>
    /// The index is the numeric value of the channel, taken from the end of a "channel_" node's
    /// name.
    /// </summary>
    public static void HandleChannel(int index)
    {
        // With no host name known yet, the host's data is pulled first and the room is entered
        // only in the callback.
        if ((Channel)index == Channel.Host && Rooms.m_curVoiceChannelInfo.host_name.Length == 0)
        {
            Rooms.PullHostInfo(_ => Rooms.EnterChannel(Channel.Host));
        }
        else
        {
            Rooms.EnterChannel((Channel)index);
        }
    }

    /// <summary>
    /// On the Korea channel the column always counts as folded, so a tap always takes the unfolding
    /// path of OtherClick and a hold always starts a recording.
    /// </summary>
    public override bool IsSoundRootFold() => Version.Instance.CheckIsKoreaChannel() || base.IsSoundRootFold();

    /// <summary>Unfolds the buttons, or folds them on the one that was tapped.</summary>
    public override void OtherClick(Node go)
    {
        if (!IsSoundRootFold())
        {
            // The column is open, so this tap closes it. A voice button becomes the chosen one;
            // anything else, such as "unfoldBtn", keeps the old choice.
            SetSoundRootChildActive(s_voiceButtons.Contains(go.Name) ? go : m_curSoundTrans);
            return;
        }
        // Must be read before the buttons are gathered on the next line, because
        // GetSoundRootChildTrans leaves out the team button by this flag.
        isInTeam = TeamSys.Instance.TeamInfo != null;
        // The chosen button already stands in slot 0, so the others fill the slots from 1 up. With
        // a guild, no team and "btn_world" chosen, "btn_area" goes to y 0 and "btn_guild" to y 74.
        var m_soundTrans = GetSoundRootChildTrans(false).FindAll(button => button != m_curSoundTrans);
        for (var i = 0; i < m_soundTrans.Count; i++)
        {
            (m_soundTrans[i].LocalPosition, m_soundTrans[i].OwnActive) = (Slot(i + 1), true);
        }
        SetSoundRootBgHeight();
        ShowBacks(m_soundTrans.Count);
    }

    /// <summary>
    /// Gives the buttons in the order of s_voiceButtons. With getAllTrans false, the team button
    /// needs a team and the guild button a guild; with true, membership is ignored.
    /// </summary>
    public List<Node> GetSoundRootChildTrans(bool getAllTrans) =>
        [.. s_voiceButtons.Where(name => getAllTrans || ((name != "btn_team" || isInTeam) && (name != "btn_guild" || haveGroup)))
            .Select(name => _soundRoot.Find(name)!)];

    /// <summary>Shows one button alone.</summary>
    public void SetSoundRootChildActive(Node trans)
    {
        // When the voice function is switched off the whole column stays hidden, yet the choice
        // below is still recorded.
        _soundRoot.SetActive(isSoundFuncOpen);
        // All buttons are walked, not just the permitted ones, so that a team or guild button is
        // also hidden after the player has left.
        GetSoundRootChildTrans(true).ForEach(button => button.SetActive(button == trans));
        (m_curSoundTrans, Chat.m_voiceButton, trans.LocalPosition) = (trans, trans.Name, Slot(0));
        ShowBacks(0);
    }

    /// <summary>
    /// The height follows the number of unfolded buttons besides the chosen one: 74 for one
    /// (neither guild nor team), 147 for two, 218 for three.
    /// </summary>
    public void SetSoundRootBgHeight() => _soundRoot.Find("bg")!.Get<Widget>()!.Height = haveGroup && isInTeam ? 218 : haveGroup || isInTeam ? 147 : 74;

    /// <summary>
    /// Sets haveGroup as it chooses: the guild button on joining, the world button otherwise. The
    /// column ends up folded.
    /// </summary>
    public void SetVoiceBtnWhenJoinGuild(bool isJion) => SetSoundRootChildActive(_soundRoot.Find((haveGroup = isJion) ? "btn_guild" : "btn_world")!);

    public void SetupVoiceChat()
    {
        const int EntryHeight = 47;
        SetActive("channel", HasRooms && !Version.Instance.CheckIsKoreaChannel());
        // Without a current room the labels and rows keep what they last showed; only the
        // "channel" node has been updated.
        if (Rooms.GetCurrentChannel() is not { } room)
        {
            return;
        }
        var (list, host) = (GetTrans("tips_radio")!, Rooms.m_curVoiceChannelInfo.host_name);
        var title = room.ChannelName + (room.ChatType == Channel.Silent ? "" : TextData.GetText(EnumText.ET_RoomWord));
        // Picks the line under the title and whether the "call" button shows. Guild and unit war
        // rooms need a guild leader, a team room the team's leader; host and silent rooms never
        // offer it.
        var (caption, canCall) = room.ChatType switch
        {
            Channel.Host => (host.Length > 0 ? TextData.GetText(2626039, host) : "", false),
            Channel.Guild => (TextData.GetText(2630752), RTVoiceChatSys.LeadsGuild),
            Channel.UnitWar => (TextData.GetText(2630753), RTVoiceChatSys.LeadsGuild),
            Channel.Team => (TextData.GetText(2630751), TeamSys.Instance.IsLeader),
            _ => (TextData.GetText(2630767), false),
        };
        SetLabel(GetTrans("btn_radio", "label"), title);
        SetLabel(list.Find("label"), room.ChatType == Channel.Host ? TextData.GetText(2630737) : title);
        SetLabel(list.Find("name/label"), caption);
        // A host room without a host has an empty caption, and its line is hidden altogether.
        SetActive(list.Find("name"), caption.Length > 0);
        SetActive(list.Find("call"), canCall);
        HandleMicState(room.IsAboardMic);
        var shown = 0;
        foreach (var kind in m_channelArr)
        {
            var entry = list.Find($"channel_{(int)kind}")!;
            // The room the player is in is left out, and so is a kind for which no room exists.
            entry.SetActive(kind != room.ChatType && Rooms.GetChannelByType(kind) != null);
            // Needs the state set just above: only visible rows advance the counter, so hidden
            // ones leave no gap. Visible rows get y -21, 26, 73 and so on.
            entry.LocalPosition = new(-64, (EntryHeight * (entry.OwnActive ? shown++ : 0)) - 21, 0);
        }
    }

    /// <summary>
    /// Swaps the two microphone backgrounds and their icons. It serves both as the handler of the
    /// microphone event and as a step of SetupVoiceChat, so the two cannot drift apart.
    /// </summary>
    public void HandleMicState(bool b)
    {
        SetActive("bg_Mic", !b);
        SetActive("bg_Mic2", b);
        SetLabel(GetTrans(b ? "bg_Mic2" : "bg_Mic", "label"), TextData.GetText(b ? 2630744 : 2630743));
        SetActive("mic", Rooms.IsInVoiceChatChannel);
        SetActive(GetTrans("mic", "mic_On"), b);
        SetActive(GetTrans("mic", "mic_Off"), !b);
    }

    /// <summary>
    /// Slot 0 is the chosen button's place at y -74, slot 1 lies at 0, slot 2 at 74.
    /// </summary>
    private static Vector3 Slot(int number) => new(-63, SlotHeight * (number - 1), 0);

    private static void HandleOpenChatWindow()
    {
        OpenWindow(TarvoWindowEnum.chat_ui_window);
        // The window must be opened before its root is asked for. If there is no room, or the root
        // is not a ChatMainWindow, it is left as it opened.
        if (Rooms.GetCurrentChannel() is not { } room || TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.chat_ui_window) is not ChatMainWindow window)
        {
            return;
        }
        if (room.ChatType is Channel.Guild or Channel.UnitWar)
        {
            // The guild page has two halves, 1 for the guild room and 2 for unit war, and the half
            // is set before the page is shown.
            window.HandleIntoGuild(room.ChatType == Channel.Guild ? 1 : 2);
            window.ShowGuildChat();
        }
        else if (room.ChatType == Channel.Team)
        {
            window.ShowTeamChat();
        }
        else
        {
            // Takes the rooms that are left, the silent one as well as the host's.
            window.ShowHostChat();
        }
    }

    private void CreateVoiceControls()
    {
        (_soundRoot, isSoundFuncOpen) = (GetTrans("soundRoot")!, ConstantsData.GetIntValue(VoiceSwitch) == 1);
        _isMember = haveGroup = GuildSys.Instance.CheckHasJoinGuild();
        // Chat keeps the name of the last chosen button, so a newly created strip takes up the
        // same choice. Only when there is none does guild membership decide.
        SetSoundRootChildActive(_soundRoot.Find(Chat.m_voiceButton ?? (haveGroup ? "btn_guild" : "btn_world"))!);
        var events = EventSys.Instance;
        events.AddHandler(Event.Guild_StatusChange, OnGuild);
        events.AddHandler(Event.Team_UI_MSG, OnTeam);
        events.AddHandler(Event.UI_Msg_RealVoice, () => IfOpen(SetupVoiceChat));
        events.AddHandler(Event.UI_Msg_EnterHost, () => IfOpen(SetupVoiceChat));
        events.AddHandler(Event.UI_Msg_AnythingClick, OnClick);
        events.AddHandler(Event.UI_Msg_MicState, HandleMicState);
        // ShowBacks raises this event, which hides "btn_radio" while the column is unfolded and
        // brings it back on folding.
        events.AddHandler(Event.UI_Msg_RadioStateChange, isAlone => SetActive("btn_radio", isAlone));
    }

    private void OpenVoiceControls()
    {
        (isInTeam, haveGroup) = (TeamSys.Instance.TeamInfo != null, GuildSys.Instance.CheckHasJoinGuild());
        // The unfolding button is withheld when the strip sits in the play window or voice is
        // switched off.
        SetActive("unfoldBtn", isSoundFuncOpen && m_currentWindowEnum != TarvoWindowEnum.play_ui_window);
        SetSoundRootChildActive(m_curSoundTrans);
        SetupVoiceChat();
    }

    /// <param name="others">How many buttons stand above the chosen one.</param>
    private void ShowBacks(int others)
    {
        // Each background names the least number of other buttons it needs. With two others
        // "bg_blk", "bg" and "bg2" show and "bg3" does not.
        foreach (var (name, least) in ((string, int)[])[("bg_blk", 1), ("bg", 1), ("bg2", 2), ("bg3", 3)])
        {
            SetActive(_soundRoot.Find(name), others >= least);
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_RadioStateChange, others == 0);
    }

    private void OnGuild(bool isMember)
    {
        // Without this test a repeated event would throw away the button the player has chosen
        // since.
        if (isMember != _isMember)
        {
            SetVoiceBtnWhenJoinGuild(_isMember = isMember);
        }
    }

    private void OnTeam()
    {
        // A chosen team button is of no use once the team is gone, so the choice falls back to
        // guild or world. Any other choice is left alone.
        if (m_curSoundTrans.Name == "btn_team" && !TeamSys.Instance.HasTeam())
        {
            SetVoiceBtnWhenJoinGuild(_isMember);
        }
    }

    private void OnClick(string? widget)
    {
        // A click outside the room panel closes it, except while a guide step runs. A null widget
        // name matches no part and therefore closes it too.
        if (!NewPlayerGuideSys.Instance.IsExecutingGuide1()
            && !Array.Exists(["channel_", "call", "btn_radio", "bg_Mic", "name"], part => widget?.Contains(part, StringComparison.Ordinal) == true))
        {
            SetActive("tips_radio", false);
        }
    }

    /// <summary>
    /// The order of the cases matters: the two guarded microphone cases must stand before the plain
    /// one, which would otherwise switch the microphone without those checks.
    /// </summary>
    private void ClickVoice(Node obj)
    {
        const int OnlyHostText = 2626040, NoRoomText = 2630748;
        var room = Rooms.GetCurrentChannel();
        switch (obj.Name)
        {
            case "unfoldBtn":
                OtherClick(obj);
                break;
            case "bg_blk":
                SetSoundRootChildActive(m_curSoundTrans);
                break;
            case "btn_radio":
                // Toggles the list: it opens only if it exists and is closed. It is filled right
                // after, so it never opens with old contents while a room is current.
                SetActive("tips_radio", GetTrans("tips_radio") is { OwnActive: false });
                SetupVoiceChat();
                break;
            case "name":
                HandleOpenChatWindow();
                break;
            // In a host room nobody but the host may speak.
            case "bg_Mic" or "bg_Mic2" when room?.ChatType == Channel.Host && !Rooms.IsHost():
                ShowTips(OnlyHostText);
                break;
            case "bg_Mic" or "bg_Mic2" when Rooms.CurState != RTVoiceChatSys.EnumChatState.Entered || !Rooms.IsInVoiceChatChannel:
                ShowTips(NoRoomText);
                break;
            case "bg_Mic" or "bg_Mic2":
                Rooms.SwitchMicrophone(null);
                break;
            case "call" when room is { ChatType: Channel.Guild or Channel.UnitWar } || (room?.ChatType == Channel.Team && TeamSys.Instance.IsLeader):
                // Sends the room's VoiceChannelType, not its ChatType, since the receiving side
                // reads the number as an EnumVoiceChannelType.
                Chat.CallRoleJoinChatVoice((int)room.VoiceChannelType);
                break;
            // Catches the rows of the room list. A name without a number after "channel_" gives
            // null, and the click does nothing.
            case var _ when TarvoUITools.NumberAfter(obj, "channel_") is { } kind:
                HandleChannel(kind);
                break;
        }
    }
}
