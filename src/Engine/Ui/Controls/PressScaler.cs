/*
 * Eases a node to another scale while it is held and back on release. OnPress notes the rest state
 * and starts Scale, which calls Show step by step. Disabling restores the rest state at once.
 */
using System.Collections;

namespace Engine;

/// <summary>Lets its node give way a little while it is pressed. Its collider keeps its size, so that a press at the edge is a click, too.</summary>
public abstract class PressScaler : Component, IPointerTarget
{
    private const float Seconds = 0.08f;

    public bool ScalesWhenPressed = true;

    /// <summary>
    /// Must not be 0, since Show divides by it.
    /// </summary>
    public float PressedScale = 0.94f;

    private Routine? _change;
    private BoxCollider? _box;
    private Vector3 _rest;
    private Vector3 _boxSize;
    private Vector3 _boxCenter;
    private float _factor = 1;
    private bool _isChanged;

    public virtual void OnPress(bool down)
    {
        // A press during the way back keeps the noted rest state; the scale read then would be a
        // half-changed one.
        if (down && ScalesWhenPressed && !_isChanged)
        {
            _isChanged = true;
            _rest = Node.LocalScale;
            _box = Node.Get<BoxCollider>();
            (_boxSize, _boxCenter) = (_box?.Size ?? default, _box?.Center ?? default);
        }
        if (_isChanged)
        {
            _change?.Stop();
            _change = StartRoutine(Scale(down));
        }
    }

    protected override void OnDisabled()
    {
        if (_isChanged)
        {
            Show(1);
            _isChanged = false;
        }
    }

    private IEnumerator Scale(bool down)
    {
        // Starting from the factor now shown avoids a jump when a press is cut short.
        float from = _factor, to = down ? PressedScale : 1;
        for (float time = 0; time < Seconds; time += Clock.SeenDelta)
        {
            Show(Geometry.Lerp(from, to, time / Seconds));
            yield return null;
        }
        Show(to);
        _isChanged = down;
    }

    private void Show(float factor)
    {
        _factor = factor;
        Node.LocalScale = _rest * factor;
        if (_box is { IsDestroyed: false } box)
        {
            // At 0.94, a width of 100 becomes about 106.4, which the node's scale brings back to
            // 100.
            box.Size = _boxSize / factor;
            box.Center = _boxCenter / factor;
        }
    }
}
