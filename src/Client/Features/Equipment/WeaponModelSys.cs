namespace Client;

/// <summary>How other players' weapons look.</summary>
public static class WeaponModelSys
{
    private const int Sections = 5, GemLevels = 9, FirstHalo = 200;

    /// <summary>Which of its five looks a weapon has, by the steps in its own row.</summary>
    public static int getCurWeaponStarSection(int star, int weaponId)
    {
        var steps = EquipSys.GetEquipConfig(weaponId)?.weaponstar ?? [];
        return Enumerable.Range(1, Sections - 1).FirstOrDefault(i => steps.ElementAtOrDefault(i - 1) <= star && star < steps.ElementAtOrDefault(i), Sections);
    }

    public static int getCurWeaponStar(List<Equip> equips, int weaponId) => equips.Find(equip => equip.id == weaponId)?.star ?? 0;

    /// <summary>The halo of the highest level of which there are enough gems; empty for none.</summary>
    public static string getHaloEffect(List<fuwenPosInfo>? gems)
    {
        for (var level = GemLevels; level > 0 && gems is { Count: > 0 }; level--)
        {
            if (getHaloLevelfromResWaiguan(level, gems.Count(gem => getGemlevelFromGemID(gem.fuwen_id) >= level)) is not -1 and var halo)
            {
                return getGemFxName(halo);
            }
        }
        return "";
    }

    public static int getHaloLevelfromResWaiguan(int gemLevel, int gemCount) =>
        TableLoader.Instance.Find<ResWaiguan>(FirstHalo + gemLevel) is { } row && gemCount >= row.para1 ? row.para2 : -1;

    public static string getGemFxName(int haloLevel) => TableLoader.Instance.Find<ResWaiguan>(FirstHalo + haloLevel)?.effect ?? "";

    public static int getGemlevelFromGemID(int gemId) => EquipSys.GetEquipConfig(gemId)?.gemlevel ?? -1;
}
