namespace Client.Tests;

public sealed class AnalyticsTests
{
    [Fact]
    public void Once_only_events_outlive_a_run_and_the_sink_keeps_the_last()
    {
        AnalyticsSink.Clear();
        foreach (var run in (DataEyeSys[])[new(), new()])
        {
            run.SendOnlyOneTimeCustomEvent("gate");
            run.SendOnlyOneTimeTarvoEventData("steps", "gate");
            run.SendOnlyOneTimeTarvoEventData("other steps", "gate");
        }
        Assert.Equal(["gate", "steps"], AnalyticsSink.Records.Select(record => record.Name));
        Assert.Equal("gate", new DataEyeSys().m_lastEvent);

        for (var i = 0; i < 250; i++)
        {
            DataEyeSys.Instance.SendCustomEvent("many", i);
        }
        Assert.Equal(Enumerable.Range(50, 200), AnalyticsSink.Records.Select(record => record.Number));
    }
}
