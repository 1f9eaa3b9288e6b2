/*
 * Sends the player's wishes for a mount to the server and, when the answer comes, makes the same
 * change in the own record from m_ownMounts. ReloadMountDataList then has to run before the events
 * go out, because checks such as CheckConsumeEnough and CanGrow read m_mountDataList and not the
 * records. A level takes time: adv_time holds its end, m_timecounters counts down to it, and
 * UpdateTimeCounter, called repeatedly, gives notice and clears finished countdowns.
 * GetEquipSkillMountData and AutoChangeSkill keep the skill in step with the mount it comes from.
 */
namespace Client;

/// <summary>Summoning, infusing, levels, stars, gear, awakening and the skill. Each answer is applied as the server has applied it.</summary>
public partial class MountSys
{
    /// <summary>By species and the level that is being left.</summary>
    private readonly Dictionary<MountID, TimeCount> m_timecounters = [];

    /// <summary>
    /// Levels whose countdown goes at the next UpdateTimeCounter. A key in here also counts as
    /// dealt with, so it gets no notice.
    /// </summary>
    private readonly List<MountID> m_needRemoceID = [];
    private int m_UISelectMountId, m_UISelectMountEquipPos;
    /// <summary>
    /// Holds a wait and not a moment: OnBagChange sets it to 1 and puts off its work while it is
    /// above zero.
    /// </summary>
    private float lastCheckRedPointTime;
    private bool m_hasMissedBagChange;

    /// <summary>The mount skill in use.</summary>
    public int SkillID { get; set; }

    /// <summary>True when something is missing for the mount's next step; the player is shown what.</summary>
    public bool CheckConsumeEnough(int mountId)
    {
        // An unknown mount or one without a row gives false, the same answer as when nothing is
        // missing.
        if (m_mountDataList.Find(mount => mount.id == mountId) is not { m_resMount: { } row } mount)
        {
            return false;
        }
        // Needed minus owned, where an item not in the bag counts as 0: 10 needed and 4 owned give
        // 6. Zero or less means that there is enough.
        static int Lacking((int Id, int Count) line) => line.Count - (PackSys.Instance.GetItem(line.Id)?.m_own ?? 0);
        if (mount is { isTryout: true, gotEnoughMat: false } && row.CallItem is [var first, ..] && Lacking((first.id, first.num)) is > 0 and var missing)
        {
            BaseUI.ShowItemTips(first.id, missing, PacksackTipWindow.Material);
            return true;
        }
        // What is needed depends on the step. A locked or trial mount needs its own summoning
        // items, one not fully infused the infusion items, and any other the items of its next
        // level. Without a next level the list is empty.
        var needs = mount.m_state == MountState.MS_Locked || mount.isTryout ? row.CallItem.Select(line => (line.id, line.num))
            : mount.zhuling < row.zhulingNum ? row.zhulingItem.Select(line => (line.id, line.num))
            : mount.m_nextLevelMount?.CallItem.Select(line => (line.id, line.num)) ?? [];
        // When no line lacks anything, FirstOrDefault gives the default tuple, whose id of 0 means
        // that nothing is missing.
        if (needs.FirstOrDefault(line => Lacking(line) > 0) is not { id: not 0 } need)
        {
            return false;
        }
        BaseUI.ShowTips(EnumText.ET_LacksItem);
        BaseUI.ShowItemTips(need.id, Lacking(need), PacksackTipWindow.Material);
        return true;
    }

