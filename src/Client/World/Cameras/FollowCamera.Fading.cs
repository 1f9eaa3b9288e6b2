namespace Client;

/// <summary>Makes what stands between the camera and the hero see-through.</summary>
public partial class FollowCamera
{
    private const string FadingTag = "alphahide";
    private const string FadedShader = "Transparent/Diffuse";
    private const float Head = 1.7f;

    /// <summary>A crown as near as this to the camera fills the picture, also from the side. So does a house. Talks have more room.</summary>
    private const float Elbowroom = 2, TalkRoom = 4, HouseRoom = 2.5f;

    /// <summary>A flag as near as this covers a third of the picture from the side.</summary>
    private const float SideRoom = 3;

    /// <summary>What is faded now, with the shader that it had.</summary>
    private readonly Dictionary<Node, string> alphaHideDic = [];

    private readonly RayHit[] _veils = new RayHit[16];
    private readonly Collider[] _near = new Collider[48];
    private HashSet<Node> m_colliderObject = [];
    private HashSet<Node> m_lastColliderObject = [];
    private float Camera_OcclusionAlpha;

    /// <summary>Fades all that may be faded between the camera and the target, and brings back what no longer stands there.</summary>
    public void HandleRaysHitAlpha()
    {
        if (target == null)
        {
            return;
        }
        (m_colliderObject, m_lastColliderObject) = (m_lastColliderObject, m_colliderObject);
        m_colliderObject.Clear();
        // So near, even its glass would fill the picture.
        FadeAround(IsTalking ? TalkRoom : Elbowroom, FadingTag, 0);
        FadeAround(HouseRoom, WallTag, 0);
        FadeAround(SideRoom, FadingTag, Camera_OcclusionAlpha);
        FadeUpTo(Focus);
        FadeUpTo(target.position + new Vector3(0, Head, 0));
        if (Partner is { } partner)
        {
            FadeUpTo(partner.position + new Vector3(0, Head, 0));
        }
        foreach (var left in m_lastColliderObject)
        {
            if (!m_colliderObject.Contains(left) && alphaHideDic.Remove(left, out var shader) && FaceOf(left) is { } renderer)
            {
                foreach (var material in renderer.SharedMaterials)
                {
                    (material.Shader, material.Color) = (shader, Color.White);
                }
            }
        }
    }

    /// <summary>Looks from the place to the camera, which may stand inside a house.</summary>
    private void FadeUpTo(Vector3 place)
    {
        var way = Node.Position - place;
        var count = Physics.RayAll(place, way, _veils, way.Length(), 1 << LayerConstants.Building);
        foreach (var hit in _veils.AsSpan(0, count))
        {
            if (CanFade(hit.Node) && m_colliderObject.Add(hit.Node))
            {
                Fade(hit.Node, Camera_OcclusionAlpha);
            }
        }
    }

    private void FadeAround(float radius, string tag, float alpha)
    {
        var count = Physics.Overlap(Node.Position, radius, _near, 1 << LayerConstants.Building, triggers: true);
        foreach (var thing in _near.AsSpan(0, count))
        {
            if (thing.Node.Tag == tag && m_colliderObject.Add(thing.Node))
            {
                Fade(thing.Node, alpha);
            }
        }
    }

    /// <summary>A house whose roof alone is in the way doesn't push the camera; it fades like an awning.</summary>
    private bool CanFade(Node thing) => thing.Tag == FadingTag || (thing.Tag == WallTag && !m_isRayhitPush);

    private static Renderer? FaceOf(Node thing) =>
        thing.IsDestroyed ? null : (Renderer?)thing.GetBelow<MeshRenderer>() ?? thing.GetBelow<SkinnedRenderer>();

    private void Fade(Node thing, float alpha)
    {
        if (FaceOf(thing) is not { Materials: { Length: > 0 } materials } || (alphaHideDic.ContainsKey(thing) && materials[0].Color.A == alpha))
        {
            return;
        }
        alphaHideDic.TryAdd(thing, materials[0].Shader);
        foreach (var material in materials)
        {
            (material.Shader, material.Color) = (FadedShader, new(1, 1, 1, alpha));
        }
    }
}
