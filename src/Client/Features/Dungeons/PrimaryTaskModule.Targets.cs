namespace Client;

/// <summary>In a level, the task panel shows its objectives, or the kills where those count; in the guild's challenge, its ranks.</summary>
public sealed partial class PrimaryTaskModule
{
    private const string Done = "[4be432]", TargetRow = "sceneTarget", Flash = "shuaxinrenwu";

    private List<List<BaseSceneTarget>> mSceneTargetsList = [];

    /// <summary>The stage that is shown, and how many of its objectives are reached.</summary>
    private int m_stageTargetIndex, m_targetIndex;

    /// <summary>The first stage is done.</summary>
    private bool m_stageCompleteFlag;

    private Node? targetRoot, targetScrollViewRoot, target, m_ThousandKillProgress;
    private CScrollConstruct? _targetKind;
    private TarvoScollView? targetScrollView;
    private float progressFactor;
    private int m_lastExp;
    private TarvoLimitScrollView? m_zhujiuScrollview;
    private List<SCGuildKHeroRankData> m_zhujiuRank = [];

    public static void HandleStartAI()
    {
        TaskSys.SwitchAi(ActorManager.Instance.GetHeroActor(), true);
        if (TaskCollectionSys.Instance.TargetCollection != null && TaskCollectionSys.TaskWinodw is { IsWindowActive: true })
        {
            TaskCollectionSys.Instance.GoToCollection(TaskCollectionSys.Instance.TargetCollectActor);
        }
        EventSys.Instance.AddEventNow(Event.AutoTargetStart);
    }

    public static void HandleStopAI() => TaskSys.SwitchAi(ActorManager.Instance.GetHeroActor(), false);

    public void HandleAIEnable()
    {
        if (ActorManager.Instance.GetHeroActor()?.GetActorComponent<ActorAIComponent>() != null)
        {
            RefreshTargetFX();
        }
    }

    private void CreateTargets()
    {
        (targetRoot, targetScrollViewRoot) = (GetTrans(taskRoot, "teamtarget"), GetTrans(taskRoot, "teamtarget_scroll_view"));
        (target, _targetKind) = (GetTrans(targetRoot, "target"), Construct(GetTrans(targetRoot, "targetitem")!));
        var events = EventSys.Instance;
        events.AddHandler(Event.UI_Msg_RefreshTargetWindow, RefreshTargetTab);
        events.AddHandler(Event.LianZhanKillNumUpdated, RefreshQianRenZhanPanel);
        events.AddHandler(Event.ShilianKillNumUpdate, RefreshShilianPanel);
        events.AddHandler(Event.UI_Msg_RefreshZhujiuRank, InitZhujiuRankRoot);
        events.AddHandler(Event.UI_Msg_ShowZhujiuUI, InitZhujiuRankRoot);
    }

    private void RefreshTargetTab()
    {
        if (curTabState != TabState.TARGET || !m_open)
        {
            return;
        }
        if (IsInSingleLevel)
        {
            InitSingleFubenTarget();
            return;
        }
        InitSceneTargetRoot();
        InitCommon();
    }

    private void InitSingleFubenTarget()
    {
        ShowTabs(hasTeam: false);
        // The objectives may come after the window has opened.
        ShowLevelPanel(null);
        InitSceneTargetRoot();
        SetTeamFollowBtnState();
    }

    /// <summary>Shows one of the three things that the first tab has for a level.</summary>
    private void ShowLevelPanel(string? name)
    {
        SetActive(taskOpenRoot, true);
        ShowFirstTab(TabState.TARGET);
        foreach (var panel in (string[])["target", "qianrenzhan", "shilian"])
        {
            SetActive(GetTrans(targetRoot, panel), panel == name);
        }
    }

    private void InitSceneTargetRoot()
    {
        m_stageTargetIndex = 0;
        if (CheckIsQianRenZhan() || CheckIsAcrossBoss() || CheckIsShilianFuben() || mSceneTargetsList is not [{ Count: > 0 } first, ..])
        {
            return;
        }
        m_stageCompleteFlag = first.TrueForAll(goal => goal.m_reachTarget) && mSceneTargetsList is [_, { Count: > 0 }, ..];
        m_stageTargetIndex = m_stageCompleteFlag ? 1 : 0;
        var stage = mSceneTargetsList[m_stageTargetIndex];
        m_targetIndex = Math.Min(stage.Count(goal => goal.m_reachTarget), stage.Count - 1);
        ShowLevelPanel("target");
        SetActive(targetScrollViewRoot, true);
        targetScrollView ??= new(targetScrollViewRoot, [_targetKind!], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true);
        RefreshSceneTargetScrollView();
        if (m_targetIndex > 2)
        {
            targetScrollView.SetLookPosition(new(0, (m_targetIndex - 2) * (_targetKind!.m_gb.Get<BoxCollider>()?.Size.Y ?? 0), 0));
        }
    }

