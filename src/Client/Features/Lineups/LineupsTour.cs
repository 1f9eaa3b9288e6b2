/*
 * Lists the lineup windows for a tour: card selection in three states, formation information once
 * its data is there, and the upgrade window while a place is due.
 */
using static Client.TarvoWindowEnum;

namespace Client;

internal sealed class LineupsTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(newcardSelect_ui_window) { States = [(int)CardType.ECTT_Team1, (int)CardType.ECTT_Phalanx, (int)CardType.ECTT_SlgAttack] },
        new(phalanx_information_ui_window) { When = () => PhalanxSys.Instance.m_hasPulledData },
        new(phalanx_upgrade_ui_window) { When = () => PhalanxSys.Instance.GetCanUpgradePos() != null },
    ];
}
