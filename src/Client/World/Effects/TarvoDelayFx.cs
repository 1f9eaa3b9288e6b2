namespace Client;

/// <summary>Does something to the first child of its node a while after it was switched on.</summary>
public abstract class TarvoDelayFx : Component
{
    public float delayShowTime;

    /// <summary>The speed of the whole effect; set by its controller, as is the pause.</summary>
    public float m_speed = 1;

    public bool isPause;

    protected bool isDelayShow;
    protected Node? trans;

    private double startTime;

    public IEnumerator WaitForFxInit()
    {
        (startTime, isDelayShow) = (Clock.Time, false);
        yield return null;
        ResetFxState();
    }

    public abstract void ResetFxState();

    protected abstract void OnDue();

    protected void TakeChild() => trans = Node.ChildCount > 0 ? Node.Children[0] : trans;

    protected override void OnFrame()
    {
        if (isPause)
        {
            startTime += Clock.Delta / (m_speed > 0 ? m_speed : 1);
        }
        else if (isDelayShow && Clock.Time - startTime >= delayShowTime / m_speed)
        {
            isDelayShow = false;
            OnDue();
        }
    }
}
