namespace Client;

/// <summary>A queue that also takes items at its front.</summary>
public sealed class LinkedListQueue<T>
{
    private readonly LinkedList<T> innerList = new();

    public int Count => innerList.Count;

    public void Push(T item) => innerList.AddLast(item);

    public void Enqueue(T item) => Push(item);

    public void PushToFirst(T item) => innerList.AddFirst(item);

    /// <summary>The first item, or the default value of an empty queue.</summary>
    public T? Dequeue()
    {
        if (innerList.First is not { } first)
        {
            return default;
        }
        innerList.RemoveFirst();
        return first.Value;
    }

    public void Clear() => innerList.Clear();
}
