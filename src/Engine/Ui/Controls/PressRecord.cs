namespace Engine;

/// <summary>What a press tells: the node, and whether it is pressed now or was let go.</summary>
public readonly record struct PressRecord(Node Node, bool IsPressed);
