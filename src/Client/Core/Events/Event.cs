namespace Client;

/// <summary>What can happen in the client. Who raises or hears an event that carries something must take just that.</summary>
public readonly partial struct Event(EEventType id)
{
    public static implicit operator EEventType(Event happening) => happening.Id;

    public EEventType Id => id;
}

/// <summary>An event that carries one thing.</summary>
public readonly struct Event<T>(EEventType id)
{
    public static implicit operator EEventType(Event<T> happening) => happening.Id;

    public EEventType Id => id;
}

/// <summary>An event that carries two things.</summary>
public readonly struct Event<T1, T2>(EEventType id)
{
    public static implicit operator EEventType(Event<T1, T2> happening) => happening.Id;

    public EEventType Id => id;
}
