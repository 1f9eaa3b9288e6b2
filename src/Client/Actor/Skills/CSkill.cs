namespace Client;

/// <summary>
/// A skill at some level: its rows of the skill and display tables in seconds and metres. The steps in its lists are patterns; every cast
/// queues copies. Windows of time are (start, end) in seconds after the beginning of the cast.
/// </summary>
public sealed class CSkill
{
    /// <summary>The <see cref="m_consumeType"/> of skills that store charges.</summary>
    public const int UsesEnergy = 1;

    public readonly int m_id;
    public readonly string m_cSkillName = "", m_iconName = "", m_animName = "", m_desc = "";
    public readonly int m_consumeType;

    /// <summary>The speed of attack doesn't hasten it.</summary>
    public readonly bool m_ingoreTimeScala;

    /// <summary>It carries the caster through enemies.</summary>
    public readonly bool m_ingoreBlock;

    /// <summary>Until it ends, walking doesn't end the cast.</summary>
    public readonly Vector2 m_hardTime;

    /// <summary>From its start on, the next button counts.</summary>
    public readonly Vector2 m_inputTime;

    public readonly Vector2 m_superArmorTime, m_pvpSuperArmorTime, m_rtpvpLargeSuperArmorTime;
    public readonly float m_preTime;

    /// <summary>Degrees a second by which the stick turns the caster.</summary>
    public readonly int m_rotateSpeed;

    /// <summary>It is the stage of a chain in which a button is held.</summary>
    public readonly bool m_chargeSkillType;

    /// <summary>Seconds to a full charge.</summary>
    public readonly float m_chargetSkillTime;

    public readonly bool m_isLoopSkillLockTarget, m_showProgressBar;
    public readonly List<CFx> m_cfx = [];
    public readonly List<CSound> m_sound = [];

    /// <summary>The skill's hits, without those that ride on an effect.</summary>
    public readonly List<CAttackedInfo> m_attckedInfoList = [];

    public readonly List<ShakeCamera> m_shakeCameraList = [];
    public readonly List<TranslateCamera> m_TranslateCameraList = [];
    public readonly List<CameraRadialBlur> m_CameraRadialBlur = [];
    public readonly List<ZoomCamera> m_ZoomCameraList = [];
    public readonly List<WeaponAnim> m_weaponAnimList = [];
    public readonly List<MeshDisappear> m_meshDisappearList = [];
    public readonly List<SceneDisappear> m_sceneDisappearList = [];
    public readonly List<SkillWeaponAnim> m_skillWeaponAnim = [];
    public readonly List<Warning> m_warningList = [];
    public readonly List<CallEnemy> m_callEnemyList = [];
    public readonly List<PositionMove> m_positionMoveList = [];

    /// <summary>What the caster gains as he begins.</summary>
    public readonly List<int> m_buffID = [];

    public readonly List<string> m_hitSoundNameLs = [];
    public readonly float m_skillDistance, m_atkDistance, m_rotation;
    public readonly int m_targetType, m_lockTargetType, m_skillPri;

    /// <summary>The cone in which the hero looks for a target, and the wider one for when it is empty.</summary>
    public readonly int m_firstAngle, m_secondAngle;

    public readonly int m_stepLevel = 1;

    /// <summary>It comes after a charge, and is as strong as that was.</summary>
    public bool m_isChargeSkillDamage;

    /// <summary>The server lets a monster cast it.</summary>
    public bool m_isMonsterSkill;

    /// <param name="id">An unknown one makes an empty skill.</param>
    /// <param name="level">How often it was advanced.</param>
    /// <param name="stepLevel">Its level.</param>
    public CSkill(int id, int level, int stepLevel)
    {
        m_id = id;
        if (TableLoader.Instance.Find<ResSkill>(id) is not { } row)
        {
            return;
        }
        m_cSkillName = row.Name;
        m_iconName = row.SkillIcon;
        m_animName = row.AnimName;
        m_desc = row.Describe;
        (m_consumeType, m_consumeValue, m_consumeTotalValue) = (row.ConsumeType, row.ConsumeValue, row.ConsumeTotalValue);
        (m_coolDownTime, m_duration, m_animLength) = (row.CoolDown, row.Duration, row.AnimLength);
        (m_ingoreTimeScala, m_ingoreBlock) = (row.IsIngnoreScala == 1, row.IsBlock == 1);
        (m_moveSpeed, m_rotateSpeed, m_rotation) = (row.MoveSpeed * Constants.VALUE_RATIO, row.RotateSpeed, row.rotateAngle);
        (m_chargeSkillType, m_chargetSkillTime) = (row.ChargeSkill == 1, row.ChargeSkillTime * Constants.TIME_RATIO);
        (m_isLoopSkillLockTarget, m_showProgressBar) = (row.Isroundlocked == 1, row.showProgressBar == 1);
        (m_firstAngle, m_secondAngle) = (row.firstAngle, row.secAngle);
        (m_preTime, m_skillPri, m_stepLevel) = (row.preTime * Constants.TIME_RATIO, row.skillPRI, stepLevel);
        if (TableLoader.Instance.Find<ResSkillDisplay>(id) is not { } display)
        {
            Log.Error($"[NO SUCH ID IN SKILLDISPLAY TAB]{id}");
            return;
        }
        (m_hardTime, m_inputTime) = (Window(display.HardTime), Window(display.InputTime));
        m_hardTime.Y = m_chargeSkillType ? float.MaxValue : m_hardTime.Y;
        (m_superArmorTime, m_pvpSuperArmorTime) = (Window(display.SuperArmorTime), Window(display.PVPSuperArmorTime));
        m_rtpvpLargeSuperArmorTime = Window(display.KPVPSuperArmorTime);
        ReadEffects(display, ReadHits(display, level));
        ReadOtherSteps(display, m_skillPri);
        (m_skillDistance, m_atkDistance) = (row.skillrange * Constants.VALUE_RATIO, row.atkrange * Constants.VALUE_RATIO);
        (m_targetType, m_lockTargetType) = (row.target, row.lockTargetType);
    }

