namespace Client;

/// <summary>The ornaments: all that there are, those that the hero has, and whether one can grow now.</summary>
[RegisterSystem(typeof(WeaponSys), isInitNeed: false)]
public sealed class WeaponSys : TCoreSystem<WeaponSys>, IInitializeable, IResetable
{
    /// <summary>The ornament of the first slot; the others follow.</summary>
    public const int FirstOrnament = 1001;

    /// <summary>Whether an ornament can grow: not at all, once materials are composed, or at once.</summary>
    public const int CannotGrow = 0, AfterComposing = 1, CanGrow = 2;

    private const string RedPoint = "shipin";

    private readonly List<Weapon> m_WeaponList = [], m_OwnWeaponList = [];

    /// <summary>When the offer of spear and shield ends.</summary>
    public long LanceShieldActiveTime { get; private set; }

    public static WeaponSys CreateInstance() => Instance;

    public void Init() => init();

    public void Reset()
    {
        m_WeaponList.Clear();
        m_OwnWeaponList.Clear();
    }

    public void InitData(SCPackage msg)
    {
        Reset();
        m_OwnWeaponList.AddRange((msg.body?.shipin_Info?.infos ?? []).Select(owned => Weapon.CreateInstance(owned.id, owned.lev)).OfType<Weapon>().Distinct());
        m_WeaponList.AddRange(TableLoader.Instance.All<ResWeapon>().Where(row => row.ID.level == 0)
            .Select(row => Weapon.CreateInstance(row.ID.equip, 0)).OfType<Weapon>().Distinct());
    }

    public void InitLanceShieldTimeInfo(long activeTimeInfo) => LanceShieldActiveTime = activeTimeInfo;

    /// <summary>All ornaments, of whatever kind.</summary>
    public List<Weapon> GetRoleEquipByType(WeaponType type) => m_WeaponList;

    /// <summary>The ornaments that are owned, of whatever kind.</summary>
    public List<Weapon> GetCurrentWeapons(WeaponType type) => m_OwnWeaponList;

    /// <summary>The hero's own, else the ornament as it begins.</summary>
    public Weapon? GetWeaponByID(int id)
    {
        var found = Owned(id) ?? m_WeaponList.Find(ornament => ornament.ID.equip == id);
        if (found == null && id != 0)
        {
            Log.Error("not exsit this weapon");
        }
        return found;
    }

    public Weapon? Owned(int id) => m_OwnWeaponList.Find(ornament => ornament.ID.equip == id);

    public int GetUnlockLevel(int id) => Weapon.CreateInstance(id, 0)?.level ?? 0;

    /// <summary>Takes a new level, for all ornaments of the same set.</summary>
    public bool StrongWeapon(int id, int level)
    {
        if (Owned(id) is not { set: not 0 and var set })
        {
            Log.Error("no set for the weapon");
            return false;
        }
        foreach (var list in (List<Weapon>[])[m_OwnWeaponList, m_WeaponList])
        {
            for (var i = 0; i < list.Count; i++)
            {
                list[i] = list[i].set == set ? Weapon.CreateInstance(list[i].ID.equip, level) ?? list[i] : list[i];
            }
        }
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        return true;
    }

    /// <summary>Adds what the hero's level has opened. One that also needs a realm waits for it.</summary>
    public void UpdateRoleEquip()
    {
        foreach (var ornament in m_WeaponList.Where(ornament => !m_OwnWeaponList.Contains(ornament) && MissingRealm(ornament.ID.equip) == 0))
        {
            if (ornament.type == (int)WeaponType.Weapon_RoleEquip ? CAccMgr.Instance.Level >= ornament.level : ornament.giveornot == 1)
            {
                m_OwnWeaponList.Add(ornament);
                if (ornament.type == (int)WeaponType.Weapon_RoleWeapon)
                {
                    PopupWindowManager.getinstance().PushWindow(new(TarvoWindowEnum.tip_unlock_ui_window, 1, ornament.ID.equip));
                }
            }
        }
    }

