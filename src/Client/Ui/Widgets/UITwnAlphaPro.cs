/*
 * Adds the start and end alpha to the settings that the base class copies. For a tween of another
 * kind only the shared settings are saved or loaded.
 */
namespace Client;

/// <summary>Also keeps between what a <see cref="TweenAlpha"/> goes.</summary>
public sealed class UITwnAlphaPro : UITwnBasePro
{
    public float from;
    public float to;

    public override void SavePro(Tween? tween)
    {
        base.SavePro(tween);
        if (tween is TweenAlpha own)
        {
            (from, to) = (own.From, own.To);
        }
    }

    public override void LoadPro(Tween? tween)
    {
        base.LoadPro(tween);
        if (tween is TweenAlpha own)
        {
            (own.From, own.To) = (from, to);
        }
    }
}
