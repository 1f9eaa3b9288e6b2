/*
 * Spends items to raise the place that is due in the formation. Click leads to OnOKClicked or
 * OnAutoClicked, which lock the buttons, ask the server through Formation and hand the answer to
 * Start as a routine. PlayOne shows a single step, while a run goes into _unplayed, from which
 * Play10Anim applies and shows it step by step. Both end in GiveButtonsBack, which unlocks the
 * buttons and then redraws or closes. Steps left in _unplayed must still reach Formation, so
 * InitWindow and Start apply them when the show is cut short or never begins.
 */
namespace Client;

/// <summary>Raises the place whose turn it is, by one step or by a run of ten. It closes when no place is left to raise.</summary>
public sealed class PhalanxUpgradeWindow : LineupWindow
{
    private const int Run = 10, LacksItem = 10;
    private const string Upgrade = "阵法强化", StepSound = "UI/UI_zhenfa";

    private static readonly string[] s_soulEffects = ["fx_white_bao", "fx_green_bao", "fx_blue_bao", "fx_purple_bao", "fx_red_bao"];

    /// <summary>The steps of a run that the server has made and the window has not shown yet.</summary>
    private readonly Queue<SCPhalanxSpaceUpRsp> _unplayed = [];

    /// <summary>
    /// m_canUpgradePhalanx is the lock that Click obeys while a request or its show is under way.
    /// m_skip10 is kept when the window closes and shortens single steps too, since PlaySoulAnim
    /// reads it.
    /// </summary>
    private bool m_canUpgradePhalanx, m_skip10;

    /// <summary>A place before a step.</summary>
    private readonly record struct Before(int Level, int Exp, int Need, int Soul);

    /// <summary>
    /// Reads the place that is due at this moment, so take it before a step is applied. Without
    /// such a place the numbers are 0, but Need stays at least 1 because it is divided by.
    /// </summary>
    private static Before Now => new(Formation.GetCanUpgradePos()?.level ?? 0, Formation.GetCanUpgradePos()?.exp ?? 0,
        Math.Max(Formation.DueRow?.need_exp ?? 1, 1), Formation.GetCurSoul());

    public override void InitWindow(bool open, int state)
    {
        // Stopping a routine can strand two things: the time scale that PlayAnim changed and the
        // steps still queued. Both are put right before the base call and the drawing, so that the
        // window opens on the full result.
        StopRoutines();
        Clock.TimeScale = 1;
        ApplyUnplayed();
        base.InitWindow(open, state);
        if (open)
        {
            Hide(Node, ["fx_shengji", "wenzi2", .. s_soulEffects]);
            RefreshTips();
            GiveButtonsBack();
        }
    }

