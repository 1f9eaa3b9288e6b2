namespace Client;

/// <summary>Sounds that share loudness, a limit and a mute switch.</summary>
public sealed class AudioGroup(string name)
{
    private readonly List<(AudioGroup Group, float Gain, float Seconds)> _turnsDown = [];
    private float _duck = 1;
    private float _duckTo = 1;
    private float _duckSeconds;

    public string Name { get; } = name;

    public bool IsMute { get; set; }

    /// <summary>How much the place of a sound counts.</summary>
    public float SpatialBlend { get; private set; }

    /// <summary>Sounds at once; 0 has no limit.</summary>
    public int Limit { get; private set; }

    public int Playing { get; set; }

    public bool HasRoom => Limit == 0 || Playing < Limit;

    /// <summary>Loudness of everything in it now.</summary>
    public float Gain => IsMute ? 0 : OwnGain * _duck;

    private float OwnGain { get; set; } = 1;

    /// <summary>On the scale of the tables 1000 is 0 dB and 12.5 steps are one.</summary>
    public static float GainOf(int volume) => MathF.Pow(10, Math.Clamp((volume - 1000) * 0.08f, -80, 20) / 20);

    public void Apply(ResAudioSound row, Func<string, AudioGroup?> find)
    {
        SpatialBlend = row.spatialBlend;
        Limit = row.limitNum;
        OwnGain = GainOf(row.volume);
        _turnsDown.Clear();
        foreach (var weak in row.weak)
        {
            if (find(weak.group) is { } group && group != this)
            {
                _turnsDown.Add((group, GainOf(weak.volume), weak.fade / 1000f));
            }
        }
    }

    /// <summary>Turns others down while anything plays here.</summary>
    public void TurnOthersDown()
    {
        if (Playing > 0 && !IsMute)
        {
            foreach (var (group, gain, seconds) in _turnsDown)
            {
                if (gain / group.OwnGain is var share && share < group._duckTo)
                {
                    (group._duckTo, group._duckSeconds) = (share, seconds);
                }
            }
        }
    }

    /// <summary>Moves towards the loudness that others leave it, which they must ask for anew in each frame.</summary>
    public void Fade(float seconds)
    {
        _duck = _duckSeconds <= 0 ? _duckTo : Geometry.MoveTowards(_duck, _duckTo, seconds / _duckSeconds);
        _duckTo = 1;
    }
}
