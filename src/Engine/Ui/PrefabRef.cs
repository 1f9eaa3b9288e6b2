namespace Engine;

/// <summary>
/// Stands in a template for another one. When the template is copied, the node is replaced by an instance of the other, with its name,
/// place and sibling index.
/// </summary>
public sealed class PrefabRef : Component
{
    public string path = "";

    static PrefabRef() => CopyHooks.Install();
}
