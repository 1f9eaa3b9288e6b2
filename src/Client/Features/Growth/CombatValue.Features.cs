namespace Client;

/// <summary>What each feature scores, and how that compares with a well-kept hero of the same level.</summary>
public static partial class CombatValue
{
    /// <summary>The scores below are out of date; until they are taken again, each is asked of its feature.</summary>
    public static bool isCombatValueChanged { get; set; } = true;

    public static int m_playerLv { get; private set; }

    public static ResCombatGrade? m_rCG { get; private set; }

    /// <summary>The power of each feature as last taken. That of the titles has the rank title in it: the two are rated together.</summary>
    internal static int m_equipCombat, m_skillCombat, m_petCombat, m_cardCombat, m_clothesCombat, m_weaponCombat, m_fuwenCombat, m_artifactCombat,
        m_mountsCombat, m_titleCombat;

    private static int m_touxianCombat;

    public enum EnumCombatGrade
    {
        ECG_C = 0,
        ECG_B = 1,
        ECG_A = 2,
        ECG_S = 3,
        ECG_SSS = 4,
    }

    private static ResCombatGrade? CurrentReference => TableLoader.Instance.Find<ResCombatGrade>(CAccMgr.Instance.Level);

    private static ResCombatGrade? Reference => isCombatValueChanged ? CurrentReference : m_rCG;

    /// <summary>Takes the score of every feature, if any has changed.</summary>
    public static void CaculateAttackCombatValue()
    {
        if (!isCombatValueChanged)
        {
            return;
        }
        (m_playerLv, m_rCG) = (CAccMgr.Instance.Level, CurrentReference);
        (m_equipCombat, m_skillCombat, m_petCombat) = (GetTotalNewEquipCombat(), GetTotalAttSkillCombatValue(CombatValueType.AttackCombat),
            GetTotalPetCombat());
        (m_cardCombat, m_clothesCombat, m_touxianCombat) = (GetCurrentUseCardTeamCombat(), GetClothesCombat(), GetTotalTouxianCombat());
        m_titleCombat = GetTotalTitleCombat() + m_touxianCombat;
        m_weaponCombat = GetTotalEquipCombat();
        m_fuwenCombat = GetTotalFuWenCombat();
        m_artifactCombat = GetTotalArtifactCombat();
        m_mountsCombat = GetMountsCombat();
        isCombatValueChanged = false;
        StrengthenSys.Instance.ReportGoStrongInfo();
    }

    public static int GetTotalNewEquipCombat() => isCombatValueChanged ? EquipSys.Instance.GetCurCombatValue() : m_equipCombat;

    public static int GetTotalAttSkillCombatValue(CombatValueType type) =>
        isCombatValueChanged ? GetTotalSkillCobatByWeapon(type, true) + GetTotalSkillCobatByWeapon(type, false) : m_skillCombat;

    public static int GetTotalPetCombat() => isCombatValueChanged ? PetSys.Instance.m_fightPets.Sum(pet => pet.m_fight) : m_petCombat;

    public static int GetCurrentUseCardTeamCombat(CombatValueType type = CombatValueType.AttackCombat) =>
        isCombatValueChanged ? GetDefenseCombatByCardTeamType(CCardSys.Instance.m_useTeamId) + GetCurrentCardBrotherCombat() + GetTotalPhalanxCombat()
            : m_cardCombat;

    public static int GetClothesCombat() => isCombatValueChanged ? GetCurrentFashionCombat() : m_clothesCombat;

    public static int GetTotalTouxianCombat() => isCombatValueChanged ? CPlayerTitleSys.Instance.GetCurTouxian()?.m_resData.score ?? 0 : m_touxianCombat;

    public static int GetTotalTitleCombat() => isCombatValueChanged ? CPlayerTitleSys.Instance.GetAllTitleAttr().m_score : m_titleCombat;

    /// <summary>The ornaments.</summary>
    public static int GetTotalEquipCombat() =>
        isCombatValueChanged ? WeaponSys.Instance.GetCurrentWeapons(WeaponType.Weapon_RoleEquip).Sum(ornament => ornament.score) : m_weaponCombat;

    public static int GetTotalFuWenCombat() => isCombatValueChanged ? CFuWenSys.Instance.GetEquipGemTotalScore() : m_fuwenCombat;

    public static int GetTotalArtifactCombat() =>
        isCombatValueChanged ? (int)(LuaRootSys.Instance.GetLuaSystem("ArtifactSys")?.GetLuaDoubleData("GetArtifactCore") ?? 0) : m_artifactCombat;

    public static int GetMountsCombat() => isCombatValueChanged ? MountSys.Instance.GetMountsCombat() : m_mountsCombat;

    public static int CaculateLevelCombat(int level) => TableLoader.Instance.Find<Role>(level)?.score ?? 0;

    public static int GetCurrentLevelCombat() => CaculateLevelCombat(CAccMgr.Instance.Level);

    public static int GetNextCurrentLevelCombat() => CaculateLevelCombat(Math.Min(CAccMgr.Instance.Level + 1, MAX_PLAYER_LV));

