namespace Client;

/// <summary>The label over one actor's head: its nodes, and what may show. Records are reused. Where it stands is FieldActorHeadName.Placing.cs.</summary>
public partial class FieldActorHeadName : HeadNameLabelBase, IDisposable
{
    private SceneActor? m_sceneActor;

    /// <summary>Whose it is; -1 for nobody's.</summary>
    public long m_rid = -1;

    public InstanceObject? m_instanceObj;

    /// <summary>The rank, before the name.</summary>
    public Node? m_titleSTM;

    /// <summary>The marks of war and crime, behind the name.</summary>
    public Node? m_flagSTM;

    /// <summary>The badge of a breakthrough, before name and rank.</summary>
    public Node? m_limitBreak;

    public ProgressBar? m_hpSTM;
    public Node? m_hpRootTrans;

    /// <summary>The guild with its colour.</summary>
    public string strGuildName = "";

    /// <summary>The partner's name, for titles that have it in them.</summary>
    public string strPartnerName = "";

    /// <summary>Whether health and name show from the start, and once the actor was hit.</summary>
    public bool m_defaultShowHP = true, m_defalutShowName = true, m_canShowHPAfterAttacked = true, m_canShowNameAfterAttacked = true;

    public bool ShowHP { get; set; }

    /// <summary>The actor. Its object may have been given to another one meanwhile.</summary>
    public SceneActor? sceneActor
    {
        get => m_sceneActor == null || m_sceneActor.m_SerialID == m_rid ? m_sceneActor
            : m_sceneActor = ActorManager.Instance.GetActorByID(m_rid) as SceneActor;
        set => m_sceneActor = value;
    }

    /// <summary>Takes a label for an actor, and decides what it shows there.</summary>
    public void Init(SceneActor sceneActor, Node nameTrans, HeadNameModule.ShowType showType)
    {
        (m_sceneActor, m_rid) = (sceneActor, sceneActor.m_SerialID);
        TakeNodes(nameTrans);
        ShowHP = false;
        m_defalutShowName = showType switch
        {
            HeadNameModule.ShowType.Players => sceneActor is not NPCActor || sceneActor.pointType == PointType.PT_Pet,
            HeadNameModule.ShowType.none => false,
            _ => true,
        };
        const int Common = 0, Wild = 10, Summoned = 11, Guard = 14, Chief = 15;
        if (sceneActor is not NPCActor || sceneActor.attributeComponent.sceneTableData != null
            || sceneActor.attributeComponent.creatureData is not MonsterData { m_type: Common or Wild or Summoned or Guard or Chief } monster)
        {
            return;
        }
        if (HeadNameModule.GetMonsterTopConfig((int)MapMgr.Instance.CurrentMapType, monster.m_quality) is { } rule)
        {
            // The people of a story have names, whatever monsters have there.
            (m_defalutShowName, m_defaultShowHP) = (rule.topName == 1 || sceneActor.pointType == PointType.PT_Table_NPC, rule.topBlood == 1);
            (m_canShowNameAfterAttacked, m_canShowHPAfterAttacked) = (rule.hitTopName == 1, rule.hitTopBlood == 1);
        }
        ShowHP = m_defaultShowHP && !monster.m_DontShowName
            && (monster.m_quality < Constants.BOSS_MIN_QUALITY || sceneActor.pointType != PointType.PT_Table_NPC);
    }

    /// <summary>Takes a label for somebody who has no actor.</summary>
    public void TakeNodes(Node nameTrans)
    {
        m_nameTrans = nameTrans;
        m_label = nameTrans.FindDeep("label");
        m_titleSTM = nameTrans.FindDeep("title");
        m_flagSTM = nameTrans.FindDeep("flag");
        m_limitBreak = nameTrans.FindDeep("jingjie");
        m_hpRootTrans = nameTrans.FindDeep("HpRoot");
        m_hpSTM = nameTrans.FindDeep("hp")?.Get<ProgressBar>();
        TakePlate();
    }

    /// <summary>Gives the label back to its pool.</summary>
    public void Dispose()
    {
        m_hpRootTrans?.SetActive(false);
        m_nameTrans?.SetActive(false);
        m_instanceObj?.Destroy();
        Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>Belongs to nobody from now on.</summary>
    public void Reset()
    {
        m_rid = -1;
        m_sceneActor = null;
        m_nameTrans = null;
        m_label = null;
        m_instanceObj = null;
        m_title = null;
        m_titleSTM = null;
        m_flagSTM = null;
        m_limitBreak = null;
        m_hpRootTrans = null;
        m_hpSTM = null;
        ShowHP = false;
        m_defaultShowHP = m_defalutShowName = m_canShowHPAfterAttacked = m_canShowNameAfterAttacked = true;
    }
}
