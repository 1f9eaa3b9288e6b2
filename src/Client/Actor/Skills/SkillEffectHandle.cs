namespace Client;

/// <summary>
/// The timeline of one actor's casts: starts the steps whose time has come and ends those whose time is over. A step may clear casts while it
/// starts or ends, so each is taken off its list before its handle is called.
/// </summary>
public sealed class SkillEffectHandle(ActorFightLogicComponent m_fightLogic)
{
    private readonly List<BaseEffectInfo> m_queueList = [];

    /// <summary>The steps that wait; the next one is the last in the list.</summary>
    private readonly List<BaseEffectInfo> m_list = [];

    /// <summary>The steps that run, in the order in which they began.</summary>
    private readonly List<BaseEffectInfo> m_usingList = [];

    public void QueueEffect(BaseEffectInfo data)
    {
        data.m_curPhase = BaseEffectInfo.Phase.Queueing;
        m_queueList.Add(data);
    }

    public void Update()
    {
        foreach (var step in m_queueList)
        {
            // Of two at the same time, the one that was queued first begins first.
            var place = m_list.Count;
            while (place > 0 && step.CompareTo(m_list[place - 1]) <= 0)
            {
                place--;
            }
            step.m_curPhase = BaseEffectInfo.Phase.Waiting;
            m_list.Insert(place, step);
        }
        m_queueList.Clear();
        while (m_list is [.., var due] && due.CheckTimeStart())
        {
            m_list.RemoveAt(m_list.Count - 1);
            due.m_curPhase = BaseEffectInfo.Phase.Using;
            m_usingList.Add(due);
            m_fightLogic.StartExecuteEffect(due);
        }
        for (var i = m_usingList.Count - 1; i >= 0; i = Math.Min(i, m_usingList.Count) - 1)
        {
            var step = m_usingList[i];
            if (step.m_IsUpdate)
            {
                m_fightLogic.UpdateEffect(step);
            }
            if (step.CheckIsEnd())
            {
                End(m_usingList, step, false);
            }
        }
    }

    /// <summary>Ends the steps of a cast; of all casts for a negative number.</summary>
    public void Clear(int clearSeq)
    {
        for (var i = m_usingList.Count - 1; i >= 0; i = Math.Min(i, m_usingList.Count) - 1)
        {
            var step = m_usingList[i];
            var isMeant = clearSeq < 0 || step.m_skillSeq == clearSeq;
            if (isMeant || step.CheckIsEnd())
            {
                End(m_usingList, step, isMeant);
            }
        }
        for (var i = m_list.Count - 1; i >= 0; i = Math.Min(i, m_list.Count) - 1)
        {
            if (clearSeq < 0 || m_list[i].m_skillSeq == clearSeq)
            {
                End(m_list, m_list[i], false);
            }
        }
    }

    /// <summary>The running hit of a cast that lends itself to the touch of an effect, unless it has struck that actor already.</summary>
    public CAttackedInfo? GetActiveFxHitAttInfo(ActorViewComponent actorView, int skillSeq)
    {
        foreach (var step in m_usingList)
        {
            if (step is CAttackedInfo { Scope: DamageJudgmentType.DJT_Hit } hit && hit.m_skillSeq == skillSeq
                && !hit.m_DefenserCreatureDataList.Contains(actorView) && TarvoTools.IsInTime(GameRoot.m_gameTime, hit.StartTime, hit.EndTime))
            {
                return hit;
            }
        }
        return null;
    }

    private void End(List<BaseEffectInfo> list, BaseEffectInfo step, bool isForceStop)
    {
        if (list.Remove(step))
        {
            step.m_curPhase = BaseEffectInfo.Phase.Invalid;
            m_fightLogic.EndExecuteEffect(step, isForceStop);
        }
    }
}
