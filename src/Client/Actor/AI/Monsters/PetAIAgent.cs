namespace Client;

/// <summary>Fights its master's enemy, never far from him, and tells the area server what it does.</summary>
public sealed class PetAIAgent : FollowAIAgent
{
    public static readonly AITree<PetAIAgent> Tree = new(1)
    {
        { 1, LookAround, null, (HasTarget, 6), (Lags, 2) },
        { 2, null, Follow, (HasCaughtUp, 1), (IsLost, 31) },
        { 6, null, null, (BeyondMax, 26), (BelowInit, 8), (FromMinOn, 21), (Always, 3) },
        { 26, null, Approach, (Strays, 2), (WellWithinMax, 21) },
        { 3, null, Approach, (Strays, 2), (WellWithinInit, 8) },
        { 8, Near, null, (Always, 4) },
        { 21, Far, null, (Always, 4) },
        { 4, Attack, null, (NotCasting, 17) },
        { 17, a => a.Wait(0.1f), null, (TimeIsUp, 1) },
        { 31, a => a.ResetPos(), null, (Always, 1) },
    };

    private const float ReportSeconds = 0.15f;

    private readonly float m_attackDistance = ConstantsData.GetValue(911737);

    /// <summary>The destination that was reported last, and the one to report; zero for none.</summary>
    private Vector3 nowDesPos, nextDesPos;
    private Vector3 _aim;
    private float tickTime;

    private Vector3 ParentPlace => Parent?.viewComponent.position ?? default;

    public override bool CheckCanMove()
    {
        var isAway = Parent?.StateType == ActorStateType.Zipline;
        if (isAway)
        {
            SetIdleState();
        }
        return !isAway;
    }

    public override void HandleFollowing()
    {
        if (Parent != null && CheckCanMove())
        {
            var way = Flat(ParentPlace - Place);
            SetMoveState(way, FollowSpeed());
            nextDesPos = ParentPlace - (Unit(way) * m_minfollowDistance);
        }
    }

    public override void HandleMoveToPos()
    {
        if (CheckCanMove())
        {
            MoveInLegs();
            nextDesPos = ParentPlace;
        }
    }

    public void ResetPos()
    {
        PutBehindParent();
        nextDesPos = ParentPlace;
    }

    public override SceneActor? GetTarget() =>
        Parent is PlayerActor { actorAIComponent.m_target: { StateType: not ActorStateType.Dead, State: > 0 } target } && IsFoe(target) ? target : null;

    public override bool TargetExist()
    {
        var master = Parent as PlayerActor;
        return base.TargetExist() && IsFoe(m_target!)
            && (master == null || m_monsterData.m_petData?.m_carriaerRid != CAccMgr.Instance.RID || master.actorAIComponent.CheckIsInFight())
            && GetDistance(m_target!.viewComponent.position, master?.viewComponent.position ?? Place) <= m_attackDistance;
    }

    public override void SetCurrentSkill(int skillIndex)
    {
        if (m_skillDic.TryGetValue(skillIndex, out var skill))
        {
            OnSendAttack(skill.m_id);
        }
        base.SetCurrentSkill(skillIndex);
    }

    public override void Update(bool enable)
    {
        if (tickTime >= ReportSeconds)
        {
            tickTime = 0;
            SendMovePackage();
        }
        tickTime += Clock.Delta;
    }

    public void OnSendAttack(int skillId)
    {
        _aim = m_target?.viewComponent.position - Place ?? _aim;
        Report(CS_CMD.CS_AREA_CMD_PET_ATTACK, new()
        {
            areaPetAttack = new()
            {
                seq = m_actor.m_SerialID,
                skill_id = skillId,
                posNow = Whole(Place * 100),
                rotation = new() { x = (int)_aim.X, y = (int)_aim.Y, z = (int)_aim.Z }
            },
        });
    }

    public void SendMovePackage()
    {
        if (nextDesPos != default && nextDesPos != nowDesPos)
        {
            (nowDesPos, nextDesPos) = (nextDesPos, default);
            Report(CS_CMD.CS_AREA_CMD_PET_MOVE, GetBody());
        }
    }

    public void OnSendMove(Vector3 desPos) => nextDesPos = desPos;

    private static bool Strays(PetAIAgent agent) => agent.DistanceToParent() > agent.m_attackDistance;

    private static Possition Whole(Vector3 point) => new() { x = (int)point.X, y = (int)point.Y, z = (int)point.Z };

    private CSPackageBody GetBody() => new()
    {
        areaPetMove = new() { seq = m_actor.m_SerialID, cur_pos = Whole(Place * 100), target_pos = Whole(nowDesPos * 100), speed = (int)(FollowSpeed() * 100) },
    };

    private bool IsFoe(SceneActor other) => other.attributeComponent.camp != m_actor.attributeComponent.camp;

    private void Report(CS_CMD command, CSPackageBody body)
    {
        if (m_actor.attributeComponent.isSupportNetWork)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(command, body, canAbandon: true, needErrowWindow: false);
        }
    }
}
