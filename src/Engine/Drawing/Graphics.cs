using Engine.Drawing;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Brings everything that the cameras see to the window, in each frame's drawing stage. Main thread only.</summary>
public static class Graphics
{
    private static readonly List<Camera> s_cameras = [];
    private static CameraPainter s_painter = new();
    private static bool s_takesPart;
    private static bool s_shadows;
    private static bool s_isWaiting;
    private static DrawTarget s_screen = DrawTarget.Window;
    private static readonly List<(string Path, Action<bool>? Done)> s_shots = [];

    /// <summary>False while there is no window: the game runs on without pictures.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>False while the window is minimised: nothing is drawn but pictures that are to be saved.</summary>
    internal static bool IsShown { get; set; } = true;

    /// <summary>The graphics card is only imitated: half the effects are more than it can do in time.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>Suns that cast shadows do so. On from the start where there is a graphics card.</summary>
    public static bool Shadows
    {
        get => s_shadows;
        set
        {
            if (s_shadows != value)
            {
                s_shadows = value;
                ShaderLibrary.ChooseAgain();
            }
        }
    }

    /// <summary>
    /// Figures are among what throws the sun's shadows, and the dark spots under them are left out. Else neither they nor
    /// anything on <see cref="FigureLayers"/> is.
    /// </summary>
    public static bool FigureShadows { get; set; } = true;

    /// <summary>The layers of figures and of what they carry, a bit each.</summary>
    public static int FigureLayers { get; set; }

    /// <summary>Edges of things are smooth. On from the start where there is a graphics card.</summary>
    public static bool Smoothing { get; set; }

    /// <summary>How many pictures have a copy on the graphics card.</summary>
    public static int TextureCount => DeviceTextures.Count;

    /// <summary>Saves the next finished picture as a PNG, then tells whether that worked.</summary>
    public static void SaveShot(string path, Action<bool>? done = null) => s_shots.Add((path, done));

    /// <summary>
    /// Draws one picture into another, or onto the screen when there is no destination. A material sees the source as "_MainTex"; without
    /// a pass all its passes run. Without a material it is a plain copy, scaled to fit.
    /// </summary>
    public static void Copy(Texture? source, RenderTexture? destination, Material? material = null, int pass = -1) =>
        CopyArea(source, destination, new(0, 0, 1, 1), material, pass);

    /// <summary>Copies a picture into a part of the destination: left, bottom, right and top, 0 to 1.</summary>
    public static void CopyArea(Texture? source, RenderTexture? destination, Vector4 area, Material? material = null, int pass = -1)
    {
        if (TargetOf(destination) is { } target)
        {
            ScreenPasses.Draw(source, target, material, pass, area);
        }
    }

    /// <summary>Fills a picture with one colour, and forgets how far things lay.</summary>
    public static void Fill(RenderTexture? destination, Color color)
    {
        if (TargetOf(destination) is { } target)
        {
            target.Use(new(0, 0, 1, 1));
            target.Clear(new Vector4(color.R, color.G, color.B, 1) * new Vector4(new Vector3(color.A), color.A), true);
        }
    }

    /// <summary>Fills a picture with the sky that a camera would see there.</summary>
    public static void FillWithSky(RenderTexture? destination, Camera camera)
    {
        if (TargetOf(destination) is { } target)
        {
            s_painter.DrawSkyOnly(camera, target);
        }
    }

    private static DrawTarget? TargetOf(RenderTexture? texture) =>
        !IsOpen ? null : texture is null ? s_screen : DeviceTextures.FindTarget(texture);

    internal static void Open()
    {
        Gl.Load();
        DrawState.Reset();
        var card = Gl.Name(Gl.RendererName);
        IsSoftware = card.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || card.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
        Shadows = Smoothing = !IsSoftware;
        Log.Info($"Drawing with {card}.");
        DeviceTextures.Open();
        if (!s_takesPart)
        {
            s_takesPart = true;
            GameLoop.At(FrameStage.Drawing, DrawFrame);
        }
        IsOpen = true;
    }

    /// <summary>Gives everything back to the graphics card, before the window closes. Another window can open later.</summary>
    internal static void Close()
    {
        if (!IsOpen)
        {
            return;
        }
        IsOpen = s_isWaiting = false;
        s_screen = DrawTarget.Window;
        s_painter = new();
        SmoothTargets.Clear();
        ScreenPasses.Clear();
        PanelBuffer.Clear();
        DeviceMesh.Clear();
        DeviceTextures.Clear();
        ShaderLibrary.Clear();
    }

