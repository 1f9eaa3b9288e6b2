namespace Engine;

/// <summary>
/// Moves a scrolled panel softly to a place and the clip region against it, so that the visible window stays where it is. Off at rest.
/// </summary>
public sealed class SpringPanel : SpringMotion<SpringPanel>
{
    protected override void OnFrame()
    {
        var place = Spring.Lerp(Node.LocalPosition, Target, Strength, Clock.SeenDelta);
        var arrived = Vector3.DistanceSquared(place, Target) < 0.01f;
        ScrollView.Shift(Node, (arrived ? Target : place) - Node.LocalPosition);
        Node.Get<ScrollView>()?.ShowBars();
        if (arrived)
        {
            Arrive();
        }
    }
}
