/*
 * Queues buff announcements and shows them one at a time. OnBuff receives the event, drops null
 * buffs and hands the rest to addbuff, which puts them at the end of the queue. OnFrame takes the
 * head off the queue once per pause and passes it to OnShowBuff, which fills a copy of a template
 * node and destroys it when its tweens are over. CreateWindow has to run first, since it sets the
 * capacity and the pause and subscribes to the event.
 */
namespace Client;

/// <summary>Announces, one after the other, buffs that the hero causes and buffs that land on him.</summary>
public sealed class CardBuffTipsWindow : GeneralWindow
{
    private const int CapacityConstant = 982002, PauseConstant = 982003, UsualCapacity = 20;

    /// <summary>
    /// These two lists form one queue: the same index in both is one announcement, so they must
    /// grow and shrink together.
    /// </summary>
    private readonly List<BuffTipType> BuffTipType1 = [];
    private readonly List<BaseBuff> BaseBuff1 = [];
    /// <summary>
    /// buffMaxNum stays 0 until CreateWindow has run, and addbuff takes nothing in until then.
    /// </summary>
    private int buffMaxNum, m_CurrentDeapth;
    private float showTime, m_sinceLastTip;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (open)
        {
            m_CurrentDeapth = 1;
        }
    }

    public void addbuff(BuffTipType type, BaseBuff buff)
    {
        // With the queue full, a new buff is dropped without a sign; those already waiting stay.
        if (BaseBuff1.Count < buffMaxNum)
        {
            BuffTipType1.Add(type);
            BaseBuff1.Add(buff);
        }
    }

    public void OnShowBuff(BuffTipType type, BaseBuff buff)
    {
        var template = GetTrans(type == BuffTipType.Effect ? "effect" : "effected")!;
        var tip = template.Copy(template.Parent);
        tip.SetActive(true);
        if (type == BuffTipType.Effect)
        {
            // Each new tip of this kind gets a higher depth than the last; opening the window
            // starts again at 1.
            tip.Get<Panel>()?.Depth = m_CurrentDeapth++;
            SetSprite(GetTrans(tip, "monsterHead"), buff.m_MonsterIcon);
            Write(tip, "title", buff.m_tipTitle);
            Write(tip, "skillName", buff.m_SkillPrompt);
        }
        else
        {
            SetLabel(tip, buff.m_BuffPrompt);
        }
        PlayTweenCallBack(tip, tip.Destroy, includeChidren: true);
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        buffMaxNum = ConstantsData.GetIntValue(CapacityConstant) is not 0 and var capacity ? capacity : UsualCapacity;
        // A pause of 0.1 or less counts as not configured and becomes 1.
        showTime = ConstantsData.GetValue(PauseConstant) is > 0.1f and var pause ? pause : 1;
        EventSys.Instance.AddHandler(Event.UI_Msg_ShowBuffTips_New, OnBuff);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // The timer also runs while the queue is empty, so a buff that arrives after a quiet spell
        // waits for what is left of the current pause, not for a full one.
        if ((m_sinceLastTip += Clock.Delta) < showTime)
        {
            return;
        }
        m_sinceLastTip = 0;
        if (BaseBuff1.Count > 0)
        {
            OnShowBuff(BuffTipType1[0], BaseBuff1[0]);
            BuffTipType1.RemoveAt(0);
            BaseBuff1.RemoveAt(0);
        }
    }

    private void OnBuff(BuffTipType type, BaseBuff? buff)
    {
        if (buff != null)
        {
            addbuff(type, buff);
        }
    }
}
