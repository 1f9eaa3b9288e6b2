/*
 * Plays through a level with a table of states and a few answers the table relies on. With no
 * target it walks on, and HandleMoveToPos picks the destination; with one it loops through skill
 * choice, approach, attack and recovery. An override behaviour, if set, is asked before the usual
 * rules, and its answer holds only when counts comes back true. Update also tries to call a
 * general after the base update.
 */
namespace Client;

/// <summary>Clears a level: the nearest enemy first, then along the arrow.</summary>
public sealed class PlayerFubenAIAgent : PlayerAIAgent
{
    /// <summary>
    /// With an enemy in range the path is 1, 2, 4, 18, 25 and back to 2. Out of range, 2 passes to
    /// 3, which returns to 2 once near enough.
    /// </summary>
    public static readonly AITree<PlayerFubenAIAgent> Tree = new(1)
    {
        { 1, null, Stand, (HasTarget, 2), (Always, 13) },
        { 2, ChooseSkill, null, (NoTarget, 1), (InRange, 4), (Always, 3) },
        { 3, null, Approach, (NoTarget, 1), (InRange, 2) },
        { 4, Attack, null, (Always, 18) },
        { 18, Pause, null, (ClockMoved, 25) },
        { 25, null, null, (HasRecovered, 2) },
        { 13, Approach, null, (NotMoving, 29), (HasTarget, 2) },
        { 29, CountFrames, null, (SecondFrame, 1) },
    };

    private ActorDealForHeroComponent? heroComponent;
    private IOverrideableAIAgentBehaviour? m_overrideBehaviour;

    public static bool CheckCanCallCardByMapType() => MapMgr.Instance.CurrentMapType switch
    {
        enPworldMapType.enPworldMapType_SinglePlot or enPworldMapType.enPworldMapType_SingleClimbeTower => true,
        enPworldMapType.enPworldMapType_SingleFuben or enPworldMapType.enPworldMapType_GuoGuanZhanJiang or enPworldMapType.enPworldMapType_Mystery
            => SceneSys.Instance.m_CurrentBossList.Count > 0,
        _ => false,
    };

    public void SetOverrideBehaviour(IOverrideableAIAgentBehaviour? behaviour) => m_overrideBehaviour = behaviour;

    public override void AgentInit() => heroComponent = m_actor.GetActorComponent<ActorDealForHeroComponent>();

    public override bool CanBehavior() => GameState.GetLevelStateType() != GameState.ELevelStateType.Level_Pause && base.CanBehavior();

    public override bool TargetExist() =>
        m_overrideBehaviour is { } other && other.TargetExist_ForOverRide(out var counts) is var exists && counts ? exists : base.TargetExist();

    /// <summary>
    /// A target that still exists is kept even if another enemy comes nearer. An override's null
    /// that counts is stored too, which empties m_target.
    /// </summary>
    public override SceneActor? GetTarget() => m_target =
        m_overrideBehaviour is { } other && other.GetTarget_ForOverride(out var counts) is var target && counts ? target
        : TargetExist() ? m_target
        : ClosestTargetToHero();

    public override void HandleMoveToPos()
    {
        if (m_overrideBehaviour is { } other && other.GetDesPos_ForOverride_HandleMoveToPos(out var counts) is var place && counts)
        {
            MoveToDesPos(place);
        }
        else if (heroComponent is { m_CurrentDesType: not PointType.PT_Monster } && heroComponent.m_CurrentArrowDes != default)
        {
            MoveToDesPos(heroComponent.m_CurrentArrowDes);
        }
        else
        {
            base.HandleMoveToPos();
        }
    }

    public override void Update(bool enable)
    {
        base.Update(enable);
        CallCard();
    }

    /// <summary>Calls the first general who is ready, when none is out.</summary>
    public void CallCard()
    {
        // The position found among the states picks from the callable cards, so both lists must
        // share one order: if the first Ready is at 2, card 2 is sent. With none ready, FindIndex
        // gives -1 and nothing is sent.
        if (m_aiComponent.m_isThinking && m_actor.m_IsHero && CheckCanCallCardByMapType() && TargetExist()
            && m_actor.GetActorComponent<ActorFollowerComponent>() is { cardActor: null }
            && CCardSys.Instance.GetCardBattleStateLs().FindIndex(card => card.State == CCardSys.CardBattleState.Ready) is >= 0 and var ready)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_CallCard, CCardSys.Instance.GetCanCallCardLs()[ready], m_actor);
        }
    }
}
