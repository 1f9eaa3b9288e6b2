/*
 * Moves two offsets by speed times frame time and writes the main one to the material in the
 * chosen slot. Pick finds that material on waking and again when the slot number changes; Show
 * does the writing.
 */
namespace Client;

/// <summary>Lets the picture of a material flow. The material is the shared one: all that use it flow together.</summary>
public sealed class TarvoUVController : Component
{
    public int targetMaterialSlot;
    public float speedX = 0.5f, speedY, speedX2 = 0.5f, speedY2;
    public Vector2 _MainTexVector, _CutoutVector;

    private int _priTargetMaterialSlot;
    private Material? _materia;

    protected override void OnWake() => Pick();

    protected override void OnEnabled() => (_MainTexVector, _CutoutVector) = (Wrapped(_MainTexVector), Wrapped(_CutoutVector));

    protected override void OnFrame()
    {
        // While the new slot has no material the flow stands still, and the search is repeated in
        // the next frame.
        if (targetMaterialSlot != _priTargetMaterialSlot && !Pick())
        {
            return;
        }
        _MainTexVector += new Vector2(speedX, speedY) * Clock.Delta;
        _CutoutVector += new Vector2(speedX2, speedY2) * Clock.Delta;
        Show();
    }

    protected override void OnDisabled()
    {
        // The shared material would otherwise keep the last offset after this component is off.
        _MainTexVector = _CutoutVector = default;
        Show();
    }

    /// <summary>
    /// Takes off 1 at most: 1.3 becomes 0.3, but 2.3 becomes 1.3, and negative offsets stay.
    /// </summary>
    private static Vector2 Wrapped(Vector2 offset) => new(offset.X > 1 ? offset.X - 1 : offset.X, offset.Y > 1 ? offset.Y - 1 : offset.Y);

    private bool Pick()
    {
        if (Node.Get<Renderer>()?.SharedMaterials.ElementAtOrDefault(targetMaterialSlot) is not { } material)
        {
            return false;
        }
        (_materia, _priTargetMaterialSlot) = (material, targetMaterialSlot);
        return true;
    }

    private void Show()
    {
        // X and Y are passed on as the scale; an all-zero vector or a missing material gives 1 by
        // 1.
        var place = _materia?.GetVector("_MainTex") ?? default;
        _materia?.SetTexturePlace("_MainTex", _MainTexVector, place == default ? Vector2.One : new(place.X, place.Y));
    }
}
