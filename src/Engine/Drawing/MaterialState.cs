/*
 * Flattens a material's named values into lists that can be sent to the graphics driver without
 * lookups by name. ShaderLibrary.Prepare makes a state for a material and a surface and calls
 * Update on each later use; Update rebuilds the lists only when the version of the material or of
 * the global values has moved. Apply then sends what the last Update gathered. Program and variant
 * stay fixed for the state's life, so once IsOutdated is true the library replaces the whole
 * state.
 */
namespace Engine.Drawing;

/// <summary>A material made ready for one kind of surface: its shader's variant and all values in the order of the shader.</summary>
internal sealed class MaterialState
{
    private readonly record struct Sampler(int Unit, Texture? Picture, bool IsDepth);

    private readonly record struct Uniform(int Location, Vector4 Value, bool IsFloat);

    private static int s_lastNumber;

    private readonly List<Sampler> _textures = [];
    private readonly List<Uniform> _numbers = [];
    private readonly Material _material;
    /// <summary>
    /// Noted in the constructor and not renewed by Update: another variant needs another program,
    /// which only a new state can hold.
    /// </summary>
    private readonly int _variant;
    private readonly int _generation;
    private int _version = -1;
    private int _globalVersion;

    public MaterialState(Material material, ShaderInfo info, ShaderProgram program, int generation)
    {
        Program = program;
        Info = info;
        _material = material;
        _variant = material.VariantVersion;
        _generation = generation;
        Update();
    }

    public ShaderProgram Program { get; }

    /// <summary>Small and unique, for sorting.</summary>
    public int Number { get; } = ++s_lastNumber;

    /// <summary>A number that all materials share that look alike: copies that nobody has changed are drawn together.</summary>
    public ulong Look { get; private set; }

    public ShaderInfo Info { get; }

    /// <summary>The material needs another variant of its shader now.</summary>
    public bool IsOutdated(int generation) => _variant != _material.VariantVersion || _generation != generation;

    /// <summary>
    /// A negative queue leaves the choice to the shader: -1 on a see-through shader gives 3000.
    /// </summary>
    public int Queue => _material.RenderQueue >= 0 ? _material.RenderQueue : Info.Queue;

    public Blend Blend { get; private set; }

    /// <summary>Takes over values that changed.</summary>
    public void Update()
    {
        if (_version == _material.Version && _globalVersion == Material.Global.Version)
        {
            return;
        }
        _version = _material.Version;
        _globalVersion = Material.Global.Version;
        // The material overrides the shader's blending only when it has both halves; one alone is
        // ignored.
        Blend = _material.Has("_SrcBlend") && _material.Has("_DstBlend")
            ? BlendOf(_material.GetInt("_SrcBlend"), _material.GetInt("_DstBlend"))
            : Info.Blend;
        _textures.Clear();
        _numbers.Clear();
        foreach (var property in Program.Properties)
        {
            Take(_material, property);
        }
        // Must come last, because it reads the new Blend and both lists.
        Look = MeasureLook();
    }

    /// <summary>Puts shader, values and textures in force; depth is left to whoever draws.</summary>
    public void Apply()
    {
        // Uniforms are set on the program in use, so this has to precede the calls of Set below.
        Program.Use();
        DrawState.UseBlend(Blend);
        DrawState.UseCull(Info.IsTwoSided ? 0 : Gl.Back);
        foreach (var number in _numbers)
        {
            if (number.IsFloat)
            {
                Program.Set(number.Location, number.Value.X);
            }
            else
            {
                Program.Set(number.Location, number.Value);
            }
        }
        foreach (var texture in _textures)
        {
            // The depth texture is looked up at this moment and not in Update, so a new
            // SeenDepth.Offer counts without any change to the material.
            DrawState.UseTexture(texture.Unit, texture.IsDepth ? SeenDepth.Texture : DeviceTextures.Find(texture.Picture));
        }
    }

    /// <summary>A number made of all that <see cref="Apply"/> puts in force.</summary>
    private ulong MeasureLook()
    {
        // WritesDepth is mixed in although Apply leaves depth alone, so materials that differ only
        // there do not look alike.
        ulong look = (Info.IsTwoSided ? 1u : 0) | (Info.WritesDepth ? 2u : 0);
        Add(Program.Id);
        Add(Blend.Source);
        Add(Blend.Destination);
        Add(Blend.SourceAlpha);
        Add(Blend.DestinationAlpha);
        foreach (var number in _numbers)
        {
            for (var i = 0; i < 4; i++)
            {
                Add(BitConverter.SingleToUInt32Bits(number.Value[i]));
            }
        }
        foreach (var texture in _textures)
        {
            Add((uint)(texture.Picture?.Id ?? 0));
        }
        return look;

        void Add(uint part)
        {
            // The order of the parts matters. Multiplying carries bits only upwards, so the shift
            // brings the high half down to where the next part is mixed in.
            look = (look ^ part) * 0x9e3779b97f4a7c15;
            look ^= look >> 32;
        }
    }

    private void Take(Material material, ShaderProgram.Property property)
    {
        if (property.Unit >= 0)
        {
            _textures.Add(new(property.Unit, Value(material, property.Name).Texture, property.Name == SeenDepth.Property));
        }
        else if (property.PlaceOf is { } texture)
        {
            // "_MainTex_ST" has no entry of its own: its numbers are kept with the value of
            // "_MainTex". All zeros count as not set and become the whole texture.
            var numbers = Value(material, texture).Numbers;
            _numbers.Add(new(property.Location, numbers == default ? MaterialValue.WholeTexture : numbers, false));
        }
        else
        {
            _numbers.Add(new(property.Location, Value(material, property.Name).Numbers, property.IsFloat));
        }
    }

    /// <summary>
    /// The material's own value wins over the global one, and the standard value serves when
    /// neither exists.
    /// </summary>
    private static MaterialValue Value(Material material, string name) =>
        material.Values.TryGetValue(name, out var value) || Material.Global.Values.TryGetValue(name, out value)
            ? value
            : new(Standard(name));

    private static Vector4 Standard(string name) => name switch
    {
        "_Color" or "_TintColor" or "_RimLightColor" or "_AmbientColor" or "_GlobalLightColor" => Vector4.One,
        "_AlphaScale" or "_RimLightScale" or "_RimLightPower" or "_LightStrength" => Vector4.One,
        "_Alpha" => new(0.45f),
        "_Cutoff" => new(0.5f),
        "_ClipRect" => new(-1e9f, -1e9f, 1e9f, 1e9f),
        _ => default,
    };

    /// <summary>All colours arrive multiplied by their alpha, so "source alpha" has been applied already.</summary>
    private static Blend BlendOf(int source, int destination)
    {
        // Any source factor but 0 becomes One, as the colour already contains its alpha: 5 and 10
        // give One and OneMinusSourceAlpha. Destination 1 adds colour and keeps the target's
        // alpha.
        var from = source == 0 ? Gl.Zero : Gl.One;
        return destination switch
        {
            0 => new(from, Gl.Zero),
            1 => new(from, Gl.One, Gl.Zero, Gl.One),
            5 => new(from, Gl.SourceAlpha),
            _ => new(from, Gl.OneMinusSourceAlpha),
        };
    }
}
