namespace Server;

/// <summary>An appointment as it lies in the database.</summary>
internal sealed record Appointment(long Owner, string Kind, long Key, long Due, byte[] Data);