    public void SummonMount(int mountId)
    {
        if (!CheckConsumeEnough(mountId))
        {
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SUMMON, new() { mountSummon = new() { mountid = mountId, is_sample = false } }, OnSummoned);
        }
    }

    public void ReqMountZhuling(int mountId) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_ADV_START, new() { mountAdvStart = new() { mountid = mountId, upgrade = false } }, _ =>
        {
            if (OwnsMountForId(mountId) is { } mount)
            {
                // The answer is not read, so the one step is counted here.
                mount.adv_zhulin++;
                ReloadMountDataList();
                EventSys.Instance.AddEventNow(Event.MountDataChanged);
            }
            // Raised even when the mount is not among the owned ones.
            EventSys.Instance.AddEventNow(Event.MountZhulingSucceed, null);
        });

    public void StartAdvanceMount(int mountId) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_ADV_START, new() { mountAdvStart = new() { mountid = mountId, upgrade = true } }, _ =>
        {
            // The row of the next level supplies the duration, so without one nothing starts.
            if (OwnsMountForId(mountId) is { } mount && GetMountForId_Level(mountId, mount.adv + 1) is { } next)
            {
                Report(LevelEvent(next));
                // Time is in minutes and adv_time in seconds: a Time of 30 ends 1800 seconds from
                // now.
                mount.adv_time = TimerSys.Instance.GetCurrentDateTime() + (next.Time * 60L);
                ReloadMountDataList();
                EventSys.Instance.AddEvent(Event.MountDataChanged);
            }
        });

    public void FinishAdvMountImmediately(int mountId) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_ADV_FINISH, new() { mountAdvFinish = new() { mountid = mountId } }, _ =>
        {
            // The time may have run out while the answer was on its way.
            if (OwnsMountForId(mountId) is { adv_time: > 0 } mount)
            {
                // Taken before the level rises, because countdowns are filed under the level being
                // left.
                MountID left = new(mountId, mount.adv);
                mount.adv = mount.adv + 1;
                mount.adv_zhulin = 0;
                mount.adv_time = 0;
                mount.adv_flag = false;
                // TellLevel removes only the countdown of the new level, so the old one is left to
                // UpdateTimeCounter, which then gives no notice for it.
                if (!m_needRemoceID.Contains(left))
                {
                    m_needRemoceID.Add(left);
                }
                TellLevel(mount);
                OpenAdvSuccessWindow(mountId);
                Report("钻石加速升阶" + LevelEvent(GetMountForId_Level(mountId, mount.adv)));
            }
            // Sent also when the training had already ended here, so that the level is marked as
            // seen in either case.
            PickMountAdvFlag(mountId);
        });

    /// <summary>The player has seen the new level.</summary>
    public void PickMountAdvFlag(int mountId) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_PICK_ADV_FLAG, new() { mountPickAdvFlag = new() { mountid = mountId } }, _ =>
        {
            if (OwnsMountForId(mountId) is { } mount)
            {
                (mount.adv_time, mount.adv_flag) = (0, false);
                TellLevel(mount);
            }
        });

    public void OpenAdvSuccessWindow(int mountId) => ShowNewMount(OwnsMountForId(mountId));

    public void RemoveTimeCounter(MountID mountId) => m_timecounters.Remove(mountId);

    public void UpdateTimeCounter()
    {
        foreach (var (key, left) in m_timecounters)
        {
            // A level that was finished by request is in the list already and is not announced
            // again.
            if (left.Value <= 0 && !m_needRemoceID.Contains(key))
            {
                NoticeADVMount(key);
                m_needRemoceID.Add(key);
            }
        }
        if (m_needRemoceID.Count > 0)
        {
            // First, so that a level which the server's clock has not reached yet gets a new countdown.
            m_needRemoceID.ForEach(RemoveTimeCounter);
            m_needRemoceID.Clear();
            WrapSys.MountSys_ReloadMountDataList();
            EventSys.Instance.AddEventNow(Event.MountDataChanged);
            EventSys.Instance.AddEventNow(Event.MountJinjieSucceed);
        }
        // Runs on each call, whether or not a countdown has ended.
        SweepInvitations();
    }

    public void NoticeADVMount(MountID mountId) => AddNotice(mountId.Species, mountId.Level, "HH:mm");

    /// <summary>
    /// Picks mounts whose training is over and whose new level has not been looked at yet.
    /// </summary>
    public void InitNotice() => m_ownMounts.FindAll(mount => mount is { adv_flag: true, adv_time: < 1 })
        .ForEach(mount => AddNotice(mount.id, mount.adv, "HH:mm"));

    public void MountStarUp(int mountId, Action? func) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_MOUNT_UPGRADE_STAR, new() { mountUpgradeStar = new() { mount_id = mountId } }, _ =>
        {
            if (OwnsMountForId(mountId) is { } mount)
            {
                mount.star++;
                // A new star empties the gear slots, so CanGrow and the windows must not see the
                // old pieces; hence the reload right after.
                mount.equip.Clear();
                ReloadMountDataList();
                func?.Invoke();
            }
        });

    /// <summary>Remembers for the item's tip which slot was chosen.</summary>
    public void MountEquipInfoSet(int mountId, int equipPos) => (m_UISelectMountId, m_UISelectMountEquipPos) = (mountId, equipPos);

    /// <summary>
    /// Uses the slot from the last MountEquipInfoSet, which therefore has to be called first.
    /// </summary>
    public void MountEquipSet(int equipId, Action? func) => MountEquipSet(m_UISelectMountId, m_UISelectMountEquipPos, equipId, func);

    public void MountEquipSet(int mountId, int pos, int equipId, Action? func) => WindowRoot.SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_MOUNT_EQUIP_SET, new() { mountEquipSet = new() { mount_id = mountId, pos = pos, equip_id = equipId } }, _ =>
        {
            if (OwnsMountForId(mountId) is { } mount)
            {
                // Whatever sat in this slot goes first, so that a slot holds one piece at most.
                mount.equip.RemoveAll(piece => piece.pos == pos);
                mount.equip.Add(new() { id = equipId, pos = pos });
                ReloadMountDataList();
                EventSys.Instance.AddEvent(Event.MountDataChanged);
                EventSys.Instance.AddEvent(Event.MountEquipSet, equipId, pos);
                func?.Invoke();
            }
        });

    public void ReqComposeMountEquip(int targetID, Action? func) =>
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_MOUNT_EQUIP_COMPOSE, new() { mountEquipCompose = new() { equip_id = targetID } }, _ => func?.Invoke());

    /// <param name="mountId">The species.</param>
    /// <param name="isWake">The awakening itself, or else a step towards it.</param>
    public void ReqMountWake(int mountId, bool isWake) => CNetSys.Instance.SendNetMsg(
        CS_CMD.CS_LOGIC_CMD_MOUNT_AWAKE, new() { mountAwake = new() { mountid = mountId, awake = isWake } }, _ =>
        {
            // The awakening raises the level and starts the steps anew, while a step only adds
            // one. From level 1 with 4 steps, the first gives level 2 with 0 and the second level
            // 1 with 5.
            if (OwnsMountForId(mountId) is { } mount)
            {
                (mount.awake_level, mount.awake_process) = isWake ? (mount.awake_level + 1, 0) : (mount.awake_level, mount.awake_process + 1);
                ReloadMountDataList();
                EventSys.Instance.AddEventNow(Event.MountDataChanged);
                EventSys.Instance.AddEventNow(isWake ? Event.MountWakeSucceed : Event.MountZhulingSucceed, isWake ? mount : null);
            }
        });

    public static bool CheckWakeOrWakeZhulingConsume() => false;

    /// <summary>Species, level and awakening that the skill in use comes from.</summary>
    public MountData GetEquipSkillMountData()
    {
        MountData source = new();
        if (Array.FindLast(TableLoader.Instance.All<ResMount>(), row => row.skillID == SkillID) is { } level)
        {
            (source.id, source.adv) = (level.ID.Species, level.ID.Level);
        }
        // Comes second, so its species replaces the one found by level when both tables know the
        // skill. If neither does, the result keeps its zeros.
        if (Array.FindLast(TableLoader.Instance.All<ResMountWakeUp>(), row => row.skillID == SkillID) is { } awakening)
        {
            (source.id, source.awake_level) = (awakening.ID.mount, awakening.ID.wakeSort);
        }
        return source;
    }

    /// <summary>Nothing happens when the mount's skill is in use already.</summary>
    public void RequestChangeSkill(MountData data, Action? cb)
    {
        var isAwake = data.awake_level > 0;
        // An awakened mount offers the skill of its awakening, any other that of its level. With
        // no skill found or no change, the method returns without calling cb.
        if ((isAwake ? GetMountWake(data.id, data.awake_level)?.skillID : GetMountForId_Level(data.id, data.adv)?.skillID) is not { } skill || skill == SkillID)
        {
            return;
        }
        // For an awakened mount, mount_level carries the awakening level and is_awake tells which
        // is meant.
        CSMountChangeSkill wish = new() { mount_id = data.id, is_awake = isAwake, mount_level = isAwake ? data.awake_level : data.adv };
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_CHANGE_SKILL, new() { mountChangeSkill = wish }, _ =>
        {
            // Changed only once the answer is there, so until then the old skill counts as the one
            // in use.
            SkillID = skill;
            EventSys.Instance.AddEvent(Event.MountDataChanged);
            cb?.Invoke();
        });
    }

    /// <summary>The skill in use grows with its mount.</summary>
    public void AutoChangeSkill()
    {
        var source = GetEquipSkillMountData();
        // A skill known only from an awakening leaves adv at 0, so the level comparison holds for
        // it. RequestChangeSkill then sends nothing if the skill would stay the same.
        if (GetMountDataByID(source.id) is { m_state: not MountState.MS_Locked } mount
            && (source.adv < mount.m_resMount!.ID.Level || mount.m_resMountWakeUp?.ID.wakeSort > source.awake_level))
        {
            RequestChangeSkill(mount, null);
        }
    }

    public bool CheckRedPoint() => IsOpen && m_mountDataList.Exists(CanGrow);

    private static bool IsOpen => OpenFunctionAdvanceSys.Instance.CheckConditionFitById((int)EnumFunctionID.MountSys);

    /// <summary>
    /// A locked mount needs only its summoning items, and one on trial never counts. Otherwise any
    /// awakening, star or gear step will do, or, below the top level, the next step of growth: with
    /// infusion full, the materials while no training runs; before that, an infusion, which needs
    /// the state MS_Unlocked.
    /// </summary>
    private static bool CanGrow(MountData mount) => mount.m_resMount is { } row && !IsOfGuild(row) && (mount.m_state == MountState.MS_Locked
        ? mount.gotEnoughMat
        : !mount.isTryout && (mount.gotEnoughWakeZhuling || mount.gotEnoughWakeMat || mount.gotEnoughStarUp || mount.canEquip
            || (mount.adv < ResMount.TopLevel && (mount.zhuling >= row.zhulingNum
            ? mount is { m_state: not MountState.MS_AdvUnderWay, gotEnoughMat: true }
            : mount is { m_state: MountState.MS_Unlocked, gotEnoughZhuling: true }))));

    private static string LevelEvent(ResMount? row) => $"{row?.Name}{row?.ID.Level}{TextData.GetText(3234)}";

    private static void Report(string name)
    {
        DataEyeSys.Instance.SendCustomEvent(name);
        DataEyeSys.Instance.SendTarvoEventData("坐骑", name);
    }

    private static void ShowNewMount(MountInfo? mount)
    {
        // The window is handed only a state, so the mount has to be in the pool before it opens.
        UITempDataPool.InsetData(EnumUITempData.ETD_NewMount, mount);
        BaseUI.OpenWindow(TarvoWindowEnum.cardGet_ui_window, HandleCardGetWindow.Mount);
    }

    /// <summary>Ends a training whose time is over, or counts down to that.</summary>
    private void FollowAdvancement(MountInfo mount)
    {
        // An adv_time of 0 means that no training is under way.
        if (mount.adv_time < 1)
        {
            return;
        }
        var left = mount.adv_time - TimerSys.Instance.GetCurrentDateTime();
        if (left <= 0)
        {
            mount.adv = mount.adv + 1;
            mount.adv_zhulin = 0;
            mount.adv_time = 0;
            // Unlike in FinishAdvMountImmediately the flag is set, since the player has not seen
            // this level; PickMountAdvFlag clears it.
            mount.adv_flag = true;
        }
        else
        {
            // TryAdd keeps a countdown that is already running, so repeated calls do not replace
            // it.
            m_timecounters.TryAdd(new(mount.id, mount.adv), new() { IsServerTime = true, Value = left });
        }
    }

    private void TellLevel(MountInfo mount)
    {
        RemoveTimeCounter(new(mount.id, mount.adv));
        ReloadMountDataList();
        EventSys.Instance.AddEvent(Event.MountDataChanged);
        EventSys.Instance.AddEvent(Event.MountJinjieSucceed);
    }

    private void AddNotice(int id, int level, string clock)
    {
        const int TitleText = 2400124, GrownText = 2400125;
        if (GetMountForId_Level(id, level) is { } row)
        {
            NoticeSys.Instance.AddNoticeItemByType(
                NoticeType.Mount, TextData.GetText(TitleText), TimerSys.Instance.GetCurrentDate().ToString(clock, CultureInfo.InvariantCulture),
                TextData.GetText(GrownText, row.Name));
        }
    }

    private void OnSummoned(SCPackage msg)
    {
        if (msg.body?.singleMountInfo is not { } mount)
        {
            return;
        }
        // A record of the same species is the trial one. It goes before the new one is added, or
        // the species would be listed twice, and the hero gets off it.
        if (m_ownMounts.RemoveAll(trial => trial.id == mount.id) > 0)
        {
            EventSys.Instance.AddEvent(Event.Mount_timeout, true);
            ChangeRideState(false, true, null);
            InitShangZhenMounts();
        }
        m_ownMounts.Add(mount);
        if (mount.id == ConstantsData.GetIntValue(EnumConstants.EC_LentMount))
        {
            EventSys.Instance.AddEvent(Event.BuyMount);
        }
        // Row 1 supplies the name; without it the mount is owned but neither reported nor shown.
        if (GetMountForId_Level(mount.id, 1) is not { } row)
        {
            return;
        }
        Report(TextData.GetText(EnumText.ET_S_ACTIVE) + row.Name);
        Welcome(mount);
        // A transformation ends before the new mount is switched on.
        if (m_isTransform)
        {
            ChangeRideState(false, true, null);
            ResetTransformationInfo();
        }
        SwitchEach(entry => entry.id == mount.id, true);
    }

    private void Welcome(MountInfo mount)
    {
        ReloadMountDataList();
        EventSys.Instance.AddEvent(Event.MountDataChanged);
        ShowNewMount(mount);
    }

    /// <summary>At most once in a second. What changes meanwhile is looked at when that is over.</summary>
    private void OnBagChange()
    {
        // A change during the wait is only remembered. Otherwise the flag is cleared and the work
        // below is done at once, if mounts are open to the player.
        m_hasMissedBagChange = lastCheckRedPointTime > 0;
        if (!m_hasMissedBagChange && IsOpen)
        {
            ReloadMountDataList();
            RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, RedPoint);
            lastCheckRedPointTime = 1;
        }
    }
}
