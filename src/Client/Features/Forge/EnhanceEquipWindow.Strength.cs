namespace Client;

/// <summary>Strengthening. The states are those of <see cref="EquipSys.CheckIfEnhanceEquipState"/>.</summary>
public sealed partial class EnhanceEquipWindow
{
    private const int AtTop = 3, NoStones = 4, NoGold = 5, AdvanceNoStones = 6, Advance = 7;
    private const int UpToText = 4023012, RunText = 4023081, RunPastOthersText = 4023082;
    private const float RepeatSeconds = 0.6f, EffectSeconds = 1;

    private readonly Vector2 m_fxOffset = new(50, 0);

    /// <summary>How many of the material can be had, the fee for composing it, and 1 if that is needed.</summary>
    private int[] cost = [0, 0, 0];

    private bool m_bOnceEnhance;
    private double enhanceClickTime;
    private float enhanceClickDiffTime = 0.5f;
    private Node? m_EnhanceEffect1, m_EnhanceEffect2;

    /// <summary>Each answer is followed by the next request.</summary>
    public bool m_bAutoEnhance
    {
        get;
        private set
        {
            if (field != value)
            {
                field = value;
                RefreshAutoBtn();
            }
        }
    }

    public void OnClickEnhanceEquOnce(bool isAutoEnhance)
    {
        m_bOnceEnhance = true;
        ReqEnhanceEquip(isAutoEnhance);
    }

    public void OnClickEnhanceEquAuto()
    {
        if (m_bAutoEnhance = !m_bAutoEnhance)
        {
            ReqEnhanceEquip(true);
        }
    }

    private static void SetMainEnhanceData()
    {
        if (m_ForgeItemData is { m_EquipData.m_strengthLv: var level } entry)
        {
            (entry.m_PrevUpConfig, entry.m_UpgradeConfig, entry.m_NextUpConfig) =
                (EquipSys.GetEquipUpgradeConfig(level - 1), EquipSys.GetEquipUpgradeConfig(level), EquipSys.GetEquipUpgradeConfig(level + 1));
        }
    }

    private static EquipAwake? StarRow(EquipData piece, int star) =>
        EquipSys.GetEquipStarUpTableData(new() { awakeID = piece.m_tableData?.awakeID ?? 0, star = star });

    private static int EndOfStep(EquipData piece) => piece.m_tableData?.EndOfStep(TableLoader.Instance, piece.m_strengthLv) ?? 0;

    /// <summary>What one key takes on the average. All levels of a step take the same stones.</summary>
    private static long GoldOfRun(EquipData piece)
    {
        var (gold, misses, end) = (0d, piece.m_strength_fail_times, EndOfStep(piece));
        double stones = WrapSys.PackSys_ComposeItemMaxNum(EquipSys.GetEquipUpgradeConfig(piece.m_strengthLv)?.luckyid ?? 0);
        for (var level = piece.m_strengthLv; level < end && EquipSys.GetEquipUpgradeConfig(level) is { } step; level++)
        {
            var (tries, most) = (TriesFor(step, misses), stones / step.lucknum);
            gold += step.cost * Math.Min(tries, most);
            if (tries > most)
            {
                break;
            }
            (stones, misses) = (stones - (tries * step.lucknum), 0);
        }
        return (long)gold;
    }

    /// <summary>How many it takes on the average, as each miss raises the next chance.</summary>
    private static double TriesFor(EquipUpgrade step, int misses)
    {
        const int Whole = 1000, Most = 100;
        var (tries, missed) = (0d, 1d);
        for (var last = misses + Most; misses < last && missed > 0; misses++)
        {
            tries += missed;
            missed *= 1 - Math.Min((step.successrate + (step.extraRate * misses)) / (double)Whole, 1);
        }
        return tries;
    }

    /// <summary>Another piece could be made stronger for far less.</summary>
    private bool LeavesOthersBehind(EquipData piece) => m_ListForgeItemData.Exists(entry =>
        entry.m_EquipData is { } other && other.m_strengthLv <= piece.m_strengthLv - 10 && Equipment.CheckIfEnhanceEquip(other));

    private static void TellOfLack(int textId, int itemId, int need)
    {
        ShowTips(textId);
        ShowItemTips(itemId, need - WrapSys.PackSys_ComposeItemMaxNum(itemId), LackState);
    }

    private void RefreshAutoBtn() => SetClickable(GetTrans("buttonEnhance"), !m_bAutoEnhance);

    private void InitResetEnhanceState() => m_bAutoEnhance = false;

    private void InitEnhanceWndDetail()
    {
        Analyze(2701001);
        SetMainEnhanceData();
        ShowView(m_EnhanceMainRoot);
        if (m_ForgeItemData is not { m_EquipData: { m_tableData: { } row } piece, m_UpgradeConfig: { } step } entry)
        {
            return;
        }
        var state = Equipment.CheckIfEnhanceEquipState(piece);
        bool isAdvance = state is AdvanceNoStones or Advance, isUsual = !isAdvance && state != AtTop;
        var content = At(m_EnhanceMainRoot, "EnhanceContent");
        var (top, usual) = (Show(content, "shangxian", state == AtTop), Show(content, "EnhanceEquAttr", isUsual));
        var (bottom, advance) = (Show(content, "EnhanceBottom", isUsual), Show(m_EnhanceMainRoot, "JinjieRoot", isAdvance));
        var panel = isUsual ? usual : isAdvance ? At(advance, "BasicAttr") : top;
        CalTotalAttr(entry, panel);
        Put(panel, "Attr0/now/value", $"+{step.equip_level}");
        var card = At(m_EnhanceMainRoot, "EnhanceEquTip");
        DrawChosen(card, entry);
        Put(card, "name", ColouredName(row) + (piece.m_strengthLv > 0 ? $" [75d16e]+{piece.m_strengthLv}" : ""));
        if (state == AtTop)
        {
            initButtonStarUpState(true);
        }
        else
        {
            Put(panel, "Attr0/next/value", $"+{step.equip_level + 1}");
            if (StarRow(piece, piece.m_awake) != null)
            {
                CalNextAttr(entry, panel, new(piece) { m_strengthLv = piece.m_strengthLv + 1 });
            }
            Put(bottom, "buttonEnhanceAuto/btn_title", Text(UpToText, EndOfStep(piece)));
            DrawStones(isAdvance ? advance : bottom, bottom, step, piece.m_strength_fail_times);
        }
        RefillCells();
    }

