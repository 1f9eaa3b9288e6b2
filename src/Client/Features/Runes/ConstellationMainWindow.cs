namespace Client;

/// <summary>The head of a window of constellations. No window id runs it: a script draws them.</summary>
public sealed class ConstellationMainWindow : WindowRoot
{
    public Vector2 ItemSize { get; } = new(188, 80);

    public Node? NameLabel { get; private set; }

    public Node? PowerLabel { get; private set; }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        var panel = GetTrans("animation_ui", "panel1");
        (NameLabel, PowerLabel) = (GetTrans(GetTrans(panel, "name"), "label_name"), GetTrans(GetTrans(panel, "zdl"), "label_zdl"));
    }
}
