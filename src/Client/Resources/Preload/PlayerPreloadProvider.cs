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
        Keep(ActorWeaponControllerComponent.GetAnimatorPathForPreload(weapons.MainWeapon, 1, false)
            ?? ActorWeaponControllerComponent.GetAnimatorPathForPreload(weapons.MainWeapon, 1, true), c);
        CollectWeapon(sceneActor, weapons.MainWeapon, weapons.MainWeaponStar, c);
        CollectWeapon(sceneActor, weapons.SecWeapon, weapons.SecondaryWeaponStar, c);
        if (sceneActor == GameActorManager.ThisInstance.GetHero())
        {
            CollectWeapon(sceneActor, null, -1, c);
        }
    }

    public void CollectWeaponPrefab(string weaponName, PreloadResourceCollector collector)
    {
        if (weaponName.Length > 0)
        {
            var path = $"{ResourcePathConst.WEAPON_ROOT_PATH}{weaponName}.prefab";
            var variant = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, path, true, true);
            Keep(ResourceManager.Instance.ContaintsResources(variant) ? variant : path, collector);
        }
    }

    /// <summary>The effects of the skills that come with a series of weapons.</summary>
    [Pending]
    public void CollectBySkillList(List<PSkillSys.PSkillTree> skillTree, int weaponSet, Sex sex, PreloadResourceCollector c, bool needPeerless) { }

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
