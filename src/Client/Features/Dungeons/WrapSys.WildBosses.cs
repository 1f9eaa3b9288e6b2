namespace Client;

/// <summary>When wild bosses come and go.</summary>
public static partial class WrapSys
{
    /// <summary>When each wild boss comes, and when it is over.</summary>
    public static List<int> WildBossSys_GetBornDeadSecList(int[] bornIDs) => [.. bornIDs.SelectMany(WildBossSys_GetBornDeadSec)];

    public static List<int> WildBossSys_GetBornDeadSec(int bornID) => TableLoader.Instance.Find<ResWildBossBorn>(bornID) is { } born
        ? [born.bornTime, born.bornTime + born.life] : throw new LuaException($"no birth of a wild boss is called {bornID}");

    /// <summary>Asks whether a wild boss is alive.</summary>
    public static void WildBossSys_RequestBossState(int monsterId, Action<SCReqWildBossAlive>? func) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_REQ_WILD_BOSS_ALIVE,
        new() { reqWildBossAlive = new() { boss_id = monsterId } },
        answer =>
        {
            if (answer.body?.reqWildBossAlive is { } state)
            {
                func?.Invoke(state);
            }
            else
            {
                Log.Error("WildBoss state invalid info reponse!!");
            }
        },
        false, CNetSys.LogRefusal("WildBoss state get info Error!!"));
}
