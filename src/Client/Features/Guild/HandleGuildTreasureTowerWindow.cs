/*
 * Draws a ring of squares, a die, and a prize box for each floor. RefreshView copies position and
 * floor from the server's board; StartRoll then starts YieldStep, which moves the marker on its
 * own copy, runs Climb whenever it passes the start, and ends with m_onMoveEnd. While m_leftStep
 * is above 0, MayClick refuses clicks. InitWindow ends a walk that is still going, both on opening
 * and on closing.
 */
namespace Client;

/// <summary>The board of the treasure tower with its die. While the marker walks, the window counts steps and floors by itself.</summary>
public sealed class HandleGuildTreasureTowerWindow : GuildWindow
{
    public Action? m_onRollClicked, m_onBuyClicked, m_onMoveEnd, refreshNum;
    public Action<int>? m_onBoxClicked;
    public Action<int, bool>? m_onBoxPressed;

    /// <summary>The throw and the steps are not shown.</summary>
    public bool isJump;

    /// <summary>The count of throws pulses when it is next written.</summary>
    public bool isScale;

    private const string SkipKey = "key_trCheck", Box = "floor";
    private const int StepsLeftText = 100428, IdleSeconds = 10;
    private const float m_stepInterval = 0.3f;

    /// <summary>The die's movements for the throws 1 to 6.</summary>
    private static readonly string[] s_throws = ["dongzuo2", "dongzuo1", "dongzuo5", "dongzuo3", "dongzuo6", "dongzuo4"];

    /// <summary>
    /// m_items is indexed by square, with the start at 0; m_boxes begins with floor 1 at index 0.
    /// </summary>
    private Node[] m_items = [], m_boxes = [];
    private Node? m_dice, m_timesLabel;
    /// <summary>
    /// m_curStep and m_curFloor run ahead of the server's board during a walk, until RefreshView
    /// writes them again.
    /// </summary>
    private int m_curStep, m_leftStep, m_curFloor = 1, m_timeValue = IdleSeconds;
    private bool isFirst = true;

    protected override bool IsFullCoverage => true;

    protected override bool HasScrollView => true;

