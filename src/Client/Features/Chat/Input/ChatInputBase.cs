namespace Client;

/// <summary>What the window's input and the main screen's buttons share: the waits, and holding a button to speak.</summary>
public class ChatInputBase
{
    protected const int BuyState = 2;

    protected static long m_lastVoiceSendTime, m_lastWorldChtSendTime, curTime, m_lastseviceTime;

    protected int chat_voice_time, chat_voice_volume;

    protected static CChatSys Chat => CChatSys.Instance;

    protected static ChatRecordShowWindow? RecordWindow => EngineObject.IsGone(ChatRecordShowWindow.Instance) ? null : ChatRecordShowWindow.Instance;

    protected static long Now => TimerSys.Instance.GetCurrentDateTimeLong();

    /// <summary>What was recorded is worth sending.</summary>
    protected static bool HasRecording => Chat.GetRecordFloatTime() > 0.5f && Chat.m_recordSuccess;

    /// <summary>The next hero does not wait for the last one's lines.</summary>
    public static void ForgetWaits() => m_lastVoiceSendTime = m_lastWorldChtSendTime = curTime = m_lastseviceTime = 0;

    public static void SetRecordWindowType(ChatRecordShowWindow.RecordShowType type) => RecordWindow?.SetWindowType(type);

    protected static long WaitSince(long last, EnumConstants constant) => last + ConstantsData.GetIntValue(constant) - Now;

    /// <summary>Enough time has passed since the last spoken line. If not, the player is told how long to wait.</summary>
    protected static bool MaySpeakAgain() => HasWaited(m_lastVoiceSendTime, (EnumConstants)30018, 70);

    /// <inheritdoc cref="MaySpeakAgain"/>
    protected static bool MayTellWorldAgain() => HasWaited(m_lastWorldChtSendTime, EnumConstants.EC_ChatWorldTimeVal, 400011);

    /// <summary>Counts a line that the world has heard.</summary>
    protected static void OnToldWorld(long sentAt)
    {
        m_lastWorldChtSendTime = sentAt;
        Chat.AddWorldChatTimes();
        Chat.piaozi();
    }

    /// <summary>Opens the microphone and the picture of it. False, after a tip, when there is none.</summary>
    protected static bool BeginRecording()
    {
        if (!Chat.EnableAudio)
        {
            BaseUI.ShowTips(EnumText.ET_VoicesOff);
            return false;
        }
        BaseUI.OpenWindow(TarvoWindowEnum.chat_record_ui_window);
        if (RecordWindow != null)
        {
            SetRecordWindowType(ChatRecordShowWindow.RecordShowType.RECORD_1);
            Chat.StartRecord();
        }
        if (!Chat.IsRecording)
        {
            EndRecording();
        }
        return Chat.IsRecording;
    }

    protected static void EndRecording()
    {
        if (RecordWindow is { m_open: true })
        {
            SetRecordWindowType(ChatRecordShowWindow.RecordShowType.INITWINDOWFALSE);
        }
        Chat.StopRecord();
    }

    private static bool HasWaited(long last, EnumConstants constant, int waitText)
    {
        var wait = WaitSince(last, constant);
        if (wait >= 1)
        {
            BaseUI.ShowTips($"{TextData.GetText(waitText)}{wait}s");
        }
        return wait < 1;
    }

    /// <summary>Shows how loud it is. True when the time is up, which ends the recording.</summary>
    protected bool FollowRecording(bool isOnButton)
    {
        (chat_voice_time, chat_voice_volume) = (Chat.GetRecordIntTime(), Chat.GetRecordIntVolume());
        RecordWindow?.SetProgress(chat_voice_volume, 110);
        SetRecordWindowType(isOnButton ? ChatRecordShowWindow.RecordShowType.RECORD_1 : ChatRecordShowWindow.RecordShowType.RECORD_2);
        if (chat_voice_time < CChatSys.RECORD_TIME)
        {
            return false;
        }
        EndRecording();
        return true;
    }
}
