namespace Client;

/// <summary>The names over the heads of actors.</summary>
[Pending]
public sealed class HeadNameModule : ISystemModule
{
    public void SetShowType() { }

    public void PreWarmNameLabel() { }
}
