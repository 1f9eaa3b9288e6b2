namespace Client;

/// <summary>What each channel asks of a line before it leaves.</summary>
public sealed partial class ChatInput
{
    /// <summary>Sends a line in the player's name.</summary>
    public static void SendChatMsgReq(InputType kind, ChatTargetType target, string text, Action? callback = null, Action<CSChatTalkReq>? patcher = null,
        CRoleInfo? partner = null, Action? refused = null)
    {
        if (kind == InputType.TEXT)
        {
            BuildMsgAndSend(new BuildMsgParams(kind, target, text, callback, patcher, partner, null, null) { Refused = refused });
        }
        else
        {
            ChatInputVoice.SendVoiceReq(new(kind, target, text, callback, patcher, partner, Chat.GetSamplesFromAudioClip(), Chat.GetVoiceByte()));
        }
    }

    public static void BuildMsgAndSend(object? obj)
    {
        if (obj is BuildMsgParams { inputType: InputType.VOICE } spoken)
        {
            CQvsdkXfyunSys.Instance.VoiceToText(spoken);
        }
        else
        {
            Chat.SendChatMsg(obj);
        }
    }

    public static CSChatTalkReq BuildChatMsg(InputType kind, ChatTargetType target, string text, CRoleInfo? partner, float[]? samples)
    {
        CSChatTalkReq request = new() { type = CChatSys.TextLine, msg = text, target = (int)target, rid = partner?.m_roleId ?? 0 };
        if (kind == InputType.VOICE)
        {
            request.voice = CChatSys.GetClipData(samples, out var length);
            (request.type, request.voice_time, request.voice_length) = (CChatSys.VoiceLine, CChatSys.SecondsOf(samples), length);
        }
        return request;
    }

    public static string HintFor(CRoleInfo? partner) =>
        partner == null ? TextData.GetText(400006) : TextData.GetText(400007) + partner.m_roleName + TextData.GetText(400008);

    public void sendMsgData(InputType kind, ChatMessageType channel)
    {
        const int EmptyText = 400009;
        if (!Chat.CheckCanUseVoiceChat(false))
        {
            return;
        }
        if (kind == InputType.VOICE)
        {
            sendOwnMsg("", channel, kind);
        }
        else if (m_txtInput.Value.Length == 0 && channel == ChatMessageType.Roar && m_hornCount < 1)
        {
            OfferHorns();
        }
        else if (m_txtInput.Value.Length == 0)
        {
            BaseUI.ShowTips(EmptyText);
        }
        else if (!ChatGMFilter.FindExecuteGM(m_txtInput.Value))
        {
            sendOwnMsg(m_txtInput.Value.Replace("\\n", "").Replace("\n", ""), channel, kind);
        }
    }

    private static int PriceEverywhere() => Chat.GetSeverChatType() is > 0 and var tier ? ConstantsData.GetIntValue(tier == 1 ? 30037 : 30038) : 0;

    private void OfferHorns()
    {
        BaseUI.ShowTips(HornData.NoneText);
        BaseUI.ShowItemTips(m_hornId, 1, PacksackTipWindow.Material);
    }

    private void sendOwnMsg(string text, ChatMessageType channel, InputType kind)
    {
        const int NoTeamText = 62042;
        var isText = kind == InputType.TEXT;
        text = ShareMsgDic.Aggregate(Chat.replaceDisableString(text), (whole, share) => whole.Replace(Chat.replaceDisableString(share.Key), share.Value));
        if (!isText && !MaySpeakAgain())
        {
            return;
        }
        switch (channel)
        {
            case ChatMessageType.World:
                SendToWorld(kind, text);
                break;
            case ChatMessageType.Guild when !GuildSys.Instance.CheckHasJoinGuild():
                BaseUI.ShowTips(EnumText.ET_NeedsGuild);
                break;
            case ChatMessageType.Guild:
                Send(kind, ChatTargetType.Guild, text);
                break;
            case ChatMessageType.Team when TeamSys.Instance.TeamInfo == null:
                BaseUI.ShowTips(NoTeamText);
                break;
            case ChatMessageType.Team:
                Send(kind, ChatTargetType.Team, text, ShowAnew);
                break;
            case ChatMessageType.Private:
                Whisper(kind, text);
                break;
            case ChatMessageType.Area:
                Send(kind, ChatTargetType.Area, text, !isText ? null : () =>
                    CChatSys.ShowOverHead(GameActorManager.ThisInstance.GetHero(),
                        new(CChatSys.LegalizeStr(text, false), Chat.GetCurrBubbleId(), Chat.GetCurrFontId())));
                break;
            case ChatMessageType.Roar when m_hornCount < 1:
                OfferHorns();
                break;
            case ChatMessageType.Roar:
                BlowHorn(kind, text);
                break;
            case ChatMessageType.RTPVPRoom:
                Send(kind, ChatTargetType.BattleRoom, text);
                break;
            case ChatMessageType.Host when isText:
                Send(kind, ChatTargetType.Host, text);
                break;
            case ChatMessageType.VietnamAll:
                SendEverywhere(kind, text);
                break;
        }
        if (!isText && (channel != ChatMessageType.World || WaitSince(m_lastWorldChtSendTime, EnumConstants.EC_ChatWorldTimeVal) < 0))
        {
            m_lastVoiceSendTime = Now;
        }
    }

