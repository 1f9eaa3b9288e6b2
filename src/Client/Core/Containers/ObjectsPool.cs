namespace Client;

/// <summary>
/// Entries that each carry one lazily made object, whose Dispose resets it before it is used again. Take them through an
/// <see cref="ObjectPoolRef{T}"/>. A full pool hands out single entries that it does not take back.
/// </summary>
public sealed class ObjectsPool<T>
    where T : class, IDisposable, new()
{
    private const int DefaultSize = 5;
    private const int DefaultMaxSize = 1024;

    // One lock for all pools of the type, as their handles may be finalised on another thread.
    private static readonly Lock syncRoot = new();

    private ObjectPoolInstance? curAvailableInst;

    public ObjectsPool(int maxSize, int size)
    {
        Size = size < 1 ? DefaultSize : size;
        MaxSize = maxSize < 1 ? DefaultMaxSize : maxSize;
        InitFreeList(0, Size);
    }

    public ObjectsPool(int size)
        : this(DefaultMaxSize, size) { }

    public int Size { get; private set; }

    public int MaxSize { get; }

    public bool CanExpand { get; private set; } = true;

    public ObjectPoolInstance Fetch()
    {
        lock (syncRoot)
        {
            if (curAvailableInst == null)
            {
                Expand();
            }
            var entry = curAvailableInst!;
            entry.IsInUse = true;
            curAvailableInst = entry.GetNext();
            entry.SetNext(null);
            return entry;
        }
    }

    public void Return(ObjectPoolInstance instance)
    {
        lock (syncRoot)
        {
            instance.IsInUse = false;
            instance.SetNext(curAvailableInst);
            curAvailableInst = instance;
        }
    }

    public void Shrink() { }

    private void Expand()
    {
        if (!CanExpand || Size >= MaxSize)
        {
            curAvailableInst = new ObjectPoolInstance(null);
            return;
        }
        var size = Size * 2;
        if (size > MaxSize)
        {
            size = MaxSize;
            CanExpand = false;
        }
        InitFreeList(Size, size);
        Size = size;
    }

    private void InitFreeList(int offSet, int len)
    {
        ObjectPoolInstance? next = null;
        for (var i = len - 1; i >= offSet; i--)
        {
            var entry = new ObjectPoolInstance(this);
            entry.SetNext(next);
            next = entry;
        }
        curAvailableInst = next;
    }

    public sealed class ObjectPoolInstance(ObjectsPool<T>? pool)
    {
        private T? instance;
        private ObjectPoolInstance? next;

        public bool IsFromPool { get; set; } = pool != null;

        public bool IsInUse { get; internal set; }

        public T Value => instance ??= new T();

        internal T? Made => instance;

        public void SetNext(ObjectPoolInstance? entry) => next = entry;

        public ObjectPoolInstance? GetNext() => next;
    }
}
