/*
 * Finds the classes marked with RegisterSystemAttribute, builds them phase by phase and files each
 * system under every life-cycle interface it implements. LoadingSystem fills the lists, and
 * ModifySystemModuleExecuteOrder sorts them, which must come before OnInit for the orders to count
 * there. The update methods, OnReset and OnRelease then walk their own lists. Both phases share
 * these lists, so a system takes part from the moment it is added.
 */
using System.Reflection;

namespace Client;

/// <summary>The registry of all game systems: creates them in two phases and drives their life cycle on the main thread.</summary>
public sealed class SystemManager : TSingleton<SystemManager>
{
    /// <summary>
    /// The assembly is scanned once, on first use. Lazy lets the main and the loader thread ask
    /// together: one scans, the other waits.
    /// </summary>
    private static readonly Lazy<RegisterSystemAttribute[]> s_registered = new(FindRegisteredSystems);

    public readonly List<ICoreSystem> m_CoreSystems = [];
    public readonly List<IInitializeable> m_Initializeables = [];
    public readonly List<IUpdateable> m_Updateables = [];
    public readonly List<IFixedUpdateable> m_FixedUpdateables = [];
    public readonly List<ILateUpdateable> m_LateUpdateables = [];
    public readonly List<IResetable> m_Resetables = [];
    /// <summary>
    /// Run before the lists are sorted, so that they can still set execute orders.
    /// </summary>
    public readonly List<Action> m_OnModifySystemModuleExecuteOrder = [];

    private readonly List<Action> m_UpdateList = [];

    /// <summary>Set by the debug tools: faults of a frame are thrown instead of logged.</summary>
    public bool m_isDebugMod;

    /// <summary>Constructs one system and makes it its class's instance. It joins the life cycle with <see cref="AddSystem"/>.</summary>
    public static ICoreSystem Create(Type type)
    {
        var system = (ICoreSystem)Activator.CreateInstance(type, nonPublic: true)!;
        (system as IOwnInstance)?.BecomeInstance();
        return system;
    }

    /// <summary>The registered classes of one phase, in the order in which the client declares them.</summary>
    public static IEnumerable<Type> SystemsOfPhase(bool isPreSys) =>
        s_registered.Value.Where(entry => entry.m_isInit == isPreSys).Select(entry => entry.m_Type);

    /// <summary>
    /// Each system is published and listed before the next is constructed, so a constructor can
    /// reach those created earlier. One that throws ends the loop, and the rest of the phase is not
    /// created.
    /// </summary>
    public void LoadingSystem(bool isPreSys)
    {
        foreach (var type in SystemsOfPhase(isPreSys))
        {
            AddSystem(Create(type));
        }
    }

    public ICoreSystem AddSystem(ICoreSystem sys)
    {
        m_CoreSystems.Add(sys);
        AddTo(m_Initializeables, sys);
        AddTo(m_Updateables, sys);
        AddTo(m_LateUpdateables, sys);
        AddTo(m_FixedUpdateables, sys);
        AddTo(m_Resetables, sys);
        return sys;
    }

    /// <summary>
    /// The order is held by the lists themselves, so a later SetExecuteOrder has no effect until
    /// this runs again.
    /// </summary>
    public void ModifySystemModuleExecuteOrder()
    {
        foreach (var callback in m_OnModifySystemModuleExecuteOrder)
        {
            callback();
        }
        Sort(m_Initializeables, SystemModuleType.Initializeable);
        Sort(m_Resetables, SystemModuleType.Resetable);
        Sort(m_Updateables, SystemModuleType.Updateable);
        Sort(m_LateUpdateables, SystemModuleType.LateUpdateable);
        Sort(m_FixedUpdateables, SystemModuleType.FixedUpdateable);
    }

