namespace Server;

/// <summary>Tells of the holy weapons and wings that a hero collects. Nobody has begun yet.</summary>
internal sealed class HolyGroups(World world) : Feature
{
    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void Tell(Role role, SCPackageBody answer)
    {
        answer.holyWeaponInfoReq = new() { equip_type = role.Get<Hero>().Character };
        answer.holyWeaponInfoReq.items.AddRange(world.Tables.All<ResShenbing>().Select(row => new HolyWeaponInfoItem { id = row.ID, type = row.type }));
    }
}
