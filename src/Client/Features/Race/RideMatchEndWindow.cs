/*
 * Fills the result screen from the pushed ranking and runs the count that takes the hero out of
 * the race. InitWindow fetches the push from the logic module and then fills the own rank, the
 * list, the model and the fastest rider; the list goes through ShowRows of the base class, which
 * calls InitRankItem back for its rows. The count is static and ticked by SystemManager, so it
 * outlives a closed window and looks up the present one to refresh its label. The button and the
 * count both end in Leave.
 */
namespace Client;

/// <summary>The result of a race. It takes the hero off the course when its time is over.</summary>
public sealed class RideMatchEndWindow : RideMatchPrizeWindow
{
    /// <summary>The state in which it comes back after another window has stood in its place.</summary>
    private const int Reopened = 10;

    private const int LeaveText = 2610807, FastestTimeText = 2610815, UnrankedText = 2610816, PrizeText = 2610817, NoPrizeText = 2610818;
    private const int FirstText = 2610819, DetailText = 2610820, OwnColourText = 2610828, OthersColourText = 2610829, OwnTimeText = 2610830;
    private const int TurnXConstant = 911013, TurnYConstant = 911014, TurnZConstant = 911015, Medals = 3;
    private const float ModelScale = 0.6f;

    // The count belongs to the race: the window that comes back is another one.
    private static float m_countTime, count_sec = 100;

    private Node? m_quitSecTrans, fastestItem, fastestTips;
    private SCHorseRaceRankPush? m_horseRaceRankPushMsg;
    private string myselfColor = "", othersColor = "";
    private int m_state;

