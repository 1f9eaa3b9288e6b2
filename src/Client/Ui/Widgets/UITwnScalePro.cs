/*
 * Adds the start and end scale to the settings that the base class copies. For a tween of another
 * kind from and to stay untouched.
 */
namespace Client;

/// <summary>Also keeps between what a <see cref="TweenScale"/> goes.</summary>
public sealed class UITwnScalePro : UITwnBasePro
{
    public Vector3 from;
    public Vector3 to;

    public override void SavePro(Tween? tween)
    {
        base.SavePro(tween);
        if (tween is TweenScale own)
        {
            (from, to) = (own.From, own.To);
        }
    }

    public override void LoadPro(Tween? tween)
    {
        base.LoadPro(tween);
        if (tween is TweenScale own)
        {
            (own.From, own.To) = (from, to);
        }
    }
}
