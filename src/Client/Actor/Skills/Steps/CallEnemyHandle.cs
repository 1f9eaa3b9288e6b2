/*
 * Puts a summoned monster into the scene when a CallEnemy step of a skill begins. Begin hands the
 * step's values to HandleSkillCallEnemy, which works out a place, builds a map item there and has
 * the monster made at the caster's level and in his camp. The event to the caster comes last and
 * only for a monster that was made; it carries the step, whose lifetime and greatest number are
 * not read here.
 */
using tools.MapData;

namespace Client;

public sealed class CallEnemyHandle() : StepHandle<CallEnemy>(EffectExecuteType.Always)
{
    private const float Ahead = 1.5f;

    public static void HandleSkillCallEnemy(int id, int startPos, CallEnemy record, SceneActor caster)
    {
        var (view, attributes) = (caster.viewComponent, caster.attributeComponent);
        // Without a target, place 0 falls through to the spot 1.5 ahead. A radius counts only for
        // place 2 and from 1 up: radius 4 gives 4 ahead, radius 0 gives 1.5.
        var place = startPos == 0 && caster.GetActorComponent<ActorAIComponent>()?.GetCurTarget() is { } target
            ? Geometry.MoveTowards(target.viewComponent.position, view.position, 1)
            : view.position + (view.forward * (startPos == 2 && record.m_radius >= 1 ? record.m_radius : Ahead));
        ReqMapItem item = new()
        {
            m_id = id,
            m_pointType = (int)PointType.PT_CardCreature,
            m_position = new() { x = place.X, y = place.Y, z = place.Z },
            m_rotation = new() { x = view.EulerAngle.X, y = view.EulerAngle.Y, z = view.EulerAngle.Z },
        };
        if (GameStateTool.InitNewMonsterCommom(new(id, attributes.level), item, false, 0, attributes.camp, caster, record.m_damageType == 1, false)
            is { } summoned)
        {
            const int Bonus = CreatureAttributeType.CardBuffDamage;
            // The caster's total is read once, at the summoning; this code doesn't carry later
            // changes of it over.
            summoned.attributeComponent.creatureData.SetValue(
                Bonus, CreatureAttributeValueType.BuffEffect, attributes.creatureData.GetFloatTotal(Bonus));
            caster.SendActorComponentEvent(new CallMonsterEvent(summoned, record));
        }
    }

    protected override IReadOnlyList<CallEnemy> StepsOf(CSkill skill) => skill.m_callEnemyList;

    protected override void Begin(ActorFightLogicComponent logic, CallEnemy step) =>
        HandleSkillCallEnemy(step.m_id, step.m_startPos, step, logic.GetOwner());
}
