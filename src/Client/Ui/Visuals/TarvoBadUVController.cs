/*
 * Scrolls up to two textures of one material by adding speed times the frame's time to an offset
 * kept here for each. Waking picks the material by slot from the node's renderer. Each frame picks
 * again if the slot number has changed, then moves whichever of the two properties the material
 * has.
 */
namespace Client;

/// <summary>Lets the textures of a material run.</summary>
public sealed class TarvoBadUVController : Component
{
    public int targetMaterialSlot;

    /// <summary>Texture widths a second, for "_MainTex" and then for "_Cutout".</summary>
    public float speedX = 0.5f;
    public float speedY;
    public float speedX2 = 0.5f;
    public float speedY2;

    private Vector2 _MainTexVector;
    private Vector2 _CutoutVector;
    private int _priTargetMaterialSlot;
    private Material? _materia;

    protected override void OnWake() => Take();

    protected override void OnFrame()
    {
        if (targetMaterialSlot != _priTargetMaterialSlot)
        {
            Take();
        }
        if (_materia != null)
        {
            Run(_materia, "_Cutout", ref _CutoutVector, new(speedX2, speedY2));
            Run(_materia, "_MainTex", ref _MainTexVector, new(speedX, speedY));
        }
    }

    private static void Run(Material material, string property, ref Vector2 offset, Vector2 speed)
    {
        if (!material.Has(property))
        {
            return;
        }
        offset += speed * Clock.Delta;
        // Once past 1, a whole texture width comes off: 1.02 becomes 0.02, which looks the same on
        // a repeating texture.
        offset = new(offset.X > 1 ? offset.X - 1 : offset.X, offset.Y > 1 ? offset.Y - 1 : offset.Y);
        // SetTexturePlace takes offset and scale together, so the present scale is read first and
        // handed back unchanged.
        var place = material.GetVector(property);
        material.SetTexturePlace(property, offset, new(place.X, place.Y));
    }

    private void Take()
    {
        // No renderer, or a slot out of range, gives null; OnFrame then moves nothing until the
        // slot number changes.
        _materia = Node.Get<Renderer>()?.Materials.ElementAtOrDefault(targetMaterialSlot);
        _priTargetMaterialSlot = targetMaterialSlot;
    }
}
