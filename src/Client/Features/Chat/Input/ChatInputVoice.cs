/*
 * Turns holding a channel button into a voice line: a press picks the channel and starts
 * recording, the update follows it, and release or the time limit ends it and goes through Finish
 * to SendVoiceMsg. The voice_update flag marks a recording that this object started, and release,
 * update and StopRecording do nothing without it. The update must run repeatedly while the button
 * is held, or the time limit goes unnoticed.
 */
namespace Client;

/// <summary>Speaking by the buttons of the main screen.</summary>
public sealed class ChatInputVoice : ChatInputBase
{
    private ChatMessageType message_type;
    private bool voice_update;

    public static void SendVoiceReq(BuildMsgParams line) => Background.Run(() => ChatInput.BuildMsgAndSend(line));

    public static void SendVoiceMsg(ChatMessageType channel)
    {
        const int PriceText = 4034053;
        var target = channel switch
        {
            ChatMessageType.World => ChatTargetType.World,
            ChatMessageType.Guild => ChatTargetType.Guild,
            ChatMessageType.Team => ChatTargetType.Team,
            ChatMessageType.Area => ChatTargetType.Area,
            _ => ChatTargetType.None,
        };
        // The checks that show a wait tip come last, so a channel without a target ends here
        // before any tip about waiting.
        if (!Chat.CheckCanUseVoiceChat(false) || target == ChatTargetType.None || !MaySpeakAgain()
            || (channel == ChatMessageType.World && !MayTellWorldAgain()))
        {
            return;
        }
        // The world wait counts from this moment, before any price question, while the wait
        // between spoken lines starts when Send runs.
        var now = Now;
        BuildMsgParams line = new(
            InputType.VOICE, target, "", channel == ChatMessageType.World ? () => OnToldWorld(now) : null, null, null, Chat.GetSamplesFromAudioClip(),
            Chat.GetVoiceByte());
        if (channel == ChatMessageType.World && !Chat.CheckHasWorldChatTimes())
        {
            // The chat's own button shows the price; this one has no room for it.
            var price = ConstantsData.GetIntValue(EnumConstants.EC_ChatWorldCost);
            HandleErrorWindow.Ask(TextData.GetText(PriceText, $"{price}"), () => TarvoTools.DiamondIsNeedBuqi(price, (_, _) => Send(), BuyState));
        }
        else
        {
            Send();
        }

        void Send()
        {
            m_lastVoiceSendTime = Now;
            SendVoiceReq(line);
        }
    }

    public void ChatInputWidgetPressed(Node widget)
    {
        // An unknown name keeps the channel of the last press.
        message_type = widget.Name switch
        {
            "btn_area" or "ico_sound" => ChatMessageType.Area,
            "btn_guild" => ChatMessageType.Guild,
            "btn_world" => ChatMessageType.World,
            "btn_team" => ChatMessageType.Team,
            _ => message_type,
        };
        voice_update = Chat.CheckCanUseVoiceChat(false) && BeginRecording();
    }

    public void ChatInputVoiceUpdate()
    {
        if (voice_update && FollowRecording(CheckCanSendVoiceMsg()))
        {
            Finish();
        }
    }

    public void ChatInputWidgetRelease(Node widget)
    {
        if (voice_update)
        {
            EndRecording();
            Finish();
        }
    }

    /// <summary>
    /// Ends the recording and drops it, since Finish is not called.
    /// </summary>
    public void StopRecording()
    {
        if (voice_update)
        {
            EndRecording();
            voice_update = false;
        }
    }

    /// <summary>The pointer is still on the button.</summary>
    public bool CheckCanSendVoiceMsg() => WindowRoot.ClickPointInCollider(message_type switch
    {
        ChatMessageType.Area => "btn_area",
        ChatMessageType.Guild => "btn_guild",
        ChatMessageType.Team => "btn_team",
        ChatMessageType.World => "btn_world",
        _ => "",
    });

    private void Finish()
    {
        // Cleared even when nothing is sent, so the release after a timed-out recording does not
        // send it again.
        voice_update = false;
        if (CheckCanSendVoiceMsg() && HasRecording)
        {
            SendVoiceMsg(message_type);
        }
    }
}
