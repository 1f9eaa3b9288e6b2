/*
 * Takes a click on the grow button through its checks, the server request and the follow-up.
 * ClickStrongEquip stops at the first check that fails and shows why or offers a remedy; only when
 * the checks pass does it send. A granted request reaches OnGrown, which updates the ornament data
 * even if the window has closed meanwhile, and then plays effects and redraws only if it is still
 * open. A refused one reopens the window to refresh it.
 */
namespace Client;

/// <summary>Asking for the next level, and what follows when it is granted.</summary>
public sealed partial class OrnamentWindow
{
    private const int OneStep = 0, OneKey = 1, WaysState = 10, StrengthenedPoint = 1403101, AdvancedPoint = 1403102;
    private const int NoGoldText = 1771, NextNeedsLevelText = 1785, HighestText = 3171;
    private const string StrengthenedFx = "fx_xilianchenggong", AdvancedFx = "fx_jinjiechenggong_new";

    /// <summary>
    /// The order in which AutoMoveToNext goes round the slots; the values are slot indexes.
    /// </summary>
    private static readonly int[] s_roundOfSlots = [2, 5, 1, 4, 0, 3];

    public void ClickStrongEquip(int type)
    {
        if (m_weapon is not { } current)
        {
            return;
        }
        if (current.NextLevel() is not { } next)
        {
            ShowTips(HighestText);
        }
        else if (PackSys.Instance.GetMoney() < current.cost)
        {
            // The retry starts from the top, so the checks are made again with the new amount of
            // money.
            CoinNeedExchange(current.cost, () => ClickStrongEquip(type));
        }
        else if (PackSys.Instance.GetItemByID(current.cost1ID).num < current.cost1)
        {
            LuaRootSys.Instance.LuaMgr.CallLuaFunction("DiamondGiftSys.GetGiftsFromServer", current.cost1ID, new ScriptAction(() =>
            {
                ShowTips(EnumText.ET_LacksItem);
                // The amount asked for is the step's need less what can still be composed.
                ShowItemTips(current.cost1ID, current.cost1 - WrapSys.PackSys_ComposeItemMaxNum(current.cost1ID), WaysState);
            }));
        }
        else if (Level < next.openLevel)
        {
            ShowTips(NextNeedsLevelText, $"{next.openLevel}");
            AutoMoveToNext();
        }
        else if (type == OneKey && CheckOnKeyStrong(current, out var gold))
        {
            SpendGold(gold, Send);
        }
        else if (type != OneKey && CheckStrong(current))
        {
            Send();
        }

        // The ornament is captured as it was at the click, so OnGrown can tell an advance from a
        // plain step by its old state.
        void Send() => SendNetRequest(
            CS_CMD.CS_LOGIC_CMD_SHIPIN_STRENGT,
            new() { spStrength = new() { id = current.ID.equip, onekeystreng = type == OneKey, use_diamond = m_isUseDiamond } },
            answer => OnGrown(current, answer), OnRefused);
    }

    private static bool CheckOnKeyStrong(Weapon current, out int sum)
    {
        sum = 0;
        // A local count that the loop runs down; nothing in the bag is spent here.
        var rings = PackSys.Instance.GetItemByID(current.cost1ID).num;
        // Counts the steps that rings cover, ending at one that needs other materials or at the
        // highest level. With 10 rings and 3 a step, three steps leave 1 and the fourth ends the
        // loop.
        for (var step = current; step is { item.Count: 0 } && (rings -= step.cost1) >= 0; step = step.NextLevel())
        {
            // A step is added only if money covers the sum including it: with 100, steps of 40 and
            // 50 make 90, and a further 30 adds nothing.
            sum += PackSys.Instance.GetMoney() >= sum + step.cost ? step.cost : 0;
        }
        if (sum == 0)
        {
            HandleCoinNotEngough();
        }
        return sum != 0;
    }

    private bool CheckStrong(Weapon current)
    {
        RefreshRight();
        // Finds the first material that falls short: needing 5 and having 3 gives a count of 2. If
        // none does, the default has count 0, which the test below takes as enough.
        var lacks = current.item.Take(haveNum.Length).Select((material, i) => (material.id, count: material.num - haveNum[i]))
            .FirstOrDefault(lack => lack.count > 0);
        if (PackSys.Instance.GetMoney() < current.cost)
        {
            ShowTips(NoGoldText);
        }
        else if (lacks.count > 0 && !m_isUseDiamond)
        {
            ShowTips(EnumText.ET_LacksItem);
            ShowItemTips(lacks.id, lacks.count, WaysState);
        }
        else if (needDiamond > PackSys.Instance.GetDiamond())
        {
            // Reached when materials suffice or diamonds may replace them, so a shortage of
            // materials alone no longer stops the request.
            HandleDiamondNotEngough();
        }
        else
        {
            return true;
        }
        return false;
    }

