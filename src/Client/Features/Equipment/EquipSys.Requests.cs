/*
 * Sends the player's equipment requests to the server and carries the answers over to the pieces,
 * the slots and the windows. A request for a piece mostly goes through SendFor, which marks it in
 * _busy and drops a second request until the first has ended; Send adds the shared handling of
 * failures, and SendAlone leaves the guarding to WindowRoot. When an answer comes, an OnReq method
 * changes the local state first, then the caller's callback runs, and refresh events tend to
 * follow. Answers may bring a new case_id, which has to reach the piece, because the next request
 * names the piece by it.
 */
namespace Client;

/// <summary>Pieces change when the server has answered; only the swap in a fight doesn't wait.</summary>
public sealed partial class EquipSys
{
    private const int NotInFightText = 2610320;

    /// <summary>Pieces whose answer is awaited. The server can't tell plain ones apart, so a second click would reach another of the stack.</summary>
    private readonly HashSet<EquipData> _busy = new(ReferenceEqualityComparer.Instance);

    /// <summary>Identifies a piece, which gets a case of its own by that.</summary>
    public void ReqCheckupEquip(EquipData? piece, NetMsgCallBack? onSend, int itemType)
    {
        // Only this entry accepts null; it logs and sends nothing, so onSend isn't called.
        if (piece == null)
        {
            Log.Error("equipData is null");
            return;
        }
        Identify(piece, onSend, itemType, byItself: false);
    }

