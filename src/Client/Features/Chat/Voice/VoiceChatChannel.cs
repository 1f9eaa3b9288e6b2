/*
 * Takes one room through entering, speaking and leaving on behalf of RTVoiceChatSys, which picks
 * the room. EnterChannel makes the room id and asks for the server's data; AfterPrepareMustData
 * then joins through Service, or reports success at once in the silent room. AboardMic goes
 * through CheckCanAboardMic to TruelyAboardMic, where the answer takes effect. Other kinds of room
 * override the virtual steps between.
 */
namespace Client;

/// <summary>A room in which players talk. As it is, it is the silent one, which stands for none.</summary>
public class VoiceChatChannel
{
    private string[]? m_memberList;
    private Action<bool>? m_aboardMicCB;
    private Action<VoiceCallEvent, VoiceErrorCode>? m_eventCB;

    public ChatMessageType ChatType { get; private set; }

    public EnumVoiceChannelType VoiceChannelType { get; private set; }

    public string ChannelName { get; private set; } = "";

    /// <summary>
    /// Made anew on each entry. RTVoiceChatSys compares it with a fresh id to notice that the
    /// player no longer belongs here.
    /// </summary>
    public string CurRoomID { get; private set; } = "";

    /// <summary>Empty while nothing is joined.</summary>
    public string JoinRoomID { get; private set; } = "";

    /// <summary>The player may speak in it.</summary>
    public bool IsAboardMic { get; private set; }

    /// <summary>
    /// Stays false in the silent room, which reports its success without HandleCallEvent.
    /// </summary>
    public bool IsInRoom { get; private set; }

    public bool MicPermission { get; set; } = true;

    public bool SpeakerPermission { get; set; } = true;

    public IReadOnlyList<string> Members => m_memberList ?? [];

    public virtual bool ShowSet => false;

    public virtual bool ShowGift => false;

    protected static RTVoiceChatSys Rooms => RTVoiceChatSys.Instance;

    public virtual void Init(ChatMessageType chatType, EnumVoiceChannelType channelType, string channelName, string defaultRoomId)
    {
        ChatType = chatType;
        VoiceChannelType = channelType;
        ChannelName = channelName;
        CurRoomID = defaultRoomId;
    }

    /// <summary>
    /// Connected sets it and Terminated clears it; the other two events leave it as it was.
    /// </summary>
    public virtual void HandleCallEvent(VoiceCallEvent callEvent) =>
        IsInRoom = callEvent == VoiceCallEvent.Connected || (IsInRoom && callEvent != VoiceCallEvent.Terminated);

    public virtual void HandleCallEventError(VoiceCallEvent callEvent, VoiceErrorCode error) { }

    public virtual void HandleCommonStatusEvent(int kind, string userId, int status) { }

    public virtual void HandleMemberChangeEvent(string[] members) => m_memberList = members;

    public virtual void Release() { }

    /// <summary>
    /// An override has to end in AfterPrepareMustData, on failure too. Otherwise the entry is never
    /// reported and CurState stays Entering, where new choices are only noted.
    /// </summary>
    public virtual void PrepareMustData() => Rooms.VoiceEnterChannel((int)VoiceChannelType, AfterPrepareMustData);

    /// <summary>
    /// Runs before the room is joined and before the flags are reset, so a microphone taken right
    /// here would be lost. TeamVoiceChatChannel therefore waits half a second and then checks
    /// IsInRoom.
    /// </summary>
    public virtual void AfterEnterChannel() { }

    public virtual void SetRoom(object room) => CurRoomID = room as string ?? CurRoomID;

    /// <summary>
    /// An override has to end in TruelyAboardMic, on refusal too, since that is what calls the
    /// callback of AboardMic.
    /// </summary>
    public virtual void CheckCanAboardMic(bool state) => TruelyAboardMic(true, state);

    public virtual void AfterAboardMic() { }

    public virtual bool CheckCanEnterChannel(bool needTips) => true;

    public virtual void OnReconnect() => TruelyAboardMic(true, false);

    public void EnterChannel(Action<VoiceCallEvent, VoiceErrorCode>? callback)
    {
        (CurRoomID, m_eventCB) = (Rooms.GenRoomID(ChatType), callback);
        // No such team or guild: fails without asking the server.
        if (CurRoomID.Length == 0)
        {
            AfterPrepareMustData(false);
        }
        else
        {
            PrepareMustData();
        }
    }

