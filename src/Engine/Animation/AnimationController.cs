namespace Engine;

/// <summary>Leaves a state by itself when a bool parameter has the wanted value; an empty state name stands for any state.</summary>
public readonly record struct AnimationTransition(string From, string To, string Parameter, bool Value, float FadeSeconds = 0.1f);

/// <summary>The states that an animator can play. Controllers are shared between the figures that use them.</summary>
public class AnimationController : EngineObject
{
    private readonly Dictionary<string, AnimationState> _byName = [];
    private readonly Dictionary<int, AnimationState> _byHash = [];

    /// <param name="name">The controller's name.</param>
    /// <param name="states">Its states; the first one plays when the animator starts.</param>
    /// <param name="transitions">Changes of state that follow bool parameters.</param>
    public AnimationController(string name, IReadOnlyList<AnimationState> states, IReadOnlyList<AnimationTransition>? transitions = null)
    {
        Name = name;
        OwnStates = states;
        OwnTransitions = transitions ?? [];
        foreach (var state in states)
        {
            _byName.TryAdd(state.Name, state);
            _byHash.TryAdd(state.Hash, state);
        }
    }

    public string Name { get; }

    public virtual IReadOnlyList<AnimationState> States => OwnStates;

    public virtual IReadOnlyList<AnimationTransition> Transitions => OwnTransitions;

    protected IReadOnlyList<AnimationState> OwnStates { get; }

    protected IReadOnlyList<AnimationTransition> OwnTransitions { get; }

    internal virtual AnimationRig Rig => field ??= new AnimationRig(OwnStates);

    /// <summary>Counts the changes of what the controller plays, so that animators notice one.</summary>
    internal virtual int Version => 0;

    public virtual AnimationState? State(string name) => _byName.GetValueOrDefault(name);

    public virtual AnimationState? State(int hash) => _byHash.GetValueOrDefault(hash);
}
