/*
 * Calls a list of delegates in the order of their registration. The Invoke overloads bundle their
 * arguments and give Deliver a call that casts each handler to the matching Action. While Deliver
 * runs, removals are only noted in a second list, which the outermost delivery applies at its end,
 * so that positions in the running loop stay valid. Nothing here locks, so callers must not use it
 * from several threads at once.
 */
namespace Client;

/// <summary>
/// A multicast list of handlers without duplicates. A handler removed during a delivery is still reached by it and gone
/// afterwards. A handler that fails ends the delivery and is logged.
/// </summary>
public sealed class FastEvent<T> : EventRouter.IHandlers
    where T : Delegate
{
    private readonly List<T> m_Handlers = [];
    private readonly List<T> m_ListToRemoveHandlers = [];
    /// <summary>
    /// A depth, not a flag: a handler that invokes the same event raises it to 2, and removals wait
    /// until it is back at 0.
    /// </summary>
    private int m_IsDuringInvocation;

    public void RegisterHandler(T handlerCallback)
    {
        if (!m_Handlers.Contains(handlerCallback))
        {
            m_Handlers.Add(handlerCallback);
        }
    }

    public void UnRegisterHandler(T handlerCallback)
    {
        if (m_IsDuringInvocation == 0)
        {
            m_Handlers.Remove(handlerCallback);
        }
        else if (!m_ListToRemoveHandlers.Contains(handlerCallback))
        {
            m_ListToRemoveHandlers.Add(handlerCallback);
        }
    }

    public void RemoveHander(object target)
    {
        // Runs backwards because outside a delivery each match is removed at once, which shifts
        // only the positions already visited.
        for (var i = m_Handlers.Count - 1; i >= 0; i--)
        {
            if (m_Handlers[i].Target == target)
            {
                UnRegisterHandler(m_Handlers[i]);
            }
        }
    }

    public void Invoke() => Deliver(0, static (handler, _) => (handler as Action)?.Invoke());

    /// <summary>
    /// A handler whose type does not fit the arguments casts to null and is skipped without a log
    /// entry.
    /// </summary>
    public void Invoke<T1>(T1 arg) => Deliver(arg, static (handler, arg) => (handler as Action<T1>)?.Invoke(arg));

    public void Invoke<T1, T2>(T1 arg1, T2 arg2) =>
        Deliver((arg1, arg2), static (handler, args) => (handler as Action<T1, T2>)?.Invoke(args.arg1, args.arg2));

    public void Invoke<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3) =>
        Deliver((arg1, arg2, arg3), static (handler, args) => (handler as Action<T1, T2, T3>)?.Invoke(args.arg1, args.arg2, args.arg3));

    public void Invoke<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        Deliver(
            (arg1, arg2, arg3, arg4),
            static (handler, args) => (handler as Action<T1, T2, T3, T4>)?.Invoke(args.arg1, args.arg2, args.arg3, args.arg4));

    public static void LogException(Exception exception) =>
        Log.Error($"""
            Caught an exception while calling FastEvent.Invoke().
            Arguments :
            Exception message :
            {exception.Message}
            Call stack :
            {exception.StackTrace}
            """);

    private void Deliver<TArgs>(TArgs args, Action<T, TArgs> call)
    {
        m_IsDuringInvocation++;
        try
        {
            // The count is read anew on each pass, so a handler registered during the delivery is
            // still reached by it.
            for (var i = 0; i < m_Handlers.Count; i++)
            {
                call(m_Handlers[i], args);
            }
        }
        catch (Exception fault)
        {
            LogException(fault);
        }
        // Reached after a failed handler too, since the catch ends the exception.
        m_IsDuringInvocation--;
        RemoveUnuseHandles();
    }

    private void RemoveUnuseHandles()
    {
        if (m_IsDuringInvocation > 0 || m_ListToRemoveHandlers.Count == 0)
        {
            return;
        }
        foreach (var handler in m_ListToRemoveHandlers)
        {
            m_Handlers.Remove(handler);
        }
        m_ListToRemoveHandlers.Clear();
    }
}