    public static int GetTotalPhalanxCombat() => (int)PhalanxSys.Instance.GetCurCombatValue();

    public static int GetCurrentCardBrotherCombat() => CCardSys.Instance.getAllRelationAddPower();

    public static int GetCurrentFashionCombat() => FashionSys.Instance.GetFashionCombatValue();

    public static int GetSelfEquipStuiCombat() => EquipSys.Instance.GetSelfEquipSuitBuffItem(null) is { ID: not 0 } suit ? suit.score : 0;

    /// <summary>Ornaments, costumes and equipment.</summary>
    public static int GetTotalWeaponCombat(CombatValueType type) => GetTotalEquipCombat() + GetCurrentFashionCombat() + GetTotalNewEquipCombat();

    public static int GetCurrentWeaponCombat(CombatValueType type) => (WeaponRow(true)?.score ?? 0) + (WeaponRow(false)?.score ?? 0);

    public static int GetCardCombatByCard(CCardSys.CCard? card) => card?.m_combatValue ?? 0;

    public static int GetCardBasicCombatByID(CCardSys.CCard? card) => card == null ? 0 : CaculateCardInfoCombatByCard(card);

    public static int CaculateCardInfoCombatByCard(CCardSys.CCard card) =>
        (int)(TableLoader.Instance.Find<CardStar>(new CardStarID(card.m_id, card.m_starLevel))?.score ?? 0);

    public static int GetCardCombatByID(int ID) => GetCardCombatByCard(CCardSys.Instance.GetEnableCardByID(ID) ?? CCardSys.Instance.GetDsbCardByID(ID));

    public static int GetDefenseCombatByCardTeamType(int type) => CCardSys.Instance.m_cardTeamList.GetValueOrDefault(type)?.Sum(GetCardCombatByID) ?? 0;

    public static int GetCurrentFightCardTeamCombat() => CCardSys.Instance.GetCurrentFightCardInstance().Sum(card => card.m_combatValue);

    /// <summary>A ratio that is no number, as of a level without a reference, gets the best grade.</summary>
    public static EnumCombatGrade CaculateCombatGrade(int combatValue, int lvValue) => ((float)combatValue / lvValue) switch
    {
        var ratio when ratio < ConstantsData.GetValue(EnumConstants.ET_ScoreGradeC) => EnumCombatGrade.ECG_C,
        var ratio when ratio < ConstantsData.GetValue(EnumConstants.ET_ScoreGradeB) => EnumCombatGrade.ECG_B,
        var ratio when ratio < ConstantsData.GetValue(EnumConstants.ET_ScoreGradeA) => EnumCombatGrade.ECG_A,
        var ratio when ratio < ConstantsData.GetValue(EnumConstants.ET_ScoreGradeS) => EnumCombatGrade.ECG_S,
        _ => EnumCombatGrade.ECG_SSS,
    };

    public static EnumCombatGrade GetSkillCombatGrade() =>
        CaculateCombatGrade(GetTotalAttSkillCombatValue(CombatValueType.AttackCombat), Reference?.skill ?? 0);

    public static EnumCombatGrade GetEquipmentsCombatGrade() => CaculateCombatGrade(GetTotalEquipCombat(), Reference?.weapon ?? 0);

    public static EnumCombatGrade GetCardCombatGrade() => CaculateCombatGrade(GetCurrentUseCardTeamCombat(), Reference?.card ?? 0);

    public static EnumCombatGrade GetClothesCombatGrade() => CaculateCombatGrade(GetClothesCombat(), Reference?.appearance ?? 0);

    public static EnumCombatGrade GetNewEquipCombatGrade() => CaculateCombatGrade(GetTotalNewEquipCombat(), Reference?.equip ?? 0);

    public static EnumCombatGrade GetArtifactCombatGrade() => CaculateCombatGrade(GetTotalArtifactCombat(), Reference?.shenqi ?? 0);

    public static EnumCombatGrade GetPetCombatGrade() => CaculateCombatGrade(GetTotalPetCombat(), Reference?.pet ?? 0);

    public static EnumCombatGrade GetFuWenCombatGrade() => CaculateCombatGrade(GetTotalFuWenCombat(), Reference?.rune ?? 0);

    public static EnumCombatGrade GetTitleCombatGrade() => CaculateCombatGrade(GetTotalTitleCombat(), CurrentReference?.title ?? 0);

    public static EnumCombatGrade GetTouxianCombatGrade() => CaculateCombatGrade(GetTotalTouxianCombat(), CurrentReference?.title ?? 0);

    /// <summary>The power of the titles without the rank title, which the total adds by itself.</summary>
    private static int TitlesAlone() => GetTotalTitleCombat() - (isCombatValueChanged ? 0 : m_touxianCombat);

    private static ResItem? WeaponRow(bool isMain) =>
        (isMain ? EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal) : EquipSys.Instance.GetSecondaryWeapon(WeaponSwapType.Normal)) is { } weapon
        && EquipSys.CheckEquipAvailable(weapon) ? weapon.m_tableData : null;
}
