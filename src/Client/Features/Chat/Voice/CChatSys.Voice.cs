/*
 * Records speech into a list of samples, turns samples into bytes and back, and plays messages one
 * at a time. UpdateVoice drives it and has to run each frame: it drains the microphone, ends a
 * recording that runs too long, and starts the next message once the last is over. PlayClipData
 * takes a number, unpacks in the background and leaves the samples in m_voiceInfoDic under that
 * number, where UpdateVoice looks for m_cur_voice_seq. Background work shares only the dictionary,
 * behind m_Mutex; the two counters are not locked and must stay out of it.
 */
using System.Runtime.InteropServices;

namespace Client;

/// <summary>Voice messages: recording, packing, and playing one after the other.</summary>
public sealed partial class CChatSys
{
    public const int RECORD_TIME = VoicePayload.MostSeconds;

    /// <summary>The server has taken a voice message.</summary>
    public static bool hasSendVoiceMsg;

    /// <summary>
    /// StopRecord sets it once a recording is long enough and not empty; StartRecord clears it.
    /// </summary>
    public bool m_recordSuccess;
    /// <summary>
    /// Seconds of real time, summed in UpdateVoice, so it can pass RECORD_TIME by part of a frame.
    /// </summary>
    public float duration_record;

    /// <summary>The number that the next message gets, and that of the one to be played next.</summary>
    private static int m_voice_seq, m_cur_voice_seq;

    private readonly Lock m_Mutex = new();
    private readonly Dictionary<long, VoiceInfo> m_voiceInfoDic = [];
    private readonly SoundStream m_audioSource = new(Speex.Rate);
    /// <summary>
    /// Kept after StopRecord, since GetSamplesFromAudioClip reads it; the next StartRecord empties
    /// it.
    /// </summary>
    private readonly List<float> _recorded = [];
    private Microphone? _microphone;
    private float audio_volume, playPosition, playTime;
    private bool isPlaying, auto_play_world = true, auto_play_guild = true, auto_play_private = true, auto_play_command = true;

    public bool EnableAudio => true;

    public bool IsRecording => _microphone != null;

    /// <summary>The button on the main screen that is held to speak, once the player has chosen one.</summary>
    public string? m_voiceButton { get; set; }

    /// <summary>A message is about to be played.</summary>
    public bool IsDecoding => m_cur_voice_seq < m_voice_seq;

    /// <summary>
    /// Whole seconds, rounded down; null counts as 0.
    /// </summary>
    public static int SecondsOf(float[]? samples) => (samples?.Length ?? 0) / Speex.Rate;

    /// <summary>
    /// Clamps before the cast, as a sample beyond the range would not fit a short: 0.5 gives 16383,
    /// 1.5 gives 32767 and -1.5 gives -32768.
    /// </summary>
    public static short[] ToShortArray(float[] samples) =>
        Array.ConvertAll(samples, sample => (short)Math.Clamp(sample * short.MaxValue, short.MinValue, short.MaxValue));

    public static float[] ToFloatArray(short[] samples) => Array.ConvertAll(samples, sample => sample / (float)short.MaxValue);

    public static byte[] SpeexCompress(float[] input, out int length) => VoicePayload.Pad(ToShortArray(input), out length);

    public static float[] SpeexDecompress(byte[] data, int dataLengt) => ToFloatArray(Speex.Decode(data, dataLengt, data.Length));

    public static byte[] Compress(byte[] bytes) => VoicePayload.Compress(bytes);

    public static byte[] Decompress(byte[] bytes) => VoicePayload.Decompress(bytes);

    /// <summary>
    /// The length is taken before the outer Compress. GetSamplesFromVoiceMsg undoes the two steps
    /// in reverse and needs a length to decode, so it must travel with the bytes.
    /// </summary>
    public static byte[]? GetClipData(float[]? samples, out int len)
    {
        len = 0;
        if (samples == null)
        {
            Log.Error("Audio clip 's samples is null.");
            return null;
        }
        return Compress(SpeexCompress(samples, out len));
    }

    /// <summary>Null, after a tip that says what is missing, on a machine that can't record.</summary>
    public static Microphone? OpenMicrophone()
    {
        const int NoMicrophoneText = 4034001;
        var microphone = HasCodec() ? Microphone.Open(Speex.Rate) : null;
        // HasCodec has shown its own tip if the codec is missing, so this one is for the
        // microphone alone.
        if (microphone == null && Speex.IsAvailable)
        {
            BaseUI.ShowTips(NoMicrophoneText);
        }
        return microphone;
    }

    public void InitChatVoice() => ResetVoice();

