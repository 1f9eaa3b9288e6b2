namespace Client;

/// <summary>"jz apply" signs up for the battle of Jing; "jz kill 1 4" shows how the first of its ranking fells the fourth.</summary>
public sealed class JingZhouGMHandler : IClientGMHandler
{
    public string GetCmd() => "jz";

    public GMCmdResult HandleGMCommand(string[]? parameters)
    {
        switch (parameters)
        {
            case ["apply"]:
                JingZhouBattleSys.Instance.RequestApply(JingZhouBattleType.NormalJingZhou, null);
                return new("Done");
            case ["kill", var killer, var victim] when int.TryParse(killer, out var first) && int.TryParse(victim, out var second):
                EventSys.Instance.AddEventNow(Event.JingZhouBattle_GM_SimulateKill, first, second);
                return new("Done");
            default:
                return new("jz apply, or jz kill RANK RANK");
        }
    }
}
