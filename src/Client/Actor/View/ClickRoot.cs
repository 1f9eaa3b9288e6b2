namespace Client;

/// <summary>Hands clicks on the models below it to their controllers.</summary>
[Pending]
public sealed class ClickRoot : Component
{
    public void CreateUI() { }
}