    public void AfterPrepareMustData(bool success)
    {
        // The data may come after the player has turned to another room. InProgress counts as a
        // failure, which EnterCurrent answers with another attempt if this room is still the
        // current one.
        if (!success || Rooms.GetCurrentChannel() != this)
        {
            m_eventCB?.Invoke(VoiceCallEvent.InProgress, VoiceErrorCode.InvalidParameter);
            return;
        }
        AfterEnterChannel();
        (IsInRoom, IsAboardMic, JoinRoomID) = (false, false, CurRoomID);
        // Has to follow the reset of the flags above, which would take the microphone away again.
        // The host gets it without going through CheckCanAboardMic.
        if (ChatType == ChatMessageType.Host && Rooms.IsHost())
        {
            TruelyAboardMic(true, true);
            BaseUI.ShowTips(EnumText.ET_MicrophoneOn);
            EventSys.Instance.AddEvent(Event.UI_Msg_HostMicOpen, IsAboardMic);
        }
        if (ChatType == ChatMessageType.Silent)
        {
            m_eventCB?.Invoke(VoiceCallEvent.Connected, VoiceErrorCode.Success);
        }
        else
        {
            Rooms.Service.Join(RTVoiceChatSys.UserID, CurRoomID, Reporting(m_eventCB));
        }
    }

    public void LeaveChannel(Action<VoiceCallEvent, VoiceErrorCode>? callback)
    {
        Rooms.SpeakerState = false;
        Rooms.Service.PlayMusic(null);
        // Gives the microphone back without asking CheckCanAboardMic, so leaving doesn't wait for
        // an answer.
        if (IsAboardMic)
        {
            TruelyAboardMic(true, false);
        }
        // Cleared before any callback, so a second leave finds nothing joined. The callback is
        // called in all three cases, because the next room is entered from it; the last case is
        // the silent room or a join that wasn't finished.
        var joined = JoinRoomID;
        JoinRoomID = "";
        if (joined.Length == 0)
        {
            callback?.Invoke(VoiceCallEvent.TermWaiting, VoiceErrorCode.InvalidParameter);
        }
        else if (IsInRoom)
        {
            Rooms.Service.Leave(joined, Reporting(callback));
        }
        else
        {
            callback?.Invoke(VoiceCallEvent.Terminated, VoiceErrorCode.Success);
        }
    }

    /// <summary>Takes the microphone, or gives it back.</summary>
    public void AboardMic(bool state, Action<bool>? callback)
    {
        const int MostSpeakers = 942005, FullText = 2630770;
        m_aboardMicCB = callback;
        // With a limit of 5 and five names listed, a sixth speaker is refused. Giving the
        // microphone back is never held up by the limit.
        if (state && Rooms.m_curVoiceChannelInfo.role_name.Count >= ConstantsData.GetIntValue(MostSpeakers))
        {
            BaseUI.ShowTips(FullText);
            TruelyAboardMic(false, true);
        }
        else
        {
            CheckCanAboardMic(state);
        }
    }

    /// <summary>
    /// A refusal, or a permission for a room the player has left, changes nothing, but the callback
    /// is called all the same.
    /// </summary>
    public void TruelyAboardMic(bool success, bool state)
    {
        // Leave to speak that comes after the player has gone must not open his microphone.
        if (success && (!state || Rooms.GetCurrentChannel() == this))
        {
            IsAboardMic = state;
            if (!state)
            {
                // The server tells only the others.
                Rooms.m_curVoiceChannelInfo.role_name.Remove(CAccMgr.Instance.Name);
            }
            AfterAboardMic();
            EventSys.Instance.AddEvent(Event.UI_Msg_MicState, IsAboardMic);
            // The right to speak isn't enough: the player's own switch has to be on as well.
            Rooms.Service.SetMicrophone(IsAboardMic && Rooms.MicState);
        }
        var callback = m_aboardMicCB;
        // Cleared before the call, so that a callback which asks for the microphone again doesn't
        // lose the one it has just set.
        m_aboardMicCB = null;
        callback?.Invoke(success);
    }

    /// <summary>
    /// The room's own state is brought up to date before the callback, which may start the next
    /// step from it. An error leaves IsInRoom as it was unless an override changes it.
    /// </summary>
    private Action<VoiceCallEvent, VoiceErrorCode> Reporting(Action<VoiceCallEvent, VoiceErrorCode>? callback) => (callEvent, error) =>
    {
        if (error == VoiceErrorCode.Success)
        {
            HandleCallEvent(callEvent);
        }
        else
        {
            HandleCallEventError(callEvent, error);
        }
        callback?.Invoke(callEvent, error);
    };
}
