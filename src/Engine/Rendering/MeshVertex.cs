using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner of a mesh, as files and the graphics card hold it: 48 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct MeshVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;

    /// <summary>Straight colour, red first in memory.</summary>
    public uint Color;

    /// <summary>Numbers of up to four bones, the first in the lowest byte.</summary>
    public uint Bones;

    /// <summary>For streaks and trails, which have no bones: how far this corner lies beside the middle line.</summary>
    public float Width
    {
        readonly get => BitConverter.UInt32BitsToSingle(Bones);
        set => Bones = BitConverter.SingleToUInt32Bits(value);
    }

    /// <summary>The shares of the bones, 0 to 255 each, 255 together.</summary>
    public uint Weights;

    private readonly uint _padding;
}