    private void RefreshSceneTargetScrollView()
    {
        var stage = mSceneTargetsList[m_stageTargetIndex];
        // The panel may still be hidden while the level opens.
        SetLabel(GetTrans(target, "tlabel"), stage[m_targetIndex].GetResSceneTarget().stageText);
        SetActive(GetTrans(target, "fx_tishi"), true);
        Restart(GetTrans(target, "fx_tishi")?.Find(Flash), m_stageCompleteFlag);
        targetScrollView?.GetScrollView([new CScrollGet(0, stage.Count, RefreshSceneTargetItem)], true);
    }

    private void RefreshSceneTargetItem(Node row, int index)
    {
        const int Kill = 1, Reach = 2, Collect = 3;
        var goal = mSceneTargetsList[m_stageTargetIndex][index];
        var (res, done) = (goal.GetResSceneTarget(), GetTrans(GetTrans(row, "star"), "done"));
        var (got, need) = res.type switch
        {
            Reach => (goal.m_reachTarget ? 1 : 0, 1),
            Kill or Collect => ((goal as KillMonsterTarget)?.mKillMonsterTargets ?? (goal as CollectionTarget)?.mCollectionTimes ?? 0, res.param2),
            _ => (0, 1),
        };
        var (isDone, wasDone) = (got >= need, done?.OwnActive == true);
        var (colour, isNews) = (isDone ? Done : "", isDone && !wasDone && m_targetIndex == index + 1);
        row.Name = TargetRow + index;
        SetActive(done, isDone);
        SetActive(GetTrans(GetTrans(row, "star"), "notyet"), !isDone);
        SetLabel(GetTrans(row, "label_content"), colour + res.text);
        SetLabel(GetTrans(row, "task_label"), $"{colour}({Math.Min(got, need)}/{need})");
        Restart(GetTrans(row, Flash), m_stageCompleteFlag || isNews);
        if (isNews)
        {
            RefreshTargetFX();
        }
    }

    private void RefreshTargetFX()
    {
        if (curTabState == TabState.TARGET)
        {
            Restart(target?.Find(Flash));
        }
    }

    private void InitKillsPanel(string name, int mostKills, bool hasTeam)
    {
        (m_ThousandKillProgress, progressFactor) = (GetTrans(GetTrans(targetRoot, name), "progress"), 1f / Math.Max(mostKills, 1));
        ShowTabs(hasTeam);
        ShowLevelPanel(name);
    }

    private void InitQianRenZhanPanel()
    {
        InitKillsPanel("qianrenzhan", OnlineFuBenSys.Instance.GetMaxRewardKill(), hasTeam: true);
        RefreshQianRenZhanPanel();
    }

    private void RefreshQianRenZhanPanel()
    {
        const int ToNextText = 2612009, AllWonText = 2612015;
        var (panel, kills) = (GetTrans(targetRoot, "qianrenzhan"), OnlineFuBenSys.Instance.m_LianzhanCount);
        var isEarning = DailySys.Instance.isGettingExp = !DailySys.Instance.CheckFinishQianrenzhan();
        var earned = OnlineFuBenSys.Instance.GetQianRenZhanExp(kills, out var toNext);
        var prize = ServerLevelBreakthroughSys.Instance.AsPaid(ItemIds.Experience, isEarning ? earned : 0);
        var exp = prize.m_num;
        SetSprite(GetTrans(panel, "exp_icon"), prize.m_id == ItemIds.Gold ? "ico_coin" : "ico_book");
        SetActive(GetTrans(panel, "exp"), isEarning);
        SetActive(GetTrans(panel, "next"), isEarning);
        SetActive(GetTrans(panel, "title"), !isEarning);
        SetLabel(GetTrans(panel, "kills"), kills);
        SetLabel(GetTrans(panel, "exp"), $"[b]{exp}");
        SetLabel(GetTrans(panel, "next"), toNext == 0 ? TextData.GetText(AllWonText) : TextData.GetText(ToNextText, $"{toNext}"));
        if (exp > m_lastExp)
        {
            PlayTweenCallBack(GetTrans(panel, "exp"), null);
        }
        m_lastExp = exp;
        if (m_ThousandKillProgress != null)
        {
            var share = Math.Min(kills * progressFactor, 1);
            SetSlider(m_ThousandKillProgress, share);
            SetLabel(GetTrans(m_ThousandKillProgress, "num"), $"{(int)(share * 100)}%");
        }
    }

