/*
 * Draws marks on the ground for blows to come. Begin passes the step's values to HandleWarning,
 * which finds the actor to draw at and turns the type into a place, a scale and a prefab name.
 * InitWarningObject then takes the mark from the pool, places it and gives its controller to the
 * fight logic. The mark is placed once and is not attached to the actor.
 */
namespace Client;

public sealed class WarningHandle() : StepHandle<Warning>(EffectExecuteType.Always)
{
    private const float AboveGround = 0.3f, EyeLevel = 1.8f;

    public enum WarningType
    {
        WS_NONE = 0,
        WS_Rectangle = 1,
        WS_Line = 2,
        WS_Circle = 3,
    }

    public static void HandleWarning(
        ActorFightLogicComponent fightLogic, int target, int type, float scaleX, float scaleY, float warningStartTime, float warningEndTime,
        ActorComponent? targetTrans)
    {
        var caster = fightLogic.GetOwner();
        var hasWill = caster.attributeComponent.AIType != AIAgentType.None;
        // Target 1 is skipped for an authorized actor without AI. Target 3 needs both AI and the
        // actor in targetTrans. Whatever finds no view draws nothing.
        var anchor = target switch
        {
            0 => caster.viewComponent,
            1 when hasWill || !caster.IsAuthorizedActor => caster.GetActorComponent<ActorAIComponent>()?.GetCurTarget()?.viewComponent,
            3 when hasWill => targetTrans?.GetActorComponent<ActorViewComponent>(),
            _ => null,
        };
        if (anchor == null)
        {
            return;
        }
        // Only the difference of the two times matters here: the mark shows at once, and 0.5 to
        // 1.5 makes it last 1 second.
        var (ground, turn, duration) = (anchor.position + new Vector3(0, AboveGround, 0), anchor.rotation, warningEndTime - warningStartTime);
        switch ((WarningType)type)
        {
            case WarningType.WS_Rectangle:
                InitWarningObject(fightLogic, ground, turn, new(scaleX, 1, scaleY), "Warning_Rectangle", duration, null, 0);
                break;
            case WarningType.WS_Line:
                // The line starts at eye level and one step ahead of the actor; scaleX is its
                // length and scaleY isn't used.
                var eye = anchor.position + new Vector3(0, EyeLevel, 0) + anchor.forward;
                InitWarningObject(fightLogic, eye, turn, new(1, 1, scaleX), "Warning_Line", duration, null, 0);
                break;
            case WarningType.WS_Circle:
                // Only the circle passes its anchor on, as scaleY shifts it along the actor's
                // facing. With scaleX 3 and scaleY 2, it is scaled by 3 and lies 2 ahead.
                InitWarningObject(fightLogic, ground, turn, new(scaleX), "Warning_Circle", duration, anchor, scaleY);
                break;
        }
    }

    public static void InitWarningObject(
        ActorFightLogicComponent fightLogic, Vector3 pos, Quaternion rot, Vector3 scale, string warningName, float duration,
        ActorViewComponent? curTrans, float offSet)
    {
        var path = $"{ResourcePathConst.MAPEDIT_POINT_PATH}{warningName}.prefab";
        if (GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(path, null, null, true) is not { m_GameObject: { } node } instance)
        {
            return;
        }
        // Freed from its parent first, so that the local scale set next is not multiplied by a
        // parent's.
        node.SetParent(null);
        (node.Position, node.Rotation, node.LocalScale) = (pos + ((curTrans?.forward ?? default) * offSet), rot, scale);
        node.SetActive(true);
        // A node from the pool may still have the controller of an earlier use, so one is added
        // only if missing.
        var controller = node.GetOrAdd<ActorEffectController>();
        // Warnings are made to last a second.
        var speed = duration > 0 ? 1 / duration : 1;
        // A mark of 2 seconds plays at speed 0.5, one of 0.25 at 4; a duration of zero or less
        // plays at 1. The controller and the animator must get the same speed.
        controller.Init(fightLogic, instance, false, 0, duration, animationSpeed: speed);
        node.GetBelow<Animator>()?.Speed = speed;
        fightLogic.AddFxComponent(controller);
    }

    protected override IReadOnlyList<Warning> StepsOf(CSkill skill) => skill.m_warningList;

    protected override void Begin(ActorFightLogicComponent logic, Warning step)
    {
        // The times were already divided by the attack speed when the step was copied, so a faster
        // attack also shortens its mark.
        HandleWarning(logic, step.m_warningTarget, step.m_warningType, step.m_scaleX, step.m_scaleY, step.m_time.X, step.m_time.Y, null);
        if (NewPlayerGuideSys.Instance.isInNewPlayerGuide)
        {
            // Raised during the guide even if no mark could be drawn.
            EventSys.Instance.AddEvent(Event.SkillWarning);
        }
    }
}
