namespace Client;

/// <summary>Takes the effects of skills from the pool, puts them in their place and hands them to their controllers.</summary>
public sealed class CFXHandle() : StepHandle<CFx>(EffectExecuteType.Always)
{
    private const int AheadConstant = 901175, LongestLockConstant = 1333001;
    private const string Male = "male_", Jumped = "_tanshe";
    private const float Spread = 3;

    /// <summary>How many effects of attacks show now.</summary>
    public static int m_attackFxCount { get; private set; }

    public static void IncreaseFxCount(bool isAttackFx) => m_attackFxCount += isAttackFx ? 1 : 0;

    public static void DecreaseFxCount(bool isAttackFX) => m_attackFxCount = Math.Max(m_attackFxCount - (isAttackFX ? 1 : 0), 0);

    /// <summary>A shot has struck somebody: weaker copies of it jump on to others.</summary>
    public static void SplitTrackFX(ActorViewComponent? fx_owner, ActorViewComponent? fx_spliter, CFx? trackFX, Vector3 hitDir)
    {
        if (fx_owner == null || fx_spliter == null || trackFX?.m_hitAttack is not { m_attInfo: var scope } struck
            || struck.m_splitSerial >= (int)scope.m_damageScopeParam3)
        {
            return;
        }
        for (var i = 0; i < (int)scope.m_damageScopeParam4; i++)
        {
            var copy = trackFX.Clone();
            var hit = copy.m_hitAttack!;
            copy.m_fxName += copy.m_fxName.EndsWith(Jumped, StringComparison.Ordinal) ? "" : Jumped;
            copy.m_origin = fx_spliter.position;
            (hit.m_splitSerial, hit.m_targetedCreatures) = (struck.m_splitSerial + 1, struck.m_targetedCreatures);
            hit.m_damageAttenuation = scope.m_damageScopeParam5 * Constants.VALUE_RATIO * struck.m_damageAttenuation;
            if (GetSplitTarget(fx_owner, copy, copy.m_origin, hitDir))
            {
                fx_owner.SendActorComponentEvent(new EffectEvent(copy, true, false));
            }
        }
    }

    /// <summary>Sends a shot after the nearest enemy in its cone whom none of its kin has chosen.</summary>
    public static bool GetSplitTarget(ActorViewComponent fx_owner, CFx fx, Vector3 hitPos, Vector3 hitDir)
    {
        var hit = fx.m_hitAttack!;
        var direction = hitDir with { Y = 0 } is var level && level != default ? Vector3.Normalize(level) : default;
        var (range, cosine) = (hit.m_attInfo.m_damageScopeParam1, MathF.Cos(hit.m_attInfo.m_damageScopeParam2 * 0.5f));
        SceneActor? choice = null;
        foreach (var enemy in AttackInfoHandle.ChooseTargetList(fx_owner))
        {
            var way = enemy.position - hitPos;
            var distance = way.Length();
            if (distance > 0 && distance < range && Vector3.Dot(way, direction) >= cosine * distance
                && !hit.m_targetedCreatures.Contains(enemy.GetOwner().m_SerialID))
            {
                (choice, range) = (enemy.GetOwner(), distance);
            }
        }
        if (choice != null)
        {
            fx.m_target = choice;
            hit.m_targetedCreatures.Add(choice.m_SerialID);
        }
        return choice != null;
    }

    public static bool HasSameNameSkillFx(List<CFx> list, string name) => list.Exists(fx => fx.m_fxName == name || "fe" + fx.m_fxName == name);

    protected override IReadOnlyList<CFx> StepsOf(CSkill skill) => skill.m_cfx;

    protected override void Queue(CFx pattern, in Cast cast)
    {
        CAttackedInfo? shared = null;
        for (var round = 0; round < (pattern.m_isRepeat ? cast.Rounds : 1); round++)
        {
            var fx = cast.Copy(pattern, round);
            if (cast.Logic.m_playerSex == Sex.Female && fx.m_fxName.StartsWith(Male, StringComparison.Ordinal))
            {
                fx.m_fxName = "fe" + fx.m_fxName;
            }
            fx.m_skill = cast.Skill;
            fx.m_hitFx?.m_skillSeq = cast.Seq;
            fx.m_hitFx?.m_skill = cast.Skill;
            fx.m_isChargeSkillFx = cast.Skill.m_chargeSkillType;
            fx.m_time.Y = fx.m_isChargeSkillFx ? float.MaxValue : fx.m_time.Y;
            if (fx.m_hitAttack is { } hit)
            {
                (hit.m_SkillStartPlayTime, hit.m_skillSeq, hit.m_skillId) = (GameRoot.m_gameTime, cast.Seq, cast.Skill.m_id);
                hit.m_attacker = cast.Logic.GetOwner().attributeComponent;
            }
            if (pattern.m_isRepeat)
            {
                // All rounds together strike each enemy once.
                (fx.m_hitFx, fx.m_isDisappear, fx.m_isThroughResist) = (null, 0, false);
                fx.m_hitAttack = shared ??= fx.m_hitAttack;
            }
            cast.Logic.QueueEffect(fx);
        }
    }

    protected override void Begin(ActorFightLogicComponent logic, CFx step)
    {
        var caster = logic.GetOwner();
        var isCrowded = IsCrowded();
        if (isCrowded && !caster.m_IsHero)
        {
            Log.Info("beyond max FxNum, ignore this fx");
        }
        else if (caster.viewComponent.HandleEffectName(step.m_fxName) is { Length: > 0 } name)
        {
            var path = QualitySys.Instance.ModifyResourcePathByQualitySet(
                QualityType.ParticleQuality, $"{ResourcePathConst.SKILL_ITEM_PATH}{name}.prefab", true, true);
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(
                path, static (instance, _, _, param, _) => Show(instance, (FxParam)param!), new FxParam(logic, step), caster.m_IsPreview || isCrowded);
        }
    }

