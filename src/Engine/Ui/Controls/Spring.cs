namespace Engine;

/// <summary>
/// Motions that calm down, at the same pace whatever the frame rate. A strength of 5 is soft, 20 is stiff.
/// </summary>
public static class Spring
{
    /// <summary>The share of the remaining way that is covered in some seconds.</summary>
    public static float Share(float strength, float seconds) => 1 - MathF.Exp(-strength * seconds);

    public static float Lerp(float from, float to, float strength, float seconds) => from + (to - from) * Share(strength, seconds);

    public static Vector2 Lerp(Vector2 from, Vector2 to, float strength, float seconds) => Vector2.Lerp(from, to, Share(strength, seconds));

    public static Vector3 Lerp(Vector3 from, Vector3 to, float strength, float seconds) => Vector3.Lerp(from, to, Share(strength, seconds));

    /// <summary>Slows a speed down and returns the way that it covered meanwhile.</summary>
    /// <param name="speed">In units a second.</param>
    /// <param name="strength">How quickly it slows down.</param>
    /// <param name="seconds">How long it moved.</param>
    public static Vector2 Glide(ref Vector2 speed, float strength, float seconds)
    {
        var share = Share(strength, seconds);
        var way = speed * (strength > 0 ? share / strength : seconds);
        speed *= 1 - share;
        return way;
    }

    /// <summary>Slows a momentum down, which counts in units in a sixtieth of a second, and returns the way that it makes.</summary>
    public static Vector2 Dampen(ref Vector2 momentum, float strength, float seconds)
    {
        var speed = momentum * 60;
        var way = Glide(ref speed, strength, seconds);
        momentum = speed / 60;
        return way;
    }
}
