namespace Server;

/// <summary>A role's legend weapons, and the skills that they have taught it.</summary>
[Stored("legend-weapons")]
public sealed class Legends
{
    public List<tarvo.LegendWeapon> Weapons = [];
    public List<int> Skills = [];

    public tarvo.LegendWeapon? Find(int id) => Weapons.Find(weapon => weapon.id == id);

    public tarvo.LegendWeapon Require(int id) => Find(id).OrRefuse(CS_ERRNO.ERRNO_LEGEND_WEAPON_NOT_ACTIVED);

    public int Count(int grade) => Weapons.Count(weapon => weapon.grade >= grade);
}
