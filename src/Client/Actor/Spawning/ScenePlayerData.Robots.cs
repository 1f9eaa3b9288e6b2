/*
 * Builds descriptions of battlefield fighters, the hero's copy and race riders from table rows.
 * Each public constructor first runs the private one, which sets ID, place, heading and an idle
 * state, and then adds attributes, looks and, for the fighters and the copy, skills. The result
 * has the same form as a description that came from a server.
 */
namespace Client;

/// <summary>Players whom the client plays itself.</summary>
public partial class ScenePlayerData
{
    /// <summary>
    /// These are keys, not coordinates: the first four are looked up in ConstantsData,
    /// RaceStartHeading in the Restran table.
    /// </summary>
    private const int RaceStartX = 911101;
    private const int RaceStartY = 911102;
    private const int RaceStartZ = 911103;
    private const int RaceStartRadius = 911104;
    private const int RaceStartHeading = 50001;
    /// <summary>
    /// Upper limits for the row numbers from which the two halves of a rider's name are drawn.
    /// </summary>
    private const int FamilyNames = 127;
    private const int GivenNames = 14;

    /// <summary>
    /// The order of the keys becomes the order of the skills that SkillsOf returns.
    /// </summary>
    private static readonly string[] s_robotKeys = ["X", "1", "2", "3", "4"];

    /// <summary>A fighter of the battlefield.</summary>
    public ScenePlayerData(ResJingZhouRobot robot, long rid)
        : this(rid, Vector3Util.Vector3(robot.bornPos), robot.bornRotY)
    {
        // Without a row for the level m_areaInfo stays null, though name, looks and skills are
        // still set.
        if (TableLoader.Instance.Find<ResPlayer>(robot.level) is { } ofLevel)
        {
            // The row has factors for HP and attack; the five 1s leave defence, magic defence,
            // hit, dodge and crit at the level's own values.
            TakeAttributes(ofLevel, robot.maxHP, robot.maxAttack, 1, 1, 1, 1, 1);
        }
        m_name = robot.name;
        m_sex = (Sex)robot.sex;
        m_weapon = robot.equip;
        m_level = robot.level;
        m_mainSkill = SkillsOf(robot.weapon);
        TakeCostume(robot.fashion);
    }

    /// <summary>The copy of the hero that he must beat. Where the row names no weapon, it fights with his.</summary>
    public ScenePlayerData(ResBreakStateImage image, long rid)
        : this(rid, new(image.bornPosx, image.bornPosy, image.bornPosz), image.bornRotY)
    {
        if (TableLoader.Instance.Find<ResPlayer>(image.level) is { } ofLevel)
        {
            TakeAttributes(ofLevel, image.maxHP, image.attack, image.defense, image.magicDefense, image.hit, image.dodge, image.crit);
        }
        m_name = image.name;
        m_sex = CAccMgr.Instance.Sex;
        // The row's weapon counts if it is above 0, then the hero's equipped main weapon, and
        // FirstWeapon if he has none.
        m_weapon = image.equip > 0 ? image.equip : EquipSys.Instance.GetEquipedEquip(EquipPos.MainWeapon)?.m_equipID.equip_id ?? EquipSys.FirstWeapon;
        m_level = image.level;
        // The row gives thousandths: 1500 becomes 1.5 on all axes.
        m_scale = new(image.scale / 1000f);
        // This is a weapon set, not an item as in m_weapon, so it has its own fallback to the
        // hero's set.
        m_mainSkill = SkillsOf(image.weapon > 0 ? image.weapon : EquipSys.Instance.GetMainWeaponSet());
        TakeCostume(FashionSys.Instance.getCurAvatarID());
    }

