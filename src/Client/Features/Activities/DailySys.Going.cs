/*
 * Carries out a click on one of the day's activities. OnItemClick looks up its status, lets
 * WhyNotNow refuse it with a tip, ends what the player is doing and then branches by activity.
 * Most end in Go, which uses up a needed item and either walks to a map or acts on the spot. The
 * couple's task has to pass WhyNotAsCouple first.
 */
namespace Client;

// What "go" does.
public sealed partial class DailySys
{
    private const int TreasureHunt = 16, Bonfire = 18, HorseRace = 21, CoupleTask = 37, CoupleQuiz = 38;

    /// <summary>Uses the item that an activity needs; false when the player has none.</summary>
    public static bool CanUseRelateItem(ResCampaign row)
    {
        const int PlainMap = 20100;
        // Needs at least one in the pack. An item of a type that isn't listed below isn't used,
        // yet the answer is still true.
        if (PackSys.Instance.GetItemByID(row.relatedItemId).num < 1)
        {
            return false;
        }
        switch ((ITEM_TYPE?)WindowRoot.GetResItem(row.relatedItemId)?.type)
        {
            case ITEM_TYPE.TYPE_EvilChange or ITEM_TYPE.TYPE_Use:
                PackSys.Instance.UseItem(row.relatedItemId, null);
                break;
            case ITEM_TYPE.TYPE_TreasureMap:
                LuaRootSys.Instance.Ask("XunBaoSys.OpenTreasureMap", row.relatedItemId == PlainMap ? 1 : 2);
                break;
        }
        return true;
    }

    public void OnItemClick(ResCampaign? row)
    {
        const int HuntersTarget = 40001;
        // An activity without a status, or whose status has no table row, is passed over without a
        // tip.
        if (row == null || GetDailyStatusById(row.ID, true) is not { m_res: not null } status)
        {
            return;
        }
        // Asked before anything is stopped, so a refused click leaves the player's current walk
        // alone.
        if (WhyNotNow(row, status.m_state) is { } refusal)
        {
            BaseUI.ShowTips(refusal);
            return;
        }
        // The old walk and task run end first, because Go may start a new walk that these calls
        // would otherwise stop.
        EventSys.Instance.AddEventNow(Event.Rarove_Msg_StopSearchPath, 1);
        TaskSys.Instance.EndRun();
        switch (row.ID)
        {
            case TreasureHunt:
                TeamSys.Instance.OpenTeamWindow(HuntersTarget);
                Go(row, status);
                break;
            case Bonfire:
                EventSys.Instance.AddEvent(Event.StartGuildKaohuo);
                break;
            case HorseRace:
                GoRacing(row);
                break;
            // Matches when there is a reason against it. At 0 the guard fails and the task falls
            // through to the last case, which goes.
            case CoupleTask when WhyNotAsCouple(status) is not 0 and var reason:
                BaseUI.ShowTips(reason);
                break;
            case CoupleQuiz when row.relatedTaskId > 0:
                OnlineQuizzSys.Instance.RequestOnlineQuizz();
                break;
            // Leaves out the quiz, so that one without a related task does nothing.
            case not CoupleQuiz:
                Go(row, status);
                break;
        }
    }

    /// <summary>Why an activity can't be joined now, in words; null when it can.</summary>
    public static string? WhyNotNow(ResCampaign row, DailyStateType state)
    {
        const int NoGuildText = 2609014, GuildLevelText = 2609015, ClosedText = 2609017;
        // Being closed refuses just those activities that have no window of their own; the others
        // can still be opened to look at. A required guild level of 1 is worded as having no
        // guild.
        return state switch
        {
            DailyStateType.DST_NoInTime when row.uiId < 1 => TextData.GetText(ClosedText),
            DailyStateType.DST_LowLevel => TextData.GetText(EnumText.ET_ThatOpensAtLevel, $"{row.openLevelID}"),
            DailyStateType.DST_LowGuildLevel => TextData.GetText(row.openGuildLevel == 1 ? NoGuildText : GuildLevelText, $"{row.openGuildLevel}"),
            _ => null,
        };
    }

    private static int WhyNotAsCouple(DailyStatus status)
    {
        const int UnmarriedText = 2650064, DoneText = 500, NotLeaderText = 2650077;
        // The first condition that fails gives the text, so the order matters: married, not yet
        // done, partner in the team, nobody else in it, player leading. 0 means that nothing
        // stands in the way.
        return MarriageSys.Instance.GetCurMarriage() is not { } marriage ? UnmarriedText
            : status.m_state == DailyStateType.DST_Finished ? DoneText
            : !TeamSys.Instance.IsTeamMember(marriage.GetPartner(CAccMgr.Instance.RID)?.rid ?? 0) ? (int)EnumText.ET_PartnerApart
            : !TeamSys.Instance.IsTeamMemberCount(2) ? (int)EnumText.ET_PartnersNotAlone
            : !TeamSys.Instance.IsLeader ? NotLeaderText
            : 0;
    }

    private static void GoRacing(ResCampaign row)
    {
        // Without a window in the function table the sign-up is sent directly. A window name that
        // can't be parsed leads to nothing.
        if (TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(row.uiId) is not { window.Length: > 0 } function)
        {
            RideMatchSys.Instance.NetModuleInstance.SendRideMatchSignReq(RideMatchSys.RideMatchType.Speed);
        }
        else if (EnumParser<TarvoWindowEnum>.TryParse(function.window, out var window))
        {
            BaseUI.OpenWindow(window, function.state, row, name: function.luawindow);
        }
    }

    private static void Go(ResCampaign row, DailyStatus status)
    {
        const int LackText = 2612113;
        // Finished for today but still open to entry: the row is then passed along to the map, and
        // the guide is left out of account.
        var isSpent = row.ID == ThousandKills && status.m_state == DailyStateType.DST_Finished;
        var isGuided = !isSpent && NewPlayerGuideSys.Instance.GetCurGuide() is (5300, 3);
        // The first target that the row has wins: window, then task, then map. A row with both
        // uiId and relateMapId opens its window and doesn't enter the map. Null when it has none.
        Action? arrived = row.uiId >= 1 ? () => OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(row.uiId)
            : row.relatedTaskId > 0 ? () => BaseUI.ClickParentTask(row.relatedTaskId)
            : row.relateMapId >= 1
            ? () => OnlineFuBenSys.Instance.PreEnterOnlineFuBen(row.relateMapId, TeamSys.Instance.GetInstIdByDirectMapId(row.relateMapId), false,
                isSpent ? row : null, isGuided)
            : null;
        // Comes before the window closes and the walk starts, so that a player without the item
        // stays where he is and sees the tip.
        if (row.relatedItemId >= 1 && !CanUseRelateItem(row))
        {
            BaseUI.ShowTips(TextData.GetText(LackText));
            return;
        }
        // An activity with its own window leaves the daily one open.
        if (row.uiId < 1)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_CloseDailyWindow);
        }
        // With a scene map the action is handed to GoToMap as what to do on arrival; otherwise it
        // runs right here.
        if (row.scenemapID > 0)
        {
            MapMgr.Instance.GoToMap(row.scenemapID, new(row.positionX, row.positionY, row.positionZ), default, arrived, MutexFlag.None, -1);
        }
        else
        {
            arrived?.Invoke();
        }
    }
}
