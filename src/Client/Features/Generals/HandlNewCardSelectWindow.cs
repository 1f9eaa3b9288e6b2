using tarvo;

namespace Client;

/// <summary>Chooses who fights beside the hero.</summary>
[Pending]
public sealed class HandlNewCardSelectWindow : WindowRoot
{
    /// <summary>Set by scripts that open the window.</summary>
    public static Action? m_confirmCB;

    /// <summary>Adds a general to the lineup in use, and suggests the next one who waits.</summary>
    public static void PickFight(CCardSys.CCardState state)
    {
        var generals = CCardSys.Instance;
        if (state.m_card is not { } card)
        {
            return;
        }
        generals.m_hasNewCardWindowWait = false;
        CSCardChangeTeamMember change = new() { tid = generals.m_useTeamId };
        change.cids.AddRange([.. generals.m_cardTeamList[change.tid], card.m_id]);
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_CHANGETEAMMEMBER, new() { CardChangeTeamMember = change }, Saved, generals.HandleNetErr);

        void Saved(SCPackage answer)
        {
            generals.m_cardTeamList[change.tid] = change.cids;
            generals.SetUseTeamId(generals.m_useTeamId);
            EventSys.Instance.AddEvent(EEventType.UI_Msg_UpdateCardTeam);
            if (generals.m_newPickCards.Count > 0)
            {
                generals.CheckCanPickFight();
            }
        }
    }
}
