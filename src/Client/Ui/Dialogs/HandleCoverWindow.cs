namespace Client;

/// <summary>Fades a cover in, lets work be done behind it, and fades it out again.</summary>
public sealed class HandleCoverWindow : WindowRoot
{
    private const float FadeSeconds = 0.16f;

    /// <summary>The cover stays until this is true.</summary>
    public static bool m_hasInitDone = true;

    private static readonly SortedDictionary<int, CB> m_cbDic = [];
    private static int m_currentSeq;

    public delegate void CB();

    /// <summary>The work behind the next cover.</summary>
    public static CB? m_openCB
    {
        get => m_cbDic.GetValueOrDefault(m_currentSeq);
        set
        {
            if (value == null)
            {
                m_cbDic.Remove(m_currentSeq);
            }
            else
            {
                m_cbDic.Add(++m_currentSeq, value);
            }
        }
    }

    private TweenAlpha? m_tweenAlpha => GetTrans("background")?.Get<TweenAlpha>();

    protected override int SpecialDepth => 1050;

    protected override void Opened(int state) => OpenWindow();

    public bool CheckCanClose() => m_hasInitDone;

    public void OpenWindow()
    {
        AlwaysOpenWindow();
        AfterFade(() => TimerSys.Instance.AddWaitUntilEvent(FadeOut, CheckCanClose));
    }

    /// <summary>Covers the screen, does the work behind the cover, and leaves it up.</summary>
    public void AlwaysOpenWindow()
    {
        CheckHasNeedCallCB();
        m_tweenAlpha?.Restart();
        EventSys.Instance?.AddEvent(Event.UI_Msg_HideJoysticButton, false);
        AfterFade(() =>
        {
            var work = m_openCB;
            m_openCB = null;
            Run(work);
        });
    }

    /// <summary>Does the work of covers that never came to it.</summary>
    public void CheckHasNeedCallCB()
    {
        foreach (var (seq, work) in m_cbDic.ToArray())
        {
            if (seq != m_currentSeq)
            {
                m_cbDic.Remove(seq);
                Run(work);
            }
        }
    }

    public override void Click(Node obj)
    {
        // Nothing to see any more, and yet in the way: it got stuck.
        if (obj.Name == "cover" && GetTrans("background")?.Get<Widget>()?.Color.A <= 0.0001f)
        {
            CloseSelf();
        }
    }

    private static void Run(CB? work)
    {
        try
        {
            work?.Invoke();
        }
        catch (Exception fault)
        {
            CNetSys.Instance?.SendImportantLog(["CoverErroer:" + fault]);
        }
    }

    private void FadeOut()
    {
        m_tweenAlpha?.Play(false);
        AfterFade(() => CloseSelf());
    }

    /// <summary>No plain timer: signing out stops those, and the work must be done all the same.</summary>
    private static void AfterFade(TimerSys.CallBack step)
    {
        var end = Clock.RealTime + FadeSeconds;
        TimerSys.Instance.AddWaitUntilEvent(step, () => end <= Clock.RealTime);
    }
}
