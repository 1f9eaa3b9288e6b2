namespace tarvo;

/// <summary>An answer or a push of a game server. The body is absent when the packet held none.</summary>
public sealed class SCPackage
{
    public SCPackageHead? head;
    public SCPackageBody? body;
}
