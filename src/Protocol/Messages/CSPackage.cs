namespace tarvo;

/// <summary>A request to a game server. Never encoded as a whole: the head has a binary form of its own, the body follows it.</summary>
public sealed class CSPackage
{
    public CSPackageHead? head;
    public CSPackageBody? body;
}
