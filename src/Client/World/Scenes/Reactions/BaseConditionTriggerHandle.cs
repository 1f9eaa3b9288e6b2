namespace Client;

/// <summary>Hears one kind of event in levels, and carries out the rows that match it.</summary>
public abstract class BaseConditionTriggerHandle
{
    private const int BubbleOverTarget = 1, BubbleOverHero = 2, Announce = 3;
    private const int ArrivalText = 2610750, NoticeSeconds = 3;

    private readonly List<long> m_CantShowActorSeq = [];

    public List<ResConditionTrigger> m_TypeResInfo { get; } = [];

    /// <summary>The least that a row must have.</summary>
    public int m_ConditionParamCount { get; set; }

    protected static MapMgr Maps => MapMgr.Instance;

    /// <summary>Null, with a word in the log, when no level runs.</summary>
    protected static CBaseGameType.state? State
    {
        get
        {
            if (SceneSys.Instance.curSceneController == null)
            {
                Log.Error("ConditionTigger curSceneController isNull!!!!");
            }
            return SceneSys.Instance.curSceneController?.getCurrentState();
        }
    }

    public static void Execute(ResConditionTrigger row, SceneActor? eventTarget)
    {
        if (row.eventType is BubbleOverTarget or BubbleOverHero)
        {
            PlotBubbleSys.Instance.AddBubble(row.eventTypeParam, row.eventType == BubbleOverHero ? ActorManager.Instance.GetHeroActor() : eventTarget);
        }
        else if (row.eventType == Announce)
        {
            if (TableLoader.Instance.Find<ResMonster>(row.eventTypeParam) is not { } monster)
            {
                Log.Error("monster not exist, id:" + row.eventTypeParam);
                return;
            }
            var text = TextData.GetText(ArrivalText, monster.name);
            Log.Info("jingzhou 走马灯：" + text);
            EventSys.Instance.AddEventNow(Event.UI_Msg_NoticeText, text, NoticeSeconds);
        }
    }

    /// <summary>Carries a row out, by its chance and after its delay.</summary>
    public static void Process(ResConditionTrigger row, SceneActor? eventTarget)
    {
        if (Dice.Shared.Next(100) >= row.effectRate)
        {
            return;
        }
        if (row.delayTime < 0)
        {
            Execute(row, eventTarget);
        }
        else
        {
            TimerSys.Instance.AddTimerEventByLeftTime(() => Execute(row, eventTarget), row.delayTime * Constants.VALUE_RATIO);
        }
    }

    public virtual void EventHandler(EEventType eventType, object? param1, object? param2) { }

    public virtual void Update() { }

    public virtual void Reset() => m_CantShowActorSeq.Clear();

    protected static MonsterData? DataOf(object? actor) => (actor as SceneActor)?.attributeComponent.m_createMonsterData?.m_monsterData as MonsterData;

    /// <summary>Carries out the rows whose parameters begin with these values.</summary>
    protected void React(object? target, params ReadOnlySpan<int> values)
    {
        foreach (var row in m_TypeResInfo)
        {
            if (Begins(row, values))
            {
                Process(row, target as SceneActor);
            }
        }
    }

    /// <summary>Carries out the first row whose next parameter is above the percent of health that a monster has left; once a monster.</summary>
    protected void ReactToHealth(object? target, params ReadOnlySpan<int> values)
    {
        if (target is not SceneActor { attributeComponent.creatureData: var data } actor || m_CantShowActorSeq.Contains(actor.m_SerialID))
        {
            return;
        }
        foreach (var row in m_TypeResInfo)
        {
            if (Begins(row, values) && row.conditionParam[values.Length] > (double)((float)data.m_currentHP / data.m_maxHP) * 100)
            {
                m_CantShowActorSeq.Add(actor.m_SerialID);
                Process(row, actor);
                return;
            }
        }
    }

    private static bool Begins(ResConditionTrigger row, ReadOnlySpan<int> values) =>
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(row.conditionParam).StartsWith(values);
}
