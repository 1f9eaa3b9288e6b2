/*
 * Draws the details of a chosen title and sends the requests to activate, wear and take it off. A
 * derived window says through Selected which title that is; ShowSelected then draws the condition
 * here and leaves buttons and price to the overrides. An answer from the system reaches the
 * window's callback if it is still open. For an owned title with a time limit, UpdateEffectTime
 * runs each second and redraws the details when the time is up.
 */
namespace Client;

/// <summary>What the two windows that list titles have in common: the condition and the time of the chosen one, and its requests.</summary>
public abstract class TitleBrowser : ItemWindow
{
    private protected const string Green = "[4be432]", SuccessFx = "fx_jihuochenggong";

    private const int ActivatePoint = 1404101, WearPoint = 1404102, TakeOffPoint = 1404103, LastsText = 188020, LeftText = 188050, StarsText = 188061,
        GiveGoldText = 4028111;

    private protected static CPlayerTitleSys Titles => CPlayerTitleSys.Instance;

    private protected abstract CPlayerTitleSys.CTitleData? Selected { get; }

    private protected Node? Details => GetTrans("right_common_root");

    public override void OnFucus() => ShowSelected();

    /// <summary>Draws a title with ornaments at its ends, or bare.</summary>
    private protected static void Draw(Node? node, CPlayerTitleSys.CTitleData title, bool useFX, int type) =>
        CPlayerTitleSys.SetTitle(node, title.m_resData, CPlayerTitleSys.UsualSize, false, useFX, type);

    /// <summary>The item that activating a title uses up, how many the bag has and how many it takes.</summary>
    private protected static (ResItem Row, int Held, int Needed)? PriceOf(CPlayerTitleSys.CTitleData title) =>
        title is { m_isGet: false, m_typeList: [CPlayerTitleSys.ConditionType.ObtainItemNeedDelete, ..], m_resData.type: [var condition, ..] }
        && Bag.GetResItem(condition.Param1) is { } row ? (row, Bag.GetItemByID(row.ID).num, condition.Param2) : null;

    /// <summary>
    /// Derived windows must call this, or the price and the buttons would not follow changes in the
    /// bag.
    /// </summary>
    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.BagChange, OnBagChange);
    }

    private protected abstract void InitNeedItem(CPlayerTitleSys.CTitleData record);

    private protected abstract void InitBottom(CPlayerTitleSys.CTitleData record);

    /// <summary>
    /// Runs once the request has succeeded and while the window is open. The id is that of the
    /// activated title, which need not be the one chosen by now.
    /// </summary>
    private protected abstract void ActivateSuccessCallBack(int id);

    /// <summary>
    /// Called after taking off as well as after putting on, so it must not assume that the title is
    /// worn.
    /// </summary>
    private protected abstract void EquipSuccessCallBack(int id);

    /// <summary>The beginning of "(3/5)" in the window's colours, up to the 5.</summary>
    private protected abstract string Progress(int done, bool isEnough);

    private protected virtual string ColourOf(ResItem item) => "";

    private protected void ShowSelected()
    {
        // With nothing chosen the details keep what they showed before.
        if (Selected is { } record)
        {
            InitCondition(record);
            InitBottom(record);
            InitNeedItem(record);
        }
    }

    /// <summary>Most titles are free, and taken one after the other. One that is bought asks first.</summary>
    private protected void OnActiveClick()
    {
        GameAnalyzeSys.Instance.AddDataPacket(ActivatePoint);
        SetActive(SuccessFx, false);
        if (Selected is not { m_resData: var title } record)
        {
            return;
        }
        // The id is fixed when the button is clicked, so choosing another title while the question
        // is open does not change what is activated.
        void Take() => Titles.SendActiveTitleNetReq(title.ID, id => IfOpen(() => ActivateSuccessCallBack(id)));
        // Gold is what leads to the question, and the amount stands in it. A title that uses up
        // another item is requested at once.
        if (PriceOf(record) is { Row.ID: ItemIds.Gold, Needed: var gold })
        {
            HandleErrorWindow.Ask(TextData.GetText(GiveGoldText, $"{gold}", title.name), Take);
        }
        else
        {
            Take();
        }
    }

    private protected void OnEquipClick()
    {
        GameAnalyzeSys.Instance.AddDataPacket(WearPoint);
        if (Selected is { } record)
        {
            Titles.SendEquipTitleNetReq(record.m_resData.ID, id => IfOpen(() => EquipSuccessCallBack(id)));
        }
    }

    /// <summary>The order of the list changes as it does when a title is put on.</summary>
    private protected void OnUnEquipClick()
    {
        GameAnalyzeSys.Instance.AddDataPacket(TakeOffPoint);
        if (Selected?.m_resData.ID is { } id)
        {
            // The answer brings no id, so the one sent is handed on to keep the title chosen.
            Titles.SendUnEquipTitleNetReq(id, () => IfOpen(() => EquipSuccessCallBack(id)));
        }
    }

    private void OnBagChange() => IfOpen(ShowSelected);

    private void InitCondition(CPlayerTitleSys.CTitleData record)
    {
        var (row, condition) = (record.m_resData, GetTrans(Details, "condition"));
        // A title without conditions gets an empty one, so the lines below need no check for null.
        var first = row.type.FirstOrDefault() ?? new();
        var done = Titles.GetCurDegreeNum(record, 0);
        // The count appears while the title is not owned and has a degree: 3 done of 5 adds (3/5)
        // to the text, and the last code sets the colour back to white.
        Write(condition, "label", first.Text + (row.degree > 0 && !record.m_isGet ? $" {Progress(done, done >= first.Param2)}{first.Param2}[ffffff])" : ""));
        // For this kind of condition Param1 is the id of an item, whose name goes into the tip;
        // for others the tip is hidden.
        var piece = record.m_typeList is [CPlayerTitleSys.ConditionType.FullStarEquip, ..] ? Bag.GetResItem(first.Param1) : null;
        WriteOrHide(condition, "name_tip", piece == null ? null : ColourOf(piece) + TextData.GetText(StarsText, piece.name));
        InitClickToolShowItem(GetTrans(condition, "name_tip"), piece, piece == null);
        // Comes first because each redraw passes here: the timer would otherwise be registered
        // again, or go on for a title that has no time running.
        UnRegisterPerSecondUpdate(UpdateEffectTime);
        var runs = row.time > 0 && record.m_isGet;
        Write(Details, "effect_time", TextData.GetText(runs ? LeftText : LastsText));
        // For a running title this text is replaced at once by the time left, through the direct
        // call below; without that call it would stand until the next second.
        Write(GetTrans(Details, "effect_time"), "label", row.timeInformation);
        if (runs)
        {
            RegisterPerSecondUpdate(UpdateEffectTime);
            UpdateEffectTime();
        }
    }

    private void UpdateEffectTime()
    {
        if (Selected is { Remaining: > 0 and var left })
        {
            Write(GetTrans(Details, "effect_time"), "label", Green + TarvoTools.GetLeftTimeStr(left, false));
        }
        else if (Selected is { HasRunOut: true } record)
        {
            /// <summary>
            /// The title must be disabled before the redraw. ShowSelected leads through
            /// InitCondition, which calls this method again for an owned title with a time limit.
            /// </summary>
            Titles.OnDisableLimitTimeTitle(record.m_resData.ID);
            ShowSelected();
        }
    }
}
