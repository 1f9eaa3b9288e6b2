namespace Engine;

/// <summary>One playing of a clip. It runs to its end by the clock also where there is no sound device.</summary>
public sealed class Voice
{
    /// <summary>The loudspeaker is behind the clock, and plays a sound to its end. Longer than this it only lags when it has died.</summary>
    private const float LongestLag = 0.5f;

    private ISoundChannel? _channel;
    private bool _hasBegun;

    internal Voice(SoundClip clip, bool loops, ISoundChannel? channel)
    {
        Clip = clip;
        Loops = loops;
        _channel = channel;
    }

    public SoundClip Clip { get; }

    public bool Loops { get; }

    /// <summary>0 to 1; can be above for a quiet recording.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Speed and height of the sound; 1 as recorded.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>How much place counts: 0 sounds the same everywhere, 1 comes from its place.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Where it sounds, unless it follows a node.</summary>
    public Vector3 Position { get; set; }

    /// <summary>The node that it moves with. It stays where the node was when that is destroyed.</summary>
    public Node? Follows { get; set; }

    /// <summary>Within this distance it is at full volume.</summary>
    public float NearDistance { get; set; } = 4;

    /// <summary>From this distance on it can't be heard.</summary>
    public float FarDistance { get; set; } = 40;

    /// <summary>Seconds played at normal pitch; starts anew in a loop.</summary>
    public float Time { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>False once it has ended or was stopped.</summary>
    public bool IsPlaying { get; private set; } = true;

    /// <summary>Runs when the sound reaches its end by itself.</summary>
    public Action? Ended { get; set; }

    public void Pause(bool paused = true)
    {
        if (IsPlaying && IsPaused != paused)
        {
            IsPaused = paused;
            _channel?.Pause(paused);
        }
    }

    public void Stop()
    {
        IsPlaying = false;
        _channel?.Close();
        _channel = null;
    }

    /// <summary>Goes on at another device, in a loop from its start; in silence where there is none.</summary>
    internal void Connect(ISoundChannel? channel)
    {
        _channel?.Close();
        (_channel, _hasBegun) = (channel, false);
    }

    /// <summary>Moves on and adjusts loudness and direction. False when it is over.</summary>
    internal bool Update(float seconds, Vector3 ear, Quaternion facing, float masterVolume)
    {
        if (!IsPlaying)
        {
            return false;
        }
        if (!IsPaused)
        {
            // The frame in which it was asked for is over when it begins.
            Time += _hasBegun ? seconds * Math.Max(Pitch, 0) : 0;
            _hasBegun = true;
            if (Loops && Clip.Length > 0)
            {
                Time %= Clip.Length;
            }
            else if (Time >= Clip.Length && (_channel?.IsSounding != true || Time > Clip.Length + LongestLag))
            {
                Stop();
                Ended?.Invoke();
                return false;
            }
        }
        if (Follows != null)
        {
            Position = Follows.Position;
        }
        (var loudness, var side) = Hear(Position - ear, facing);
        // The channel begins with this.
        if (_hasBegun)
        {
            _channel?.Adjust(Volume * masterVolume * loudness, Math.Max(Pitch, 0.01f), side);
        }
        return true;
    }

    /// <summary>Loudness of 0..1 and side, from -1 (left) to 1 (right), for something at this offset from the listener.</summary>
    internal (float Loudness, float Side) Hear(Vector3 offset, Quaternion facing)
    {
        var blend = Math.Clamp(SpatialBlend, 0, 1);
        if (blend == 0)
        {
            return (1, 0);
        }
        var distance = offset.Length();
        var reach = Math.Max(FarDistance - NearDistance, 0.01f);
        var near = 1 - Math.Clamp((distance - NearDistance) / reach, 0, 1);
        var side = distance < 0.001f ? 0 : Vector3.Transform(offset / distance, Quaternion.Conjugate(facing)).X;
        // What stands beside the listener is still heard by the far ear.
        return (1 + (near * near - 1) * blend, side * 0.7f * blend * Math.Clamp(distance / Math.Max(NearDistance, 0.01f), 0, 1));
    }
}