    public override void OnFucus()
    {
        base.OnFucus();
        RefreshItemCost();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "bg" or "closebtn":
                OnCloseClicked();
                break;
            case "skipAnim":
                DealSkipAnimBox();
                break;
            case "btn1" or "btn" when !m_canUpgradePhalanx:
                break;
            // Counts the items still missing for the chosen button. At 3 a step with 25 owned,
            // "btn" lacks 10 * 3 - 25 = 5 and shows the tip, while "btn1" gets 3 - 25 = -22 and
            // falls through to its own case.
            case "btn1" or "btn" when ((obj.Name == "btn" ? Run : 1) * Formation.GetNeedItemCount()) - Formation.GetHasNeedItemCount() is > 0 and var lack:
                ShowItemTips(Formation.DueRow?.prop ?? 0, lack, LacksItem);
                break;
            case "btn1":
                OnOKClicked();
                break;
            case "btn":
                OnAutoClicked();
                break;
        }
    }

    public void OnCloseClicked() => CloseSelf();

    public void DealSkipAnimBox() => Show(GetTrans("skipAnim"), "ico", m_skip10 = !m_skip10);

    public void RefreshTips() => SetActive("tips_root", false);

    public void RefreshProgress(float share)
    {
        const int PercentText = 101014;
        var (bar, marker) = (GetTrans("expSlider", "progressbar"), LoadFx("fx_juewei_jindutiao", GetTrans("fx_parent_bar")));
        SetActive(bar, share > 0);
        SetSlider(GetTrans("expSlider"), share);
        // The marker rides on the tip of the bar, at width times share, and is hidden when the bar
        // is empty or full.
        SetActive(marker, share is > 0 and < 1);
        marker?.LocalPosition = new(GetUIWidgetLocalSize(bar).X * share, 0, 0);
        Write(GetTrans("expSlider"), "value", TextData.GetText(PercentText, $"{MathF.Round(share * 100)}%"));
    }

    /// <summary>
    /// The needed amount must not be 0; Draw passes Now.Need, which is at least 1.
    /// </summary>
    public void RefreshProgress(float exp, float needed) => RefreshProgress(exp / needed);

    /// <summary>Plays a step that a control of the template names.</summary>
    /// <param name="time">Seconds to wait at its end.</param>
    /// <param name="timeScale">How fast the game goes meanwhile.</param>
    /// <param name="exp1">What the step has brought.</param>
    /// <param name="exp2">Not shown.</param>
    public void PlayAnim(float time, float timeScale, int fromLv, int toLv, float fromProgress, float toProgress, int exp1, int exp2)
    {
        // If this routine is stopped midway, its last line never runs, and InitWindow sets the
        // time scale back instead.
        StartRoutine(Play());

        IEnumerator Play()
        {
            Clock.TimeScale = timeScale;
            for (var soul = PlaySoulAnim(Formation.GetCurSoul(), toLv - fromLv, fromProgress, toProgress, exp1, true); soul.MoveNext();)
            {
                yield return soul.Current;
            }
            yield return Wait.Seconds(time);
            Clock.TimeScale = 1;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshGetUI, RefreshItemCost);
    }

    /// <summary>
    /// A rise first fills the rest of the old bar, so Need is added once. From 80 of 100 to the
    /// next level with 15, the gain is 100 - 80 + 15 = 35; from 80 to 95 on one level it is 15.
    /// </summary>
    private static int GainOf(Before before, SCPhalanxSpaceUpRsp step) => (step.level > before.Level ? before.Need : 0) - before.Exp + step.exp;

    private static void Report()
    {
        DataEyeSys.Instance.SendCustomEvent(Upgrade);
        DataEyeSys.Instance.SendTarvoEventData(Upgrade, Upgrade);
    }

    private void OnOKClicked()
    {
        // Taken before the request, because the show has to start from the old level and bar.
        // PlayOne does not apply the step itself, unlike Play10Anim.
        var before = Now;
        SetBtnsGray(true);
        AudioSys.Instance.PlayEffect(StepSound);
        Formation.LevelUpPhalanxPos(answer => Start(PlayOne(before, answer.body!.phalanxSpaceUpRsp)), GiveButtonsBack, true);
    }

    private void OnAutoClicked()
    {
        SetBtnsGray(true);
        Formation.ReqAutoLevelUpPhalanxPos(
            answer =>
            {
                // An answer without a body queues nothing; Play10Anim then finds no step and only
                // gives the buttons back.
                answer.body?.phalanxAutoSpaceUpRsp?.results.ForEach(_unplayed.Enqueue);
                Start(Play10Anim());
            },
            GiveButtonsBack);
    }

    /// <summary>
    /// An iterator runs nothing until it is stepped, so a sequence refused here has done no work,
    /// and what it would have taken from the queue is applied at once.
    /// </summary>
    private void Start(IEnumerator sequence)
    {
        if (m_open && !IsDestroyed)
        {
            StartRoutine(sequence);
        }
        else
        {
            ApplyUnplayed();
        }
    }

    /// <summary>
    /// Takes each step off the queue before applying it, as Play10Anim does, so no step is applied
    /// twice, and they go in the order of the answer.
    /// </summary>
    private void ApplyUnplayed()
    {
        while (_unplayed.TryDequeue(out var step))
        {
            Formation.OnReqAutoLevelUpPahalanxPos(step);
        }
    }

    private IEnumerator PlayOne(Before before, SCPhalanxSpaceUpRsp step)
    {
        Report();
        // The inner sequence is stepped by hand, so its waits reach the routine and the buttons
        // come back only after its end.
        for (var soul = PlaySoulAnim(before, step, true); soul.MoveNext();)
        {
            yield return soul.Current;
        }
        GiveButtonsBack();
    }

    private IEnumerator Play10Anim()
    {
        var m_isLevelUp = false;
        while (_unplayed.TryDequeue(out var step))
        {
            // Now is read afresh for each step, since the step before may have changed which place
            // is due. The count is taken after the dequeue, so 0 means that this is the last one.
            var (before, isLast) = (Now, _unplayed.Count == 0);
            // Applied before it is shown: if the window closes during the animation, this step is
            // already in Formation and only the rest is left for ApplyUnplayed.
            Formation.OnReqAutoLevelUpPahalanxPos(step);
            Report();
            // Skipped steps take one frame each, without sound or drawing, and only remember
            // whether a level was gained. The last step is still played, to show the result.
            if (m_skip10 && !isLast)
            {
                m_isLevelUp |= step.level > before.Level;
                yield return null;
                continue;
            }
            AudioSys.Instance.PlayEffect(StepSound);
            for (var soul = PlaySoulAnim(before, step, isLast); soul.MoveNext();)
            {
                yield return soul.Current;
            }
            // A step that rose has just played its own effect, so the remembered one is dropped.
            // If a skipped step went from level 3 to 4 and the last one stays at 4, the flag
            // survives and the effect plays after the loop.
            m_isLevelUp &= step.level == before.Level;
            Draw();
        }
        if (m_isLevelUp)
        {
            PlayLvUpAnim(true);
        }
        GiveButtonsBack();
    }

    /// <summary>The soul bursts, says what it has brought, and the bar fills.</summary>
    private IEnumerator PlaySoulAnim(Before before, SCPhalanxSpaceUpRsp step, bool isLast) => PlaySoulAnim(
        before.Soul, step.level - before.Level, (float)before.Exp / before.Need,
        (float)step.exp / Math.Max(Formation.GetPhalanxPosConfig(step.level)?.need_exp ?? 1, 1),
        GainOf(before, step), isLast);

    /// <summary>
    /// The bar runs from the old share to the number of levels risen plus the new share. With 0.8,
    /// one level and 0.1 it goes from 0.8 to 1.1, and the remainder by 1 makes 1.05 show as 0.05.
    /// m_skip10 is read at each stage, so ticking the box midway ends the filling at the next
    /// frame.
    /// </summary>
    private IEnumerator PlaySoulAnim(int m_curSoul, int risen, float from, float to, int gain, bool isLast)
    {
        const int FirstTipText = 4215, SecondSoulText = 101015, GainText = 101022;
        const float BurstSeconds = 1, BarsASecond = 3.6f;
        // Souls count from 1, while the effects and texts are found by offset: soul 3 takes effect
        // index 2 and tip 4217. Any other number gives no burst and no tip.
        var isSoul = m_curSoul is >= 1 and <= 5;
        if (isSoul && !m_skip10)
        {
            Replay(GetTrans("fx_root", s_soulEffects[m_curSoul - 1]));
            yield return Wait.Seconds(BurstSeconds);
        }
        if (isSoul)
        {
            ShowTips(FirstTipText + m_curSoul - 1, $"{gain}");
        }
        SetActive("tips_root", !m_skip10);
        // The extra line exists from soul 2 on, hence the offset of 2: soul 2 reads text 101015
        // and soul 5 reads 101018.
        Write(GetTrans("tips_root"), "label",
            (isSoul && m_curSoul > 1 ? TextData.GetText(SecondSoulText + m_curSoul - 2) + "\n" : "") + TextData.GetText(GainText) + gain);
        // The last share drawn lies short of the target; in PlayOne and Play10Anim the Draw that
        // follows sets the exact one.
        for (var filled = from; filled < risen + to && !m_skip10; filled += BarsASecond * Clock.Delta)
        {
            RefreshProgress(filled % 1);
            yield return null;
        }
        if (risen > 0)
        {
            PlayLvUpAnim(isLast);
        }
    }

    private void PlayLvUpAnim(bool isLarge)
    {
        Replay(GetTrans(isLarge ? "fx_shengji" : "wenzi2"));
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
    }

    /// <summary>
    /// Also serves as the second callback of both requests, which may come when the window is
    /// closed or destroyed; then it does nothing, and the next opening unlocks the buttons.
    /// </summary>
    private void GiveButtonsBack()
    {
        if (!IsDestroyed && m_open)
        {
            SetBtnsGray(false);
            InitWindowDetail();
        }
    }

    private void SetBtnsGray(bool gray)
    {
        m_canUpgradePhalanx = !gray;
        SetGray(GetTrans("btn1"), gray);
        SetGray(GetTrans("btn"), gray);
    }

    private void InitWindowDetail()
    {
        if (Formation.IsAtTop || Formation.GetCanUpgradePos() == null)
        {
            CloseSelf();
        }
        else
        {
            Draw();
        }
    }

    /// <summary>
    /// Returns without closing when nothing is due, so that Play10Anim can still play a level-up
    /// effect after the last step; InitWindowDetail does the closing.
    /// </summary>
    private void Draw()
    {
        if (Formation.GetCanUpgradePos() is not { } m_curPosData || Formation.DueRow is not { } row)
        {
            return;
        }
        Write("titleName", $"{Formation.GetCurPhalanx()?.name} {Formation.GetCurPhalanxLevel()}{TextData.GetText(EnumText.ET_Phalanx12)}");
        RefreshRow1(GetTrans("present"), m_curPosData, m_curPosData.level);
        RefreshRow1(GetTrans("next"), m_curPosData, m_curPosData.level + 1);
        for (var soul = 1; soul <= row.addexp.Count; soul++)
        {
            Show(GetTrans("row2", $"item{soul}"), "bg_select", soul == Formation.GetCurSoul());
        }
        RefreshItemCost();
        RefreshProgress(m_curPosData.exp, Now.Need);
        Show(GetTrans("skipAnim"), "ico", m_skip10);
    }

    private void RefreshRow1(Node? column, phalanxSpace place, int level)
    {
        var (card, row) = (Generals.GetEnableCardByID(place.card?.id ?? 0), Formation.GetPhalanxPosConfig(level));
        // A level without a row, such as the one after the highest, hides its column.
        SetActive(column, row != null);
        ShowFace(GetTrans(column, "item"), "ico", "quality", card);
        Show(column, "frame", card == null);
        SetLabelActive(GetTrans(column, "star"), card == null ? null : GetCardStar(card.m_starLevel));
        // The table holds tenths of a percent: 125 shows as +12.5% and 120 as +12%.
        Write(column, "num", FormattableString.Invariant($"+{row?.addition * 0.1:0.#}%"));
        Write(column, "level", TextData.GetText(EnumText.ET_GeneralLevel, $"{level}"));
    }

    private void RefreshItemCost()
    {
        const int StepText = 1624, RunText = 1639;
        // The event that calls this can come while the window is closed.
        if (!m_open || Formation.DueRow is not { } row)
        {
            return;
        }
        var (item, m_needItemNum, m_hasItemNum) = (GetResItem(row.prop), Formation.GetNeedItemCount(), Formation.GetHasNeedItemCount());
        foreach (var (name, button, text, steps) in new[] { ("money1", "btn1", StepText, 1), ("money", "btn", RunText, Run) })
        {
            // Each button is judged by its own total: at 3 a step with 25 owned, one step costs 3
            // and is covered, while the run costs 30 and turns red with a plus.
            var (cost, isShort) = (GetTrans("okbtn", name), steps * m_needItemNum > m_hasItemNum);
            Write(cost, "label", $"{(isShort ? "[f82b2b]" : SuitColour)}{steps * m_needItemNum}");
            Show(cost, "plus", isShort);
            SetSprite(GetTrans(cost, "quality"), item?.icon);
            InitWinClickShowItem(cost, item);
            Write(GetTrans(button), "label", TextData.GetText(text));
            Show(GetTrans(button), "redPoint", Formation.CheckRedPointPhalanxPos(steps));
        }
        Write(GetTrans("money_note"), "label", GetShowNumber(m_hasItemNum, LargeNumber));
        SetSprite(GetTrans("money_note", "quality"), item?.icon);
        InitWinClickShowItem(GetTrans("money_note"), item);
    }
}