    public void StartRecord()
    {
        StopPlayData();
        CloseMicrophone();
        _recorded.Clear();
        m_recordSuccess = false;
        duration_record = 0;
        audio_volume = 0;
        _microphone = OpenMicrophone();
        // Sound is paused only if a microphone was opened, because CloseMicrophone brings it back
        // only then.
        if (IsRecording)
        {
            AudioSys.Instance.PauseAllSound();
        }
    }

    public void StopRecord()
    {
        const int TooShortText = 62050, NothingHeardText = 79014;
        if (_microphone == null)
        {
            return;
        }
        // Takes what has come in since the last frame, before the microphone is closed.
        _microphone.Read(_recorded);
        CloseMicrophone();
        // Exactly one second is still too short.
        m_recordSuccess = duration_record > 1 && _recorded.Count > 0;
        if (!m_recordSuccess)
        {
            BaseUI.ShowTips(duration_record > 1 ? NothingHeardText : TooShortText);
        }
    }

    public float GetRecordFloatTime() => duration_record;

    /// <summary>
    /// Rounds 2.3 seconds up to 3, and caps the part of a frame by which a recording can overrun.
    /// </summary>
    public int GetRecordIntTime() => Math.Min((int)MathF.Ceiling(duration_record), RECORD_TIME);

    public float GetRecordFloatVolume() => audio_volume * 100;

    public int GetRecordIntVolume() => (int)MathF.Ceiling(GetRecordFloatVolume());

    /// <summary>The last recording, filled up to whole seconds.</summary>
    public float[]? GetSamplesFromAudioClip()
    {
        if (_recorded.Count == 0)
        {
            Log.Info("GetClipData audio.clip is null");
            return null;
        }
        var samples = _recorded.ToArray();
        // Pads with silence or cuts: 2.3 seconds of speech become 3 * Speex.Rate samples.
        Array.Resize(ref samples, GetRecordIntTime() * Speex.Rate);
        return samples;
    }

    /// <summary>The last recording as a wav file.</summary>
    public byte[]? GetVoiceByte() => GetSamplesFromAudioClip() is { } samples ? SoundClip.EncodeWav(samples, 1, Speex.Rate) : null;

    public void CheckAndPlayAudio(ChatMessageItem line)
    {
        // Asks Speex.IsAvailable and not HasCodec, so that a line which merely comes in raises no
        // tip.
        if (line.m_type == VoiceLine && line.m_roleId != OwnId && Speex.IsAvailable && !isPlaying && !IsRecording && CanPlayVioceInWifi(line.m_chatType)
            && AudioSys.Instance is not { IsMusicMute: true, IsEffectMute: true })
        {
            PlayClipData(line.m_voice, line.voice_length, line.voice_time, line.m_senderName, line.m_chatType);
        }
    }

    /// <summary>It is the next to be played, whatever was asked for before.</summary>
    public void PlayClipData(byte[]? byteArr, int len, int time, string senderName, ChatMessageType channel)
    {
        if (byteArr is { Length: > 0 } && HasCodec())
        {
            // The turn is taken before the job starts, so the order follows the calls and not the
            // time that unpacking takes. A message that is already sounding plays to its end
            // first.
            BuildVoiceParams job = new(byteArr, len, time, senderName, TakeNextTurn(), channel);
            Background.Run(() => GetSamplesFromVoiceMsg(job));
        }
    }

    public void GetSamplesFromVoiceMsg(BuildVoiceParams job) =>
        InsertVoiceToDic(new VoiceInfo(SpeexDecompress(Decompress(job.byteArr), job.len), job.time, job.senderName, job.seq, job.type));

    public void InsertVoiceToDic(VoiceInfo info)
    {
        lock (m_Mutex)
        {
            if (!m_voiceInfoDic.TryAdd(info.seq, info))
            {
                Log.Error("In CChatSys InsertVoiceToDic() function .. m_voiceInfoDic already has the key.");
            }
        }
    }

    /// <summary>
    /// Queues behind those that wait, where TakeNextTurn would clear them; the line's samples need
    /// no unpacking.
    /// </summary>
    public void InsertVoiceToDic(ChatMessageItem line) =>
        InsertVoiceToDic(new VoiceInfo(line.m_samples, line.voice_time, line.m_senderName, m_voice_seq++, GetChatMessageType(line.m_targetType)));

