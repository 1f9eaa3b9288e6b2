/*
 * Turns and moves the caster while he casts. HandleLockTarget and HandleIngoreBlock serve the
 * beginning of a step and are called from PlaySkill, while Steer follows the stick in each Update
 * that gets so far. The static methods work out rotations from positions alone and change nothing.
 * What a step allows is read from the current Skill, so HandleLockTarget and Steer need a
 * CurrentCombo.
 */
namespace Client;

/// <summary>Where the caster looks and how the stick moves him.</summary>
public partial class SkillState
{
    private const int PushesOutConstant = 901153, PushMoreConstant = 901154, BearableConstant = 901155;
    private const int FacesTarget = 0, FacesStick = 2;

    private const int Figures =
        1 << LayerConstants.Enemy | 1 << LayerConstants.Player | 1 << LayerConstants.OnlineEnemy | 1 << LayerConstants.SkillCaster;

    /// <summary>
    /// A value of 0 turns HandleIngoreBlock off.
    /// </summary>
    private readonly int ContantsData_901153 = ConstantsData.GetIntValue(PushesOutConstant);
    private readonly float ContantsData_901154 = ConstantsData.GetValue(PushMoreConstant);
    /// <summary>
    /// So deep may two bodies overlap before the caster is moved.
    /// </summary>
    private readonly float ContantsData_901155 = ConstantsData.GetValue(BearableConstant);

    /// <summary>
    /// Without a controller the stick counts as being at rest.
    /// </summary>
    private Vector3 Stick => m_Owner.m_ActorController?.m_MoveDir ?? default;

    /// <summary>
    /// Height is ignored. A target less than about 0.003 away on the ground, or none, gives no
    /// usable direction, and the present rotation stays.
    /// </summary>
    public static Quaternion GetAttackRotation(ActorViewComponent selfTrans, ActorViewComponent? targetTrans) =>
        targetTrans != null && (targetTrans.position - selfTrans.position) with { Y = 0 } is var way && way.LengthSquared() > 0.00001f
            ? Geometry.Look(way)
            : selfTrans.rotation;

    /// <summary>To a living target, or else to where the most enemies stand.</summary>
    public static Quaternion GetNumAccurateRotation(ActorViewComponent selfTrans, float skillDis, ActorViewComponent? targetTrans)
    {
        if (targetTrans?.GetOwner() is { State: >= BaseSceneActor.LifeState.Instantiated, StateType: not ActorStateType.Dead })
        {
            return GetAttackRotation(selfTrans, targetTrans);
        }
        // Broken things and traps stay in this list: they are not aimed at below, yet they count
        // when directions are compared.
        var near = SceneSys.Instance.GetEnemys(selfTrans.GetOwner()).FindAll(enemy =>
            TarvoTools.Get2DDistance(selfTrans.position, enemy.viewComponent.position, TarvoTools.AxleType.y) < skillDis);
        // Each candidate's direction is scored by how many of the near stand around it; on a tie
        // the first found wins. DefaultIfEmpty matters, as MaxBy throws on an empty sequence of
        // rotations.
        return near.Where(enemy => enemy.pointType is not (PointType.PT_Broken or PointType.PT_Trap))
            .Select(enemy => GetAttackRotation(selfTrans, enemy.viewComponent))
            .DefaultIfEmpty(selfTrans.rotation)
            .MaxBy(turn => GetDirectionMonsterNum(selfTrans.position, turn, near));
    }

    /// <summary>
    /// Counts those up to 30 to either side, the limit included, so the cone is 60 wide.
    /// </summary>
    public static int GetDirectionMonsterNum(Vector3 pos, Quaternion rotation, List<SceneActor> inDistanceList) =>
        inDistanceList.Count(enemy => Geometry.AngleBetween(rotation, Geometry.Look((enemy.viewComponent.position - pos) with { Y = 0 })) <= 30);

