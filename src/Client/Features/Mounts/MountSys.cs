/*
 * Keeps the hero's mounts in two lists: the records the server sent, and one entry per species
 * built from those records and the tables. InitData receives the message, TakeMounts stores the
 * records and the ridden mount, and ReloadMountDataList rebuilds the entries through Describe or
 * DescribeLocked and sorts them with CompareMount. Level, star and state are copied into an entry,
 * so a changed record shows there only after another reload. The checks that compare costs with
 * the bag feed flags in the entries, and one of those flags affects the sorting. Update drives the
 * timed work, and Reset empties the state but leaves the handlers from Init registered.
 */
namespace Client;

/// <summary>The player's mounts: which are owned, which is ridden, and how they grow.</summary>
[RegisterSystem(typeof(MountSys), isInitNeed: false)]
public sealed partial class MountSys : TCoreSystem<MountSys>, IInitializeable, IUpdateable, IResetable
{
    private const string RedPoint = "zuoqi";
    /// <summary>
    /// Infusion steps that one awakening level takes before the awakening itself can be asked for.
    /// </summary>
    private const int AwakeningSteps = 10;

    /// <summary>
    /// TakeMounts replaces this with the list from the server's message, so a reference taken
    /// earlier no longer follows it.
    /// </summary>
    public List<MountInfo> m_ownMounts = [];

    /// <summary>The species times 100, and the level, of the most advanced mount.</summary>
    public int curMaxAdvMountIDAndLevel;

    /// <summary>
    /// One entry per species, refilled in place by ReloadMountDataList and handed out uncopied by
    /// GetMountDataList.
    /// </summary>
    private readonly List<MountData> m_mountDataList = [];

    /// <summary>
    /// Null while there is no actor manager, or when the hero's actor is not a PlayerActor.
    /// </summary>
    private static PlayerActor? Hero => ActorManager.Instance?.GetHeroActor() as PlayerActor;

