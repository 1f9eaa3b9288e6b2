using System.Numerics;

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
        Node? item = null;
        while (_idle.TryDequeue(out item) && item.IsDestroyed)
        {
        }
        if (item == null)
        {
            item = template.Copy(parent);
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
        Idle(item);
    }

    public void FreeAll()
    {
        Used.ForEach(Idle);
        Used.Clear();
    }

    private void Idle(Node item)
    {
        if (!item.IsDestroyed)
        {
            item.OwnActive = false;
            item.Name = "scrollViewItemTmp";
            _idle.Enqueue(item);
        }
    }
}
