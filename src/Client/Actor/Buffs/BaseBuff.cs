namespace Client;

/// <summary>
/// A buff that an actor carries: its clock, whom it reaches and its end. A kind says what it does in <see cref="Execute"/>, and with
/// <see cref="Hold"/> how exactly that is taken back.
/// </summary>
public abstract partial class BaseBuff(ResBuff row) : CBuff(row)
{
    public ActorBuffComponent m_component = null!;
    public SceneActor m_carrierCreature = null!, m_targetCreature = null!, m_fromCreature = null!;

    /// <summary>The centre of a buff that lies on the ground: a node to follow, or else a place.</summary>
    public Node? m_currentTrans;
    public Vector3 m_pos;
    public BuffCauseType m_causeType;
    public EnumCenterType m_centerType;
    public int m_triggerSkillId;

    /// <summary>The steps of health that it has last seen.</summary>
    public float m_lastEffectValue = 1, m_currentEffectValue = 1;

    /// <summary>The server has added it, and says when it takes effect.</summary>
    public bool IsNetAddBuff;

    /// <summary>A copy that brings one effect of another buff to one target.</summary>
    public bool m_IsTempBuff;

    private const float TOLERANCE = 0.001f;

    private Action? _takeBack;
    private bool m_isDelayEnd = true, m_isEffectDelayEnd, _isScaled;
    private int m_EffectTimes;

    public int m_seq { get; internal set; }

    public bool IsEnd { get; private set; }

    /// <summary>It has changed something that its end takes back.</summary>
    public bool m_buffState => _takeBack != null;

    public float m_startTime { get; private set; }

    /// <summary>Of the last effect; 0 before the first.</summary>
    public float m_intervalStartTime { get; protected set; }

    /// <summary>Who caused it. His actor may be somebody else's by now.</summary>
    public long SourceSerial { get; private set; }

    /// <summary>Who feels it: a copy is for its target.</summary>
    protected SceneActor Subject => m_IsTempBuff ? m_targetCreature : m_carrierCreature;

    protected ActorAttributeComponent Attributes => Subject.attributeComponent;

    protected CreatureData Data => Attributes.creatureData;

    /// <summary>The numbers of who caused it; they outlast him.</summary>
    protected CreatureData SourceData { get; private set; } = null!;

    private float Elapsed => GameRoot.m_gameTime - m_startTime;

    public void InitBuffData(
        SceneActor carrier, SceneActor target, SceneActor? source, BuffCauseType cause, EnumCenterType centerType = default, Node? centre = null,
        int triggerSkillId = 0, object? param = null)
    {
        (m_component, m_carrierCreature, m_targetCreature) = (carrier.GetActorComponent<ActorBuffComponent>()!, carrier, target);
        m_fromCreature = source ?? carrier;
        m_causeType = cause;
        m_centerType = centerType;
        m_currentTrans = centre;
        m_triggerSkillId = triggerSkillId;
        (SourceSerial, SourceData) = (m_fromCreature.m_SerialID, m_fromCreature.attributeComponent.creatureData);
        InitBuffDataByParams(param);
    }

    public void BaseStart() => (m_startTime, m_EffectTimes) = (GameRoot.m_gameTime, 0);

    /// <summary>Begins anew, as the same buff has come again.</summary>
    public void ReStart()
    {
        BaseStart();
        m_intervalStartTime = 0;
        m_effectList.ForEach(effect => effect.m_startTime = m_startTime);
    }

    /// <summary>Lets its time run.</summary>
    public void BaseUpdate(float deltaTime)
    {
        if (IsEnd)
        {
            return;
        }
        var isOver = Subject.StateType == ActorStateType.Dead && m_effectTarget != (int)BuffTargetType.BTT_EffectDamage
            && m_centerType != EnumCenterType.ECT_EffectCenter && !m_isShopBuff && float.IsFinite(m_duration);
        m_isDelayEnd = m_IsTempBuff || Elapsed >= m_delayTime;
        if (isOver || Elapsed > m_duration + m_delayTime)
        {
            RequestEndExecute();
        }
    }

    /// <summary>Lets it take effect, if that is due.</summary>
    public void UpdateEffect(float deltaTime)
    {
        if (IsEnd || !m_isDelayEnd)
        {
            return;
        }
        if (m_IsTempBuff && m_EffectTimes > 0)
        {
            if (m_intervalTime != 0 || Elapsed > m_duration)
            {
                RequestEndExecute();
            }
            return;
        }
        if (m_intervalStartTime > TOLERANCE
            && (GameRoot.m_gameTime - m_intervalStartTime <= m_intervalTime || (m_intervalTime < TOLERANCE && m_effectStartTime < TOLERANCE)))
        {
            return;
        }
        m_intervalStartTime = GameRoot.m_gameTime;
        switch ((BuffTargetType)m_effectTarget)
        {
            case BuffTargetType.BTT_Self: HandleSelf(deltaTime); break;
            case BuffTargetType.BTT_Enemy or BuffTargetType.BTT_Friends or BuffTargetType.BTT_FriendsExcludeSelf: HandleArea(); break;
            case BuffTargetType.BTT_EffectDamage: HandleEffectDamage(); break;
        }
        ShowBuffIcon();
        m_EffectTimes++;
    }

