/*
 * Gathers the prefabs that a map's monsters and their skills need. Collect walks the map's points,
 * picks those of five types and hands each id to CollectMonster, which takes the model and then
 * follows the monster's skills through GetSkillList. Paths go through Take, which settles the
 * quality variant and drops what does not exist. SetReqMap has to come before Collect, which reads
 * the map kept there. In the tower, InTower swaps ids and remembers its choices in a dictionary on
 * WrapSys that Collect starts afresh.
 */
using tools.MapData;
using static Client.PreloadCollector;

namespace Client;

/// <summary>The monsters of a map and the effects of their skills.</summary>
public sealed class MapMonsterPreloadProvider : PreloadProvider
{
    private const int BossQuality = 5;
    private const int ReadyMonsters = 8;
    private const int ReadyEffects = 10;

    private ReqMap? m_reqMap;

    /// <summary>The map to be entered; none for maps whose monsters come from the server.</summary>
    public void SetReqMap(ReqMap? m) => m_reqMap = m;

    public override void Collect(PreloadResourceCollector c, PreloadContext ctx)
    {
        if (m_reqMap == null)
        {
            return;
        }
        // Choices made for another floor must not carry over, since InTower trusts whatever the
        // dictionary holds and relies on it not being null.
        WrapSys.ClimbeTowerSys_mID_dic = [];
        foreach (var item in m_reqMap.m_mapItemList)
        {
            var type = (PointType)item.m_pointType;
            if (type is PointType.PT_Monster or PointType.PT_Broken or PointType.PT_NPC or PointType.PT_Trap or PointType.PT_PlayerCutScene)
            {
                // Only points of type PT_Monster are swapped in the tower; the other four types
                // keep the map's id.
                CollectMonster(type == PointType.PT_Monster ? InTower(item.m_id) : item.m_id, c);
            }
        }
    }

    public void CollectMonster(int monsterID, PreloadResourceCollector c)
    {
        if (TableLoader.Instance.Find<ResMonster>(monsterID) is not { } monster)
        {
            Log.Error(monsterID + "not found in ResMonsterList");
            return;
        }
        // Quality 4 gets eight prepared instances, quality 5 or above gets one.
        Take(ResourcePathConst.ENEMY_MONSTER_PATH + monster.modelPath, QualityType.PlayerQuality, monster.quality < BossQuality ? ReadyMonsters : 1,
            PreWarmType.ActorModel, c);
        monster.skill.ForEach(skill => GetSkillList(skill, c));
    }

    /// <summary>What a skill shows, and what it shows on those whom it hits.</summary>
    public void GetSkillList(int skillId, PreloadResourceCollector c)
    {
        if (TableLoader.Instance.Find<ResSkillDisplay>(skillId) is not { } display)
        {
            return;
        }
        // A hit whose damage row is missing yields an empty name, which the length check drops.
        foreach (var name in display.Effect.Select(effect => effect.Type)
            .Concat(display.Attack.Select(attack => TableLoader.Instance.Find<ResDamage>(attack.ID)?.Effect ?? "")))
        {
            if (name.Length > 0)
            {
                Take(ResourcePathConst.SKILL_ITEM_PATH + name, QualityType.ParticleQuality, ReadyEffects, PreWarmType.Other, c);
            }
        }
    }

    private static void Take(string path, QualityType quality, int ready, PreWarmType pool, PreloadResourceCollector c)
    {
        path = QualitySys.Instance.ModifyResourcePathByQualitySet(quality, path + ".prefab", true, true);
        if (ResourceManager.Instance.ContaintsResources(path))
        {
            c.Collect2PreLoad(path, CacheType.Normal, false);
            c.Collect2PreWarm(path, ready, pool, true);
        }
    }

    /// <summary>In the tower, each floor puts monsters of its own in the place of those on the map.</summary>
    private static int InTower(int id)
    {
        if (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_SingleClimbeTower)
        {
            return id;
        }
        if (!WrapSys.ClimbeTowerSys_mID_dic!.TryGetValue(id, out var substitute))
        {
            var floor = WrapSys.ClimbeTowerSys_curSelectTowerID;
            var monsters = TableLoader.Instance.Find<ResClimbeTower>(floor)?.monster;
            // Floors count from 1 and the list from 0, so floor 3 takes the boss id at index 2. A
            // short list, a missing row or another quality gives 0 rather than an exception.
            substitute = TableLoader.Instance.Find<ResMonster>(id)?.quality switch
            {
                BossQuality => WrapSys.ClimbeTowerSys_bossID_list?.ElementAtOrDefault(floor - 1) ?? 0,
                3 => monsters?.ElementAtOrDefault(0)?.id ?? 0,
                1 => monsters?.ElementAtOrDefault(1)?.id ?? 0,
                _ => 0,
            };
            // A floor that says nothing leaves the monster as it is.
            WrapSys.ClimbeTowerSys_mID_dic.Add(id, substitute = substitute == 0 ? id : substitute);
        }
        return substitute;
    }
}
