/*
 * Defines timers due by time, by frame or by condition, and the list that runs them. Each Update
 * merges new timers and then sweeps; Call runs the callback and marks a finished timer as removed,
 * and the sweep drops it. Cancelling an active timer sets the same mark.
 */
namespace Client;

public sealed partial class TimerSys
{
    /// <summary>
    /// Raised before use, so the first id is 1 and 0 stays free for "no timer".
    /// </summary>
    private static int s_lastId;

    public abstract class TimerEventBase(CallBack callBack)
    {
        protected readonly CallBack m_callBack = callBack;

        public bool isRemoved { get; internal set; }

        public int m_seq { get; } = ++s_lastId;

        public virtual void Call()
        {
            Run();
            isRemoved = true;
        }

        /// <summary>False when the callback failed.</summary>
        protected bool Run()
        {
            try
            {
                m_callBack();
                return true;
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "a timer");
                return false;
            }
        }
    }

    public sealed class TimerEvent(CallBack callBack, double interval, int repeatTime) : TimerEventBase(callBack)
    {
        private int m_repeateTime = repeatTime;

        public double m_destTime { get; private set; } = Clock.RealTime + interval;

        public override void Call()
        {
            // The or-assignment keeps the mark of a callback that cancelled its own timer.
            isRemoved |= !Run();
            if (m_repeateTime > 0)
            {
                m_repeateTime--;
            }
            // A count of 3 goes 2, 1, 0 and ends after the third call; -1 is not lowered and runs
            // on.
            isRemoved |= m_repeateTime is 0 or < -1;
            // Adds to the planned time, so delays don't pile up: with an interval of 2, a call due
            // at 12 but run at 12.3 is next due at 14.
            m_destTime += interval;
        }
    }

    public sealed class FrameEvent(CallBack callBack, int leftFrame) : TimerEventBase(callBack)
    {
        public int m_destFrame { get; } = Clock.Frame + leftFrame;
    }

    public sealed class WaitUntilEvent(CallBack callBack, Func<bool> waitUntil) : TimerEventBase(callBack)
    {
        public Func<bool> m_waitUnitl { get; } = waitUntil;
    }

    /// <summary>Timers in the order they were made. New ones wait until the next <see cref="Merge"/>, so callbacks may add and cancel.</summary>
    private sealed class TimerList<T>
        where T : TimerEventBase
    {
        private readonly List<T> _active = [];
        private readonly List<T> _pending = [];

        public int Add(T timer)
        {
            _pending.Add(timer);
            return timer.m_seq;
        }

        public void Merge()
        {
            _active.AddRange(_pending);
            _pending.Clear();
        }

        /// <summary>
        /// An active timer is only marked, as taking it out would shift the entries under a running
        /// sweep. Unknown ids do nothing.
        /// </summary>
        public void Remove(int seq)
        {
            var index = _pending.FindIndex(timer => timer.m_seq == seq);
            if (index >= 0)
            {
                _pending.RemoveAt(index);
            }
            else if (_active.Find(timer => timer.m_seq == seq) is { } active)
            {
                active.isRemoved = true;
            }
        }

        /// <summary>
        /// Pending timers are spared and join with the next Merge.
        /// </summary>
        public void ClearActive()
        {
            foreach (var timer in _active)
            {
                timer.isRemoved = true;
            }
        }

        /// <summary>
        /// Closes gaps in the same pass: when B of A, B, C has ended, C moves to index 1 and the
        /// tail from index 2 is cut.
        /// </summary>
        public void Sweep<TNow>(TNow now, Func<T, TNow, bool> isDue)
        {
            var kept = 0;
            for (var i = 0; i < _active.Count; i++)
            {
                var timer = _active[i];
                if (!timer.isRemoved && IsDue(timer, now, isDue))
                {
                    timer.Call();
                }
                if (!timer.isRemoved)
                {
                    _active[kept++] = timer;
                }
            }
            _active.RemoveRange(kept, _active.Count - kept);
        }

        /// <summary>
        /// A condition that throws ends only its own timer; let out, the exception would stop the
        /// sweep for those behind it.
        /// </summary>
        private static bool IsDue<TNow>(T timer, TNow now, Func<T, TNow, bool> isDue)
        {
            try
            {
                return isDue(timer, now);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "the condition of a timer");
                timer.isRemoved = true;
                return false;
            }
        }
    }
}
