namespace Client;

// The speed-ups on the course, and the skills that they charge.
public partial class RideMatchBaseLogicModule
{
    private const string CatchEffect = "fx_jiasu_saima", CatchSound = "UI/UI_jiasuqiu";

    /// <summary>Skills that wait to be used, by their buff.</summary>
    protected readonly Dictionary<int, PropSkillData> m_catchPropSkillDic = [];

    private readonly List<long> m_createdPropSerialIDs = [];

    /// <summary>One more than this can be held.</summary>
    private readonly int m_skillUseNumLimit = 1;

    /// <summary>The buffs of the held skills; the first is the button's.</summary>
    private readonly List<int> m_skillPosList = [];

    private readonly TarvoDictionary<int, PropSkillData> m_useSkillTimeDic = new();
    private readonly List<int> m_removeSkillList = [];

    protected int FullMeter => m_parentInstance.ConstantData_MaxPropCatchNum;

    public void CreateRideMatchProp(ResSaimaBuff row, long serialID)
    {
        SceneTableData data = new(row);
        GameActorManager.ThisInstance.CreateMonster(new()
        {
            m_SerialID = serialID,
            m_PrefabID = NPCActor.DescribedModel,
            m_pointType = PointType.PT_RideMatch_Prop,
            m_campType = CampType.WhiteCamp,
            m_monsterData = new MonsterData { m_name = data.name, m_deathEffect = CatchEffect },
            m_Position = data.position,
            m_isCollection = true,
            m_AsyncLoading = true,
            m_sceneData = data,
        });
        AddCreatedRideProp(serialID);
    }

    public void CreateRideMatchProp(int propID, bool isSvr, long serialID)
    {
        if (m_parentInstance.GetResSaimaBuff(propID) is { } row)
        {
            CreateRideMatchProp(row, isSvr ? serialID : SceneSys.Instance.GetSerailID(-1));
        }
    }

    public void AddCreatedRideProp(long serial)
    {
        if (!m_createdPropSerialIDs.Contains(serial))
        {
            m_createdPropSerialIDs.Add(serial);
        }
    }

    public void RemoveCreatedRideProp(long serial)
    {
        if (m_createdPropSerialIDs.Remove(serial))
        {
            ActorManager.Instance.Destroy(serial, false);
        }
    }

    public void RemoveAllCreatedRideProp()
    {
        // Serial numbers begin anew with each scene.
        foreach (var serial in m_createdPropSerialIDs.Where(serial =>
            ActorManager.Instance?.GetActorByID(serial) is SceneActor { pointType: PointType.PT_RideMatch_Prop }))
        {
            ActorManager.Instance.Destroy(serial, false);
        }
        m_createdPropSerialIDs.Clear();
    }

    public virtual void HandlePropCollider(int propID, SceneActor? actor) => CatchRideMatchProp(propID, actor);

    public virtual void CatchRideMatchProp(int propID, SceneActor? actor)
    {
        if (Hero is { } hero)
        {
            actor?.SendActorComponentEvent(new ActorComponentToStateEvent(new DeadEvent { killer = hero }));
        }
    }

    /// <summary>False when there is no such prop, or when its skill is running and has taken the charges.</summary>
    public bool AddPropSkill(int propID, int num)
    {
        if (m_parentInstance.GetResSaimaBuff(propID) is not { } row)
        {
            return false;
        }
        if (!m_useSkillTimeDic.TryGetValue(row.buffID, out var running))
        {
            AddPropSkillFromSvr(row.buffID, num);
            return true;
        }
        AudioSys.Instance.PlayEffect(CatchSound);
        running.m_ownNum += running.m_ownNum < FullMeter ? num : 0;
        return false;
    }

    public void AddPropSkillFromSvr(int buffID, int num)
    {
        AudioSys.Instance.PlayEffect(CatchSound);
        if (m_catchPropSkillDic.TryGetValue(buffID, out var held))
        {
            held.m_ownNum += num;
        }
        else if (m_skillPosList.Count <= m_skillUseNumLimit)
        {
            m_skillPosList.Add(buffID);
            m_catchPropSkillDic.Add(buffID, new(m_skillPosList.Count - 1, buffID, num));
        }
    }

    public void UsePropSkill(int pos)
    {
        if (pos < 0 || pos >= m_skillPosList.Count || !m_catchPropSkillDic.Remove(m_skillPosList[pos], out var skill))
        {
            return;
        }
        m_skillPosList.RemoveAt(pos);
        m_useSkillTimeDic.Add(skill.m_skillBuffID, skill);
        skill.Activate(m_parentInstance.ConstantData_skillTime);
        TriggerBuf(skill.m_skillBuffID);
        if (!m_parentInstance.IsInSinglePlay)
        {
            m_parentInstance.NetModuleInstance.SendRideMatchPropUseReq(skill.m_skillBuffID);
        }
    }

    /// <summary>A running skill gives its buff once for each charge, one after the other.</summary>
    public void UpdateUsedPropSkill(float seconds)
    {
        var whole = m_parentInstance.ConstantData_skillTime;
        m_removeSkillList.Clear();
        for (var i = 0; i < m_useSkillTimeDic.Count; i++)
        {
            var skill = m_useSkillTimeDic.GetValue(i);
            skill.m_workTime -= seconds;
            EventSys.Instance.AddEvent(Event.UI_RideMatch_ShowUseSkillEffect, skill.m_pos, ((skill.m_workTime / whole) + skill.m_ownNum) / FullMeter);
            if (skill.m_workTime > 0)
            {
                continue;
            }
            skill.Activate(whole);
            if (skill.m_ownNum < 0)
            {
                m_removeSkillList.Add(skill.m_skillBuffID);
            }
            else
            {
                TriggerBuf(skill.m_skillBuffID);
            }
        }
        foreach (var spent in m_removeSkillList)
        {
            m_useSkillTimeDic.Remove(spent);
        }
    }

    public void TriggerBuf(int buffID) => GiveBuff(Hero, buffID);

    internal static void GiveBuff(SceneActor? rider, int buffID) => rider?.SendActorComponentEvent(
        new ActorAddLoclBuffEvent(new() { m_buffId = buffID, m_causeType = BuffCauseType.Other, m_fromActor = rider, m_targetActor = rider }));
}
