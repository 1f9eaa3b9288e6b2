/*
 * Compares the server's stage of the tournament with the client's at a fixed interval while the
 * module is enabled and the hero is inside. Update adds up the time and sends the request, and the
 * answer is checked against the melee's turn, the duel's state or m_curActState. On a difference
 * the module switches itself off and lets WeaponKingSys find the right place again, so it has to
 * be enabled anew afterwards.
 */
namespace Client;

/// <summary>Asks now and then how far the server has come with the tournament, and begins anew when the client is elsewhere.</summary>
public sealed class WeaponKingSyncStateModule : ISystemModule
{
    private const int IntervalConstant = 1100062;

    public WeaponKingActivityState m_curActState = WeaponKingActivityState.none;

    private WeaponKingSys? m_parentInstance;
    private bool m_enable;
    private int m_sendSyncInterval;
    /// <summary>
    /// The time gathered since the last request, not a moment on the clock.
    /// </summary>
    private float m_lastSendTime;

    public enum WeaponKingActivityState
    {
        none = -1,
        init = 0,
        enroll = 1,
        mix = 2,
        duel = 3,
    }

    public override void Init()
    {
        m_sendSyncInterval = ConstantsData.GetIntValue(IntervalConstant);
        (m_lastSendTime, m_curActState) = (0, WeaponKingActivityState.none);
    }

    public override void SetParent(object? instance) => m_parentInstance = instance as WeaponKingSys;

    public void EnableModule() => m_enable = true;

    public void DisableModule() => (m_enable, m_lastSendTime) = (false, 0);

    public override void Reset()
    {
        DisableModule();
        m_curActState = WeaponKingActivityState.none;
    }

    public override void Release()
    {
        Reset();
        CNetSys.Instance?.RemoveHander(this);
        MapNetSys.Instance?.RemoveByTarget(this);
        EventSys.Instance?.RemoveHander(this);
    }

    public override void Update() => SyncFromServerOnUpdate();

    private void SyncFromServerOnUpdate()
    {
        if (!m_enable || m_parentInstance?.IsInWeaponKingCampaign != true)
        {
            return;
        }
        m_lastSendTime += Clock.Delta;
        // While no map request may be sent the time keeps growing, so the request goes out in the
        // first frame that allows it.
        if (m_lastSendTime >= m_sendSyncInterval && MapMgr.Instance.CanSendMapReq)
        {
            SendSyncReq();
            m_lastSendTime = 0;
        }
    }

    private void SendSyncReq() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_GET_STATE, null, answer =>
    {
        // m_enable is checked again because the module may have been switched off while the answer
        // was on its way.
        if (answer.body?.weaponOfKingGetStateRes is { } now && !CheckIsTheSameState(now.state, now.turn) && m_enable)
        {
            DisableModule();
            m_parentInstance?.SyncActivityState();
        }
    });

    private bool CheckIsTheSameState(int state, int turn)
    {
        const int Melee = 2, FirstDuels = 3, LastDuels = 6;
        // The server counts duels upwards and the client downwards: 3 matches duel state 4, and 6
        // matches 1.
        return state switch
        {
            Melee => turn == m_parentInstance?.MeleeMgrModule.MeleeTurn,
            >= FirstDuels and <= LastDuels => (int?)m_parentInstance?.DuelMgrModule.CurrentDuelState == LastDuels + 1 - state,
            _ => state == (int)m_curActState,
        };
    }
}