    private static bool IsSingle => RideMatchSys.Instance.IsInSinglePlay;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true);
        base.InitWindow(open, state);
        m_state = state;
        if (!open)
        {
            return;
        }
        // Without a logic module this is null; the own rank then reads as unranked and the list
        // gets no rows.
        m_horseRaceRankPushMsg = RideMatchSys.Instance.LogicModuleInstance?.RideMatchEndPushMsg;
        ShowOwnRank();
        ShowRanks();
        ShowModel();
        // A window coming back in state 10 keeps the running count; starting again would grant the
        // full wait anew. ShowLeft comes after this, so a fresh count is already set when the
        // label is written.
        if (m_state != Reopened)
        {
            StartCountDown();
        }
        ShowLeft();
        ShowFastest();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "closebtn" or "btn_leave":
                Leave();
                break;
            case "tips_btn":
                SetActive(fastestTips, fastestTips?.OwnActive == false);
                break;
            case "label_name" when CheckCanPopMenu():
                PopMenu(obj);
                break;
        }
    }

    public bool CheckCanPopMenu() => !IsSingle;

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_quitSecTrans, fastestItem, fastestTips) = (GetTrans("label_leave"), GetTrans("first", RowName), GetTrans("first", "label_detail"));
        FindRow(RowName);
        (myselfColor, othersColor) = (TextData.GetText(OwnColourText), TextData.GetText(OthersColourText));
    }

    protected override void InitRankItem(Node row, int index)
    {
        var rider = m_horseRaceRankPushMsg!.ranks[index];
        // A finished rider of rank 2 gets the icon ico_ranking_2 and no number, one of rank 4 the
        // number 4, and an unfinished one a dash whatever his rank holds.
        var (colour, hasMedal) = (IsHero(rider) ? myselfColor : othersColor, rider is { isFinished: true, rank: >= 1 and <= Medals });
        // The name is underlined only outside single play, since only there does a click on it
        // open the menu.
        SetLabel(GetTrans(row, "label_name"), IsSingle ? colour + TextMarkup.Defuse(rider.name) : TarvoTools.AddUnderlineToStr(TextMarkup.Defuse(rider.name)));
        SetActive(GetTrans(row, "high_light"), IsHero(rider));
        SetActive(GetTrans(row, "label_rankNum"), !hasMedal);
        SetLabel(GetTrans(row, "label_rankNum"), rider.isFinished ? $"{rider.rank}" : "-");
        SetActive(GetTrans(row, "ico"), hasMedal);
        if (hasMedal)
        {
            SetSprite(GetTrans(row, "ico"), $"ico_ranking_{rider.rank}");
        }
        SetLabel(GetTrans(row, "label_time"), HasArrived(rider) ? colour + TarvoTools.GetSecToShortStr(rider.time) : TextData.GetText(UnrankedText));
        // The prize hangs on isFinished, not on HasArrived: a rider against robots who has a place
        // but no time of his own still shows it.
        ShowPrize(row, rider.isFinished ? PrizeOf(rider) : null);
    }

    /// <summary>Whether a rider is the hero, by his id: a robot may have drawn the same name.</summary>
    private static bool IsHero(HorseRaceRankInfo rider) => rider.rid == CAccMgr.Instance.RID;

    /// <summary>Against robots everybody who has set out gets a place. Who was still riding at the end has no time of his own.</summary>
    private static bool HasArrived(HorseRaceRankInfo rider) =>
        rider.isFinished && !(IsSingle && rider.time >= ConstantsData.GetIntValue(EnumConstants.EC_SingleRaceSeconds));

    private static ResBattlePrize? PrizeOf(HorseRaceRankInfo rider) => RideMatchSys.Instance.GetResRideMatchePrize(RaceRules.PrizeRank(rider.rank));

    private void ShowOwnRank()
    {
        // Null when the push is missing, the hero is not in it or he has not finished. The title
        // and the reward text then take their unranked form, and ShowPrize hides the cells.
        var (root, own) = (GetTrans("self_rank_root"), m_horseRaceRankPushMsg?.ranks.Find(rider => IsHero(rider) && rider.isFinished));
        SetLabel(GetTrans(root, "text_rank_title"), own == null ? TextData.GetText(UnrankedText) : TextData.GetText(EnumText.ET_PlaceOf, $"{own.rank}"));
        SetLabel(GetTrans(root, "label_time"),
            own != null && HasArrived(own) ? TextData.GetText(OwnTimeText) + TarvoTools.GetSecToShortStr(own.time) : TextData.GetText(UnrankedText));
        // The title says it already.
        SetActive(GetTrans(root, "label_time"), own != null);
        SetLabel(GetTrans(root, "text_reward2"), TextData.GetText(own == null ? NoPrizeText : PrizeText));
        SetLabel(GetTrans("label_first"), TextData.GetText(FirstText));
        SetLabel(fastestTips, TextData.GetText(DetailText));
        ShowPrize(root, own == null ? null : PrizeOf(own));
    }

    private void ShowRanks()
    {
        SetActive("rankItemScrollView", !IsSingle);
        SetActive("rankItemScrollView2", IsSingle);
        ShowRows(IsSingle ? "rankItemScrollView2" : "rankItemScrollView", m_horseRaceRankPushMsg?.ranks.Count ?? 0);
        SetActive("bg_1", !IsSingle);
        SetActive("bg_2", !IsSingle);
        SetActive("bg_3", IsSingle);
    }

    private void ShowFastest()
    {
        var fastest = IsSingle ? null : m_horseRaceRankPushMsg?.fast_role;
        // An id of 0 stands for no fastest rider, so the item stays hidden.
        SetActive(fastestItem, fastest is { rid: not 0 });
        SetActive(fastestTips, false);
        SetActive("first", !IsSingle);
        if (fastest != null)
        {
            SetLabel(GetTrans(fastestItem, "label_name"), TarvoTools.AddUnderlineToStr(TextMarkup.Defuse(fastest.name)));
            SetLabel(GetTrans(fastestItem, "label_time"), TextData.GetText(FastestTimeText) + TarvoTools.GetSecToShortStr(fastest.time));
        }
    }

    private void ShowModel()
    {
        var (stage, mounts, figure) = (GetTrans("card3dview")!, MountSys.Instance, FashionSys.Instance.getCurClothesModelName());
        var (view, texture, turn) = (Card3DView.AddTo(stage), GetTrans(stage, "cardTexture"), GetTrans(stage, "cardpersonRoot"));
        turn?.LocalRotation = Geometry.Rotation(0, 180, 0);
        // The mounted figure needs a hero who is riding and a table row for that mount's id and
        // adv; otherwise he is shown on foot.
        if (mounts is { IsRide: true, ActiveMount: { } ridden } && mounts.GetMountForId_Level(ridden.id, ridden.adv) is { } shared)
        {
            // Encoding and decoding gives a separate copy. Setting Rotate on the shared row would
            // turn this mount wherever else that row is used.
            var row = Wire.Decode<ResMount>(Wire.Encode(shared));
            row.Rotate = new()
            {
                x = ConstantsData.GetValue(TurnXConstant),
                y = ConstantsData.GetValue(TurnYConstant),
                z = ConstantsData.GetValue(TurnZConstant)
            };
            view.InitMount(row, this, texture, turn, ModelScale);
            // The rider is put on after InitMount, because he is attached to the model it yields;
            // without an asset for him the mount stands alone.
            if (view.ModelTrans is { } mount && ResourceMgr.GetInstantiateAsset(RessType.RT_Hero, figure) is Node rider)
            {
                rider.SetActive(true);
                MountSys.RideOnMount_UI(row, mount, rider, ActorMountComponent.SingleRiderRootName);
                rider.Find("plane")?.SetActive(false);
            }
        }
        else
        {
            view.InitPlayer(figure, this, texture, turn, "mountprefabroot", ModelScale);
            view.ModelTrans?.LocalRotation = Geometry.Rotation(0, -50, 0);
        }
        turn?.Get<CapsuleCollider>()?.Enabled = false;
    }

    private void ShowLeft() => SetLabel(m_quitSecTrans, TextData.GetText(LeaveText, $"{count_sec}"));

    /// <summary>It goes on while the window is closed.</summary>
    private static void StartCountDown()
    {
        (count_sec, m_countTime) = (ConstantsData.GetValue(EnumConstants.EC_LeaveRaceWait), 0);
        SystemManager.Instance.RegisterUpdate(CountDown);
    }

    /// <summary>
    /// Called at each update. The time is set back to 0 after a step, not lowered by 1, so a step
    /// takes at least a second: with updates 0.4 seconds apart it comes at 1.2.
    /// </summary>
    private static void CountDown()
    {
        // Off the course there is nothing left to leave, so the count only removes itself.
        if (!RideMatchSys.IsOnCourse)
        {
            SystemManager.Instance.UnRegisterUpdate(CountDown);
        }
        else if ((m_countTime += Clock.Delta) >= 1)
        {
            (m_countTime, count_sec) = (0, count_sec - 1);
            (TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.saima_jiesuan_ui_window) as RideMatchEndWindow)?.ShowLeft();
            if (count_sec <= 0)
            {
                Leave();
            }
        }
    }

    private static void Leave()
    {
        // The count goes first, or after a click on the button it could run on and leave a second
        // time.
        SystemManager.Instance.UnRegisterUpdate(CountDown);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.saima_jiesuan_ui_window, false);
        RideMatchSys.Instance.ExitRideMatch();
    }

    private void PopMenu(Node label)
    {
        // A row is called rank_item plus its index, so rank_item12 gives entry 12. The fastest
        // rider's item bears the bare name and is told by its parent, first. A name without a
        // number or an index past the end gives null, and no menu opens.
        var rider = label.Parent?.Parent?.Name == "first" ? m_horseRaceRankPushMsg?.fast_role
            : int.TryParse(label.Parent?.Name.Replace(RowName, ""), out var index) ? m_horseRaceRankPushMsg?.ranks.ElementAtOrDefault(index)
            : null;
        if (rider != null && !IsHero(rider))
        {
            CRoleInfo role = new(rider.rid, rider.name, rider.level, rider.avatar, 1, rider.vip, rider.zid, rider.is_online, false, 0);
            // The data must lie in the pool before the window opens, as OpenWindow carries only
            // the state.
            UITempDataPool.InsetData(EnumUITempData.ETD_WatchPeople, new CWatchPeopleData(label, role, -1, null));
            OpenWindow(TarvoWindowEnum.watch_people_ui_window, 1);
        }
    }
}
