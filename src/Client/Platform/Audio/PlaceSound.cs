namespace Client;

/// <summary>What a place sounds like: a market, a river, birds. It is heard within its reach and fades as one walks away.</summary>
public sealed class PlaceSound : Component
{
    private const float ListenEvery = 0.25f;
    private const float FadeSeconds = 1;

    /// <summary>A sound event; it goes round for as long as anybody hears it.</summary>
    public string Sound = "";

    /// <summary>Metres.</summary>
    public float Reach = 30;

    public float Volume = 1;

    private AudioEvent? _playing;
    private float _untilListen;

    protected override void OnFrame()
    {
        _untilListen -= Clock.RealDelta;
        if (_untilListen > 0)
        {
            return;
        }
        _untilListen = ListenEvery;
        var near = Camera.Main is { } ear ? 1 - (Vector3.Distance(ear.Node.Position, Node.Position) / Reach) : 0;
        if (near <= 0)
        {
            OnDisabled();
            return;
        }
        if (_playing is null or { IsOver: true })
        {
            _playing = AudioSys.Instance?.PlayAmbience(Sound, Node.Position);
            _playing?.FadeIn(FadeSeconds);
        }
        if (_playing != null)
        {
            _playing.Volume = Volume * MathF.Sqrt(near);
        }
    }

    protected override void OnDisabled()
    {
        _playing?.Stop(FadeSeconds);
        _playing = null;
    }
}
