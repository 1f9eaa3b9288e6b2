/*
 * Compiles and links one shader variant, then asks the driver which uniforms it has and sorts them
 * by owner. Compile is the only way to get an instance, and the constructor runs FindUniforms,
 * which gives textures their units and fills Properties for MaterialState and the name table
 * behind Find. Later, callers put the program in use and write values through Set, which reaches
 * whichever program is in use at that moment.
 */
using System.Text;

namespace Engine.Drawing;

/// <summary>
/// A compiled shader. Uniforms named like "uMatrix" belong to whoever draws, the others are properties of materials.
/// </summary>
internal sealed class ShaderProgram
{
    private const uint Sampler2D = 0x8B5E;
    private const uint Sampler2DShadow = 0x8B62;
    private const uint SamplerBuffer = 0x8DC2;

    /// <summary>
    /// Holds locations, except for textures that belong to whoever draws: there it holds the
    /// texture unit.
    /// </summary>
    private readonly Dictionary<string, int> _locations = [];

    private ShaderProgram(uint id)
    {
        Id = id;
        // Has to run before Locations is built, since it fills the table of names.
        FindUniforms();
        Locations = new(this);
    }

    /// <summary>The graphics driver's number for it.</summary>
    public uint Id { get; }

    /// <summary>What materials can set.</summary>
    public List<Property> Properties { get; } = [];

    /// <summary>Where the common uniforms are; -1 for those that this shader lacks, which OpenGL ignores.</summary>
    public UniformLocations Locations { get; }

    /// <summary>The picture for which the shared values were set last.</summary>
    public int Stamp { get; set; }

    /// <summary>Where "_MainTex" is bound.</summary>
    public int MainTextureUnit { get; private set; }

    /// <summary>Compiles a variant. A faulty text gives null and one log line with the compiler's words.</summary>
    public static ShaderProgram? Compile(string name, string source, IReadOnlyCollection<string> keywords)
    {
        // Both stages are compiled before either result is checked, so the log shows the faults of
        // both.
        var vertex = CompileStage(name, Gl.VertexShader, ShaderSource.Prepare(source, "VERTEX", keywords));
        var fragment = CompileStage(name, Gl.FragmentShader, ShaderSource.Prepare(source, "FRAGMENT", keywords));
        return vertex == 0 || fragment == 0 ? null : Link(name, vertex, fragment);
    }

    public void Use() => DrawState.UseProgram(Id);

    public int Find(string name) => _locations.GetValueOrDefault(name, -1);

    /// <summary>
    /// None of the Set methods selects this program: call Use first, or the value lands in another
    /// one.
    /// </summary>
    public unsafe void Set(int location, int value) => Gl.Uniform1i(location, value);

    public unsafe void Set(int location, float value) => Gl.Uniform1f(location, value);

    public unsafe void Set(int location, Vector2 value) => Gl.Uniform2f(location, value.X, value.Y);

    public unsafe void Set(int location, Vector3 value) => Gl.Uniform3f(location, value.X, value.Y, value.Z);

    public unsafe void Set(int location, Vector4 value) => Gl.Uniform4f(location, value.X, value.Y, value.Z, value.W);

    public unsafe void Set(int location, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
        {
            Gl.Uniform4fv(location, values.Length, (float*)first);
        }
    }

    /// <summary>Rows of a System.Numerics matrix are the shader's columns: the shader multiplies matrix times vector.</summary>
    public unsafe void Set(int location, in Matrix4x4 value)
    {
        fixed (Matrix4x4* first = &value)
        {
            Gl.UniformMatrix4fv(location, 1, 0, (float*)first);
        }
    }

