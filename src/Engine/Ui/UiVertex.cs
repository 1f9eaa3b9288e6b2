using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A corner of a widget, in the space of its panel.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct UiVertex
{
    public Vector2 Position;

    /// <summary>0,0 is the top left of the texture.</summary>
    public Vector2 Uv;

    /// <summary>Premultiplied, red first in memory; see <see cref="Engine.Color.Premultiplied"/>.</summary>
    public uint Color;

    /// <summary>Glyphs: colour of the outline, 0 for none. Pictures: the red part tells how grey they are, 255 fully.</summary>
    public uint Outline;
}
