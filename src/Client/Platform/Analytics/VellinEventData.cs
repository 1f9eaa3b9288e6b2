using System.Globalization;

namespace Client;

/// <summary>Tells one publisher, by way of the game server, how far newcomers get. The editions of others tell nobody.</summary>
public static class VellinEventData
{
    private const int StoreKey = 6;

    public static void SendOnlyOneTimeEventStepToServer(int step)
    {
        if (Version.Instance.CheckIsVellinChannel())
        {
            TarvoTools.CheckIfFirstTimeSeneEvent(StoreKey, step.ToString(CultureInfo.InvariantCulture), () => CNetSys.Instance.SendNetMsg(
                CS_CMD.CS_LOGIC_CMD_ROLE_LOGIN_STEP, new() { roleLoginStep = new() { step = step } }, null, canAbandon: true));
        }
    }

    /// <summary>Which numbers stand for a skipped prologue is known to that publisher alone.</summary>
    public static void SendEventStepToServerForSkip() { }
}
