using System.Numerics;

namespace tarvo_resource;

public partial class Scale
{
    /// <summary>Still in thousandths.</summary>
    public Vector3 ToVector3() => new(X, Y, Z);
}
