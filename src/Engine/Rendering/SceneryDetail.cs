namespace Engine;

/// <summary>
/// Says from how far a part of a landscape is worth drawing: most of its triangles lie in small things and in plants, which nobody sees
/// from afar. Where the graphics card is only imitated, that is nearer.
/// </summary>
public sealed class SceneryDetail : Component
{
    private const int FirstGroup = 29;

    public enum Part
    {
        SmallThings,
        Plants,

        /// <summary>What stands in for plants where they are not drawn.</summary>
        PlantsAfar,
    }

    public Part Kind;

    /// <summary>Metres from the camera between which a cull group is drawn.</summary>
    internal static (float From, float To) ReachOf(int group, bool isSoftware) => (Part)(group - FirstGroup) switch
    {
        Part.SmallThings => (0, isSoftware ? 42 : 130),
        Part.Plants => (0, isSoftware ? 58 : 160),
        Part.PlantsAfar => (isSoftware ? 58 : 160, float.PositiveInfinity),
        _ => (0, float.PositiveInfinity),
    };

    protected override void OnEnabled()
    {
        if (Node.Get<Renderer>() is { } renderer)
        {
            renderer.CullGroup = FirstGroup + (int)Kind;
        }
    }
}
