/*
 * Shows a bar and a spark that run down while the hero's weapon is transformed. InitRoot copies
 * the state and both times from LegendWeaponSys, on opening and at each WeaponMogrifyState event,
 * and registers InitProgress with the window. InitProgress then redraws until the time is over and
 * unregisters itself.
 */
namespace Client;

/// <summary>On the main screen: how long the hero's weapon stays a legend.</summary>
public sealed class WeaponTransMogrifyModule : ModuleRoot
{
    /// <summary>Half of the way that the spark at the bar's end travels.</summary>
    private const float posX = 110;

    private bool m_InMogrify;
    private float m_startTime = -1, m_endTime = -1;
    private Node? m_rootTrans;

    protected override void CreateModule()
    {
        base.CreateModule();
        EventSys.Instance.AddHandler(Event.WeaponMogrifyState, InitRoot);
        m_rootTrans = GetTrans("PassingWeapon_nengliang");
    }

    protected override void InitModule(bool isOpen, int state)
    {
        base.InitModule(isOpen, state);
        if (isOpen)
        {
            InitRoot();
        }
        else
        {
            windowRoot!.UnRegisterUpdate(InitProgress);
        }
    }

    private void InitRoot()
    {
        var weapons = LegendWeaponSys.Instance;
        (m_InMogrify, m_startTime, m_endTime) = (weapons.InWeaponMogrify(), weapons.GetMogrifyStartTime(), weapons.GetMogryfiEndTime());
        SetActive(m_rootTrans, m_InMogrify);
        // When the state has ended nothing is unregistered here; InitProgress does that itself on
        // its next run, as it sees the flag cleared.
        if (m_InMogrify)
        {
            windowRoot!.RegisterUpdate(InitProgress);
        }
    }

    private void InitProgress()
    {
        var now = GameRoot.m_gameTime;
        if (!m_InMogrify || now < m_startTime || now > m_endTime)
        {
            SetActive(m_rootTrans, false);
            windowRoot!.UnRegisterUpdate(InitProgress);
            return;
        }
        var (bar, spark) = (GetTrans(m_rootTrans, "nengliang"), GetTrans(m_rootTrans, "fx_nengniangposui"));
        // The share of time left, from 1 down to 0. With start 100, end 110 and now 104 it is 0.6,
        // which puts the spark at 110 * 0.6 * 2 - 110 = 22; it travels from 110 to -110.
        var fill = (m_endTime - now) / (m_endTime - m_startTime);
        SetActive(bar, true);
        SetActive(spark, true);
        SetFillSprite(bar, fill);
        spark?.LocalPosition = spark.LocalPosition with { X = (posX * fill * 2) - posX };
    }
}
