/*
 * Gives the row's components as a vector, without scaling them.
 */
using System.Numerics;

namespace tarvo_resource;

public partial class ScaleF
{
    public Vector3 ToVector3() => new(X, Y, Z);
}
