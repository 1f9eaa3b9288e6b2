namespace ContentBuilder;

/// <summary>
/// Every map gets the hero's shadow, light on its water and, unless its air says "rays=no", the sun's rays and flare. Further lines:
/// <code>
/// mist 0 30 200 16 d8e4e6 8 90          an area (middle, width, depth) with a fog of its own: colour, where it begins and ends
/// shade -60 110 80 70 9fc0e0            an area whose light from everywhere has this tint
/// flow -44 33 90 12 3                   foam that drifts on the water: middle, turn, length, width
/// blob 0 0 0.5                          the soft dark spot below a figure that brings none: middle and radius
/// lamp 2 3 -2 ffe6bd 0.75 7             a lamp that shines on heroes only: x, height, z, colour, strength, reach
/// herolight Player_pos ffe6bd 0.1 25 200    the light that a hero below that node takes along: colour, strength, pitch, yaw
/// </code>
/// </summary>
internal sealed partial class MapRecipe
{
    /// <summary>Degrees above the horizon at which the sun is seen: where its light really comes from, no camera looks.</summary>
    private const float SeenSunHeight = 17;

    private const float SunDistance = 5000, ShadowDistance = 18, ShadowHalfHeight = 3.2f;
    private const int ReceiverLayer = 1, Trodden = 1 << Client.LayerConstants.Ground | 1 << Client.LayerConstants.Building;

    /// <summary>Takes in a line about light; false when it is about something else.</summary>
    private bool Light(string[] words)
    {
        switch (words)
        {
            case ["mist", _, _, _, _, string colour, string near, string far]:
                Area(words, "SceneFogController",
                    ("targetColor", colour), ("targetStartDistance", near), ("targetEndDistance", far), ("densityChangeSpeed", "0.4"),
                    ("colorChangeSpeed", "0.4"));
                return true;
            case ["shade", _, _, _, _, string colour]:
                Area(words, "SceneAmbientColorController", ("m_TargetColor", colour));
                return true;
            case ["flow", string x, string z, string yaw, string length, string width]:
                Flow(new(Number(x), Land.Water + 0.03f, Number(z)), Number(yaw), Number(length), Number(width));
                return true;
            case ["blob", string x, string z, string radius]:
                Assembly.Shadow(_model, Assembly.Add(_model, "blob", _marks, OnGround(Number(x), Number(z))), Number(radius));
                return true;
            case ["lamp", string x, string y, string z, string colour, string strength, string reach]:
                Part("lamp", _marks, OnGround(Number(x), Number(z)) + new Vector3(0, Number(y), 0), "Light",
                    ("Kind", "Point"), ("Color", colour), ("Intensity", strength), ("Range", reach), ("LayerMask", Text(1 << Client.LayerConstants.Player)));
                return true;
            case ["herolight", string node, string colour, string strength, string pitch, string yaw]:
                var spot = _model.Nodes.FindIndex(other => other.Name == node) is >= 0 and int found ? found
                    : throw new InvalidDataException($"there is no node '{node}' yet");
                _model.Nodes[Part("character_lights", spot, default, "Light", ("Color", colour), ("Intensity", strength), ("LayerMask", "0"))].Rotation =
                    Geometry.Rotation(Number(pitch), Number(yaw), 0);
                return true;
            default:
                return false;
        }
    }

    private void FinishLight(int air, int sun)
    {
        Vector3 angles = Geometry.Angles(_model.Nodes[sun].Rotation), shine = Vector3.Transform(Vector3.UnitZ, _model.Nodes[sun].Rotation);
        var seen = Vector3.Transform(-Vector3.UnitZ, Geometry.Rotation(SeenSunHeight, angles.Y, 0)) * SunDistance;
        var rays = _air.GetValueOrDefault("rays", "yes");
        _model.Nodes[air].Name = "Scene";
        _model.Nodes[air].Components.Add(("SceneShaderController",
        [
            ("m_enableRayLight", rays), ("m_SunShaftsLightPos", Text(seen) + " 0"), ("m_GlobalLightPos", Text(-shine * SunDistance) + " 0"),
            ("m_SunColor", "ffe2b0"), ("m_SunShaftIntensity", "1.5"), ("m_SunThreshold", "808080"), ("m_ShadowColor", "000000"),
        ]));
        _model.Nodes[air].Components.Add(("SceneSecLightController",
            [("m_GlobalLightColor", "1c2432"), ("m_GlobalLightPos", Text(shine with { Y = 0.3f } * SunDistance) + " 0")]));
        if (_model.Nodes.FindIndex(node => node.Name == "water") is >= 0 and int water)
        {
            Part("WaterLight", water, default, "WaterReflectLight", ("m_Pitch", "24"));
        }
        // A stage for one figure has its own camera, which nothing follows.
        if (_layer.Length == 0)
        {
            AddShadow(angles, shine);
            if (rays == "yes")
            {
                AddFlares(seen);
            }
        }
    }

