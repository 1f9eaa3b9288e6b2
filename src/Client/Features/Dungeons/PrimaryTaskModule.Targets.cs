namespace Client;

/// <summary>In a level, the task panel shows its objectives, or the kills where those count.</summary>
public sealed partial class PrimaryTaskModule
{
    private const int Rows = 4, Reach = 2, ToNextText = 2612009, AllWonText = 2612015, BoxText = 6253016, NoMoreBoxText = 6253019, ToBoxText = 6253020;
    private const string Done = "[4be432]", Row = "sceneTarget";

    private void ListenToTargets()
    {
        foreach (var change in (ReadOnlySpan<EEventType>)[
            EEventType.UI_Msg_RefreshTargetWindow, EEventType.UI_Msg_SceneTargetComplete, EEventType.LianZhanKillNumUpdated, EEventType.ShilianKillNumUpdate])
        {
            EventSys.Instance.AddHandler(change, (_, _, _) => InitSceneTargetRoot());
        }
    }

    private static void HandleStartAI()
    {
        WrapSys.EnableAI(true);
        if (TaskCollectionSys.Instance.TargetCollection != null && TaskCollectionSys.TaskWinodw is { IsWindowActive: true })
        {
            TaskCollectionSys.Instance.GoToCollection(TaskCollectionSys.Instance.TargetCollectActor);
        }
        EventSys.Instance.AddEventNow(EEventType.AutoTargetStart);
    }

    private void InitSceneTargetRoot()
    {
        var (mode, stages) = (OnlineFuBenSys.Instance.CurrentMode, SceneSys.Instance.targetManager?.mSceneTargetsList ?? []);
        var isCounting = mode is OnlineFuBenSys.ThousandKills or OnlineFuBenSys.Trial;
        var stage = isCounting || MapMgr.Instance.isAcrossBoss() ? null : stages.Find(targets => targets.Exists(target => !target.m_reachTarget)) ?? stages.LastOrDefault();
        SetActive("target", stage is { Count: > 0 });
        SetActive("killsRoot", isCounting);
        if (mode == OnlineFuBenSys.ThousandKills)
        {
            InitQianRenZhanPanel();
        }
        else if (mode == OnlineFuBenSys.Trial)
        {
            InitShilianPanel();
        }
        else if (stage is { Count: > 0 })
        {
            var reached = Math.Min(stage.Count(target => target.m_reachTarget), stage.Count - 1);
            var first = Math.Clamp(reached - 2, 0, Math.Max(stage.Count - Rows, 0));
            SetLabel(GetTrans("tlabel"), stage[reached].GetResSceneTarget().stageText);
            for (var i = 0; i < Rows; i++)
            {
                RefreshSceneTargetItem(GetTrans(Row + i), stage.ElementAtOrDefault(first + i));
            }
        }
    }

    private void RefreshSceneTargetItem(Node? row, BaseSceneTarget? target)
    {
        SetActive(row, target != null);
        if (target?.GetResSceneTarget() is not { } goal)
        {
            return;
        }
        var need = goal.type == Reach ? 1 : goal.param2;
        var got = target.m_reachTarget ? need : (target as KillMonsterTarget)?.mKillMonsterTargets ?? (target as CollectionTarget)?.mCollectionTimes ?? 0;
        var colour = got >= need ? Done : "";
        if (got >= need && GetTrans(row, "done") is { OwnActive: false } tick)
        {
            tick.SetActive(true);
            PlayTweenAnim(tick);
        }
        SetActive(GetTrans(row, "done"), got >= need);
        SetActive(GetTrans(row, "notyet"), got < need);
        SetLabel(GetTrans(row, "label_content"), colour + goal.text);
        SetLabel(GetTrans(row, "task_label"), $"{colour}({Math.Min(got, need)}/{need})");
    }

    private void InitQianRenZhanPanel()
    {
        var (dungeons, isEarning) = (OnlineFuBenSys.Instance, DailySys.Instance.isGettingExp = !DailySys.Instance.CheckFinishQianrenzhan());
        var exp = dungeons.GetQianRenZhanExp(dungeons.m_LianzhanCount, out var toNext);
        var next = !isEarning ? "" : toNext == 0 ? TextData.GetText(AllWonText) : TextData.GetText(ToNextText, toNext.ToString());
        ShowKills(dungeons.m_LianzhanCount, dungeons.GetMaxRewardKill(), next, isEarning ? [new() { id = ItemIds.Experience, num = exp }] : []);
    }

    private void InitShilianPanel()
    {
        var (dungeons, kills) = (OnlineFuBenSys.Instance, OnlineFuBenSys.Instance.m_shilianKillNum);
        var need = dungeons.GetShilianBoxRewardByKillNum(kills)?.lianzhan ?? Array.Find(TableLoader.Instance.All<ResTrialReward>(), prize => prize.kill_num > kills)?.kill_num;
        var next = need == null ? TextData.GetText(NoMoreBoxText) : $"{TextData.GetText(BoxText, need.ToString())}: {TextData.GetText(ToBoxText, (need - kills).ToString())}";
        ShowKills(kills, need ?? 0, next, dungeons.GetShilianRewardListByKillNum(kills));
    }

    private void ShowKills(int kills, int goal, string next, List<Reward> rewards)
    {
        var share = goal > 0 ? Math.Min((float)kills / goal, 1) : 1;
        SetLabel(GetTrans("kills"), kills);
        SetLabel(GetTrans("next"), next);
        SetFillSprite(GetTrans("progress", "fill"), share);
        SetLabel(GetTrans("progress", "label"), $"{(int)(share * 100)}%");
        for (var i = 0; i < 5; i++)
        {
            SetActive("item" + (i + 1), i < rewards.Count);
            if (i < rewards.Count)
            {
                windowRoot?.SetItemIcon_num(GetTrans("item" + (i + 1)), "icon", "quality", GetTrans("item" + (i + 1), "num"), rewards[i].id, 0, rewards[i].num);
            }
        }
    }
}
