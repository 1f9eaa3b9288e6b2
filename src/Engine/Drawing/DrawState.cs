namespace Engine.Drawing;

/// <summary>The graphics driver's settings as they stand, so that only changes are sent.</summary>
internal static class DrawState
{
    private const int UnitCount = 16;
    private static readonly uint[] s_textures = new uint[UnitCount];

    private static uint s_program;
    private static uint s_vertexArray;
    private static int s_unit;
    private static uint s_target;
    private static Blend s_blend;
    private static bool s_depthTest;
    private static bool s_depthWrite;
    private static uint s_cull;
    private static bool s_flipped;

    /// <summary>Puts everything into a known state, once after the window has opened.</summary>
    public static unsafe void Reset()
    {
        Gl.UseProgram(0);
        Gl.BindVertexArray(0);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        for (var unit = UnitCount - 1; unit >= 0; unit--)
        {
            Gl.ActiveTexture(Gl.Texture0 + (uint)unit);
            Gl.BindTexture(Gl.Texture2D, 0);
        }
        Array.Clear(s_textures);
        s_program = s_vertexArray = s_target = 0;
        s_unit = 0;
        Gl.Enable(Gl.BlendTest);
        Gl.BlendEquation(Gl.FuncAdd);
        Gl.BlendFuncSeparate(Gl.One, Gl.Zero, Gl.One, Gl.Zero);
        s_blend = Blend.Off;
        Gl.Disable(Gl.DepthTest);
        Gl.DepthFunc(Gl.LessOrEqual);
        Gl.DepthMask(0);
        s_depthTest = s_depthWrite = false;
        Gl.Disable(Gl.CullFaceTest);
        // The world is left-handed and its models have clockwise fronts, which OpenGL sees as they are.
        Gl.FrontFace(Gl.Clockwise);
        s_cull = 0;
        s_flipped = false;
        Gl.Disable(Gl.ScissorTest);
        Gl.PixelStorei(Gl.UnpackAlignment, 1);
        Gl.PixelStorei(Gl.PackAlignment, 1);
    }

    public static unsafe void UseProgram(uint program)
    {
        if (s_program != program)
        {
            s_program = program;
            Gl.UseProgram(program);
        }
    }

    public static unsafe void UseVertexArray(uint vertexArray)
    {
        if (s_vertexArray != vertexArray)
        {
            s_vertexArray = vertexArray;
            Gl.BindVertexArray(vertexArray);
        }
    }

    public static unsafe void UseTexture(int unit, uint texture)
    {
        if (s_textures[unit] != texture)
        {
            s_textures[unit] = texture;
            if (s_unit != unit)
            {
                s_unit = unit;
                Gl.ActiveTexture(Gl.Texture0 + (uint)unit);
            }
            Gl.BindTexture(Gl.Texture2D, texture);
        }
    }

    /// <summary>Binds a texture in order to change it.</summary>
    public static unsafe void EditTexture(uint texture)
    {
        UseTexture(UnitCount - 1, texture);
        if (s_unit != UnitCount - 1)
        {
            s_unit = UnitCount - 1;
            Gl.ActiveTexture(Gl.Texture0 + (uint)s_unit);
        }
    }

    public static unsafe void UseTarget(uint framebuffer)
    {
        if (s_target != framebuffer)
        {
            s_target = framebuffer;
            Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        }
    }

    public static unsafe void UseBlend(Blend blend)
    {
        if (s_blend != blend)
        {
            s_blend = blend;
            Gl.BlendFuncSeparate(blend.Source, blend.Destination, blend.SourceAlpha, blend.DestinationAlpha);
        }
    }

    public static unsafe void UseDepth(bool test, bool write)
    {
        // Without the test OpenGL writes no depth either.
        if (s_depthTest != (test || write))
        {
            s_depthTest = test || write;
            (s_depthTest ? Gl.Enable : Gl.Disable)(Gl.DepthTest);
        }
        if (s_depthWrite != write)
        {
            s_depthWrite = write;
            Gl.DepthMask(write ? (byte)1 : (byte)0);
        }
    }

    /// <summary>Leaves out front or back faces; 0 draws both.</summary>
    public static unsafe void UseCull(uint face)
    {
        if (s_cull == face)
        {
            return;
        }
        if (face == 0)
        {
            Gl.Disable(Gl.CullFaceTest);
        }
        else
        {
            if (s_cull == 0)
            {
                Gl.Enable(Gl.CullFaceTest);
            }
            Gl.CullFace(face);
        }
        s_cull = face;
    }

    /// <summary>Drawing upside down turns fronts into backs.</summary>
    public static unsafe void UseFlippedFronts(bool flipped)
    {
        if (s_flipped != flipped)
        {
            s_flipped = flipped;
            Gl.FrontFace(flipped ? Gl.CounterClockwise : Gl.Clockwise);
        }
    }

    /// <summary>A deleted object's number may be given to a new one: no binding may be remembered.</summary>
    public static void ForgetTexture(uint texture)
    {
        for (var unit = 0; unit < UnitCount; unit++)
        {
            if (s_textures[unit] == texture)
            {
                s_textures[unit] = 0;
            }
        }
    }

    /// <summary>Someone else chose a texture unit.</summary>
    public static void ForgetUnit() => s_unit = -1;

    public static void ForgetVertexArray(uint vertexArray) => s_vertexArray = s_vertexArray == vertexArray ? 0 : s_vertexArray;

    /// <summary>The next <see cref="UseTarget"/> binds in any case.</summary>
    public static void ForgetTarget() => s_target = uint.MaxValue;
}
