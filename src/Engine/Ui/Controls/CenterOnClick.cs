namespace Engine;

/// <summary>An item of a centring list that comes to the middle when it is clicked.</summary>
public sealed class CenterOnClick : Component, IPointerTarget
{
    public void OnClick() => Node.Parent?.GetAbove<CenterOnChild>()?.CenterOn(Node);
}
