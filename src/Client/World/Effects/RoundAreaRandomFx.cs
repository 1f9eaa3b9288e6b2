namespace Client;

/// <summary>Lets copies of an effect rain down round its node: after a delay, for some time, one in each interval.</summary>
public sealed class RoundAreaRandomFx : Component
{
    /// <summary>Seconds that the last copy has to end.</summary>
    private const float Linger = 3;

    public Node? FxObject;
    public float Interval = 1, time, delay, createFxDuration;
    public int radius, init_num;

    private readonly List<Node> _copies = [];
    private bool m_available;

    /// <summary>One more than the seconds since it was switched on; 0 while it is idle.</summary>
    private float m_showTime;

    private int m_dropNum;

    /// <summary>Makes ready the rain that a fresh effect may have in it.</summary>
    public static void InitIn(Node effect) => effect.FindDeep(nameof(RoundAreaRandomFx))?.GetOrAdd<RoundAreaRandomFx>().Init();

    public void Init()
    {
        if (Node.Get<RoundAreaRandomFxData>() is { } randomFXData)
        {
            FxObject = randomFXData.FxObject ?? Node.Children.ElementAtOrDefault(0);
            (Interval, radius, time) = (randomFXData.Interval, randomFXData.radius, randomFXData.time);
            (init_num, delay, createFxDuration) = (randomFXData.init_num, randomFXData.delay, randomFXData.createFxDuration);
        }
        m_available = FxObject != null && init_num > 0;
        while (m_available && _copies.Count < init_num)
        {
            Make().SetActive(false);
        }
        if (IsRunning && m_showTime == 0)
        {
            OnEnabled();
        }
    }

    protected override void OnEnabled() => m_showTime = FxObject != null ? 1 : 0;

    protected override void OnDisabled()
    {
        (m_showTime, m_dropNum) = (0, 0);
        _copies.ForEach(copy => copy.SetActive(false));
    }

    protected override void OnDestroyed() => _copies.ForEach(copy => copy.Destroy());

    protected override void OnFrame()
    {
        if (!m_available || m_showTime <= 0)
        {
            return;
        }
        var isWaiting = m_showTime - 1 < delay;
        m_showTime += Clock.Delta;
        var since = m_showTime - 1 - delay;
        if (!isWaiting && since > time + Linger)
        {
            Node.SetActive(false);
        }
        else if (!isWaiting && since <= time && since > m_dropNum * Interval)
        {
            var drop = m_dropNum < _copies.Count && _copies[m_dropNum] != null ? _copies[m_dropNum] : Make();
            var (far, dice) = (Dice.Shared.Range(0f, radius), Dice.Shared);
            drop.Position = Node.Position + (far * new Vector3(MathF.Sin(dice.Range(0, MathF.Tau)), 0, MathF.Cos(dice.Range(0, MathF.Tau))));
            drop.SetActive(true);
            m_dropNum++;
        }
    }

    private Node Make()
    {
        _copies.Add(FxObject!.Copy());
        return _copies[^1];
    }
}
