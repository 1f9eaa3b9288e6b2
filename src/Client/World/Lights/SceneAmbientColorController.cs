/*
 * Reports contacts through static events shared by all such areas, passing itself and the other
 * collider's node. It applies no colour by itself.
 */
namespace Client;

/// <summary>An area with a light of its own colour.</summary>
public sealed class SceneAmbientColorController : Component
{
    public static Action<SceneAmbientColorController, Node?>? OnEnter, OnExit;

    public Color m_TargetColor = Color.White;
    public float m_ColorChangeSpeed = 0.5f;

    protected override void OnContactBegin(Collider other) => OnEnter?.Invoke(this, other.Node);

    protected override void OnContactEnd(Collider other) => OnExit?.Invoke(this, other.Node);
}
