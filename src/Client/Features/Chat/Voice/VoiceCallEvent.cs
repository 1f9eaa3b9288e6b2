namespace Client;

/// <summary>How entering or leaving a room has ended; the first and the third are failures.</summary>
public enum VoiceCallEvent
{
    InProgress = 1,
    Connected = 3,
    TermWaiting,
    Terminated,
}