    private void DrawChosen(Node? card, ForgeEquItem entry)
    {
        DrawIcon(card, entry.m_EquipData?.m_tableData);
        PutStars(card, "label_star", entry.m_EquipData?.m_awake ?? 0);
        InitWinClickShowItem(At(card, "icon"), entry);
    }

    private void DrawStones(Node? place, Node? bottom, EquipUpgrade step, int misses)
    {
        const int Sure = 1010, Whole = 100;
        cost = WrapSys.PackSys_ComposeItem(step.luckyid, step.lucknum);
        DrawMaterial(
            At(place, "FortuneStoneItem"), At(place, "name"), At(place, "fortuneNum"), EquipSys.GetEquipConfig(step.luckyid),
            WrapSys.PackSys_ComposeItemMaxNum(step.luckyid), step.lucknum);
        int perMiss = step.extraRate / 10, chance = step.successrate < Sure ? step.successrate / 10 : Whole, bonus = perMiss * misses;
        Put(bottom, "textRate", Text(61419, $": {chance}") + (bonus > 0 ? $"{Green}+{bonus}%" : ""));
        Hide(bottom, "textRateAdd");
        Put(bottom, "labelAddRate", chance + bonus < Whole ? Text(105006, perMiss) : "");
        Put(bottom, "Cost/moneyNum", Fee((long)step.cost + cost[1]));
        Show(bottom, "tips", cost[2] != 0);
    }

    private void ReqEnhanceEquip(bool isAutoEnhance)
    {
        if (m_ForgeItemData?.m_EquipData is not { } piece)
        {
            return;
        }
        var state = Equipment.CheckIfEnhanceEquipState(piece);
        if (state is < AtTop or Advance)
        {
            if (m_bAutoEnhance || m_bOnceEnhance)
            {
                var (gold, owned) = (isAutoEnhance && !m_bAutoEnhance ? GoldOfRun(piece) : 0, PackSys.Instance.GetMoney());
                SpendGold(gold, Strengthen, Text(LeavesOthersBehind(piece) ? RunPastOthersText : RunText, EndOfStep(piece), Math.Min(gold, owned), owned));
            }
            return;

            void Strengthen() =>
                Equipment.ReqStrengthEquip(piece, isAutoEnhance, answer => OnStrengthened(piece, answer, isAutoEnhance), _ => m_bAutoEnhance = false);
        }
        m_bAutoEnhance = false;
        var step = EquipSys.GetEquipUpgradeConfig(piece.m_strengthLv) ?? new();
        switch (state)
        {
            case AtTop:
                ShowTips(61458);
                AutoMoveToNextEnhance(true, false);
                break;
            case NoGold:
                CoinNeedExchange(step.cost + WrapSys.PackSys_ComposeItem(step.luckyid, step.lucknum)[1], () => ReqEnhanceEquip(isAutoEnhance));
                break;
            case NoStones:
                OfferGift(step.luckyid, TellOfStones);
                break;
            default:
                TellOfStones();
                break;
        }

        void TellOfStones() => TellOfLack(2610208, step.luckyid, step.lucknum);
    }

    private void RepeatEnhance()
    {
        if (m_bAutoEnhance)
        {
            ReqEnhanceEquip(false);
        }
    }

    private void OnStrengthened(EquipData piece, SCPackage answer, bool isAutoEnhance)
    {
        if (IsDestroyed || !m_open)
        {
            return;
        }
        UpdateEquipOnItem();
        Report(1624, "装备强化", piece);
        DrawView();
        var success = answer.body?.equipStrengthRsp?.success == true;
        AudioSys.Instance.PlayEffect(success ? "UI/UI_effect_1" : "UI/UI_qianghuashibai");
        if ((success ? m_EnhanceEffect1 : m_EnhanceEffect2)?.Copy(GetTrans("EnhanceContent")) is { } effect)
        {
            effect.SetLayer(Node.Layer, true);
            effect.SetLocal(new(-m_fxOffset, 0), Quaternion.Identity, Vector3.One);
            Replay(effect);
            TimerSys.Instance.AddTimerEventByLeftTime(effect.Destroy, EffectSeconds);
        }
        if (m_bAutoEnhance &= Node.Active && m_CurWndKind == OpenWndKind.EquipedEnhance)
        {
            CallLater(nameof(RepeatEnhance), RepeatSeconds);
        }
        if (isAutoEnhance && Equipment.CheckIfEnhanceEquipState(piece) is not (NoStones or NoGold))
        {
            AutoMoveToNextEnhance(true, false);
        }
        RefreshDot("qianghua");
    }
}
