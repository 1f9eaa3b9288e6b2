using LineChain = System.Collections.Generic.LinkedList<Client.EncounterLineBehaviour>;
using Turn = Client.WeaponKingDuelMgrModule.DuelState;

namespace Client;

/// <summary>
/// The bracket of the duels. Opened after a turn, it crosses out who has lost, one after another, and then lets the lines of the winners grow
/// into the next column.
/// </summary>
public sealed class WeaponKingEncounterWindow : WindowRoot
{
    private const int Lost = 2;

    /// <summary>The share of a cross that is drawn in a second.</summary>
    private const float LOSE_LINE_SPEED = 1.4f;

    private static readonly Color s_own = HexToColor("189304"), s_light = HexToColor("FFFFFF"), s_dark = HexToColor("000000");

    private readonly List<LineChain> m_roundOf16EncounterLineInfos = [], m_final8EncounterLineInfos = [], m_semiFinalEncounterLineInfos = [];
    private readonly List<LineChain> m_currentEncounterLineInfos = [];
    private readonly List<Sprite> m_currentLoseLine = [];
    private List<Node> m_roundOf16Trans = [], m_final8Trans = [], m_semiFinalTrans = [], m_finalTrans = [];
    private Node? m_tipTran;
    private bool m_canShowEffect, m_canShowEncounterInfo;
    private string m_noPlayerText = "", m_emptyText = "", m_duelFinishText = "";

    private static WeaponKingDuelMgrModule Duels => WeaponKingSys.Instance.DuelMgrModule;

    protected override void Opened(int state)
    {
        ReadTexts();
        InitEncounterInfo();
    }

    protected override void Closed(int state)
    {
        m_canShowEncounterInfo = m_canShowEffect = false;
        m_currentLoseLine.Clear();
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_close")
        {
            InitWindow(false, 0);
        }
    }

    public void ResetEncounterState() => ResetEncounterLineState();

    public void ShowEncounterInfo() => m_canShowEncounterInfo = true;

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (m_roundOf16Trans, m_final8Trans) = (Slots("round16"), Slots("final8"));
        (m_semiFinalTrans, m_finalTrans) = (Slots("semiFinal"), Slots("final"));
        m_tipTran = GetTrans("tips");
        InitEncounterLineInfo(GetTrans("line", "round16"), m_roundOf16EncounterLineInfos);
        InitEncounterLineInfo(GetTrans("line", "final8"), m_final8EncounterLineInfos);
        InitEncounterLineInfo(GetTrans("line", "semiFinal"), m_semiFinalEncounterLineInfos);
        EventSys.Instance.AddHandler(Event.WeaponKing_ResetEncounterState, ResetEncounterState);
        EventSys.Instance.AddHandler(Event.WeaponKing_ShowEncounterInfo, ShowEncounterInfo);

