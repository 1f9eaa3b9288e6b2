/*
 * Builds a merged controller out of the base's states and the replacement clips, and answers all
 * lookups from it. Changing Base or calling Replace only raises a version; the next read through
 * Merged sees that the version differs from the one last built and builds anew.
 */
namespace Engine;

/// <summary>A controller that plays another one's states, some of them with other clips. Without a base it has no states.</summary>
public sealed class OverrideController : AnimationController
{
    private readonly Dictionary<string, AnimationClip> _clips = [];
    private AnimationController _merged = new("", []);
    private AnimationController? _base;
    private int _seen = -1;
    private int _version;

    public OverrideController(AnimationController? from = null) : base(from?.Name ?? "", []) => Base = from;

    public AnimationController? Base
    {
        get => _base;
        set
        {
            // Being its own base would make Version call itself without end, so that counts as no
            // base.
            _base = value == this ? null : value;
            _version++;
        }
    }

    public override IReadOnlyList<AnimationState> States => Merged.States;

    public override IReadOnlyList<AnimationTransition> Transitions => Merged.Transitions;

    internal override AnimationRig Rig => Merged.Rig;

    /// <summary>
    /// The base's version is part of the sum, so that a change in the base also leads to a new
    /// merge.
    /// </summary>
    internal override int Version => _version + (_base?.Version ?? 0);

    private AnimationController Merged
    {
        get
        {
            if (_seen != Version)
            {
                _seen = Version;
                _merged = _base is null
                    ? new AnimationController(Name, [])
                    : new AnimationController(Name, [.. _base.States.Select(Replace)], _base.Transitions);
            }
            return _merged;
        }
    }

    /// <summary>Plays another clip wherever the base plays the clip of this name; none takes the replacement back.</summary>
    public void Replace(string clipName, AnimationClip? clip)
    {
        if (clip is null)
        {
            _clips.Remove(clipName);
        }
        else
        {
            _clips[clipName] = clip;
        }
        _version++;
    }

    public override AnimationState? State(string name) => Merged.State(name);

    public override AnimationState? State(int hash) => Merged.State(hash);

    /// <summary>
    /// Clips are matched by the name of the base's clip, not of the state, so one replacement can
    /// serve several states. Name and speed stay the state's own.
    /// </summary>
    private AnimationState Replace(AnimationState state) =>
        state.Clip is not null && _clips.TryGetValue(state.Clip.Name, out var clip)
            ? new AnimationState(state.Name, clip, state.Speed)
            : state;
}
