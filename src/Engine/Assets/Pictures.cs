/*
 * Decodes and encodes pictures through SkiaSharp, with premultiplied RGBA at four bytes a pixel as
 * the common form on both sides.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Turns picture files into textures and back.</summary>
public static class Pictures
{
    /// <summary>Reads a PNG, JPG or WebP file; throws when it is damaged.</summary>
    public static Texture Decode(string name, byte[] file)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(file)) ?? throw new InvalidDataException("it is no picture");
        // Whatever form the file has, the codec converts to this one; 2 x 3 pixels take 24 bytes.
        SKImageInfo info = new(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            // Pinned, so that the garbage collector can't move the array while native code writes
            // into it.
            fixed (byte* start = pixels)
            {
                var result = codec.GetPixels(info, (nint)start);
                if (result is not SKCodecResult.Success)
                {
                    throw new InvalidDataException($"the picture is damaged ({result})");
                }
            }
        }
        return new(name, info.Width, info.Height, TextureFormat.Rgba8, pixels);
    }

    /// <summary>
    /// Colours must already be multiplied by alpha: half-transparent red is 128, 0, 0, 128.
    /// </summary>
    public static byte[] EncodePng(int width, int height, byte[] premultiplied)
    {
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), premultiplied);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
