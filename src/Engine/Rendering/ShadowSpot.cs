namespace Engine;

/// <summary>The soft dark spot under a figure. All are one mesh with one material, so that a crowd's are drawn together.</summary>
public sealed class ShadowSpot : Renderer
{
    private static readonly Mesh s_square = Draw();
    private static readonly Material[] s_dark = [new("Tarvo/BlobShadow")];

    public float Radius = 1;

    public ShadowSpot()
    {
        Mesh = s_square;
        SharedMaterials = s_dark;
        CastsShadow = false;
    }

    internal override Matrix4x4 PlaceFrom(Double3 eye) => Matrix4x4.CreateScale(Radius) * base.PlaceFrom(eye);

    protected override Bounds LocalBounds => new(new(-Radius, 0, -Radius), new(Radius, 0, Radius));

    private static Mesh Draw()
    {
        Vector2[] corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        return new("spot", [.. corners.Select(corner => new MeshVertex
        {
            Position = new(corner.X, 0, corner.Y),
            Normal = Vector3.UnitY,
            Uv = (corner + Vector2.One) / 2,
            Color = 0xff000000,
        })], [0, 1, 2, 0, 2, 3]);
    }
}