    private static unsafe uint CompileStage(string name, uint stage, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var shader = Gl.CreateShader(stage);
        fixed (byte* first = bytes)
        {
            // The length counts UTF-8 bytes, not characters, and spares the text a closing zero.
            var length = bytes.Length;
            Gl.ShaderSource(shader, 1, &first, &length);
        }
        Gl.CompileShader(shader);
        int isGood;
        Gl.GetShaderiv(shader, Gl.CompileStatus, &isGood);
        if (isGood != 0)
        {
            return shader;
        }
        // The driver cuts a longer message to this size, and only the bytes it reports as written
        // are decoded.
        var message = stackalloc byte[1024];
        int written;
        Gl.GetShaderInfoLog(shader, 1024, &written, message);
        Log.Error($"The shader \"{name}\" does not compile: {Encoding.UTF8.GetString(message, written).Trim()}");
        Gl.DeleteShader(shader);
        return 0;
    }

    private static unsafe ShaderProgram? Link(string name, uint vertex, uint fragment)
    {
        var program = Gl.CreateProgram();
        Gl.AttachShader(program, vertex);
        Gl.AttachShader(program, fragment);
        Gl.LinkProgram(program);
        // The driver keeps attached stages alive until the program itself goes, so they can be
        // given up here whether or not linking worked.
        Gl.DeleteShader(vertex);
        Gl.DeleteShader(fragment);
        int isGood;
        Gl.GetProgramiv(program, Gl.LinkStatus, &isGood);
        if (isGood != 0)
        {
            return new ShaderProgram(program);
        }
        var message = stackalloc byte[1024];
        int written;
        Gl.GetProgramInfoLog(program, 1024, &written, message);
        Log.Error($"The shader \"{name}\" does not link: {Encoding.UTF8.GetString(message, written).Trim()}");
        Gl.DeleteProgram(program);
        return null;
    }

    private unsafe void FindUniforms()
    {
        int count;
        Gl.GetProgramiv(Id, Gl.ActiveUniforms, &count);
        var text = stackalloc byte[128];
        // The sampler units below are written with Set, which needs this program in use.
        Use();
        var unit = 0;
        for (uint i = 0; i < count; i++)
        {
            int length, size;
            uint type;
            Gl.GetActiveUniform(Id, i, 128, &length, &size, &type, text);
            var location = Gl.GetUniformLocation(Id, text);
            // The driver reports an array by its first element: "uLamps[0]" is filed as "uLamps",
            // so Find needs no index.
            var name = Encoding.ASCII.GetString(text, length).Replace("[0]", "");
            _locations[name] = location;
            // These two kinds have fixed units of their own. They are neither offered to materials
            // nor counted in the units handed out below.
            if (type is SamplerBuffer or Sampler2DShadow)
            {
                Set(location, type == SamplerBuffer ? PlacementBuffer.Unit : SunShadow.Unit);
                continue;
            }
            var isTexture = type == Sampler2D;
            if (isTexture)
            {
                // The program remembers this number, so drawing only has to bind a texture to the
                // unit and never sets the sampler again.
                Set(location, unit);
            }
            if (name == "_MainTex")
            {
                // Stays 0 when the shader has no "_MainTex".
                MainTextureUnit = unit;
            }
            // A small u followed by a capital marks a uniform of whoever draws: "uMatrix" is left
            // out here, while "_Color" and "unlit" become properties.
            if (name.Length < 2 || name[0] != 'u' || !char.IsUpper(name[1]))
            {
                Properties.Add(new(name, location, isTexture ? unit : -1, type == Gl.Float));
            }
            else if (isTexture)
            {
                // Replaces the location by the unit, because the drawing code passes this number
                // to DrawState.UseTexture, as PanelPainter does with ClipMask.
                _locations[name] = unit;
            }
            // Only plain textures use up a unit: "_MainTex", "_Color" and "uClipMask", reported in
            // this order, leave the textures on units 0 and 1. Unit 14 belongs to PlacementBuffer,
            // so the count has to stay below it.
            unit += isTexture ? 1 : 0;
        }
    }

    /// <summary>One uniform that materials set; <paramref name="Unit"/> is -1 unless it is a texture.</summary>
    internal readonly record struct Property(string Name, int Location, int Unit, bool IsFloat)
    {
        /// <summary>The texture whose offset and scale this is.</summary>
        public string? PlaceOf { get; } = Name.EndsWith("_ST", StringComparison.Ordinal) ? Name[..^3] : null;
    }
}
