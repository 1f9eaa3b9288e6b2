namespace Engine.Drawing;

/// <summary>The lights that fall on one layer, as shaders want them: places counted from the camera.</summary>
internal sealed class Lighting
{
    private const int MostLamps = 4;

    /// <summary>With the usual ambient light, a sun of strength 1 shows surfaces in just the colours that they were painted in.</summary>
    private const float SunShare = 0.72f;

    private readonly Vector4[] _places = new Vector4[MostLamps];
    private readonly Vector4[] _colors = new Vector4[MostLamps];
    private readonly float[] _nearness = new float[MostLamps];
    private int _lampCount;

    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection { get; private set; }

    public Vector3 SunColor { get; private set; }

    public bool SunCastsShadow { get; private set; }

    /// <summary>The lights that count, a bit each; layers with the same answer share their settings.</summary>
    public static uint Choose(int layer)
    {
        uint chosen = 0;
        for (var i = 0; i < Math.Min(Light.Running.Count, 32); i++)
        {
            chosen |= (Light.Running[i].LayerMask & 1 << layer) != 0 ? 1u << i : 0;
        }
        return chosen;
    }

    public void Gather(uint chosen, Camera camera, Double3 eye)
    {
        // Where nobody has placed a light, things are lit from above the viewer's left shoulder.
        SunDirection = Vector3.Normalize(Vector3.Transform(new Vector3(-0.45f, 0.75f, -0.6f), camera.Node.Rotation));
        SunColor = new(0.75f, 0.71f, 0.64f);
        SunCastsShadow = false;
        Array.Clear(_places);
        Array.Clear(_colors);
        Array.Clear(_nearness);
        _lampCount = 0;
        var hasSun = false;
        for (var i = 0; i < Math.Min(Light.Running.Count, 32); i++)
        {
            var light = Light.Running[i];
            if ((chosen & 1u << i) == 0)
            {
                continue;
            }
            var color = new Vector3(light.Color.R, light.Color.G, light.Color.B) * light.Intensity;
            if (light.Kind != LightKind.Sun)
            {
                AddLamp(light, color, eye);
            }
            else if (!hasSun)
            {
                hasSun = true;
                SunDirection = -light.Node.Forward;
                SunColor = color;
                SunCastsShadow = light.CastsShadows;
            }
        }
    }

    public void Describe(ShaderProgram program, Surroundings around)
    {
        var at = program.Locations;
        var strength = GlobalOr("_LightStrength", Vector4.One).X;
        var tint = GlobalOr("_AmbientColor", Vector4.One) * strength;
        Vector3 ambient = new(around.Ambient.R * tint.X, around.Ambient.G * tint.Y, around.Ambient.B * tint.Z);
        program.Set(at.SunDirection, SunDirection);
        program.Set(at.SunColor, SunColor * (strength * SunShare));
        program.Set(at.AmbientSky, ambient * 1.08f);
        program.Set(at.AmbientGround, ambient * new Vector3(0.74f, 0.68f, 0.62f));
        program.Set(at.PointPlaces, _places);
        program.Set(at.PointColors, _colors);
        program.Set(at.PointCount, _lampCount);
    }

    private static Vector4 GlobalOr(string name, Vector4 otherwise) =>
        Material.Global.Values.TryGetValue(name, out var value) ? value.Numbers : otherwise;

    /// <summary>The nearest ones win; a spot light counts as a lamp that hangs a little ahead.</summary>
    private void AddLamp(Light light, Vector3 color, Double3 eye)
    {
        var place = light.Node.Origin - eye;
        if (light.Kind == LightKind.Spot)
        {
            place += light.Node.Forward * (light.Range * 0.3f);
        }
        var nearness = 1 / (1 + place.LengthSquared());
        var slot = _lampCount < MostLamps ? _lampCount++ : 0;
        for (var i = 0; i < MostLamps; i++)
        {
            slot = _nearness[i] < _nearness[slot] ? i : slot;
        }
        if (nearness > _nearness[slot])
        {
            _nearness[slot] = nearness;
            _places[slot] = new(place, 1 / Math.Max(light.Range, 0.01f));
            _colors[slot] = new(color, 0);
        }
    }
}
