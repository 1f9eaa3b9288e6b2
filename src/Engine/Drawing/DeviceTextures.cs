/*
 * Gives each picture a copy or a draw target on the graphics card and finds it again through the
 * picture's DeviceHandle, which is the entry's place plus one, with 0 for none. Find sends waiting
 * pixel changes and then the sampling, while a RenderTexture goes through FindTarget instead. Open
 * must run first, because the white fallback is made there. Entries hold their pictures weakly and
 * are freed by the Freed event, by Sweep or by Clear.
 */
namespace Engine.Drawing;

/// <summary>The copies of pictures on the graphics card, brought up to date when something draws with them.</summary>
internal static class DeviceTextures
{
    private sealed record Entry(WeakReference<Texture> Owner)
    {
        /// <summary>
        /// Stays null for a RenderTexture, except for a moment in FindTarget, because its Target
        /// owns the colour.
        /// </summary>
        public GpuTexture? Copy { get; set; }

        public DrawTarget? Target { get; set; }

        public bool Smooth { get; set; } = true;

        public bool Repeat { get; set; }
    }

    /// <summary>
    /// A null is a free place. Entries are never moved, since handles refer to their places.
    /// </summary>
    private static readonly List<Entry?> s_entries = [];
    /// <summary>
    /// The place Sweep looked at last, so that the next call carries on from there.
    /// </summary>
    private static int s_swept;
    private static GpuTexture s_white = null!;

    public static int Count => s_entries.Count(entry => entry != null);

    public static void Open()
    {
        s_white = new(1, 1, PixelFormat.Rgba8);
        s_white.Update(0, 0, 1, 1, [255, 255, 255, 255], 1);
        Texture.Freed += Free;
    }

    /// <summary>The picture's number for binding. None, and a destroyed one, is plain white.</summary>
    public static uint Find(Texture? texture)
    {
        if (texture is null || texture.IsDestroyed)
        {
            return s_white.Id;
        }
        if (texture is RenderTexture drawn)
        {
            return FindTarget(drawn)?.Color?.Id ?? s_white.Id;
        }
        var entry = FindEntry(texture);
        // Pixels go before sampling: a new copy resets the entry to its starting sampling, and the
        // comparison below then sends the picture's own.
        if (!texture.Changed.IsEmpty)
        {
            Update(texture, entry);
        }
        if (entry.Smooth != texture.Smooth || entry.Repeat != texture.Repeat)
        {
            SetSampling(texture, entry);
        }
        return entry.Copy?.Id ?? s_white.Id;
    }

    /// <summary>Where to draw for this picture; null when the graphics card refuses it.</summary>
    public static DrawTarget? FindTarget(RenderTexture texture)
    {
        if (texture.IsDestroyed)
        {
            return null;
        }
        var entry = FindEntry(texture);
        // A DeviceTarget of 0 means not tried yet. A refusal is stored as uint.MaxValue, so
        // creation isn't repeated at each draw until Clear sets it back to 0.
        if (entry.Target is null && texture.DeviceTarget == 0)
        {
            // Depth bits other than 0 and 16 get Depth24, so 32 does too.
            entry.Target = DrawTarget.Create(texture.Width, texture.Height, FormatOf(texture.Format), texture.DepthBits switch
            {
                0 => null,
                16 => PixelFormat.Depth16,
                _ => PixelFormat.Depth24,
            });
            texture.DeviceTarget = entry.Target?.Framebuffer ?? uint.MaxValue;
            entry.Target?.Clear(default(System.Numerics.Vector4), true);
        }
        if (entry.Target?.Color is { } color && (entry.Smooth != texture.Smooth || entry.Repeat != texture.Repeat))
        {
            // SetSampling works on Copy, so the target's colour is lent to it. It must be null
            // again afterwards, or Delete would free the colour both as Copy and with the Target.
            entry.Copy = color;
            SetSampling(texture, entry);
            entry.Copy = null;
        }
        return entry.Target;
    }

    /// <summary>Frees a few copies whose pictures nobody holds any more. Once a frame.</summary>
    public static void Sweep()
    {
        // Looks at no more than eight places a call, so a full round of 100 takes 13 calls. An
        // empty list skips the loop, and with it the division by zero below.
        for (var left = Math.Min(8, s_entries.Count); left > 0; left--)
        {
            s_swept = (s_swept + 1) % s_entries.Count;
            if (s_entries[s_swept] is { } entry && !entry.Owner.TryGetTarget(out _))
            {
                Delete(s_swept, entry);
            }
        }
    }

