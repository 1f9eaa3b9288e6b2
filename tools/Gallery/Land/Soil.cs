/*
 * Hands pointer clicks and drags on its node to two optional actions; a click passes on the last
 * hit point, unless the touch is dragging or there is none.
 */
using System.Numerics;
using Engine;

namespace Gallery.Land;

/// <summary>Hears clicks and drags on the ground.</summary>
internal sealed class Soil : Component, IPointerTarget
{
    public Action<Vector3>? Clicked { get; set; }

    public Action<Vector2>? Dragged { get; set; }

    void IPointerTarget.OnClick()
    {
        if (EventCamera.CurrentTouch is { IsDragging: false })
        {
            Clicked?.Invoke(EventCamera.LastHitPoint);
        }
    }

    void IPointerTarget.OnDrag(Vector2 delta) => Dragged?.Invoke(delta);
}
