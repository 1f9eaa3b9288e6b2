/*
 * Copies the settings that tweens have in common out of one tween and back into the same or
 * another. SavePro has to come before LoadPro, which writes whatever the fields hold, at first
 * defaults such as a duration of 0. Subclasses extend both methods with the ends of their own kind
 * of tween.
 */
namespace Client;

/// <summary>Keeps the settings of a tween, for windows that change them while they play.</summary>
public class UITwnBasePro
{
    public TweenStyle style;
    public Easing easing;
    public KeyCurve? curve;
    public float duration;
    public float delay;
    public int tweenGroup;
    public bool ignoreTimeScale;

    public virtual void SavePro(Tween? tween)
    {
        // Null leaves the settings saved before as they are.
        if (tween != null)
        {
            style = tween.Style;
            easing = tween.Easing;
            curve = tween.Curve;
            duration = tween.Duration;
            delay = tween.Delay;
            tweenGroup = tween.Group;
            ignoreTimeScale = tween.IgnoreTimeScale;
        }
    }

    public virtual void LoadPro(Tween? tween)
    {
        if (tween != null)
        {
            tween.Style = style;
            tween.Easing = easing;
            tween.Curve = curve;
            tween.Duration = duration;
            tween.Delay = delay;
            tween.Group = tweenGroup;
            tween.IgnoreTimeScale = ignoreTimeScale;
        }
    }
}
