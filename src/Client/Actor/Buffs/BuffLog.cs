namespace Client;

/// <summary>The console's word "buff": how the hero's last stuns came and went.</summary>
public sealed class BuffLog : IClientGMHandler
{
    private const int Most = 200;

    private static readonly List<string> TempBuffDebugLogList = [];

    public static void Note(BaseBuff buff, string line)
    {
        if (buff is BuffDizziness && buff.m_component.GetOwner().m_IsHero)
        {
            TempBuffDebugLogList.Add($"{line}   {TimerSys.Instance.GetCurrentDateTime()}");
            TempBuffDebugLogList.RemoveRange(0, Math.Max(0, TempBuffDebugLogList.Count - Most));
        }
    }

    public string GetCmd() => "buff";

    public GMCmdResult HandleGMCommand(string[]? parameters) => new(string.Join('\n', TempBuffDebugLogList));
}
