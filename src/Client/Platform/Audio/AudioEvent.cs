namespace Client;

/// <summary>One playing of a sound event: its clips with their delays, until the longest is over.</summary>
public sealed class AudioEvent
{
    private readonly List<(ResAudioEventClip Row, SoundClip Clip)> _clips = [];
    private readonly List<Voice> _voices = [];
    private readonly bool _loops;
    private int _started;
    private bool _hasBegun;
    private float _time;
    private float _length;
    private float _fade = 1;
    private float _fadePerSecond;

    public AudioEvent(AudioGroup group, ResAudioEvent row)
    {
        Group = group;
        Name = row.@event;
        _loops = row.loop == 1;
        switch (row.blendMode)
        {
            case 0:
                row.sound.ForEach(Add);
                break;
            case 1 when row.sound.Count > 0:
                Add(Draw(row.sound));
                break;
            case not (0 or 1):
                Log.Error("error: unknow audio blendMode, event id :" + row.ID);
                break;
        }
        _clips.Sort((a, b) => a.Row.startDelay.CompareTo(b.Row.startDelay));
    }

    public AudioGroup Group { get; }

    public string Name { get; }

    public Action? Ended { get; init; }

    public float Volume { get; set; } = 1;

    public float Pitch { get; set; } = 1;

    /// <summary>None for sounds that are the same everywhere.</summary>
    public Vector3? Position { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>It plays once, and nobody minds whether it is heard to its end.</summary>
    public bool IsPassing => !_loops && Ended == null;

    public bool IsEnding => IsOver || _fadePerSecond < 0;

    /// <summary>On the clock that neither stops nor slows down.</summary>
    public double AskedAt { get; } = Clock.RealTime;

    public void Pause(bool paused)
    {
        IsPaused = paused;
        _voices.ForEach(voice => voice.Pause(paused));
    }

    public bool IsPaused { get; private set; }

    /// <summary>One clip without delays loops without a gap.</summary>
    private bool IsSeamless => _loops && _clips is [var only] && _length == only.Clip.Length;

    public void FadeIn(float seconds) => (_fade, _fadePerSecond) = (0, 1 / seconds);

    /// <summary>Ends after a fade; at once without one. Nobody is told.</summary>
    public void Stop(float seconds = 0)
    {
        if (seconds > 0 && !IsPaused)
        {
            _fadePerSecond = -1 / seconds;
            return;
        }
        IsOver = true;
        _voices.ForEach(voice => voice.Stop());
    }

    public void Update(float seconds)
    {
        if (IsPaused || IsOver)
        {
            return;
        }
        // The frame in which it was asked for, perhaps a long one, is over when it begins.
        _time += _hasBegun ? seconds * Pitch : 0;
        _fade = Math.Clamp(_fade + (_hasBegun ? _fadePerSecond * seconds : 0), 0, 1);
        _hasBegun = true;
        for (; _started < _clips.Count && _clips[_started].Row.startDelay <= _time; _started++)
        {
            _voices.Add(Sounds.Play(_clips[_started].Clip, IsSeamless));
        }
        for (var i = 0; i < _voices.Count; i++)
        {
            _voices[i].Volume = _clips[i].Row.volume * Volume * Group.Gain * _fade;
            _voices[i].Pitch = Pitch;
            _voices[i].SpatialBlend = Position == null ? 0 : Group.SpatialBlend;
            _voices[i].Position = Position ?? default;
        }
        if (_fade == 0 && _fadePerSecond < 0)
        {
            Stop();
        }
        else if (_time >= _length && (!_loops || _length == 0))
        {
            // The loudspeaker is a little behind, and ends them when they were heard.
            IsOver = true;
            Ended?.Invoke();
        }
        else if (_time >= _length && !IsSeamless)
        {
            (_time, _started) = (0, 0);
            _voices.Clear();
        }
    }

    private static ResAudioEventClip Draw(List<ResAudioEventClip> clips)
    {
        var left = Dice.Shared.Range(0, Math.Max(clips.Sum(clip => Math.Max(clip.param, 0)), 1));
        return clips.Find(clip => (left -= Math.Max(clip.param, 0)) < 0) ?? clips[^1];
    }

    private void Add(ResAudioEventClip row)
    {
        if (row.path != "none" && AudioClipPool.Get(row.path) is { } clip)
        {
            _clips.Add((row, clip));
            _length = Math.Max(_length, row.startDelay + clip.Length + row.endDelay);
        }
        else
        {
            _length = Math.Max(_length, row.startDelay + row.endDelay);
        }
    }
}
