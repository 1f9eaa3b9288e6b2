/*
 * Sends its agent to each of Places in turn, round and round, and fades between walking and
 * idling. Places must be filled before the first rest ends.
 */
namespace Gallery.Land;

/// <summary>Walks from place to place by itself, with a rest in between.</summary>
internal sealed class Stroller : Component
{
    public Vector3[] Places = [];

    private int _next;
    private float _rest = 1;

    protected override void OnFrame()
    {
        var agent = Node.GetOrAdd<NavAgent>();
        var animator = Node.Get<Animator>();
        var state = agent.HasPath ? "walk" : "idle";
        if (animator?.Status.Is(state) == false)
        {
            animator.FadeSeconds(state, 0.2f);
        }
        // The rest runs down only while there is no path, because the second test is skipped
        // otherwise.
        if (agent.HasPath || (_rest -= Clock.Delta) > 0)
        {
            return;
        }
        _rest = 3;
        agent.Enabled = true;
        agent.SetDestination(Places[_next++ % Places.Length]);
    }
}