    /// <summary>The realm that an ornament needs and the hero has not reached; 0 for none.</summary>
    public static int MissingRealm(int id) =>
        TableLoader.Instance.Find<ResWeapon>(new WeaponId { equip = id }) is { } row && row.breakState > (LimitBreakSys.Instance.GetLBData()?.stage ?? 0)
            ? row.breakState : 0;

    public bool CheckShiPinRedPoint() => m_OwnWeaponList.Exists(ornament => CheckEquipHasQuestByWeapon(ornament) == CanGrow);

    public bool CheckEquipCanBetter() => m_OwnWeaponList.Exists(ornament => CheckEquipHasQuestByWeapon(ornament) != CannotGrow);

    /// <summary>Whether the ornament of a slot can grow, as <see cref="CannotGrow"/> and its neighbours say. Slots count from 0.</summary>
    public int CheckEquipHasQuest(int index)
    {
        var ornament = Owned(FirstOrnament + index);
        if (ornament == null)
        {
            Log.Info($"CheckEquipHasQuest bug{index}");
        }
        return CheckEquipHasQuestByWeapon(ornament);
    }

    public int CheckEquipHasQuestByWeapon(Weapon? equip)
    {
        var bag = PackSys.Instance;
        if (equip == null || bag.GetMoney() < equip.cost || equip.NextLevel() is not { } next
            || CAccMgr.Instance.Level < Math.Max(next.level, next.openLevel) || bag.GetItemByID(equip.cost1ID).num < equip.cost1)
        {
            return CannotGrow;
        }
        var lacking = equip.IsAtAdvance ? equip.item.FindAll(material => bag.GetItemByID(material.id).num < material.num) : [];
        return lacking.Count == 0 ? CanGrow
            : lacking.TrueForAll(material => bag.GetItemByID(material.id).num + bag.CheckCanCombainNum(material.id) >= material.num) ? AfterComposing
            : CannotGrow;
    }

    public int CheckStrongthLevelNum(int level) => m_OwnWeaponList.Count(ornament => ornament.equiplevel >= level);

    public void RefreshRedPoint() => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, RedPoint);

    /// <summary>The plainest model of the hero's series of weapons.</summary>
    public string GetDefaultLeftWeapon() =>
        EquipSys.Instance.GetCurMainWeaponSet() switch { 1 or 2 or 4 => "bow_01_01", 3 => "shuangdao_01_01", 5 => "qiangdun_dun_01_01", _ => "" };

    public string GetDefaultRightWeapon() =>
        EquipSys.Instance.GetCurMainWeaponSet() switch
        {
            1 => "dadao_01_01",
            2 => "fazhang_01_01",
            3 => "shuangdao_01_01",
            5 => "qiangdun_qiang_01_01",
            _ => ""
        };

    public int getCurWeaponStarSection(int mCurWeaponStar, int curWeaponID) => WeaponModelSys.getCurWeaponStarSection(mCurWeaponStar, curWeaponID);

    public int getCurWeaponStar(List<Equip> equipList, int curWeaponID) => WeaponModelSys.getCurWeaponStar(equipList, curWeaponID);

    public string getHaloEffect(List<fuwenPosInfo>? fuwenInfos) => WeaponModelSys.getHaloEffect(fuwenInfos);

    public int getHaloLevelfromResWaiguan(int gemLevel, int gemNum) => WeaponModelSys.getHaloLevelfromResWaiguan(gemLevel, gemNum);

    public string getGemFxName(int mHaloLevel) => WeaponModelSys.getGemFxName(mHaloLevel);

    public int getGemlevelFromGemID(int gemID) => WeaponModelSys.getGemlevelFromGemID(gemID);

    private void init()
    {
        EventSys.Instance.AddHandler(Event.RoleEquipChange, UpdateRoleEquip);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, RedPoint, CheckShiPinRedPoint);
    }
}