    /// <summary>A rider in the horse race.</summary>
    public ScenePlayerData(ResSaimaRobot robot, long serialId)
        : this(serialId, default, 0)
    {
        Vector3 start = new(ConstantsData.GetValue(RaceStartX), ConstantsData.GetValue(RaceStartY), ConstantsData.GetValue(RaceStartZ));
        // Place and heading went to the private constructor as zero, so both must be set here.
        m_pos = TarvoTools.GetPosInRange(start, ConstantsData.GetValue(RaceStartRadius), TarvoTools.AxleType.y);
        m_rotation = TarvoTools.UncompressMovEulerAngel((int)(TableLoader.Instance.Find<Restran>(RaceStartHeading)?.rotY ?? 0));
        m_areaInfo = new() { m_currentHP = 1, m_max_hp_coef = 1, m_atk_coef = 1, m_property = new() { max_hp = 1, move_speed = 7177, move_speed_mul = 1000 } };
        m_IsCreateModelAtFirst = true;
        m_sex = (Sex)robot.sex;
        // Element 0 holds the family name; the given name depends on the sex, so that 1 reads
        // element 6.
        m_name = RandomName(FamilyNames, 0) + RandomName(GivenNames, robot.sex + 5);
        m_mount = new() { id = robot.mount, adv = robot.mountlevel };
        m_level = 1;
        TakeCostume(robot.avatar);
    }

    private ScenePlayerData(long rid, Vector3 place, float heading)
    {
        m_ID = rid;
        m_pos = place;
        m_rotation = new(0, heading, 0);
        m_State = new() { stateId = ActorStateType.Idle };
    }

    /// <summary>
    /// Rows count from 1. If 127 are asked for and the table has 100, the limit drops to 100 and
    /// the draw gets the bounds 1 and 101. A missing row, or one with too few elements, gives an
    /// empty half.
    /// </summary>
    private static string RandomName(int rows, int element) =>
        TableLoader.Instance.Find<ResRandomName>(Dice.Shared.Range(1, Math.Min(rows, TableLoader.Instance.All<ResRandomName>().Length) + 1)) is { } row
            && element < row.element.Count ? row.element[element] : "";

    /// <summary>
    /// A key without a combo is dropped, so the list can be shorter than the five keys, and a
    /// skill's index does not tell its key.
    /// </summary>
    private static List<SkillInfo> SkillsOf(int weaponSet) =>
    [
        .. s_robotKeys.Select(key => PSkillSys.Indexed.GetEntryFromMap(PSkillSys.KeyMap, weaponSet, key)).OfType<ResCombo>()
            .Select(combo => new SkillInfo { id = combo.SkillID, lev = 1, adv = 1 }),
    ];

    /// <summary>
    /// Model and profession follow from the costume, so the three are set together.
    /// </summary>
    private void TakeCostume(int avatar)
    {
        m_avatar = avatar;
        m_model = FashionSys.Instance.getClothesModelName(avatar);
        m_prefession = CClothesSys.Instance.GetAvatarProfession(avatar);
    }

    /// <summary>
    /// Each factor multiplies the level's value, and the cast cuts off the fraction: 1001 times 1.5
    /// gives 1501. Current and maximum HP use the same product, so the robot starts at full health.
    /// Movement speed has no factor.
    /// </summary>
    private void TakeAttributes(
        ResPlayer ofLevel, float maxHP, float attack, float defense, float magicDefense, float hit, float dodge, float crit) =>
        m_areaInfo = new()
        {
            m_currentHP = (long)(ofLevel.maxHP * maxHP),
            m_property = new()
            {
                max_hp = (long)(ofLevel.maxHP * maxHP),
                atk = (uint)(ofLevel.attack * attack),
                def = (uint)(ofLevel.defense * defense),
                magic_def = (uint)(ofLevel.magicDefense * magicDefense),
                hit = (uint)(ofLevel.hit * hit),
                dodge = (uint)(ofLevel.dodge * dodge),
                crit = (uint)(ofLevel.crit * crit),
                move_speed = (uint)ofLevel.moveSpeed,
                move_speed_mul = 1000,
            },
        };
}
