/*
 * Checks rendering by drawing coloured squares in a 640 by 360 window and reading pixels back from
 * a saved shot. The constructor and Dispose bracket each test, so a window and a temporary file
 * belong to one test only. Show and Look fill the scene, Take runs a frame and loads its picture,
 * and Lit reduces a pixel to letters that the tests compare.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace WindowTests;

/// <summary>Draws small scenes and looks at single pixels of the picture.</summary>
public sealed class PictureTests : IDisposable
{
    private readonly string _file = Path.GetTempFileName();
    private readonly GameWindow _window;

    public PictureTests()
    {
        GameLoop.Reset();
        _window = GameWindow.Open(new() { Title = "test", Width = 640, Height = 360 }, out var problem)!;
        Assert.True(_window is not null, problem);
    }

    public void Dispose()
    {
        GameLoop.Reset();
        _window.Dispose();
        File.Delete(_file);
    }

    private static Mesh Square(Color color)
    {
        var square = Mesh.NewQuad();
        for (var i = 0; i < 4; i++)
        {
            square.Vertices[i].Color = color.Straight();
            // Shifts the corners by half a unit, so that a node's Position is the middle of its
            // square and not a corner.
            square.Vertices[i].Position -= new Vector3(0.5f, 0.5f, 0);
        }
        return square;
    }

    private static Node Show(Color color, Vector3 place, int layer = 0, string shader = "Tarvo/Unlit")
    {
        Node node = new("square") { Position = place, Layer = layer };
        var renderer = node.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterials) = (Square(color), [new(shader)]);
        return node;
    }

    private static Camera Look(Vector3 from, int layer = 0)
    {
        // The mask holds the bit of one layer: layer 0 gives 1, layer 5 gives 32. Squares on other
        // layers stay out of this camera's picture.
        var camera = new Node("camera") { Position = from }.Add<Camera>();
        (camera.Clear, camera.BackColor, camera.LayerMask) = (CameraClear.Color, Color.Black, 1 << layer);
        return camera;
    }

    private SKBitmap Take()
    {
        // The shot has to be asked for before the frame that it shows; the file is read as soon as
        // that frame is over. The caller disposes the bitmap.
        Graphics.SaveShot(_file);
        _window.RunFrame();
        return SKBitmap.Decode(_file);
    }

    /// <summary>
    /// Names the channels above 100, so blending and rounding don't matter: pure red gives "r",
    /// white "rgb", black an empty string.
    /// </summary>
    private static string Lit(SKColor color) =>
        (color.Red > 100 ? "r" : "") + (color.Green > 100 ? "g" : "") + (color.Blue > 100 ? "b" : "");

    [Fact]
    public void Right_is_right_up_is_up_and_near_hides_far()
    {
        Look(new(0, 0, -3));
        Show(new(1, 0, 0), new(1, 0, 0));
        Show(new(0, 1, 0), new(0, 1, 0));
        Show(new(0, 0, 1), new(0, 0, -0.5f));
        Show(new(1, 1, 1), new(0, 0, 0.5f));
        // Turned away from the camera: backs aren't drawn.
        Show(new(1, 1, 1), new(-1, 0, 0)).Angles = new(0, 180, 0);
        Show(new(1, 1, 0, 0.5f), new(-1, -1, 0), shader: "Tarvo/Transparent");
        Show(new(0, 1, 1), new(1, 1, 0), layer: 5);
        using var picture = Take();
        // With a vertical view of 60 degrees, a unit at distance 3 takes 180 / (3 × tan 30°),
        // about 104 pixels. Rows count downwards, so up is 180 - 104. The last place is that of
        // the square on layer 5, which this camera leaves out.
        string[] seen = [.. new (int X, int Y)[] { (320 + 104, 180), (320, 180 - 104), (320, 180), (320 - 104, 180), (320 + 104, 180 - 104) }
            .Select(at => Lit(picture.GetPixel(at.X, at.Y)))];
        Assert.Equal(["r", "g", "b", "", ""], seen);
    }

    [Fact]
    public void Pictures_of_far_stages_show_upright_still_and_see_through_in_widgets()
    {
        const int StageLayer = 9;
        RenderTexture stage = new("stage", 200, 200);
        Vector3 far = new(3_000_000, -5_000_000, 0);
        Node place = new("stage") { Position = far };
        var camera = Look(default, StageLayer);
        camera.Node.SetParent(place, false);
        camera.Node.LocalPosition = new(0, 0, -1);
        camera.Target = stage;
        camera.BackColor = Color.Clear;
        camera.Orthographic = true;
        camera.HalfHeight = 1;
        var square = Show(new(1, 0, 0), default, StageLayer);
        square.SetParent(place, false);
        // Near 3,000,000 a float moves in steps of 0.25, so 0.013 would be lost in a world
        // position. It survives only while camera and square are compared within their common
        // parent.
        square.LocalPosition = new(0.013f, 0.5f, 0);

        Node root = new("root") { Layer = 21 };
        root.Add<UiRoot>();
        root.Add<Panel>();
        var screen = Look(default, 21);
        screen.Orthographic = true;
        screen.HalfHeight = 1;
        screen.Near = -5;
        screen.BackColor = new(0, 0, 1);
        var view = new Node("view", root) { Layer = 21 }.Add<TextureView>();
        (view.Texture, view.Size) = (stage, new(400, 400));
        _window.RunFrame();
        using var picture = Take();
        // The square covers heights 0 to 1 of a view from -1 to 1: red above the middle, and below
        // it the screen's blue through the clear stage. An upside-down picture would swap them.
        Assert.Equal(("r", "b"), (Lit(picture.GetPixel(320, 130)), Lit(picture.GetPixel(320, 230))));
        // 0.013 of half a picture 100 units high: the edge lies 1.3 of its pixels off the middle, wherever the stage stands.
        Assert.Equal(("b", "r"), (Lit(picture.GetPixel(320 - 50, 130)), Lit(picture.GetPixel(320 - 47, 130))));
    }

    [Fact]
    public void A_narrow_window_gets_bars_and_pointer_places_without_them()
    {
        _window.SetSize(600, 600);
        // The new size may take some frames to arrive. After 20 the loop gives up, and the
        // assertion below fails instead of the test hanging.
        for (var i = 0; i < 20 && App.ScreenSize.X != 600; i++)
        {
            _window.RunFrame();
        }
        Assert.Equal(new Vector2(600, 379), App.ScreenSize);
        using RealMouse mouse = new();
        // The bars share 600 - 379 = 221 rows, 110 of them above. Row 489 is thus the picture's
        // lower edge, from where pointer heights count upwards.
        mouse.Move(300, 110 + 379);
        _window.RunFrame();
        _window.RunFrame();
        Assert.Equal(new Vector2(300, 0), RawInput.Current.Pointer);
    }
}
