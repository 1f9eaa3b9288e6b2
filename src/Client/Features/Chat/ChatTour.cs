namespace Client;

internal sealed class ChatTour : Tour
{
    /// <summary>Beyond the window's own two states, the tour turns to the channel whose number is so much less.</summary>
    private const int ToChannel = 100;

    private static readonly string[] s_host = ["residents 5", "host Xiao Lan"];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.chat_ui_window) { Commands = s_host, States = [0, 1, 101, 104, 108, 113], Prepare = Talk, Open = OpenChat },
        new(TarvoWindowEnum.chat_set_ui_window) { Prepare = () => ChatSetUIWindow.m_chatSetsDic = CChatSys.Instance.GetChatSets() },
        new(TarvoWindowEnum.chat_record_ui_window) { ClosesItself = true },
        WithHost(TarvoWindowEnum.gift_ui_window),
        WithHost(TarvoWindowEnum.fans_ui_window),
    ];

    private static TourStop WithHost(TarvoWindowEnum window) =>
        new(window) { Commands = s_host, Open = _ => RTVoiceChatSys.Instance.PullHostInfo(_ => BaseUI.OpenWindow(window)) };

    private static void Talk()
    {
        const long Stranger = 900001;
        var chat = CChatSys.Instance;
        chat.ClearAllChatData();
        Say(ChatMessageType.World, "Good morning, province! /e01", 434002);
        Say(ChatMessageType.World, "Who is off to the rebel camp? /e23 Bring buns, it is a long way. /e22", 434003);
        Say(ChatMessageType.World, "Count me in! /e02/e21", 434006, isOwn: true);
        Say(ChatMessageType.Team, "", 434001).m_type = CChatSys.VoiceLine;
        Say(ChatMessageType.Roar, "A feast at the Red Lantern!", 434004);
        Say(ChatMessageType.Host, "/u01 Sing the one about the goat! /s04/s05", 434005);
        chat.AddPrivateChatData(Say(ChatMessageType.Private, "Meet me at the east gate. /e04", 434001), Stranger);
        ChatMainWindow.m_select_privateChat_roleID = Stranger;
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainChatWindow);

        CChatSys.ChatMessageItem Say(ChatMessageType channel, string words, int bubble, bool isOwn = false)
        {
            var (rid, name) = isOwn ? (CAccMgr.Instance.RID, CAccMgr.Instance.Name) : (Stranger, "Zhou Cang");
            CChatSys.ChatMessageItem line =
                new(new ChatMessage { rid = rid, name = name, msg = words, level = 40, icon = 102, touxian = 2, cur_bubble = bubble, voice_time = 3 }, channel,
                    null, false);
            chat.AddChatData(channel, line);
            chat.AddSmallWindowDataToList(line);
            return line;
        }
    }

    private static void OpenChat(int state)
    {
        BaseUI.OpenWindow(TarvoWindowEnum.chat_ui_window, state == 1 ? 1 : 0);
        if (state != 1 && TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.chat_ui_window) is ChatMainWindow window)
        {
            window.SwitchChatType(state > ToChannel ? (ChatMessageType)(state - ToChannel) : ChatMessageType.All, false);
            window.InitFunctionWindow(window.curType == ChatMessageType.World);
        }
    }
}
