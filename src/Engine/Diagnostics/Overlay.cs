namespace Engine;

/// <summary>Texts over everything else on the screen, for testers. They belong to no window and hear no clicks.</summary>
public static class Overlay
{
    private const int Layer = 31;
    private const int Width = 1000;

    /// <summary>Where no other camera looks.</summary>
    private static readonly Vector3 s_place = new(0, -1e6f, 0);

    private static readonly List<(Label Label, Vector2 Place)> s_texts = [];
    private static Node? s_panel;

    static Overlay() => App.Resized += PlaceAll;

    /// <summary>Makes a text; destroy its node to take it away.</summary>
    /// <param name="place">Shares of the screen from its top left.</param>
    /// <param name="color">Of the letters.</param>
    /// <param name="fontSize">In UI units.</param>
    public static Label Add(Vector2 place, Color color, int fontSize = 20)
    {
        if (s_panel == null)
        {
            s_texts.Clear();
            s_panel = NewPanel();
        }
        var label = new Node("text", s_panel) { Layer = Layer }.Add<Label>();
        label.Pivot = Pivot.TopLeft;
        label.Alignment = TextAlignment.Left;
        label.Overflow = TextOverflow.GrowHeight;
        label.Width = Width;
        (label.FontSize, label.Color, label.Markup) = (fontSize, color, false);
        (label.Effect, label.EffectColor) = (TextEffect.Outline, new(0, 0, 0, 0.6f));
        s_texts.Add((label, place));
        PlaceAll();
        return label;
    }

    private static Node NewPanel()
    {
        Node panel = new("overlay") { Layer = Layer, Position = s_place };
        panel.KeepAcrossScenes();
        panel.Add<Panel>();
        var camera = new Node("camera", panel).Add<Camera>();
        camera.Orthographic = true;
        camera.Near = -1;
        camera.Far = 1;
        camera.HalfHeight = 360;
        (camera.LayerMask, camera.Depth, camera.Clear) = (1 << Layer, float.MaxValue, CameraClear.Nothing);
        return panel;
    }

    private static void PlaceAll()
    {
        s_texts.RemoveAll(static text => text.Label.IsDestroyed);
        var size = App.ScreenSize / UiRoot.PixelScale;
        foreach ((var label, var place) in s_texts)
        {
            label.Node.LocalPosition = new((place.X - 0.5f) * size.X, (0.5f - place.Y) * size.Y, 0);
        }
    }
}
