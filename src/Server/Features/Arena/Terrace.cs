using System.Numerics;
using tarvo_resource;

namespace Server;

/// <summary>The map on which players of all servers would meet a boss. None comes here; one can look round and leave.</summary>
internal sealed class Terrace(World world) : Feature
{
    private const int Map = 436702;

    [Answers(CS_CMD.CS_AREA_CMD_ACROSS_BOSS_ENTER)]
    private SCPackageBody Enter(Role role, CSAreaEnter wish) => world.Get<Places>().Enter(role, wish);

    /// <summary>The next map that he enters takes him away.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_QUIT)]
    private static Answer Quit(Role role) => Answer.Done;

    [Gm("terrace", "sends the hero to the last terrace, where the boss of all servers would stand")]
    private void Send(Role role)
    {
        var room = world.Get<Places>().OpenInstance(role.Zone, Map);
        var gate = world.Tables.Find<Restran>(room.Map.sceneTranID[0]).OrRefuse();
        world.Get<Places>().Send(role, room, new(new Vector3(gate.posX, gate.posY, gate.posZ), gate.rotY));
    }
}
