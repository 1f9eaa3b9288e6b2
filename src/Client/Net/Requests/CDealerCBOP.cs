namespace Client;

/// <summary>A request that waits for its answer.</summary>
public sealed class CDealerCBOP(Delegate cb, CNetSendOption op, CSPackage req, bool canAbandon = true, object? parentTarget = null) : CDealerCB(cb)
{
    public readonly CNetSendOption m_op = op;
    public readonly CSPackage m_req = req;
    public readonly bool m_canAbandon = canAbandon;

    /// <summary>Whose request it is; it is dropped together with its owner.</summary>
    public readonly object? m_cbTarget = parentTarget ?? cb.Target;

    /// <summary>When it was last sent, in real seconds since the start.</summary>
    public double m_sendTime = Clock.RealTime;

    /// <summary>It will be sent again after the reconnection that is under way.</summary>
    public bool m_isAddWaitQueue;

    public override bool EqualsTarget(object? target) => target != null && ReferenceEquals(m_cbTarget, target);

    public override bool EqualsType<T>() => m_cbTarget?.GetType() == typeof(T);
}
