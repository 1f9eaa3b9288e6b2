namespace Client;

/// <summary>What scripts may ask of any list. There is no camera for each list any more, so what only concerned that does nothing.</summary>
public sealed partial class TarvoScollView
{
    /// <summary>For its owner to keep.</summary>
    public int m_layer;

    public static void SetLayer(Node go, int layer) => WindowRoot.SetLayer(go, layer);

    /// <summary>The middle of the first cell of each kind.</summary>
    public List<Vector3> getItemStartPos() => [.. Enumerable.Range(0, _kinds.Count).Select(kind => new Vector3(StartOf(kind), 0))];

    public void ResetDragCameraRect() => ResetCameraRect();

    public DragCamera? getDraggableCamera() => null;

    public void SetDepth() { }

    public void setUICameraEnable(bool isActive) { }

    public void SetCameraAtEnd() { }

    public void SetIndexFirst(int show_num, int index) { }

    public void SetLayerGetType(int layer) { }
}