    /// <summary>Tells an imitated graphics card to paint what it was given so far, and doesn't wait for it.</summary>
    internal static unsafe void Paint() => Gl.Flush();

    /// <summary>The finished picture comes to the window before the next one is begun, and not now.</summary>
    internal static void ShowLater()
    {
        Paint();
        s_isWaiting = true;
    }

    private static void DrawFrame()
    {
        if (!IsOpen)
        {
            return;
        }
        if (s_isWaiting)
        {
            s_isWaiting = false;
            Raylib.SwapScreenBuffer();
        }
        DeviceTextures.Sweep();
        if (Clock.Frame % 64 == 0)
        {
            PanelBuffer.Sweep();
            DeviceMesh.Sweep();
            SmoothTargets.Sweep();
        }
        if (!IsShown && s_shots.Count == 0)
        {
            return;
        }
        DrawTarget.ClearWindow();
        s_screen = SmoothTargets.For(DrawTarget.Window);
        if (s_screen != DrawTarget.Window)
        {
            s_screen.Use(new(0, 0, 1, 1));
            s_screen.Clear(Vector4.UnitW, true);
        }
        SortCameras();
        foreach (var camera in s_cameras)
        {
            DrawCamera(camera);
        }
        s_cameras.Clear();
        if (s_screen != DrawTarget.Window)
        {
            s_screen.CopyTo(DrawTarget.Window);
        }
        TakeShots();
        ReportFaults();
    }

    [System.Diagnostics.Conditional("DEBUG")]
    private static unsafe void ReportFaults()
    {
        var fault = Gl.GetError();
        if (fault != 0)
        {
            Log.WarnOnce($"OpenGL refused a call while drawing (0x{fault:x}).");
        }
    }

    /// <summary>Sorts the cameras: those that draw into textures come first, the others by depth, ties in the order in which they were made.</summary>
    private static void SortCameras()
    {
        for (var i = 0; i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            if (camera.IsRunning)
            {
                var place = s_cameras.Count;
                while (place > 0 && IsBefore(camera, s_cameras[place - 1]))
                {
                    place--;
                }
                s_cameras.Insert(place, camera);
            }
        }
    }

    private static bool IsBefore(Camera a, Camera b)
    {
        bool intoTexture = a.Target is not null, otherIntoTexture = b.Target is not null;
        return intoTexture != otherIntoTexture ? intoTexture : a.Depth < b.Depth;
    }

    private static void DrawCamera(Camera camera)
    {
        // Hooks may switch cameras off, and change the target of this very picture.
        Tell(camera, Hook.BeforeRender);
        if (camera.IsRunning && TargetOf(camera.Target) is { } target)
        {
            // What stays in the picture from before, and its depth, are only in the target itself.
            var isWhole = camera.Clear is CameraClear.Sky or CameraClear.Color && !camera.DepthTexture && camera.Viewport == new Vector4(0, 0, 1, 1);
            var standIn = isWhole && camera.Target is { Format: TextureFormat.Rgba8 or TextureFormat.Rgba16F, DepthBits: > 0 }
                ? SmoothTargets.For(target, camera.Target.Format == TextureFormat.Rgba16F) : target;
            s_painter.Draw(camera, standIn);
            if (standIn != target)
            {
                standIn.CopyTo(target);
            }
            SeenDepth.Offer(camera, target);
        }
        Tell(camera, Hook.AfterRender);
    }

    private static void Tell(Camera camera, Hook hook)
    {
        var components = camera.Node.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning)
            {
                components[i].Guard(hook);
            }
        }
    }

    private static void TakeShots()
    {
        if (s_shots.Count == 0)
        {
            return;
        }
        var pixels = DrawTarget.Window.Read();
        foreach ((var path, var done) in s_shots)
        {
            var isSaved = SavePng(path, pixels, DrawTarget.Window.Width, DrawTarget.Window.Height);
            done?.Invoke(isSaved);
        }
        s_shots.Clear();
    }

    private static unsafe bool SavePng(string path, byte[] pixels, int width, int height)
    {
        try
        {
            fixed (byte* first = pixels)
            {
                SKImageInfo info = new(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
                using SKPixmap map = new(info, (nint)first);
                using var data = map.Encode(SKPngEncoderOptions.Default) ?? throw new IOException("no PNG came out");
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
                using var file = File.Create(path);
                data.SaveTo(file);
            }
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The picture can't be saved as {path}: {fault.Message}");
            return false;
        }
    }
}
