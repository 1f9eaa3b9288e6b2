using tarvo;

namespace Protocol;

/// <summary>
/// The sound of voice rooms, as the local server passes it on; no other server knows these commands. Both carry the records of a spoken
/// line, with a fifth of a second of bare frames for its voice.
/// </summary>
public static class VoiceRelay
{
    public const CS_CMD Say = (CS_CMD)591498, Hear = (CS_CMD)591499;
    public const int PieceSamples = Speex.Rate / 5;
}
