namespace Client;

/// <summary>Has the tip of an item stand at a node of the window that opens it.</summary>
public struct ParamWindow
{
    public Node? trans;
    public bool adjWindow;
}
