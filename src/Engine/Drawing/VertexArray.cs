namespace Engine.Drawing;

/// <summary>Tells the graphics card how the vertices of a buffer are laid out and which indices go with them.</summary>
internal sealed class VertexArray
{
    private uint _id;

    public bool IsMade => _id != 0;

    /// <param name="size">Of one vertex, in bytes.</param>
    /// <param name="attributes">Of how many numbers each is made, of which type, whether bytes stand for 0 to 1, and its offset.</param>
    public unsafe void Make(GpuBuffer vertices, GpuBuffer indices, int size, params ReadOnlySpan<(int Count, uint Type, bool IsShare, int Offset)> attributes)
    {
        uint id;
        Gl.GenVertexArrays(1, &id);
        _id = id;
        Use();
        Gl.BindBuffer(Gl.ElementArrayBuffer, indices.Id);
        Gl.BindBuffer(Gl.ArrayBuffer, vertices.Id);
        for (var i = 0; i < attributes.Length; i++)
        {
            (var count, var type, var isShare, var offset) = attributes[i];
            Gl.VertexAttribPointer((uint)i, count, type, isShare ? (byte)1 : (byte)0, size, (void*)offset);
            Gl.EnableVertexAttribArray((uint)i);
        }
    }

    public void Use() => DrawState.UseVertexArray(_id);

    public unsafe void Delete()
    {
        var id = _id;
        if (id != 0)
        {
            DrawState.ForgetVertexArray(id);
            Gl.DeleteVertexArrays(1, &id);
        }
        _id = 0;
    }
}
