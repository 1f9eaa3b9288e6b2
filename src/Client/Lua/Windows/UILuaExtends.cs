namespace Client;

/// <summary>Lets scripts hear how a widget is dragged. A new function takes the place of the last; nil ends it.</summary>
[ScriptLibrary]
public static class UILuaExtends
{
    public static void SetLuaOnDrag(Listener? listener, Action<Node, Vector2>? func) => listener?.Drag = func;

    public static void SetLuaOnDragEnd(Listener? listener, Action<Node>? func) => listener?.DragEnd = func;
}
