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
        if (tween != null)
        {
            (style, easing, curve, duration, delay, tweenGroup, ignoreTimeScale) =
                (tween.Style, tween.Easing, tween.Curve, tween.Duration, tween.Delay, tween.Group, tween.IgnoreTimeScale);
        }
    }

    public virtual void LoadPro(Tween? tween)
    {
        if (tween != null)
        {
            (tween.Style, tween.Easing, tween.Curve, tween.Duration, tween.Delay, tween.Group, tween.IgnoreTimeScale) =
                (style, easing, curve, duration, delay, tweenGroup, ignoreTimeScale);
        }
    }
}
