namespace Engine;

/// <summary>
/// Says from how far a part of a landscape is worth drawing: most of its triangles lie in small things and in plants, which nobody sees
/// from afar. Where the graphics card is only imitated, that is nearer.
/// </summary>
public sealed class SceneryDetail : Component
{
    public enum Part
    {
        /// <summary>Sinks into the ground before it goes.</summary>
        Grass,
        SmallThings,
        Near,

        /// <summary>What stands in for trees and houses where they are not drawn whole.</summary>
        Afar,
    }

    public Part Kind;

    /// <summary>Metres from the camera between which a part is drawn.</summary>
    internal static (float From, float To) ReachOf(Part? kind, bool isSoftware) => kind switch
    {
        Part.Grass => (0, 40),
        Part.SmallThings => (0, isSoftware ? 30 : 130),
        Part.Near => (0, isSoftware ? 36 : 130),
        Part.Afar => (isSoftware ? 36 : 130, isSoftware ? 130 : float.PositiveInfinity),
        _ => (0, float.PositiveInfinity),
    };

    protected override void OnEnabled()
    {
        if (Node.Get<Renderer>() is { } renderer)
        {
            renderer.Detail = Kind;
            renderer.CastsShadow = Kind is not (Part.Grass or Part.Afar);
        }
    }
}
