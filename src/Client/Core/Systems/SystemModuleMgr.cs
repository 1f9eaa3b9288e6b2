/*
 * Keeps modules by class and passes the owner's reset and update calls on to them. The owner calls
 * SetParent before RegisterModule, since a module is handed its parent just once, on registration.
 */
namespace Client;

/// <summary>The modules of one game system, at most one per class, driven in the order of registration.</summary>
public sealed class SystemModuleMgr
{
    private readonly TarvoDictionary<Type, ISystemModule> m_modules = new();
    private object? m_parentInstance;

    public void SetParent(object instance) => m_parentInstance = instance;

    public void RegisterModule<T>()
        where T : ISystemModule, new()
    {
        // A second registration keeps the first module and its state.
        if (m_modules.ContainsKey(typeof(T)))
        {
            return;
        }
        var module = new T();
        m_modules.Add(typeof(T), module);
        module.Init();
        module.SetParent(m_parentInstance);
    }

    /// <summary>
    /// Looks up the exact class: a module registered as a derived class is not found under its
    /// base.
    /// </summary>
    public T? GetModule<T>()
        where T : ISystemModule =>
        m_modules.TryGetValue(typeof(T), out var module) ? (T)module : null;

    public void UnRegsiter<T>()
        where T : ISystemModule
    {
        GetModule<T>()?.Release();
        m_modules.Remove(typeof(T));
    }

    public void ModuleReset()
    {
        for (var i = 0; i < m_modules.Count; i++)
        {
            m_modules.GetValue(i).Reset();
        }
    }

    public void ModuleUpdate()
    {
        for (var i = 0; i < m_modules.Count; i++)
        {
            m_modules.GetValue(i).Update();
        }
    }
}
