/*
 * Registers a fixed set of templates and pictures with the preload collector: one list to load and
 * keep, another to prepare as ready-made instances with a count for each. Collect checks each path
 * with the ResourceManager before it passes it on, so an entry that is absent from the installed
 * resources is left out. Neither list depends on the context, so the map and the device make no
 * difference here.
 */
using static Client.PreloadCollector;

namespace Client;

/// <summary>What every scene uses.</summary>
public sealed class CommonResourcePreloadProvider : PreloadProvider
{
    private const string Atlases = ResourcePathConst.RESOURCE_ROOT_PATH + "TarvoUI/Altas/";
    private const string FightItems = ResourcePathConst.RESOURCE_ROOT_PATH + "TarvoUI/Item/FightItem/";

    /// <summary>
    /// Paths to load once and keep. The inner query turns each atlas name into a path, so "gem"
    /// becomes Release/gem.prefab below the atlas folder.
    /// </summary>
    private static readonly string[] m_commonResArray =
    [
        ResourcePathConst.MAPEDIT_POINT_PATH + "arrow1.prefab",
        ResourcePathConst.MAPEDIT_POINT_PATH + "arrow2.prefab",
        ResourcePathConst.SKILL_ITEM_PATH + "fx_jinengdianji_ui.prefab",
        ResourcePathConst.SKILL_ITEM_PATH + "fx_gongjifankui.prefab",
        ResourcePathConst.UI_ITEMS_PATH + "uiPlayerPrefab.prefab",
        FightItems + "DamageLabel.prefab",
        FightItems + "PlayerDamageLabel_pvp.prefab",
        Atlases + "textureList.prefab",
        ResourcePathConst.TEXTURE_PATH + "Icons/icon_common_default.png",
        .. from name in (string[])["activity", "activity1", "bg", "bg2", "bg3", "bg4", "chat", "cloth", "common", "fight", "font", "gem", "head", "item",
            "item1", "skill", "UI_faces"]
           select $"{Atlases}Release/{name}.prefab",
        ResourcePathConst.RESOURCE_ROOT_PATH + "Glyphwork/SuperTextDataPrefab.prefab",
        ResourcePathConst.RESOURCE_ROOT_PATH + "Glyphwork/TextMeshDataPrefab.prefab",
        FightItems + "superText_name.prefab",
        FightItems + "PetDamageLabel.prefab",
    ];

    /// <summary>
    /// Count is the number of instances to prepare. The lists are independent: the warning shapes
    /// and the hit effect stand only here, while the four label templates stand in both, so a
    /// renamed template may need a change in two places.
    /// </summary>
    private static readonly (string Path, int Count)[] s_prepared =
    [
        (FightItems + "superText_name.prefab", 60),
        (ResourcePathConst.MAPEDIT_POINT_PATH + "Warning_Rectangle.prefab", 1),
        (ResourcePathConst.MAPEDIT_POINT_PATH + "Warning_Circle.prefab", 1),
        (ResourcePathConst.SKILL_ITEM_PATH + "hit_effect_1.prefab", 20),
        (FightItems + "DamageLabel.prefab", 20),
        (FightItems + "PlayerDamageLabel_pvp.prefab", 20),
        (FightItems + "PetDamageLabel.prefab", 8),
    ];

    public override bool CheckNeedLoadWhenGameStart() => true;

    /// <summary>Editions without some of these features ship without their templates.</summary>
    public override void Collect(PreloadResourceCollector c, PreloadContext ctx)
    {
        foreach (var path in m_commonResArray.Where(ResourceManager.Instance.ContaintsResources))
        {
            // Permanent for each path, whatever the platform, unlike the table rows in
            // ConfiguredPreloadProvider.
            c.Collect2PreLoad(path, CacheType.Permanent, false);
        }
        foreach (var (path, count) in s_prepared)
        {
            // Checked separately, since being in this list does not imply being in the first one.
            if (ResourceManager.Instance.ContaintsResources(path))
            {
                c.Collect2PreWarm(path, count, PreWarmType.Other, false);
            }
        }
    }
}
