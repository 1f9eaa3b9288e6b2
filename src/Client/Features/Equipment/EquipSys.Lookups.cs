namespace Client;

/// <summary>What is worn, what is in the bag, and which weapon is in which hand.</summary>
public sealed partial class EquipSys
{
    public const int FirstToken = 42000, LastToken = 42004;

    private const int Series = 5;

    private readonly List<CharacterData> m_characterDataList = [];

    private EquipData? Main => GetMainWeapon(WeaponSwapType.Normal);

    private EquipData? Second => GetSecondaryWeapon(WeaponSwapType.Normal);

    /// <summary>It is a piece, not an empty slot.</summary>
    public static bool CheckEquipAvailable([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] EquipData? equipData) =>
        equipData is { m_equipID.equip_id: not 0, m_tableData: not null };

    public static bool CheckEquipEqual(EquipData ed1, EquipData ed2) =>
        HasKey(ed1, ed2.m_equipID.equip_id, ed2.m_equipID.case_id) && ed1.m_identifier == ed2.m_identifier;

    /// <summary>A weapon as it is new.</summary>
    public static EquipData GetEquipFromID(int weaponID) => new(new Equip { id = weaponID, pos = (int)EquipPos.MainWeapon });

    /// <summary>What another player wears in a slot; everybody holds some weapon.</summary>
    public static EquipData? GetEquipFromDetailInfo(EquipPos pos, DetailInfo info)
    {
        var piece = info.new_equips.Find(equip => equip.pos == (int)pos) is { } worn ? new EquipData(worn) : null;
        if (pos == EquipPos.MainWeapon && !CheckEquipAvailable(piece))
        {
            (piece ??= new(FirstWeapon)).SetEquipID(FirstWeapon);
        }
        return piece;
    }

    public static float GetAttackDistanceByWeaponSet(int set) => set switch
    {
        1 or 7 => ConstantsData.GetValue(EnumConstants.EC_KnifeChargeMaxDis),
        2 => ConstantsData.GetValue(EnumConstants.EC_FanAttackDis),
        3 => ConstantsData.GetValue(EnumConstants.EC_DoubleKnifeMaxDis),
        4 => ConstantsData.GetValue(EnumConstants.EC_ArcherMaxAttDis),
        5 => ConstantsData.GetValue(EnumConstants.EC_GloveChargeMaxDis),
        6 => ConstantsData.GetValue(EnumConstants.EC_GunAttackDic),
        _ => 0,
    };

    /// <summary>An empty slot holds a piece without a row.</summary>
    public EquipData? GetEquipedEquip(EquipPos pos) => pos != EquipPos.None && m_equipDatas?.GetValueOrDefault((int)pos) is [var piece, ..] ? piece : null;

    public void GetEquipedEquips(List<EquipData> equips, EquipData? except) =>
        equips.AddRange(Worn().Where(piece => except == null || !HasKey(piece, except.m_equipID.equip_id, except.m_equipID.case_id)));

    public bool CheckHasEquipInPos(EquipPos pos) => CheckEquipAvailable(GetEquipedEquip(pos));

    public bool HasEquiped(EquipData ed, EquipPos pos) => GetEquipedEquip(pos) is { } worn && HasKey(worn, ed.m_equipID.equip_id, ed.m_equipID.case_id);

    public bool CheckHasWearEquip(EquipData ed) => ed.m_equipID.case_id == 0;

    public bool CheckHasEquipedEquipByEquipID(int equipID) => InSlots().Any(piece => piece.m_equipID.equip_id == equipID);

    public EquipData? GetEquip(EquipId key) =>
        key.case_id != 0 ? GetUnEquipedEquip(key) : InSlots().FirstOrDefault(piece => piece.m_equipID.equip_id == key.equip_id);

    public EquipData? GetUnEquipedEquip(EquipId key) => Spare.Find(piece => HasKey(piece, key.equip_id, key.case_id));

    public EquipData? GetEuipById(int id) => All().FirstOrDefault(piece => piece.m_equipID.equip_id == id);

    /// <summary>Visits all pieces, worn or not, and the empty slots.</summary>
    public void ForeachEquip(Action<EquipData> action) => All().ToList().ForEach(action);

    public int GetUnEquipedEquipNum(int equipID, EquipData? except) => Others(equipID, except).Count();

    public int GetUnEquipedEquipZeroStarNum(int equipID, EquipData? except) => Others(equipID, except).Count(piece => piece.m_awake == 0);

    public bool CheckEquipStar(int id, int level) => All().Any(piece => piece.m_equipID.equip_id == id && piece.m_awake >= level);

    /// <summary>The hero owns a starred piece for each slot of armour.</summary>
    public bool IsActiveFirstSuit() => Enumerable.Range(1, ArmourSlots).All(pos => All().Any(piece => piece.m_awake > 0 && piece.m_tableData?.pos == pos));

