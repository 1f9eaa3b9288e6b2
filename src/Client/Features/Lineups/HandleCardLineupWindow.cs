/*
 * Shows the player's three lineups with their generals and power, and lets him switch the one in
 * use. Clicks are told apart by node name: a check switches the lineup, while a team button or
 * hero area opens the selection window. Positions count from 1 and become card types by adding
 * BeforeFirst, for the team list as well as for the server. A switch reaches Generals after the
 * server has answered; then the event goes out and the marks are redrawn.
 */
namespace Client;

/// <summary>The player's three lineups, and which of them is in use.</summary>
public sealed class HandleCardLineupWindow : LineupWindow
{
    private const int Lineups = 3, BeforeFirst = (int)CardType.ECTT_Team1 - 1;

    /// <summary>
    /// Indexes 1 to 5 give the texts 8020537 to 8020541; outside that range the label is empty.
    /// </summary>
    public static string? GetCardTypeLabel(int index) => index is >= 1 and <= 5 ? TextData.GetText(8020537 + index - 1) : "";

    public static void OnHeroClicked(int pos) => OpenWindow(TarvoWindowEnum.newcardSelect_ui_window, pos + BeforeFirst);

    protected override void Opened(int state) => InitWindowDetail(true);

    public override void OnFucus()
    {
        base.OnFucus();
        InitWindowDetail(false);
    }

    public override void Click(Node obj)
    {
        // The order of the tests matters: RefusesInLevel shows a tip, so it is asked after the
        // name has proved to be that of a check.
        if (obj.Name is "step1" or "step2" or "step5")
        {
            TurnTo(obj.Name);
        }
        else if (TarvoUITools.NumberAfter(obj, "check") is { } chosen && !RefusesInLevel())
        {
            OnSelectTeamBtnClicked(chosen);
        }
        else if ((TarvoUITools.NumberAfter(obj, "btn_team") ?? TarvoUITools.NumberAfter(obj.Parent, "heroes_")) is { } pos)
        {
            OnHeroClicked(pos);
        }
    }

    public void InitWindowDetail(bool needPlayAnim)
    {
        InitSelectBtnState(Generals.m_useTeamPos, needPlayAnim);
        for (var pos = 1; pos <= Lineups; pos++)
        {
            InitCardList(GetTrans($"item{pos}"), Generals.m_cardTeamList.GetValueOrDefault(pos + BeforeFirst) ?? [],
                CombatValue.GetDefenseCombatByCardTeamType(pos + BeforeFirst));
        }
    }

    public void OnSelectTeamBtnClicked(int pos)
    {
        const int EmptyText = 4042035;
        if (pos == Generals.m_useTeamPos)
        {
            return;
        }
        // Confirmation is asked when a lineup with generals would give way to an empty one;
        // between two empty ones the switch goes straight through.
        if (IsEmpty(pos) && !IsEmpty(Generals.m_useTeamPos))
        {
            HandleErrorWindow.Ask(TextData.GetText(EmptyText), Use);
        }
        else
        {
            Use();
        }

        // A missing list and a list of zeros both count as empty, since a general's id is above 0.
        static bool IsEmpty(int lineup) => Generals.m_cardTeamList.GetValueOrDefault(lineup + BeforeFirst)?.Exists(id => id > 0) != true;

        void Use()
        {
            SendNetRequest(CS_CMD.CS_LOGIC_CMD_CARD_CHANGE_TEAM, new() { cardchangeTeam = new() { tid = pos + BeforeFirst } }, _ =>
            {
                Generals.SetUseTeamId(pos + BeforeFirst);
                EventSys.Instance.AddEvent(Event.UI_Msg_UpdateCardTeam);
                InitSelectBtnState(pos, true);
            });
        }
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    private void InitSelectBtnState(int inUse, bool animate)
    {
        // The server's answer also leads here and may come after the window is gone, hence the
        // test of IsDestroyed on each turn.
        for (var pos = 1; pos <= Lineups && !IsDestroyed; pos++)
        {
            var row = GetTrans($"item{pos}");
            Show(row, $"check{pos}", pos != inUse);
            Show(row, "select", pos == inUse);
            Show(GetTrans($"btn_team{pos}"), "redPoint", pos == inUse && Generals.CheckCardLineupRedPoint());
            if (animate && pos == inUse)
            {
                Replay(GetTrans(row, "select"));
            }
        }
    }

    private void InitCardList(Node? row, List<int> members, int power)
    {
        for (var index = 0; index < Slots; index++)
        {
            var (slot, isOpen) = (GetTrans(row, $"hero_{index}"), CAccMgr.Instance.Level >= LevelOfSlot(index));
            // The list may be shorter than the row of slots. A closed slot gets no card even if
            // the list has one, so it shows the lock and not the add sign.
            var card = isOpen && index < members.Count ? Generals.GetCCardState(members[index]).m_card : null;
            ShowFace(slot, "ico_head", "ico_frame", card);
            ShowRank(GetTrans(slot, "star_level"), GetTrans(slot, "star_Awaken"), card);
            SetLabelActive(GetTrans(slot, "name"), card?.m_name);
            Show(slot, "add", isOpen && card == null);
            Show(slot, "lock", !isOpen);
            Write(slot, "lockTxt", TextData.GetText(EnumText.ET_SlotOpensAtLevel, $"{LevelOfSlot(index)}"));
        }
        SetFightLable(GetTrans(row, "label_zdl"), power);
    }
}
