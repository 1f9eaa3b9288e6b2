/*
 * Shows a buff to the player: particle effects on actors, an icon in the Lua list and changes of
 * health. BaseExecute calls UpdateBuffEffectState, which resolves each particle to an actor and a
 * node and has the component add the effect. UpdateEffect calls ShowBuffIcon, and BaseEndExecute
 * takes the icon away and calls ClearFxEffects. m_effectList holds the running effects, which
 * ReStart gives a new start time.
 */
namespace Client;

/// <summary>Its effects and its icon.</summary>
public partial class BaseBuff
{
    private readonly List<ActorEffectController> m_effectList = [];
    /// <summary>
    /// ReStart doesn't reset it, so a buff that comes again can keep the effects it has.
    /// </summary>
    private bool m_isInitBuffFx;

    private static LuaSystemRoot? Icons => LuaRootSys.Instance?.GetLuaSystem("UIBuffList");

    /// <summary>One without an end works only as a copy.</summary>
    private bool HasIcon => !m_IsTempBuff || !float.IsFinite(m_duration);

    public void AddActorEffect(ActorEffectController effect) => m_effectList.Add(effect);

    public void RemoveActorEffect(ActorEffectController effect) => m_effectList.Remove(effect);

    /// <summary>Those of a copy are left to run out.</summary>
    public void ClearFxEffects()
    {
        if (!m_IsTempBuff)
        {
            // The loop runs over a copy of the list, so a RemoveActorEffect called meanwhile can't
            // disturb it.
            Array.ForEach([.. m_effectList], effect => effect.destroyTime = 0);
            m_effectList.Clear();
        }
    }

    /// <summary>The health of who feels it has changed.</summary>
    protected void UpdateUIHp()
    {
        var (events, scene) = (EventSys.Instance, SceneSys.Instance);
        if (Subject.m_IsHero)
        {
            events.AddEventNow(Event.UI_Msg_UpdatePlayerHP, Subject.m_SerialID, Attributes.HPRatio);
        }
        else if (Data.m_currentHP <= 0 || scene.CheckIsTeamMate(Subject) || scene.CheckIsEnemy(Subject) || scene.CheckIsMyPet(Subject))
        {
            if (Subject.GetActorComponent<ActorBossComponent>() != null)
            {
                events.AddEvent(Event.UI_Msg_UpdateBossHP, Attributes.HPRatio, Subject);
            }
            events.AddEventNow(Event.UI_Msg_UpdateCreatureHP, m_targetCreature, Data.m_currentHP > 0);
        }
    }

    private void ShowBuffIcon()
    {
        // A row that lacks its title, text or picture gets no icon.
        if (!IsEnd && HasIcon && m_targetCreature.m_SerialID == CAccMgr.Instance.RID && m_buffIcoIsvisible
            && m_resBuff is { detailTitle.Length: > 0, detailText.Length: > 0, buffico.Length: > 0 })
        {
            Icons?.CallLuaFunc("Insert", m_id, null, null);
        }
    }

    /// <summary>Effects that are still there go on when the buff comes again.</summary>
    private void UpdateBuffEffectState()
    {
        // With an interval above TOLERANCE the effects are made once, at the first call. Without
        // one, a later call makes them again if none is left in m_effectList.
        if (IsEnd || (m_isInitBuffFx && (m_intervalTime > TOLERANCE || m_effectList.Count > 0)))
        {
            return;
        }
        m_isInitBuffFx = true;
        foreach (var particle in m_buffParticleList)
        {
            if (ActorOf(particle, m_targetCreature)?.viewComponent is not { } view || NodeOf(particle, view) is not { } node)
            {
                continue;
            }
            var place = (BuffDisplayPos)particle.m_pos;
            var offset = Vector3.UnitY * (place == BuffDisplayPos.BDP_Head ? view.height : place == BuffDisplayPos.BDP_Foot ? -0.25f : 0);
            // A trigger buff gets one effect for each id in its misc values, lasting as long as
            // that id's row says: two ids give two effects.
            foreach (var seconds in Kind == BuffEffectType.BET_TriggerBuff ? m_buffEffectMiscValue.ConvertAll(id => new CBuff((int)id).m_duration)
                : [m_duration])
            {
                m_component.AddFx(this, particle.m_name, seconds, node, offset, place);
            }
        }
    }

    /// <summary>
    /// A carrier with a serial below 1 has the source's pet looked up instead. No pet gives null,
    /// and the particle is skipped.
    /// </summary>
    private SceneActor? ActorOf(BuffParticle particle, SceneActor otherwise) => particle.m_target switch
    {
        BuffParticle.OnSource => m_fromCreature,
        BuffParticle.OnPet => (m_carrierCreature.m_SerialID < 1 ? m_fromCreature : m_carrierCreature).GetActorComponent<ActorFollowerComponent>()?.petActor,
        _ => otherwise,
    };

    /// <summary>
    /// If Spine1 is missing, an NPC falls back to Spine and then to its root, while others get null
    /// and no effect.
    /// </summary>
    private Node? NodeOf(BuffParticle particle, ActorViewComponent view) => (BuffDisplayPos)particle.m_pos switch
    {
        BuffDisplayPos.BDP_Head or BuffDisplayPos.BDP_Foot or BuffDisplayPos.BDP_PlayerBody or BuffDisplayPos.BDP_PlayerStartPos => view.m_currentTrans,
        BuffDisplayPos.BDP_Body => view.GetTrans("Bip001 Spine1") ?? (Subject is NPCActor ? view.GetTrans("Bip001 Spine") ?? view.m_currentTrans : null),
        BuffDisplayPos.BDP_Bonus => view.GetTrans(particle.m_boneName),
        _ => null,
    };
}
