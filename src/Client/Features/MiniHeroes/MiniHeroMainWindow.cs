/*
 * Draws the rooms of the mini heroes, the chosen one as a model or as away, and the affinity of
 * its parents. InitWindowDetail is the one full drawing: InitData first settles m_showList and
 * m_curMiniHero, and the steps after it read those. Clicks and events change the index and then
 * draw again. Handlers are registered when the window is created, so several check m_isOpenWindow
 * before they draw. The guest book, in the other part of the class, shares the chosen hero and is
 * brought up to date in the same drawing.
 */
namespace Client;

/// <summary>The home of the mini heroes: who lives there, who is on the road, and how much they like their parents.</summary>
public sealed partial class MiniHeroMainWindow : WindowRoot
{
    private const string SkipKey = "MiniHeroSys_TravelTips_Skip", RedPoint = "ico2", BagButton = "bag", BookButton = "Guestbook";
    /// <summary>
    /// The first of nine constants in a row: three each for the camera's position, angles and
    /// scale.
    /// </summary>
    private const int CameraConstant = 1300018;

    /// <summary>Those in the slots. Who stays keeps its place.</summary>
    private readonly List<MiniHeroSys.MiniHeroData> m_showList = [];

    /// <summary>
    /// Counts from 0 in m_showList, while the names of the rooms count from 1.
    /// </summary>
    private int m_curMiniHeroIndex;
    private MiniHeroSys.MiniHeroData? m_curMiniHero;
    private bool m_isOpenWindow;
    private Card3DView? m_card3DView;
    private Node? m_messageAreaTrans, m_bubbleTipsTrans, m_affinityArea, m_MiniHeroListTrans;

    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    protected override void Opened(int state)
    {
        m_isOpenWindow = true;
        Minis.CheckHasRewards();
        // Passes false, so the window opens on the hero chosen last.
        InitWindowDetail(false);
    }

    /// <summary>
    /// Forgetting _bookOf makes the next drawing shut the guest book.
    /// </summary>
    protected override void Closed(int state) => (m_isOpenWindow, _bookOf) = (false, null);

