namespace Client;

/// <summary>The hero's artifact, and how it is refined.</summary>
public static partial class WrapSys
{
    private static ShenqiControlSys Artifacts => ShenqiControlSys.Instance;

    public static SCWarArtifactClientInfoRsp? ShenqiControlSys_GetHeroFabaoData() => Artifacts.GetHeroFabaoData();

    public static bool ShenqiSys_IsShieldFabaoRefine() => Artifacts.m_is_shield_fabao_refine;

    public static bool ShenqiSys_IsOpenFabaoRefine() => Artifacts.m_is_open_fabao_refine;

    public static void ShenqiSys_RefreshFabaoRefineRedPoint() => Artifacts.RefreshFabaoRefineRedPoint();

    public static Fabao? GetMyFabao() => Artifacts.m_fabao;

    public static int GetFabaoMinRefineLevel() => Fabao.MIN_REFINE_LEVEL;

    public static int GetFabaoMaxRefineLevel() => Fabao.MAX_REFINE_LEVEL;

    public static int GetFabaoMinRefineLayer() => Fabao.MIN_REFINE_LAYER;

    public static int GetFabaoMaxRefineLayer() => Fabao.MAX_REFINE_LAYER;

    public static void ShenqiSys_SendFabaoRefine(LuaTable table_item) => Artifacts.SendFabaoRefine(
        [.. Enumerable.Range(1, table_item.ToList().Count).Select(i => table_item[i]).OfType<LuaTable>()
            .Select(line => new CSItem(Whole(line["id"]), Whole(line["num"])))]);

    public static void ShenqiSys_SendFabaoAdvance() => Artifacts.SendFabaoAdvance();

    public static List<Item> ShenqiSys_GetFabaoRefineMaterial() => Artifacts.m_list_bag_fabao_refine_material;

    private static int Whole(object? number) => Convert.ToInt32(number, CultureInfo.InvariantCulture);
}