    public static void Clear()
    {
        Texture.Freed -= Free;
        for (var i = 0; i < s_entries.Count; i++)
        {
            if (s_entries[i] is { } entry)
            {
                // A picture that let go of its pixels has them only on the card, so they are read
                // back before the copy is deleted.
                if (entry.Copy is { } copy && entry.Owner.TryGetTarget(out var kept) && kept.Pixels.Length == 0)
                {
                    kept.TakeBack(copy.Read());
                }
                Delete(i, entry);
                if (entry.Owner.TryGetTarget(out var texture))
                {
                    texture.DeviceHandle = 0;
                    // Marks the whole picture, so that the next Find fills a new copy completely.
                    texture.MarkChanged(new(0, 0, texture.Width, texture.Height));
                    if (texture is RenderTexture drawn)
                    {
                        drawn.DeviceTarget = 0;
                    }
                }
            }
        }
        s_entries.Clear();
    }

    private static Entry FindEntry(Texture texture)
    {
        if (texture.DeviceHandle != 0)
        {
            return s_entries[(int)texture.DeviceHandle - 1]!;
        }
        Entry entry = new(new WeakReference<Texture>(texture));
        // Reuses a free place before the list grows. The search runs only for pictures without a
        // handle.
        var place = s_entries.IndexOf(null);
        if (place < 0)
        {
            place = s_entries.Count;
            s_entries.Add(entry);
        }
        else
        {
            s_entries[place] = entry;
        }
        texture.DeviceHandle = (uint)place + 1;
        return entry;
    }

    private static void Update(Texture texture, Entry entry)
    {
        var area = texture.TakeChanges();
        if (texture.Width <= 0 || texture.Height <= 0)
        {
            return;
        }
        if (entry.Copy is null || entry.Copy.Width != texture.Width || entry.Copy.Height != texture.Height)
        {
            entry.Copy?.Delete();
            entry.Copy = new(texture.Width, texture.Height, FormatOf(texture.Format));
            // What a new copy begins with; Find sets the rest once the pixels are there.
            (entry.Smooth, entry.Repeat) = (true, false);
            // A new copy has none of the earlier pixels, so a partial change isn't enough.
            area = new(0, 0, texture.Width, texture.Height);
        }
        // Clips the change to the picture. With X at -2, a width of 10 and a picture 8 wide, x
        // becomes 0 and width 8.
        int x = Math.Max(area.X, 0), y = Math.Max(area.Y, 0);
        int width = Math.Min(area.X + area.Width, texture.Width) - x, height = Math.Min(area.Y + area.Height, texture.Height) - y;
        // The byte where the clipped area begins: x 2, y 3 in a picture 16 wide with 4 bytes a
        // pixel gives (48 + 2) * 4 = 200. An empty pixel array fails the check below, so nothing
        // is sent.
        var start = (y * texture.Width + x) * texture.BytesPerPixel;
        if (width > 0 && height > 0 && start < texture.Pixels.Length)
        {
            entry.Copy.Update(x, y, width, height, texture.Pixels.AsSpan(start), texture.Width);
            if (entry.Copy.HasSmaller)
            {
                // The smaller versions come from the full picture, so they are made again after
                // each upload.
                entry.Copy.MakeSmaller();
            }
            texture.LetGoOfPixels();
        }
    }

    private static void SetSampling(Texture texture, Entry entry)
    {
        entry.Smooth = texture.Smooth;
        entry.Repeat = texture.Repeat;
        if (entry.Copy is { } copy)
        {
            var hadSmaller = copy.HasSmaller;
            copy.SetSampling(texture.Smooth, texture.Repeat);
            // Needed only when the new sampling brings in smaller versions; after that, Update
            // keeps them current.
            if (copy.HasSmaller && !hadSmaller)
            {
                copy.MakeSmaller();
            }
        }
    }

    private static PixelFormat FormatOf(TextureFormat format) => format switch
    {
        TextureFormat.Coverage => PixelFormat.Rg8,
        TextureFormat.R8 => PixelFormat.Red8,
        TextureFormat.Rgba16F => PixelFormat.Rgba16F,
        _ => PixelFormat.Rgba8,
    };

    private static void Free(Texture texture)
    {
        // A picture without a handle gives -1 and is skipped.
        var place = (int)texture.DeviceHandle - 1;
        if (place >= 0 && s_entries[place] is { } entry)
        {
            Delete(place, entry);
            texture.DeviceHandle = 0;
        }
    }

    private static void Delete(int place, Entry entry)
    {
        entry.Copy?.Delete();
        entry.Target?.Delete();
        // Leaves a gap instead of removing the entry, so the handles of later entries stay right.
        s_entries[place] = null;
    }
}
