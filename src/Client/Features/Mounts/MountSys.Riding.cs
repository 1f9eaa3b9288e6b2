namespace Client;

/// <summary>Getting on and off, the roster that the ridden mount is picked from, and what others ride.</summary>
public partial class MountSys
{
    private const int SharingText = 2400112;

    private MountInfo? m_activeMount;
    private bool m_isRide, m_isTransform;
    private int m_transformationID;
    private readonly List<int> m_shangzhenMounts = [];
    private readonly TimeCount lastClickMountBtn = new();
    private readonly Dictionary<long, int> _PlayerMountChangeCacheDic = [];
    private readonly List<MutexRule> m_mutexRules = [];

    /// <summary>What the server agreed to last; the looks go back to it when the latest request fails.</summary>
    private MountInfo? m_riddenMount;

    private int m_lastRideRequest;

    /// <summary>The hero rides, as far as the server has said.</summary>
    public bool IsRide => m_isRide;

    /// <summary>The hero has turned into his mount.</summary>
    public bool IsTransform { get => m_isTransform; set => m_isTransform = value; }

    public int TransformationID => m_transformationID;

    /// <summary>What the hero rides or will ride. It need not be his.</summary>
    public MountInfo? ActiveMount => m_activeMount;

    public viewModelMount? ActiveModelMount =>
        m_activeMount is { } mount ? new() { id = mount.id, adv = mount.adv, red_level = GetMyCardByMountID(mount.id)?.m_leapTime_Suc ?? 0 } : null;

    public bool IsRideMultiplayerMounts => m_isRide && ActiveRow?.Num > 1;

    private ResMount? ActiveRow => m_activeMount is { } mount ? GetMountForId_Level(mount.id, mount.adv) : null;

    /// <summary>Also while its model is still on its way. None without a hero.</summary>
    private static bool? ShowsMount => Hero is { } hero ? hero.viewComponent.RideMount || hero.mountComponent.m_curMountInfo != null : null;

    public static bool CanRideMountInMap(enPworldMapType mapType) => ResMount.MayBeRiddenIn(mapType);

    public static CCardSys.CCard? GetMyCardByMountID(int mountID) =>
        Array.Find(TableLoader.Instance.All<CardState>(), row => row.mountid == mountID) is { } general ? CCardSys.Instance.GetMyCardByID(general.ID) : null;

    public static bool HeroIsChangeingWeapon() => Hero?.ActiveState is SkillState { CurrentCombo.m_triggerKey: "Z" };

    /// <param name="isRide">On, or off.</param>
    /// <param name="playFx">With a cloud of dust.</param>
    /// <param name="cb">Runs when it is so; not when it is refused.</param>
    public void ChangeRideState(bool isRide, bool playFx, Action? cb)
    {
        if (ShowsMount == isRide)
        {
            cb?.Invoke();
        }
        else if (!IsBoundToMount())
        {
            PickAndChange(isRide, playFx, cb);
        }
    }

    /// <summary>Lets the server follow after something else has changed the hero's looks.</summary>
    public void ChangeRideStatePub(bool isRide, bool playFx, Action? cb)
    {
        if (ShowsMount == isRide && m_isRide)
        {
            PickAndChange(isRide, playFx, cb);
        }
    }

    public bool CanClickMountBtn()
    {
        const int PauseConstant = 908307;
        if (Hero == null || !CanRideMountInMap(MapMgr.Instance.CurrentMapType))
        {
            return false;
        }
        if (lastClickMountBtn.Value > 0)
        {
            BaseUI.ShowTips(EnumText.ET_TooSoon);
            return false;
        }
        lastClickMountBtn.Value = ConstantsData.GetValue(PauseConstant);
        return true;
    }

