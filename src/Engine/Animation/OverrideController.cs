namespace Engine;

/// <summary>A controller that plays another one's states, some of them with other clips. Without a base it has no states.</summary>
public sealed class OverrideController : AnimationController
{
    private readonly Dictionary<string, AnimationClip> m_clips = [];
    private AnimationController m_merged = new("", []);
    private AnimationController? m_base;
    private int m_seen = -1;
    private int m_version;

    public OverrideController(AnimationController? from = null) : base(from?.Name ?? "", []) => Base = from;

    public AnimationController? Base
    {
        get => m_base;
        set
        {
            m_base = value == this ? null : value;
            m_version++;
        }
    }

    public override IReadOnlyList<AnimationState> States => Merged.States;

    public override IReadOnlyList<AnimationTransition> Transitions => Merged.Transitions;

    internal override int Version => m_version + (m_base?.Version ?? 0);

    private AnimationController Merged
    {
        get
        {
            if (m_seen != Version)
            {
                m_seen = Version;
                m_merged = m_base is null
                    ? new AnimationController(Name, [])
                    : new AnimationController(Name, [.. m_base.States.Select(Replace)], m_base.Transitions);
            }
            return m_merged;
        }
    }

    /// <summary>Plays another clip wherever the base plays the clip of this name; none takes the replacement back.</summary>
    public void Replace(string clipName, AnimationClip? clip)
    {
        if (clip is null)
        {
            m_clips.Remove(clipName);
        }
        else
        {
            m_clips[clipName] = clip;
        }
        m_version++;
    }

    public override AnimationState? State(string name) => Merged.State(name);

    public override AnimationState? State(int hash) => Merged.State(hash);

    private AnimationState Replace(AnimationState state) =>
        state.Clip is not null && m_clips.TryGetValue(state.Clip.Name, out AnimationClip? clip)
            ? new AnimationState(state.Name, clip, state.Speed)
            : state;
}
