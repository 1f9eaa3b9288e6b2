namespace Client;

/// <summary>A room in which the server says who may speak. Whoever comes in asks for it.</summary>
public class TeamVoiceChatChannel : VoiceChatChannel
{
    public override bool ShowSet => true;

    public override void CheckCanAboardMic(bool state)
    {
        if (state && !Rooms.Service.HasMicrophone())
        {
            TruelyAboardMic(false, state);
            return;
        }
        Rooms.VoiceRequestToSpeak((int)VoiceChannelType, state, success => TruelyAboardMic(success, state));
    }

    public override void AfterEnterChannel() => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            if (IsInRoom && Rooms.MaySpeakAtOnce(this))
            {
                AboardMic(true, null);
            }
        },
        0.5f);
}
