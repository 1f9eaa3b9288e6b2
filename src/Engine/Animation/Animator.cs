namespace Engine;

/// <summary>
/// Plays the states of a controller on the nodes below it. What it plays can be read in the next line after it was told to;
/// during a cross-fade that is already the new state. Asked for a state that does not exist, it goes on as before.
/// </summary>
public sealed partial class Animator : Component
{
    private static readonly List<Animator> s_running = [];

    /// <summary>The place of the animator whose turn it is. What it plays may switch others off, and none may be left out for that.</summary>
    private static int s_at;

    /// <summary>How fast it plays; at 0 the figure holds its pose.</summary>
    public float Speed = 1;

    public AnimatorCulling Culling = AnimatorCulling.Transforms;

    /// <summary>Lets clips move the figure itself, unless an <see cref="IRootMotion"/> on the same node objects.</summary>
    public bool RootMotion = true;

    [Stored] private AnimationController? _controller;
    private readonly Dictionary<string, bool> _switches = [];
    private int _version;
    private AnimationState? _state;
    private double _time;
    private bool _fresh;
    private bool _chosen;
    private float _fadeLength;
    private float _fadeTime;

    static Animator()
    {
        GameLoop.At(FrameStage.Animation, UpdateAll, 10);
        GameLoop.Resetting += s_running.Clear;
    }

    /// <summary>The states that it can play. A new controller begins with its first state; the same one again changes nothing.</summary>
    public AnimationController? Controller
    {
        get => _controller;
        set
        {
            if (!ReferenceEquals(_controller, value))
            {
                _controller = value;
                _version = value?.Version ?? 0;
                Unbind();
                Begin();
            }
        }
    }

    public AnimatorStatus Status
    {
        get
        {
            FollowController();
            return _state is null ? default : new(_state.Name, _state.Hash, _state.Length, _state.Loop, (float)_time);
        }
    }

    public bool HasState(string state) => _controller?.State(state) is not null;

    public bool HasState(int hash) => _controller?.State(hash) is not null;

    /// <summary>Switches to a state at once. False, and nothing changes, when there is no such state.</summary>
    /// <param name="state">The state's name.</param>
    /// <param name="start">Where to start, 0 to 1.</param>
    public bool Play(string state, float start = 0) => Enter(_controller?.State(state), start, 0);

    public bool Play(int hash, float start = 0) => Enter(_controller?.State(hash), start, 0);

    /// <summary>Goes over to a state during a part of that state's length.</summary>
    public bool Fade(string state, float part, float start = 0)
    {
        var next = _controller?.State(state);
        return Enter(next, start, part * (next?.Length ?? 0));
    }

    /// <summary>Goes over to a state during some seconds.</summary>
    public bool FadeSeconds(string state, float seconds, float start = 0) => Enter(_controller?.State(state), start, seconds);

    /// <summary>Sets a parameter that the controller's transitions wait for.</summary>
    public void SetBool(string name, bool value) => _switches[name] = value;

    public bool GetBool(string name) => _switches.GetValueOrDefault(name);

    /// <summary>Plays on by some seconds and poses the figure before the call returns.</summary>
    public void Evaluate(float seconds = 0)
    {
        if (IsRunning)
        {
            FollowController();
            Advance(seconds);
            Pose();
        }
    }

    protected override void OnEnabled()
    {
        s_running.Add(this);
        if (!_chosen)
        {
            Begin();
        }
    }

    protected override void OnDisabled()
    {
        var place = s_running.IndexOf(this);
        if (place >= 0)
        {
            s_running.RemoveAt(place);
            s_at -= place <= s_at ? 1 : 0;
        }
        _chosen = false;
    }

