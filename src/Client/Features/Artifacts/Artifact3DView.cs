namespace Client;

/// <summary>Shows an artifact in a window.</summary>
[Pending]
public sealed class Artifact3DView : Tarvo3DView
{
    public void InitArtifact(
        string artifactName, Node rotationTrans, Vector3 scale, RessType ressType, WindowRoot windowRoot, string rootName, string effectName, string ballEffectName)
    {
    }
}
