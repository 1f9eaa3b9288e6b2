namespace Client;

/// <summary>The battle against a thousand. Its window counts the kills, and the dungeons' books reckon what they earn.</summary>
[RegisterSystem(typeof(QianRenZhanSys), isInitNeed: false)]
public sealed class QianRenZhanSys : TCoreSystem<QianRenZhanSys>, IInitializeable, IResetable
{
    public readonly List<ResQianRenZhanJiangLi> m_expReward = [];
    public readonly List<ResMapPowerUpBuffer> m_powerups = [];

    public void Init() => MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_QRZ_KILL_NUM_CHANGE_PUSH, OnKill);

    public void Reset() { }

    /// <summary>Has the power-ups loaded before the fight needs them.</summary>
    public void QianRenZhanStart(int mapId) => TableLoader.Instance.All<ResMapPowerUpBuffer>();

    public void QianRenZhanEnd() { }

    /// <summary>Takes the count when no window does.</summary>
    private void OnKill(SCPackage package) => _ = package.body?.killNumChangePush;
}
