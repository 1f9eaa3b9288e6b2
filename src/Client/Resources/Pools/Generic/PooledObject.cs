namespace GenericPool;

/// <summary>Goes back to its pool when it is disposed of, or when nobody holds it any more.</summary>
public abstract class PooledObject : IPoolable, IDisposable
{
    /// <summary>Set by the pool that made it. The second value asks to be watched for lost holders again.</summary>
    internal Action<PooledObject, bool>? ReturnToPool { get; set; }

    /// <summary>It has left its pool for good.</summary>
    public bool Disposed { get; private set; }

    /// <summary>Nobody is to hold it now: its pool does, or has let go of it.</summary>
    internal bool IsIdle { get; set; }

    ~PooledObject()
    {
        if (!Disposed && !IsIdle && ReturnToPool != null)
        {
            MainThread.Post(() => HandleReAddingToPool(true));
        }
    }

    public virtual void ResetState() => OnResetState();

    /// <summary>False when it failed.</summary>
    public bool ReleaseResources()
    {
        try
        {
            OnReleaseResources();
            return true;
        }
        catch (Exception fault)
        {
            Logger.Error(fault.ToString());
            return false;
        }
    }

    public virtual void Dispose()
    {
        // No call of SuppressFinalize: the next one who takes it may lose it.
        HandleReAddingToPool(false);
    }

    protected virtual void OnResetState() { }

    protected virtual void OnReleaseResources() { }

    private void HandleReAddingToPool(bool reRegisterForFinalization)
    {
        if (Disposed || IsIdle)
        {
            return;
        }
        try
        {
            (ReturnToPool ?? throw new InvalidOperationException("No pool has made this object."))(this, reRegisterForFinalization);
        }
        catch (Exception fault)
        {
            Logger.Error(fault.ToString());
            Disposed = true;
            ReleaseResources();
        }
    }
}
