/*
 * Reads the loaded map and sets up the camera, the hero and the creatures of a state.
 * InitReqMapItem sorts the items by kind and must run first, because the camera, the hero and the
 * scenery methods look items up through ItemsOf. InitNewMonster reads the raw list instead,
 * filters it by pass and batch, and lets the current fight type decide how level, health and
 * attack are worked out. The finished data then goes to the creation methods, which make the
 * actors.
 */
using tools.MapData;

namespace Client;

/// <summary>What the items of a level's map file become: camera, hero, and the creatures of each state.</summary>
public partial class GameStateTool
{
    /// <summary>
    /// Keys for ConstantsData, not the values themselves.
    /// </summary>
    private const int TowerSlopeConstant = 915700, TowerLeastConstant = 915701;
    /// <summary>
    /// Breakable is compared with m_type, the other two with m_aiType.
    /// </summary>
    private const int Breakable = 1, Saboteur = 10, GuildDoor = 13;

    private readonly Dictionary<PointType, List<ReqMapItem>> m_reqMapItemDic = [];

    /// <summary>The monster that stands in the place of one of the map's on the current floor of the tower.</summary>
    public static int OnThisFloor(int id) => WrapSys.ClimbeTowerSys_mID_dic?.GetValueOrDefault(id, id) ?? id;

    public void InitReqMapItem()
    {
        // Drops the items of the previous map; with no map loaded the dictionary stays empty.
        m_reqMapItemDic.Clear();
        foreach (var alike in (LoadingState.m_reqmap?.m_mapItemList ?? []).GroupBy(item => (PointType)item.m_pointType))
        {
            m_reqMapItemDic[alike.Key] = [.. alike];
        }
    }

    public ReqMapItem? GetFirstMapItemOfType(PointType type) => ItemsOf(type).FirstOrDefault();

    public void Clear() { }

    public void InitCamera()
    {
        Scenes.Find("MainCameraGB")?.GetOrAdd<FollowCamera>().Init();
        // The camera item only tells that the map sets a view. The values come from the map file
        // itself, with the roll around Z set to 0.
        if (GetFirstMapItemOfType(PointType.PT_Camera) != null && LoadingState.m_reqmap is { } file)
        {
            FollowCamera.m_OriginPosition = file.m_CameraPosition.GetVector3();
            FollowCamera.m_OriginEulerAngles = file.m_CameraEulerAngles.GetVector3() with { Z = 0 };
        }
    }

    public void InitNewPlayer()
    {
        // A map without a start point creates no hero.
        if (GetFirstMapItemOfType(PointType.PT_Player) is not { } start)
        {
            return;
        }
        var (account, actors) = (CAccMgr.Instance, GameActorManager.ThisInstance);
        // Data of a hero who already exists is kept; only without one is new data made at the
        // prologue level.
        var data = actors.GetHero()?.attributeComponent.creatureData
            ?? new PlayerData(account.Name, (int)ConstantsData.GetValue(EnumConstants.EC_PrologueLevel), true);
        var hero = actors.CreatePlayer(new()
        {
            m_SerialID = account.RID,
            m_PrefabID = (uint)FashionSys.OnHero(FashionSys.Instance.curWearFashionID),
            m_IsHero = true,
            m_Position = start.m_position.GetVector3(),
            m_Rotation = start.m_rotation.GetVector3(),
            m_name = account.Name,
            m_SyncLoading = true,
            m_playerData = data,
        });
        // Nobody dies in the prologue.
        hero?.attributeComponent.MinHP = account.isRealUserInfo ? 0 : (int)(data.m_maxHP / 10);
    }

    /// <summary>Creates the monsters, allies and traps of a state.</summary>
    public void InitNewMonster(int pass, int batch)
    {
        var fight = CFightInfoSys.Instance.getFightType();
        foreach (var item in LoadingState.m_reqmap?.m_mapItemList ?? [])
        {
            var type = (PointType)item.m_pointType;
            // Pass and batch together name the state, and both must match exactly.
            if (item.m_pass != pass || item.m_batch != batch || type is not (PointType.PT_Monster or PointType.PT_NPC or PointType.PT_Trap))
            {
                continue;
            }
            var data = fight switch
            {
                FightType.TYPE_Fuben => InDungeon(item),
                FightType.TYPE_Tower => InTower(item),
                FightType.TYPE_GuoGuan => AtGate(item),
                FightType.TYPE_Mystery => InMystery(item),
                _ => new(item.m_id, item.m_level, item),
            };
            // Skips an item whose fight has no current row, which gives null, and the two AI types
            // that are not created here.
            if (data is not { m_aiType: not (Saboteur or GuildDoor) })
            {
                continue;
            }
            // Breakable is tested first, so a breakable NPC lands in the black camp and not the
            // green one.
            var camp = data.m_type == Breakable ? CampType.BlackCamp : type == PointType.PT_NPC ? CampType.GreenCamp : CampType.RedCamp;
            // Must come before creation, which takes the actor's scale from the data. Only x of
            // the item's scale is used, and a missing scale counts as 1.
            data.m_modelScale *= item.m_scale?.x ?? 1;
            _ = fight == FightType.TYPE_Tower
                ? InitNewTowerMonsterCommom(data, item, false, 0, camp, null, false)
                : InitNewMonsterCommom(data, item, false, 0, camp, null, false, false);
        }
    }

