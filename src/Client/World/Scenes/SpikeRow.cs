namespace Client;

/// <summary>The stakes of a door: they sink into the ground while their animator's flag "Shut" is set, and shoot up when it is cleared.</summary>
public sealed class SpikeRow : Component
{
    private const float Depth = 4, SinkingSpeed = 4, RisingSpeed = 16;

    protected override void OnFrame()
    {
        var isDown = Node.Get<Animator>()?.GetBool(SceneDoor.Shut) == true;
        var height = Geometry.MoveTowards(Node.LocalPosition.Y, isDown ? -Depth : 0, (isDown ? SinkingSpeed : RisingSpeed) * Clock.Delta);
        if (height != Node.LocalPosition.Y)
        {
            Node.LocalPosition = Node.LocalPosition with { Y = height };
        }
    }
}
