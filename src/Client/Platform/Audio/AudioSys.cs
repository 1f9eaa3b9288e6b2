namespace Client;

/// <summary>
/// Plays music and sounds by the names of the sound table. A clip that has no row there plays by its own name. Everything keeps the
/// player's switches for music, effects and vibration.
/// </summary>
[RegisterSystem(typeof(AudioSys), isInitNeed: true)]
public sealed partial class AudioSys : TCoreSystem<AudioSys>, IInitializeable, IUpdateable
{
    private const float MusicFade = 1;

    /// <summary>Long enough that nothing clicks, or seems to break off.</summary>
    private const float EffectFade = 0.3f;

    private readonly Dictionary<string, AudioGroup> _groups = [];
    private readonly List<AudioEvent> _events = [];
    private readonly AudioGroup _music;
    private readonly AudioGroup _effects;
    private readonly AudioGroup _ambience;
    private readonly AudioGroup _voices;
    private Dictionary<string, ResAudioEvent>? _rows;
    private AudioEvent? _playing;
    private AudioEvent? _kept;
    private AudioEvent? _unique;
    private AudioEvent? _movie;
    private AudioEvent? _steps;
    private bool _isSilent;

    public AudioSys()
    {
        _music = Group(AudioConstants.MusicGroup);
        _effects = Group(AudioConstants.EffectGroup);
        _ambience = Group(AudioConstants.AmbienceGroup);
        _voices = Group(AudioConstants.VoiceGroup);
        BaseUI.SetOnClickCallback(_ => PlayUIAudio(AudioConstants.Click));
    }

    public bool IsMusicMute { get; private set; } = Settings.GetInt("key_MusicMute") != 0;

    public bool IsEffectMute { get; private set; } = Settings.GetInt("key_EffectMute") != 0;

    public bool IsShockMute { get; private set; } = Settings.GetInt("key_ShockMute") != 0;

    /// <summary>The player's switch is off, or the voices of a voice room go before.</summary>
    public bool m_isMusicMute => IsMusicMute || RTVoiceChatSys.Instance?.IsInVoiceChatChannel == true;

