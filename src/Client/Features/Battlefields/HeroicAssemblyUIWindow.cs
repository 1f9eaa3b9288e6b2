namespace Client;

/// <summary>The way into the battles between guilds: the own grade, what it brings, when it begins, and how it went last.</summary>
public sealed class HeroicAssemblyUIWindow : HeroicWindow
{
    private const int UsualGrade = 3, MostLevels = 5, AskSeconds = 10;

    private ActivityTimeMgr? m_timeMgr;
    private DanGrade danGrade = new(UsualGrade, 0);
    private int m_leftTime, m_rewardType, _seconds;
    private bool onOpenDay;

    protected override void Opened(int state)
    {
        const int HoursText = 6113230;
        m_timeMgr = Manager.GetActivityTimeMgr();
        onOpenDay = m_timeMgr?.OnOpenDay() == true;
        RegisterPerSecondUpdate(UpdateOnPer);
        SetLabel(GetTrans("time"), TextData.GetText(HoursText));
        ShowRewardDetails(false, OfGuilds, UsualGrade);
        ShowGrade();
        Manager.AskForGrade(() =>
        {
            if (m_open)
            {
                ShowGrade();
                UpdateOnPer();
            }
        });
        UpdateOnPer();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "HeroicList":
                Manager.GetLastResultFromSvr(result => Open(TarvoWindowEnum.HeroicList_ui_window, result.empty));
                break;
            case "Live":
                Manager.GetRealTimeInfoFromSvr(info => Open(TarvoWindowEnum.HeroicAssembly_live_ui_window, info.empty), false);
                break;
            case "reward" or "guildTitle":
                ShowRewardDetails(true, OfGuilds, danGrade.grade);
                break;
            case "personTitle":
                ShowRewardDetails(true, OfFighters, danGrade.grade);
                break;
            case "tip_close":
                ShowRewardDetails(false, m_rewardType, danGrade.grade);
                break;
            case "participateBtn":
                Battles.RequestApply(JingZhouBattleType.GuildJingZhou, null);
                break;
            case var _ when GradeOf(obj) is { } grade:
                ShowRewardDetails(true, m_rewardType, grade);
                break;
        }
    }

    private void ShowGrade()
    {
        danGrade = Manager.danGrade.grade == 0 ? new(UsualGrade, 0) : Manager.danGrade;
        var row = GuildBattleRewardMgr.GetResGuildJZReward(danGrade.grade, danGrade.rank, OfGuilds);
        SetSprite(GetTrans("left", "gradeIcon"), row?.group_icon);
        SetLabel(GetTrans("left", "gradeLabel"), row?.group_title ?? "");
        SetLabel(GetTrans(GetTrans("left", "ranking"), "num"), danGrade.rank < 1 ? TextData.GetText(NoRankText) : $"{danGrade.rank}");
        ShowRewards(GetTrans("rewardItem"), GoodsOf(GuildBattleRewardMgr.GetResGuildJZRewardByGrade(danGrade.grade)));
    }

    private static void Open(TarvoWindowEnum window, bool isEmpty)
    {
        if (isEmpty)
        {
            ShowTips(NoneYetText);
        }
        else
        {
            OpenWindow(window);
        }
    }

    private void UpdateOnPer()
    {
        const int ComingText = 6113099, OtherDayText = 6113117, OverText = 6113118;
        m_leftTime = onOpenDay ? m_timeMgr!.GetLeftTimeForActivityStart(false) : -1;
        var isOn = m_leftTime == 0;
        if (isOn && !Manager.HasLastRoundBegun && ++_seconds % AskSeconds == 0)
        {
            // Rounds begin without a word to those who don't take part.
            Manager.AskForGrade(static () => { });
        }
        SetActive("HeroicList", !isOn);
        SetActive("Live", isOn);
        SetActive("participateBtn", isOn && !Manager.HasLastRoundBegun);
        SetActive("leftTime", !isOn);
        SetLabel(GetTrans("leftTime"), !onOpenDay ? TextData.GetText(OtherDayText)
            : m_leftTime > 0 ? TextData.GetText(ComingText, TarvoTools.GetTimeStrHourMinSec(m_leftTime)) : TextData.GetText(OverText));
    }

    private void ShowRewardDetails(bool show, int type, int grade)
    {
        SetActive("reward_tip", show);
        if (!show)
        {
            return;
        }
        m_rewardType = type;
        InitSelectFx(GetTrans("guildTitle"), type == OfGuilds);
        InitSelectFx(GetTrans("personTitle"), type == OfFighters);
        MarkGrade(GetTrans("reward_tip"), grade);
        var levels = grade switch { 2 => Battles.g2levelCount, 3 => Battles.g3levelCount, _ => Battles.g1levelCount };
        for (var level = 1; level <= MostLevels; level++)
        {
            var (line, row) = (GetTrans($"grade{level}"), GuildBattleRewardMgr.GetResGuildJZRewardByID(grade, level));
            SetActive(line, level <= levels);
            if (level <= levels)
            {
                ShowRewards(line, type == OfFighters ? DropsOf(row) : GoodsOf(row));
                SetLabel(GetTrans(line, "label_rank"), (type == OfFighters ? row?.persongalrank_name : row?.grouprank_name) ?? "");
            }
        }
    }
}
