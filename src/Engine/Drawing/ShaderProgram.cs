using System.Numerics;
using System.Text;

namespace Engine.Drawing;

/// <summary>A compiled shader and its uniforms by name. Its textures have fixed units in the order of their names' appearance.</summary>
internal sealed class ShaderProgram
{
    private readonly Dictionary<string, int> _locations = [];
    private readonly List<string> _samplers = [];
    private readonly uint _id;

    private ShaderProgram(uint id)
    {
        _id = id;
        FindUniforms();
    }

    /// <summary>The names of its textures; the place in the list is the texture unit.</summary>
    public IReadOnlyList<string> Samplers => _samplers;

    /// <summary>Compiles a variant. A faulty text gives null and one log line with the compiler's words.</summary>
    public static ShaderProgram? Compile(string name, string source, IReadOnlyCollection<string> keywords)
    {
        uint vertex = CompileStage(name, Gl.VertexShader, ShaderSource.Prepare(source, "VERTEX", keywords));
        uint fragment = CompileStage(name, Gl.FragmentShader, ShaderSource.Prepare(source, "FRAGMENT", keywords));
        return vertex == 0 || fragment == 0 ? null : Link(name, vertex, fragment);
    }

    public void Use() => DrawState.UseProgram(_id);

    public int Find(string name) => _locations.GetValueOrDefault(name, -1);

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
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        uint shader = Gl.CreateShader(stage);
        fixed (byte* first = bytes)
        {
            int length = bytes.Length;
            Gl.ShaderSource(shader, 1, &first, &length);
        }
        Gl.CompileShader(shader);
        int isGood;
        Gl.GetShaderiv(shader, Gl.CompileStatus, &isGood);
        if (isGood != 0)
        {
            return shader;
        }
        byte* message = stackalloc byte[1024];
        int written;
        Gl.GetShaderInfoLog(shader, 1024, &written, message);
        Log.Error($"Shader \"{name}\" does not compile: {Encoding.UTF8.GetString(message, written).Trim()}");
        Gl.DeleteShader(shader);
        return 0;
    }

    private static unsafe ShaderProgram? Link(string name, uint vertex, uint fragment)
    {
        uint program = Gl.CreateProgram();
        Gl.AttachShader(program, vertex);
        Gl.AttachShader(program, fragment);
        Gl.LinkProgram(program);
        Gl.DeleteShader(vertex);
        Gl.DeleteShader(fragment);
        int isGood;
        Gl.GetProgramiv(program, Gl.LinkStatus, &isGood);
        if (isGood != 0)
        {
            return new ShaderProgram(program);
        }
        byte* message = stackalloc byte[1024];
        int written;
        Gl.GetProgramInfoLog(program, 1024, &written, message);
        Log.Error($"Shader \"{name}\" does not link: {Encoding.UTF8.GetString(message, written).Trim()}");
        Gl.DeleteProgram(program);
        return null;
    }

    private unsafe void FindUniforms()
    {
        const uint Sampler2D = 0x8B5E;
        const uint Sampler2DShadow = 0x8B62;
        int count;
        Gl.GetProgramiv(_id, Gl.ActiveUniforms, &count);
        byte* name = stackalloc byte[128];
        Use();
        for (uint i = 0; i < count; i++)
        {
            int length, size;
            uint type;
            Gl.GetActiveUniform(_id, i, 128, &length, &size, &type, name);
            int location = Gl.GetUniformLocation(_id, name);
            string key = Encoding.ASCII.GetString(name, length).Replace("[0]", "");
            _locations[key] = location;
            if (type is Sampler2D or Sampler2DShadow)
            {
                Set(location, _samplers.Count);
                _samplers.Add(key);
            }
        }
    }
}