    public bool m_isEffectMute => IsEffectMute || RTVoiceChatSys.Instance?.IsInVoiceChatChannel == true;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.ChangeScene, OnChangeScene);
    }

    /// <param name="sound">The sound event.</param>
    /// <param name="pos">Where it sounds; the origin stands for everywhere.</param>
    /// <param name="vol">1 as recorded.</param>
    /// <param name="cb">Runs when it has ended by itself.</param>
    public void PlayEffect(string sound, Vector3 pos = default, float vol = 1, Action? cb = null)
    {
        if (!m_isEffectMute)
        {
            Play(_effects, sound, pos, vol, cb);
        }
    }

    /// <summary>Begins what goes on and on at a place. Whoever asked ends it. While the player wants no effects, it is silent.</summary>
    public AudioEvent? PlayAmbience(string sound, Vector3 position) => Play(_ambience, sound, position, 1, null, loop: true);

    /// <summary>Plays the sound of a row of the interface's sound table.</summary>
    public void PlayUIAudio(int id)
    {
        if (TableLoader.Instance.Find<ResUIAudio>(id) is { eventName.Length: > 0 } row)
        {
            PlayEffect(row.eventName);
        }
    }

    /// <summary>Fades from the current piece to another; nothing when that plays already. A piece that was kept goes on where it was.</summary>
    /// <param name="music">The sound event.</param>
    /// <param name="savePreMusic">Take up the current piece again when the new one stops.</param>
    public void PlayMusic(string music, bool savePreMusic = false)
    {
        if (_playing is { IsOver: false } && _playing.Name == music)
        {
            return;
        }
        if (_kept?.Name == music)
        {
            StopMusic();
            return;
        }
        if (savePreMusic)
        {
            _kept?.Stop();
            _kept = _playing;
            _kept?.Pause(true);
        }
        else
        {
            _playing?.Stop(MusicFade);
        }
        _playing = Play(_music, music, default, 1, null, loop: true);
        _playing?.FadeIn(MusicFade);
    }

    public void StopMusic()
    {
        _playing?.Stop(MusicFade);
        (_playing, _kept) = (_kept, null);
        _playing?.Pause(false);
    }

    public void PauseMusic() => _playing?.Pause(true);

    public void ResumeMusic() => _playing?.Pause(false);

    /// <summary>Loudness of the current piece, 0 to 1.</summary>
    public void SetCurrentMusicParamters(float parameters)
    {
        if (_playing != null)
        {
            _playing.Volume = Math.Clamp(parameters, 0, 1);
        }
    }

    /// <summary>Plays a sound of which there is only one: the last one stops.</summary>
    public void PlayUniqueEffect(string sound)
    {
        if (!m_isEffectMute)
        {
            _unique?.Stop();
            _unique = Play(_effects, sound, default, 1, null);
        }
    }

    public void StopUniqueEffect() => _unique?.Stop(EffectFade);

    /// <summary>The one voice of cut scenes.</summary>
    public void PlayUniqueMoiveEffect(string sound)
    {
        _movie?.Stop();
        _movie = Play(_voices, sound, default, 1, null);
    }

    /// <summary>A loop that goes with the hero: steps, or the hooves of his mount.</summary>
    /// <param name="player">The hero; anyone else ends the sound.</param>
    /// <param name="isNeedReset">Begin anew, with another sound perhaps.</param>
    public void PlayHeroMoveSound(SceneActor player, bool isNeedReset)
    {
        if (m_isEffectMute || !player.m_IsHero)
        {
            StopHeroMoveSound();
            return;
        }
        var position = player.viewComponent.position;
        if (isNeedReset || _steps is null or { IsOver: true })
        {
            var sound = player.GetActorComponent<ActorMountComponent>() is { IsRide: true, m_curMountInfo.soundRun: { Length: > 0 } gallop } ? gallop
                : player.attributeComponent.sex == Sex.Male ? "SFX/run" : "SFX/run_light";
            _steps?.Stop();
            _steps = Play(_effects, sound, position, 1, null, loop: true);
        }
        if (_steps != null)
        {
            (_steps.Position, _steps.Pitch) = (position, 1);
        }
    }

    public void StopHeroMoveSound() => _steps?.Stop();

    /// <summary>Silence, whatever the switches say, until <see cref="RecoveryAllSound"/>.</summary>
    public void PauseAllSound() => _isSilent = true;

    public void RecoveryAllSound() => _isSilent = false;

    public void SetMusicMute(bool mute) => Switch("key_MusicMute", IsMusicMute = mute);

    public void SetEffectMute(bool mute) => Switch("key_EffectMute", IsEffectMute = mute);

    public void SetShock(bool mute) => Switch("key_ShockMute", IsShockMute = mute);

    public void HandleShock() => SetShock(LocalSys.Instance.IsKRM);

    /// <summary>The way into a level is silent; its own music begins there.</summary>
    private void OnChangeScene()
    {
        if (LoadingState.IsNeedStopBg)
        {
            _kept?.Stop();
            _kept = null;
            StopMusic();
        }
    }

    private void Switch(string key, bool mute)
    {
        Settings.Set(key, mute ? 1 : 0);
        Settings.Save();
        RecoveryAllSound();
    }

    private AudioGroup Group(string name)
    {
        var key = name.ToLowerInvariant();
        if (!_groups.TryGetValue(key, out var group))
        {
            _groups.Add(key, group = new(key));
        }
        return group;
    }

    private AudioEvent? Play(AudioGroup group, string sound, Vector3 position, float volume, Action? ended, bool loop = false)
    {
        if (string.IsNullOrEmpty(sound))
        {
            return null;
        }
        // Music gives way to it.
        group = group == _effects && sound.StartsWith(AudioConstants.Speech, StringComparison.Ordinal) ? _voices : group;
        AudioEvent playing = new(group, Row(sound, loop)) { Ended = ended, Volume = volume, Position = position == default ? null : position };
        if (!IsHeard(playing))
        {
            return null;
        }
        _events.Add(playing);
        group.Playing++;
        return playing;
    }

    private ResAudioEvent Row(string sound, bool loop)
    {
        _rows ??= LoadTables();
        if (!_rows.TryGetValue(sound, out var row))
        {
            row = new() { @event = sound, loop = loop ? 1 : 0 };
            row.sound.Add(new() { path = sound, volume = 1 });
            _rows.Add(sound, row);
        }
        return row;
    }

    private Dictionary<string, ResAudioEvent> LoadTables()
    {
        foreach (var row in TableLoader.Instance.All<ResAudioSound>())
        {
            Group(row.group).Apply(row, name => _groups.GetValueOrDefault(name.ToLowerInvariant()));
        }
        Dictionary<string, ResAudioEvent> rows = [];
        foreach (var row in TableLoader.Instance.All<ResAudioEvent>())
        {
            rows.TryAdd(row.@event, row);
        }
        return rows;
    }

    public void Update()
    {
        _music.IsMute = _isSilent || m_isMusicMute;
        _effects.IsMute = _voices.IsMute = _ambience.IsMute = _isSilent || m_isEffectMute;
        foreach (var group in _groups.Values)
        {
            group.TurnOthersDown();
        }
        foreach (var group in _groups.Values)
        {
            group.Fade(Clock.RealDelta);
        }
        for (var i = 0; i < _events.Count; i++)
        {
            _events[i].Update(Clock.RealDelta);
            if (_events[i].IsOver)
            {
                _events[i].Group.Playing--;
                _events.RemoveAt(i--);
            }
        }
    }
}
