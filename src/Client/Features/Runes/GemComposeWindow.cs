/*
 * Shared base for windows that turn several gems into one of the next level. DrawPanel looks up
 * the next gem, then counts materials and cost, and leaves the results in fields that the click
 * logic reads later. A click on compose runs through OnComposeClick, which settles missing gems
 * and gold, then Confirm, which a subclass can override to ask first, then SendComposeNetReq.
 * Success plays the effects and calls the subclass back, while the refresh event redraws the
 * panel. Subclasses supply the gem through Gem.
 */
namespace Client;

/// <summary>A window with the panel that composes a gem into the next one. Diamonds may stand in for missing gems.</summary>
public abstract class GemComposeWindow : WorkshopWindow
{
    /// <summary>
    /// Set by DrawPanel; while it is null, Need is 0.
    /// </summary>
    protected ResFuWenShuXing? _nextRuneInfo;

    /// <summary>How many of the gem there are or can be made.</summary>
    protected int _curRuneNum;

    protected bool isUseDiamond;

    /// <summary>
    /// Starts with three zeros so that Gold can be read before the first draw.
    /// </summary>
    private int[] _cost = [0, 0, 0];
    private float needUseDiamondNum;

    protected static CFuWenSys Gems => CFuWenSys.Instance;

    protected abstract CFuWenSys.CFuWenData? Gem { get; }

    protected Node? Panel { get; private set; }

    /// <summary>How many gems one of the next level takes.</summary>
    protected int Need => _nextRuneInfo?.cost.FirstOrDefault()?.num ?? 0;

    /// <summary>The gold for one.</summary>
    protected int Gold => _cost[1];

    /// <summary>An inlaid gem is one of the materials.</summary>
    protected bool IsInlaid => Gem is { m_pos: not EquipPos.None };

    protected static void Announce() => EventSys.Instance.AddEvent(Event.UI_Msg_RefreshFuWenMainWindow);

