/*
 * Supplies KillCountWindow with this battle's ids and keeps the count in OnlineFuBenSys, where
 * LianZhanJiesuanWindow reads it at the end.
 */
namespace Client;

/// <summary>Over the battle against a thousand.</summary>
public sealed class LianZhanWindow : KillCountWindow
{
    protected override Mode Kind { get; } =
        new(2612002, CS_CMD.SC_AREA_CMD_QRZ_CHANGE_STATUS_PUSH, 913001, Event.LianZhanKillNumUpdated);

    protected override int Kills { get => OnlineFuBenSys.Instance.m_LianzhanCount; set => OnlineFuBenSys.Instance.m_LianzhanCount = value; }
}
