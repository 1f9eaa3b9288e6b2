namespace Engine.Drawing;

/// <summary>How a drawn colour joins the one below, as OpenGL's factors for colour and alpha.</summary>
internal readonly record struct Blend(uint Source, uint Destination, uint SourceAlpha, uint DestinationAlpha)
{
    public Blend(uint source, uint destination)
        : this(source, destination, source, destination)
    {
    }

    public static Blend Off { get; } = new(Gl.One, Gl.Zero);

    public static Blend Premultiplied { get; } = new(Gl.One, Gl.OneMinusSourceAlpha);

    /// <summary>Blends colours that are not multiplied by their alpha; the picture's own alpha stays right.</summary>
    public static Blend Straight { get; } = new(Gl.SourceAlpha, Gl.OneMinusSourceAlpha, Gl.One, Gl.OneMinusSourceAlpha);
}
