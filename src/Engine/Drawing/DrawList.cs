namespace Engine.Drawing;

/// <summary>Things to draw, with the key that orders them. Keeps its memory from frame to frame.</summary>
internal sealed class DrawList
{
    private DrawItem[] _items = new DrawItem[256];
    private ulong[] _keys = new ulong[256];
    private int[] _order = new int[256];

    public int Count { get; private set; }

    /// <summary>The items in the order of their keys, after <see cref="Sort"/>.</summary>
    public ref DrawItem this[int place] => ref _items[_order[place]];

    public void Clear()
    {
        // Gone meshes and nodes must not be kept alive from here.
        Array.Clear(_items, 0, Count);
        Count = 0;
    }

    public void Add(ulong key, in DrawItem item)
    {
        if (Count == _items.Length)
        {
            Array.Resize(ref _items, Count * 2);
            Array.Resize(ref _keys, Count * 2);
            Array.Resize(ref _order, Count * 2);
        }
        _items[Count] = item;
        _keys[Count] = key;
        _order[Count] = Count;
        Count++;
    }

    public void Sort() => Array.Sort(_keys, _order, 0, Count);
}
