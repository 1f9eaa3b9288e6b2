/*
 * Fills the loader's table store ahead of use, in two passes that share one reading loop.
 * FirstPreLoad starts the count of failures anew and reads the short list; LoadAllTable reads the
 * long one, adds to the same count and then raises m_preloadTable. Both go through GetTable, which
 * keeps what it reads, so a later request for such a table finds it in memory.
 */
namespace Client;

/// <summary>The tables that are read at start, on the loader thread, before the player needs them.</summary>
public sealed partial class TableLoader
{
    /// <summary>
    /// Some types stand here and in s_all as well. ResSkillList, for example, is read in this pass,
    /// and in the second GetTable finds it in m_systemMap and does not open the file again.
    /// </summary>
    private static readonly Type[] s_first =
    [
        typeof(ResTaskItemsList), typeof(ResMonsterTopList), typeof(ResSceneMapList), typeof(ResRoleList), typeof(ResChengHaoList),
        typeof(ResLevelCorrectList), typeof(ResCardStateList), typeof(ResShenqiList), typeof(ResSkillPointAwardList), typeof(ResWeaponList),
        typeof(ResWeaponStrongList), typeof(ResCardWakeUpList), typeof(ResCardStarUpList), typeof(ResBuffList), typeof(ResSkillList),
        typeof(ResSkillDisplayList), typeof(ResMonsterList), typeof(ResRandomNameRuleList), typeof(ResGuideStepConditionList),
        typeof(ResGuideStepList), typeof(ResGuideList), typeof(ResPlotBubbleList), typeof(ResEquipSuitBuffList), typeof(ResSceneCollectionList),
    ];

    private static readonly Type[] s_all =
    [
        typeof(ResConstantList), typeof(ResLevelRewardList), typeof(ResMonsterList), typeof(ResMonsterModelList), typeof(ResSkillList),
        typeof(ResSkillDisplayList), typeof(ResDamageList), typeof(ResItemsList), typeof(ResComBoList), typeof(ResTaskList),
        typeof(ResGuideStepConditionList), typeof(ResPlotList), typeof(ResCardStateList), typeof(ResCardStarUpList), typeof(ResCardSkillList),
        typeof(ResWeaponList), typeof(ResPlayerSkillLevelUpList), typeof(ResSkillPointAwardList), typeof(ResBattleSoundList),
        typeof(ResWeaponAnimList), typeof(ResWeaponStrongList), typeof(ResMapList), typeof(ResVIPList), typeof(ResCharacterCreateList),
        typeof(ResBannedChatWordsList), typeof(ResRTMonsterList), typeof(ResBuffList), typeof(ResFuWenShuXingList), typeof(ResTeamCreateList),
        typeof(ResAvatarList), typeof(ResRoleList), typeof(ResEquipSuitBuffList), typeof(ResSceneMapList), typeof(ResEquipAwakeList),
        typeof(ResMountList), typeof(ResTextList), typeof(ResLevelCorrectList), typeof(ResCampaignList), typeof(ResTaskChapterList),
        typeof(ResSinglePlotList), typeof(ResRTmonsterGroupList), typeof(ResCombatGradeList), typeof(ResSceneTranList), typeof(ResOnlineMapList),
        typeof(ResUICommonBackList), typeof(ResGuideStepList), typeof(ResClimbeTowerList), typeof(ResChengHaoList), typeof(ResCurrencyguideList),
        typeof(ResDiamondList), typeof(ResNPCList), typeof(ResAvatarUpgradeList), typeof(ResBuytimesList), typeof(ResSystemInformationList),
        typeof(ResPetList), typeof(ResPetModelList), typeof(ResPetSkillList), typeof(ResActiveRewardList), typeof(ResQualitySetConfigList),
        typeof(ResReviveList),
    ];

    /// <summary>How many tables the start could not read.</summary>
    public int DamagedTables { get; private set; }

    public void FirstPreLoad()
    {
        // The count is reset only here, so failures in LoadAllTable add to those of this pass.
        // Calling this after LoadAllTable would wipe them out.
        DamagedTables = 0;
        Read(s_first);
    }

    public void LoadAllTable()
    {
        Read(s_all);
        // Set after the loop, so a thread that sees it raised by this line comes after the whole
        // pass. Damaged tables do not hold it back, as Read catches their exceptions; another kind
        // of exception would leave it as it was.
        m_preloadTable = true;
    }

    /// <summary>A damaged table is logged and left out; the others are read all the same.</summary>
    private void Read(Type[] types)
    {
        foreach (var type in types)
        {
            try
            {
                // The result is not needed, as GetTable stores the table itself. A table without a
                // file gives null and is not counted as damaged. The lock is taken anew for each
                // table, so other threads can get theirs in between.
                GetTable(type);
            }
            catch (WireException fault)
            {
                // A damaged update alone does not lead here, because Load logs it and falls back
                // to the shipped file.
                Log.Exception(fault, $"reading {type.Name}");
                DamagedTables++;
            }
        }
    }
}
