using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>Lets its node give way a little while it is pressed.</summary>
public abstract class PressScaler : Component, IPointerTarget
{
    private const float Seconds = 0.08f;

    public bool ScalesWhenPressed = true;

    public float PressedScale = 0.94f;

    private Routine? _change;
    private Vector3 _rest;
    private bool _isChanged;

    public virtual void OnPress(bool down)
    {
        if (down && ScalesWhenPressed && !_isChanged)
        {
            _isChanged = true;
            _rest = Node.LocalScale;
        }
        if (_isChanged)
        {
            _change?.Stop();
            _change = StartRoutine(Scale(down));
        }
    }

    protected override void OnDisabled() => Restore();

    private IEnumerator Scale(bool down)
    {
        Vector3 from = Node.LocalScale;
        Vector3 to = down ? _rest * PressedScale : _rest;
        for (float time = 0; time < Seconds; time += Clock.RealDelta)
        {
            Node.LocalScale = Vector3.Lerp(from, to, time / Seconds);
            yield return null;
        }
        Node.LocalScale = to;
        _isChanged = down;
    }

    private void Restore()
    {
        if (_isChanged)
        {
            _isChanged = false;
            Node.LocalScale = _rest;
        }
    }
}