    /// <summary>
    /// Keeps the slot, so the new gem counts as inlaid where the old one was.
    /// </summary>
    protected static CFuWenSys.CFuWenData NextOf(CFuWenSys.CFuWenData gem) => new(gem.NextId, 0, 0, 0, gem.m_pos);

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitComposeFuWenTrans();
        EventSys.Instance.AddHandler(Event.UI_Msg_RefreshFuWenMainWindow, OnEvent);
    }

    public override void Click(Node button)
    {
        switch (button.Name)
        {
            case "closebtn" or "bg_blk":
                Close();
                break;
            case "btn_compose":
                OnComposeClick(isUseDiamond, false);
                break;
            case "select_box":
                isUseDiamond = !isUseDiamond;
                // The choice changes whether the compose button is grey, so the whole panel is
                // drawn again.
                DrawPanel();
                break;
        }
    }

    /// <summary>At the end of the ladder the window closes.</summary>
    protected void DrawPanel()
    {
        if (Gem is not { m_itemInfo: { } row, m_baseData: not null } gem)
        {
            return;
        }
        if ((_nextRuneInfo = CFuWenSys.GetResFuWenShuXing(gem.NextId, 1)) == null)
        {
            Close();
            return;
        }
        // The order matters: this step fills the count and the cost, which the next two read for
        // the gold line and the grey button.
        InitCurLevelFuWens(gem, row);
        InitNextLevelFuWen(gem);
        SetComposeBtnGray();
    }

    protected virtual void InitNextLevelFuWen(CFuWenSys.CFuWenData gem)
    {
        SetItemIcon_colorName(At(Panel, "content/item2/frame"), "ico", "quality", At(Panel, "content/name"), gem.NextId, 1);
        PutGold("money", Gold);
    }

    protected virtual void SetComposeBtnGray() => SetGray(GetTrans("btn_compose"), !isUseDiamond && _curRuneNum < Need);

    protected virtual void OnGemsChanged() => DrawPanel();

    protected virtual int GoldFor(bool composeAll) => Gold;

    /// <summary>All is there; the last chance to ask.</summary>
    protected virtual void Confirm(bool useDiamond, bool composeAll) => SendComposeNetReq(useDiamond, composeAll);

    protected abstract void OnEquipFuWenComposeReqCB(CFuWenSys.CFuWenData old);

    protected virtual void OnUnEquipFuWenComposeReqCB() { }

    protected void PutGold(string line, int gold) =>
        Put(Panel, line + "/value", (PackSys.Instance.GetMoney() < gold ? Red : "") + GetShowNumber(gold, ShortNumbersFrom));

    protected void OnComposeClick(bool useDiamond, bool composeAll)
    {
        var lacks = _curRuneNum < Need;
        // With gems missing, only one can be made, so the price for all is asked for only when
        // nothing lacks.
        var gold = GoldFor(composeAll && !lacks);
        if (lacks && !useDiamond)
        {
            ShowTips(185055);
        }
        else if (PackSys.Instance.GetMoney() < gold)
        {
            // Once the gold is exchanged the same click runs again from the top, so gems and gold
            // are checked against the new amounts.
            CoinNeedExchange(gold, () => OnComposeClick(useDiamond, composeAll));
        }
        else if (lacks)
        {
            TarvoTools.DiamondIsNeedBuqi((int)needUseDiamondNum, (_, _) => Confirm(useDiamond, composeAll), 2);
        }
        else
        {
            Confirm(useDiamond, composeAll);
        }
    }

    protected void SendComposeNetReq(bool useDiamond, bool composeAll)
    {
        if (Gem is not { m_baseData: not null } gem)
        {
            return;
        }
        // An inlaid gem is replaced in its hole, so the request carries the gem it turns into. A
        // loose one needs none, as the bag follows the server's pushes. The gem is held from the
        // time of sending, so the callback gets the old one even if Gem has changed since.
        if (IsInlaid)
        {
            Gems.SendEquipFuWenComposeReq(gem, new(NextOf(gem), 1, false), useDiamond, composeAll, () => Celebrate(() => OnEquipFuWenComposeReqCB(gem)), null);
        }
        else
        {
            Gems.SendUnEquipFuWenComposeReq(gem, useDiamond, composeAll, () => Celebrate(OnUnEquipFuWenComposeReqCB), null);
        }
    }

    private void InitComposeFuWenTrans() => Panel = At(Node, "compose_ui_mask/left_ui_root");

    private void InitCurLevelFuWens(CFuWenSys.CFuWenData gem, ResItem row)
    {
        SetItemIcon(At(Panel, "content/item1/frame"), "ico", "quality", row.ID, 1);
        // The inlaid gem isn't in the bag, so it is added: 2 in the bag and 1 in the hole meet a
        // need of 3.
        _curRuneNum = Gems.GetComposeRuneMaxNum(row.ID, false) + (IsInlaid ? 1 : 0);
        _cost = Gems.GetComposeRune(gem.NextId, 1, IsInlaid, true);
        Put(Panel, "item2/bg/txt_compose_num", Text(185060, ColouredName(row) + (_curRuneNum < Need ? Red : Green), _curRuneNum, Need));
        SetDiamond(row);
    }

    /// <summary>Special gems can't be bought so.</summary>
    private void SetDiamond(ResItem row)
    {
        var isOffered = row.set < GemRecipes.SpecialType && _curRuneNum < Need;
        // Special gems clear the choice, others keep it even when nothing lacks at the moment.
        isUseDiamond &= row.set < GemRecipes.SpecialType;
        // Priced per missing gem: a need of 3 with 1 there and a value of 50 comes to 100
        // diamonds.
        needUseDiamondNum = isOffered ? (Need - _curRuneNum) * row.value : 0;
        Show(Show(Panel, "select_box", isOffered), "ico", isUseDiamond);
        Put(Show(Panel, "diamond", isOffered), "value", (needUseDiamondNum > PackSys.Instance.GetDiamond() ? "[ff4a4a]" : "[fff99b]") + needUseDiamondNum);
    }

    private void Celebrate(Action then)
    {
        AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        // The answer can arrive after the window was closed or destroyed, so only the sound plays
        // then and no node is touched.
        if (!IsDestroyed && m_open)
        {
            then();
            Replay(GetTrans("fx_root", "fx_hechengchenggong"));
        }
    }

    private void OnEvent()
    {
        // The handler stays registered while the window is closed, so events are ignored until it
        // is open.
        if (m_open)
        {
            OnGemsChanged();
        }
    }
}
