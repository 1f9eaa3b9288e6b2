/*
 * Sends the hero's legend weapon requests and folds the answers into the local records. Activate,
 * UpLv, QiheActivate and an answered Upgrade all end in InitNetData, which asks for the whole
 * state again, rebuilds it in InitLocalData and only then runs its two callbacks in order. Upgrade
 * and UpLv keep the record held before the request. The rebuild puts new objects in the
 * dictionary, so the kept one still shows the old grade, star and experience for comparison.
 */
using OwnedWeapon = tarvo.LegendWeapon;

namespace Client;

/// <summary>What the hero does with his legend weapons. The windows check first; the server has the last word.</summary>
public partial class LegendWeaponSys
{
    /// <summary>
    /// Text ids picked by the crit_type of an upgrade answer, which is the index: 0 takes the
    /// first.
    /// </summary>
    private static readonly int[] s_gainTexts = [3350014, 3350032, 3350033];

    /// <summary>Asks for everything. Both callbacks run once it is known.</summary>
    public void InitNetData(Action? callback, Action? callback2) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_INFO, new(), answer =>
        {
            // Without this part in the answer the local data stays as it was, and neither callback
            // runs.
            if (answer.body?.legendWeaponInfo is not { } info)
            {
                return;
            }
            // The rebuild must come first, because the callbacks read the new records.
            InitLocalData(info);
            RefreshAllRedPoint();
            callback?.Invoke();
            callback2?.Invoke();
        });

    /// <summary>Joins the fragments of a weapon.</summary>
    public void Activate(int id) => Send(
        CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE, new() { legendWeaponActive = new() { id = id } },
        _ => InitNetData(
            () =>
            {
                RenewBuff();
                TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.passingWeapon_unlock_ui_window, true, id);
            },
            () => EventSys.Instance.AddEventNow(Event.LegendWeaponRefresh)),
        TellError);

    /// <summary>Feeds a weapon, or raises its star when that is full.</summary>
    public void Upgrade(int id)
    {
        // Kept for OnUpgraded, which does nothing if the tables do not know the weapon and this is
        // null.
        currentLegendWeapon = GetlegendweaponInfo(id);
        Send(CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_UPGRADE, new() { legendWeaponUpgrade = new() { id = id } }, OnUpgraded,
            _ => EventSys.Instance.AddEvent(Event.LegendWeaponStopYijian));
    }

    /// <summary>Raises a weapon to its next grade.</summary>
    public void UpLv(int id)
    {
        // UpLv sends the same command as Upgrade. Only the kept record and the handling of the
        // answer differ.
        current = GetlegendweaponInfo(id);
        Send(
            CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_UPGRADE, new() { legendWeaponUpgrade = new() { id = id } },
            answer =>
            {
                if (answer.body?.legendWeaponUpgradeRsp != null)
                {
                    InitNetData(ShowUpgradeWindow, () => EventSys.Instance.AddEventNow(Event.LegendWeaponRefresh));
                }
            },
            TellError);
    }

    /// <summary>Wakes an affinity, or raises it to the level of this row.</summary>
    public void QiheActivate(int qiheId) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_LEGEND_WEAPON_ACTIVE_QIHE, new() { legendWeaponActiveQihe = new() { id = qiheId } },
        _ => InitNetData(() => EventSys.Instance.AddEventNow(Event.LegendWeaponRefresh), null));

    /// <summary>Shows what the last grade has brought.</summary>
    public void ShowUpgradeWindow()
    {
        // The kept record gives the old step and the dictionary, rebuilt by then, the new one. If
        // either step has no row in the upgrade table, no window opens.
        if (current is { } before && GetlegendweaponInfo(before.id) is { } after && StepOf(before) is { } old && StepOf(after) is { } now)
        {
            TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.PassingWeapon_jinjie_ui_window, true, 0, "", false,
                new List<LegendWeaponUpgrade> { old, now });
        }
    }

    internal static void TellError(SCPackage answer) => Log.Error($"The server refuses: {answer.head?.errno}");

    internal static void Send(CS_CMD command, CSPackageBody body, NetMsgCallBack done, NetMsgSpecialFailCallBack failed) =>
        CNetSys.Instance.SendNetMsg(command, body, done, true, failed);

    /// <summary>What the tables lack is left out.</summary>
    private void InitLocalData(SCLegendWeaponInfo info)
    {
        // Both tables are first reset to their defaults, grade 1 and the first affinity rows, so
        // that nothing of the previous state survives. The server's values are then laid over
        // them.
        InitLegendWeaponData();
        InitLegendWeapoinQiheData();
        LegendWeaponSkillList = info.skills;
        LegendWeaponSkillSys.Instance.InitActivedSkillList(info.skills);
        // Ownership is looked up in this list, while LegendWeaponData also holds the weapons that
        // are not owned.
        legendWeaponList = info.weapons;
        foreach (var weapon in info.weapons)
        {
            if (GetlegendweaponInfo(weapon.id) is not { } known)
            {
                continue;
            }
            known.id = weapon.id;
            known.grade = weapon.grade;
            known.exp = weapon.exp;
            known.star = weapon.star;
            // The outer key is there for any weapon that gets this far, since both dictionaries
            // are filled from the same sorted list.
            weapon.qihes.ForEach(qihe => LegendWeaponQiheData[weapon.id][qihe.type] = qihe.qihe);
        }
    }

    private void OnUpgraded(SCPackage answer)
    {
        if (answer.body?.legendWeaponUpgradeRsp is not { } now || currentLegendWeapon is not { } before)
        {
            return;
        }
        var events = EventSys.Instance;
        // A higher star with unchanged experience means that the star was raised: refresh, stop
        // event, then the window for the new step. Any other answer is shown as a gain of
        // experience.
        if (now.star > before.star && now.exp == before.exp)
        {
            InitNetData(
                () =>
                {
                    events.AddEventNow(Event.LegendWeaponRefresh);
                    events.AddEventNow(Event.LegendWeaponStopYijian);
                },
                () => TarvoWindowMgr.Instance!.SetWindowStatus(
                    TarvoWindowEnum.chibangupinfo_ui_window, true, 0, "", true,
                    new ResLegendWeaponUpgradeID { type = now.id, grade = now.grade, star = now.star }));
            return;
        }
        // With crit_type 1 and experience going from 100 to 120, text 3350032 is filled with "20".
        // A crit_type outside the array yields 0 and so an empty text.
        var gain = s_gainTexts.ElementAtOrDefault(now.crit_type) is var text and not 0 ? TextData.GetText(text, $"{now.exp - before.exp}") : "";
        InitNetData(() => events.AddEventNow(Event.LegendWeaponRefresh), () => events.AddEventNow(Event.LegendWeaponXingnengHit, gain));
    }
}
