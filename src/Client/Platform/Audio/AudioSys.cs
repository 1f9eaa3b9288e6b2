using System.Numerics;
using tarvo_resource;

namespace Client;

/// <summary>
/// Plays music and sounds by the names of the sound table. A clip that has no row there plays by its own name. Everything keeps the
/// player's switches for music, effects and vibration.
/// </summary>
public static class AudioSys
{
    private const float MusicFade = 1;

    private static readonly Dictionary<string, AudioGroup> s_groups = [];
    private static readonly List<AudioEvent> s_events = [];
    private static readonly AudioGroup s_music = Group(AudioConstants.MusicGroup);
    private static readonly AudioGroup s_effects = Group(AudioConstants.EffectGroup);
    private static Dictionary<string, ResAudioEvent>? s_rows;
    private static AudioEvent? s_playing;
    private static AudioEvent? s_kept;
    private static AudioEvent? s_unique;
    private static AudioEvent? s_movie;
    private static AudioEvent? s_steps;

    static AudioSys() => GameLoop.At(FrameStage.Animation, Update, 30);

    public static bool IsMusicMute { get; private set; } = Settings.GetInt("key_MusicMute") != 0;

    public static bool IsEffectMute { get; private set; } = Settings.GetInt("key_EffectMute") != 0;

    public static bool IsShockMute { get; private set; } = Settings.GetInt("key_ShockMute") != 0;

    /// <summary>The player's switch is off, or the voices of a voice room go before.</summary>
    public static bool m_isMusicMute => IsMusicMute || RTVoiceChatSys.IsInVoiceChatChannel;

    public static bool m_isEffectMute => IsEffectMute || RTVoiceChatSys.IsInVoiceChatChannel;

    /// <param name="sound">The sound event.</param>
    /// <param name="pos">Where it sounds; the origin stands for everywhere.</param>
    /// <param name="vol">1 as recorded.</param>
    /// <param name="cb">Runs when it has ended by itself.</param>
    public static void PlayEffect(string sound, Vector3 pos = default, float vol = 1, Action? cb = null)
    {
        if (!m_isEffectMute)
        {
            Play(s_effects, sound, pos, vol, cb);
        }
    }

    /// <summary>Plays the sound of a row of the interface's sound table.</summary>
    public static void PlayUIAudio(int id)
    {
        if (TableLoader.Instance.Find<ResUIAudio>(id) is { eventName.Length: > 0 } row)
        {
            PlayEffect(row.eventName);
        }
    }

    /// <summary>Fades from the current piece to another; nothing when that plays already.</summary>
    /// <param name="music">The sound event.</param>
    /// <param name="savePreMusic">Take up the current piece again when the new one stops.</param>
    public static void PlayMusic(string music, bool savePreMusic = false)
    {
        if (s_playing is { IsOver: false } && s_playing.Name == music)
        {
            return;
        }
        if (savePreMusic)
        {
            s_kept?.Stop();
            s_kept = s_playing;
            s_kept?.Pause(true);
        }
        else
        {
            s_playing?.Stop(MusicFade);
        }
        s_playing = Play(s_music, music, default, 1, null, loop: true);
        s_playing?.FadeIn(MusicFade);
    }

    public static void StopMusic()
    {
        s_playing?.Stop(MusicFade);
        (s_playing, s_kept) = (s_kept, null);
        s_playing?.Pause(false);
    }

    public static void PauseMusic() => s_playing?.Pause(true);

    public static void ResumeMusic() => s_playing?.Pause(false);

    /// <summary>Loudness of the current piece, 0 to 1.</summary>
    public static void SetCurrentMusicParamters(float parameters)
    {
        if (s_playing != null)
        {
            s_playing.Volume = Math.Clamp(parameters, 0, 1);
        }
    }

    /// <summary>Plays a sound of which there is only one: the last one stops.</summary>
    public static void PlayUniqueEffect(string sound)
    {
        if (!m_isEffectMute)
        {
            s_unique?.Stop();
            s_unique = Play(s_effects, sound, default, 1, null);
        }
    }

