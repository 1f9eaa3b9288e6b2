namespace Client;

/// <summary>Lights a figure up for a moment: hits, and what else shows on the whole body.</summary>
public sealed class ShaderController : Component
{
    private const string Light = "_HitLight";
    private const float Seconds = 0.15f;

    private Renderer[] _renderers = [];
    private float _left;

    /// <summary>Looks again for what it lights, after the meshes have changed.</summary>
    public void LoadMeshInfo() => _renderers = [.. Node.GetAllBelow<Renderer>(withInactive: true)];

    /// <summary>A white flash.</summary>
    public void HitLightOn()
    {
        _left = Seconds;
        Show(1);
        Enabled = true;
    }

    protected override void OnWake()
    {
        LoadMeshInfo();
        Enabled = false;
    }

    protected override void OnFrame()
    {
        _left -= Clock.Delta;
        Show(Math.Max(_left / Seconds, 0));
        Enabled = _left > 0;
    }

    private void Show(float strength)
    {
        foreach (var renderer in _renderers)
        {
            if (!renderer.IsDestroyed && renderer.Material is { } material)
            {
                material.SetFloat(Light, strength);
            }
        }
    }
}