    /// <summary>A written line leaves its field only now: one that was refused before stays in it. One that the server refuses comes back.</summary>
    private void Send(InputType kind, ChatTargetType target, string text, Action? callback = null, Action<CSChatTalkReq>? patcher = null,
        CRoleInfo? partner = null)
    {
        var (hero, listener, typed, shares) = (CAccMgr.Instance.RID, Listener(), m_txtInput.Value, ShareMsgDic.ToArray());
        SendChatMsgReq(kind, target, text, callback, patcher, partner, () =>
        {
            // Nobody else may get it by mistake.
            if (hero == CAccMgr.Instance.RID && !m_txtInput.IsDestroyed && m_txtInput.Value.Length == 0 && listener == Listener())
            {
                PutBack(typed, shares);
            }
        });
        if (kind == InputType.TEXT)
        {
            // Not with the answer, by when the player may be typing his next line.
            ShareMsgDic.Clear();
            m_txtInput.Value = "";
        }

        (ChatMessageType, long) Listener() => (m_chatType, m_chatType == ChatMessageType.Private ? ChatMainWindow.m_select_privateChat_roleID : 0);
    }

    private void PutBack(string typed, KeyValuePair<string, string>[] shares)
    {
        Write(typed);
        Array.ForEach(shares, share => ShareMsgDic[share.Key] = share.Value);
    }

    /// <summary>Shows the window anew, with today's prices.</summary>
    public void ShowAnew()
    {
        if (!chat_root.IsDestroyed && chat_root.OwnActive)
        {
            SetChannelTypeShow(m_chatType);
        }
    }

    private void SendToWorld(InputType kind, string text)
    {
        const int PoorText = 182115;
        curTime = Now;
        if (!MayTellWorldAgain())
        {
            return;
        }
        if (m_needUseDiamond && PackSys.Instance.GetDiamond() < m_costNum)
        {
            BaseUI.ShowTips(PoorText);
            return;
        }
        Send(kind, ChatTargetType.World, text, () =>
        {
            OnToldWorld(curTime);
            ShowAnew();
        });
    }

    private void SendEverywhere(InputType kind, string text)
    {
        const EnumConstants Wait = (EnumConstants)30019;
        const int WaitText = 62060;
        curTime = Now;
        if (WaitSince(m_lastseviceTime, Wait) is >= 1 and var wait)
        {
            BaseUI.ShowTips(WaitText, $"{wait}");
        }
        else if (PackSys.Instance.GetDiamond() < PriceEverywhere())
        {
            BaseUI.ShowTips("money not enough");
            TarvoTools.DiamondIsNeedBuqi(PriceEverywhere(), null, BuyState);
        }
        else if (kind == InputType.VOICE)
        {
            BaseUI.ShowTips("voice system Error");
        }
        else
        {
            Log.Info("send sever message");
            Send(kind, ChatTargetType.VietnamAll, text, () =>
            {
                Chat.AddServiceChatTimes();
                m_lastseviceTime = curTime;
                ShowAnew();
                Chat.Vietnampiaozi();
            });
        }
    }

    private void BlowHorn(InputType kind, string text)
    {
        var (horn, count) = (m_hornId, m_hornCount);
        Send(
            kind, ChatTargetType.Roar, text,
            () =>
            {
                // The bag may have told of it already.
                m_hornCount -= (m_hornId, m_hornCount) == (horn, count) ? 1 : 0;
                ShowAnew();
            },
            request => request.roar_id = horn);
    }

    private void Whisper(InputType kind, string text)
    {
        const int NobodyText = 400006, AwayText = 62033;
        var partner = Chat.GetPrivateChatRoleByIndex(private_chat_btn_index);
        if (partner == null || (kind == InputType.VOICE && !m_isOnline))
        {
            BaseUI.ShowTips(partner == null ? NobodyText : AwayText);
            return;
        }
        CSChatTalkReq? sent = null;
        Send(kind, ChatTargetType.Private, text, File, request => sent = request, partner);

        void File()
        {
            if (partner.m_roleId == CAccMgr.Instance.RID)
            {
                return;
            }
            var actions = CChatSys.GenMsgActionDic(text, out var wrapped);
            var line = kind == InputType.VOICE
                ? new CChatSys.ChatMessageItem(sent!.voice, sent.voice_time, sent.voice_length, partner)
                : new CChatSys.ChatMessageItem(wrapped, partner, actions, CChatSys.isShareMsg(text));
            (line.BubbleId, line.FontId, line.isRead) = (Chat.GetCurrBubbleId(), Chat.GetCurrFontId(), true);
            Chat.AddPrivateOwnMsgChatItem(line);
        }
    }
}