    /// <summary>Initialises the systems of one phase. One that fails is logged, and the others still start.</summary>
    public void OnInit(bool isPreSys)
    {
        // Counting by index reaches a system that an Init appends, where foreach would throw.
        for (var i = 0; i < m_Initializeables.Count; i++)
        {
            var system = m_Initializeables[i];
            // A class without the attribute gives null, which differs from both true and false, so
            // it is skipped in either phase.
            if (system.GetType().GetCustomAttribute<RegisterSystemAttribute>()?.m_isInit != isPreSys)
            {
                continue;
            }
            try
            {
                TimeProfiler.Time($"{system.GetType().Name}.Init", system.Init);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"{system.GetType().Name}.Init");
            }
        }
    }

    /// <summary>
    /// Faults are caught per entry, so one failing system doesn't cost the others their frame. In
    /// debug mode the filter lets the exception out, and the entries after it are not run.
    /// </summary>
    public void OnUpdate()
    {
        for (var i = 0; i < m_Updateables.Count; i++)
        {
            try
            {
                m_Updateables[i].Update();
            }
            catch (Exception fault) when (!m_isDebugMod)
            {
                Log.Exception(fault, m_Updateables[i].GetType().Name);
            }
        }
        for (var i = 0; i < m_UpdateList.Count; i++)
        {
            try
            {
                m_UpdateList[i]();
            }
            catch (Exception fault) when (!m_isDebugMod)
            {
                Log.Exception(fault, "a per-frame callback");
            }
        }
    }

    public void OnFixedUpdate()
    {
        for (var i = 0; i < m_FixedUpdateables.Count; i++)
        {
            try
            {
                m_FixedUpdateables[i].FixedUpdate();
            }
            catch (Exception fault) when (!m_isDebugMod)
            {
                Log.Exception(fault, m_FixedUpdateables[i].GetType().Name);
            }
        }
    }

    public void OnLateUpdate()
    {
        for (var i = 0; i < m_LateUpdateables.Count; i++)
        {
            try
            {
                m_LateUpdateables[i].LateUpdate();
            }
            catch (Exception fault) when (!m_isDebugMod)
            {
                Log.Exception(fault, m_LateUpdateables[i].GetType().Name);
            }
        }
    }

    /// <summary>
    /// Logs faults even in debug mode, unlike the update loops: stopping halfway would leave data
    /// of the old role in the remaining systems.
    /// </summary>
    public void OnReset()
    {
        for (var i = 0; i < m_Resetables.Count; i++)
        {
            try
            {
                m_Resetables[i].Reset();
            }
            catch (Exception fault)
            {
                Log.Error($"SystemResetError: {fault}");
            }
        }
    }

    /// <summary>
    /// Walks the list in the same direction as OnInit, so systems earlier in the order are already
    /// released when a later one's turn comes.
    /// </summary>
    public void OnRelease()
    {
        for (var i = 0; i < m_Initializeables.Count; i++)
        {
            try
            {
                m_Initializeables[i].Release();
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"{m_Initializeables[i].GetType().Name}.Release");
            }
        }
        m_UpdateList.Clear();
    }

    /// <summary>Calls back once per frame, after the systems. The same method of the same object is kept once.</summary>
    public void RegisterUpdate(Action callback)
    {
        if (!m_UpdateList.Contains(callback))
        {
            m_UpdateList.Add(callback);
        }
    }

    /// <summary>
    /// Delegates compare by target and method, so a new delegate of the same method finds the old
    /// one; an unknown one is ignored.
    /// </summary>
    public void UnRegisterUpdate(Action callback) => m_UpdateList.Remove(callback);

    private static void AddTo<TKind>(List<TKind> list, ICoreSystem system)
    {
        if (system is TKind kind)
        {
            list.Add(kind);
        }
    }

    private static void Sort<TKind>(List<TKind> list, SystemModuleType type)
    {
        // OrderBy is stable: A, B and C with orders 5, 0 and 0 become B, C, A. ToArray must run
        // before Clear, as the lazy query would otherwise read an emptied list.
        var sorted = list.OrderBy(system => ((ICoreSystem)system!).GetExecuteOrder(type)).ToArray();
        list.Clear();
        list.AddRange(sorted);
    }

    /// <summary>
    /// Abstract and open generic classes are left out because Activator can't construct them.
    /// OfType drops the nulls of classes without the attribute.
    /// </summary>
    private static RegisterSystemAttribute[] FindRegisteredSystems() =>
        [.. typeof(SystemManager).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, ContainsGenericParameters: false })
            .Select(type => type.GetCustomAttribute<RegisterSystemAttribute>())
            .OfType<RegisterSystemAttribute>()];
}
