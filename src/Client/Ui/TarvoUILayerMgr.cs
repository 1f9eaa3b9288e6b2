namespace Client;

/// <summary>Hands out the places in which windows stand beside each other.</summary>
[Pending]
public sealed class TarvoUILayerMgr : Component;
