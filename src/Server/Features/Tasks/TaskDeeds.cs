using Task = tarvo_resource.Task;

namespace Server;

/// <summary>Counts towards each task of this <see cref="Protocol.Completion"/> whose first parameter is <paramref name="Subject"/>, or 0 for any.</summary>
public sealed record Achieved(Role Role, int Completion, int Subject = 0, int Count = 1) : Deed(Role);

/// <summary>A task has been handed in and paid.</summary>
public sealed record TaskHandedIn(Role Role, Task Task) : Deed(Role);
