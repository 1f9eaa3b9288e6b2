namespace Server;

/// <summary>Lets heroes into the levels that they play alone. It pays nothing yet.</summary>
internal sealed class Dungeons : Feature
{
    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_START)]
    private Answer Start(Role role, CSPworldStartReq request) => new SCPackageBody { pworldStartRsp = new() };

    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_QUIT)]
    private Answer Quit(Role role, CSPworldQuitReq request) => new SCPackageBody();
}