    /// <summary>Turns the caster as a step begins.</summary>
    public void HandleLockTarget()
    {
        // A held stick gives way to the target only if that stands far enough in front: with a
        // cosine of 0.5, within 60 degrees of the view. A stick at rest turns him whatever the
        // angle.
        if (Skill.m_lockTargetType == FacesTarget && m_Owner.GetActorComponent<ActorAIComponent>() is { } will
            && will.GetCurTarget()?.viewComponent is { } target
            && (Stick == default || Vector3.Dot(Vector3.Normalize(target.position - View.position), View.forward) > will.FIGHT_INPUT_LOCK_ANGEL_COS))
        {
            View.rotation = GetAttackRotation(View, target);
        }
        else if (Skill.m_lockTargetType == FacesStick)
        {
            View.Face(Stick);
            if (Skill.m_animName == "roll")
            {
                EventSys.Instance.AddEventNow(Event.ResetMainCamera, false);
            }
        }
        // The type between the two named ones turns nothing here but still makes him stand.
        if (Skill.m_lockTargetType is >= FacesTarget and <= FacesStick)
        {
            View.SetActorStand();
        }
    }

    /// <summary>Steps out of an enemy in whom the caster stands, unless a wall is near.</summary>
    public bool HandleIngoreBlock(bool needCheckAttackInfo)
    {
        const int Walls = ~(1 << LayerConstants.Ground | Figures);
        // With needCheckAttackInfo set, the check goes on only for a current step that ends its
        // chain.
        if (ContantsData_901153 == 0 || (needCheckAttackInfo && CurrentCombo is not { m_nextAttack: null })
            || View.characterController is not { Radius: var radius, Node: var model }
            || TarvoTools.CheckHasCollider(model, 2 * radius, Walls, "CameraCollider", "ColliderBox"))
        {
            return false;
        }
        foreach (var node in Physics.Overlap(View.position + new Vector3(0, radius, 0), radius, Figures).Select(collider => collider.Node))
        {
            // A controller without an actor is let through; one with an actor must belong to an
            // enemy.
            if (node == model || node.Tag is not ("Enemy" or "Player" or "Boss") || node.Get<ActorController>() is not { sceneActor: var actor }
                || (actor != null && !SceneSys.Instance.CheckIsEnemy(actor)) || node.Get<CharacterController>() is not { } other)
            {
                continue;
            }
            var away = View.position - node.Position;
            // Radii of 0.5 and 0.7 at a distance of 0.8 overlap by 0.4. If 0.1 is bearable and the
            // extra push is 0.05, he moves 0.45 and stands 1.25 away.
            if (radius + other.Radius - (away with { Y = 0 }).Length() > ContantsData_901155)
            {
                // Normalizing a zero vector would give NaN, so a caster exactly inside the other
                // goes along -X. The first enemy that is too close settles it.
                View.AddDeltaPosition(
                    (away == default ? -Vector3.UnitX : Vector3.Normalize(away)) * (radius + other.Radius - away.Length() + ContantsData_901154));
                return true;
            }
        }
        return false;
    }

    /// <summary>True when the stick was followed.</summary>
    private bool Steer(float deltaTime)
    {
        var (stick, walks, turns) = (Stick, Skill.m_moveSpeed > 0, Skill.m_rotateSpeed >= 1);
        // A step that neither walks nor turns still lets him look around between the end of its
        // hard time and the end of its input time.
        if (!walks && !turns && !(PlayTime > Skill.m_hardTime.Y && PlayTime < Skill.m_inputTime.Y))
        {
            return false;
        }
        if (stick != default && turns && !walks)
        {
            // The turn is gradual: a rotate speed of 180 and a frame of 0.02 s allow 3.6.
            View.rotation = Geometry.RotateTowards(View.rotation, Geometry.Look(stick), Skill.m_rotateSpeed * deltaTime);
            View.SetActorStand();
        }
        else if (stick != default)
        {
            // In the late window of a step that doesn't walk the speed is 0 here, so he turns at
            // once but stays in place.
            View.AddDeltaPosition(stick * Math.Max(Skill.m_moveSpeed, 0) * deltaTime);
            View.Face(stick);
        }
        // Sent before returning even with the stick at rest, so that a walk ends for the others
        // too.
        SendMovePkg(!walks || stick == default);
        return stick != default;
    }
}
