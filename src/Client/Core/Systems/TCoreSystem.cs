namespace Client;

/// <summary>The base of every game system: one object per class, reached as <c>Instance</c>. <typeparamref name="T"/> is the class itself.</summary>
public abstract class TCoreSystem<T> : ICoreSystem, IOwnInstance
    where T : TCoreSystem<T>
{
    private static T s_instance = null!;
    private readonly int[] _executeOrders = new int[(int)SystemModuleType.Count];

    /// <summary>The system; null until the registry has created it.</summary>
    public static T Instance => Volatile.Read(ref s_instance);

    public SystemLevel m_SystemLevel { get; set; }

    public virtual void SetExecuteOrder(SystemModuleType type, int value) => _executeOrders[(int)type] = value;

    public virtual int GetExecuteOrder(SystemModuleType type) => _executeOrders[(int)type];

    void IOwnInstance.BecomeInstance() => Volatile.Write(ref s_instance, (T)this);
}
