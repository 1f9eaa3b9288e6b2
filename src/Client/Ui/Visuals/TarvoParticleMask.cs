namespace Client;

/// <summary>Cuts particles off at the edges of the panels that they lie in.</summary>
[Pending]
public sealed class TarvoParticleMask : Component
{
    public void RefreshTargets() { }

    public void RefreshPanle() { }
}