    /// <summary>Turns to another ornament that can grow.</summary>
    private void AutoMoveToNext()
    {
        // A selection outside the round gives -1, which is raised to 0.
        var start = Math.Max(Array.IndexOf(s_roundOfSlots, m_selectWeaponIndex), 0);
        // Starts behind the current slot and wraps, leaving that slot out. With PlainSlots at 6,
        // slot 4 is followed by 0, 3, 2, 5 and 1. The fallback is -1 because 0 is a real slot.
        var slot = Enumerable.Range(start + 1, PlainSlots - 1).Select(i => s_roundOfSlots[i % PlainSlots])
            .FirstOrDefault(index => Ornaments.CheckEquipHasQuest(index) != WeaponSys.CannotGrow, -1);
        if (slot >= 0)
        {
            ClickItems(slot);
        }
    }

    /// <summary>What the window shows may be out of date.</summary>
    private void OnRefused()
    {
        if (m_open && !m_hasWaitCall)
        {
            InitWindow(true, 0);
        }
    }

    private void OnGrown(Weapon before, SCPackage answer)
    {
        if (answer.body?.sp_strengthRsp?.infos is not { } grown)
        {
            return;
        }
        // The last plain slot gets a "2" after the name, which keeps its reports apart from those
        // of another slot with the same name.
        var (deed, report) = (before.IsAtAdvance ? "升阶" : "淬炼", before.name + (m_selectWeaponIndex == PlainSlots - 1 ? "2" : ""));
        DataEyeSys.Instance.SendCustomEvent(report + deed);
        DataEyeSys.Instance.SendTarvoEventData("饰品" + deed, report + deed);
        GameAnalyzeSys.Instance.AddDataPacket(before.IsAtAdvance ? AdvancedPoint : StrengthenedPoint);
        // Comes before the refresh events, so that their listeners find the new level.
        Ornaments.StrongWeapon(grown.id, grown.lev);
        DiableEffect();
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshRoleInfoWindow);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshMainWindow);
        NewPlayerGuideSys.Instance.Trigger(NewPlayerGuideConditionType.Special, ["5"]);
        // The answer may arrive after the window is gone; from here on only its own display is
        // touched.
        if (IsDestroyed || !m_open)
        {
            return;
        }
        StartRoutine(showEffect(before.IsAtAdvance ? AdvancedFx : StrengthenedFx, Vector3.One, new(206, 0, 0)));
        if (before.IsAtAdvance)
        {
            UITempDataPool.InsetData(EnumUITempData.ETD_WeaponUpLevel, before);
            AudioSys.Instance.PlayEffect("UI/UI_effect_2");
            OpenWindow(TarvoWindowEnum.New_EquipAdvUp_ui_window);
        }
        InitWindowDetail();
    }

    /// <summary>A template may have skills beside the ornaments; what sparkles on them stops.</summary>
    private void DiableEffect()
    {
        for (var i = 0; i < m_weaponList.Count; i++)
        {
            SetActive(TryGetTrans($"skillico_{i}", "fx_wuqiqianghua_ui_01"), false);
            SetActive(TryGetTrans($"skillico{i}", "fx_zhuangbeiqianghua_ui_01"), false);
        }
    }

    private IEnumerator showEffect(string name, Vector3 scale, Vector3 position)
    {
        yield return Wait.Seconds(0.2f);
        if (name == StrengthenedFx)
        {
            AudioSys.Instance.PlayEffect("UI/UI_effect_1");
        }
        Replay(LoadFxWork(name, null, scale, position));
        // An earlier timer still running would hide the effect just replayed, so it is stopped and
        // the full second starts again.
        StopRoutine(nameof(DelayStopFx));
        StartRoutine(DelayStopFx(), nameof(DelayStopFx));
    }

    private IEnumerator DelayStopFx()
    {
        yield return Wait.Seconds(1);
        Array.ForEach(["fx_qianghuachenggong_ui", StrengthenedFx, AdvancedFx], name => SetActive(TryGetTrans(name), false));
    }
}
