namespace Engine;

/// <summary>
/// Draws the flares below the node above it, through the camera of its own node, which sees straight ahead with a half height of 1.
/// "_Alpha" of its material fades them all.
/// </summary>
public sealed class FlareBatch : Renderer
{
    /// <summary>Each with its place on the line (1 at the light, 0 in the middle), its radius and its colour.</summary>
    private static readonly (float Along, float Radius, Color Color)[] s_ghosts =
    [
        (0.62f, 0.05f, new(1, 0.85f, 0.5f, 0.28f)), (0.3f, 0.1f, new(0.6f, 1, 0.7f, 0.16f)), (-0.2f, 0.04f, new(1, 0.7f, 0.4f, 0.3f)),
        (-0.5f, 0.15f, new(0.55f, 0.75f, 1, 0.16f)), (-0.95f, 0.26f, new(1, 0.6f, 0.5f, 0.11f)), (0.1f, 0.025f, new(1, 1, 1, 0.3f)),
    ];

    private List<Flare> _flares = [];
    private int _count;

    /// <summary>Looks again which flares there are.</summary>
    public void Rebuild()
    {
        _flares = (Node.Parent ?? Node).GetAllBelow<Flare>(withInactive: true);
        var room = _flares.Count * (s_ghosts.Length + 1);
        Mesh = new("flares", new MeshVertex[room * 4],
            [.. Enumerable.Range(0, room * 6).Select(i => (i / 6 * 4) + (i % 6) switch { 3 => 0, 4 => 2, 5 => 3, var corner => corner })]);
    }

    protected override Bounds LocalBounds => new(new(-1, -1, 0), new(1, 1, 2));

    protected override void OnWake()
    {
        SharedMaterials = [new("Tarvo/Flare")];
        SharedMaterials[0].SetFloat("_Alpha", 1);
        CastsShadow = false;
        Rebuild();
    }

    protected override void OnBeforeRender()
    {
        _count = 0;
        foreach (var flare in _flares)
        {
            if (flare.IsRunning && Camera.Main is { } eye)
            {
                Add(flare, eye);
            }
        }
        Mesh!.MarkChanged(_count * 4, _count * 6);
    }

    private void Add(Flare flare, Camera eye)
    {
        var seen = eye.WorldToViewport(flare.Node.Origin);
        Vector2 place = new((seen.X * 2) - 1, (seen.Y * 2) - 1);
        // It fades as the light leaves the picture.
        var strength = Math.Clamp((1.15f - MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Y))) * 5, 0, 1);
        if (seen.Z <= 0 || strength == 0 || (flare.UsesReach && seen.Z > flare.Reach))
        {
            return;
        }
        place.X *= eye.Aspect;
        Add(place, flare.Size, flare.Color.WithAlpha(flare.Color.A * strength), 0);
        foreach ((var along, var radius, var color) in s_ghosts.AsSpan(0, Math.Clamp(flare.Ghosts, 0, s_ghosts.Length)))
        {
            Add(place * along, radius, color.WithAlpha(color.A * strength), 2);
        }
    }

    /// <summary>The shader tells a glare from a reflection by where its corners lie on the surface.</summary>
    private void Add(Vector2 middle, float radius, Color color, float kind)
    {
        for (var i = 0; i < 4; i++)
        {
            Vector2 corner = new(i >> 1, i is 1 or 2 ? 1 : 0);
            Mesh!.Vertices[(_count * 4) + i] = new()
            {
                Position = new(middle + (((corner * 2) - Vector2.One) * radius), 1),
                Uv = corner + new Vector2(kind, 0),
                Color = color.Straight()
            };
        }
        _count++;
    }
}