    private void AddShadow(Vector3 angles, Vector3 shine)
    {
        // It looks at the hero's waist, and so at the middle of his shadow.
        var offset = (-shine * ShadowDistance) + new Vector3(0, 0.9f, 0);
        (string, string)[] lens = [("Orthographic", "yes"), ("HalfHeight", Text(ShadowHalfHeight))];
        var rig = Part("ShadowRenderCameraSetup", 1, default, "Camera", [.. lens, ("LayerMask", Text(1 << Client.LayerConstants.SafeArea))]);
        Part("ShadowProjector", rig, default, "Projector", [.. lens, ("IgnoredLayers", Text(~(1 << ReceiverLayer)))]);
        _model.Nodes[Part("ShadowReceiver", rig, new(0, 0, offset.Y / -shine.Y), "ShadowReceiver", ("GroundMask", Text(Trodden)), ("Size", "7"))].Layer =
            "TransparentFX";
        _model.Nodes[rig].Components.Add(("ShadowRender", [("xRotation", Text(angles.X)), ("yRotation", Text(angles.Y))]));
        _model.Nodes[rig].Components.Add(("FollowPlayerOffset",
            [("xOffset", Text(offset.X)), ("yOffset", Text(offset.Y)), ("zOffset", Text(offset.Z)), ("yFollowSpeed", "4")]));
    }

    private void AddFlares(Vector3 sun)
    {
        var set = Part("Flares", 1, default, "ProFlareSetUpController", ("m_appearSpeed", "3"));
        // Far below the land, where it sees no names and no other camera sees the flares.
        var camera = Part("FlareCamera", set, new(0, -3000, 0), "Camera", ("Orthographic", "yes"), ("HalfHeight", "1"), ("Far", "2"), ("Depth", "0.5"),
            ("Clear", "Depth"));
        _model.Nodes[camera].Components.Add(("FlareBatch", []));
        var suns = Assembly.Add(_model, "Suns", set);
        Part("warm", suns, sun, "Flare", ("Color", "ffe2b0b0"), ("Size", "0.7"), ("Ghosts", "6"));
        Part("pale", suns, sun, "Flare", ("Color", "f0f4ff80"), ("Size", "0.4"), ("Ghosts", "2"));
    }

    private void Area(string[] words, string kind, params (string, string)[] fields)
    {
        var area = Part(words[0], 1, OnGround(Number(words[1]), Number(words[2])), kind, fields);
        _model.Nodes[area].Layer = "SceneTrigger";
        _model.Nodes[area].Components.Add(("BoxCollider", [("Size", $"{words[3]} 60 {words[4]}"), ("IsTrigger", "yes")]));
    }

    private void Flow(Vector3 middle, float yaw, float length, float width)
    {
        const int Side = 64;
        Texture foam = new("foam", Side, Side) { Repeat = true };
        for (var i = 0; i < foam.Pixels.Length; i++)
        {
            float x = i / 4 % Side * MathF.Tau / Side, y = i / 4 / Side * MathF.Tau / Side;
            foam.Pixels[i] = (byte)(255 * Math.Clamp((MathF.Sin((y * 7) + (MathF.Sin(x) * 1.5f)) * MathF.Sin((x * 2) + (y * 3)) * 2) - 0.8f, 0, 1));
        }
        // Three rows of three corners, of which only the middle one shows.
        MeshVertex[] corners = [.. Enumerable.Range(0, 9).Select(i => new MeshVertex
        {
            Position = new(((i % 3) - 1) * width / 2, 0, ((i / 3) - 1) * length / 2), Uv = new(i / 3 * length / 8, i % 3 * 0.5f),
            Color = i == 4 ? uint.MaxValue : 0xffffff,
        })];
        var node = Part("flow", _marks, middle, "TarvoUVController", ("speedX", "-0.35"));
        _model.Materials.Add(new("Tarvo/Smoke", foam));
        _model.Nodes[node].Rotation = Geometry.Rotation(0, yaw, 0);
        (_model.Nodes[node].Mesh, _model.Nodes[node].Materials) = (_model.Add(new("flow", corners, [4, 1, 3, 4, 3, 7, 4, 7, 5, 4, 5, 1])),
            [_model.Materials.Count - 1]);
    }

    private int Part(string name, int parent, Vector3 at, string component, params (string, string)[] fields)
    {
        var node = Assembly.Add(_model, name, parent, at);
        _model.Nodes[node].Components.Add((component, fields));
        return node;
    }

    private static string Text(int number) => FormattableString.Invariant($"{number}");

    private static string Text(float number) => FormattableString.Invariant($"{number}");

    private static string Text(Vector3 way) => FormattableString.Invariant($"{way.X} {way.Y} {way.Z}");
}
