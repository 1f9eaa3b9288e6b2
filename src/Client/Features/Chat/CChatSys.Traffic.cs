namespace Client;

/// <summary>Lines from and to the servers, and how many are free in a day.</summary>
public sealed partial class CChatSys
{
    private const int FreeEverywhere = 30020, MostHorns = 5;

    /// <summary>There are whispers that the player may not have seen: for the strip, and for the window.</summary>
    public bool saveNetDataHasPrivate_Main, saveNetDatahasPirvate_MainWindow;

    /// <summary>What was blown through horns and waits for the main screen: the latest, if a page hid it for long.</summary>
    public readonly Queue<ChatMessageItem> m_hornNeddShowMsgLs = [];

    private int m_worldTimes, m_severTimes = 10;
    private VIP? vip;

    /// <summary>This edition has a channel across all servers.</summary>
    public static bool IsNeedVietamAllChat() => Version.Instance.CheckIsVietnam() || Version.Instance.CheckIsThailand();

    /// <summary>Takes what comes at signing in.</summary>
    public void saveNetData(SCChatInfoRsp? msg)
    {
        InitPrivateChat();
        if (msg == null)
        {
            return;
        }
        TakeOwn(msg);
        Recall(msg.world_history, ChatMessageType.World);
        Recall(msg.across_history, ChatMessageType.VietnamAll);
        Recall(msg.guild_history, ChatMessageType.Guild);
        // Whispers that may have been lost come again.
        var filed = all_private_record.record_private.Select(KeyOf).ToHashSet();
        foreach (var line in msg.private_history.Select(said => LineOf(said, ChatMessageType.Private))
            .Where(line => !filed.Contains(KeyOf(ChatMessageItemToClient(line)))))
        {
            saveNetDataHasPrivate_Main = saveNetDatahasPirvate_MainWindow = true;
            AddPrivateChatData(line, line.m_roleId);
            AddSaveFileData(ChatMessageItemToClient(line));
        }
        foreach (var broadcast in msg.gm_messages.Where(broadcast => broadcast.interval > 0 && broadcast.time_end > Now))
        {
            InsertGMSystemListTail(new(broadcast, 0, 0));
        }
    }

