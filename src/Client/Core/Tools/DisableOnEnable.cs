namespace Client;

/// <summary>Switches its node off again whenever it is switched on.</summary>
public sealed class DisableOnEnable : Component
{
    protected override void OnEnabled() => Node.SetActive(false);
}
