namespace Client;

/// <summary>
/// Runs jobs one after another, spread over frames. A job is a routine; what it waits for, the queue waits for. Push jobs, then start
/// the queue; stopping it lets the job under way end first.
/// </summary>
/// <param name="m_CoroutineObj">Runs the jobs; the queue stands still once it is switched off or destroyed.</param>
public sealed class CoroutineJobQueue(Component m_CoroutineObj)
{
    private readonly LinkedListQueue<Job> _jobQueue = new();
    private EJobCoroutineState _jobCoroutineState;
    private Routine? _processing;
    private bool _isStarting;

    public delegate IEnumerator? JobCallback(object? param);

    public enum EJobCoroutineState
    {
        NotRunning = 0,
        Running = 1,
        Stopping = 2,
    }

    public enum JobPriority
    {
        Normal = 0,

        /// <summary>Before all that wait.</summary>
        High = 1,
    }

    public EJobCoroutineState m_jobCoroutineState => _isStarting || _processing is { IsOver: false } ? _jobCoroutineState : EJobCoroutineState.NotRunning;

    public EJobCoroutineState GetJobCoroutineState() => m_jobCoroutineState;

    public void PushJob(JobCallback callback, object? param = null, JobPriority priority = JobPriority.Normal)
    {
        var job = new Job(callback, param);
        if (priority == JobPriority.High)
        {
            _jobQueue.PushToFirst(job);
        }
        else
        {
            _jobQueue.Push(job);
        }
    }

    public void StartJobCoroutine()
    {
        var isAlive = m_jobCoroutineState != EJobCoroutineState.NotRunning;
        _jobCoroutineState = EJobCoroutineState.Running;
        if (!isAlive)
        {
            // The first jobs run within this call, and may push others and start the queue themselves.
            _isStarting = true;
            _processing = m_CoroutineObj.StartRoutine(_JobProcessingCoroutine(), nameof(CoroutineJobQueue));
            _isStarting = false;
        }
    }

    public void StopJobCoroutine()
    {
        if (m_jobCoroutineState == EJobCoroutineState.Running)
        {
            _jobCoroutineState = EJobCoroutineState.Stopping;
        }
        else
        {
            Log.Error("StopJobCoroutine Error!");
        }
    }

    /// <summary>Drops what waits; the job under way goes on.</summary>
    public void ClearAllJobs() => _jobQueue.Clear();

    private IEnumerator _JobProcessingCoroutine()
    {
        while (_jobCoroutineState == EJobCoroutineState.Running)
        {
            if (_jobQueue.Dequeue() is not { } job)
            {
                yield return null;
                continue;
            }
            var steps = job.Invoke();
            while (Advance(steps))
            {
                yield return steps!.Current;
            }
        }
        _jobCoroutineState = EJobCoroutineState.NotRunning;
    }

    /// <summary>False at the job's end; a job that fails ends too, and the next one follows.</summary>
    private static bool Advance(IEnumerator? steps)
    {
        try
        {
            return steps?.MoveNext() == true;
        }
        catch (Exception fault)
        {
            Log.Exception(fault, "a queued job");
            return false;
        }
    }

    public sealed class Job(JobCallback callback, object? param)
    {
        public IEnumerator? Invoke()
        {
            try
            {
                return callback(param);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, "a queued job");
                return null;
            }
        }
    }

    /// <summary>Lets another routine wait until no job waits any more. The one under way is not waited for.</summary>
    public sealed class WaitToFinish(CoroutineJobQueue jobQueue) : Wait
    {
        public override bool IsOver => jobQueue.m_jobCoroutineState != EJobCoroutineState.Running || jobQueue._jobQueue.Count == 0;
    }
}
