/*
 * Looks up the places of the uniforms that drawing code sets, so that no draw has to search for
 * them by name. The lookups run in the field initializers while the object is built, so the
 * program must be ready to answer Find by then. The results are read-only and belong to the
 * program that was asked: a shader built anew needs a new object.
 */
namespace Engine.Drawing;

/// <summary>Where a shader keeps what drawing itself sets. Textures have their unit here.</summary>
internal sealed class UniformLocations(ShaderProgram program)
{
    /// <summary>
    /// Each string must match the uniform's name in the shader's text letter for letter, case
    /// included.
    /// </summary>
    public readonly int Matrix = program.Find("uMatrix");
    public readonly int Pixels = program.Find("uPixels");
    public readonly int Clip = program.Find("uClip");
    public readonly int ClipSoft = program.Find("uClipSoft");
    public readonly int ClipMask = program.Find("uClipMask");
    public readonly int Alpha = program.Find("uAlpha");
    public readonly int Glyph = program.Find("uGlyph");
    public readonly int Items = program.Find("uItems");
    public readonly int SunDirection = program.Find("uSunDirection");
    public readonly int SunColor = program.Find("uSunColor");
    public readonly int AmbientSky = program.Find("uAmbientSky");
    public readonly int AmbientGround = program.Find("uAmbientGround");
    public readonly int PointPlaces = program.Find("uPointPlaces");
    public readonly int PointColors = program.Find("uPointColors");
    public readonly int PointCount = program.Find("uPointCount");
    public readonly int FogColor = program.Find("uFogColor");
    public readonly int Fog = program.Find("uFog");
    public readonly int Time = program.Find("uTime");
    public readonly int Right = program.Find("uRight");
    public readonly int Up = program.Find("uUp");
    public readonly int Projector = program.Find("uProjector");
    public readonly int Texel = program.Find("uTexel");
    public readonly int Range = program.Find("uRange");
    public readonly int Area = program.Find("uArea");
    public readonly int Flip = program.Find("uFlip");
    public readonly int Eye = program.Find("uEye");
    public readonly int ShadowMatrix = program.Find("uShadowMatrix");
}
