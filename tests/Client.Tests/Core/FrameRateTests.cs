/*
 * Feeds ten frame rates to the static ShowFPS and counts the LowFPSWarning events heard after a
 * frame, first with a player present and then while idle. The two rows mark the limit: 15 is still
 * low and 16 is not, so the first row has seven low rates and the second six.
 */
namespace Client.Tests;

public sealed class FrameRateTests(ClientFixture client) : IDisposable
{
    private int _warnings;

    public void Dispose() => EventSys.Instance.RemoveHander(this);

    [Theory]
    [InlineData(new float[] { 14, 15, 15, 14, 30, 14, 14, 15, 20, 20 }, 1)]
    [InlineData(new float[] { 14, 15, 15, 14, 30, 14, 14, 16, 20, 20 }, 0)]
    public void Seven_low_checks_of_ten_raise_a_warning_unless_nobody_is_there(float[] rates, int warnings)
    {
        // Earlier tests may have let more than ten minutes pass without a key.
        UserIdleDetectSys.Instance.SetIdleState(false);
        EventSys.Instance.AddHandler(Event.LowFPSWarning, Count);
        ShowFPS.Reset();
        Array.ForEach(rates, ShowFPS.Check);
        client.Frames();
        Assert.Equal(warnings, _warnings);

        // While idle the target is 16 frames a second, and the same rates add no warning.
        UserIdleDetectSys.Instance.SetIdleState(true);
        Assert.Equal(16, Engine.App.TargetFrameRate);
        Array.ForEach(rates, ShowFPS.Check);
        UserIdleDetectSys.Instance.SetIdleState(false);
        client.Frames();
        Assert.Equal((warnings, 60), (_warnings, Engine.App.TargetFrameRate));
    }

    private void Count() => _warnings++;
}
