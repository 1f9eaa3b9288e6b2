namespace Engine;

/// <summary>How a surface looks: a shader by name, its properties and keywords, and when it is drawn.</summary>
public sealed class Material : EngineObject
{
    /// <summary>Properties that every material falls back to.</summary>
    public static Material Global { get; } = new("");

    private readonly Dictionary<string, MaterialValue> _values = [];
    private readonly HashSet<string> _keywords = [];
    private string _shader;

    public Material(string shader, Texture? texture = null)
    {
        _shader = shader;
        if (texture is not null)
        {
            MainTexture = texture;
        }
    }

    public string Name { get; set; } = "";

    public string Shader
    {
        get => _shader;
        set
        {
            _shader = value;
            Version++;
            VariantVersion++;
        }
    }

    /// <summary>Lower queues are drawn first; -1 takes the shader's own: 2000 solid, 3000 see-through.</summary>
    public int RenderQueue { get; set; } = -1;

    public IReadOnlyDictionary<string, MaterialValue> Values => _values;

    public IReadOnlySet<string> Keywords => _keywords;

    /// <summary>Its shader and values made ready for the graphics card; only drawing touches it.</summary>
    internal Drawing.MaterialState?[]? Device { get; set; }

    /// <summary>Counts up with every change.</summary>
    public int Version { get; private set; }

    /// <summary>Counts up when another variant of the shader is needed, and not for mere values.</summary>
    internal int VariantVersion { get; private set; }

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    public Color Color
    {
        get => _values.TryGetValue("_Color", out var value) ? ToColor(value.Numbers) : Color.White;
        set => SetColor("_Color", value);
    }

    public bool Has(string property) => _values.ContainsKey(property);

    public float GetFloat(string property) => _values.GetValueOrDefault(property).Numbers.X;

    public int GetInt(string property) => (int)GetFloat(property);

    public Color GetColor(string property) => ToColor(_values.GetValueOrDefault(property).Numbers);

    public Vector4 GetVector(string property) => _values.GetValueOrDefault(property).Numbers;

    public Texture? GetTexture(string property) => _values.GetValueOrDefault(property).Texture is { IsDestroyed: false } texture ? texture : null;

    public void SetFloat(string property, float value) => Set(property, new(new Vector4(value, 0, 0, 0)));

    public void SetInt(string property, int value) => SetFloat(property, value);

    /// <summary>Leaves a property to its shader again.</summary>
    public void Remove(string property) => Version += _values.Remove(property) ? 1 : 0;

    public void SetColor(string property, Color value) => Set(property, new(value));

    public void SetVector(string property, Vector4 value) => Set(property, new(value));

    /// <summary>Keeps the place of a texture that was there before.</summary>
    public void SetTexture(string property, Texture? value) =>
        Set(property, new(_values.TryGetValue(property, out var old) ? old.Numbers : MaterialValue.WholeTexture, value));

    public void SetTexturePlace(string property, Vector2 offset, Vector2 scale) =>
        Set(property, new(new Vector4(scale, offset.X, offset.Y), _values.GetValueOrDefault(property).Texture));

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword))
        {
            Version++;
            VariantVersion++;
        }
    }

    public bool HasKeyword(string keyword) => _keywords.Contains(keyword);

    public void CopyFrom(Material other)
    {
        foreach ((var property, var value) in other._values)
        {
            _values[property] = value;
        }
        _keywords.Clear();
        _keywords.UnionWith(other._keywords);
        Version++;
        VariantVersion++;
    }

    public Material Copy()
    {
        Material copy = new(_shader) { Name = Name, RenderQueue = RenderQueue };
        copy.CopyFrom(this);
        return copy;
    }

    public void DestroyNow() => IsDestroyed = true;

    private static Color ToColor(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    private void Set(string property, MaterialValue value)
    {
        var isNew = !_values.TryGetValue(property, out var old);
        if (isNew || old != value)
        {
            // Some lights cost nothing until a material has their values.
            VariantVersion += isNew ? 1 : 0;
            _values[property] = value;
            Version++;
        }
    }
}
