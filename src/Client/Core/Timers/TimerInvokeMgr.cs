/*
 * Makes timers through TimerSys and notes their ids, so that they can be cancelled by name or all
 * together. Names are optional: m_nameSeq holds the latest id of each name, while
 * m_invokeListHandles also takes those without one.
 */
namespace Client;

/// <summary>Timers under names: starting one replaces the earlier one of its name. They follow the timer service and outlive logouts.</summary>
public sealed class TimerInvokeMgr : TSingleton<TimerInvokeMgr>
{
    private readonly Dictionary<string, int> m_nameSeq = [];
    private readonly List<int> m_invokeListHandles = [];

    public int Invoke(TimerSys.CallBack callBack, float repetaTime, string? invokeName = null) =>
        Keep(TimerSys.Instance.AddTimerEventByLeftTime(callBack, repetaTime), invokeName);

    /// <summary>
    /// The -1 repeats without end; false puts the first call one interval from now.
    /// </summary>
    public int InvokeRepeating(TimerSys.CallBack callBack, float repetaTime, string? invokeName = null) =>
        Keep(TimerSys.Instance.AddRepeatTimerEvent(callBack, repetaTime, -1, false), invokeName);

    public void CancelInvoke(string invokeName)
    {
        if (m_nameSeq.Remove(invokeName, out var id))
        {
            Cancel(id);
        }
    }

    public void CancelInvoke()
    {
        m_nameSeq.Clear();
        // Goes to TimerSys directly, as Cancel would change the list under the loop.
        foreach (var id in m_invokeListHandles)
        {
            TimerSys.Instance.RemoveTimerEvt(id);
        }
        m_invokeListHandles.Clear();
    }

    private int Keep(int id, string? name)
    {
        m_invokeListHandles.Add(id);
        if (!string.IsNullOrEmpty(name))
        {
            // Must precede Add, which throws on a name already held.
            CancelInvoke(name);
            m_nameSeq.Add(name, id);
        }
        return id;
    }

    private void Cancel(int id)
    {
        TimerSys.Instance.RemoveTimerEvt(id);
        m_invokeListHandles.Remove(id);
    }
}