    public float m_consumeValue { get; }

    public float m_consumeTotalValue { get; }

    public float m_coolDownTime { get; }

    /// <summary>How long the skill's animation repeats; 0 for once.</summary>
    public float m_duration { get; }

    public float m_animLength { get; }

    /// <summary>How fast the stick moves the caster meanwhile.</summary>
    public float m_moveSpeed { get; }

    public float m_animSpeed { get; set; } = 1;

    public BulletTime? m_bulletTime { get; private set; }

    /// <summary>The kind of input that casts it.</summary>
    public SkillMessageType m_skillMT
    {
        get;
        set
        {
            field = value;
            m_cfx.ForEach(fx => fx.m_skillMT = value);
            m_attckedInfoList.ForEach(hit => hit.m_skillMT = value);
        }
    }

    public static bool IsNumString(string name) => name.Length > 0 && !name.AsSpan().ContainsAnyExceptInRange('0', '9');

    internal static Vector2 Window(List<int> milliseconds) => TarvoTools.ListToVect2(milliseconds) * Constants.TIME_RATIO;

    /// <returns>The hits that effects carry.</returns>
    private List<CAttackedInfo> ReadHits(ResSkillDisplay display, int level)
    {
        List<CAttackedInfo> carried = [];
        foreach (var (index, attack) in display.Attack.Index().Where(entry => entry.Item.ID != 0))
        {
            CAttackedInfo hit = new(attack.ID, attack.Time, level, m_stepLevel, index, attack.RepeatTime, m_skillPri, m_id);
            (hit.Scope is DamageJudgmentType.DJT_HitCircle or DamageJudgmentType.DJT_Track ? carried : m_attckedInfoList).Add(hit);
            m_hitSoundNameLs.AddRange([.. hit.m_attInfo.m_hitSounds.Except(m_hitSoundNameLs)]);
        }
        return carried;
    }

    private void ReadEffects(ResSkillDisplay display, List<CAttackedInfo> carried)
    {
        foreach (var (index, effect) in display.Effect.Index().Where(entry => entry.Item.Type.Length > 0))
        {
            CFx fx = new(effect, index, carried.ElementAtOrDefault(index), m_skillPri);
            if (fx.m_position != CFx.WhereItHits)
            {
                m_cfx.Add(fx);
            }
            else if (m_cfx.Count > 0)
            {
                m_cfx[^1].m_hitFx = fx;
            }
        }
    }

    private void ReadOtherSteps(ResSkillDisplay display, int priority)
    {
        m_sound.AddRange(from e in display.Sound where e.Name.Length > 0 select new CSound(e, priority));
        m_shakeCameraList.AddRange(
            from e in display.ShakeCamera
            where e.Strength != 0
            select new ShakeCamera(e.StartTime, e.EndTime, e.StartAngle, e.AngleRange, e.Strength, e.Duraction, e.Random, priority));
        m_ZoomCameraList.AddRange(from e in display.ZoomCamera select new ZoomCamera(e.StartTime, e.EndTime, e.Distance, priority));
        m_TranslateCameraList.AddRange(
            from e in display.TranslateCamera select new TranslateCamera(e.StartTime, e.EndTime, e.Distance, priority));
        m_CameraRadialBlur.AddRange(
            from e in display.CameraRadialBlur
            where e.Strength != 0
            select new CameraRadialBlur(e.StartTime, e.EndTime, e.MaxBlurDist, e.Strength, priority));
        m_bulletTime = display.BulletTime is { Last: not 0 } slow ? new(slow, priority) : null;
        m_meshDisappearList.AddRange(from e in display.MeshDisappear where e.EndTime != 0 select new MeshDisappear(e, priority));
        m_sceneDisappearList.AddRange(from e in display.SceneDisappear where e.EndTime != 0 select new SceneDisappear(e, priority));
        m_weaponAnimList.AddRange(from e in display.WeaponAnim where e.StartTime != 0 || e.EndTime != 0 select new WeaponAnim(e, priority));
        m_buffID.AddRange(display.BuffId.Where(id => id != 0));
        m_warningList.AddRange(from e in display.Warning where e.EndTime != 0 select new Warning(e, priority));
        m_positionMoveList.AddRange(from e in display.PositionMove where e.StartTime != 0 select new PositionMove(e, priority));
        m_skillWeaponAnim.AddRange(
            from e in display.WeaponAnims
            let motion = TableLoader.Instance.Find<ResWeaponAnim>(e.Id)
            where motion != null
            select new SkillWeaponAnim(motion.AnimName, motion.StartTime, false, priority) { m_isRepeat = e.IsRepeat > 0 });
        m_callEnemyList.AddRange(from e in display.CallEnemy where e.id != 0 select new CallEnemy(e, priority));
    }
}
