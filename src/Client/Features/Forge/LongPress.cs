namespace Client;

/// <summary>Does something when a cell is held for half a second.</summary>
internal sealed class LongPress
{
    private const float Seconds = 0.5f;

    private int mTimerSeq = -1;

    public void Start(Action action)
    {
        Cancel();
        mTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                mTimerSeq = -1;
                action();
            },
            Seconds);
    }

    public void Cancel()
    {
        TimerSys.Instance?.RemoveTimerEvt(mTimerSeq);
        mTimerSeq = -1;
    }
}
