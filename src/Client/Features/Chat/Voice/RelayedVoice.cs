/*
 * Sends the player's microphone and music through the game connection in pieces of fixed length,
 * and plays what the others send. Update, called from RTVoiceChatSys.LateUpdate, reads the
 * microphone, sends the pieces that are due and keeps the streams going. OnSound decodes what
 * arrives and hands it to Play, which has one stream for each speaker. Join opens the way for both
 * directions, and Leave closes it through Stop.
 */
namespace Client;

/// <summary>Voice rooms through the local server, which passes each piece of sound on to the others in the room.</summary>
public sealed class RelayedVoice : VoiceService
{
    /// <summary>
    /// Keyed by the speaker's rid; 0 is the player's own music.
    /// </summary>
    private readonly Dictionary<long, SoundStream> _speakers = [];
    private readonly List<float> _outgoing = [];
    private Microphone? _microphone;
    private bool _isJoined, _listens = true;
    private (string Name, float[] Samples, double Begun)? _music;
    private int _musicSent;
    private float _musicVolume = 0.5f;

    public override string? Music => _music?.Name;

    /// <summary>Samples that have come from others.</summary>
    public long Heard { get; private set; }

    public override void Start(string appKey, string appSecret, string region)
    {
        // Stop doesn't take the handler away; OnSound drops what comes outside a room by testing
        // _isJoined.
        CNetSys.Instance.RegisterMsgHandler(VoiceRelay.Hear, OnSound);
        base.Start(appKey, appSecret, region);
    }

    public override void Join(string user, string room, Action<VoiceCallEvent, VoiceErrorCode> done)
    {
        _isJoined = true;
        base.Join(user, room, done);
    }

    public override void Leave(string room, Action<VoiceCallEvent, VoiceErrorCode> done)
    {
        // Comes before the leave is asked for, so that Update sends no more pieces meanwhile.
        Stop();
        base.Leave(room, done);
    }

    /// <summary>
    /// The speaker stays off afterwards until SetSpeaker(true), which RTVoiceChatSys calls when the
    /// next room is entered.
    /// </summary>
    public override void Stop()
    {
        (_isJoined, _music) = (false, null);
        SetMicrophone(false);
        SetSpeaker(false);
    }

    public override bool HasMicrophone()
    {
        using var microphone = CChatSys.OpenMicrophone();
        return microphone != null;
    }

    public override void SetMicrophone(bool isOn)
    {
        if (isOn)
        {
            _microphone ??= CChatSys.OpenMicrophone();
            return;
        }
        _microphone?.Dispose();
        _microphone = null;
        // Drops the remainder too short for a piece, or old words would be sent when the
        // microphone is next opened.
        _outgoing.Clear();
    }

    /// <summary>
    /// The streams go in both cases, so turning the speaker on starts without old sound. Play makes
    /// them again when needed.
    /// </summary>
    public override void SetSpeaker(bool isOn)
    {
        _listens = isOn;
        foreach (var stream in _speakers.Values)
        {
            stream.Dispose();
        }
        _speakers.Clear();
    }

    /// <summary>
    /// A null path, a missing codec or an unreadable file stops the music that is playing. The
    /// start time paces the sending when no microphone is open.
    /// </summary>
    public override void PlayMusic(string? path) => (_musicSent, _music) = (0, path != null && Speex.IsAvailable && Files.Read(path) is { } file
        ? (Path.GetFileNameWithoutExtension(path), new SoundClip(path, Path.GetExtension(path), file).Samples(Speex.Rate), Clock.RealTime)
        : null);

    public override void SetMusicVolume(int volume) => _musicVolume = volume / 100f;

    public override void Update()
    {
        if (!_isJoined)
        {
            return;
        }
        _microphone?.Read(_outgoing);
        // The microphone sets the pace if there is one, otherwise the clock does. Say the rate is
        // 8000 and a piece 160 samples: 0.05 seconds into a track 400 are due, so pieces go out at
        // 0, 160 and 320 sent, and 480 ends the loop. With neither microphone nor music the
        // comparison with null is false.
        while (_microphone != null ? _outgoing.Count >= VoiceRelay.PieceSamples : (Clock.RealTime - _music?.Begun) * Speex.Rate >= _musicSent)
        {
            SendPiece();
        }
        foreach (var stream in _speakers.Values)
        {
            stream.Update();
        }
    }

    private void SendPiece()
    {
        var (piece, spoken) = (new float[VoiceRelay.PieceSamples], Math.Min(_outgoing.Count, VoiceRelay.PieceSamples));
        if (_music?.Samples is { } track)
        {
            for (var i = 0; i < piece.Length && _musicSent < track.Length; i++)
            {
                piece[i] = track[_musicSent++] * _musicVolume;
            }
            // The rest of the last piece stays silent, and the null ends the loop in Update when
            // no microphone is open.
            _music = _musicSent < track.Length ? _music : null;
            // Played before the microphone is mixed in, so the piece holds only music when the
            // player's own stream gets it.
            Play(0, piece);
        }
        for (var i = 0; i < spoken; i++)
        {
            piece[i] += _outgoing[i];
        }
        // What is beyond this piece waits for the next: 500 samples at 160 a piece make three
        // pieces and leave 20.
        _outgoing.RemoveRange(0, spoken);
        CNetSys.Instance.SendNetMsg(
            VoiceRelay.Say, new() { chatTalk = new() { type = CChatSys.VoiceLine, voice = Speex.Encode(CChatSys.ToShortArray(piece)) } }, null,
            canAbandon: true, op: new(false),
            needPopErrWindow: false);
    }

    private void OnSound(SCPackage push)
    {
        if (_isJoined && _listens && Speex.IsAvailable && push.body?.chatTalkPush?.msg is { voice: { } frames } said)
        {
            var samples = CChatSys.ToFloatArray(Speex.Decode(frames, frames.Length, VoiceRelay.PieceSamples));
            Heard += samples.Length;
            Play(said.rid, samples);
        }
    }

    /// <summary>
    /// With a stream for each speaker, people who talk at once aren't queued one behind the other.
    /// </summary>
    private void Play(long speaker, float[] samples)
    {
        _speakers.TryAdd(speaker, new(Speex.Rate));
        _speakers[speaker].Write(samples);
    }
}