    private static void UpdateAll()
    {
        for (s_at = 0; s_at < s_running.Count; s_at++)
        {
            var animator = s_running[s_at];
            try
            {
                animator.Update();
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"the animation of \"{animator.Node}\"");
            }
        }
    }

    private void Update()
    {
        var seen = Culling == AnimatorCulling.Always || IsSeen();
        if (!seen && Culling == AnimatorCulling.Completely)
        {
            return;
        }
        FollowController();
        Advance(Clock.Delta);
        if (seen && IsRunning)
        {
            Pose();
        }
    }

    private void Begin()
    {
        _state = null;
        _time = 0;
        _fadeLength = 0;
        _fresh = true;
        if (_controller?.States is { Count: > 0 } states)
        {
            _state = states[0];
        }
    }

    /// <summary>Notices that an override controller has other clips or another base: the state stays, if it still exists.</summary>
    private void FollowController()
    {
        if (_controller is null || _controller.Version == _version)
        {
            return;
        }
        _version = _controller.Version;
        Unbind();
        if (_state is not null && _controller.State(_state.Name) is { } same)
        {
            _state = same;
        }
        else
        {
            Begin();
        }
    }

    private bool Enter(AnimationState? state, float start, float fade)
    {
        if (state is null || IsDestroyed)
        {
            return false;
        }
        FollowController();
        KeepPose(fade);
        _state = state;
        _time = float.IsFinite(start) ? start : 0;
        _fresh = true;
        _chosen |= !IsRunning;
        return true;
    }

    private void Advance(float seconds)
    {
        if (_state is null)
        {
            return;
        }
        var state = _state;
        var step = seconds * Speed;
        _fadeTime += MathF.Abs(step);
        var before = _time;
        _time = state.Length > 0 ? before + (step * MathF.Sign(state.Speed) / state.Length) : Math.Max(before, step == 0 ? 0 : 1);
        if (state.Clip is { } clip)
        {
            if (RootMotion && clip.RootMotion is not null && step != 0)
            {
                MoveFigure(clip, before, _time);
            }
            if (clip.Events.Length > 0 && step > 0)
            {
                CallEvents(clip, before, _time);
            }
        }
        _fresh &= step == 0;
        if (_controller is not null && ReferenceEquals(_state, state))
        {
            FollowSwitches(_controller);
        }
    }

    private void FollowSwitches(AnimationController controller)
    {
        var transitions = controller.Transitions;
        for (var i = 0; i < transitions.Count; i++)
        {
            var t = transitions[i];
            if ((t.From.Length == 0 || t.From == _state!.Name) && t.To != _state!.Name && GetBool(t.Parameter) == t.Value)
            {
                FadeSeconds(t.To, t.FadeSeconds);
                return;
            }
        }
    }

    private void CallEvents(AnimationClip clip, double from, double to)
    {
        var state = _state;
        var last = clip.Loop ? Math.Floor(to) : 0;
        for (var round = clip.Loop ? Math.Floor(from) : 0; round <= last; round++)
        {
            foreach (var call in clip.Events)
            {
                var at = round + (clip.Length > 0 ? Math.Clamp(call.Time / clip.Length, 0, 1) : 0);
                if ((at > from || (_fresh && at == from)) && at <= to)
                {
                    Node.Send(call.Method, call.Text.Length > 0 ? call.Text : call.Number != 0 ? call.Number : null);
                    if (!ReferenceEquals(_state, state) || IsDestroyed)
                    {
                        return;
                    }
                }
            }
        }
    }

    private void MoveFigure(AnimationClip clip, double from, double to)
    {
        var now = clip.SampleRoot(Part(clip, from));
        var way = Vector3.Zero;
        var turn = Quaternion.Identity;
        var round = Math.Floor(from);
        while (clip.Loop && Math.Floor(to) > round)
        {
            Add(now, clip.SampleRoot(1), ref way, ref turn);
            now = clip.SampleRoot(0);
            round++;
        }
        Add(now, clip.SampleRoot(Part(clip, to)), ref way, ref turn);
        if (way == Vector3.Zero && turn.IsIdentity)
        {
            return;
        }
        way = Node.DirectionToWorld(way);
        var components = Node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IRootMotion judge && components[i].IsRunning && !judge.AllowMove(this, way, turn))
            {
                return;
            }
        }
        if (Node.Get<CharacterController>() is { IsRunning: true } body)
        {
            body.Move(way);
        }
        else
        {
            Node.Position += way;
        }
        Node.Rotation = Quaternion.Normalize(Node.Rotation * turn);

        static void Add(in BonePose a, in BonePose b, ref Vector3 way, ref Quaternion turn)
        {
            var back = Quaternion.Conjugate(a.Rotation);
            way += Vector3.Transform(Vector3.Transform(b.Position - a.Position, back), turn);
            turn = Quaternion.Normalize(turn * (back * b.Rotation));
        }
    }

    /// <summary>The place in a clip, 0 to 1, for a time that may have run round several times.</summary>
    private static float Part(AnimationClip clip, double time) =>
        (float)(clip.Loop ? time - Math.Floor(time) : Math.Clamp(time, 0, 1));
}
