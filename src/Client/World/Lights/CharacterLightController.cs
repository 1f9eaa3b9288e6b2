namespace Client;

/// <summary>Lights that follow a figure and shine on it alone: a warm one from the front, a cool one that draws its edge.</summary>
[Pending]
public sealed class CharacterLightController : Component
{
    private Node? _lights;

    public void SetTarget(Node? target)
    {
        if (target == null)
        {
            _lights?.SetActive(false);
            return;
        }
        if (EngineObject.IsGone(_lights))
        {
            _lights = new("character_lights", Node);
            Add("front", new(-2.2f, 3, -2.6f), new(1, 0.9f, 0.74f), 0.75f);
            Add("edge", new(2.4f, 2.6f, 2.2f), new(0.72f, 0.86f, 1), 1.1f);
        }
        _lights!.SetActive(true);
        _lights.Position = target.Position;
    }

    private void Add(string name, System.Numerics.Vector3 place, Color color, float strength)
    {
        var light = new Node(name, _lights) { LocalPosition = place }.Add<Light>();
        (light.Kind, light.Color, light.Intensity, light.Range, light.LayerMask) = (LightKind.Point, color, strength, 7, 1 << LayerConstants.Player);
    }
}
