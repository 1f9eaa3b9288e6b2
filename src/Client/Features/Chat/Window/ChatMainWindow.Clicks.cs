using Channel = Client.ChatMessageType;

namespace Client;

public sealed partial class ChatMainWindow
{
    /// <summary>Who sends his line, turns to another channel or puts a face into it writes on: the next letters are no orders to his hero.</summary>
    public static bool IsForWriting(Node pressed) => pressed.GetAbove<WindowRoot>() switch
    {
        ChatEmotionWindow => true,
        ChatMainWindow chat => pressed.Name is "btn_send" or "btn_emotion" or "btn_faces" || Array.Exists(s_tabs, tab => tab.Name == pressed.Name)
            || (pressed.Name != "tab_redPacket" && pressed.IsBelow(chat.GetTrans("chat_function_root")!)),
        _ => false,
    };

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        base.HandleWidgetPressed(pressObj);
        if (m_chatInput.ChatInputWidgetPressed(pressObj.Node))
        {
            StopBlinking();
        }
    }

    public override void HandleWidgetRelease(PressRecord pressObj)
    {
        base.HandleWidgetRelease(pressObj);
        TellInputOfPartner();
        m_chatInput.ChatInputWidgetRelease(pressObj.Node, m_curType, false);
    }

    public override void Click(Node obj)
    {
        const int LockedText = 3390050;
        var name = obj.Name;
        if (MapMgr.Instance.isAcrossBoss() && AcrossBossLockChannel(name))
        {
            ShowTips(LockedText);
            return;
        }
        if (!CheckBtnCanClick(name))
        {
            return;
        }
        var top = TarvoWindowMgr.Instance?.GetCurWindowRoot();
        TellInputOfPartner();
        m_chatInput.Click(name, m_curType);
        if (Array.Find(s_tabs, tab => tab.Name == name) is { Name: not null } clicked)
        {
            OnTab(clicked.Channel, clicked.Point);
        }
        else if (!ClickFrame(obj) && !ClickAids(obj) && !ClickRooms(name))
        {
            HandleItemClick(obj);
        }
        // What the click has opened takes the keyboard.
        if (TarvoWindowMgr.Instance?.GetCurWindowRoot() is var opened && opened != top && opened is not ChatEmotionWindow)
        {
            m_chatInput.EndTyping();
        }
    }

    /// <summary>Runs the link under the pointer, if the widget belongs to a line. A red packet has only one.</summary>
    public void HandleItemClick(Node gb)
    {
        if ((GetChatItemInfo(gb) ?? GetChatItemInfo(gb.Parent)) is { m_systemActionDic.Count: > 0 } line
            && (!IsOwn(line) || line.isRedPacketMsg || line.isShareMsg))
        {
            // The whole card of a red packet looks like a button.
            if (!CChatSys.CallChatItemAction(gb, line) && line.isRedPacketMsg)
            {
                line.m_systemActionDic.Values.First()();
            }
        }
    }

    private void OnTab(Channel channel, int point)
    {
        if (point != 0)
        {
            GameAnalyzeSys.Instance.AddDataPacket(point);
        }
        if ((channel != m_curType || channel == Channel.Private) && (channel != Channel.VietnamAll || CChatSys.IsNeedVietamAllChat()))
        {
            SwitchChatType(channel, false);
            if (_isWriting)
            {
                m_chatInput.BeginTyping();
            }
            if (channel == Channel.Private)
            {
                AskWhoIsOnline();
            }
            RefreshHorn();
            RefreshUnreadMsgNum(false);
        }
    }

    private bool ClickFrame(Node gb)
    {
        const int ForgetText = 4034061;
        switch (gb.Name)
        {
            case "btn_hide" or "btn_disableOther":
                InitWindow(false, 0);
                break;
            case "bg_frame2":
                GameAnalyzeSys.Instance.AddDataPacket(2300002);
                InitWindow(false, 0);
                break;
            case btn_privateRoleStr:
                OpenPrivateRole();
                break;
            case var name when name.Contains(PartnerMark, StringComparison.Ordinal):
                ChangePrivateBtn(gb);
                break;
            case "private_chat_close_btn":
                ClosePrivateBtn(gb);
                break;
            case "clearPrivate_btn":
                HandleErrorWindow.Ask(TextData.GetText(ForgetText), ClearPrivateRoleList);
                break;
            case "private_chat_head":
                WatchPrivatePeopleInfo(gb);
                break;
            case "btn_sender_name":
                ShowSender(gb);
                break;
            case "record":
                PlayVoice(gb);
                break;
            case "read_num_root":
                ShowBottomChatMsg();
                break;
            case "btn_auto":
                var plays = !Chat.CanPlayVioceInWifi(m_curType);
                SetActive(gb.Find("ico"), plays);
                Chat.SetAutoPlay(m_curType, plays);
                break;
            case "btn_set":
                ChatSetUIWindow.m_chatSetsDic = Chat.GetChatSets();
                OpenWindow(TarvoWindowEnum.chat_set_ui_window);
                break;
            case "btn_friends" when CAccMgr.Instance.Level < OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.FriendSystem):
                ShowTips(EnumText.ET_NotInHere);
                break;
            case "btn_friends":
                OpenWindow(TarvoWindowEnum.Friend_ui_window);
                break;
            default:
                return false;
        }
        return true;
    }

    private void ShowSender(Node gb)
    {
        if (m_curType is not (Channel.ChatSystem or Channel.VietnamAll)
            && GetChatItemInfo(gb.Parent) is
            {
                m_chatType: not (Channel.System or Channel.ChatSystem), m_systemType: SystemMsgType.SystemMsg_None,
                m_roleId: not 0
            } line && !IsOwn(line))
        {
            Chat.setCurSelectRoleId(CChatSys.NumberOf(gb.Parent!.Name.Split('_')[0]));
            Chat.ShowSenderCard(gb, line);
        }
    }

    private void PlayVoice(Node gb)
    {
        if (!Chat.EnableAudio)
        {
            ShowTips(EnumText.ET_VoicesOff);
            return;
        }
        if (GetChatItemInfo(gb.Parent) is not { m_type: CChatSys.VoiceLine } line)
        {
            return;
        }
        StopVoice();
        if (line.m_samples != null)
        {
            Chat.InsertVoiceToDic(line);
        }
        else
        {
            Chat.PlayClipData(line.m_voice, line.voice_length, line.voice_time, line.m_senderName, line.m_chatType);
        }
        alphaTween = gb.FindDeep("horn_record")?.Get<Tween>();
        alphaTween?.Restart();
    }
}