    private static bool IsCrowded()
    {
        var (map, quality) = (MapMgr.Instance, QualitySys.Instance);
        var level = map.isOnlineJingZhouBattle() || map.IsWeaponKing() || map.IsGuildCityBattle()
            ? quality.GetLastQualityLevel()
            : (QualityLevel)quality.GetQualityLevelByType(QualityType.ParticleQuality);
        return m_attackFxCount >= quality.GetMaxSkillFxNum(level) && map.CurrentMapType != enPworldMapType.enPworldMapType_WeaponKingArena;
    }

    private static void Show(InstanceObject? instance, FxParam param)
    {
        var (logic, fx) = param;
        var view = logic.GetOwner().viewComponent;
        if (instance?.m_GameObject is not { IsDestroyed: false } node)
        {
            return;
        }
        if (fx.m_curPhase != BaseEffectInfo.Phase.Using || fx.m_skill is not { } skill || view.m_currentTrans == null)
        {
            instance.Destroy();
            return;
        }
        view.SetParent(node, "");
        node.LocalScale = Vector3.One;
        if (fx.m_skillMT == SkillMessageType.FabaoAttack && logic.GetOwner() is PlayerActor player)
        {
            PlaceAtArtifact(node, player);
        }
        node.SetLayer(logic.skillEffectLayer, true);
        Bind(node, fx, logic);
        node.FindDeep(nameof(RoundAreaRandomFx))?.GetOrAdd<RoundAreaRandomFx>().Init();
        if (node.Name.Contains("wushuang"))
        {
            node.FindDeep(ActorFightLogicComponent.FloorPlate)?.SetActive(true);
        }
        CreateFXByDamageJudgmentType(node, fx, skill, logic, instance);
        node.SetActive(true);
    }

    private static void PlaceAtArtifact(Node node, PlayerActor player)
    {
        var artifacts = ShenqiControlSys.Instance;
        if (artifacts.GetShenqiShowStateByRID(player.m_SerialID) is not { } state || state.GetResShenqi()?.offset is not { } offset)
        {
            return;
        }
        if (!state.isShow)
        {
            node.LocalPosition += new Vector3(offset.X, artifacts.m_fabao_attack_fx_hight, offset.Z);
        }
        else if (player.GetActorComponent<ActorShenqiControllerComponent>()?.GetShenqiTrans() is { } artifact)
        {
            node.Position = artifact.Position + new Vector3(0, artifacts.m_fabao_attack_fx_hight - offset.Y, 0);
        }
    }

    private static void Bind(Node node, CFx fx, ActorFightLogicComponent logic)
    {
        switch (fx.m_position)
        {
            case CFx.LeftBehind or CFx.Follows or CFx.WhereItHits or CFx.Flies:
                node.SetParent(null);
                node.Position = fx.m_origin == default ? node.Position : fx.m_origin;
                break;
            case CFx.OnBone:
                logic.GetOwner().viewComponent.SetParent(node, fx.m_boneName);
                break;
            case CFx.OnTarget or CFx.NearTarget:
                HandleLockTarget(logic, node, fx.m_position, Spread);
                break;
            case CFx.OnCamera when MoveCameraEvent.GetCurrentCamera() is { IsDestroyed: false } camera:
                node.SetParent(camera.Node, keepWorld: false);
                (node.LocalPosition, node.LocalRotation) = (default, Quaternion.Identity);
                break;
        }
    }

    private static void HandleLockTarget(ActorFightLogicComponent logic, Node node, int type, float radius)
    {
        if (logic.GetActorComponent<ActorAIComponent>() is not { } will)
        {
            return;
        }
        if (will.GetCurTarget()?.viewComponent.position is { } place)
        {
            var distance = Vector3.Distance(place, ActorManager.Instance.GetHeroPos());
            if (type != CFx.OnTarget || !node.Name.Contains("fx_gong_skill_05") || distance <= ConstantsData.GetValue(LongestLockConstant))
            {
                node.SetParent(null);
                node.Position = type == CFx.NearTarget ? place + (AttackInfoHandle.InUnitCircle() * radius) : place;
                return;
            }
            Log.Error($"{distance}");
        }
        logic.GetOwner().viewComponent.SetFoward(node, ConstantsData.GetValue(AheadConstant));
    }

    private static void CreateFXByDamageJudgmentType(Node node, CFx fx, CSkill skill, ActorFightLogicComponent logic, InstanceObject instance)
    {
        var strikes = (fx.m_hitAttack ?? skill.m_attckedInfoList.FirstOrDefault())?.Scope >= DamageJudgmentType.DJT_Hit;
        var controller = node.GetOrAdd<ActorEffectController>();
        if (strikes && fx is { m_position: CFx.Flies, m_target: null } && logic.GetActorComponent<ActorAIComponent>()?.GetCurTarget() is { } target)
        {
            fx.m_target = target;
            fx.m_hitAttack?.m_targetedCreatures.Add(target.m_SerialID);
        }
        if (!strikes || HasSameNameSkillFx(skill.m_cfx, fx.m_fxName))
        {
            node.GetAllBelow<Collider>(withInactive: true).ForEach(part => part.Node.GetOrAdd<EffectCollider>().Init(fx.m_isDisappear, controller));
        }
        controller.Init(
            logic, instance, true, fx.m_priority, fx.Duration, fx.m_position, fx.m_isDisappear, true, fx.m_skillSeq, null, fx.m_speedAdd,
            strikes ? fx : null);
        logic.AddFxComponent(controller);
    }

    private sealed record FxParam(ActorFightLogicComponent componenet, CFx effecInfo);
}