    public void ReqStrengthEquip(EquipData piece, bool oneKey, NetMsgCallBack? onSend, NetMsgCallBack? onError)
    {
        // Marks the piece by hand instead of using SendFor, because failures go to the caller's
        // onError and not to OnNetError. Both ways out therefore have to remove the mark, or the
        // piece could never be strengthened again.
        if (!_busy.Add(piece))
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_EQUIP_STRENGTH,
            new() { equipStrengthReq = new() { equip_id = piece.m_equipID.equip_id, case_id = piece.m_equipID.case_id, one_key = oneKey } },
            answer =>
            {
                _busy.Remove(piece);
                // The piece is updated before the callback and the events, so that what they
                // redraw shows the new level.
                OnReqStrengthEquip(piece, answer);
                onSend?.Invoke(answer);
                EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
                EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, false, false);
            },
            true,
            failed =>
            {
                _busy.Remove(piece);
                onError?.Invoke(failed!);
            });
    }

    /// <summary>The piece gets its level also when no window shows it any more.</summary>
    public void ReqDevour(EquipData piece, Action? done) =>
        SendFor(piece, CS_CMD.CS_LOGIC_CMD_EQUIP_SOUL_EATER, new() { equipSuolEater = new() { equip_id = piece.m_equipID.equip_id } }, _ =>
        {
            // The level is counted up here, not read from the answer, so this must run once per
            // answered request.
            piece.m_soul_eater++;
            done?.Invoke();
        });

    /// <summary>
    /// Sends the same command as ReqAwakeEquip; the two differ in what the answer does. Here the
    /// piece goes up one awake stage, there it is set up again from the ID of its table row.
    /// </summary>
    public void ReqStarUpEquip(EquipData piece, NetMsgCallBack? onSend, NetMsgFailCallBack? onFail) =>
        SendFor(piece, CS_CMD.CS_LOGIC_CMD_EQUIP_AWAKE, new() { equipAwakeReq = new() { id = KeyOf(piece) } }, answer =>
        {
            OnReqStarUpEquip(piece, answer);
            onSend?.Invoke(answer);
            CClothesSys.Instance.updateStarAndLevel(answer, isEquipAwake: true);
            EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, false, true);
        });

    public void ReqAwakeEquip(EquipData piece, NetMsgCallBack? onSend, NetMsgFailCallBack? onFail) =>
        SendFor(piece, CS_CMD.CS_LOGIC_CMD_EQUIP_AWAKE, new() { equipAwakeReq = new() { id = KeyOf(piece) } }, answer =>
        {
            OnReqAwakeEquip(piece, answer);
            onSend?.Invoke(answer);
        });

    /// <param name="isWished">The player himself puts it on, and so is asked what it takes over. Otherwise a question could lie over his fight.</param>
    public void ReqWearEquip(EquipData? piece, EquipPos pos, NetMsgCallBack? onSend, bool checkInherit, bool isWished = true)
    {
        // The battle test comes first and shows its own tip; a missing piece or table row ends the
        // call silently.
        if (RefusedInBattle() || piece?.m_tableData is not { } row)
        {
            return;
        }
        // Slots numbered above ArmourSlots hold weapons, which need further checks and a refresh
        // of the model.
        var isWeapon = (int)pos > ArmourSlots;
        if (HeroLevel < row.equiplevel)
        {
            BaseUI.ShowLevelTips((int)EnumText.ET_LevelTooLow, row.equiplevel);
            return;
        }
        // Zero means no refusal. The contest blocks only the main weapon slot; a running PVP fight
        // blocks either kind of weapon slot, but only for a weapon whose set fails
        // CheckIsMainOrSecWeaponSet.
        var refusal = pos == EquipPos.MainWeapon && WeaponKingSys.Instance.IsInBingQiZhiWang ? (int)EnumText.ET_NotDuringContest
            : isWeapon && PVPSys.Instance.m_IsInFight && !CheckIsMainOrSecWeaponSet(row.set) ? NotInFightText
            : 0;
        if (refusal != 0)
        {
            BaseUI.ShowTips(refusal);
            return;
        }
        // The inherit window takes over and nothing is sent from here. An empty slot has nothing
        // to pass on, so the request goes straight out.
        if (checkInherit && GetEquipedEquip(pos) is { } worn && InheritEquipWindow.CheckEquipCanInHerit(worn, piece))
        {
            InheritEquipWindow.ShowEquipInherit(worn, piece, isWished);
            return;
        }
        SendFor(piece, CS_CMD.CS_LOGIC_CMD_EQUIP_CLOTH, new() { equipEquipsReq = new() { id = KeyOf(piece), pos = (int)pos } }, answer =>
        {
            AudioSys.Instance.PlayEffect("UI/UI_equip");
            RefreshEquipBuff();
            // The slots and the bag are changed before onSend and the events, whose listeners then
            // find the piece already worn.
            OnReqWearEquip(piece, pos);
            onSend?.Invoke(answer);
            if (isWeapon)
            {
                EventSys.Instance.AddEvent(Event.WeaponChange);
            }
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, true, true);
            EventSys.Instance.AddEvent(Event.BagChange, null);
            if (isWeapon)
            {
                EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.skill);
            }
            CClothesSys.Instance.updateStarAndLevel(answer, isEquipAwake: false);
        });
    }

    /// <summary>
    /// No piece is involved, so nothing is marked busy. A repeated answer does no harm, since
    /// OnReqOpenWeapon adds a type only if it isn't unlocked yet.
    /// </summary>
    public void ReqOpenWeapon(EquipWeaponType type, NetMsgCallBack? onSend) =>
        Send(CS_CMD.CS_LOGIC_CMD_EQUIP_ACTIVE, new() { equipWeaponActiveReq = new() { weapon_type = (int)type } }, answer =>
        {
            OnReqOpenWeapon(type);
            onSend?.Invoke(answer);
            EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.touxian);
        });

    public void ReqTakeOffEquip(EquipPos pos, NetMsgCallBack? onSend)
    {
        // _busy is tested here although SendFor tests it too: SendFor would drop the request
        // without a word, and isPutOffEqiup would stay raised with no failure to lower it.
        if (RefusedInBattle() || GetEquipedEquip(pos) is not { } worn || _busy.Contains(worn))
        {
            return;
        }
        isPutOffEqiup = true;
        SendFor(worn, CS_CMD.CS_LOGIC_CMD_EQUIP_DOWN, new() { equipDownReq = new() { pos = (int)pos } }, answer =>
        {
            OnReqTakeOffEquip(pos);
            onSend?.Invoke(answer);
            CClothesSys.Instance.updateStarAndLevel(answer, isEquipAwake: false);
        });
    }

    /// <summary>The pieces leave by the server's push.</summary>
    public void ReqSell(List<EquipData> pieces, NetMsgCallBack? onSend)
    {
        CSEquipSellReq sale = new();
        // Pieces with a case of their own are named one by one. Plain ones have only an item id
        // and go as items: three plain pieces with the same id become three entries with num 1.
        sale.cases.AddRange(pieces.Where(piece => piece.m_equipID.case_id != Plain).Select(KeyOf));
        sale.items.AddRange(pieces.Where(piece => piece.m_equipID.case_id == Plain).Select(piece => new BagItem { id = piece.m_equipID.equip_id, num = 1 }));
        Send(CS_CMD.CS_LOGIC_CMD_EQUIP_SELL, new() { equipSellReq = sale }, answer => onSend?.Invoke(answer));
    }

    public void ReqSwapWeapon(WeaponSwapType type, NetMsgCallBack? callBack, int changeType) =>
        SendAlone(CS_CMD.CS_LOGIC_CMD_EQUIP_SWAP_WEAPON, Swap(type, changeType), answer =>
        {
            OnReqSwapWeapon(type, answer);
            callBack?.Invoke(answer);
        });

    /// <summary>Changes weapons at once and tells the server.</summary>
    public void ReqSwapWeapon_noWaitSvr(WeaponSwapType type, Action? callBack, int changeType)
    {
        // The callback still waits for the answer, while the local swap below happens in the same
        // call. The null passed there says that no answer exists yet.
        Send(CS_CMD.CS_LOGIC_CMD_EQUIP_SWAP_WEAPON, Swap(type, changeType), _ => callBack?.Invoke());
        OnReqSwapWeapon(type, null);
    }

    /// <summary>
    /// The source is the piece marked busy, so it can't be used for a second change while the first
    /// is pending. The answer brings new attributes for both pieces.
    /// </summary>
    public void ReqPolishEquip(EquipData dest, EquipData src, int destIndex, int srcIndex, NetMsgCallBack? onSend) => SendFor(
        src,
        CS_CMD.CS_LOGIC_CMD_EQUIP_ATTR_CHANGE,
        new() { equipAttrChangeReq = new() { dest = KeyOf(dest), src = KeyOf(src), dest_idx = destIndex, src_idx = srcIndex } },
        answer =>
        {
            OnReqPolishEquip(dest, src, answer);
            onSend?.Invoke(answer);
        });

    public void ReqInheritEquip(EquipData dest, EquipData src, NetMsgCallBack? onSend) =>
        SendFor(dest, CS_CMD.CS_LOGIC_CMD_EQUIP_INHERIT, new() { equipAttrInheritReq = new() { dest = KeyOf(dest), src = KeyOf(src) } }, answer =>
        {
            // A plain piece that grows gets a case of its own.
            dest.m_equipID.case_id = answer.body?.equipGetExAttrRsp?.case_id ?? dest.m_equipID.case_id;
            // Runs after the case id is set, so the callback sees the target with its final id and
            // growth.
            OnReqInheritEquip(dest, src);
            onSend?.Invoke(answer);
        });

    public void ReqCompoundEquip(int equipID, bool isAll, NetMsgCallBack? onSend, NetMsgFailCallBack? onFail) =>
        SendAlone(CS_CMD.CS_LOGIC_CMD_EQUIP_COMPOSE_NEW, new() { equipComposeReq = new() { equip_id = equipID, is_all = isAll } }, answer =>
        {
            onReqCompoundEquip(answer);
            onSend?.Invoke(answer);
        });

    /// <summary>The target gets the greater of each growth, the source keeps the lesser.</summary>
    public void OnReqInheritEquip(EquipData dest, EquipData src)
    {
        (dest.m_awake, src.m_awake) = Sorted(dest.m_awake, src.m_awake);
        (dest.m_strengthLv, src.m_strengthLv) = Sorted(dest.m_strengthLv, src.m_strengthLv);
        (dest.m_soul_eater, src.m_soul_eater) = Sorted(dest.m_soul_eater, src.m_soul_eater);
        // Both pieces may have changed. Each growth was sorted separately: with strength 3 on the
        // target and 7 on the source they end at 7 and 3, while awake stages 4 and 2 stay as they
        // are.
        Reckon(dest);
        Reckon(src);
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshBagItem);

        static (int, int) Sorted(int a, int b) => (Math.Max(a, b), Math.Min(a, b));
    }

    /// <summary>
    /// Builds a new key each time, so the message doesn't share the piece's own id object, whose
    /// case_id changes when answers come in.
    /// </summary>
    private static EquipId KeyOf(EquipData piece) => new() { equip_id = piece.m_equipID.equip_id, case_id = piece.m_equipID.case_id };

    private static CSPackageBody Swap(WeaponSwapType type, int changeType) =>
        new() { equipWeaponSwapReq = new() { opponent_source = (int)type, swap_type = changeType } };

    /// <summary>
    /// Belongs after the growth or polish values are written; run earlier, it would reckon with the
    /// old ones.
    /// </summary>
    private static void Reckon(EquipData piece)
    {
        piece.CalcAttr(0, -1);
        piece.CalcScore();
    }

    /// <summary>
    /// Shows the tip itself, so callers only have to return when it is true.
    /// </summary>
    private static bool RefusedInBattle()
    {
        var isInBattle = JingZhouBattleSys.Instance.IsInBattle();
        if (isInBattle)
        {
            BaseUI.ShowTips(EnumText.ET_NotInThisBattle);
        }
        return isInBattle;
    }

    private static void OnReqCheckupEquip(EquipData piece, SCPackage answer)
    {
        // An answer without this part leaves the piece as it was, and the other OnReq methods that
        // read a result keep to the same rule.
        if (answer.body?.equipGetExAttrRsp is { } found)
        {
            SetPolish(piece, found.attr);
            piece.m_equipID.case_id = found.case_id;
        }
    }

    private static void OnReqStrengthEquip(EquipData piece, SCPackage answer)
    {
        if (answer.body?.equipStrengthRsp is { } result)
        {
            piece.SetStrengthLv(result.level);
            (piece.m_equipID.case_id, piece.m_strength_fail_times) = (result.case_id, result.fail_times);
        }
    }

    private static void OnReqStarUpEquip(EquipData piece, SCPackage answer)
    {
        if (piece.m_tableData != null && answer.body?.equipAwakeRsp is { } result)
        {
            // The stage is raised by one from the local value; only the case id comes from the
            // answer.
            piece.SetAwakeStage(piece.m_awake + 1);
            piece.m_equipID.case_id = result.case_id;
        }
    }

    private static void OnReqAwakeEquip(EquipData piece, SCPackage answer)
    {
        if (piece.m_tableData is { } row && answer.body?.equipAwakeRsp is { } result)
        {
            piece.SetEquipID(row.ID);
            // Written after SetEquipID, so that the answer's case id is the one that stands.
            piece.m_equipID.case_id = result.case_id;
            EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
        }
    }

    private static void OnReqPolishEquip(EquipData dest, EquipData src, SCPackage answer)
    {
        if (answer.body?.equipAttrChangeRsp is not { } result)
        {
            return;
        }
        foreach (var (piece, attributes) in new[] { (dest, result.dest_attr), (src, result.src_attr) })
        {
            // The old polish is cleared before the new one is set, and the values are reckoned
            // last. Both pieces go through the same steps, each with its own half of the answer.
            piece.ResetPolishAttr();
            SetPolish(piece, attributes);
            Reckon(piece);
        }
    }

    /// <summary>
    /// Shared by the player's request and by identification that starts by itself. With byItself,
    /// an open tip is left alone and a weapon window refresh is sent at the end; otherwise an
    /// itemType other than 0 updates the tip window even if it is open.
    /// </summary>
    private void Identify(EquipData piece, NetMsgCallBack? onSend, int itemType, bool byItself) => SendFor(
        piece,
        CS_CMD.CS_LOGIC_CMD_EQUIP_GET_EXATTR,
        new() { equipGetExAttrReq = new() { equip_id = piece.m_equipID.equip_id, case_id = piece.m_equipID.case_id } },
        answer =>
        {
            OnReqCheckupEquip(piece, answer);

            // The buttons of an open tip go on meaning what it shows.
            if ((!byItself && itemType != 0) || TarvoWindowMgr.Instance?.CheckWindowOpen(TarvoWindowEnum.packsack_tips_ui_window) != true)
            {
                PacksackTipWindow.SetEquipData(piece, itemType);
            }
            onSend?.Invoke(answer);
            if (byItself)
            {
                EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponWindow, null, null);
            }
        });

    private void OnReqWearEquip(EquipData piece, EquipPos pos)
    {
        // Compared before the piece takes its slot; afterwards a new main weapon would be compared
        // with itself.
        var isOtherSeries = SetOf(piece) != GetCurMainWeaponSet();
        AddEquipedEquip(piece, pos);
        if ((int)pos > ArmourSlots)
        {
            RefreshHeroActorEquipWeaponModel(isOtherSeries);
        }

        // The bag may have been fetched anew since the piece was chosen.
        _ = DelUnEquipedEquip(piece) || DelUnEquipedEquip(piece.m_equipID);
    }

    private void OnReqOpenWeapon(EquipWeaponType type)
    {
        if (!CheckHasUnlockWeapon(type))
        {
            m_activedWeapons.Add((int)type);
        }
    }

    private void OnReqTakeOffEquip(EquipPos pos)
    {
        DelEquipedEquip(pos);
        if ((int)pos > ArmourSlots)
        {
            RefreshHeroActorEquipWeaponModel(isNeedRefreshSkills: true);
        }
    }

    private void OnReqSwapWeapon(WeaponSwapType type, SCPackage? answer)
    {
        // These two types only flip a stored flag and leave the worn pieces in place. A normal
        // swap really exchanges the two slots, and does nothing if either weapon is missing or the
        // second can't be used.
        if (type is WeaponSwapType.PVP or WeaponSwapType.ArenaDefence)
        {
            SetSwapedWeapon(type, !GetSwapedWeapon(type));
        }
        else if (type == WeaponSwapType.Normal && GetEquipedEquip(EquipPos.MainWeapon) is { } main && Second is { } second && CheckEquipAvailable(second))
        {
            RefreshHeroActorWeaponModel(answer);
            // Both weapons were read into locals by the condition above, so overwriting the
            // secondary slot first doesn't lose the piece that goes into the main one.
            AddEquipedEquip(main, EquipPos.SecondaryWeapon);
            AddEquipedEquip(second, EquipPos.MainWeapon);
        }
    }

    private void onReqCompoundEquip(SCPackage answer)
    {
        // A missing or empty list adds nothing to the bag.
        if (answer.body?.equipInfoPush?.unequips is [var made, ..])
        {
            AddUnEquipedEquip(made, isLoginReq: false);
        }
    }

    private void Send(CS_CMD command, CSPackageBody body, NetMsgCallBack onAnswer, Action? onEnd = null) => CNetSys.Instance.SendNetMsg(
        command,
        body,
        answer =>
        {
            // Runs before the answer is handled, so that a callback can send the next request for
            // the same piece without SendFor dropping it.
            onEnd?.Invoke();
            onAnswer(answer);
        },
        true,
        failed =>
        {
            onEnd?.Invoke();
            // A failed request of any kind lowers the flag that ReqTakeOffEquip raised, as the
            // piece then stays on.
            isPutOffEqiup = false;
            // A failed fetch of all equipment stops here while m_netError is set and doesn't reach
            // OnNetError, which handles the other failures.
            if (m_netError && command == CS_CMD.CS_LOGIC_CMD_EQUIP_DATA)
            {
                // Fetching all has failed too: the next error may try it again.
                m_netError = false;
                return;
            }
            OnNetError(failed);
        });

    private void SendFor(EquipData piece, CS_CMD command, CSPackageBody body, NetMsgCallBack onAnswer)
    {
        // Add returns false for a piece that is still waiting: the new request vanishes and its
        // callback never runs. The mark goes away on an answer as well as on a failure.
        if (_busy.Add(piece))
        {
            Send(command, body, onAnswer, () => _busy.Remove(piece));
        }
    }

    /// <summary>Is dropped while a window waits for another answer.</summary>
    private void SendAlone(CS_CMD command, CSPackageBody body, NetMsgCallBack onAnswer) =>
        WindowRoot.SendNetRequestSpecial(command, body, onAnswer, OnNetError);
}
