namespace Server;

/// <summary>Clients tell of every pause and of its end, also on arriving in a town. No clock here depends on it.</summary>
internal sealed class Pauses : Feature
{
    [Answers(CS_CMD.CS_LOGIC_CMD_PWORLD_PAUSE)]
    private static Answer Pause(Session session, CSPackageBody request) => new SCPackageBody();
}
