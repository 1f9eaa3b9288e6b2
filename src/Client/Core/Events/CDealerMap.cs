using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// Callbacks by id, in the order of registration, and by the object they belong to, so that an object drops all of its own at
/// once. Callbacks may be added and removed while a <see cref="BeginWalk">walk</see> runs. Not locked: the owner locks.
/// </summary>
public sealed class CDealerMap<TID, TCB>
    where TID : notnull
    where TCB : CDealerCB
{
    private readonly Dictionary<TID, List<TCB>> m_dealerMap = [];

    // An id stands in an object's list once for each of its callbacks there.
    private readonly Dictionary<object, List<TID>> m_targetMap = new(ReferenceEqualityComparer.Instance);
    private readonly List<Walk> _walks = [];

    private struct Walk
    {
        public List<TCB>? List;
        public int Next;
    }

    public void AddHandle(TID id, TCB _cb)
    {
        if (!m_dealerMap.TryGetValue(id, out var list))
        {
            m_dealerMap.Add(id, list = []);
        }
        foreach (var present in list)
        {
            if (present.cb.Equals(_cb.cb))
            {
                return;
            }
        }
        list.Add(_cb);
        if (_cb.cb.Target is { } target)
        {
            if (!m_targetMap.TryGetValue(target, out var ids))
            {
                m_targetMap.Add(target, ids = []);
            }
            ids.Add(id);
        }
    }

    public void RemoveHandleByTarget(object target)
    {
        if (!m_targetMap.Remove(target, out var ids))
        {
            return;
        }
        for (var i = ids.Count - 1; i >= 0; i--)
        {
            RemoveWhere(ids[i], static (cb, target) => cb.EqualsTarget(target), target);
        }
    }

    public void RemoveHandleByType<T>()
    {
        foreach (var target in m_targetMap.Keys.Where(target => target.GetType() == typeof(T)).ToArray())
        {
            m_targetMap.Remove(target, out var ids);
            for (var i = ids!.Count - 1; i >= 0; i--)
            {
                RemoveWhere(ids[i], static (cb, _) => cb.EqualsType<T>(), target);
            }
        }
    }

    /// <summary>Removes one callback of the id, or all of them when <paramref name="tcb"/> is null.</summary>
    public void RemoveHandleById(TID id, TCB? tcb = null)
    {
        if (!m_dealerMap.TryGetValue(id, out var list))
        {
            return;
        }
        foreach (var present in list)
        {
            if ((tcb == null || present.cb.Equals(tcb.cb)) && present.cb.Target is { } target
                && m_targetMap.TryGetValue(target, out var ids))
            {
                ids.Remove(id);
                if (ids.Count == 0)
                {
                    m_targetMap.Remove(target);
                }
            }
        }
        RemoveWhere(id, static (cb, sought) => sought == null || cb.cb.Equals(((TCB)sought).cb), tcb);
    }

    /// <summary>The live list of the id's callbacks, or null when it has none.</summary>
    public List<TCB>? GetDealer(TID id) => m_dealerMap.GetValueOrDefault(id);

    /// <summary>Starts a walk over the id's callbacks; false when it has none. Walks nest, and each one must be ended.</summary>
    public bool BeginWalk(TID id)
    {
        if (!m_dealerMap.TryGetValue(id, out var list))
        {
            return false;
        }
        _walks.Add(new Walk { List = list });
        return true;
    }

    /// <summary>The next callback of the innermost walk, or null at its end.</summary>
    public TCB? NextOfWalk()
    {
        ref var walk = ref CollectionsMarshal.AsSpan(_walks)[^1];
        return walk.Next < walk.List!.Count ? walk.List[walk.Next++] : null;
    }

    public void EndWalk() => _walks.RemoveAt(_walks.Count - 1);

    private void RemoveWhere(TID id, Func<TCB, object?, bool> matches, object? argument)
    {
        if (!m_dealerMap.TryGetValue(id, out var list))
        {
            return;
        }
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (!matches(list[i], argument))
            {
                continue;
            }
            list.RemoveAt(i);
            foreach (ref var walk in CollectionsMarshal.AsSpan(_walks))
            {
                if (walk.List == list && i < walk.Next)
                {
                    walk.Next--;
                }
            }
        }
        if (list.Count == 0)
        {
            m_dealerMap.Remove(id);
        }
    }
}
