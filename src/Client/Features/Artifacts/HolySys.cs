namespace Client;

/// <summary>The holy weapons and wings that the hero collects, group by group.</summary>
[RegisterSystem(typeof(HolySys), isInitNeed: false)]
public sealed class HolySys : TCoreSystem<HolySys>, IInitializeable, IResetable
{
    /// <summary>The types of weapon groups count from 1, those of wing groups from here.</summary>
    private const int FirstWingType = 101, WingsInGroup = 5;

    public readonly List<List<HolyWeaponInfoItem>> weaponList = [], wingList = [];

    /// <summary>How many of the present group are there, and how many of their rewards wait.</summary>
    public int HolyWeaponCount, HolyWeaponRewardActive;

    public int wingCount, wingRewardActive;

    /// <summary>The group that is being forged; those before it are done.</summary>
    public int weaponForgeNum;

    public int wingFinishNum;

    /// <summary>The hero's row among those for new heroes.</summary>
    public int mainWeaponType;

    public void Init() => CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_HOLYWEAPIN_STATE_PUSH, InitData);

    public void Reset()
    {
        weaponList.Clear();
        wingList.Clear();
        HolyWeaponCount = 0;
        HolyWeaponRewardActive = 0;
        wingCount = 0;
        wingRewardActive = 0;
        weaponForgeNum = 0;
        wingFinishNum = 0;
        mainWeaponType = 0;
    }

    public void InitData(SCPackage msg)
    {
        weaponList.Clear();
        wingList.Clear();
        (HolyWeaponRewardActive, wingRewardActive) = (0, 0);
        if (msg.body?.holyWeaponInfoReq is not { } info)
        {
            return;
        }
        (mainWeaponType, weaponForgeNum, wingFinishNum) = (info.equip_type, info.is_forge, 0);
        foreach (var item in info.items.Where(item => item.type > 0))
        {
            var (groups, group) = item.type < FirstWingType - 1 ? (weaponList, item.type - 1) : (wingList, Math.Max(item.type - FirstWingType, 0));
            while (groups.Count <= group)
            {
                groups.Add([]);
            }
            groups[group].Add(item);
        }
        foreach (var group in weaponList.Skip(weaponForgeNum).Concat(wingList))
        {
            group.Sort((a, b) => a.id.CompareTo(b.id));
        }
        if (weaponList.ElementAtOrDefault(weaponForgeNum) is { } weapons)
        {
            (HolyWeaponRewardActive, HolyWeaponCount) = Count(weapons);
        }
        if (wingList.Count > 0)
        {
            (wingRewardActive, wingCount) = Count(wingList[0]);
        }
        EventSys.Instance.AddEventNow(Event.RefreshTopModule);

        static (int, int) Count(List<HolyWeaponInfoItem> group) => (group.Count(item => item.rewardState == 0), group.Count(item => item.activeState != 0));
    }

    public bool isFinishedWingTask() => wingFinishNum > 0 || (wingCount >= WingsInGroup && !WrapSys.HolySys_GetWingRewardState());

    /// <summary>The piece of equipment that the present group leads to; 0 for none.</summary>
    public int GetHolyWeaponEquipId()
    {
        var tables = TableLoader.Instance;
        return weaponList.ElementAtOrDefault(weaponForgeNum)?.FirstOrDefault() is { } first && tables.Find<ResShenbing>(first.id) is { } row
            && tables.Find<ResCharacterCreate>(mainWeaponType) is { } hero
            ? tables.Find<ResShenBingLib>(row.weapon.ElementAtOrDefault((hero.equipId / 1000 % 10) - 1))?.equip ?? 0 : 0;
    }
}
