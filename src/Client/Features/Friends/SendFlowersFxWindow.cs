namespace Client;

/// <summary>Flowers rain over the picture for five seconds.</summary>
public sealed class SendFlowersFxWindow : WindowRoot
{
    private const float Seconds = 5;

    private static int m_flowerType = -1;

    /// <summary>The kind that the next opening shows.</summary>
    public static void SetSendFlowerType(int type) => m_flowerType = type;

    protected override void Opened(int state)
    {
        ShowSendFlowerEffect();
        TimerSys.Instance.AddTimerEventByLeftTime(End, Seconds);
    }

    private void End()
    {
        if (!Node.IsDestroyed && m_open)
        {
            InitWindow(false, 0);
        }
    }

    private void ShowSendFlowerEffect()
    {
        Show("fx_flowers_01", CSendFlowersSys.One);
        Show("fx_flowers_02", CSendFlowersSys.Nine);
        Show("fx_flowers_03", CSendFlowersSys.NinetyNine);
        Show("fx_flowers_paomadeng", CSendFlowersSys.NinetyNine);
        if (m_flowerType == CSendFlowersSys.NinetyNine)
        {
            CSendFlowersSys.Instance.ResetPlayFlower99FX(false);
        }
        m_flowerType = -1;
    }

    private void Show(string effect, int kind)
    {
        SetActive(effect, kind == m_flowerType);
        GetTrans(effect)?.GetAllBelow<Tween>().ForEach(tween => tween.Restart());
    }
}