    public static void StopUniqueEffect() => s_unique?.Stop();

    /// <summary>The one voice of cut scenes.</summary>
    public static void PlayUniqueMoiveEffect(string sound)
    {
        s_movie?.Stop();
        s_movie = Play(s_effects, sound, default, 1, null);
    }

    /// <summary>A loop that goes with the hero: steps, or the hooves of his mount.</summary>
    /// <param name="sound">The sound event.</param>
    /// <param name="position">Where he is now.</param>
    /// <param name="isNeedReset">Begin anew, with another sound perhaps.</param>
    public static void PlayHeroMoveSound(string sound, Vector3 position, bool isNeedReset)
    {
        if (m_isEffectMute)
        {
            StopHeroMoveSound();
            return;
        }
        if (isNeedReset || s_steps is null or { IsOver: true })
        {
            s_steps?.Stop();
            s_steps = Play(s_effects, sound, position, 1, null, loop: true);
        }
        if (s_steps != null)
        {
            (s_steps.Position, s_steps.Pitch) = (position, 1);
        }
    }

    public static void StopHeroMoveSound() => s_steps?.Stop();

    public static void PauseAllSound() => Mute(true, true);

    public static void RecoveryAllSound() => Mute(m_isMusicMute, m_isEffectMute);

    public static void SetMusicMute(bool mute) => Switch("key_MusicMute", IsMusicMute = mute);

    public static void SetEffectMute(bool mute) => Switch("key_EffectMute", IsEffectMute = mute);

    public static void SetShock(bool mute) => Switch("key_ShockMute", IsShockMute = mute);

    public static void HandleShock() => SetShock(LocalSys.IsKRM);

    private static void Switch(string key, bool mute)
    {
        Settings.Set(key, mute ? 1 : 0);
        Settings.Save();
        RecoveryAllSound();
    }

    private static void Mute(bool music, bool effects) => (s_music.IsMute, s_effects.IsMute) = (music, effects);

    private static AudioGroup Group(string name)
    {
        var key = name.ToLowerInvariant();
        if (!s_groups.TryGetValue(key, out var group))
        {
            s_groups.Add(key, group = new(key));
        }
        return group;
    }

    private static AudioEvent? Play(AudioGroup group, string sound, Vector3 position, float volume, Action? ended, bool loop = false)
    {
        if (string.IsNullOrEmpty(sound) || group.Limit > 0 && group.Playing >= group.Limit)
        {
            return null;
        }
        AudioEvent playing = new(group, Row(sound, loop)) { Ended = ended, Volume = volume, Position = position == default ? null : position };
        s_events.Add(playing);
        group.Playing++;
        return playing;
    }

    private static ResAudioEvent Row(string sound, bool loop)
    {
        s_rows ??= LoadTables();
        if (!s_rows.TryGetValue(sound, out var row))
        {
            row = new() { @event = sound, loop = loop ? 1 : 0 };
            row.sound.Add(new() { path = sound, volume = 1 });
            s_rows.Add(sound, row);
        }
        return row;
    }

    private static Dictionary<string, ResAudioEvent> LoadTables()
    {
        foreach (var row in TableLoader.Instance.All<ResAudioSound>())
        {
            Group(row.group).Apply(row, name => s_groups.GetValueOrDefault(name.ToLowerInvariant()));
        }
        Dictionary<string, ResAudioEvent> rows = [];
        foreach (var row in TableLoader.Instance.All<ResAudioEvent>())
        {
            rows.TryAdd(row.@event, row);
        }
        return rows;
    }

    private static void Update()
    {
        foreach (var group in s_groups.Values)
        {
            group.TurnOthersDown();
        }
        foreach (var group in s_groups.Values)
        {
            group.Fade(Clock.RealDelta);
        }
        for (var i = 0; i < s_events.Count; i++)
        {
            s_events[i].Update(Clock.RealDelta);
            if (s_events[i].IsOver)
            {
                s_events[i].Group.Playing--;
                s_events.RemoveAt(i--);
            }
        }
    }
}
