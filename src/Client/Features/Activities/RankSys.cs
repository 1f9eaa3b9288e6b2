namespace Client;

/// <summary>The lists of the best.</summary>
[Pending]
public sealed partial class RankSys
{
    /// <summary>The stars of another player's weapon.</summary>
    public static int getCurWeaponStar<T>(List<T> equips, int weaponId) => 0;

    public static string getHaloEffect(List<fuwenPosInfo>? fuwenInfo) => WeaponModelSys.getHaloEffect(fuwenInfo);
}
