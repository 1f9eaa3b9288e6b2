namespace Engine;

public sealed partial class Node
{
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component by type. On an active node its wake and enabled hooks run before the call returns.</summary>
    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    /// <summary>Adds a component by the name of its class; none, and a warning, when no such class is known.</summary>
    public Component? Add(string className) => ComponentTypes.Find(className) is { } type ? Add(type) : null;

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in _components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }
        return null;
    }

    public Component? Get(string className) => ComponentTypes.Find(className) is { } type ? Get(type) : null;

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest one on this node or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var node = this; node is not null; node = node._parent)
        {
            if (node.Get<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The first one in this subtree, this node first. Switched-off nodes are passed over unless asked for.</summary>
    public T? GetBelow<T>(bool withInactive = false) where T : class
    {
        if (!Active && !withInactive)
        {
            return null;
        }
        if (Get<T>() is { } own)
        {
            return own;
        }
        foreach (var child in _children)
        {
            if (child.GetBelow<T>(withInactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>All in this subtree in the order of the hierarchy, this node first.</summary>
    public List<T> GetAllBelow<T>(bool withInactive = false) where T : class
    {
        List<T> found = [];
        GetAllBelow(found, withInactive);
        return found;
    }

    /// <summary>The components of a type on this node and below it, added to a list of the caller's, which is not cleared.</summary>
    public void GetAllBelow<T>(List<T> into, bool withInactive = false) where T : class
    {
        if (!Active && !withInactive)
        {
            return;
        }
        foreach (var component in _components)
        {
            if (component is T found)
            {
                into.Add(found);
            }
        }
        foreach (var child in _children)
        {
            child.GetAllBelow(into, withInactive);
        }
    }

    /// <summary>Calls a method by name on each component that has it; rarely the right thing.</summary>
    public void Send(string method, object? argument = null)
    {
        foreach (var component in _components.ToArray())
        {
            component.Call(method, argument);
        }
    }

    internal void Remove(Component component) => _components.Remove(component);

    internal void Attach(Component component)
    {
        component.Attach(this);
        _components.Add(component);
    }

    /// <summary>A component that hears of contacts was switched on or off.</summary>
    internal void CountHearer(bool on)
    {
        ContactHearers += on ? 1 : -1;
        if (on && ContactHearers == 1 && Colliders is not null)
        {
            Physics.NoteMoved(this);
        }
    }

    private Component Add(Component component)
    {
        if (IsDestroyed)
        {
            component.Attach(this);
            component.Finish();
        }
        else
        {
            Attach(component);
            component.Refresh();
        }
        return component;
    }
}
