/*
 * Keeps the local team record in step with what the server pushes. Init registers the handlers
 * with CNetSys; a team handler does nothing if the body lacks its part, otherwise it changes
 * m_teamInfo and announces that through Tell. IsLeader and TeamMemberForId read the same record,
 * so the order of steps inside a handler decides what they answer. OnBattleMemberInfoPush stands
 * apart: it stores a match and touches no team.
 */
namespace Client;

/// <summary>What the other members do.</summary>
public partial class TeamSys
{
    private void RecvJoinMyTeam(SCPackage msg)
    {
        const int JoinsText = 77015;
        if (m_teamInfo is not { } team || msg.body?.teamPVEJoinNotify?.member is not { } member)
        {
            return;
        }
        team.members.Add(member);
        SortedTeamMembers();
        BaseUI.ShowTips(JoinsText, TextMarkup.Defuse(member.name));
        EventSys.Instance.AddEventNow(Event.PVP_RefreshActorPVPCamp, member.rid);
        Tell(TeamEvent.SomeBodyJoinMyTeam);
        GameActorManager.ThisInstance.RefreshSinglePlayerShieldStatus(member.rid);
        // Tests for equality, so it holds just when this push brings the count to the limit, by
        // default from 4 to 5. If the team is closed already, HandleSettingPrivateTeam calls back
        // without a request.
        if (team.members.Count == MaxTeamMemeberCount)
        {
            BaseUI.ShowTips(FullText);
            HandleSettingPrivateTeam(true, () => TellSoon(TeamEvent.UpdateTeamInfo), null);
        }
    }

    private void RecvLeavelTeam(SCPackage msg)
    {
        const int Kicked = 2, KickedText = 77024, LeftText = 77016, OpenAgainText = 1600031;
        if (m_teamInfo is not { } team || msg.body?.teamPVEQuitNotify is not { } push)
        {
            return;
        }
        // Read before the leader is replaced below: IsLeader compares the player with team.leader,
        // and would otherwise tell who leads after the change.
        var hasLed = IsLeader;
        team.leader = push.leader;
        if (TeamMemberForId(push.rid) is not { } member)
        {
            return;
        }
        team.members.Remove(member);
        SortedTeamMembers();
        // For the player himself the whole record goes, so the event at the end carries the
        // removed member, whom listeners can no longer look up.
        if (member.rid == CAccMgr.Instance.RID)
        {
            if (push.reason == Kicked)
            {
                BaseUI.ShowTips(KickedText, TextData.GetText(EnumText.ET_CardCaptain));
            }
            ForgetTeam();
        }
        else
        {
            BaseUI.ShowTips(LeftText, TextMarkup.Defuse(member.name));
            EventSys.Instance.AddEventNow(Event.PVP_RefreshActorPVPCamp, member.rid);
            GameActorManager.ThisInstance.RefreshSinglePlayerShieldStatus(member.rid);
            if (hasLed && team.privTeam && !IsTeamFull())
            {
                SetTeamMatchState(OpenAgainText);
            }
        }
        Tell(TeamEvent.QuiteTeam, member);
    }

    private void RecvUpdateTeamSetting(SCPackage msg)
    {
        const int ChangedText = 77018;
        if (msg.body?.teamPVEUpdateNotify is { } push)
        {
            // The whole record is replaced, so this works without a team beforehand, and everybody
            // is refreshed instead of one member.
            m_teamInfo = push.teamInfo;
            RefreshEverybody();
            BaseUI.ShowTips(ChangedText);
            Tell(TeamEvent.UpdateTeamInfo, m_teamInfo);
        }
    }

    private void RecvSetLeaderPush(SCPackage msg)
    {
        const int YouLeadText = 1600032, LeadsText = 77021;
        if (m_teamInfo is not { } team || msg.body?.teamPVESetLeaderNotify is not { } push)
        {
            return;
        }
        team.leader = push.rid;
        // Puts the new leader at index 0, where the tip below takes the name from.
        SortedTeamMembers();
        if (IsLeader)
        {
            EndFollowing();
            if (!IsTeamFull())
            {
                SetTeamMatchState(YouLeadText);
            }
        }
        else
        {
            BaseUI.ShowTips(LeadsText, team.members[0].name);
            // The sign would stay over one who follows nobody.
            if (m_IsFollowLeader)
            {
                StartNavToLeader();
            }
        }
        Tell(TeamEvent.UpdateTeamLeader, push.rid);
    }

    private void OnTeamMateChangeAttribute(SCPackage msg)
    {
        const int AwayText = 77025, BackText = 77026, LeftFightText = 77027;
        if (m_teamInfo == null || msg.body?.teamPVEUpdateaMember is not { } change)
        {
            return;
        }
        if (TeamMemberForId(change.rid) is { } member)
        {
            // What it has led to says more: a duel is won, a parade waits.
            if (change.key == "status" && change.value != member.status && member.rid != CAccMgr.Instance.RID
                && TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.err_tips_ui_window) != true)
            {
                // Has to run before the switch overwrites the old status. A change from 0 to 1
                // (Away) gives AwayText, one from 1 to 0 gives BackText, as does any other value
                // but Away.
                BaseUI.ShowTips(change.value == Away ? AwayText : BackText, TextMarkup.Defuse(member.name));
            }
            if (change.key == "left")
            {
                BaseUI.ShowTips(LeftFightText, TextMarkup.Defuse(member.name));
            }
            // Each arm assigns and yields the value, which is discarded. "left" and unknown keys
            // reach the last arm and change nothing, yet the event below is still sent.
            _ = change.key switch
            {
                "fight" => member.fight = change.value,
                "level" => member.level = change.value,
                "avatar" => member.avatar = change.value,
                "vip" => member.vip = change.value,
                "bloodper" => member.bloodper = change.value,
                "status" => member.status = change.value,
                _ => 0,
            };
        }
        Tell(TeamEvent.UpdateTeamInfo, m_teamInfo);
    }

    private void OnBattleMemberInfoPush(SCPackage msg)
    {
        if (msg.body?.randomBattleMatchedPush is { } match)
        {
            (battleInfo, battleMemInfos) = (match, match.players);
            // Without that Lua system the call is skipped, and the window opens all the same.
            LuaRootSys.Instance.GetLuaSystem("BattleSys")?.CallLuaFunc("StopMatch");
            BaseUI.OpenWindow(TarvoWindowEnum.battle_affirm_ui_window);
        }
    }
}
