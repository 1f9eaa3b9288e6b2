namespace Engine;

/// <summary>
/// Changes something of its node over time, forwards or backwards, also on nodes of a 3D scene. It runs while it is enabled, waits
/// while its node is hidden, and switches itself off at its end.
/// </summary>
public abstract class Tween : Component
{
    private static readonly List<Tween> s_running = [];

    public TweenStyle Style;

    public Easing Easing;

    /// <summary>Turns the share of the time, 0 to 1, into the share of the way. None is a straight line.</summary>
    public KeyCurve? Curve;

    /// <summary>Seconds from one end to the other.</summary>
    public float Duration = 1;

    /// <summary>Seconds to wait before it moves.</summary>
    public float Delay;

    /// <summary>Lets callers play some tweens of a node and not the others.</summary>
    public int Group;

    /// <summary>Runs in real time. Without it, slow motion slows the tween too.</summary>
    public bool IgnoreTimeScale = true;

    /// <summary>Starts anew each time its node shows, for effects.</summary>
    public bool RestartsWhenShown;

    /// <summary>The way it goes, or went last; <see cref="Play"/> sets it too.</summary>
    public bool IsForward = true;

    [Stored] private float _progress;
    private List<(Action Handler, bool Once)>? _finished;
    private float _waited;
    private int _begunIn;
    private bool _isListed;

    static Tween()
    {
        GameLoop.At(FrameStage.Animation, StepAll);
        GameLoop.Resetting += s_running.Clear;
    }

    /// <summary>Where it stands in time: 0 at the start, 1 at the end. Set to the end of its way, it finishes on its next step.</summary>
    public float Progress
    {
        get => _progress;
        set => _progress = Math.Clamp(value, 0, 1);
    }

    /// <summary>Plays on from where it stands.</summary>
    public void Play(bool forward = true)
    {
        IsForward = forward;
        if (!Enabled)
        {
            _waited = 0;
        }
        _begunIn = Clock.Frame;
        Enabled = true;
    }

    /// <summary>Goes to the start of its current way, 0 forwards and 1 backwards, and shows that at once.</summary>
    public void ResetToStart()
    {
        _waited = 0;
        _progress = IsForward ? 0 : 1;
        Show();
    }

    /// <summary>Runs the whole way in the given direction.</summary>
    public void Restart(bool forward = true)
    {
        IsForward = forward;
        ResetToStart();
        Play(forward);
    }

    /// <summary>Shows the state that belongs to a share of the time.</summary>
    public void Show(float time)
    {
        var share = Ease(Easing, Math.Clamp(time, 0, 1));
        Apply(Curve?.Evaluate(share) ?? share);
    }

    /// <summary>Called when it arrives at either end.</summary>
    /// <param name="handler">What to call.</param>
    /// <param name="once">Forget it after the first time.</param>
    public void AddFinished(Action handler, bool once = false) => (_finished ??= []).Add((handler, once));

    public void ClearFinished() => _finished?.Clear();

    /// <summary>Takes over all settings of another tween, its ends too when it is of the same kind; neither handlers nor progress.</summary>
    public virtual void CopySettings(Tween from)
    {
        Style = from.Style;
        Easing = from.Easing;
        Curve = from.Curve;
        Duration = from.Duration;
        Delay = from.Delay;
        Group = from.Group;
        IgnoreTimeScale = from.IgnoreTimeScale;
    }

    /// <summary>Makes the present state of the node the start.</summary>
    public abstract void StartFromHere();

    /// <summary>Finds or adds a tween of this kind, from the present state of the node, and prepares it to run once.</summary>
    public static T On<T>(Node node, float duration) where T : Tween, new()
    {
        var tween = node.GetOrAdd<T>();
        tween.Enabled = false;
        tween.Duration = duration;
        tween.Style = TweenStyle.Once;
        tween.IsForward = true;
        tween._progress = 0;
        tween.StartFromHere();
        return tween;
    }

    /// <summary>Shows a share of the way; curves may ask for less than 0 or more than 1.</summary>
    protected abstract void Apply(float share);

    protected override void OnEnabled()
    {
        if (!_isListed)
        {
            _isListed = true;
            s_running.Add(this);
        }
        if (RestartsWhenShown)
        {
            ResetToStart();
        }
        _begunIn = Clock.Frame;
    }

    private static void StepAll()
    {
        var count = s_running.Count;
        var anyLeft = false;
        for (var i = 0; i < count; i++)
        {
            var tween = s_running[i];
            if (tween.IsRunning)
            {
                try
                {
                    tween.Step();
                }
                catch (Exception fault)
                {
                    Log.Exception(fault, $"{tween.GetType().Name} on \"{tween.Node}\"");
                }
            }
            anyLeft |= !tween.IsRunning;
        }
        if (anyLeft)
        {
            s_running.RemoveAll(Leaves);
        }
    }

    private static bool Leaves(Tween tween)
    {
        tween._isListed = tween.IsRunning;
        return !tween._isListed;
    }

    private void Step()
    {
        // The time of this frame passed before the tween was started in it.
        var seconds = _begunIn == Clock.Frame ? 0 : IgnoreTimeScale ? Clock.SeenDelta : Clock.Delta;
        if (_waited < Delay)
        {
            _waited += seconds;
            if (_waited < Delay)
            {
                return;
            }
            seconds = _waited - Delay;
        }
        var way = Duration > 0 ? seconds / Duration : 1;
        _progress += IsForward ? way : -way;
        if (Style == TweenStyle.Loop)
        {
            _progress -= MathF.Floor(_progress);
        }
        else if (Style == TweenStyle.PingPong)
        {
            Bounce();
        }
        else if (IsForward ? _progress >= 1 : _progress <= 0)
        {
            Arrive();
            return;
        }
        Show();
    }

    private void Bounce()
    {
        var turn = IsForward ? _progress : 2 - _progress;
        turn -= 2 * MathF.Floor(turn / 2);
        IsForward = turn <= 1;
        _progress = IsForward ? turn : 2 - turn;
    }

    private void Arrive()
    {
        _progress = IsForward ? 1 : 0;
        Show();
        Enabled = false;
        if (_finished is not { Count: > 0 })
        {
            return;
        }
        // Handlers may add others, clear them, or play the tween again.
        (Action Handler, bool Once)[] handlers = [.. _finished];
        _finished.RemoveAll(static entry => entry.Once);
        foreach ((var handler, _) in handlers)
        {
            GameLoop.Guarded(handler, $"the end of {GetType().Name} on \"{Node}\"");
        }
    }

    private void Show() => Show(_progress);

    private static float Ease(Easing easing, float t) => easing switch
    {
        Easing.In => 1 - MathF.Cos(t * MathF.PI / 2),
        Easing.Out => MathF.Sin(t * MathF.PI / 2),
        Easing.InOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Easing.BounceIn => 1 - BounceOut(1 - t),
        Easing.BounceOut => BounceOut(t),
        Easing.Overshoot => 1 + 2.7f * MathF.Pow(t - 1, 3) + 1.7f * MathF.Pow(t - 1, 2),
        _ => t,
    };

    /// <summary>Four hops, each lower than the one before.</summary>
    private static float BounceOut(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
