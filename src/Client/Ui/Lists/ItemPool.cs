namespace Client;

/// <summary>Items of one template: idle ones wait switched off below the list and are used again, the one idle longest first.</summary>
/// <param name="template">What they are copies of.</param>
/// <param name="parent">Where they stand.</param>
/// <param name="prepare">Gets each new one once.</param>
internal sealed class ItemPool(Node template, Node parent, Action<Node>? prepare = null)
{
    private readonly Queue<Node> _idle = [];

    public List<Node> Used { get; } = [];

    public Node Take()
    {
        Node? item;
        while (_idle.TryDequeue(out item) && item.IsDestroyed)
        {
        }
        if (item == null)
        {
            item = template.Copy(parent);
            // The pointer reaches only the layer of the window, and a template that was loaded by itself has another.
            item.SetLayer(parent.Layer, true);
            // Lists that run from right to left are turned round; what stands in them is not.
            item.LocalRotation *= parent.LocalRotation;
            prepare?.Invoke(item);
        }
        (item.LocalScale, item.LocalPosition) = (Vector3.One, default);
        item.OwnActive = true;
        Used.Add(item);
        return item;
    }

    public void Free(Node item)
    {
        Used.Remove(item);
        Idle(item, true);
    }

    /// <param name="clearNames">They lose the names that their users gave them.</param>
    public void FreeAll(bool clearNames = true)
    {
        Used.ForEach(item => Idle(item, clearNames));
        Used.Clear();
    }

    private void Idle(Node item, bool clearName)
    {
        if (!item.IsDestroyed)
        {
            item.OwnActive = false;
            if (clearName)
            {
                item.Name = "scrollViewItemTmp";
            }
            _idle.Enqueue(item);
        }
    }
}
