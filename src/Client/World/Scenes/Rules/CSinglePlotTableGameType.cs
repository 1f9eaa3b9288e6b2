namespace Client;

/// <summary>The rules of a story phase without a map file: its row lists places, talks and monsters.</summary>
public sealed class CSinglePlotTableGameType : CBaseGameType
{
    private const int CountedGroup = 100007;

    private ResSinglePlot? m_CurrentSinglePlot;
    private int m_CurrentBatch = -1;

    /// <summary>What follows the talk under way; it happens once.</summary>
    private Action? _afterTalk;

    private ResSinglePlotBatch? Batch => m_CurrentSinglePlot?.batch.ElementAtOrDefault(m_CurrentBatch);

    private ResRTmonsterGroup? Group => Batch is { } batch ? TableLoader.Instance.Find<ResRTmonsterGroup>(batch.RTGroupID) : null;

    public override void Enter()
    {
        base.Enter();
        EventSys.Instance.AddHandler(Event.SinglePlotBatchMonsterDead, OnCurrentBatchMonsterDead);
        EventSys.Instance.AddHandler(Event.NPC_TALK_FINISH, HandleTalkFinish);
    }

    public override void InitGameTypeData() =>
        (m_CurrentSinglePlot, m_CurrentBatch, _afterTalk) = (TableLoader.Instance.Find<ResSinglePlot>(MapMgr.Instance.CurrentMapID), -1, null);

    public override void InitGameScene()
    {
        m_gameTool.InitCamera();
        ChangeToNextBatch();
    }

    public override void HandlePlayerFall(PlayerActor player) => LoseIfHero(player);

    private void ChangeToNextBatch()
    {
        m_CurrentBatch++;
        if (Group is { } group)
        {
            Vector3 place = new(group.triggerPosX, group.triggerPosY, group.triggerPosZ);
            SinglePlotMap.Instance.ShowArrowToTypeDes(PointType.PT_NONE, place);
            MapMgr.Instance.AddMapTrigger(new(place, group.triggerRadius, Hero, FireCurrentBatch));
        }
    }

    private void FireCurrentBatch()
    {
        SinglePlotMap.Instance.DestroyArrow();
        if (Batch is { } batch)
        {
            Talk(batch.talkID, CreateNextBatchMonster);
        }
        else
        {
            Log.Error("SinglePlot Batch IndexOutOfBounds");
        }
    }

    private void CreateNextBatchMonster()
    {
        if (Group is { } group)
        {
            EventSys.Instance.AddEventNow(Event.CreateSinglePlotMonster, group.monsterID, m_CurrentBatch == m_CurrentSinglePlot!.batch.Count - 1);
            SinglePlotMap.Instance.ShowArrowToMonster();
        }
    }

    private void OnCurrentBatchMonsterDead(bool isLastBatch)
    {
        const string Won = "首次完成相位副本战斗";
        if (!MapMgr.Instance.isSinglePlot())
        {
            return;
        }
        if (!isLastBatch)
        {
            Talk(Batch?.deathtalkID ?? 0, ChangeToNextBatch);
            return;
        }
        SinglePlotMap.QuitSinglePlotMap();
        if (Batch?.RTGroupID == CountedGroup)
        {
            DataEyeSys.Instance.SendOnlyOneTimeCustomEvent(Won);
            DataEyeSys.Instance.SendOnlyOneTimeTarvoEventData(DataEyeSys.Newcomer, Won);
        }
    }

    private void Talk(int id, Action then)
    {
        if (id == 0)
        {
            then();
            return;
        }
        _afterTalk = then;
        ScenePlotTrigger.OpenTalk(id);
    }

    private void HandleTalkFinish()
    {
        var then = _afterTalk;
        _afterTalk = null;
        if (MapMgr.Instance.isSinglePlot())
        {
            then?.Invoke();
        }
    }
}
