/*
 * Update times the slow spell on Clock.RealTime and ends it through SkipTrigger, while EndExecute
 * puts the scale back to 1.
 */
namespace Client;

/// <summary>Slow motion. However it ends, time runs as usual afterwards.</summary>
public sealed class BulletTimeTrigger : BaseSceneTrigger
{
    private double m_startTime;

    /// <summary>
    /// Where Seconds(param2) gives 4, time runs at 1 / 4 = 0.25; param2 of 0 or less leaves it at
    /// 1.
    /// </summary>
    public override bool Execute()
    {
        (Clock.TimeScale, m_startTime) = (Row.param2 > 0 ? 1 / Seconds(Row.param2) : 1, Clock.RealTime);
        return true;
    }

    public override void Update()
    {
        if (Clock.RealTime - m_startTime > Seconds(Row.param1))
        {
            SkipTrigger();
        }
    }

    public override void EndExecute()
    {
        Clock.TimeScale = 1;
        base.EndExecute();
    }
}
