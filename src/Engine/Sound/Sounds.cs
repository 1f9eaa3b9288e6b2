namespace Engine;

/// <summary>Plays sounds, with or without a device. Main thread only.</summary>
public static class Sounds
{
    /// <summary>More than this at once only add up to noise: the one that is nearest to its end gives way.</summary>
    private const int MostVoices = 48;

    /// <summary>
    /// Sounds that have nothing to do with each other add up like the sides of a right angle. Where they come to more than this, their
    /// loudest moments could be more than can be played, and would be cut off flat.
    /// </summary>
    private const float MostLoudness = 2;

    /// <summary>Seconds until most of the full loudness is back.</summary>
    private const float Recovery = 0.1f;

    /// <summary>Seconds until a device that is missing is looked for again.</summary>
    private const float SearchEvery = 3;

    /// <summary>A sound server that never answers keeps the game neither from opening nor from closing.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);

    private static readonly List<Voice> s_voices = [];
    private static SoundDevice? s_device;
    private static Task<SoundDevice?>? s_search;
    private static bool s_isMissing;
    private static float s_untilSearch;

    /// <summary>0 to 1, over everything.</summary>
    public static float Volume { get; set; } = 1;

    /// <summary>What is left of everyone's loudness while much sounds at once; 1 nearly always.</summary>
    internal static float Room { get; private set; } = 1;

    public static IReadOnlyList<Voice> Voices => s_voices;

    /// <summary>Connects to the loudspeaker. Without one all goes on in silence, until there is one.</summary>
    public static void Open()
    {
        (s_isMissing, s_untilSearch) = (s_device == null, 0);
        KeepDevice(0);
        s_search?.Wait(s_patience);
        KeepDevice(0);
        if (s_device == null)
        {
            Log.Info("There is no sound device: the game plays in silence.");
        }
    }

    public static void Close()
    {
        StopAll();
        s_device?.Close();
        if (s_search?.Wait(s_patience) == true)
        {
            s_search.Result?.Close();
        }
        (s_device, s_search, s_isMissing) = (null, null, false);
    }

    /// <summary>Starts a clip. Place, pitch and volume of the answer can be set in the next line, before anything is heard.</summary>
    public static Voice Play(SoundClip clip, bool loop = false)
    {
        if (s_voices.Count >= MostVoices)
        {
            DropOne();
        }
        Voice voice = new(clip, loop, clip.Length > 0 ? s_device?.Start(clip, loop) : null);
        s_voices.Add(voice);
        return voice;
    }

    public static void StopAll()
    {
        foreach (var voice in s_voices)
        {
            voice.Stop();
        }
    }

    /// <summary>Once a frame, with real seconds.</summary>
    public static void Update(float seconds)
    {
        KeepDevice(seconds);
        var listener = Camera.Main?.Node;
        var ear = listener?.Position ?? default;
        var facing = listener?.Rotation ?? Quaternion.Identity;
        MakeRoom(seconds, ear, facing);
        // Callbacks at a sound's end may start others.
        var count = s_voices.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var voice = s_voices[i];
            if (IsGoingOn(voice, seconds, ear, facing))
            {
                s_voices[kept++] = voice;
            }
        }
        s_voices.RemoveRange(kept, count - kept);
    }

    /// <summary>Where the device was lost, music and places are taken up at the next one; what passes is let go.</summary>
    private static void KeepDevice(float seconds)
    {
        if (s_device is { IsLost: true })
        {
            Log.Info("The sound device was lost.");
            s_voices.ForEach(static voice => voice.Connect(null));
            s_device.Close();
            (s_device, s_isMissing, s_untilSearch) = (null, true, 0);
        }
        if (s_isMissing && (s_untilSearch -= seconds) <= 0)
        {
            // On this thread it would cost a picture each time.
            s_search ??= Task.Run(SoundDevice.Open);
            if (s_search.IsCompleted)
            {
                (s_device, s_search, s_untilSearch) = (s_search.Result, null, SearchEvery);
                s_isMissing = s_device == null;
                s_voices.FindAll(static voice => voice.Loops && voice.IsPlaying).ForEach(static voice => voice.Connect(s_device?.Start(voice.Clip, true)));
            }
        }
    }

    private static void MakeRoom(float seconds, Vector3 ear, Quaternion facing)
    {
        var power = 0f;
        foreach (var voice in s_voices)
        {
            if (voice is { IsPlaying: true, IsPaused: false })
            {
                var loudness = voice.Volume * voice.Hear(voice.Position - ear, facing).Loudness;
                power += loudness * loudness;
            }
        }
        Room += (1 - Room) * Math.Min(seconds / Recovery, 1);
        if (power * Room * Room > MostLoudness * MostLoudness)
        {
            Room = MostLoudness / MathF.Sqrt(power);
        }
    }

    private static bool IsGoingOn(Voice voice, float seconds, Vector3 ear, Quaternion facing)
    {
        try
        {
            return voice.Update(seconds, ear, facing, Math.Clamp(Volume, 0, 1) * Room);
        }
        catch (Exception fault)
        {
            Log.Exception(fault, $"at the end of the sound \"{voice.Clip.Name}\"");
            return false;
        }
    }

    private static void DropOne()
    {
        Voice? last = null;
        foreach (var voice in s_voices)
        {
            if (voice.IsPlaying && !voice.Clip.IsLong && (last is null || voice.Clip.Length - voice.Time < last.Clip.Length - last.Time))
            {
                last = voice;
            }
        }
        last?.Stop();
    }
}
