namespace Client;

/// <summary>What the tables let happen when something happens in a level: somebody speaks, or a notice is shown.</summary>
[RegisterSystem(typeof(ConditionTriggerSys), isInitNeed: false)]
public sealed class ConditionTriggerSys : TCoreSystem<ConditionTriggerSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>The kinds of reactions, in the order of <see cref="ConditionTriggerType"/>.</summary>
    private readonly List<BaseConditionTriggerHandle> m_Handles = [];

    public void Init()
    {
        Bind(EnterSingleFubenHandle.Instance, 1, EEventType.PlayerInSceneOver);
        Bind(SingleFubenMeetMonsterHandle.Instance, 4, EEventType.OnCreateMonster);
        Bind(SingleFubenMonsterDeadHandle.Instance, 4, EEventType.SceneMonsterDeath);
        Bind(SingleFubenMonsterHpChangeHandle.Instance, 5, EEventType.UI_Msg_UpdateCreatureHP);
        Bind(EnterSinglePlotHandle.Instance, 1, EEventType.EnterSinglePlot);
        Bind(SinglePlotMeetMonsterHandle.Instance, 2, EEventType.OnCreateMonster);
        Bind(SinglePlotMonsterDeadHandle.Instance, 2, EEventType.SceneMonsterDeath);
        Bind(SinglePlotMonsterHpChangeHandle.Instance, 3, EEventType.UI_Msg_UpdateCreatureHP);
        Bind(EnterOnlineFubenHandle.Instance, 1, EEventType.EnterOnlineFubenEnd);
        Bind(OnlineFubenMeetMonsterHandle.Instance, 4, EEventType.OnCreateMonster);
        Bind(OnlineFubenMonsterDeadHandle.Instance, 4, EEventType.SceneMonsterDeath);
        Bind(OnlineFubenMonsterHpChangeHandle.Instance, 5, EEventType.UI_Msg_UpdateCreatureHP);
        Bind(OnCollectionHandle.Instance, 2, EEventType.EventTypeNull);
        Bind(OnTriggerNpcHandle.Instance, 2, EEventType.EventTypeNull);
        Bind(OnlineFubenChangeBatchPass.Instance, 3, EEventType.SceneMoveToNextState);
        Bind(SingleFubenChangeBatchPass.Instance, 3, EEventType.SceneMoveToNextState);
        Bind(FengYaoBossGetOwner.Instance, 1, EEventType.OnFengyaoBossGetOwner);
        Bind(JingZhouMonsterRefreshAnnounceHandle.Instance, 1, EEventType.SceneMoveToNextState);
        Bind(OnCollectionDoneHandle.Instance, 4, EEventType.SingleFubenCollectionDone);
        foreach (var row in TableLoader.Instance.All<ResConditionTrigger>())
        {
            if (m_Handles.ElementAtOrDefault(row.conditionType) is { } handle && row.conditionParam.Count >= handle.m_ConditionParamCount)
            {
                handle.m_TypeResInfo.Add(row);
            }
        }
    }

    public void Reset() { }

    public void Update() => m_Handles.ForEach(static handle => handle.Update());

    /// <summary>A map is left.</summary>
    public void ResetTriggers() => m_Handles.ForEach(static handle => handle.Reset());

    private void Bind(BaseConditionTriggerHandle handle, int counditionCount, EEventType listenEvent)
    {
        EventSys.Instance.AddHandler(listenEvent, handle.EventHandler);
        handle.m_ConditionParamCount = counditionCount;
        handle.m_TypeResInfo.Clear();
        m_Handles.Add(handle);
    }
}
