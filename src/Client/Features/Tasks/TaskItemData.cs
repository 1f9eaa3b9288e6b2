namespace Client;

/// <summary>Something that the hero carries for a task.</summary>
[ScriptVisible]
public readonly record struct TaskItemData(int type, int quality);
