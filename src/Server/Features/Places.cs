namespace Server;

/// <summary>Tells where the area service of a place is.</summary>
internal sealed class Places(World world) : Feature
{
    [Answers(CS_CMD.CS_LOGIC_CMD_AREA_ADDR)]
    private Answer GetAddress(Role role, CSPackageBody request) =>
        new SCPackageBody { areaAddr = new() { ip = "127.0.0.1", port = world.AreaPort } };
}