    private static MonsterData InDungeon(ReqMapItem item)
    {
        // The level of the current dungeon wins over the item's own, which serves when there is
        // none.
        MonsterData data = new(item.m_id, CFuBenSys.Instance.getCurrentFightLevelData()?.m_monsterLevel ?? item.m_level, item,
            CFuBenSys.Instance.getSelectDiffcult());
        // The key is monster level minus hero level: 35 against 30 reads row 5. Without a row for
        // the difference the data stays unscaled.
        return TableLoader.Instance.Find<ResLevelCorrect>(data.m_level - CAccMgr.Instance.Level) is { } row
            ? Scaled(data, Raised(row.monsterHpAdd), Raised(row.monsterAtkAdd)) : data;
    }

    /// <summary>A hero who is stronger than the floor asks meets monsters with less health, and the other way round.</summary>
    private static MonsterData? InTower(ReqMapItem item)
    {
        if (TableLoader.Instance.Find<ResClimbeTower>(WrapSys.ClimbeTowerSys_curSelectTowerID) is not { } floor)
        {
            return null;
        }
        // Equal strength gives 0, a floor of 9000 against a hero of 1000 gives 8, and a hero
        // stronger than the floor gives a negative number. Max keeps the divisor from being 0.
        var lack = ((float)floor.CP / Math.Max(1, CombatSys.Instance.GetNetCombatValue())) - 1;
        // The cube root softens large gaps and keeps the sign: 8 becomes 2, so the factor is twice
        // the slope plus 1. The least constant is its lower bound.
        var factor = MathF.Max((ConstantsData.GetValue(TowerSlopeConstant) * MathF.Cbrt(lack)) + 1, ConstantsData.GetValue(TowerLeastConstant));
        // The comparison of strength changes health only; attack follows the floor's factor alone.
        var data = Scaled(new(OnThisFloor(item.m_id), floor.monsterLevel, item, floor.levelDifficulty), factor * floor.monsterFactor, floor.monsterFactor);
        SingleClimbeTowerMap.Instance.SetLayerAndBossHP(floor.ID, data.m_maxHP, data.m_currentHP);
        return data;
    }

    private static MonsterData? AtGate(ReqMapItem item)
    {
        if (GuoGuanMap.Instance.CurGuoGuanInfo is not { } gate)
        {
            return null;
        }
        // A Lua system may correct the level; without it or its answer the table's level is used.
        var level = LuaRootSys.Instance.GetLuaSystem("GuoGuanSys")?.GetLuaDoubleData("GetCorrectedMonsterLevel", gate.monsterLevel) ?? gate.monsterLevel;
        // These corrections are whole factors in thousandths: 1000 changes nothing and 1500 means
        // 1.5 times. Raised, by contrast, adds to 1.
        return Scaled(new(item.m_id, (int)level, item, gate.levelDifficulty), gate.bloodCorrect / 1000.0, gate.attackCorrect / 1000.0);
    }

    private static MonsterData? InMystery(ReqMapItem item)
    {
        if (MysteryMap.Instance.CurMystery is not { } row)
        {
            return null;
        }
        var data = Scaled(new(item.m_id, row.monsterlevel, row.diffculty, 1, 1, false), Raised(row.monster_hp_coef), Raised(row.monster_atk_coef));
        data.m_hit *= (float)Raised(row.monster_hit_coef);
        data.m_armor *= (float)Raised(row.monster_armor_coef);
        data.m_resistance *= (float)Raised(row.monster_res_coef);
        foreach (var buff in MysteryMap.Instance.EnemyBuffList.Values.OfType<Dictionary<string, object>>())
        {
            var spared = (buff.GetValueOrDefault("exclude") as Dictionary<string, object>)?.Values.Select(Convert.ToInt32) ?? [];
            // A negative type gets none of these buffs, and a buff passes over the types in its
            // exclude list.
            if (data.m_mysteryMonsterType >= 0 && !spared.Contains(data.m_mysteryMonsterType))
            {
                // The list that it has belongs to the table.
                data.m_birthBuffId = [.. data.m_birthBuffId, Convert.ToInt32(buff.GetValueOrDefault("Id"))];
            }
        }
        return data;
    }

    /// <summary>
    /// Turns an increase in thousandths into a factor: 200 gives 1.2, 0 gives 1 and -300 gives 0.7.
    /// </summary>
    private static double Raised(int thousandths) => 1 + (thousandths / 1000.0);

    /// <summary>
    /// Changes the given data and returns that same object. Health is cut to a whole number, and
    /// the monster starts with all of it.
    /// </summary>
    private static MonsterData Scaled(MonsterData data, double health, double attack)
    {
        data.m_maxHP = (long)(data.m_maxHP * health);
        data.m_currentHP = data.m_maxHP;
        data.m_physicalAttack *= (float)attack;
        return data;
    }

    /// <summary>
    /// A kind the map lacks gives an empty list, so callers can loop without a null check.
    /// </summary>
    private List<ReqMapItem> ItemsOf(PointType type) => m_reqMapItemDic.GetValueOrDefault(type) ?? [];
}
