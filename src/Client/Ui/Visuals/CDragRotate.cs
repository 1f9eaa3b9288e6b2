using System.Numerics;

namespace Client;

/// <summary>Turns a shown model by drags.</summary>
[Pending]
public sealed class CDragRotate : Component, IPointerTarget
{
    private const float DegreesPerPixel = 0.5f;

    public bool m_canDragRotate = true;

    private Node? _model;

    /// <param name="trans">The model.</param>
    /// <param name="camera">Through which it is seen.</param>
    /// <param name="isPlayer">It shows the player.</param>
    /// <param name="sex">Whose poses it has.</param>
    /// <param name="isReset">Begin unturned.</param>
    /// <param name="rotationTrans">Where drags are felt; none for this node.</param>
    /// <param name="idle">The pose that it comes back to.</param>
    public void Init(Node trans, Camera? camera, bool isPlayer, Sex sex, bool isReset, Node? rotationTrans, string idle) => _model = trans;

    void IPointerTarget.OnDrag(Vector2 delta)
    {
        if (m_canDragRotate && !EngineObject.IsGone(_model))
        {
            _model!.LocalRotation *= Geometry.Rotation(0, -delta.X * DegreesPerPixel, 0);
        }
    }
}
