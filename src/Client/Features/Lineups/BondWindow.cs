/*
 * Carries a bond from the click to its lit stars for the windows derived from it. They supply
 * Refresh and ClickBond, and call sendStartFightReq when the player asks for the next star. Once
 * the server agrees, the new level is stored in Generals, the stars light up one by one, and the
 * list is rebuilt. During that show m_isShowStarUpAnimal holds back refreshes on focus and further
 * requests.
 */
namespace Client;

/// <summary>What the two windows of bonds have in common: making one active or raising it, and lighting its stars.</summary>
public abstract class BondWindow : LineupWindow
{
    protected const string Row = "fujiang_brother_item";
    protected const int MostMembers = 5, NextText = 3216, NeedsStarsText = 4122;

    protected List<int> m_sortCardRelationshipIdList = [];
    protected bool m_isShowStarUpAnimal;

    public override void InitWindow(bool open, int state)
    {
        const int Opened = 1702001;
        base.InitWindow(open, state);
        // Lowered on opening and closing alike, so a show that never reached its end can't block
        // later requests.
        m_isShowStarUpAnimal = false;
        if (open)
        {
            GameAnalyzeSys.Instance.AddDataPacket(Opened);
            Hide(Node, "fx_shengjichenggong", "fx_jihuochenggong");
            Refresh(true);
            SetScrollViewCanDrag(true);
            NewPlayerGuideSys.Instance.CancelGuide(NewPlayerGuideModuleType.Module67, false);
        }
    }

    /// <summary>A general may have joined meanwhile.</summary>
    public override void OnFucus()
    {
        // The new level is stored before the show starts, so a refresh now could draw the final
        // stars too early.
        if (!m_isShowStarUpAnimal)
        {
            Refresh(false);
        }
    }

    public override void Click(Node obj)
    {
        const int Closed = 1702002;
        if (obj.Name == "btn_close")
        {
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshNewCombatValueWindow);
            GameAnalyzeSys.Instance.AddDataPacket(Closed);
        }
        else if (obj.Name is "step1" or "step2" or "step3")
        {
            TurnTo(obj.Name);
        }
        else
        {
            ClickBond(obj);
        }
    }

    protected static bool IsActive(CCardSys.CCardRelationshipItem bond) => bond.m_curStarLevelIsActived == 1;

    /// <summary>
    /// The star alone is not enough: a bond at the highest star that is not yet active can still be
    /// activated.
    /// </summary>
    protected static bool IsAtTop(CCardSys.CCardRelationshipItem bond) => IsActive(bond) && bond.m_starLevel >= CCardSys.MaxStarNum;

    /// <summary>A bond begins at the star of its weakest member.</summary>
    protected static int NextStar(CCardSys.CCardRelationshipItem bond) =>
        IsActive(bond) ? Math.Min(bond.m_starLevel + 1, CCardSys.MaxStarNum) : Generals.findMinStarLevelOfRelation(bond.m_ID);

    /// <summary>
    /// Asks whether the members allow one star more: an active bond at 2 is tested for 3, an
    /// inactive one for 1.
    /// </summary>
    protected static bool CheckRedPoint(CCardSys.CCardRelationshipItem bond) =>
        !IsAtTop(bond) && Generals.checkRelationIsActived(bond.m_ID, IsActive(bond) ? bond.m_starLevel + 1 : 1);

    /// <summary>
    /// An inactive bond shows no stars, whatever its m_starLevel says.
    /// </summary>
    protected static string StarsOf(CCardSys.CCardRelationshipItem bond) => GetCardStar(IsActive(bond) ? bond.m_starLevel : 0);

    /// <param name="anew">The list begins at its first bond, or at the chosen one.</param>
    protected abstract void Refresh(bool anew);

    protected abstract void ClickBond(Node button);

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    /// <param name="onlyOpen">Leaves out those for which the hero's level is too low.</param>
    protected void TakeBonds(bool onlyOpen) =>
        m_sortCardRelationshipIdList = [.. Generals.getSortCardRelationIdList().Take(onlyOpen ? Generals.GetActiveCount() : int.MaxValue)];

    /// <summary>
    /// The number in the row's name is a place in the sorted list, so "fujiang_brother_item3" means
    /// the fourth bond. A name without a number becomes -1, which yields 0 and so null.
    /// </summary>
    protected CCardSys.CCardRelationshipItem? BondOf(Node? row) =>
        m_sortCardRelationshipIdList.ElementAtOrDefault(TarvoUITools.NumberAfter(row, Row) ?? -1) is > 0 and var id ? Generals.getRelationInfo(id) : null;

    /// <summary>Asks for the bond's next star.</summary>
    /// <param name="stars">The label on which they light up.</param>
    protected void sendStartFightReq(CCardSys.CCardRelationshipItem bond, Node? stars)
    {
        const int Activated = 1702101;
        const string Activation = "激活武将情缘";
        // Taken before the request, because the answer changes the stored level. An inactive bond
        // whose weakest member has 3 stars asks for 3 and lights up from 0.
        var (wantStarLevel, shown, wasActive) = (NextStar(bond), IsActive(bond) ? bond.m_starLevel : 0, IsActive(bond));
        if (m_isShowStarUpAnimal)
        {
            return;
        }
        GameAnalyzeSys.Instance.AddDataPacket(Activated);
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_FETTER_ACTIVE,
            new() { fetterActiveReq = new() { active_fetter = new() { id = bond.m_ID, star = wantStarLevel } } }, _ =>
        {
            DataEyeSys.Instance.onEventjoin(DataEyeEvent_Join.DataEye_Fujiang_Ex);
            DataEyeSys.Instance.SendCustomEvent(Activation);
            DataEyeSys.Instance.SendTarvoEventData("武将情缘", Activation);
            Generals.updateRelationLevel(bond.m_ID, wantStarLevel);
            // The level above is stored even if the window has closed meanwhile; only the show
            // needs it open.
            if (m_open && !IsDestroyed)
            {
                StartRoutine(adjustScrollView(stars, shown, wantStarLevel, wasActive));
            }
        });
    }

    private IEnumerator adjustScrollView(Node? stars, int shown, int reached, bool wasActive)
    {
        const float Beat = 0.5f;
        // Raises the flag and locks the scrolling in one expression, so the stars being lit don't
        // scroll away.
        SetScrollViewCanDrag(!(m_isShowStarUpAnimal = true));
        while (shown < reached)
        {
            // Counts up first, so the first star lit is the one after those shown. From 0 to 3
            // this takes three beats, 1.5 seconds.
            SetCardStar(stars, ++shown);
            Replay(GetTrans(stars, "fx_qingyuan_xingxing"));
            yield return Wait.Seconds(Beat);
        }
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        Replay(GetTrans(wasActive ? "fx_shengjichenggong" : "fx_jihuochenggong"));
        yield return Wait.Seconds(Beat);
        // The list is rebuilt while the flag is still up; requests and scrolling are released only
        // afterwards.
        Refresh(true);
        SetScrollViewCanDrag(!(m_isShowStarUpAnimal = false));
    }
}
