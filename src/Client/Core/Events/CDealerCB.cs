namespace Client;

/// <summary>One registered callback, found again by the object it belongs to.</summary>
public class CDealerCB(Delegate cb)
{
    public readonly Delegate cb = cb;

    public virtual bool EqualsTarget(object? target) => target != null && ReferenceEquals(cb.Target, target);

    /// <summary>Whether the callback's object is exactly of type <typeparamref name="T"/>; derived types do not match.</summary>
    public virtual bool EqualsType<T>() => cb.Target?.GetType() == typeof(T);
}