    public void GetUnequipedWeapon(List<EquipData> weapons) => weapons.AddRange(Spare.Where(piece => piece.m_tableData?.pos > ArmourSlots));

    public void GetUnequipedWeaponsBySet(List<EquipData> weapons, int set) =>
        weapons.AddRange(Spare.Where(piece => piece.m_tableData?.pos > ArmourSlots && SetOf(piece) == set));

    public EquipData? GetLowLvEquip() => Worn().MinBy(piece => piece.m_strengthLv);

    public int GetEquipedMinLevel(bool exceptWeapon) => InSlots(exceptWeapon).Select(piece => piece.m_tableData?.equiplevel ?? 0).DefaultIfEmpty().Min();

    /// <param name="exceptWeapon">Only armour counts.</param>
    /// <param name="equipDatas">What another player wears, in place of the hero's own.</param>
    public int GetEquipedMinStar(bool exceptWeapon, List<EquipData>? equipDatas)
    {
        var least = (equipDatas is { Count: > 0 } ? equipDatas.Where(IsInArmourSlot) : InSlots(exceptWeapon)).Select(piece => piece.m_awake)
            .DefaultIfEmpty().Min();
        return least > MaxStarLevel ? 0 : least;
    }

    public int GetEquipedStarNum(bool exceptWeapon, int starLevel) => InSlots(exceptWeapon).Count(piece => piece.m_awake >= starLevel);

    public int GetReachSpecialStarNumEquipNum(int starLevel) => Worn(exceptWeapon: true).Count(piece => piece.m_awake >= starLevel);

    public int GetReachUpLevelEquipNum(int level) => Worn(exceptWeapon: true).Count(piece => piece.m_realStrengthLv >= level);

    public int GetCurCombatValue() => InSlots().Sum(piece =>
    {
        piece.CalcScore();
        return piece.m_score;
    });

    public bool CheckCanAwake(EquipPos pos) => CheckIfStarUpEquip(GetEquipedEquip(pos));

    /// <summary>The weapon that the hero holds in one of his outfits. In the world he is never without one.</summary>
    public EquipData? GetMainWeapon(WeaponSwapType type)
    {
        if (m_equipDatas is not { Count: > 0 })
        {
            return CAccMgr.Instance.GetDefaultEquipData();
        }
        var weapon = IsSwapped(type) ? Second : Enum.IsDefined(type) ? GetEquipedEquip(EquipPos.MainWeapon) : null;
        return !CheckEquipAvailable(weapon)
            && GameStateMgr.Instance.GetCurStateType() is EGameStateType.GameState or EGameStateType.MainCityState or EGameStateType.GuildTerritoryState
            ? CAccMgr.Instance.GetDefaultEquipData()
            : weapon;
    }

    /// <summary>The weapon that the hero can change to in a fight.</summary>
    public EquipData? GetSecondaryWeapon(WeaponSwapType type) =>
        m_equipDatas == null || !Enum.IsDefined(type) ? null : IsSwapped(type) ? Main : GetEquipedEquip(EquipPos.SecondaryWeapon);

    /// <summary>The series of the main weapon; 0 without one.</summary>
    public int GetCurMainWeaponSet() => SetOf(Main);

    /// <summary>The series of the main weapon; the first one without a weapon.</summary>
    public int GetMainWeaponSet() => Math.Max(GetCurMainWeaponSet(), 1);

    public int GetCurSecondaryWeaponSet() => SetOf(Second);

    public bool CheckIsMainOrSecWeaponSet(int set) => set == GetCurMainWeaponSet() || set == GetCurSecondaryWeaponSet();

    public int GetWeaponSetById(int id) => GetEquipConfig(id)?.set ?? 1;

    public EquipData? GetEquipedWeaponByType(int weaponType) =>
        GetEquipedEquip(SetOf(GetEquipedEquip(EquipPos.MainWeapon)) == weaponType ? EquipPos.MainWeapon : EquipPos.SecondaryWeapon);

    public int GetEquipedMainWeaponStar() => GetEquipedEquip(EquipPos.MainWeapon)?.m_awake ?? 0;

    public int GetEquipedSecondaryWeaponStar() => GetEquipedEquip(EquipPos.SecondaryWeapon)?.m_awake ?? 0;

    /// <summary>Which of its five looks a weapon has for its stars, from 1.</summary>
    public int getCurWeaponStarSection(int star) => star switch
    {
        >= 0 and <= 3 => 1,
        >= 4 and <= 6 => 2,
        >= 7 and <= 9 => 3,
        >= 10 and <= 12 => 4,
        _ => 5,
    };

    /// <param name="weaponData">The weapon.</param>
    /// <param name="mCurWeaponIndex">Its stars; 0 for those that it has in the hero's hand.</param>
    /// <param name="isRightHand">Which of its two models.</param>
    public string getWeaponPrefab(EquipData weaponData, int mCurWeaponIndex, bool isRightHand) =>
        weaponData.m_tableData is { } row ? ModelOf(row, mCurWeaponIndex, isRightHand) : "";