    private Node? Title => GetTrans("title1");

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        // Must go back to 0 along with the stopped routine, for nothing else would count it down
        // and MayClick would go on refusing clicks.
        m_leftStep = 0;
        StopRoutine(nameof(YieldStep));
        SetActive("model(put here)", open);
        if (open)
        {
            SetDiceLayer();
        }
        else
        {
            Guilds.CutMoveShort();
        }
    }

    public void ClearDelegate()
    {
        m_onRollClicked = null;
        m_onBuyClicked = null;
        m_onBoxClicked = null;
        m_onBoxPressed = null;
        refreshNum = null;
    }

    public void RefreshView(SCGuildDiceDataRsp? board)
    {
        if (board == null)
        {
            return;
        }
        (m_curStep, m_curFloor) = (board.currGrid, board.layer);
        // Square 0 is the start and carries no reward, so the loops over rewards begin at 1.
        for (var grid = 1; grid < m_items.Length; grid++)
        {
            var item = GetResItem(RewardOn(board, grid).id);
            SetSprite(GetTrans(m_items[grid], "ico"), item?.icon);
            TarvoUITools.CheckGemIsCanShow(m_items[grid], item, true, GetTrans(m_items[grid], "ico"), 0, 2);
            SetItemQulity(GetTrans(m_items[grid], "quality"), item);
            SetCheckIcon(grid, board.diceGridRewardStatus.ElementAtOrDefault(grid) != 0);
            InitClickToolShowItem(m_items[grid], item);
        }
        RefreshNumberDisplay(board);
        ShowMarker(blinks: true);
        for (var floor = 1; floor <= GuildSys.Floors; floor++)
        {
            // rewardStatus counts from 0: floor 1 is entry 0. A missing entry reads as 0, a locked
            // box.
            RefreshBox(floor, board.rewardStatus.ElementAtOrDefault(floor - 1));
        }
        if (isFirst)
        {
            // Stays true until Play reports success, so a die without its animator is tried again
            // at the next refresh.
            isFirst = m_dice?.GetBelow<Animator>()?.Play("dingge") != true;
        }
        SetLimitLabel();
        ShowWeek(board);
        ShowFloor(Version.Instance.CheckIsVietnam() || Version.Instance.CheckIsThailand());
        Write(Title, "notelabel", TextData.GetText(StepsLeftText, "0"));
        SetTimes(board.surplus_times);
    }

    public void RefreshNumberDisplay(SCGuildDiceDataRsp? board)
    {
        // Amounts follow the window's own m_curFloor, not the board's layer, so during a climb
        // they can show the floor just reached. RefreshView therefore sets the floor before it
        // calls this.
        for (var grid = 1; board != null && grid < m_items.Length; grid++)
        {
            Write(m_items[grid], "value", $"x{GuildSys.AmountOn(m_curFloor, RewardOn(board, grid).num)}");
        }
    }

    public void SetTimes(int times)
    {
        // The flag is used up by one call, so one roll or purchase gives one pulse.
        if (isScale)
        {
            isScale = false;
            Restart(m_timesLabel);
        }
        SetLabel(m_timesLabel, times);
    }

    public void SetCheckIcon(int index, bool obtain)
    {
        // The animation restarts only when a tick newly appears; setting the same state again does
        // nothing.
        if (GetTrans(m_items[index], "checkico") is { } tick && tick.OwnActive != obtain)
        {
            tick.SetActive(obtain);
            Restart(obtain ? tick : null);
        }
    }

    /// <summary>Only checks the floor; taking a box shows nothing but its gains.</summary>
    public void ShowLingQuEffect(int floor, bool show) => BoxOf(floor);

    public void ShowRewardTips(bool show, List<string> icons, List<int> qualities, List<string> texts)
    {
        const int Slots = 4;
        SetActive("floorrewardtips", show);
        // Icons past the fourth are dropped and unused slots hidden. The length of icons rules, so
        // the other two lists must be at least as long, up to four.
        for (var i = 0; show && i < Slots; i++)
        {
            var slot = GetTrans("floorrewardtips", $"item{i + 1}");
            SetActive(slot, i < icons.Count);
            if (i < icons.Count)
            {
                SetSprite(GetTrans(slot, "ico"), icons[i]);
                SetQulity(GetTrans(slot, "frame"), qualities[i]);
                Write(slot, "label", texts[i]);
            }
        }
    }

    public void StartRoll(int steps)
    {
        // Set before the routine starts, so clicks are refused from the throw on and not only from
        // the first step.
        m_leftStep = steps;
        if (steps is >= 1 and <= 6)
        {
            // The normal movements are not in numeric order and go through the table: a 3 plays
            // dongzuo5. The short ones carry the number itself: a 3 plays dongzuo_dingge03.
            m_dice?.GetBelow<Animator>()?.Play(isJump ? $"dongzuo_dingge0{steps}" : s_throws[steps - 1]);
        }
        DelayMove();
    }

    /// <summary>Puts the two side panels at the edges of the picture.</summary>
    public void SetSidePosition()
    {
        // Positions are measured from the middle: a width of 1280 puts the panels at -640 and 640.
        // Without a window manager both go to 0.
        var half = (TarvoWindowMgr.Instance?.GetScreenWidth() ?? 0) / 2;
        GetTrans("tip")!.LocalPosition = GetTrans("tip")!.LocalPosition with { X = -half };
        GetTrans("totalreward")!.LocalPosition = GetTrans("totalreward")!.LocalPosition with { X = half };
    }

    public override void HandleWidgetPressed(PressRecord pressObj) => onBoxPressed(pressObj.Node, true);

    public override void HandleWidgetRelease(PressRecord pressObj) => onBoxPressed(pressObj.Node, false);

    protected override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        // From 10, the tenth tick without a click reaches 0 and shows the effect; the count
        // returns to 10, and the next tick makes it 9 and hides the effect again.
        SetActive("fx_ui_changzhu_cangbaoge", --m_timeValue <= 0);
        m_timeValue = m_timeValue <= 0 ? IdleSeconds : m_timeValue;
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetUIElement();
        EventSys.Instance.AddHandler(Event.Guild_CanGainExpMemberChanged, SetLimitLabel);
    }

    /// <summary>
    /// Keeps a second throw, a purchase or a change of isJump from breaking into a walk.
    /// </summary>
    protected override bool MayClick(Node obj) => m_leftStep <= 0 && base.MayClick(obj);

    public override void Click(Node obj)
    {
        m_timeValue = IdleSeconds;
        switch (obj.Name)
        {
            case "bgsazi" or "rollBtn":
                Count(1204021);
                OnRollClicked();
                break;
            case "buyBtn":
                Count(1204022);
                OnBuyClicked();
                break;
            case "ico":
                OnIcoClicked(obj);
                break;
            case "checkbox":
                OnSwitchAniClicked();
                break;
        }
    }

    /// <summary>
    /// A missing square, row or reward yields an empty cbgReward, so callers need no null check.
    /// </summary>
    private static cbgReward RewardOn(SCGuildDiceDataRsp board, int grid) =>
        Tables.Find<ResCangbaoge>(board.diceGridInfos.ElementAtOrDefault(grid))?.reward.FirstOrDefault() ?? new();

    private static void Restart(Node? node) => node?.Get<Tween>()?.Restart();

    private static bool Check4_3_Ratio() =>
        TarvoWindowMgr.Instance is { } windows && Math.Abs((windows.GetScreenWidth() / (float)windows.GetScreenHeight()) - 1.3333334f) <= 0.002f;

    private void SetUIElement()
    {
        m_items = [.. Enumerable.Range(0, GuildSys.m_steps).Select(grid => GetTrans("slot_items", $"item{grid}")!)];
        m_boxes = [.. Enumerable.Range(1, GuildSys.Floors).Select(floor => GetTrans("totalreward", Box + floor)!)];
        m_timesLabel = GetTrans("play_btn", "timeslabel");
        m_dice = TarvoUITools.MakeChild(GetTrans("saizi")!, RessType.RT_MonsterPrefab, "tower_die");
        SetLabel(GetTrans("label_note"), TextData.GetText(EnumText.ET_Guild468));
        SetActive("limit", true);
        SetActive("floorrewardtips", false);
        var maySkip = CAccMgr.Instance.Level >= ConstantsData.GetIntValue(EnumConstants.EC_GuildCangbaogeJump);
        SetActive("checkbox", maySkip);
        // Skipping needs both the level and the stored choice; below the level the choice is
        // ignored but not erased.
        Show(GetTrans("checkbox"), "checkico", isJump = maySkip && Settings.GetText(SkipKey) == "setOn");
    }

    private void SetDiceLayer()
    {
        SetActive("fx_ui_xiayiceng", false);
        // Calls the overload that takes a node, not this method again.
        SetDiceLayer(GetTrans("model(put here)")!);
        if (Check4_3_Ratio())
        {
            GetTrans("saiziCam")?.Get<Camera>()?.FieldOfView = 75;
        }
    }

    private void SetLimitLabel()
    {
        Write(GetTrans("limit"), "label1", TextData.GetText(100480));
        Write(GetTrans("limit"), "label2", $"{Guilds.GetCanGainExpMemberNum(GuildActivity.TreasureTower)}/{Guilds.GetMaxGuildMemberNum()}");
        Write(GetTrans("limit"), "label3", TextData.GetText(100481));
    }

    private void ShowWeek(SCGuildDiceDataRsp board)
    {
        var (tip, level) = (GetTrans("tip"), Tables.Find<ResCangbaogeLevel>(board.level));
        Write(GetTrans(tip, "level"), "value", board.level);
        Write(GetTrans(tip, "luck"), "value", $"{board.fate}/{level?.fate}");
        ShowPrize(GetTrans(tip, "reward"), level);
        // Shows the next level's prize, with the row count as the highest id: with 10 rows, level
        // 10 asks for 11 and gets 10 again. This relies on ids running from 1 without gaps.
        ShowPrize(GetTrans(tip, "reward1"), Tables.Find<ResCangbaogeLevel>(Math.Min(board.level + 1, Tables.All<ResCangbaogeLevel>().Count())));

        void ShowPrize(Node? line, ResCangbaogeLevel? row)
        {
            // A missing row compares as false, so the line is hidden.
            SetActive(line, row?.reward.Count > 0);
            if (row?.reward is [var prize, ..])
            {
                Write(line, "value", prize.num);
                SetSprite(GetTrans(line, "ico"), GetResItem(prize.id)?.icon);
                InitClickToolShowItem(GetTrans(line, "ico"), GetResItem(prize.id));
            }
        }
    }

    private void ShowFloor(bool inDigits)
    {
        // Climb can carry m_curFloor one past the top floor; the label stays at the top.
        var floor = Math.Min(m_curFloor, GuildSys.Floors);
        Write(Title, "Floorlabel", inDigits ? $"{floor}" : TarvoTools.GetChineseNumeric(floor));
        if (Version.Instance.CheckIsVietnam())
        {
            Write(Title, "Floorlabel1", TextData.GetText(400114));
            Show(Title, "Floorlabel2", false);
        }
    }

    private void ShowMarker(bool blinks)
    {
        foreach (var (grid, item) in m_items.Index())
        {
            var frame = GetTrans(item, "selectframe")!;
            frame.SetActive(grid == m_curStep);
            frame.Get<TweenAlpha>()!.Enabled = blinks;
            // The blinking may have stopped halfway, so the frame is put back to full strength.
            SetSpriteAlpha(frame, 1);
        }
    }

    /// <summary>
    /// A floor above the last is logged and gives null; 0 or less gives null without a log.
    /// </summary>
    private Node? BoxOf(int floor)
    {
        if (floor > m_boxes.Length)
        {
            Log.Error($"index out of range {floor}");
        }
        return m_boxes.ElementAtOrDefault(floor - 1);
    }

    /// <param name="state">0 locked, 1 to be taken, 2 taken.</param>
    private void RefreshBox(int floor, int state)
    {
        // A state outside 0 to 2 leaves the box as it is.
        if (BoxOf(floor) is { } box && state is >= 0 and <= 2)
        {
            Show(box, "unlock", state == 2);
            // The lock stays for state 1 as well, but in colour and with the ring effect; only
            // state 0 greys it.
            Show(box, "lock", state != 2);
            SetGray(GetTrans(box, "lock"), state == 0, false);
            ShowHuanRaoEffect(floor, state == 1);
            ShowLingQuEffect(floor, false);
        }
    }

    private void ShowHuanRaoEffect(int floor, bool show) => Show(BoxOf(floor), "fx_ui_huanrao", show);

    private void DelayMove()
    {
        if (Node.Active)
        {
            // Started under its name so that InitWindow can stop it.
            StartRoutine(YieldStep(), nameof(YieldStep));
        }
    }

    /// <summary>
    /// Without skipping, the die gets 2 seconds and each step 0.3: a throw of 3 takes 2 + 0.9 + 0.3
    /// = 3.2 seconds before m_onMoveEnd, climbs not counted. With isJump only the last 0.3 remains,
    /// besides any climb.
    /// </summary>
    private IEnumerator YieldStep()
    {
        if (!isJump)
        {
            yield return Wait.Seconds(2);
        }
        while (m_leftStep > 0)
        {
            if (!isJump)
            {
                yield return Wait.Seconds(m_stepInterval);
            }
            Write(Title, "notelabel", TextData.GetText(StepsLeftText, $"{m_leftStep - 1}"));
            // The remainder brings the marker from the last square back to 0, and reaching 0 means
            // a new floor.
            if ((m_curStep = (m_curStep + 1) % GuildSys.m_steps) == 0)
            {
                // Climb is stepped by hand inside this routine, so the walk waits for it and
                // stopping YieldStep stops it too.
                for (var climb = Climb(); climb.MoveNext();)
                {
                    yield return climb.Current;
                }
                ShowFloor(false);
            }
            // Lowered only after any climb, so clicks stay refused during the climb of the last
            // step.
            m_leftStep--;
            ShowMarker(blinks: false);
            AudioSys.Instance.PlayEffect("UI/UI_gezi");
        }
        yield return Wait.Seconds(m_stepInterval);
        m_onMoveEnd?.Invoke();
        m_timeValue = IdleSeconds;
        ShowMarker(blinks: true);
    }

    private IEnumerator Climb()
    {
        // ShowMarker runs only after the climb, so the old frame would otherwise stay lit through
        // the waits.
        Show(m_items[^1], "selectframe", false);
        m_curFloor++;
        // With no refreshNum set, the floor is counted but effects, waits and cleared ticks are
        // left out.
        if (refreshNum == null)
        {
            yield break;
        }
        // Also holds for the first climb past the top floor; climbs after that skip this effect.
        if (m_curFloor <= GuildSys.Floors + 1)
        {
            SetActive("fx_ui_xiayiceng", true);
            yield return Wait.Seconds(1.5f);
            SetActive("fx_ui_xiayiceng", false);
        }
        for (var grid = 1; grid < m_items.Length; grid++)
        {
            // Past the top floor the ticks are still cleared, but the amounts are neither animated
            // nor refreshed.
            Restart(m_curFloor <= GuildSys.Floors ? GetTrans(m_items[grid], "value") : null);
            SetCheckIcon(grid, false);
        }
        if (m_curFloor <= GuildSys.Floors)
        {
            yield return Wait.Seconds(0.6f);
            // Tested again because ClearDelegate may have run during the waits.
            refreshNum?.Invoke();
        }
        var effect = TarvoUITools.MakeChild(GetTrans("main")!, RessType.RT_UIItem, "EnterNextFloorEffect");
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        // The timer does not hang on this routine, so the effect is removed even when the walk is
        // stopped.
        TimerSys.Instance.AddTimerEventByLeftTime(() => effect?.Destroy(), 2);
    }

    private void OnRollClicked()
    {
        if (Guilds.canClick && Guilds.TreasureLeftTime == 0)
        {
            ShowTips((int)EnumText.ET_Guild450);
        }
        else
        {
            Act(m_onRollClicked);
        }
    }

    private void OnBuyClicked() => Act(m_onBuyClicked);

    private void Act(Action? action)
    {
        if (Guilds.canClick && action != null)
        {
            action();
            // Marks the next SetTimes for a pulse; a refused click leaves the flag alone.
            isScale = true;
        }
    }

    private void OnIcoClicked(Node icon)
    {
        // The floor is read from the name two nodes above the icon: floor3 gives 3. Icons on the
        // squares have other names there and are passed over.
        if (Guilds.canClick && NumberAfter(Box, icon.Parent?.Parent) is > 0 and var floor)
        {
            m_onBoxClicked?.Invoke(floor);
        }
    }

    private void onBoxPressed(Node? icon, bool pressed)
    {
        // Only a locked box, state 0, reports press and release. Without dice data the comparison
        // with 0 is false and nothing is sent.
        if (NumberAfter(Box, icon?.Parent?.Parent) is > 0 and var floor && Guilds.m_data.m_diceData?.rewardStatus.ElementAtOrDefault(floor - 1) == 0)
        {
            m_onBoxPressed?.Invoke(floor, pressed);
        }
    }

    private void OnSwitchAniClicked()
    {
        if (Guilds.canClick)
        {
            Show(GetTrans("checkbox"), "checkico", isJump = !isJump);
            // SetUIElement reads this text back when the window is next created, and only setOn
            // counts as on.
            Settings.Set(SkipKey, isJump ? "setOn" : "setOff");
        }
    }
}