        List<Node> Slots(string column) => [.. GetTrans(column)?.Children ?? []];
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!m_canShowEffect)
        {
            return;
        }
        foreach (var cross in m_currentLoseLine.ToArray())
        {
            cross.FillAmount += Clock.Delta * LOSE_LINE_SPEED;
            if (cross.FillAmount >= 1)
            {
                SetActive(cross.Node.Parent?.Find("win"), false);
                SetActive(cross.Node.Parent?.Find("lose"), true);
                m_currentLoseLine.Remove(cross);
            }
        }
        if (m_currentLoseLine.Count == 0)
        {
            m_canShowEffect = false;
            ChooseMoveLine();
            StartToMoveLine();
        }
    }

    private static void InitEncounterLineInfo(Node? parent, List<LineChain> encounterLineInfos)
    {
        foreach (var chain in parent?.Children ?? [])
        {
            encounterLineInfos.Add(new(chain.Children.Select(piece => piece.GetOrAdd<EncounterLineBehaviour>())));
        }
    }

    /// <summary>A slot's name ends in the pair from which one comes there, and the pair that it belongs to.</summary>
    private static WeaponKingDuelMgrModule.DuelInfo? ChooseEncounterInfo(Node tran, List<WeaponKingDuelMgrModule.DuelInfo>? encounterInfo)
    {
        const int Numbers = 6;
        return tran.Name.Length > Numbers && tran.Name[Numbers..].Split('_') is [var from, var group] && int.TryParse(from, out var before)
            && int.TryParse(group, out var now)
            ? encounterInfo?.Find(info => (info.preGroupId, info.groupId) == (before, now)) : null;
    }

    private void ReadTexts()
    {
        const int FinishedText = 1600526, NoPlayerText = 1600596;
        static string Read(int id) => WeaponKingSys.Instance.GetWeaponKingText(id) ?? "";
        (m_noPlayerText, m_emptyText, m_duelFinishText) = (Read(NoPlayerText), Read((int)EnumText.ET_Nobody), Read(FinishedText));
    }

    private void ResetEncounterLineState()
    {
        foreach (var chain in (IEnumerable<LineChain>)[.. m_roundOf16EncounterLineInfos, .. m_final8EncounterLineInfos, .. m_semiFinalEncounterLineInfos])
        {
            chain.First?.Value.Init(chain.First);
        }
    }

    private void InitEncounterInfo() => Duels.RequestDuelEncounterInfo(() =>
    {
        if (!IsWindowActive)
        {
            return;
        }
        UpdateEncounterInfo(m_finalTrans, Turn.Final);
        UpdateEncounterInfo(m_semiFinalTrans, Turn.SemiFinal);
        UpdateEncounterInfo(m_final8Trans, Turn.Final8);
        UpdateEncounterInfo(m_roundOf16Trans, Turn.RoundOf16);
        ShowDuelStateTip();
    });

    private void UpdateEncounterInfo(List<Node> trans, Turn duelState)
    {
        var encounterInfo = Duels.GetPlayerInfoByDuelState((int)duelState);
        var (isAnimated, isJump) = (m_canShowEncounterInfo && duelState == Duels.CurrentDuelState + 1, Duels.CheckIfJumpState(duelState));
        if (isAnimated)
        {
            m_currentLoseLine.Clear();
        }
        foreach (var (i, slot) in trans.Index())
        {
            var info = duelState == Turn.RoundOf16 || isJump ? encounterInfo?.ElementAtOrDefault(i) : ChooseEncounterInfo(slot, encounterInfo);
            var isOwn = info != null && info.rid == CAccMgr.Instance.RID;
            SetLabel(slot, info?.name ?? (isJump ? m_emptyText : m_noPlayerText));
            SetActive(slot.Find("mine"), isOwn);
            slot.Get<Label>()?.Color = isOwn ? s_own : info != null && duelState == Turn.Final ? s_light : s_dark;
            if (isAnimated && info is { duelState: 0 })
            {
                continue;
            }
            var hasLost = info?.duelState == Lost;
            SetActive(slot.Find("win"), isAnimated || !hasLost);
            SetActive(slot.Find("lose"), hasLost && !isAnimated);
            SetActive(slot.Find("lose_ico"), hasLost);
            if (slot.Find("lose_ico")?.Get<Sprite>() is { } cross)
            {
                cross.FillAmount = isAnimated ? 0 : 1;
                if (isAnimated && hasLost)
                {
                    m_currentLoseLine.Add(cross);
                }
            }
        }
        m_canShowEffect |= isAnimated;
    }

    /// <summary>Those of the winners of the last turn.</summary>
    private void ChooseMoveLine()
    {
        m_currentEncounterLineInfos.Clear();
        var now = Duels.CurrentDuelState;
        var chains = Duels.IsDuelFinish ? null : now switch
        {
            Turn.Final => m_semiFinalEncounterLineInfos,
            Turn.SemiFinal => m_final8EncounterLineInfos,
            Turn.Final8 => m_roundOf16EncounterLineInfos,
            _ => null,
        };
        if (chains == null || Duels.GetPlayerInfoByDuelState((int)now + 1) is not { } before)
        {
            return;
        }
        foreach (var winner in Duels.GetPlayerInfoByDuelState((int)now)!.Where(info => info.rid != 0))
        {
            var place = before.FindIndex(info => info.rid == winner.rid);
            if (place < 0)
            {
                continue;
            }
            var group = before[place].groupId;
            var isFirst = before.ElementAtOrDefault(place + 1)?.groupId == group;
            if (chains.ElementAtOrDefault((2 * group) - (isFirst ? 2 : 1)) is { } chain)
            {
                m_currentEncounterLineInfos.Add(chain);
            }
        }
    }

    private void StartToMoveLine() => m_currentEncounterLineInfos.ForEach(chain => chain.First?.Value.StartToMove(chain.First));

    private void ShowDuelStateTip()
    {
        const int OutText = 1600594;
        SetLabel(m_tipTran, Duels.IsDuelFinish ? m_duelFinishText
            : WeaponKingSys.Instance.GetWeaponKingText(OutText + (Duels.IsEnterEncounter ? 1 : 0), Duels.GetEncounterDuelStateLabel()) ?? "");
    }
}
