namespace EngineTests;

public sealed class KeyCurveTests
{
    [Fact]
    public void Curves_pass_their_keys_in_any_order_and_stand_still_outside()
    {
        KeyCurve curve = new(new(2, 5), new(0, 1, 0, 1), new(1, 3, 0, float.PositiveInfinity));
        Assert.Equal(2, curve.EndTime);
        foreach ((var time, var value) in (ReadOnlySpan<(float, float)>)[(-1, 1), (0, 1), (0.5f, 2.125f), (1, 3), (1.9f, 3), (2, 5), (9, 5), (float.NaN, 1)])
        {
            Assert.Equal(value, curve.Evaluate(time), 1e-5f);
        }
        Assert.Equal(0.25f, KeyCurve.Line(0, 0, 4, 1).Evaluate(1), 1e-6f);
        Assert.Equal((0, 0), (new KeyCurve().Evaluate(3), new KeyCurve().EndTime));
    }
}
