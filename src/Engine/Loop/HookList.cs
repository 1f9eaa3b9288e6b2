namespace Engine;

/// <summary>The running components that have one frame hook, in the order in which they came.</summary>
internal sealed class HookList(Hook hook)
{
    private readonly List<Component> _components = [];

    public void Enter(Component component)
    {
        if (component.Has(hook) && (component.Listed & 1 << (int)hook) == 0)
        {
            component.Listed |= 1 << (int)hook;
            _components.Add(component);
        }
    }

    /// <summary>Runs the hook of each component that was there at the beginning, then drops those that stopped running.</summary>
    public void Run(bool paused = false)
    {
        var count = _components.Count;
        var anyLeft = false;
        for (var i = 0; i < count; i++)
        {
            var component = _components[i];
            if (component.IsRunning)
            {
                component.StartOnce();
                component.Guard(hook, null, paused);
            }
            anyLeft |= !component.IsRunning;
        }
        if (anyLeft)
        {
            _components.RemoveAll(Leaves);
        }
    }

    public void Clear() => _components.Clear();

    private bool Leaves(Component component)
    {
        if (component.IsRunning)
        {
            return false;
        }
        component.Listed &= ~(1 << (int)hook);
        return true;
    }
}