    /// <summary>What the button on the main screen does.</summary>
    public void SwitchRideState()
    {
        const int InDuelText = 1600681, NoMountText = 2400108;
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP)
        {
            BaseUI.ShowTips(InDuelText);
        }
        if (m_mountOwnerId > 0)
        {
            QuitSharedMount();
        }
        else if (m_isTransform)
        {
            ChangeRideState(false, true, null);
            ResetTransformationInfo();
        }
        else if (m_shangzhenMounts.Count == 0)
        {
            BaseUI.ShowTips(NoMountText);
        }
        else
        {
            ChangeRideState(!(ShowsMount ?? m_isRide), true, null);
        }
    }

    public void RideOnMount(MountInfo newMount, Action? cb)
    {
        if (IsBoundToMount() || !CanRideMountInMap(MapMgr.Instance.CurrentMapType))
        {
            return;
        }
        if (m_isRide && Hero?.attributeComponent.Mount?.id == newMount.id)
        {
            cb?.Invoke();
            return;
        }
        ResetTransformationInfo();
        m_activeMount = newMount;
        ExecuteChangeMount(true, false, cb);
    }

    /// <summary>Rides what need not be owned.</summary>
    /// <param name="mount">Its species and level.</param>
    /// <param name="cb">Runs before it is shown.</param>
    public void RideSpecialMount(MountInfo mount, Action? cb)
    {
        if (Hero is { } hero)
        {
            cb?.Invoke();
            if (m_isRide && hero.attributeComponent.Mount is { } shown)
            {
                if (shown.id == mount.id)
                {
                    return;
                }
                if (m_isTransform && m_transformationID != mount.id)
                {
                    ResetTransformationInfo();
                }
            }
        }
        m_activeMount = mount;
        ExecuteChangeMount(true, false, null);
    }

    public void RideOnCargoMount(Action? cb) =>
        RideSpecialMount(new() { id = ConstantsData.GetIntValue(EnumConstants.YaBiao_SoloEscortCargoMountId), adv = 1 }, cb);

    /// <summary>Turns the hero into something, or back if he is that already.</summary>
    public void RideTransformation(int mountID)
    {
        if (IsBoundToMount())
        {
            return;
        }
        if (Hero?.attributeComponent.Mount is { } shown)
        {
            ExecuteChangeMount(false, false, null);
            if (shown.id == mountID)
            {
                ResetTransformationInfo();
                return;
            }
        }
        RideSpecialMount(new() { id = mountID, adv = 1 }, () => (m_isTransform, m_transformationID) = (true, mountID));
    }

    /// <summary>Shows the change at once, and takes it back if the server refuses.</summary>
    public void ExecuteChangeMount(bool isRide, bool playFx, Action? cb)
    {
        var (record, shown) = isRide ? (m_activeMount, ActiveModelMount) : (null, null);
        if (Hero is { } hero)
        {
            AudioSys.Instance.PlayEffect("UI/UI_mount_appear", default, 1);
            hero.SendActorComponentEvent(new ChangeMountEvent(shown, playFx, false));
            if (shown?.id > ResMount.LastBeast)
            {
                EventSys.Instance.AddEvent(Event.Mount_Transformation);
            }
        }
        SendRidePkg(isRide, () =>
        {
            (m_isRide, m_riddenMount) = (isRide, record);
            cb?.Invoke();
        });
        EventSys.Instance.AddEvent(Event.MountRefreshRide);
    }

    public void SendRidePkg(bool isRide, Action? callback)
    {
        var request = ++m_lastRideRequest;
        CNetSys.Instance.SendNetMsg(
            isRide ? CS_CMD.CS_LOGIC_CMD_MOUNT_UP : CS_CMD.CS_LOGIC_CMD_MOUNT_DOWN,
            isRide ? new() { mountUp = new() { mountid = m_activeMount?.id ?? 0 } } : new(),
            _ => callback?.Invoke(),
            () =>
            {
                if (request == m_lastRideRequest)
                {
                    UndoRide();
                }
            });
    }

    public void ResetTransformationInfo()
    {
        const int ChangedBackText = 2401077;
        if (m_isTransform)
        {
            BaseUI.ShowTips(ChangedBackText);
        }
        (m_transformationID, m_isTransform) = (0, false);
    }

    /// <summary>Who carries others keeps his mount.</summary>
    public void RollMountInShangZhen()
    {
        if (!InShareMount(false))
        {
            m_activeMount = m_shangzhenMounts.Count == 0 ? null : OwnsMountForId(m_shangzhenMounts[Dice.Shared.Range(0, m_shangzhenMounts.Count)]);
        }
    }

    public void InitShangZhenMounts()
    {
        m_shangzhenMounts.Clear();
        m_shangzhenMounts.AddRange(m_ownMounts.Where(mount => mount.is_set).Select(mount => mount.id).Distinct());
    }

    public bool CheckHasShangZhen(int mountID) => m_shangzhenMounts.Contains(mountID);

    public void RemoveShangzhenMount(int mountID) => m_shangzhenMounts.Remove(mountID);

    /// <summary>Puts the mount at this place of the list into the roster, or takes it out.</summary>
    public void SwitchShangZhen(int checkIndex, bool needTips)
    {
        const int LastOneText = 2400134, CarryingText = 2400127;
        if (m_mountDataList.ElementAtOrDefault(checkIndex) is not { m_state: not MountState.MS_Locked } entry || OwnsMountForId(entry.id) is not { } mount)
        {
            return;
        }
        var joins = !CheckHasShangZhen(mount.id);
        if (!joins && (m_shangzhenMounts.Count < 2 || (InShareMount(false) && m_activeMount?.id == mount.id)))
        {
            BaseUI.ShowTips(m_shangzhenMounts.Count < 2 ? LastOneText : CarryingText);
            return;
        }
        SetInRoster(mount, joins);
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_MOUNT_SET, new() { mountSet = new() { mountid = mount.id, is_set = joins } }, _ => OnRosterChanged(mount, joins, needTips),
            () =>
            {
                SetInRoster(mount, !joins);
                EventSys.Instance.AddEvent(Event.MountDataChanged);
            });
    }

    /// <summary>Puts all into the roster, or takes all out but one.</summary>
    public void SwitchAllShangZhenMounts(bool mSwitch, int mountId) =>
        SwitchEach(mount => mSwitch ? !CheckHasShangZhen(mount.id) : CheckHasShangZhen(mount.id) && mount.id != mountId, false);

    public void OnPlayerMountChange(SCPackage msg)
    {
        if (msg.body?.areaUpdateModelInfo is not { model: { } model } update
            || ActorManager.Instance.GetActorByID(update.rid) is not PlayerActor { attributeComponent.scenePlayerData: { } known } player)
        {
            return;
        }
        var followDifferent = IsFollowerDifferent(known.m_followers, model.followers);
        if (followDifferent)
        {
            EventSys.Instance.AddEventNow(Event.Mount_RemoveRider, update.rid);
        }
        known.TakeFollowers(model);
        ChangeMount(player, model.mount, followDifferent);
    }

    public static bool IsFollowerDifferent(List<ScenePlayerData> localFollowes, List<FollowerViewModelInfo> newFollowers) =>
        !localFollowes.Select(rider => rider.m_ID).SequenceEqual(newFollowers.Select(rider => rider.rid));

    /// <summary>Waits for the player's model. Only the last wish is carried out.</summary>
    public void ChangeMount(PlayerActor playerActor, viewModelMount? mount, bool followDifferent)
    {
        var id = playerActor.m_SerialID;
        followDifferent |= _PlayerMountChangeCacheDic.ContainsKey(id) && !playerActor.m_IsHero;
        AddToPlayerMountChangeCacheDic(id, 0);
        bool IsGone() => !ReferenceEquals(ActorManager.Instance.GetActorByID(id), playerActor);
        AddToPlayerMountChangeCacheDic(id, TimerSys.Instance.AddWaitUntilEvent(
            () =>
            {
                _PlayerMountChangeCacheDic.Remove(id);
                if (!IsGone())
                {
                    HandleChangeToMount(playerActor, mount, followDifferent);
                }
            },
            () => IsGone() || playerActor.NameObjectStatus || playerActor.viewComponent.LoadState == ActorLoadState.Ready));
    }

    public void AddToPlayerMountChangeCacheDic(long playerActorID, int timerSeq)
    {
        if (_PlayerMountChangeCacheDic.Remove(playerActorID, out var before))
        {
            TimerSys.Instance.RemoveWaitUntilEvent(before);
        }
        if (timerSeq != 0)
        {
            _PlayerMountChangeCacheDic[playerActorID] = timerSeq;
        }
    }

    public void HandleChangeToMount(PlayerActor player, viewModelMount? newMount, bool updateFollowers)
    {
        if (player.m_IsHero && !updateFollowers)
        {
            return;
        }
        player.SendActorComponentEvent(new ChangeMountEvent(newMount, true, updateFollowers));
        if (player.m_IsHero)
        {
            m_isRide = newMount != null;
            EventSys.Instance.AddEvent(Event.MountStateChanged);
        }
    }

    public static string MountAnimControllerName() => CAccMgr.Instance.Sex == Sex.Male ? "male_mount" : "female_mount";

    /// <summary>Seats a figure on a mount in a window.</summary>
    public static void RideOnMount_UI(ResMount? mountInfo, Node? mountTrans, Node? playerTrans, string rootName)
    {
        if (mountInfo == null || mountTrans == null || playerTrans == null)
        {
            return;
        }
        var isMulti = mountInfo.Num > 1;
        WindowRoot.SetLayer(playerTrans, mountTrans.Layer);
        playerTrans.SetParent(mountTrans.FindDeep(isMulti ? "P_mount_0" : rootName), false);
        playerTrans.SetLocal(default, Quaternion.Identity, Vector3.One);
        var animator = playerTrans.Get<Animator>();
        TarvoTools.ReplaceAnimator(animator, TarvoTools.MovesOf(ResourceMgr.InitAsset(RessType.RT_WeanponController, MountAnimControllerName())));
        animator?.Play(mountInfo.RiderAnim + (isMulti ? "_standby_0" : "_standby"));
        playerTrans.Get<CharacterController>()?.Enabled = false;
    }

    public void InitMutexRule()
    {
        m_mutexRules.ForEach(MutexSys.Instance.UnRegisterMutexRule);
        m_mutexRules.Clear();
        m_mutexRules.Add(new(MutexBehaviour.Exit, MutexDetect, OffMultiMount, ""));
        m_mutexRules.Add(new(MutexBehaviour.Block, MutexDetect_ShareMount, null, TextData.GetText(SharingText)));
        m_mutexRules.ForEach(MutexSys.Instance.RegisterMutexRule);
    }

    public bool MutexDetect(MutexFlag flag) => flag.HasFlag(MutexFlag.PVEEscort) && IsRideMultiplayerMounts;

    public bool MutexDetect_ShareMount(MutexFlag flag) => flag.HasFlag(MutexFlag.SingleFuben) && (IsChengkeState(true) || InShareMount(true));

    public void OffMultiMount(Action<bool> cb) => ExecuteChangeMount(false, true, () => cb(true));

    /// <summary>An escort or a wedding has chosen what the hero rides; says so.</summary>
    private static bool IsBoundToMount()
    {
        if (PVEEscortSys.Instance.IsPVEEScortting)
        {
            BaseUI.ShowTips(EnumText.ET_InEscort);
            return true;
        }
        return MarriageSys.Instance.CheckInParade(true);
    }

    private void PickAndChange(bool isRide, bool playFx, Action? cb)
    {
        if (isRide)
        {
            RollMountInShangZhen();
        }
        var canMount = m_activeMount != null && m_shangzhenMounts.Count > 0 && !HeroIsChangeingWeapon();
        if (!isRide || !canMount)
        {
            ResetTransformationInfo();
        }
        if (!isRide || canMount)
        {
            ExecuteChangeMount(isRide, playFx, cb);
        }
    }

    private void UndoRide()
    {
        (m_activeMount, m_isRide) = (m_riddenMount, m_isRide && m_riddenMount != null);
        m_isTransform = m_isRide && ActiveRow?.Type == ResMount.Transformation;
        m_transformationID = m_isTransform ? m_riddenMount!.id : 0;
        Hero?.SendActorComponentEvent(new ChangeMountEvent(m_isRide ? ActiveModelMount : null, false, false));
        EventSys.Instance.AddEvent(Event.MountRefreshRide);
    }

    private void SetInRoster(MountInfo mount, bool isIn)
    {
        mount.is_set = isIn;
        InitShangZhenMounts();
    }

    private void SwitchEach(Predicate<MountData> which, bool needTips)
    {
        for (var i = 0; i < m_mountDataList.Count; i++)
        {
            if (which(m_mountDataList[i]))
            {
                SwitchShangZhen(i, needTips);
            }
        }
    }

    private void OnRosterChanged(MountInfo mount, bool hasJoined, bool needTips)
    {
        const int JoinedText = 2400136, LeftText = 2400137;
        if (hasJoined && needTips && Hero != null && Passengers is not { Count: > 0 } && m_mountOwnerId == 0)
        {
            RideOnMount(mount, null);
        }
        else if (!hasJoined)
        {
            if (m_activeMount?.id == mount.id)
            {
                ChangeRideState(false, true, null);
            }
            if (ShowsMount != true)
            {
                RollMountInShangZhen();
            }
        }
        ReloadMountDataList();
        EventSys.Instance.AddEvent(Event.MountDataChanged);
        if (needTips)
        {
            BaseUI.ShowTips(hasJoined ? JoinedText : LeftText);
        }
    }

    private void OnBeginEnterMap(int _, enPworldMapType type)
    {
        if (!CanRideMountInMap(type) && ShowsMount == true)
        {
            // Nobody is asked, nor told that a load or a feast has chosen his mount.
            PickAndChange(false, false, null);
        }
    }
}