    public void PlayAudioFromSamples(VoiceInfo info)
    {
        // Moves on before the check, or an empty message would hold up all that follow it.
        m_cur_voice_seq++;
        if (info.samples is not { Length: > 0 })
        {
            return;
        }
        (isPlaying, playPosition, playTime) = (true, 0, Math.Min(info.time, RECORD_TIME));
        AudioSys.Instance.PauseMusic();
        m_audioSource.Dispose();
        m_audioSource.Write(info.samples);
        if (info.senderName.Length > 0)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_PlayVoiceMsg, info.senderName, info.type);
        }
    }

    public void StopPlayData()
    {
        m_audioSource.Dispose();
        // Only marks the message as over; the next UpdateVoice clears isPlaying, resumes the music
        // and sends the stop event.
        playPosition = playTime;
    }

    public bool IsPlaying() => isPlaying;

    /// <summary>
    /// Changes the flag of the given channel alone; a type without a flag changes nothing.
    /// </summary>
    public void SetAutoPlay(ChatMessageType type, bool state)
    {
        auto_play_world = type == ChatMessageType.World ? state : auto_play_world;
        auto_play_guild = type == ChatMessageType.Guild ? state : auto_play_guild;
        auto_play_private = type == ChatMessageType.Private ? state : auto_play_private;
        auto_play_command = type == ChatMessageType.Area ? state : auto_play_command;
    }

    public bool IsAutoPlay(ChatMessageType type) => type switch
    {
        ChatMessageType.World => auto_play_world,
        ChatMessageType.Guild => auto_play_guild,
        ChatMessageType.Private => auto_play_private,
        _ => type == ChatMessageType.Area && auto_play_command,
    };

    private static bool HasCodec()
    {
        const int NoCodecText = 4034002, OtherSystemText = 4034062;
        if (!Speex.IsAvailable)
        {
            BaseUI.ShowTips(OperatingSystem.IsLinux() ? NoCodecText : OtherSystemText);
        }
        return Speex.IsAvailable;
    }

    private int TakeNextTurn()
    {
        lock (m_Mutex)
        {
            // Drops the messages that wait. With m_voice_seq at 5, the turn is 5, m_cur_voice_seq
            // becomes 5 and m_voice_seq 6; a job numbered 4 that finishes later is stored, but its
            // turn has passed.
            m_voiceInfoDic.Clear();
        }
        m_cur_voice_seq = m_voice_seq;
        return m_voice_seq++;
    }

    private void CloseMicrophone()
    {
        if (_microphone != null)
        {
            _microphone.Dispose();
            _microphone = null;
            AudioSys.Instance.RecoveryAllSound();
        }
    }

    private void ResetVoice()
    {
        m_voiceButton = null;
        CloseMicrophone();
        StopPlayData();
        TakeNextTurn();
        // Skips the turn just taken, which has no message, or IsDecoding would stay true.
        m_cur_voice_seq = m_voice_seq;
    }

    private void UpdateVoice()
    {
        const int SentText = 62051, LevelWindow = 128;
        if (hasSendVoiceMsg)
        {
            hasSendVoiceMsg = false;
            BaseUI.ShowTips(SentText);
        }
        if (_microphone != null)
        {
            _microphone.Read(_recorded);
            audio_volume = 0;
            // The level is the highest positive sample among the newest 128; Math.Max keeps the
            // slice valid while fewer have come in.
            foreach (var sample in CollectionsMarshal.AsSpan(_recorded)[Math.Max(_recorded.Count - LevelWindow, 0)..])
            {
                audio_volume = Math.Max(audio_volume, sample);
            }
            if ((duration_record += Clock.RealDelta) > RECORD_TIME)
            {
                StopRecord();
            }
        }
        m_audioSource.Update();
        // Real time measured against the message's stated length decides the end, not the stream.
        if (isPlaying && (playPosition += Clock.RealDelta) >= playTime)
        {
            isPlaying = false;
            AudioSys.Instance.ResumeMusic();
            EventSys.Instance.AddEventNow(Event.UI_Msg_StopVoiceMsg);
        }
        // Comes after the end check, so the next message can start in the same frame. A turn that
        // is still being unpacked gives null and is tried again in the next frame.
        if (!isPlaying && IsDecoding && TakeDecoded() is { } next)
        {
            PlayAudioFromSamples(next);
        }
    }

    private VoiceInfo? TakeDecoded()
    {
        lock (m_Mutex)
        {
            return m_voiceInfoDic.Remove(m_cur_voice_seq, out var info) ? info : null;
        }
    }

    /// <summary>A message that is to be unpacked.</summary>
    public sealed record BuildVoiceParams(byte[] byteArr, int len, int time, string senderName, int seq, ChatMessageType type);

    /// <summary>One that waits for its turn.</summary>
    public sealed record VoiceInfo(float[]? samples, int time, string senderName, long seq, ChatMessageType type);
}