    public string getWeaponPrefabFromResItem(ResItem row) => ModelOf(row, 0, false);

    public bool CheckCanWearEquip(EquipData? ed, EquipPos pos) => ed?.m_tableData != null
        && (!IsWeapon(ed) || (CheckHasUnlockWeapon(ed) && (pos != EquipPos.SecondaryWeapon || CheckCanWearSecondaryWeapon(ed))));

    /// <summary>The hero may wear a second weapon.</summary>
    public bool CheckCanWearSecondaryWeapon() => HasReached((int)EnumFunctionID.SecondWeapon);

    public bool CheckCanWearSecondaryWeapon(EquipData ed) => CheckCanWearSecondaryWeapon() && !IsSameSeries(Main, ed);

    public bool CheckCanWearMainWeapon(EquipData ed) => !IsSameSeries(Second, ed);

    public bool CheckHasWearMainWeapon(WeaponSwapType type) => CheckEquipAvailable(GetMainWeapon(type));

    public bool CheckHasWearSecondaryWeapon(WeaponSwapType type) => CheckEquipAvailable(GetSecondaryWeapon(type));

    public bool CheckHasUnlockWeapon(int type) => m_activedWeapons.Contains(type);

    public bool CheckHasUnlockWeapon(EquipWeaponType type) => CheckHasUnlockWeapon((int)type);

    public bool CheckHasUnlockWeapon(EquipData ed) => CheckHasUnlockWeapon(SetOf(ed));

    public int CheckActivedWeaponNum() => m_activedWeapons.Count;

    public float GetdiscountInfo(int set) => 1;

    public List<ResWeaponSeries?> GetWeaponSeriesList() => [.. Enumerable.Range(1, Series).Select(GetWeaponUnlockConfig)];

    public string? GetWeaponSerieName(int weaponSet) =>
        weaponSet is >= 1 and <= Series ? TextData.GetText(((int[])[1180, 1181, 1183, 1182, 1184])[weaponSet - 1]) : null;

    /// <summary>The bag holds a token for some series.</summary>
    public bool IsHaveWeaponQuan() => Enumerable.Range(FirstToken, Series).Any(id => PackSys.Instance.GetSPItemCountByID(id) > 0);

    public int GetCurrentDamageType() => m_equipDatas == null ? 0 : Main?.m_tableData?.damtype ?? 0;

    public float GetCurrentWeaponAttackDistance() => GetAttackDistanceByWeaponSet(GetCurMainWeaponSet());

    public void InitCharacterData()
    {
        m_characterDataList.Clear();
        m_characterDataList.AddRange(TableLoader.Instance.All<ResCharacterCreate>().Select(row => new CharacterData(row)));
    }

    public CharacterData? GetCharacterData(int profession) => m_characterDataList.Find(data => data.m_profession == profession);

    private static bool HasReached(int function) => HeroLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(function);

    private static int SetOf(EquipData? piece) => piece?.m_tableData?.set ?? 0;

    private static bool IsWeapon(EquipData piece) => piece.m_tableData?.pos == (int)EquipPos.MainWeapon;

    private static bool IsInArmourSlot(EquipData piece) => piece.m_pos is >= 1 and <= ArmourSlots;

    private static bool IsSameSeries(EquipData? worn, EquipData piece) => CheckEquipAvailable(worn) && SetOf(worn) == SetOf(piece);

    private bool IsSwapped(WeaponSwapType type) => type is WeaponSwapType.PVP or WeaponSwapType.ArenaDefence && GetSwapedWeapon(type);

    private IEnumerable<EquipData> All() => m_equipDatas?.Values.SelectMany(list => list) ?? [];

    private IEnumerable<EquipData> InSlots(bool exceptWeapon = false) =>
        Enumerable.Range(1, exceptWeapon ? ArmourSlots : Slots).Select(pos => GetEquipedEquip((EquipPos)pos)).OfType<EquipData>();

    private IEnumerable<EquipData> Worn(bool exceptWeapon = false) => InSlots(exceptWeapon).Where(CheckEquipAvailable);

    private IEnumerable<EquipData> Others(int equipID, EquipData? except) =>
        Spare.Where(piece => piece.m_equipID.equip_id == equipID && (except == null || !CheckEquipEqual(piece, except)));

    private string ModelOf(ResItem row, int stars, bool isRightHand)
    {
        if (stars <= 0)
        {
            stars = row.ID == Main?.m_equipID.equip_id ? GetEquipedMainWeaponStar() : row.ID == Second?.m_equipID.equip_id
                ? GetEquipedSecondaryWeaponStar() : 0;
        }
        return (isRightHand ? row.fx_r : row.fx).ElementAtOrDefault(getCurWeaponStarSection(stars) - 1) ?? "";
    }
}
