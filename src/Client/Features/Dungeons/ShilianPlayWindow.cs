namespace Client;

/// <summary>Over the trial.</summary>
public sealed class ShilianPlayWindow : KillCountWindow
{
    protected override Mode Kind { get; } =
        new((int)EnumText.ET_RankWindowShilian, CS_CMD.SC_AREA_CMD_TRIAL_CHANGE_STATUS_PUSH, (int)EnumConstants.EC_TrialKillsForRage,
            Event.ShilianKillNumUpdate);

    protected override int Kills { get => OnlineFuBenSys.Instance.m_shilianKillNum; set => OnlineFuBenSys.Instance.m_shilianKillNum = value; }
}
