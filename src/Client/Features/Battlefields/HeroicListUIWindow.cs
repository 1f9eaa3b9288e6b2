/*
 * Shows the last result as two ranking pages, one for guilds by grade and one for fighters, each
 * with a row for the player's own side below the list. Opened takes the result from the manager
 * once; clicks change just the page or the grade and call Draw again. Each scroll list is created
 * when its page is first drawn and then reused with a new item count. Its fill callback reads the
 * data field at the time of the call, so that field has to be set before the count.
 */
namespace Client;

/// <summary>How the last series of rounds between guilds has ended, for the guilds of each grade and for the fighters.</summary>
public sealed class HeroicListUIWindow : HeroicWindow
{
    private const int RowsInSight = 7;

    private readonly Vector2 _cell = new(774, 48);
    private TarvoLimitScrollView? m_gScrollview, m_pScrollview;
    private GuildBattleResult result = new();
    private GvgGuildRankInfo selfGData = new();
    private List<GvgGuildRankInfo> m_gDatas = [];
    private List<GvgPersonRankInfo> m_pDatas = [];
    private int m_type, m_grade = 1;

    protected override void Opened(int state)
    {
        result = Manager.GetBattleLastResult();
        // A guild without a grade has 0 here, for which there is no tab; the maximum below turns
        // it into 1, so that the window opens on an existing tab.
        selfGData = result.gData.mGData;
        (m_type, m_grade, m_pDatas) = (OfGuilds, Math.Max(selfGData.grade, 1), result.pData);
        Draw();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "guildTitle":
                m_type = OfGuilds;
                Draw();
                break;
            case "personTitle":
                m_type = OfFighters;
                Draw();
                break;
            // Stands last because it tests the name by pattern. A node that is no grade tab gives
            // null and the click is ignored.
            case var _ when GradeOf(obj) is { } grade:
                m_grade = grade;
                Draw();
                break;
        }
    }

    private void Draw()
    {
        SetActive("rank_guild", m_type == OfGuilds);
        SetActive("rank_person", m_type == OfFighters);
        InitSelectFx(GetTrans("guildTitle"), m_type == OfGuilds);
        InitSelectFx(GetTrans("personTitle"), m_type == OfFighters);
        if (m_type == OfGuilds)
        {
            MarkGrade(GetTrans("rank_guild"), m_grade);
            // Has to be replaced before InitItemCount, because the row callback indexes this
            // field. A grade without guilds becomes an empty list.
            m_gDatas = result.gData.GetGuildRankInfoByGrade(m_grade) ?? [];
            // The callback captures the window and not the list of one grade, so the same scroll
            // view serves the other grades too.
            m_gScrollview ??= MakeList(GetTrans("gScrollView")!, GetTrans("rank_guild", "rankItem")!, _cell, RowsInSight, (row, i) =>
            {
                row.Name = $"guild_rank_{i}";
                ShowGuild(row, m_gDatas[i]);
            });
            m_gScrollview.InitItemCount(m_gDatas.Count);
            ShowOwnGuild(GetTrans("rank_guild", "selfRank"));
        }
        else
        {
            m_pScrollview ??= MakeList(GetTrans("pScrollView")!, GetTrans("rank_person", "rankItem")!, _cell, RowsInSight, (row, i) =>
            {
                row.Name = $"person_rank_{i}";
                ShowFighter(row, m_pDatas[i]);
            });
            m_pScrollview.InitItemCount(m_pDatas.Count);
            ShowHero(GetTrans("rank_person", "selfRank"));
        }
    }

    private void ShowGuild(Node? row, GvgGuildRankInfo line)
    {
        const int PrizeText = 6113109;
        ShowRank(row, line.rank);
        SetLabel(GetTrans(row, "label_guild"), TextMarkup.Defuse(line.name));
        SetLabel(GetTrans(row, "label_grade"), string.IsNullOrEmpty(line.leader_zname) ? TextData.GetText(NothingText) : line.leader_zname);
        SetLabel(GetTrans(row, "label_score"), $"{line.score}");
        SetLabel(GetTrans(row, "label_ number"), $"{line.num}");
        // A guild's prize is looked up by the grade and rank of its own line, and its goods stand
        // directly in the reward row.
        ShowBox(row, GoodsOf(GuildBattleRewardMgr.GetResGuildJZReward(line.grade, line.rank, OfGuilds)), PrizeText);
    }

    private void ShowOwnGuild(Node? row)
    {
        // The figures are shown just under the tab of the own grade. A guild of grade 2 appears as
        // unranked while tab 1 is open, as does one with rank 0.
        if (selfGData.grade == m_grade && selfGData.rank != 0)
        {
            ShowGuild(row, selfGData);
            return;
        }
        ShowUnranked(row);
        SetLabel(GetTrans(row, "label_guild"), GuildSys.Instance.GetGuildName());
        SetLabel(GetTrans(row, "label_score"), TextData.GetText(NothingText));
        SetLabel(GetTrans(row, "label_ number"), TextData.GetText(NothingText));
        // Comes from the guild's own grade, not from the chosen tab, and stays empty when the
        // table has no such row.
        SetLabel(GetTrans(row, "label_grade"), GuildBattleRewardMgr.GetResGuildJZRewardByGrade(selfGData.grade)?.group_title ?? "");
        SetActive(GetTrans(row, "ico_box"), false);
    }

    private void ShowFighter(Node? row, GvgPersonRankInfo line)
    {
        ShowRank(row, line.rank);
        SetLabel(GetTrans(row, "label_name"), TextMarkup.Defuse(line.name));
        // The guild column gets the own guild's name for each line, and the prize below is found
        // with the own guild's grade: the list is treated as one of guild mates.
        SetLabel(GetTrans(row, "label_guild"), GuildSys.Instance.GetGuildName());
        SetLabel(GetTrans(row, "label_score"), $"{line.point}");
        SetLabel(GetTrans(row, "label_ kill"), $"{line.total_kill}");
        SetLabel(GetTrans(row, "label_maxkill"), $"{line.max_win}");
        // Unlike a guild's goods, a fighter's prize goes through the drop table, so DropsOf is
        // used here and not GoodsOf.
        ShowBox(row, DropsOf(GuildBattleRewardMgr.GetResGuildJZReward(selfGData.grade, line.rank, OfFighters)), (int)EnumText.ET_Inside);
    }

    private void ShowHero(Node? row)
    {
        // The line has to carry a rank and belong to the character signed in; otherwise the row is
        // filled from the account with placeholder texts.
        if (result.mPData is { rank: not 0 } own && own.rid == CAccMgr.Instance.RID)
        {
            ShowFighter(row, own);
            return;
        }
        ShowUnranked(row);
        SetLabel(GetTrans(row, "label_name"), CAccMgr.Instance.Name);
        SetLabel(GetTrans(row, "label_guild"), GuildSys.Instance.GetGuildName());
        foreach (var column in (string[])["label_score", "label_ kill", "label_maxkill"])
        {
            SetLabel(GetTrans(row, column), TextData.GetText(NothingText));
        }
        SetLabel(GetTrans(row, "label_grade"), GuildBattleRewardMgr.GetResGuildJZRewardDefault()?.group_title ?? "");
        SetActive(GetTrans(row, "ico_box"), false);
    }
}
