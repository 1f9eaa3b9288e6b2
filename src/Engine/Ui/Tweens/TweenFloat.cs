namespace Engine;

/// <summary>Hands a running value to whoever started it.</summary>
public sealed class TweenFloat : Tween
{
    public float From;

    public float To = 1;

    /// <summary>Called on every step with the present value.</summary>
    public Action<float>? Changed;

    public float Value { get; private set; }

    public override void StartFromHere() => From = Value;

    public override void CopySettings(Tween from)
    {
        base.CopySettings(from);
        if (from is TweenFloat other)
        {
            (From, To) = (other.From, other.To);
        }
    }

    protected override void Apply(float share)
    {
        Value = From + (To - From) * share;
        Changed?.Invoke(Value);
    }
}
