/*
 * Brings the caster to his target, by a jump or by a chase. Begin does the jumps, according to the
 * step's type; chases move in Update, for which Queue marks them. The target and the spot are kept
 * on the fight logic, not in the step, and so is the AI component that a chase asks for its
 * target. End must clear them, since Begin keeps a target that it finds there.
 */
namespace Client;

public sealed class PositionMoveHandle() : StepHandle<PositionMove>(EffectExecuteType.Always)
{
    private const string Wall = "ColliderBox";

    /// <summary>Speeds of chases are metres for each step of physics, thirty times a second.</summary>
    private const float ChasePace = Clock.FixedStep * 30;

    /// <summary>True where walls, doors or houses are too near to appear there.</summary>
    public static bool CanMoveToTargetPos(Vector3 point) => Array.Exists(
        Physics.Overlap(point, 3, triggers: true),
        collider => collider.Node.Tag == Wall || collider.Node.Layer is LayerConstants.Door or LayerConstants.Building);

    /// <summary>
    /// Only walls count here, while CanMoveToTargetPos also minds doors and buildings.
    /// </summary>
    public static bool IsNearWall(Vector3 point, float radius) =>
        Array.Exists(Physics.Overlap(point, radius, triggers: true), collider => collider.Node.Tag == Wall);

    /// <summary>The turn to a place on the level; none within a metre.</summary>
    public static Quaternion CalQuaterniton(Vector3 from, Vector3 to) => LevelWay(from, to) is { } way ? Geometry.Look(way) : Quaternion.Identity;

    /// <summary>
    /// The type isn't checked here: a step of another kind that was marked for updates would chase
    /// as well.
    /// </summary>
    public override void Update(ActorFightLogicComponent componenet, BaseEffectInfo effecInfo) => Chase(componenet);

    protected override IReadOnlyList<PositionMove> StepsOf(CSkill skill) => skill.m_positionMoveList;

    protected override void Queue(PositionMove pattern, in Cast cast)
    {
        var move = cast.Copy(pattern);
        // The mark goes on the copy, so the skill's own step stays as it was.
        move.m_IsUpdate = move.m_targetType == PositionMove.Chase;
        cast.Logic.QueueEffect(move);
    }

    protected override void Begin(ActorFightLogicComponent logic, PositionMove step)
    {
        var (view, will) = (logic.GetOwner().viewComponent, logic.GetActorComponent<ActorAIComponent>());
        if (step.m_targetType == PositionMove.IntoCrowd)
        {
            // With no AI component or no view found, the caster keeps his own position. Without a
            // current skill the reach asked for is 0.
            view.position = will?.GetCenterTargetView(logic.CurSkill?.m_atkDistance ?? 0)?.position ?? view.position;
            return;
        }
        var isBehind = step.m_targetType == PositionMove.BehindTarget;
        if (!isBehind && step.m_targetType != PositionMove.OntoTarget)
        {
            // Chases leave here, and so do unknown types; neither sets a target in Begin.
            return;
        }
        // The spot is fixed together with the target and doesn't follow it afterwards. For a
        // target at (0, 0, 5) that faces (0, 0, 1), the spot behind it is (0, 0, 4).
        if (logic.m_posMoveTarget == null && will?.GetCurTarget()?.viewComponent is { } chosen)
        {
            (logic.m_posMoveTarget, logic.m_posMoveTargetPos) = (chosen, isBehind ? chosen.position - chosen.forward : chosen.position);
        }
        if (logic.m_posMoveTarget is not { } target)
        {
            return;
        }
        if (isBehind)
        {
            AppearBehind(logic, view, target);
        }
        else if (!IsNearWall(logic.m_posMoveTargetPos, 1))
        {
            // With a wall within a metre of the spot the caster stays where he is; no other spot
            // is tried.
            view.position = logic.m_posMoveTargetPos;
        }
    }

    protected override void End(ActorFightLogicComponent logic, PositionMove step, bool isForceStop)
    {
        (logic.m_posMoveTargetPos, logic.m_posMoveTarget) = (default, null);
        // Only a chase drops the AI component, so that the next chase looks it up anew; the jumps
        // never set it.
        logic.m_followHeroCont = step.m_targetType == PositionMove.Chase ? null : logic.m_followHeroCont;
    }

    /// <summary>
    /// Height is dropped before measuring: a way of (3, 5, 0) gives (3, 0, 0), but (0.5, 9, 0)
    /// gives null. Exactly one metre is null too.
    /// </summary>
    private static Vector3? LevelWay(Vector3 from, Vector3 to) => (to - from) with { Y = 0 } is var way && way.LengthSquared() > 1 ? way : null;

    private static void AppearBehind(ActorFightLogicComponent logic, ActorViewComponent view, ActorViewComponent target)
    {
        // Who stands with his back to the rail of a bridge has nothing but water behind him.
        var ground = TarvoTools.GetRayCastGroundPositionForHero(logic.m_posMoveTargetPos);
        // CanMoveToTargetPos is true for a blocked spot, hence the negation. Where ground is
        // found, it must lie less than a metre above or below: for a spot at height 10, ground at
        // 9.5 will do and ground at 4 won't.
        if ((ground == default || Math.Abs(ground.Y - logic.m_posMoveTargetPos.Y) < 1) && !CanMoveToTargetPos(logic.m_posMoveTargetPos))
        {
            view.position = logic.m_posMoveTargetPos;
            view.LookAt(target.position);
            return;
        }
        if (Vector3.DistanceSquared(view.position, target.position) > 1)
        {
            // The spot behind is given up for one a metre short of the target, on the caster's
            // side: from 5 metres off, that is 4 metres on. Who is already within a metre doesn't
            // move.
            logic.m_posMoveTargetPos = Geometry.MoveTowards(target.position, view.position, 1);
            view.TryMoveTo(logic.m_posMoveTargetPos);
        }
        view.LookAt(logic.m_posMoveTargetPos);
    }

    private static void Chase(ActorFightLogicComponent logic)
    {
        var (caster, view) = (logic.GetOwner(), logic.GetOwner().viewComponent);
        // An authorized actor without AI is not moved by the chase.
        if (caster.attributeComponent.AIType == AIAgentType.None && caster.IsAuthorizedActor)
        {
            return;
        }
        logic.m_followHeroCont ??= logic.GetActorComponent<ActorAIComponent>();
        if ((logic.m_posMoveTarget = logic.m_followHeroCont?.GetCurTarget()?.viewComponent) is not { } target)
        {
            return;
        }
        // The turn comes before the move, because the move goes along view.forward.
        view.Face(LevelWay(view.position, target.position) ?? default);
        if (logic.CurSkill is { } skill && view.GetDistanceToView(target, 0) - view.radius is > 0 and var gap)
        {
            // The gap leaves out the caster's own radius and caps the move, so that he doesn't
            // overshoot: with 0.2 left and a stride of 0.5 he goes 0.2.
            view.AddDeltaPosition(view.forward * Math.Min(skill.m_moveSpeed * ChasePace * Clock.Delta, gap));
        }
    }
}
