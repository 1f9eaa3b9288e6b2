namespace Client;

/// <summary>The picture blurs towards its edges.</summary>
public sealed class CameraRadialBlur : BaseEffectInfo
{
    public float maxBlurDist, strength;

    public CameraRadialBlur() { }

    /// <summary>A blur by its values in the tables, which are thousandths.</summary>
    public CameraRadialBlur(int start, int end, int maxBlurDist, int strength, int priority)
        : base(start, end, priority) =>
        (this.maxBlurDist, this.strength) = (maxBlurDist * Constants.VALUE_RATIO, strength * Constants.VALUE_RATIO);

    public override int m_type => 6;
}
