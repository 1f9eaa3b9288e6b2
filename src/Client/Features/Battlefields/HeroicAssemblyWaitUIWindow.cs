/*
 * Shows a guild's standing, its leading members and the row of rounds, with a countdown to the
 * next start. Opened copies the manager's figures into fields, draws them and subscribes; Closed
 * takes the same three subscriptions off again. A changed player number redraws just the guild
 * page, whereas new real-time info replaces the copy and redraws everything. The draw methods read
 * guild, member and round data from these fields, so a field has to be refreshed before Draw is
 * called.
 */
namespace Client;

/// <summary>Over the yard where a guild waits for its next round.</summary>
public sealed class HeroicAssemblyWaitUIWindow : HeroicWindow
{
    private const int OfGuild = 0, OfMembers = 1, Rows = 4, MatchingText = 6113105, RoundText = 171044;

    private GuildBattleRealTimeInfo realInfo = new();
    private int gid, startTime = -1, mode, playerNum;

    protected override bool IsFullCoverage => false;

    protected override void Opened(int state)
    {
        mode = OfGuild;
        realInfo = Manager.GetRealTimeInfo();
        gid = GuildSys.Instance.GetSelfGuildID();
        playerNum = Manager.GetNumberOfMatchedPlayers();
        startTime = realInfo.startTime;
        Draw();
        RegisterPerSecondUpdate(UpdateOnPer);
        // Called once by hand, so the countdown doesn't depend on the first tick to get its text.
        UpdateOnPer();
        EventSys.Instance.AddHandler(Event.JingZhouBattle_WaitPlayerNumberUpdated, OnPlayers);
        EventSys.Instance.AddHandler(Event.GuildJZBattle_RealTimeInfo, OnNews);
    }

    protected override void Closed(int state)
    {
        UnRegisterPerSecondUpdate(UpdateOnPer);
        EventSys.Instance.RemoveHandleByEventType(Event.JingZhouBattle_WaitPlayerNumberUpdated, OnPlayers);
        EventSys.Instance.RemoveHandleByEventType(Event.GuildJZBattle_RealTimeInfo, OnNews);
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "guildMode":
                mode = OfGuild;
                Draw();
                break;
            case "personMode":
                mode = OfMembers;
                Draw();
                break;
            case "quitBtn":
                Manager.RequestQuit();
                CloseSelf();
                break;
            // The guarded case has to stand before the plain one of the same name. It reads the
            // round from the manager at the click, not from the copy in realInfo.
            case "btn_chakan" when Manager.GetRealTimeInfo().round == 1:
                ShowTips(NoneYetText);
                break;
            case "btn_chakan":
                OpenWindow(TarvoWindowEnum.HeroicAssembly_live_ui_window);
                break;
        }
    }

    private void OnPlayers()
    {
        playerNum = Manager.GetNumberOfMatchedPlayers();
        // The members' page doesn't show this number. Switching back to the guild page goes
        // through Draw, which picks up the stored value.
        if (mode == OfGuild)
        {
            DrawGuild();
        }
    }

    private void OnNews()
    {
        realInfo = Manager.GetRealTimeInfo();
        startTime = realInfo.startTime;
        Draw();
    }

    private void UpdateOnPer()
    {
        // With a start at 1000 and a clock at 940 the label shows 60 seconds. Once the difference
        // is negative nothing is written, and the label keeps its last text.
        if (startTime - TimerSys.Instance.GetCurrentDateTime() is >= 0 and var left)
        {
            SetLabel(GetTrans("label_time"), TarvoTools.GetTimeStrHourMinSec(left));
        }
    }

    private void Draw()
    {
        SetActive("guild", mode == OfGuild);
        SetActive("personal", mode == OfMembers);
        InitSelectFx(GetTrans("guildMode"), mode == OfGuild, "unselect");
        InitSelectFx(GetTrans("personMode"), mode == OfMembers, "unselect");
        if (mode == OfGuild)
        {
            DrawGuild();
        }
        else
        {
            DrawMembers();
        }
        DrawRounds();
    }

    private void DrawGuild()
    {
        // The position in this array is the number in the node's name: score goes to
        // label_ranking0, the player number to label_ranking3. A missing res gives an empty title.
        string[] numbers = [$"{realInfo.score}", realInfo.res?.group_title ?? "", $"{realInfo.rank}", $"{playerNum}"];
        for (var i = 0; i < numbers.Length; i++)
        {
            SetLabel(GetTrans(GetTrans("guild", $"label_ranking{i}"), "num"), numbers[i]);
        }
    }

    private void DrawMembers()
    {
        var list = GetTrans("personal", "info");
        SetActive(list, !realInfo.empty);
        SetActive(GetTrans("personal", "title"), realInfo.empty);
        // Fewer than four members give null for the remaining rows, which ShowMember hides. Empty
        // info skips the loop, since the list node is already hidden.
        for (var i = 0; i < Rows && !realInfo.empty; i++)
        {
            ShowMember(GetTrans(list, $"personInfo{i}"), realInfo.pData.ElementAtOrDefault(i));
        }
        // Rank 0 counts as unranked here, and the own row is then hidden.
        ShowMember(GetTrans(list, "selfInfo"), realInfo.mPData is { rank: not 0 } own ? own : null);
    }

    private void ShowMember(Node? row, GvgPersonRankInfo? line)
    {
        SetActive(row, line != null);
        if (line != null)
        {
            ShowRank(row, line.rank);
            SetLabel(GetTrans(row, "name"), TextMarkup.Defuse(line.name));
            SetLabel(GetTrans(row, "num"), $"{line.point}");
        }
    }

    private void DrawRounds()
    {
        var (now, count) = (realInfo.round, Battles.roundCount);
        for (var round = 1; round <= count; round++)
        {
            var (stage, isPast, result) = (GetTrans($"stage{round}"), round < now, realInfo.rData.GetValueOrDefault(round));
            // A past round without a result is treated like a bye: neither victory nor defeat is
            // shown, but icon_zhihui.
            var isFought = isPast && result is { bye: false };
            SetActive(GetTrans(stage, "icon_win"), isFought && result!.winner == gid);
            SetActive(GetTrans(stage, "icon_defeat"), isFought && result!.winner != gid);
            SetActive(GetTrans(stage, "icon_zhihui"), isPast && !isFought);
            SetActive(GetTrans(stage, "icon_xuanzhong"), !isPast);
            // The current round shows the matching text while more than matchTime is left, then
            // its own name. Round 3 as a coming round reads text 171044 + 3 = 171047.
            var waits = isPast || (round == now && startTime - TimerSys.Instance.GetCurrentDateTime() > Battles.matchTime);
            SetActive(GetTrans(stage, "num"), !isFought);
            SetLabel(GetTrans(stage, "num"), TextData.GetText(waits ? MatchingText : RoundText + round));
        }
        // Each round moves the effect by 100: round 1 lies at -200, round 3 at 0.
        GetTrans("fx_20v20_play_ui_01")?.LocalPosition = new((now * 100) - 300, 0, 0);
        // The 1f forces a division in floats. Round 2 of 5 gives 1 / 4 = 0.25, the first round 0
        // and the last 1.
        GetTrans("xueliang1")?.Get<Slider>()?.Value = (now - 1f) / (count - 1);
    }
}