    public void Init()
    {
        // No records have arrived on a first start, so this fills the list with locked entries
        // from the tables alone.
        ReloadMountDataList();
        var events = EventSys.Instance;
        events.AddHandler(Event.BeginEnterMap, OnBeginEnterMap);
        events.AddHandler(Event.EndCreateScene, OnEndCreateScene);
        events.AddHandler(Event.BagChange, OnBagChange);
        events.AddHandler(Event.BeforePlayerLeaveScene, OnBeforePlayerLeaveScene);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_UPDATE_MODEL_INFO, OnPlayerMountChange);
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_INFO, InitData);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE_PUSH, HandleCoRideInvite);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT_PUSH, HandleCoRideAccept);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_REJECT_PUSH, HandleCoRideReject);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_QUIT_PUSH, HandleCoRideQuit);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF_PUSH, HandleCoRideKickoff);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_AREA_FOLLOWER_JUMP_PUSH, HandleCoRideJump);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MOUNT_SAMPLE_AVAILABLE_PUSH, HandleTryoutMount);
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_MOUNT_SAMPLE_EXPIRE_PUSH, HandleTryoutMountTimeout);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, RedPoint, CheckRedPoint);
        NoticeSys.Instance.RegisterCBByType(NoticeType.Mount, _ => BaseUI.OpenWindow(TarvoWindowEnum.mount_ui_window), null, null, true, "", "");
        InitMutexRule();
    }

    public void Release()
    {
        RedPointSys.Instance?.UnBindRPNodeFunc(RedPointSys.MainGraph, RedPoint);
        m_inviteDic.Clear();
    }

    public void Update()
    {
        FindMountOwner();
        lastCheckRedPointTime -= Clock.Delta;
        // A bag change marked as missed is handled here once the countdown has run out, so it is
        // delayed rather than lost.
        if (m_hasMissedBagChange && lastCheckRedPointTime <= 0)
        {
            OnBagChange();
        }
        UpdateTimeCounter();
    }

    public void Reset()
    {
        m_activeMount = null;
        m_riddenMount = null;
        m_isRide = false;
        m_isTransform = false;
        m_transformationID = 0;
        curMaxAdvMountIDAndLevel = 0;
        m_mountOwnerId = 0;
        m_mountOwner = null;
        m_tryoutMountID = new();
        // Counted on rather than set to zero, so the number differs from the one the last request
        // before the reset was given.
        m_lastRideRequest++;
        m_hasMissedBagChange = false;
        GameRoot.StopMonoCoroutine(m_waitForTown);
        m_waitForTown = null;
        m_ownMounts.Clear();
        m_shangzhenMounts.Clear();
        m_mountDataList.Clear();
        m_timecounters.Clear();
        m_needRemoceID.Clear();
        m_inviteDic.Clear();
    }

    /// <summary>
    /// Levels above the top give null without a lookup, so callers may ask for level + 1 and read
    /// null as "nothing further". A level below 1 is not filtered and goes to the table.
    /// </summary>
    public ResMount? GetMountForId_Level(int id, int level) =>
        id < 1 || level > ResMount.TopLevel ? null : TableLoader.Instance.Find<ResMount>(new MountID(id, level));

    /// <summary>
    /// Null above the top awakening too, which lets Awakened and Describe ask for the next level
    /// without checking first.
    /// </summary>
    public ResMountWakeUp? GetMountWake(int id, int lv) =>
        id < 1 || lv > ResMount.TopAwakening ? null : TableLoader.Instance.Find<ResMountWakeUp>(new MountWakeUpID { mount = id, wakeSort = lv });

    public MountEquip? GetResMountEquip(int mountId, int star) => TableLoader.Instance.Find<MountEquip>(new MountEquipID { mount = mountId, level = star });

    public MountEquipState? GetResMountEquipState(int equipId) => TableLoader.Instance.Find<MountEquipState>(equipId);

    /// <summary>
    /// Stars count from 0, so the highest is one less than the number of rows: six rows give 5. A
    /// mount without rows gives -1, and CanStarUp is then false for any star from 0 up.
    /// </summary>
    public int GetMaxStar(int mountId) => TableLoader.Instance.All<MountEquip>().Count(row => row.ID.mount == mountId) - 1;

    public MountInfo? OwnsMountForId(int id) => m_ownMounts.Find(mount => mount.id == id);

    public bool CheckOwnsMountByID(int id) => OwnsMountForId(id) != null;

    public bool CheckHasOwnMounts() => m_ownMounts.Count > 0;

    /// <summary>How many have at least this level.</summary>
    public int CheckMountAdvNum(int adv) => m_ownMounts.Count(mount => mount.adv >= adv);

    /// <summary>
    /// This is the live list: a reload clears and refills it, so don't hold it or loop over it
    /// across one.
    /// </summary>
    public List<MountData> GetMountDataList() => m_mountDataList;

    /// <summary>Those that are owned and idle.</summary>
    public List<MountData> GetOwnMountDataList() => m_mountDataList.FindAll(mount => mount.m_state == MountState.MS_Unlocked);

    /// <param name="ID">A row's own key.</param>
    public MountData? GetMountDataByID(MountID ID) => m_mountDataList.Find(mount => ReferenceEquals(mount.m_resMount?.ID, ID));

    /// <summary>
    /// Matches the species of the table row, so an entry whose row was not found is passed over.
    /// </summary>
    public MountData? GetMountDataByID(int mountId) => m_mountDataList.Find(mount => mount.m_resMount?.ID.Species == mountId);

    public bool CheckIsEquip(MountData mount, int pos) => mount.m_equipList?.Exists(piece => piece.pos == pos) == true;

    /// <summary>
    /// Adds the plain table scores only. Infusion, awakening and gear, which CalMountScore
    /// includes, are left out, and a missing row counts as 0.
    /// </summary>
    public int GetMountsCombat() => m_ownMounts.Sum(mount => GetMountForId_Level(mount.id, mount.adv)?.Score ?? 0);

    /// <summary>
    /// Infusion rounds up, awakening then rounds down, and gear is added last, unmultiplied. With a
    /// score of 1001, an infusion factor of 1.5 and an awakening factor of 1.25, 1501.5 becomes
    /// 1502 and 1877.5 becomes 1877; gear worth 50 makes 1927.
    /// </summary>
    public int CalMountScore(MountData mount)
    {
        // Infusion belongs to the row of the entry's own level. If the row and the level disagree,
        // the plain score of that level is taken from the level list instead.
        var basic = mount.m_resMount is { } row && row.ID.Level == mount.adv ? Infused(row.Score, row, mount.zhuling) : ScoreAt(mount, mount.adv);
        return Awakened(basic, mount.id, mount.awake_level, mount.awake_process)
            + (mount.m_equipList?.Sum(piece => GetResMountEquipState(piece.id)?.score ?? 0) ?? 0) + (mount.m_resEquip?.score ?? 0);
    }

    /// <summary>What it would score, without its gear.</summary>
    public int CalMountScore(MountData mount, int adv, int zhuling, int wakeLv, int wakeProgress) =>
        Awakened(Infused(ScoreAt(mount, adv), mount.m_resMount, zhuling), mount.id, wakeLv, wakeProgress);

    /// <summary>
    /// Only id and level count. Two nulls are equal.
    /// </summary>
    public static bool isEqualMount(viewModelMount? m1, viewModelMount? m2) => (m1?.id, m1?.adv) == (m2?.id, m2?.adv);

    /// <summary>
    /// The costs are those of the row passed in: Describe passes the next level's row for an
    /// advance, DescribeLocked the first level's for a summons. A null row or a guild mount is
    /// refused, while an empty cost list passes.
    /// </summary>
    public static bool CanSummonMount(ResMount? row) => row != null && !IsOfGuild(row) && HasAll(row.CallItem);

    public static bool CanZhulingMount(ResMount? row) => row != null && !IsOfGuild(row) && row.zhulingItem.TrueForAll(line => Has(line.id, line.num));

    public static bool CanWake(ResMountWakeUp? row) => row != null && HasAll(row.wakeItem);

    public static bool CanWakeZhuling(ResMountWakeUp? row) => row != null && HasAll(row.inputItem);

    /// <summary>
    /// Comparisons with null are false, so a mount without a gear list or a gear row can't rise.
    /// </summary>
    public bool CanStarUp(MountData mount) => mount.m_equipList?.Count >= mount.m_resEquip?.Equipment.Count && mount.star < GetMaxStar(mount.id);

    /// <summary>A piece for an empty slot is in the bag, or can be made.</summary>
    public bool CanEquip(MountData mount) => mount.m_resEquip?.Equipment.Where((piece, slot) => piece != 0 && PackSys.Instance.GetItem(piece) is { } item
        && (item.m_own > 0 || WrapSys.PackSys_ComposeItemMaxNum(piece) > 0) && !CheckIsEquip(mount, slot + 1)).Any() == true;

    /// <summary>
    /// Lower weights sort first. The order of the cases matters: a locked guild mount is settled
    /// before anything else, and training before materials, so a mount in training stays at 3 even
    /// when gotEnoughMat is set. A locked mount gets 2 with its materials at hand and 5 without.
    /// </summary>
    public static int GetWeight(MountData x) => x.m_state switch
    {
        MountState.MS_Locked when IsOfGuild(x.m_resMount) => 6,
        MountState.MS_AdvComplete => 1,
        MountState.MS_AdvUnderWay => 3,
        _ when x.gotEnoughMat => 2,
        MountState.MS_Unlocked => 4,
        _ => 5,
    };

    /// <summary>
    /// False sorts before true, so mounts whose skill is the current SkillID lead. Weight, priority
    /// and id follow in turn; the id settles ties, because the list holds one entry per species.
    /// </summary>
    public int CompareMount(MountData x, MountData y)
    {
        (bool, int, int?, int) Place(MountData mount) => (mount.m_resMount?.skillID != SkillID, GetWeight(mount), mount.m_resMount?.Priority, mount.id);
        return Place(x).CompareTo(Place(y));
    }

    /// <summary>
    /// The three parts of the body are handled independently, and a missing one changes nothing.
    /// The records come first, so the later steps work with the new list.
    /// </summary>
    public void InitData(SCPackage msg)
    {
        if (msg.body is not { } body)
        {
            return;
        }
        if (body.mountInfo is { } info)
        {
            TakeMounts(info, body.mountSampleExpirePush?.mount_id);
        }
        if (body.mountSampleAvailablePush?.mounts.Count > 0)
        {
            HandleTryoutMount(msg);
        }
        if (body.mountSampleExpirePush != null)
        {
            SwitchAllShangZhenMounts(true, 0);
            EventSys.Instance.AddEvent(Event.Mount_timeout, false);
        }
    }

    /// <summary>
    /// Makes new entries each time, so a MountData kept from before goes stale. Species that
    /// DescribeLocked turns down come back as null and are dropped by OfType.
    /// </summary>
    public void ReloadMountDataList()
    {
        var entries = TableLoader.Instance.All<ResMount>().Select(row => row.ID.Species).Distinct()
            .Select(id => OwnsMountForId(id) is { } owned ? Describe(owned) : DescribeLocked(id)).OfType<MountData>().ToList();
        // Level n must sit at index n - 1, because ScoreAt reads it so. Levels without a row stay
        // in the list as null to keep the places right.
        entries.ForEach(mount => mount.m_resMountList = [.. Enumerable.Range(1, ResMount.TopLevel).Select(level => GetMountForId_Level(mount.id, level))]);
        m_mountDataList.Clear();
        m_mountDataList.AddRange(entries);
        AutoChangeSkill();
        // Sorted after the skill step, since CompareMount reads SkillID.
        m_mountDataList.Sort(CompareMount);
    }

    private static bool IsOfGuild(ResMount? row) => row?.Type == (int)MountType.MT_Guild;

    private static bool Has(int item, int count) => PackSys.Instance.GetItemByID(item).num >= count;

    /// <summary>
    /// True for an empty list, so something without a cost counts as affordable.
    /// </summary>
    private static bool HasAll(List<tarvo_resource.Item> lines) => lines.TrueForAll(line => Has(line.id, line.num));

    /// <summary>
    /// Level 1 is at index 0. A level outside the list, such as 0, or one without a row scores 0.
    /// </summary>
    private static int ScoreAt(MountData mount, int adv) => mount.m_resMountList.ElementAtOrDefault(adv - 1)?.Score ?? 0;

    /// <summary>
    /// Without a row the factor is 1 and the score stays as it is.
    /// </summary>
    private static float Infused(int score, ResMount? row, int steps) => MathF.Ceiling(score * (row?.FactorOf(steps) ?? 1));

    private int Awakened(float basic, int id, int level, int steps) =>
        (int)MathF.Floor(basic * ResMountWakeUp.FactorOf(next => GetMountWake(id, next), level, steps));

    /// <summary>
    /// Takes over the message's list without copying it, so removing the expired mount, or a later
    /// Reset, changes the message's own list.
    /// </summary>
    private void TakeMounts(SCMountInfo info, int? expired)
    {
        m_ownMounts = info.mounts;
        // With no expired mount the id is null, which equals no mount's id, so nothing is removed.
        m_ownMounts.RemoveAll(mount => mount.id == expired);
        var ridden = info.mountid == expired ? 0 : info.mountid;
        (m_isRide, m_activeMount) = (ridden > 0, OwnsMountForId(ridden));
        if (m_isRide && m_activeMount == null)
        {
            m_activeMount = new() { id = ridden, adv = 1 };
            if (GetMountForId_Level(ridden, 1)?.Type == ResMount.Transformation)
            {
                (m_isTransform, m_transformationID) = (true, ridden);
            }
        }
        // Must be set before the reload below, whose sorting depends on it.
        SkillID = info.skill_id;
        InitShangZhenMounts();
        ReloadMountDataList();
        InitNotice();
        if (m_isRide)
        {
            ExecuteChangeMount(true, false, null);
        }
    }

    private MountData Describe(MountInfo owned)
    {
        // Comes before the copying, so that the entry takes the record as this call leaves it.
        FollowAdvancement(owned);
        MountData mount = new()
        {
            id = owned.id,
            adv = owned.adv,
            zhuling = owned.adv_zhulin,
            m_advFinishTime = owned.adv_time,
            star = owned.star,
            m_equipList = owned.equip,
            isTryout = owned is { is_sample: true, sample_info: not null },
            awake_level = owned.awake_level,
            awake_process = owned.awake_process,
            m_resEquip = GetResMountEquip(owned.id, owned.star),
            m_resMount = GetMountForId_Level(owned.id, owned.adv),
            m_nextLevelMount = GetMountForId_Level(owned.id, owned.adv + 1),
            m_resMountWakeUp = owned.awake_level > 0 ? GetMountWake(owned.id, owned.awake_level) : null,
            m_state = owned.adv_time >= 1 ? MountState.MS_AdvUnderWay : owned.adv_flag ? MountState.MS_AdvComplete : MountState.MS_Unlocked,
        };
        // The level sits in the last two digits: species 203 at level 7 gives 20307, and 20307 %
        // 100 is 7. Only a higher level replaces the value, so the first of equals stays, and it
        // does not fall here when a mount is lost.
        if (curMaxAdvMountIDAndLevel % 100 < mount.adv)
        {
            curMaxAdvMountIDAndLevel = (mount.id * 100) + mount.adv;
        }
        // Awakening opens only at the top level, and only while the mount is idle. With 9 steps
        // done the next infusion's materials are checked; with 10 the awakening's own are, so at
        // most one of the two flags is set.
        if (mount is { adv: ResMount.TopLevel, awake_level: < ResMount.TopAwakening, m_state: MountState.MS_Unlocked })
        {
            var next = GetMountWake(mount.id, mount.awake_level + 1);
            (mount.gotEnoughWakeMat, mount.gotEnoughWakeZhuling) = mount.awake_process < AwakeningSteps
                ? (false, CanWakeZhuling(next)) : (CanWake(next), false);
        }
        (mount.gotEnoughMat, mount.gotEnoughStarUp) = (CanSummonMount(mount.m_nextLevelMount), CanStarUp(mount));
        (mount.gotEnoughZhuling, mount.canEquip) = (CanZhulingMount(mount.m_resMount), CanEquip(mount));
        return mount;
    }

    /// <summary>None for what nobody can own.</summary>
    private MountData? DescribeLocked(int id) => GetMountForId_Level(id, 1) is { Type: (int)MountType.MT_Default or (int)MountType.MT_Guild } row
        ? new()
        {
            id = id,
            adv = 1,
            m_resMount = row,
            m_nextLevelMount = GetMountForId_Level(id, 2),
            m_state = MountState.MS_Locked,
            gotEnoughMat = CanSummonMount(row)
        }
        : null;
}
