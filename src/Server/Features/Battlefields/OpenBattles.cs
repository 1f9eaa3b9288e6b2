namespace Server;

/// <summary>The battle for Jing Province that is open to everybody.</summary>
internal sealed class OpenBattles : Feature
{
    [Answers(CS_CMD.CS_LOGIC_CMD_JINGZHOU_INFO)]
    private static Answer Tell(Role role) => new SCPackageBody { jingZhouInfo = new() };
}
