namespace Client;

/// <summary>The game service of one store; a desktop has none.</summary>
[Pending]
public static class GoogleMgr
{
    public static void GooglePlayGameServiceLogin() { }
}
