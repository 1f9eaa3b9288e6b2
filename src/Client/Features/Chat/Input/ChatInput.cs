using System.Text.RegularExpressions;

namespace Client;

/// <summary>The bar at the foot of the chat's window: the text field, what is put into it, and the buttons beside it.</summary>
public sealed partial class ChatInput : ChatInputBase
{
    public ChatMessageType m_chatType = ChatMessageType.World, m_lastChatType = ChatMessageType.World;
    public InputType m_inputType, m_lastInputType;

    /// <summary>It takes faces and shares.</summary>
    public bool m_state = true;
    public int m_hornId, m_hornCount;
    public bool m_isOnline = true;

    /// <summary>The shares in the text, by what they show.</summary>
    private readonly Dictionary<string, string> ShareMsgDic = [];
    private readonly int m_costNum = ConstantsData.GetIntValue(EnumConstants.EC_ChatWorldCost);
    private readonly Node chat_root, btn_record, msg_input_root, m_msgInput, m_txtInputTrans, btn_send_label_1, btn_send_label_2;
    private readonly Node record_root, record_diamond, btn_normal, btn_normal_txt, m_btnHorn, m_banBtn;
    private readonly TextField m_txtInput;
    private readonly Label m_txtInputText;
    private bool chat_voice_needUpdate, m_needUseDiamond;
    private string lastValue = "";
    private int characterLimit;

    public ChatInput(Node root, bool state)
    {
        Node Part(string name) => root.FindDeep(name)!;
        chat_root = root;
        btn_record = Part("btn_record");
        msg_input_root = Part("msg_input_root");
        m_msgInput = Part("msg_input");
        (m_txtInputTrans, btn_send_label_1, btn_send_label_2) = (Part("txt_content"), Part("Label_Type_1"), Part("Label_Type_2"));
        record_root = Part("record_root");
        record_diamond = Part("diamond");
        btn_normal = Part("btn_normal");
        m_btnHorn = Part("btn_horn");
        m_banBtn = Part("btn_ban");
        (btn_normal_txt, m_txtInput, m_txtInputText) = (btn_normal.Find("txt")!, m_msgInput.GetBelow<TextField>(true)!, m_txtInputTrans.Get<Label>()!);
        m_txtInput.Limit = 0;
        m_txtInput.Submitted = () => Click("btn_send", m_chatType);
        m_txtInput.KeepsKeyboard = ChatMainWindow.IsForWriting;
        EventSys.Instance.AddHandler(Event.UI_Msg_ChatEmotionEnter, OnInserted);
        RegisterOnChangeCallBack(ChangeInputTypeToText);
    }

    /// <summary>The partner's place in the list now; each whisper that comes changes it.</summary>
    public static int private_chat_btn_index => Chat.GetRoleIndexInList(ChatMainWindow.m_select_privateChat_roleID);

    public bool STATE_Window
    {
        set => m_state = value;
    }

    private static Vector3 InputLocalPos => new(IsVipSysOpen() ? 34 : 0, 0, 0);

    private static int InputLength => IsVipSysOpen() ? 186 : 210;

