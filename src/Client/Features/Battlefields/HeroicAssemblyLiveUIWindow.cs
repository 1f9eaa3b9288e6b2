namespace Client;

/// <summary>How the guilds of each grade stand now, and the own guild's rounds.</summary>
public sealed class HeroicAssemblyLiveUIWindow : HeroicWindow
{
    private const int RowsInSight = 6, Ranks = 0, Results = 1;

    private readonly Vector2 _cell = new(674, 48);
    private GuildBattleRealTimeInfo realTime = new();
    private List<GvgGuildRankInfo> m_ranks = [];
    private TarvoLimitScrollView? m_scorllview;
    private int mode, m_grade = 1, gid;
    private string guildName = "";

    protected override void Opened(int state)
    {
        gid = GuildSys.Instance.GetSelfGuildID();
        guildName = GuildSys.Instance.GetGuildName();
        mode = Ranks;
        m_grade = Manager.danGrade.grade;
        realTime = Manager.GetRealTimeInfo();
        TakeRanks();
        Draw();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "rankTitle":
                mode = Ranks;
                Draw();
                break;
            case "resultTitle":
                mode = Results;
                Draw();
                break;
            case var _ when GradeOf(obj) is { } grade:
                m_grade = grade;
                TakeRanks();
                Draw();
                break;
        }
    }

    private void TakeRanks() => m_ranks = realTime.gData?.GetGuildRankInfoByGrade(m_grade) ?? [];

    private void Draw()
    {
        InitSelectFx(GetTrans("rankTitle"), mode == Ranks);
        InitSelectFx(GetTrans("resultTitle"), mode == Results);
        SetActive("rankRoot", mode == Ranks);
        SetActive("resultRoot", mode == Results);
        if (mode == Ranks)
        {
            DrawRanks();
            return;
        }
        for (var round = 1; round <= Battles.roundCount; round++)
        {
            DrawRound(GetTrans("resultRoot", $"rankItem{round - 1}"), round);
        }
    }

    private void DrawRanks()
    {
        m_scorllview ??= MakeList(GetTrans("scrollView")!, GetTrans("rankRoot", "rankItem")!, _cell, RowsInSight, (row, i) =>
        {
            row.Name = $"rank_{i}";
            ShowGuild(row, m_ranks[i]);
        });
        m_scorllview.InitItemCount(m_ranks.Count);
        MarkGrade(GetTrans("rankRoot"), m_grade);
        var own = GetTrans("rank_self");
        if (realTime.gData?.mGData is { rank: not 0 } line && line.grade == m_grade)
        {
            ShowGuild(own, line);
            return;
        }
        ShowUnranked(own);
        SetLabel(GetTrans(own, "label_guild"), guildName);
        SetLabel(GetTrans(own, "label_score"), TextData.GetText(NothingText));
        SetLabel(GetTrans(own, "label_name"), GuildSys.Instance.getGuildInfo()?.leader_name ?? "");
    }

    private void ShowGuild(Node? row, GvgGuildRankInfo line)
    {
        ShowRank(row, line.rank);
        SetLabel(GetTrans(row, "label_guild"), TextMarkup.Defuse(line.name));
        SetLabel(GetTrans(row, "label_score"), $"{line.score}");
        SetLabel(GetTrans(row, "label_name"), line.leader);
    }

    private void DrawRound(Node? row, int round)
    {
        const int RoundText = 6113093, PointsText = 6113094, ToComeText = 6113097, NowText = 6113107, ByeText = 6113115;
        var (result, now) = (realTime.rData.GetValueOrDefault(round), realTime.round);
        var isFought = round <= now && result is { bye: false };
        SetLabel(GetTrans(row, "label_field"), TextData.GetText(RoundText, $"{round}"));
        SetActive(GetTrans(row, "state1"), isFought);
        SetActive(GetTrans(row, "state2"), !isFought);
        if (isFought)
        {
            SetActive(GetTrans(row, "ico_win"), result!.winner == gid);
            SetActive(GetTrans(row, "ico_defeat"), result.winner != gid);
            SetLabel(GetTrans(row, "label_guild1"), guildName);
            SetLabel(GetTrans(row, "label_integral1"), $"{result.point}");
            SetLabel(GetTrans(row, "label_guild2"), result.opp_name);
            SetLabel(GetTrans(row, "label_integral2"), $"{result.opp_point}");
            SetLabel(GetTrans(row, "label_score3"), TextData.GetText(PointsText, $"{result.score}"));
            return;
        }
        var (rest, isPast, score) = (GetTrans(row, "state2"), round < now, result?.score ?? 0);
        SetLabel(GetTrans(rest, "label1"),
            TextData.GetText(round > now ? ToComeText : round == now ? NowText : score > 0 ? ByeText : (int)EnumText.ET_GuildRests));
        SetActive(GetTrans(rest, "label2"), isPast);
        SetLabel(GetTrans(rest, "label2"), TextData.GetText(PointsText, $"{Math.Max(score, 0)}"));
    }
}