    public bool BaseExecute(float deltaTime)
    {
        var isShared = m_targetCreature.attributeComponent.isSupportNetWork;
        if (!IsNetAddBuff || !isShared)
        {
            Execute();
        }
        else if (m_buffArea.m_type != 0 && m_fromCreature.m_IsHero)
        {
            m_fromCreature.m_ActorCommandComponent.SendCommand(new SendBuffEvent(true, m_id, m_carrierCreature.m_SerialID, m_targetCreature.m_SerialID));
        }
        isShared &= MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace);
        if (IsNetAddBuff || (!isShared && (m_EffectTimes == 0 || m_effectStartTime > TOLERANCE)))
        {
            UpdateBuffEffectState();
        }
        return true;
    }

    public void RequestEndExecute()
    {
        if (IsEnd)
        {
            return;
        }
        if (IsNetAddBuff && !m_IsTempBuff && m_component.GetOwner() is { attributeComponent.isSupportNetWork: true } owner)
        {
            if (owner.m_IsHero)
            {
                owner.m_ActorCommandComponent.SendCommand(new SendBuffEvent(false, m_id, SourceSerial, owner.m_SerialID));
            }
            m_component.DeletSameTempBuff(m_id, SourceSerial);
        }
        BaseEndExecute(false);
    }

    public void BaseEndExecute(bool isForciblyRemoveBuffIco)
    {
        if (m_targetCreature.m_IsHero && m_buffIcoIsvisible && (HasIcon || isForciblyRemoveBuffIco)
            && !m_component.GetEffectBuffs().Exists(other => other != this && other.m_id == m_id && other.HasIcon))
        {
            Icons?.CallLuaFunc("RemoveByBuffID", m_id);
        }
        if (IsEnd)
        {
            return;
        }
        IsEnd = true;
        EndExecute();
        m_component.DestroyBuff(this);
        ClearFxEffects();
    }

    public virtual void InitBuffDataByParams(object? param) { }

    /// <summary>Takes effect: once, or at every interval.</summary>
    public abstract void Execute();

    public void EndExecute()
    {
        var takeBack = _takeBack;
        _takeBack = null;
        takeBack?.Invoke();
    }

    /// <summary>Whether the buff is meant for bodies of its carrier's shape.</summary>
    public bool FitsShape() => m_resBuff.shapetype == (int)CreatuerShape.PlayerModel
        ? Subject is PlayerActor || Subject.pointType == PointType.PT_PlayerMonster
        : m_resBuff.shapetype == Data.m_shape;

    /// <summary>Adds to what its end does.</summary>
    protected void Hold(Action takeBack) => _takeBack += takeBack;

    /// <summary>Keeps a state on for as long as any buff of this kind wants it.</summary>
    protected void HoldState(Action<bool> set)
    {
        if (!m_buffState)
        {
            Hold(() =>
            {
                if (!m_component.HasTargetTypeBuffEffect(m_effectType, this))
                {
                    set(false);
                }
            });
        }
        set(true);
    }

    /// <summary>Adds to an attribute until the end.</summary>
    protected void HoldBonus(CreatureData data, int type, double amount)
    {
        data.AddAttrValue(type, CreatureAttributeValueType.BuffEffect, amount, AttrChangeType.Buff, m_id, SourceSerial, Subject.m_SerialID);
        Hold(() => data.MinusAttrValue(type, CreatureAttributeValueType.BuffEffect, amount, AttrChangeType.Buff, m_id, SourceSerial, Subject.m_SerialID));
    }

    protected void Kill(SceneActor? killer)
    {
        DeadEvent.Default.killer = killer;
        Subject.SendStateEvent(DeadEvent.Default);
    }

    private void HandleSelf(float deltaTime)
    {
        if (m_resBuff.shapetype != 0 && !FitsShape())
        {
            BaseExecute(deltaTime);
            return;
        }
        if (this is ControlBuff)
        {
            (m_duration, _isScaled) = (_isScaled ? m_duration : m_duration * (1 + Data.m_buffTenacity), true);
            var target = m_targetCreature.attributeComponent;
            if (m_duration <= 0 || (m_fromCreature is PlayerActor && m_targetCreature is PlayerActor ? target.m_IsPVPSuperArmor : target.LargeSuperArmor))
            {
                RequestEndExecute();
                return;
            }
        }
        if (m_effectStartTime != 0)
        {
            if (m_isEffectDelayEnd || Elapsed <= m_effectStartTime)
            {
                return;
            }
            m_isEffectDelayEnd = true;
        }
        BaseExecute(deltaTime);
    }
}
