/*
 * Gathers what the hero shows: avatar, mount animation, weapon animator, weapon models and skill
 * effects. Collect passes the hero to CollectSceneActorResource, which goes through both weapons
 * with CollectWeapon; that one asks for the models and, when the weapon has table data, for the
 * effects of its set through CollectBySkillList. InitFXLs turns one button into effect names.
 * Paths handed to Keep are marked permanent, so clearing the cache spares them.
 */
using static Client.PreloadCollector;

namespace Client;

/// <summary>The hero's figure, weapons and the effects of his skills.</summary>
public sealed class PlayerPreloadProvider : PreloadProvider
{
    public override void Collect(PreloadResourceCollector c, PreloadContext ctx)
    {
        if (GameActorManager.ThisInstance.GetHero() is { } hero)
        {
            CollectSceneActorResource(hero, c);
        }
    }

    public void CollectSceneActorResource(SceneActor sceneActor, PreloadResourceCollector c)
    {
        Keep(sceneActor.attributeComponent.GetAvatarPath(), c);
        Keep(sceneActor.GetActorComponent<ActorMountComponent>()?.GetMountAnimContrlPath(), c);
        if (sceneActor.GetActorComponent<ActorWeaponControllerComponent>() is not { } weapons)
        {
            return;
        }
        // The second lookup runs when the first gives null; if both do, Keep drops it.
        Keep(ActorWeaponControllerComponent.GetAnimatorPathForPreload(weapons.MainWeapon, 1, false)
            ?? ActorWeaponControllerComponent.GetAnimatorPathForPreload(weapons.MainWeapon, 1, true), c);
        CollectWeapon(sceneActor, weapons.MainWeapon, weapons.MainWeaponStar, c);
        CollectWeapon(sceneActor, weapons.SecWeapon, weapons.SecondaryWeaponStar, c);
        if (sceneActor == GameActorManager.ThisInstance.GetHero())
        {
            // With no weapon there is no table data, so this adds model names from ParseWeaponData
            // and no skill effects.
            CollectWeapon(sceneActor, null, -1, c);
        }
    }

    public void CollectWeaponPrefab(string weaponName, PreloadResourceCollector collector)
    {
        if (weaponName.Length > 0)
        {
            var path = $"{ResourcePathConst.WEAPON_ROOT_PATH}{weaponName}.prefab";
            var variant = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true);
            // The plain path is the fallback and is taken without a check that it exists.
            Keep(ResourceManager.Instance.ContaintsResources(variant) ? variant : path, collector);
        }
    }

    /// <summary>The effects of the skills that come with a series of weapons.</summary>
    public void CollectBySkillList(List<PSkillSys.PSkillTree>? skillTree, int weaponSet, Sex sex, PreloadResourceCollector c, bool needPeerless)
    {
        const int HighQuality = 2;
        if (weaponSet == 0)
        {
            return;
        }
        var book = PSkillSys.Instance;
        List<string> names = [PSkillSys.GetSkillWeaponSeries(weaponSet)?.prefab ?? ""];
        foreach (var key in "123456789X".Select(char.ToString).Where(key => needPeerless || key != SkillKey.Peerless))
        {
            // Button 8 is looked up under series 0 whatever the weapon, and its effects are
            // searched there as well.
            var series = key == "8" ? 0 : weaponSet;
            // A skill in either list is enough to let the button in, yet the effects are read from
            // the book's own list.
            if ((book.GetSkillByWeaponAndBtnKey(skillTree, series, key) ?? book.GetSkillByWeaponAndBtnKey(book.m_weaponList, series, key)) != null)
            {
                InitFXLs(names, series, key, book.m_weaponList);
            }
        }
        // Buttons and steps can share an effect; Distinct leaves each name once per call.
        foreach (var path in names.Where(name => name.Length > 0).Distinct().Select(name => $"{ResourcePathConst.SKILL_ITEM_PATH}{name}.prefab"))
        {
            // At level 2 the plain effect is prepared beside its variant, if it exists.
            if (QualitySys.Instance.GetQualityLevelByType(QualityType.ParticleQuality) == HighQuality && ResourceManager.Instance.ContaintsResources(path))
            {
                c.Collect2PreLoad(path, CacheType.Normal, false);
                c.Collect2PreWarm(path, 1, PreWarmType.Other, false);
            }
            var variant = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.ParticleQuality, path, true, true);
            Keep(variant, c);
            c.Collect2PreWarm(variant, 1, PreWarmType.Other, false);
        }
    }

    /// <summary>Adds the effects of a button's chain, and of the assault that the plain attack opens with from afar.</summary>
    private static void InitFXLs(List<string> ls, int weaponKey, string key, List<PSkillSys.PSkillTree> skillList)
    {
        const float Afar = 5;
        // The walk ends at the first step without a follower, so a chain must not loop back.
        for (var step = Root(0); step != null; step = step.m_nextAttack)
        {
            Add(step);
        }
        // Only the opening step at distance 5 is added here, not the steps after it; for other
        // buttons Add gets null and adds nothing.
        Add(key == SkillKey.NormalAttack ? Root(Afar) : null);

        CCombo? Root(float distance) => CComboMgr.GetComboByWeaponAndKey(skillList, weaponKey, key, distance, CComboMgr.Self, false);

        void Add(CCombo? step) => ls.AddRange(step?.m_skill?.m_cfx.Select(fx => fx.m_fxName) ?? []);
    }

    private static void Keep(string? path, PreloadResourceCollector c)
    {
        if (!string.IsNullOrEmpty(path))
        {
            c.Collect2PreLoad(path, CacheType.Permanent, false);
        }
    }

    private void CollectWeapon(SceneActor actor, EquipData? weapon, int star, PreloadResourceCollector c)
    {
        var models = ActorWeaponControllerComponent.ParseWeaponData(actor, weapon, EquipSys.Instance.getCurWeaponStarSection(star));
        CollectWeaponPrefab(models.leftName, c);
        CollectWeaponPrefab(models.rightName, c);
        if (weapon?.m_tableData is { } item)
        {
            CollectBySkillList(actor.attributeComponent.creatureData.m_skill_tree_list, item.set, actor.attributeComponent.sex, c, true);
        }
    }
}
