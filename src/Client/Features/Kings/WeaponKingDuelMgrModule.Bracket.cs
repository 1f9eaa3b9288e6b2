/*
 * Asks the server for the bracket and keeps it as four lists, one for each turn, with two entries
 * for each pair. An answer clears the old lists, fills the new ones and then goes through the
 * turns from the first to the final to find how far the hero came. The windows read the lists by
 * turn, and the groupId and preGroupId of an entry tell them which pair it stands in and which it
 * came from. DuelState falls towards the final, so a higher value is an earlier turn.
 */
namespace Client;

// The bracket: who has met whom in which turn, and how far the hero has come.
public sealed partial class WeaponKingDuelMgrModule
{
    private readonly List<DuelInfo> m_roundOf16Players = new(16), m_final8Players = new(8), m_semiFinalPlayers = new(4), m_finalPlayers = new(2);

    private DuelState m_EncounterDuelState;
    /// <summary>
    /// m_checkDuelState is set while the hero was found in the turns gone through so far; it makes
    /// the first filled turn without him count as his defeat.
    /// </summary>
    private bool m_isLoseCompetition, m_checkDuelState;

    /// <summary>The hero is still in it.</summary>
    public bool IsEnterEncounter => m_EncounterDuelState != DuelState.Waitting && !m_isLoseCompetition;

    /// <summary>
    /// The callback runs after the lists are rebuilt. An answer without a bracket leaves the old
    /// lists in place and does not call back.
    /// </summary>
    public void RequestDuelEncounterInfo(Action callBack)
    {
        CSWeaponOfKingEnroll which = new() { king_type = (int)(m_parentInstance?.WeaponKingConfigType ?? 0), series_id = m_parentInstance?.WeaponType ?? 0 };
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_WEAPON_OF_KING_DUEL_LIST, new() { weaponOfKingDuel = which }, answer =>
        {
            if (answer.body?.weaponOfKingDuelList is { } bracket)
            {
                Rebuild(bracket);
                callBack();
            }
        });
    }

    /// <summary>Two entries for each pair; null for a turn that is none.</summary>
    public List<DuelInfo>? GetPlayerInfoByDuelState(int state) => (DuelState)state switch
    {
        DuelState.Final => m_finalPlayers,
        DuelState.SemiFinal => m_semiFinalPlayers,
        DuelState.Final8 => m_final8Players,
        DuelState.RoundOf16 => m_roundOf16Players,
        _ => null,
    };

    /// <summary>
    /// After a defeat this names the first filled turn that lacks the hero, not the one he last
    /// fought in.
    /// </summary>
    public string GetEncounterDuelStateLabel() => NameOf(m_EncounterDuelState);

    /// <summary>A shortened bracket has no earlier turns than this.</summary>
    public bool CheckIfJumpState(DuelState duelState) => m_isJumpState && duelState >= m_nextDuelState;

    private void Rebuild(SCWeaponOfKingDuelList bracket)
    {
        ClearBracket();
        (List<WeaponOfKingDuelItem> Pairs, DuelState Turn)[] turns =
        [
            (bracket.role_16, DuelState.RoundOf16), (bracket.role_8, DuelState.Final8), (bracket.role_4, DuelState.SemiFinal),
            (bracket.role_2, DuelState.Final),
        ];
        Array.ForEach(turns, turn => AddEncounterInfo(turn.Pairs, GetPlayerInfoByDuelState((int)turn.Turn)!, turn.Turn));
        // Must go from the earliest turn to the final, because each step builds on what the one
        // before found.
        Array.ForEach(turns, turn => UpdateEncounterDuelState(turn.Pairs, turn.Turn));
    }

    private void ClearBracket()
    {
        m_roundOf16Players.Clear();
        m_final8Players.Clear();
        m_semiFinalPlayers.Clear();
        m_finalPlayers.Clear();
        (m_EncounterDuelState, m_isLoseCompetition, m_checkDuelState) = (DuelState.Waitting, false, false);
    }

    private static void AddEncounterInfo(List<WeaponOfKingDuelItem> items, List<DuelInfo> list, DuelState duelState)
    {
        const int Won = 1, Lost = 2;
        foreach (var pair in items)
        {
            var (group, from, opponentFrom) = (pair.group_id, pair.src_group_id, pair.opponent_src_group_id);
            Add(pair.rid, pair.name, from, opponentFrom, pair.is_win switch { Won => Won, Lost => Lost, _ => 0 });
            // The opponent's entry mirrors the first: won and lost change places, as do the two
            // groups of origin, and an undecided pair gives 0 to both.
            Add(pair.opponent, pair.opponet_name, opponentFrom, from, pair.is_win switch { Won => Lost, Lost => Won, _ => 0 });

            void Add(int rid, string? name, int from, int othersFrom, int result)
            {
                DuelInfo info = new() { rid = rid, name = string.IsNullOrEmpty(name) ? TextData.GetText(EnumText.ET_Nobody) : name, duelState = result };
                // The first turn has no turn before it, so even an empty place keeps the group
                // that was sent. In later turns an empty place has its origin worked out from its
                // opponent's.
                if (duelState == DuelState.RoundOf16 || rid != 0)
                {
                    (info.groupId, info.preGroupId) = (group, from);
                }
                else
                {
                    UpdateEmptyGroupId(info, duelState, group, othersFrom);
                }
                list.Add(info);
            }
        }
        // Puts the two of a pair side by side, the one from the lower earlier group first.
        list.Sort((one, other) => (one.groupId, one.preGroupId).CompareTo((other.groupId, other.preGroupId)));
    }

    /// <summary>A place that nobody has reached yet leads on from where the other one of its pair did not come from.</summary>
    private static void UpdateEmptyGroupId(DuelInfo duelInfo, DuelState duelState, int groupId, int preGroupId)
    {
        // Gives the two groups that feed this one. Group 3 of the last eight is fed by 3 and 6: if
        // the opponent came from 3, the empty place leads on from 6, otherwise from 3. Group 1 of
        // the semi-final is fed by 1 and 3. Any other case gives 0.
        var (near, far) = duelState switch
        {
            DuelState.Final8 when groupId is >= 1 and <= 4 => (groupId, 9 - groupId),
            DuelState.SemiFinal when groupId is 1 or 2 => (groupId, groupId + 2),
            _ => default,
        };
        (duelInfo.groupId, duelInfo.preGroupId) = (groupId, preGroupId == near ? far : near);
    }

    private void UpdateEncounterDuelState(List<WeaponOfKingDuelItem> items, DuelState duelState)
    {
        var own = CAccMgr.Instance.RID;
        // If the hero is in the last eight and the semi-final has pairs without him, the state
        // becomes SemiFinal and he counts as beaten; the flag is then cleared, so the final
        // changes nothing. A turn without pairs is not yet drawn and leaves him in.
        if (items.Exists(pair => pair.rid == own || pair.opponent == own))
        {
            (m_EncounterDuelState, m_checkDuelState) = (duelState, true);
        }
        else if (items.Count > 0 && m_checkDuelState)
        {
            (m_EncounterDuelState, m_isLoseCompetition, m_checkDuelState) = (duelState, true, false);
        }
    }

    /// <summary>One place of the bracket.</summary>
    public sealed class DuelInfo
    {
        /// <summary>0 for nobody.</summary>
        public int rid;

        public string name = "";

        /// <summary>1 when he has won, 2 when he has lost.</summary>
        public int duelState;

        /// <summary>His pair in this turn, and that of the turn before.</summary>
        public int groupId, preGroupId;
    }
}
