using Task = tarvo_resource.Task;

namespace Server;

/// <summary>Counts towards each task of this <see cref="Protocol.Completion"/> whose first parameter is <paramref name="Subject"/>, or 0 for any.</summary>
public sealed record Achieved(Role Role, int Completion, int Subject = 0, int Count = 1) : Deed(Role);

/// <summary>A task has been handed in and paid.</summary>
public sealed record TaskHandedIn(Role Role, Task Task) : Deed(Role);

/// <summary>A client asks for a task. The feature that leads a chain of its own grants it, whatever its row says.</summary>
public sealed record TaskWanted(Role Role, int Task) : Deed(Role)
{
    public bool IsGranted { get; set; }
}
