namespace Client;

/// <summary>Tells one publisher, by way of the game server, how far newcomers get. The editions of others tell nobody.</summary>
public static class VellinEventData
{
    private const int StoreKey = 6;

    private static int s_lastStep;

    public static void SendOnlyOneTimeEventStepToServer(int step)
    {
        s_lastStep = step;
        if (Version.Instance.CheckIsVellinChannel())
        {
            TarvoTools.CheckIfFirstTimeSeneEvent(StoreKey, step.ToString(CultureInfo.InvariantCulture), () => Send(step));
        }
    }

    /// <summary>Twelve steps of the prologue are followed by a free number, which says that the player went no further.</summary>
    public static void SendEventStepToServerForSkip()
    {
        if (s_lastStep is 10 or 12 or 14 or 16 or 18 or 20 or 24 or 26 or 28 or 30 or 32 or 34 && Version.Instance.CheckIsVellinChannel())
        {
            Send(s_lastStep + 1);
        }
    }

    private static void Send(int step) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_ROLE_LOGIN_STEP, new() { roleLoginStep = new() { step = step } }, null, canAbandon: true);
}
