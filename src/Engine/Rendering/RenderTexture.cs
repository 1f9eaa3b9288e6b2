namespace Engine;

/// <summary>A picture that cameras draw into. Its contents stay from frame to frame.</summary>
public sealed class RenderTexture(string name, int width, int height, TextureFormat format = TextureFormat.Rgba8, int depthBits = 24)
    : Texture(name, width, height, format)
{
    private static readonly List<RenderTexture> s_spare = [];

    static RenderTexture() => App.Resized += FreeSpare;

    /// <summary>0, 16 or 24.</summary>
    public int DepthBits { get; } = depthBits;

    /// <summary>The frame buffer on the graphics card; only drawing writes it.</summary>
    public uint DeviceTarget { get; set; }

    /// <summary>A target for a short use; give it back with <see cref="Return"/>. Its contents are whatever was in it.</summary>
    public static RenderTexture Borrow(int width, int height, TextureFormat format = TextureFormat.Rgba8, int depthBits = 0)
    {
        for (var i = s_spare.Count - 1; i >= 0; i--)
        {
            var spare = s_spare[i];
            if (spare.Width == width && spare.Height == height && spare.Format == format && spare.DepthBits == depthBits && !spare.IsDestroyed)
            {
                s_spare.RemoveAt(i);
                return spare;
            }
        }
        return new RenderTexture("borrowed", width, height, format, depthBits);
    }

    public static void Return(RenderTexture texture)
    {
        if (!texture.IsDestroyed)
        {
            s_spare.Add(texture);
        }
    }

    /// <summary>Frees the targets that nobody borrows now, for instance after the window changed its size.</summary>
    public static void FreeSpare()
    {
        s_spare.ForEach(texture => texture.DestroyNow());
        s_spare.Clear();
    }
}
