namespace Client;

/// <summary>Whom the actor is after: the one place where skills, cameras and the screen ask.</summary>
public partial class ActorAIComponent
{
    /// <summary>The distance to nobody.</summary>
    public const float NoTarget = 2147483648f;

    // Shared by all, for one search at a time.
    private static readonly List<TargetInfo> targetLisit = [];
    private static readonly List<SceneActor> allEnemyList = [];

    /// <param name="actor">An enemy.</param>
    /// <param name="distance">To his body.</param>
    /// <param name="angle">Degrees that it takes to face him.</param>
    public readonly record struct TargetInfo(SceneActor actor, float distance, float angle);

    /// <summary>The opening of the cone before the actor in which he finds targets, in degrees.</summary>
    public float FIGHT_INPUT_LOCK_ANGEL { get; private set; }

    /// <summary>The cosine of half of it.</summary>
    public float FIGHT_INPUT_LOCK_ANGEL_COS { get; private set; }

    /// <summary>The answer to the last question.</summary>
    public SceneActor? m_target { get; private set; }

    /// <summary>Whom the server lets the monster attack.</summary>
    public SceneActor? TargetByServ { get; set; }

    /// <summary>From how far a series of weapons finds its targets.</summary>
    public static float GetAttackDistanceByWeaponSet(int curWeaponSet) => curWeaponSet switch
    {
        1 => ConstantsData.GetValue(EnumConstants.EC_KnifeChargeMaxDis),
        2 => ConstantsData.GetValue(EnumConstants.EC_FanAttackDis),
        3 => ConstantsData.GetValue(EnumConstants.EC_DoubleKnifeMaxDis),
        4 => ConstantsData.GetValue(EnumConstants.EC_ArcherMaxAttDis),
        5 => ConstantsData.GetValue(EnumConstants.EC_GloveChargeMaxDis),
        6 => ConstantsData.GetValue(EnumConstants.EC_GunAttackDic),
        _ => 0,
    };

    /// <summary>The target that the priority puts highest; among equals the nearest, then the first.</summary>
    public static SceneActor? GetNearestActor(List<TargetInfo> list, Comparison<SceneActor>? priority)
    {
        TargetInfo? best = null;
        foreach (var candidate in list)
        {
            var order = best is { } known ? priority?.Invoke(known.actor, candidate.actor) ?? 0 : -1;
            if (order < 0 || (order == 0 && candidate.distance < best?.distance))
            {
                best = candidate;
            }
        }
        return best?.actor;
    }

    /// <summary>The server's choice, the agent's, or else the nearest in reach.</summary>
    public SceneActor? GetCurTarget(bool ignoreAttackDistance = false, int monsterID = -1, bool ignoreDir = false) =>
        GetOwner() is { IsAuthorizedActor: false } and not PlayerActor ? TargetByServ
        : m_isThinking && AiAgent is { } agent && (agent.Running || !GetOwner().m_IsHero) ? m_target = agent.GetAITarget()
        : RefreshTarget(ignoreAttackDistance, monsterID, ignoreDir);

    /// <summary>Looks for a target for the weapon in hand.</summary>
    /// <param name="ignoreAttackDistance">However far, and in any direction.</param>
    /// <param name="monsterID">Then only this kind of monster; -1 for any.</param>
    /// <param name="ignoreDir">Also behind.</param>
    public SceneActor? RefreshTarget(bool ignoreAttackDistance, int monsterID, bool ignoreDir)
    {
        var (owner, view) = (GetOwner(), GetOwner().viewComponent);
        m_target = null;
        if (GetActorComponent<ActorWeaponControllerComponent>() is not { } weapons)
        {
            return null;
        }
        targetLisit.Clear();
        allEnemyList.Clear();
        var enemies = monsterID == -1 || !ignoreAttackDistance
            ? SceneSys.Instance.GetEnemys(owner, allEnemyList, true, false)
            : SceneSys.Instance.GetEnemysByMonsterID(owner.attributeComponent.camp, monsterID, allEnemyList);
        var casting = owner.ActiveState as SkillState;
        var skill = casting?.CurrentCombo?.m_skill;
        var reach = casting != null ? skill?.m_atkDistance ?? 0 : GetAttackDistanceByWeaponSet(weapons.CurWeapon?.m_tableData?.set ?? 1);
        foreach (var enemy in enemies)
        {
            var (distance, way) = (view.GetDistanceToView(enemy.viewComponent, 0), enemy.viewComponent.position - view.position);
            var angle = way.LengthSquared() <= 0.00001f ? 0 : Geometry.AngleBetween(view.rotation, Geometry.Look(way));
            if (enemy.pointType != PointType.PT_Trap
                && (ignoreAttackDistance || ((reach < 0 || distance <= reach) && (ignoreDir || angle <= FIGHT_INPUT_LOCK_ANGEL / 2))))
            {
                targetLisit.Add(new(enemy, distance, angle));
            }
        }
        if (owner.m_IsHero && skill != null)
        {
            KeepAhead(skill.m_firstAngle / 2, skill.m_secondAngle / 2);
        }
        return m_target = GetNearestActor(targetLisit, AiAgent?.Priority);
    }

    public float GetDistanceToTarget(bool ignoreDir)
    {
        var target = GetCurTarget(ignoreDir: ignoreDir);
        m_target = null;
        return target == null ? NoTarget : GetOwner().viewComponent.GetDistanceToView(target.viewComponent, 0);
    }

    public List<ActorViewComponent> GetEnemyList(bool includeDestructible) =>
        SceneSys.Instance.GetEnemys(GetOwner(), allEnemyList, includeDestructible, false).ConvertAll(enemy => enemy.viewComponent);

    /// <summary>No rule picks the middle of a crowd.</summary>
    public ActorViewComponent? GetCenterTargetView(float skillDistance) => null;

    /// <summary>The wider cone counts only when the narrow one is empty.</summary>
    private static void KeepAhead(int narrow, int wide)
    {
        var most = targetLisit.Exists(candidate => candidate.angle <= narrow) ? narrow : wide;
        targetLisit.RemoveAll(candidate => candidate.angle > most);
    }

    private void InitializeTargets()
    {
        FIGHT_INPUT_LOCK_ANGEL = ConstantsData.GetValue(EnumConstants.fight_InputLockAngle);
        FIGHT_INPUT_LOCK_ANGEL_COS = MathF.Cos(float.DegreesToRadians(FIGHT_INPUT_LOCK_ANGEL / 2));
        TargetByServ = m_target = null;
    }
}
