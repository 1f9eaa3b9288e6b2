namespace Client;

/// <summary>Handles an event of the <see cref="EventSys"/>. A number or flag comes boxed.</summary>
public delegate void EventSysCallBack(EEventType eventId, object? param1, object? param2);
