namespace Client;

/// <summary>What the wardrobe needs to place its buttons.</summary>
[RegisterSystem(typeof(CShizhuangSys), isInitNeed: false)]
public sealed class CShizhuangSys : TCoreSystem<CShizhuangSys>
{
    /// <summary>Where a node of the scene stands on the screen, with its depth.</summary>
    public Vector3 getTransScreenPos(Node node) => BaseUI.GetMainCamera()?.WorldToScreen(node.Position) ?? default;

    /// <summary>Null when there is no such child.</summary>
    public Node? getTransChild(Node? node, int index) => node is { IsDestroyed: false } ? node.Children.ElementAtOrDefault(index) : null;
}