    private void InitShilianPanel()
    {
        InitKillsPanel("shilian", OnlineFuBenSys.Instance.GetShilianMaxKillNum(), hasTeam: false);
        RefreshShilianPanel();
    }

    private void RefreshShilianPanel()
    {
        const int BoxText = 6253016, NoMoreBoxText = 6253019, ToBoxText = 6253020, Slots = 5;
        var (panel, kills) = (GetTrans(targetRoot, "shilian"), OnlineFuBenSys.Instance.m_shilianKillNum);
        var (rewards, bar) = (OnlineFuBenSys.Instance.GetShilianRewardListByKillNum(kills), GetTrans(panel, "progress"));
        SetLabel(GetTrans(panel, "kills"), kills);
        for (var i = 0; i < Slots; i++)
        {
            var slot = GetTrans(panel, "item" + (i + 1));
            SetActive(slot, i < rewards.Count);
            if (i < rewards.Count && PackSys.Instance.GetResItem(rewards[i].id) is { } item)
            {
                SetSprite(GetTrans(slot, "ico"), item.icon);
                SetItemQulity(GetTrans(slot, "quality"), item);
                SetLabel(GetTrans(slot, "number_label"), rewards[i].num);
            }
        }
        var need = OnlineFuBenSys.Instance.GetShilianBoxRewardByKillNum(kills)?.lianzhan
            ?? Array.Find(TableLoader.Instance.All<ResTrialReward>(), prize => prize.kill_num > kills)?.kill_num;
        var share = need > 0 ? Math.Min((float)kills / need.Value, 1) : 1;
        SetSlider(bar, share);
        SetLabel(GetTrans(bar, "num"), $"{MathF.Ceiling(share * 100)}%");
        SetLabel(GetTrans(bar, "label"), need == null ? TextData.GetText(NoMoreBoxText) : TextData.GetText(BoxText, $"{need}"));
        SetLabel(GetTrans(panel, "next"), need == null ? TextData.GetText(NoMoreBoxText) : TextData.GetText(ToBoxText, $"{need - kills}"));
    }

    private void OnZhujiuRankPush(SCPackage push)
    {
        if (push.body?.guildKHeroRankAck != null)
        {
            InitZhujiuRankRoot();
        }
    }

    private void InitZhujiuRankRoot()
    {
        if (!IsInGuildChallenge)
        {
            return;
        }
        var board = GetTrans("zhujiu_rank")!;
        SetActive("taskCloseRoot", false);
        SetActive("fujiang_right", false);
        SetActive(taskOpenRoot, false);
        SetActive(board, true);
        if (m_zhujiuScrollview == null)
        {
            m_zhujiuScrollview = TarvoLimitScrollView.GetOrAddLimitScr(board);
            m_zhujiuScrollview.Init(
                GetTrans(board, "scrollview")!, GetTrans(board, "rank")!, InitZhujiuRankItem, null, null, new(172, 26), new(1, 3),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_zhujiuRank = GuildSys.Instance.ZhujiuRanks;
        m_zhujiuScrollview.InitItemCount(m_zhujiuRank.Count);
        var own = GuildSys.Instance.ZhujiuSelfRank;
        SetActive(GetTrans(board, "selfRank"), own != null);
        if (own != null)
        {
            ShowRank(GetTrans(board, "selfRank"), own, m_zhujiuRank.FindLastIndex(guild => guild.gname == own.gname));
        }
    }

    private void InitZhujiuRankItem(Node row, int index) => ShowRank(row, m_zhujiuRank[index], index);

    private void ShowRank(Node? row, SCGuildKHeroRankData guild, int index)
    {
        SetLabel(GetTrans(row, "num"), guild.rank != 0 ? guild.rank : index + 1);
        SetLabel(GetTrans(row, "guild_name"), guild.gname);
    }
}