    public static bool IsVipSysOpen() => CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.Vip);

    public static bool TakesWords(ChatMessageType type) => type is not (ChatMessageType.ChatSystem or ChatMessageType.Recruit or ChatMessageType.All);

    public static void ResetInputTrans(Node label) => label.LocalPosition = InputLocalPos;

    public static void CloseWindow()
    {
        if (TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.chat_emotion_ui_window) == true)
        {
            TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.chat_emotion_ui_window, false);
        }
    }

    public bool HasField => m_txtInput.IsRunning;

    public bool IsTyping => m_txtInput.IsFocused;

    /// <summary>The player goes on behind what he has written here.</summary>
    public void BeginTyping() => m_txtInput.Focus(marks: false);

    public void EndTyping() => m_txtInput.Leave();

    public void ChangeChatChannelType(ChatMessageType type)
    {
        (m_lastChatType, m_chatType) = (m_chatType, type);
        SetChannelTypeShow(type);
    }

    public void SetChannelTypeShow(ChatMessageType type)
    {
        const int HornLength = 30011, Length = 30012;
        chat_root.SetActive(TakesWords(type));
        if (type == ChatMessageType.VietnamAll)
        {
            var (tier, isVietnam) = (Chat.GetSeverChatType(), Version.Instance.CheckIsVietnam());
            var price = tier == 0 ? 10 : isVietnam ? ConstantsData.GetIntValue(tier == 1 ? 3001019 : 30001020) : PriceEverywhere();
            ShowPrice(tier > 0, ConstantsData.GetIntValue(isVietnam ? 3001018 : 30036), price);
        }
        else
        {
            m_needUseDiamond = type == ChatMessageType.World && !Chat.CheckHasWorldChatTimes();
            ShowPrice(m_needUseDiamond, ItemIds.BoundDiamonds, m_costNum);
            record_diamond.SetActive(m_needUseDiamond && m_inputType == InputType.VOICE);
            btn_normal_txt.SetActive(!record_diamond.OwnActive);
            BaseUI.SetLabel(record_diamond.Find("num"), $"{m_costNum}");
        }
        characterLimit = ConstantsData.GetIntValue(type == ChatMessageType.Roar ? HornLength : Length);
        m_txtInput.Limit = characterLimit > 0 ? characterLimit : m_txtInput.Limit;
        BaseUI.SetLabel(m_btnHorn.Find("num"), $"{m_hornCount}");
        m_btnHorn.SetActive(type == ChatMessageType.Roar);
        btn_normal.SetActive(type is not (ChatMessageType.Roar or ChatMessageType.VietnamAll or ChatMessageType.Host));
        m_banBtn.SetActive(type == ChatMessageType.Host);
    }

    public void ChangeInputType(InputType kind)
    {
        BaseUI.LoadUISprite(btn_record, kind == InputType.VOICE ? "btn_chat_keyboard" : "btn_chat_record");
        (kind == InputType.VOICE ? record_root : msg_input_root).SetActive(true);
    }

    public void Click(string clickName, ChatMessageType channel)
    {
        // The button for speaking is held, not clicked: its release has gone back to typing already.
        if (clickName == "btn_send")
        {
            WhenPaid(channel, () => SendTyped(channel));
        }
    }

    /// <summary>True when the press has begun a recording.</summary>
    public bool ChatInputWidgetPressed(Node widget)
    {
        if (widget.Name != "btn_normal")
        {
            return false;
        }
        SwitchTo(InputType.VOICE);
        return chat_voice_needUpdate = Chat.CheckCanUseVoiceChat(true) && BeginRecording();
    }

    public void ChatInputUpdate(ChatMessageType channel)
    {
        if (chat_voice_needUpdate && FollowRecording(WindowRoot.ClickPointInCollider("btn_normal")))
        {
            FinishRecording(channel);
        }
    }

    public bool ChatInputWidgetRelease(Node widget, ChatMessageType channel, bool unused)
    {
        if (widget.Name != "btn_normal")
        {
            return false;
        }
        if (chat_voice_needUpdate)
        {
            EndRecording();
            FinishRecording(channel);
        }
        SwitchTo(InputType.TEXT);
        return true;
    }

    public void StopRecord()
    {
        chat_voice_needUpdate = false;
        EndRecording();
        m_inputType = InputType.TEXT;
    }

    public void SetRecordRootTxt(string text) => BaseUI.SetLabel(btn_normal_txt, text);

    public void SetInputTextDefaultText(string text)
    {
        m_txtInput.Placeholder = text;
        ResetInputTrans(m_txtInputTrans);
    }

    /// <summary>Keeps the end of a long text in view.</summary>
    public void UpdateInputTextPos()
    {
        const int Margin = 5;
        var tooLong = m_txtInput.Value.Length == 0 ? 0 : m_txtInputText.Width - InputLength;
        if (m_inputType == InputType.TEXT)
        {
            m_txtInputTrans.LocalPosition = InputLocalPos - new Vector3(tooLong > 0 ? tooLong + Margin : 0, 0, 0);
        }
    }

    public void RegisterOnChangeCallBack(Action cb) => m_txtInput.Changed += cb;

    public void UnRegisterOnChangeCallBack(Action cb) => m_txtInput.Changed -= cb;

    /// <summary>Adds a face, or a share in the place of another of its kind.</summary>
    public void ChatEmotionEnter(string text)
    {
        var show = Remember(text);
        if (!TryReplaceStrByChatMoreType(text))
        {
            TryAddStrToInputLen(show);
        }
    }

    public void SendWordExpressionToChatInput(string text)
    {
        if (text.Length > 0)
        {
            Write(Remember(text));
        }
    }

    /// <summary>Sends a phrase at once. The line that the player was writing is there again afterwards.</summary>
    public void SendPhrase(string text, ChatMessageType channel) => WhenPaid(channel, () =>
    {
        var (typed, shares) = (m_txtInput.Value, ShareMsgDic.ToArray());
        SendWordExpressionToChatInput(text);
        SendTyped(channel);
        // A phrase that can't be said now stays only in an empty field.
        if (typed.Length > 0)
        {
            PutBack(typed, shares);
        }
    });

    /// <summary>A share goes as a whole when a piece of it is deleted.</summary>
    public void DeletShareMsgCompletely()
    {
        var (before, now) = (lastValue, m_txtInput.Value);
        lastValue = now;
        if (now.Length == 0 || now.Length >= before.Length || !(Input.IsHeld(Key.Backspace) || Input.WentDown(Key.Backspace)))
        {
            return;
        }
        var place = before.AsSpan().CommonPrefixLength(now);
        if (Underlined().Matches(before).FirstOrDefault(piece => piece.Index <= place && place < piece.Index + piece.Length) is { } share)
        {
            Write(lastValue = before.Remove(share.Index, share.Length));
        }
    }

    private static int GetRealStrLen(string text) => CChatSys.LegalizeStr(text, true).Replace("[-]", "").Length;

    private void WhenPaid(ChatMessageType channel, Action send)
    {
        if (channel == ChatMessageType.World && !Chat.CheckHasWorldChatTimes())
        {
            TarvoTools.DiamondIsNeedBuqi(m_costNum, (_, _) => send(), BuyState);
        }
        else
        {
            send();
        }
    }

    private void SendTyped(ChatMessageType channel)
    {
        if (m_inputType == InputType.TEXT)
        {
            sendMsgData(InputType.TEXT, channel);
        }
    }

    private void OnInserted(ChatMoreType _, string words)
    {
        if (m_state)
        {
            // Whoever puts a face or a piece from his bag into his line has something to say about it.
            BeginTyping();
            ChatEmotionEnter(words);
        }
    }

    private void ChangeInputTypeToText()
    {
        if (m_inputType == InputType.VOICE)
        {
            (m_lastInputType, m_inputType) = (m_inputType, InputType.TEXT);
        }
        UpdateInputTextPos();
    }

    private void SwitchTo(InputType kind)
    {
        (m_lastInputType, m_inputType) = (m_inputType, kind);
        ChangeInputType(kind);
        ChangeChatChannelType(m_chatType);
    }

    private void FinishRecording(ChatMessageType channel)
    {
        chat_voice_needUpdate = false;
        if (WindowRoot.ClickPointInCollider("btn_normal") && HasRecording)
        {
            sendMsgData(InputType.VOICE, channel);
        }
    }

    private void ShowPrice(bool costs, int currency, int price)
    {
        btn_send_label_1.SetActive(!costs);
        btn_send_label_2.SetActive(costs);
        BaseUI.LoadUISprite(btn_send_label_2.Find("ico"), TableLoader.Instance.Find<ResItem>(currency)?.icon);
        BaseUI.SetLabel(btn_send_label_2.Find("txt_name"), $"{price}");
    }

    /// <summary>Gives what the field shows of a text, and keeps the whole of a share.</summary>
    private string Remember(string text)
    {
        m_txtInput.DrawsTags = true;
        var show = CChatSys.GetShareShowMsg(text);
        if (CChatSys.isShareMsg(text))
        {
            ShareMsgDic[show] = text;
        }
        return show;
    }

    private bool TryReplaceStrByChatMoreType(string text)
    {
        var kind = CChatSys.GetMsgShareType(text);
        var old = Underlined().Matches(m_txtInput.Value)
            .LastOrDefault(piece => ShareMsgDic.TryGetValue(piece.Value, out var share) && CChatSys.GetMsgShareType(share) == kind);
        if (old != null)
        {
            WriteIfItFits(m_txtInput.Value.Replace(old.Value, CChatSys.GetShareShowMsg(text)));
        }
        return old != null;
    }

    private void TryAddStrToInputLen(string add) => WriteIfItFits(m_txtInput.Value + add);

    private void WriteIfItFits(string text)
    {
        const int FullText = 4034052;
        if (GetRealStrLen(text) <= characterLimit)
        {
            Write(text);
        }
        else
        {
            BaseUI.ShowTips(FullText);
        }
    }

    /// <summary>The field's own limit counts tags too, and would cut a share in two.</summary>
    private void Write(string text)
    {
        var limit = m_txtInput.Limit;
        m_txtInput.Limit = 0;
        m_txtInput.Value = text;
        m_txtInput.Limit = limit;
    }

    [GeneratedRegex(@"\[u\][^/]*\[/u\] ?")]
    private static partial Regex Underlined();
}