    /// <summary>Asks again for all that is the player's own: bubbles and fonts, the lines of the day, and whispers that found him away.</summary>
    public void RefreshChatData() => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_CHAT_INFO, null,
        answer =>
        {
            if (answer.body?.chatInfo is not { } info)
            {
                return;
            }
            TakeOwn(info);
            info.private_history.ForEach(said => AddPrivateNewMsgItem(new SCChatTalkPush { msg = said }));
            EventSys.Instance.AddEvent(Event.RefreshBubbleUIWindow);
            EventSys.Instance.AddEvent(Event.RefreshChatUIWindow);
        },
        needPopErrWindow: false);

    public void HandleNetPushNewMsg(SCPackage talkPush)
    {
        // The player's own voice is shown with the server's answer.
        if (talkPush.body?.chatTalkPush?.msg is { } said && !FriendSys.Instance.InBlackList(said.rid) && (said.type != VoiceLine || said.rid != OwnId))
        {
            AddChatNewMsgItem(talkPush);
        }
    }

    public void AddChatNewMsgItem(SCPackage talkPush, float[]? samples = null)
    {
        var push = talkPush.body!.chatTalkPush;
        var target = (ChatTargetType)push.msg.target;
        if (CanReciveMessage(GetChatMsgTypeBuyTargetType(target)))
        {
            Action<SCChatTalkPush, float[]?>? add = target switch
            {
                ChatTargetType.World => AddWorldNewMsgItem,
                ChatTargetType.Guild => AddGuildNewMsgItem,
                ChatTargetType.Team => AddTeamNewMsgItem,
                ChatTargetType.Area => AddAreaNewMsgItem,
                ChatTargetType.Private => AddPrivateNewMsgItem,
                ChatTargetType.Roar => AddRoarNewMsgItem,
                ChatTargetType.Host => AddHostNewMsgItem,
                ChatTargetType.VietnamAll => AddVietnamNewMsgItem,
                _ => null,
            };
            add?.Invoke(push, samples);
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_AddBarragme, push.msg);
    }

    public void AddWorldNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddWorldNewMsgItem(LineOf(msg, ChatMessageType.World, samples));

    public void AddGuildNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddGuildNewMsgItem(LineOf(msg, ChatMessageType.Guild, samples));

    public void AddTeamNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddTeamNewMsgItem(LineOf(msg, ChatMessageType.Team, samples));

    public void AddAreaNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddAreaNewMsgItem(LineOf(msg, ChatMessageType.Area, samples));

    public void AddRoarNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddRoarNewMsgItem(LineOf(msg, ChatMessageType.Roar, samples));

    public void AddVietnamNewMsgItem(SCChatTalkPush msg, float[]? samples) => AddVietnamNewMsgItem(LineOf(msg, ChatMessageType.VietnamAll, samples));

    public void AddWorldNewMsgItem(ChatMessageItem newMsg) => PublishAloud(newMsg);

    public void AddGuildNewMsgItem(ChatMessageItem newMsg) => PublishAloud(newMsg);

    public void AddTeamNewMsgItem(ChatMessageItem newMsg) => PublishAloud(newMsg);

    public void AddRoarNewMsgItem(ChatMessageItem newMsg)
    {
        m_hornNeddShowMsgLs.Enqueue(newMsg);
        if (m_hornNeddShowMsgLs.Count > MostHorns)
        {
            m_hornNeddShowMsgLs.Dequeue();
        }
        Publish(newMsg, onMainScreen: false);
    }

    public void AddVietnamNewMsgItem(ChatMessageItem newMsg) => Publish(newMsg, onMainScreen: false);

    public void AddAreaNewMsgItem(ChatMessageItem newMsg)
    {
        if (newMsg.m_type == TextLine || newMsg.m_content.Length > 0)
        {
            ShowOverHead(ActorManager.Instance.GetActorByID(newMsg.m_roleId) as SceneActor, new(newMsg.m_content, newMsg.BubbleId, newMsg.FontId));
        }
        PublishAloud(newMsg);
    }

    public void AddPrivateNewMsgItem(SCChatTalkPush msg, float[]? samples = null)
    {
        var line = LineOf(msg, ChatMessageType.Private, samples);
        saveNetDatahasPirvate_MainWindow = true;
        FileWhisper(line);
        if ((ActorManager.Instance.GetActorByID(line.m_roleId) as SceneActor)?.attributeComponent.scenePlayerData is { } seen)
        {
            m_roleInfoFromOther = new(line.m_roleId, line.m_senderName, seen.m_level, seen.m_avatar, 1, seen.m_VIP, seen.m_limitBreakLevel);
            AddPrivateChatRole(m_roleInfoFromOther);
            ChatMainWindow.m_select_privateBtn_index = GetRoleIndexInList(line.m_roleId);
        }
        CheckAndPlayAudio(line);
    }

    /// <summary>A line is withdrawn. Whoever wrote it goes on seeing it.</summary>
    public void HandleDeleteMsg(SCPackage delMsgPush)
    {
        if (delMsgPush.body?.chatDeletePush is not { } gone || gone.rid == OwnId)
        {
            return;
        }
        foreach (var (channel, lines) in data_chat)
        {
            if (lines.RemoveAll(line => line.m_content == gone.msg) > 0)
            {
                m_showChatDataList.RemoveAll(line => line.m_content == gone.msg);
                data_chat_curStartIndex[channel] = Math.Min(data_chat_curStartIndex[channel], Math.Max(lines.Count - 1, 0));
            }
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshMainChatWindow);
        EventSys.Instance.AddEventNow(Event.UI_Msg_SwitchChatType, m_curSelectRoleType, null);
    }

    public void HandleNetSCNotifyString(SCPackage SCNotifyString)
    {
        if (SCNotifyString.body?.notifyString is { } notice)
        {
            BaseUI.ShowTips(notice.text_id, [.. notice.msg_params]);
        }
    }

    /// <summary>Voices are packed on a worker, which may call this.</summary>
    public void SendChatMsg(object? obj)
    {
        if (obj is not BuildMsgParams line)
        {
            return;
        }
        var request = ChatInput.BuildChatMsg(line.inputType, line.target, line.sendMsg, line.roleInfo, line.samples);
        if (MainThread.IsCurrent)
        {
            Send();
        }
        else
        {
            MainThread.Post(Send);
        }

        // Past the windows' gate: it would drop the line while any window waits for an answer.
        void Send()
        {
            line.builder?.Invoke(request);
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CHAT_TALK, new() { chatTalk = request }, _ =>
            {
                if (line.inputType == InputType.VOICE)
                {
                    hasSendVoiceMsg = true;
                    HandleAddShowSendMsg(line);
                }
                line.callback?.Invoke();
            }, () => line.Refused?.Invoke());
        }
    }

    /// <summary>Shows the player's own voice, which the server has taken. A whisper is filed by the input, which knows the partner.</summary>
    public void HandleAddShowSendMsg(BuildMsgParams buildMsgParams)
    {
        var (account, seconds) = (CAccMgr.Instance, SecondsOf(buildMsgParams.samples));
        InsertVoiceToDic(new VoiceInfo(buildMsgParams.samples, seconds, account.Name, m_voice_seq++, GetChatMsgTypeBuyTargetType(buildMsgParams.target)));
        if (buildMsgParams.target == ChatTargetType.Private)
        {
            return;
        }
        ChatMessage said = new()
        {
            rid = OwnId,
            level = account.Level,
            name = account.Name,
            icon = FashionSys.OnHero(FashionSys.Instance.curWearFashionID),
            msg = buildMsgParams.sendMsg,
            vip = VipSys.Instance.GetVipLv(),
            type = VoiceLine,
            voice = buildMsgParams.m_voiceBytes,
            voice_time = seconds,
            target = (int)buildMsgParams.target,
            msg_time = Now,
            touxian = CPlayerTitleSys.Instance.CurTouxianID,
            cur_font = GetCurrFontId(),
            cur_bubble = GetCurrBubbleId(),
        };
        AddChatNewMsgItem(new() { body = new() { chatTalkPush = new() { msg = said } } }, buildMsgParams.samples);
    }

    public int GetWorldTimeSum() => (vip = VipSys.Instance.GetCurrentVip())?.talkNum ?? 0;

    public bool CheckHasWorldChatTimes() => m_worldTimes < GetWorldTimeSum();

    public int GetWorldChatTimes() => m_worldTimes;

    public void AddWorldChatTimes() => m_worldTimes++;

    /// <summary>Tells how many lines to the world are still free.</summary>
    public void piaozi() => TellLeft(GetWorldTimeSum(), m_worldTimes, 8550, next => next.talkNum);

    public int GetSeverTimesum() => ConstantsData.GetIntValue(FreeEverywhere + VipSys.Instance.GetVipLv());

    public bool CheckHaaSeverChatTimes() => m_severTimes < GetSeverTimesum();

    /// <summary>0 while lines to all servers are free, then 1 and 2 for the two prices.</summary>
    public int GetSeverChatType()
    {
        const int CheapLines = 30039;
        var over = m_severTimes - GetSeverTimesum();
        return over > ConstantsData.GetIntValue(CheapLines) ? 2 : over >= 0 ? 1 : 0;
    }

    public int GetServiceChatTimes() => m_severTimes;

    public void AddServiceChatTimes() => m_severTimes++;

    public void Vietnampiaozi() => TellLeft(GetSeverTimesum(), m_severTimes, 7920003, next => ConstantsData.GetIntValue(FreeEverywhere + next.ID));

    internal static void ShowOverHead(SceneActor? speaker, BubbleMsg words)
    {
        if (speaker?.GetActorComponent<ActorBubbleComponent>() is { } bubble)
        {
            bubble.bubbleAllTime = true;
            bubble.ShowBubble(speaker, words);
        }
    }

    /// <summary>Turns the shares in a message into links, and gives what they do; null when it has none.</summary>
    private static Dictionary<string, Action>? Unpack(ChatMessage said)
    {
        if (!isShareMsg(said.msg))
        {
            return null;
        }
        var actions = GenMsgActionDic(said.msg, out var wrapMsg);
        said.msg = wrapMsg;
        return actions;
    }

    private static ChatMessageItem LineOf(ChatMessage said, ChatMessageType channel)
    {
        var actions = Unpack(said);
        return new(said, channel, actions, actions != null);
    }

    private static ChatMessageItem LineOf(SCChatTalkPush push, ChatMessageType channel, float[]? samples)
    {
        var actions = Unpack(push.msg);
        return new(push, SystemMsgType.SystemMsg_None, actions, channel, actions != null) { m_samples = samples };
    }

    private void RegisterNewMsg()
    {
        var (logic, area) = (CNetSys.Instance, MapNetSys.Instance);
        logic.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_CHAT_SYSTEM_PUSH, AddSystemNewMsgItem);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH, HandleNetPushNewMsg);
        area.RegPvpPush(CS_CMD.SC_LOGIC_CMD_CHAT_TALK_PUSH, HandleNetPushNewMsg);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ANCHOR_GIFT_PUSH, HandleHostGetGift);
        area.RegPvpPush(CS_CMD.SC_AREA_CMD_CHAT_SYSTEM_PUSH, AddSystemNewMsgItem);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_ROLE_NUM_PUSH, UpdateGuildRoleNum);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_CALL_ROLE, CallVoiceRoleToChat);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_VOICE_NOTICE_COMMANDER_POS_CHANGE, CommanderPosChange);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_ANCHOR_MIKE_PUSH, HostUpDownMic);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_NOTIFY_STRING, HandleNetSCNotifyString);
        logic.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_CHAT_DELETE_PUSH, HandleDeleteMsg);
    }

    private void TakeOwn(SCChatInfoRsp info)
    {
        (m_worldTimes, m_severTimes) = (info.world_times, info.across_times);
        (NetBubbleInfo, NetFontInfo) = (info.bubbles ?? NetBubbleInfo, info.fonts ?? NetFontInfo);
    }

    private void Recall(List<ChatMessage> history, ChatMessageType channel)
    {
        foreach (var line in history.Select(said => LineOf(said, channel)))
        {
            AddChatData(channel, line);
            if (channel != ChatMessageType.Guild)
            {
                AddSmallWindowDataToList(line);
            }
        }
    }

    private void PublishAloud(ChatMessageItem line)
    {
        Publish(line);
        CheckAndPlayAudio(line);
    }

    private void TellLeft(int allowed, int used, int moreText, Func<VIP, int> allowanceOf)
    {
        const int ByTalkNum = 4, LeftText = 8570;
        if (vip == null)
        {
            return;
        }
        var left = $"{Math.Max(allowed - used, 0)}";
        BaseUI.ShowTips(WrapSys.vipAddMark(vip, ByTalkNum, vip.talkNum) is { } next && next.ID > vip.ID
            ? TextData.GetText(moreText, left, $"{next.ID}", $"{allowanceOf(next) - allowed}")
            : TextData.GetText(LeftText, left));
    }
}