    public override void Click(Node obj)
    {
        const int LockedText = 6200047, Granny = 430901;
        switch (obj.Name)
        {
            case "Postcard":
                OpenWindow(TarvoWindowEnum.MiniHeroPictureOverView_ui_window);
                break;
            case "shop":
                OpenWindow(TarvoWindowEnum.MiniHero_shop_ui_window);
                break;
            case "younghreo":
                OpenWindow(TarvoWindowEnum.MiniHero_collection_ui_window, 2);
                break;
            case BagButton:
                HandleBagBtnClick();
                break;
            case "player1" or "player2":
                OpenWindow(TarvoWindowEnum.MiniHero_intimacy_ui_window, 0, m_curMiniHero);
                break;
            case BookButton:
                HandleOpenMessageArea();
                break;
            case "button_rankSwitch" or "bg_input (1)":
                HandleCloseMessageArea();
                break;
            case "switch_left" or "switch_right":
                ReSelectMiniHero(obj.Name == "switch_right");
                break;
            case "msg_input":
                ShowQuickChatList();
                break;
            case "btn_send":
                SendChatMessage();
                break;
            case "btn_granny":
                CloseSelf();
                AddNavTarget(TableLoader.Instance.Find<ResNPC>(Granny)?.name ?? "");
                MapMgr.Instance.GoToNpc(Granny);
                break;
            case "lock":
                ShowTips(LockedText);
                break;
            case "quickChatCloseBtn":
                HideQuickChatList();
                break;
            // "room_2" chooses index 1. The room already chosen and rooms without a hero are
            // passed over, which spares a needless redraw with another random pose.
            case var name when Number(name, "room_") is { } slot && slot - 1 != m_curMiniHeroIndex && slot <= m_showList.Count:
                m_curMiniHeroIndex = slot - 1;
                InitWindowDetail(false);
                break;
            case var name when Number(name, "quickChat_") is { } phrase:
                SelectQuickChatItem(phrase);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitTrans();
        RegisterHandler();
    }

    /// <summary>The number that a name ends with, if it begins so.</summary>
    internal static int? Number(string name, string prefix) =>
        name.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(name.AsSpan(prefix.Length), CultureInfo.InvariantCulture, out var number)
            ? number : null;

    /// <summary>
    /// The stored text is the day on which the player chose to skip, so the choice ends by itself
    /// when the day changes.
    /// </summary>
    private static bool GetSkipState() => Settings.Has(SkipKey) && Settings.GetText(SkipKey) == TimerSys.Instance.GetCurrentDayText();

    private static void ErrorWindowSkipCB(object? isSkip, object? param2)
    {
        if (isSkip is true)
        {
            Settings.Set(SkipKey, TimerSys.Instance.GetCurrentDayText());
        }
    }

    private void InitTrans()
    {
        (m_messageAreaTrans, m_bubbleTipsTrans) = (GetTrans("left"), GetTrans("ready_tip"));
        (m_affinityArea, m_MiniHeroListTrans) = (GetTrans("affinityArea"), GetTrans("room"));
        m_ChatSelectionTrans = GetTrans(GetTrans(GetTrans(m_messageAreaTrans, "Input"), "msg_input_root"), "txt_content");
        (m_MiniHeroMessageRoot, m_messageModel) = (GetTrans(m_messageAreaTrans, "scrollView"), GetTrans("ItemModel"));
        (m_m_QuickChatSRoot, m_m_QuickChatModel) = (GetTrans("scrollView_QuickChat"), GetTrans("bg_input_Model"));
    }

    /// <param name="isReset">Choose the first one again.</param>
    private void InitWindowDetail(bool isReset)
    {
        m_curMiniHeroIndex = isReset ? 0 : m_curMiniHeroIndex;
        // Must come first: the steps below draw the hero that it chooses, or the empty state if it
        // finds none.
        InitData();
        InitHeadList();
        CreateSceneDisplay();
        InitAffinityArea();
        InitMessageArea();
        RefreshRedPoint();
    }

    private void InitData()
    {
        InitActivedHeroList();
        // An index past the end, as after a hero has left, gives null, and the window shows
        // nobody.
        m_curMiniHero = m_showList.ElementAtOrDefault(m_curMiniHeroIndex);
        // MiniHeroSys counts in its own list, which also has heroes that aren't active, so the
        // index here can't be handed over as it is. -1 stands for none. The bag window later asks
        // MiniHeroSys for the current hero.
        Minis.SetCurrentMiniHero(m_curMiniHero == null ? -1 : Minis.GetTheIndexOfMiniHeroInMyOwn(m_curMiniHero));
    }

    private void InitActivedHeroList()
    {
        // After a wedding all records are new ones.
        m_showList.RemoveAll(shown => !shown.isActive || !Minis.GetMiniHeroList().Contains(shown));
        // The filter looks into m_showList, so ToList completes it before the list grows. With A,
        // B, C shown, B gone and D new, the result is A, C, D.
        m_showList.AddRange(Minis.GetMiniHeroList().Where(owned => owned.isActive && !m_showList.Contains(owned)).ToList());
    }

    private void InitHeadList()
    {
        const int RoomsAlone = 3, RoomsOfACouple = 6;
        var rooms = MarriageSys.Instance.GetCurMarriage() != null ? RoomsOfACouple : RoomsAlone;
        // If the list node is missing, its count is null, the comparison is false and the loop
        // doesn't run.
        for (var i = 0; i < m_MiniHeroListTrans?.Children.Count; i++)
        {
            // A room is locked, empty or taken. Unmarried, rooms 1 to 3 are open and the others
            // show the lock; married, rooms 1 to 6 are open. A locked one has no owner here, so
            // the lines below hide its icon and name.
            var (slot, owned) = (GetTrans(m_MiniHeroListTrans, $"room_{i + 1}"), i < rooms ? m_showList.ElementAtOrDefault(i) : null);
            SetActive(GetTrans(slot, "lock"), i >= rooms);
            SetActive(GetTrans(slot, "icon"), owned != null);
            SetActive(GetTrans(slot, "label"), i < rooms && owned == null);
            SetActive(GetTrans(slot, "Selection"), owned != null && i == m_curMiniHeroIndex);
            SetActive(GetTrans(slot, "num1"), owned != null);
            if (owned != null)
            {
                SetSprite(GetTrans(slot, "icon"), owned.resData?.icon);
                SetLabel(GetTrans(slot, "num1"), owned.name);
            }
        }
    }

    private void CreateSceneDisplay()
    {
        const int AwayText = 6200004, SkipText = 2680013;
        SetActive("shadow_bg", m_curMiniHero is { m_state.is_out: not true });
        SetActive("away", m_curMiniHero is { m_state.is_out: true });
        SetActive("nobody", m_curMiniHero == null);
        // The model of an earlier drawing is still there and would stand in the scene of a hero
        // who is away.
        m_card3DView?.Node.SetActive(m_curMiniHero is { m_state.is_out: not true });
        if (m_curMiniHero is not { } shown)
        {
            return;
        }
        if (shown.m_state?.is_out != true)
        {
            CreatModel(shown);
            return;
        }
        SetLabel(GetTrans("away", "label"), TextData.GetText(AwayText, shown.name));
        // The notice comes with each drawing of a hero who is away, until the player skips it for
        // the day.
        if (!GetSkipState())
        {
            // These settings are static and must be filled before OpenInTurn.
            HandleErrorWindow.m_contentStr = TextData.GetText(AwayText, shown.name);
            (HandleErrorWindow.m_skipStr, HandleErrorWindow.m_skipCallBack) = (TextData.GetText(SkipText), ErrorWindowSkipCB);
            HandleErrorWindow.OpenInTurn();
        }
    }

    /// <summary>Shows it in one of its poses.</summary>
    private void CreatModel(MiniHeroSys.MiniHeroData shown)
    {
        // A kind without poses has nothing to choose from, so no model is made.
        if (shown.resData is not { action.Count: > 0 } row)
        {
            return;
        }
        // The same index goes to InitMiniHero and to SetRandomSetting, so that the model and its
        // place, scale and shadow belong to one pose.
        var (pose, stage) = (Dice.Shared.Range(0, row.action.Count), GetTrans("bg10"));
        m_card3DView = Card3DView.AddTo(GetTrans(stage, "card3dview")!);
        m_card3DView.InitMiniHero(row.ID, this, GetTrans(stage, "cardTexture"), GetTrans(stage, "cardpersonRoot"), pose);
        GetTrans(m_card3DView.Node, "cardpersonRoot")?.Get<CapsuleCollider>()?.Enabled = false;
        SetRandomSetting(row.action[pose]);
    }

    private void SetRandomSetting(AnimationParams pose)
    {
        // Reads three constants that follow each other as x, y and z. With CameraConstant the
        // position is 1300018 to 1300020, the angles start at 1300021 and the scale at 1300024.
        static Vector3 Constants(int first) => new(ConstantsData.GetValue(first), ConstantsData.GetValue(first + 1), ConstantsData.GetValue(first + 2));
        // Relies on CreatModel having set m_card3DView just before.
        var view = m_card3DView!;
        view.Node.LocalPosition = new(pose.positionX, pose.positionY, pose.positionZ);
        if (view.ModelTrans is { } body)
        {
            (body.LocalScale, body.LocalAngles) = (new(pose.scaleX, pose.scaleY, pose.scaleZ), new(pose.rotateX, pose.rotateY, pose.rotateZ));
        }
        if (GetTrans(view.Node, "cardModelCamera") is { } camera)
        {
            (camera.LocalPosition, camera.LocalAngles, camera.LocalScale) = (Constants(CameraConstant), Constants(CameraConstant + 3),
                Constants(CameraConstant + 6));
        }
        if (GetTrans(view.Node, "cardpersonRoot")?.Get<CDragRotate>() is { } drag)
        {
            // Clears what was playing before the new pose starts.
            drag.ClearAnim();
            drag.MiniHeroPlayAction(pose.ani);
        }
        GetTrans("shadow_bg")?.LocalPosition = new(pose.shadowX, pose.shadowY, pose.shadowZ);
    }

    private void InitAffinityArea()
    {
        SetActive(m_affinityArea, m_curMiniHero != null);
        SetActive(GetTrans(m_affinityArea, "player2"), m_curMiniHero?.partner != null);
        SetAffinityItem(GetTrans(m_affinityArea, "player1"), m_curMiniHero?.Own);
        // The first place is this player's, the second the other parent's, and the second is
        // hidden and left unfilled when there is no partner.
        SetAffinityItem(GetTrans(m_affinityArea, "player2"), m_curMiniHero?.partner == null ? null : m_curMiniHero.Other);
    }

    private void SetAffinityItem(Node? node, MiniHeroSys.MasterData? parent)
    {
        if (parent == null || TableLoader.Instance.Find<ResAvatar>(parent.avatar) is not { } looks)
        {
            return;
        }
        SetSprite(GetTrans(node, "head"), looks.head1);
        // Takes apart what GetAffinityLevelPercentStr puts together: "2_250" gives the label 2 and
        // the slider 0.25.
        if (GetAffinityLevelPercentStr(parent.affinity).Split('_') is [var level, var thousandths])
        {
            SetLabel(GetTrans(GetTrans(node, "icon"), "label"), level);
            SetSlider(GetTrans(node, "bg1"), int.Parse(thousandths, CultureInfo.InvariantCulture) / 1000f);
        }
    }

    /// <summary>The level of some affinity, and the thousandths of the way to the next: "2_250".</summary>
    public static string GetAffinityLevelPercentStr(int affinity)
    {
        var level = 0;
        // Each row holds the affinity needed for one step, not the sum so far, so the steps passed
        // are taken off one by one. With steps of 100 and 200, an affinity of 150 passes the
        // first, leaves 50 and gives "1_250".
        foreach (var row in TableLoader.Instance.All<ResAffinity>())
        {
            if (affinity < row.exp)
            {
                // The long factor keeps the product from overflowing an int. The check for 0 keeps
                // a step of no size from dividing by zero.
                return $"{level}_{(row.exp == 0 ? 0 : affinity * 1000L / row.exp)}";
            }
            level++;
            affinity -= row.exp;
        }
        // Past the last step there is no next level to measure, so the share is 0: 300 with those
        // steps gives "2_0".
        return $"{level}_0";
    }

    private void ReSelectMiniHero(bool isNext)
    {
        var index = m_curMiniHeroIndex + (isNext ? 1 : -1);
        // The arrows stop at both ends and don't run round.
        if (index >= 0 && index < m_showList.Count)
        {
            m_curMiniHeroIndex = index;
            InitWindowDetail(false);
        }
    }

    private void HandleBagBtnClick()
    {
        if (m_curMiniHero != null)
        {
            // Hands over the heroes in the order of the rooms, so the arrows of the bag window
            // follow it.
            OpenWindow(TarvoWindowEnum.MiniHeroBag_ui_window, 0, m_showList);
            return;
        }
        // With no hero to pack for, the player is asked first, and the callback leads to the
        // collection.
        HandleErrorWindow.m_contentID = 6200025;
        HandleErrorWindow.m_okCallBack = static (_, _) => OpenWindow(TarvoWindowEnum.MiniHero_collection_ui_window, 2);
        HandleErrorWindow.OpenInTurn(1);
    }

    private void RefreshRedPoint()
    {
        SetActive(GetTrans("Postcard", RedPoint), Minis.CheckPicCanLevelUpAll());
        RefreshBagRedPoint();
        SetActive(GetTrans("younghreo", RedPoint), Minis.CheckMiniHeroCanBeActived());
        // Without a hero the count is null, the comparison is false and the point is hidden.
        SetActive(GetTrans(BookButton, RedPoint), m_curMiniHero?.GetUnreadMessageNum() > 0);
    }

    private void RefreshBagRedPoint()
    {
        const int BubbleSeconds = 5;
        var isReady = Minis.CheckMiniHeroHasAnythingCanUse(m_curMiniHero);
        SetActive(GetTrans(BagButton, RedPoint), isReady);
        SetActive(m_bubbleTipsTrans, isReady);
        if (isReady)
        {
            // The bubble goes after five seconds, while the red point on the bag stays as long as
            // there is something to use.
            TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    // The timer isn't tied to the window, which may be destroyed before it fires.
                    if (!IsDestroyed)
                    {
                        SetActive(m_bubbleTipsTrans, false);
                    }
                },
                BubbleSeconds);
        }
    }

    private void RegisterHandler()
    {
        // Called once, from CreateWindow. Closed takes none of these off, so a handler can run
        // while the window is shut.
        var events = EventSys.Instance;
        events.AddHandler(Event.MiniHeroNewAdd, OnNewAdd);
        events.AddHandler(Event.ActiveStateChange, OnActiveChange);
        events.AddHandler(Event.MiniHeroTravelStateChange, OnChange);
        events.AddHandler(Event.MIniHeroNameChanged, OnChange);
        events.AddHandler(Event.MIniHeroGotNewMessage, OnNewMessage);
        events.AddHandler(Event.MiniHeroRewardUpdated, OnReward);
        events.AddHandler(Event.MIniHeroOpenRewardWindow, OnOpenReward);
        events.AddHandler(Event.MiniHeroRefreshRedPointInMainWindow, RefreshRedPoint);
        events.AddHandler(Event.MiniHeroDivorce, OnDivorce);
    }

    private void OnNewAdd()
    {
        // Renews the data and the rooms only; the model keeps its pose.
        InitData();
        InitHeadList();
    }

    /// <summary>Each handler draws only what is seen; opening the window draws all of it.</summary>
    private void OnActiveChange() => Redraw(isReset: true);

    private void OnChange() => Redraw(isReset: false);

    private void Redraw(bool isReset)
    {
        // Done even while the window is closed, so that its next opening starts with the first
        // hero.
        m_curMiniHeroIndex = isReset ? 0 : m_curMiniHeroIndex;
        if (m_isOpenWindow)
        {
            // The index is already reset above where needed, hence false.
            InitWindowDetail(false);
        }
    }

    private void OnReward() => Minis.CheckHasRewards();

    private void OnOpenReward(MiniHeroSys.MiniHeroData data)
    {
        if (m_isOpenWindow)
        {
            Minis.OpenRewardCheckWindow(data);
        }
    }

    private void OnDivorce()
    {
        if (m_isOpenWindow)
        {
            HandleErrorWindow.m_contentID = 6200050;
            // Goes through the window manager, as a static callback has no window of its own to
            // close.
            HandleErrorWindow.m_okCallBack = static (_, _) => TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.MiniHeroMain_ui_window, false);
            HandleErrorWindow.OpenInTurn();
        }
    }
}
