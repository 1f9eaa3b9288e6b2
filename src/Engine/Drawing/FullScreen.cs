namespace Engine.Drawing;

/// <summary>One triangle over the whole picture; shaders make its corners from their numbers.</summary>
internal static class FullScreen
{
    private static uint s_vertexArray;

    public static unsafe void Draw()
    {
        if (s_vertexArray == 0)
        {
            uint made;
            Gl.GenVertexArrays(1, &made);
            s_vertexArray = made;
        }
        DrawState.UseVertexArray(s_vertexArray);
        Gl.DrawArrays(Gl.Triangles, 0, 3);
    }
}
