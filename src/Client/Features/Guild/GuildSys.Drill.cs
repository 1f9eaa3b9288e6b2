namespace Client;

/// <summary>Two members drill together on the guild's grounds.</summary>
public sealed partial class GuildSys
{
    private const int FirstSpot = 907207, SpotCount = 907208, SpotRadius = 907209, LevelGap = 907201, AbsentText = 2512024;

    /// <summary>How many seconds are waited for the partner, and again for the start.</summary>
    private const float DrillPatience = 75;

    private List<Possition> m_xiwuArea = [];
    private long _curXiWuRid;

    /// <summary>Counts the ready checks; one that is not the latest ends.</summary>
    private int _readyCheck;

    /// <summary>With whom the reward is earned, which comes when the drill is over.</summary>
    private long _lastPartner;

    /// <summary>The partner; 0 when there is no drill. Meanwhile invitations to teams wait among the notices.</summary>
    public long m_curXiWuRid
    {
        get => _curXiWuRid;
        set
        {
            if ((_curXiWuRid = value) > 0)
            {
                TeamSys.Instance.SetTeamInviteHandle(TeamInviteHanlder.showInNotice);
            }
            else
            {
                TeamSys.Instance.ResetTeamInviteHandle();
            }
        }
    }

    public XiwuState m_curXiwuState { get; set; }

    private static SceneActor? Hero => ActorManager.Instance.GetHeroActor();

    /// <summary>Guild mates can be reached from here.</summary>
    public static bool IsOnFreeGround() =>
        MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_MainCity or enPworldMapType.enPworldMapType_Mine
            or enPworldMapType.enPworldMapType_GuildLord;

    /// <summary>Name, head and level of both, and the seconds to answer, as the script's window wants them; null when one is unknown.</summary>
    public string? DescribeDrill(long inviter, long invited, int time)
    {
        return Describe(inviter) is { } first && Describe(invited) is { } second ? $"{first},{second},{time}" : null;

        string? Describe(long rid) => GetGuildMember(rid) is { } member && Tables.Find<ResAvatar>(member.avatar) is { } looks
            ? $"{member.name.Replace(',', '，')},{looks.head1},{member.level}" : null;
    }

    /// <summary>The player drills, or waits for the start.</summary>
    public bool IsInXiwu() => m_curXiWuRid > 0 && MapMgr.Instance.IsInGuildLord();

    public void PullGuildXiWuData(NetMsgCallBack? onPulled) => Send(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_DATA, new(), answer =>
    {
        m_data.m_xiwuData = answer.body?.guildXiwuDataAck;
        onPulled?.Invoke(answer);
    }, "pull guild XiWuData failed");

    /// <summary>This member can be asked now.</summary>
    public bool CheckInXiWuList(long rid) => IsOnFreeGround() && rid != MyId && GetGuildMember(rid) is { logout_time: 0 } member
        && m_data.m_xiwuData is { xiwu_times: > 0 } drills && drills.xiwu_list?.rid.Contains(rid) != true
        && Math.Abs(member.level - CAccMgr.Instance.Level) >= ConstantsData.GetIntValue(LevelGap);

    public bool CheckInGuildXiwuArea() =>
        Hero is { } hero && m_xiwuArea.Exists(spot => Vector3.Distance(hero.viewComponent.position, spot.ToMetres()) < ConstantsData.GetValue(SpotRadius));

    public Possition? GetRandomXiwuArea() => m_xiwuArea.Count == 0 ? null : m_xiwuArea[Dice.Shared.Next(m_xiwuArea.Count)];

    public void GoToGuildXiWu(long rid, float x, float y, float z, int dir)
    {
        const int SetOffText = 2512009;
        BaseUI.ShowTips(SetOffText);
        WrapSys.SetIdle();
        GoToGuildLord(new(new(x, y, z), dir), () =>
        {
            if (MapMgr.Instance.IsInGuildLord())
            {
                GameRoot.Instance?.StartRoutine(CheckReadyXiWu(rid));
            }
        }, 0, "", true);
    }

    public void EndGuildXiWu()
    {
        StopXiwuAction();
        ForgetDrill();
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU, new() { guildXiwu = new() { rid = _lastPartner } }, null);
    }

    public void StopXiwuAction()
    {
        Hero?.SendActorComponentEvent(ClearAttackEvent.Default with { m_isForceIdle = true });
        Hero?.SendStateEvent(IdleEvent.Default);
        LockHero(false);
    }

    public bool CheckXiWuRedPoint() => m_data.m_xiwuData?.xiwu_times > 0;

    public bool CheckRoastRedPoint() =>
        Tables.Find<ResGuildActivity>((int)GuildMenuType.Kaohuo)?.finishItem.FirstOrDefault()?.times > m_data.m_guildInfo?.roast_times;

    private static void LockHero(bool isLocked) => Hero?.m_ActorController?.m_disableInput = isLocked;

    private void InitXiwuArea() => m_xiwuArea =
    [
        .. Enumerable.Range(ConstantsData.GetIntValue(FirstSpot), ConstantsData.GetIntValue(SpotCount)).Select(id => Tables.Find<Restran>(id)).OfType<Restran>()
            .Select(row => new Possition(new(row.posX, row.posY, row.posZ), row.rotY)),
    ];

    private IEnumerator CheckReadyXiWu(long rid)
    {
        var (check, limit) = (++_readyCheck, Clock.RealTime + DrillPatience);
        while (!IsReady(Hero) || ActorManager.Instance.GetActorByID(rid) is not SceneActor { mIsInSight: true } partner || !IsReady(partner))
        {
            yield return null;
            if (check != _readyCheck || Clock.RealTime > limit)
            {
                yield break;
            }
        }
        LockHero(true);
        if (MountSys.Instance.IsRide)
        {
            MountSys.Instance.SwitchRideState();
        }
        Hero?.SendStateEvent(IdleEvent.Default);
        m_curXiWuRid = rid;
        _lastPartner = rid;
        m_curXiwuState = XiwuState.Waiting;
        limit = Clock.RealTime + DrillPatience;
        Send(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_READY, new() { guildXiwuSyncReadyReq = new() { rid = rid } }, null);
        while (check == _readyCheck && m_curXiWuRid == rid && m_curXiwuState == XiwuState.Waiting)
        {
            if (Clock.RealTime > limit)
            {
                BreakOffDrill(AbsentText);
            }
            yield return null;
        }

        static bool IsReady(SceneActor? actor) => actor?.viewComponent?.LoadState == ActorLoadState.Ready;
    }

    private void BreakOffDrill(int text)
    {
        BaseUI.ShowTips(text, GetMyGuildMemberByRid(m_curXiWuRid).name);
        FinishDrill();
    }

    private void FinishDrill()
    {
        Close(TarvoWindowEnum.guildxiwu_progress_ui_window);
        StopXiwuAction();
        ForgetDrill();
    }

    private void ForgetDrill()
    {
        _readyCheck++;
        if (m_curXiWuRid != 0)
        {
            m_curXiWuRid = 0;
        }
    }

    private void OnInitXiWuData() => PullGuildXiWuData(null);

    private void RefreshRoastTime()
    {
        if (m_data.m_guildInfo is { roast_times: > 0 } guild)
        {
            guild.roast_times++;
        }
    }

    private void OnXiwuInvitePush(SCPackage msg)
    {
        var maps = MapMgr.Instance;
        if (msg.body?.guildXiwuInvite is not { } invitation || maps.isSingleFuben() || maps.isSinglePlot() || maps.isSingleJingZhouBattle())
        {
            return;
        }
        Hero?.SendActorComponentEvent(new PlayerTeleportEvent(null));
        var scripts = LuaRootSys.Instance.GetLuaSystem("GuildSys_Mount");
        if (Describe(invitation.time) != null)
        {
            scripts?.CallLuaFunc("BeginAsking");
            QuestionSys.Instance.Ask(new(TarvoWindowEnum.guild_xiwu_confirm_ui_window, _ => DeclineUnlessAnswered())
            {
                State = 1,
                Fill = Describe,
                Ends = Clock.RealTime + invitation.time,
                IsWanted = () => IsAsking() && IsOnFreeGround(),
            });
        }

        bool IsAsking() => scripts?.GetLuaData("isAsking") is true;

        void DeclineUnlessAnswered()
        {
            if (IsAsking())
            {
                scripts?.CallLuaFunc("AnswerDrill", false);
            }
        }

        string? Describe(int left) => DescribeDrill(invitation.rid, MyId, left);
    }

    private void OnStartGuildXiwu(SCPackage msg)
    {
        if (msg.body?.guildXiwuSyncReadyRsp is not { } start)
        {
            return;
        }
        if (start.rid <= 0)
        {
            BreakOffDrill(AbsentText);
            return;
        }
        Report("帮派习武", "帮派习武", "帮派习武");
        if (Hero == null)
        {
            return;
        }
        m_curXiwuState = XiwuState.Start;
        LockHero(false);
        Events.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.Xiwu, null);
        LockHero(true);
        PopupWindowManager.PutCardOff();
        TarvoWindowMgr.Instance?.CloseAllWindowExceptWindow("guildxiwu_progress_ui_window", true);
        BaseUI.OpenWindow(TarvoWindowEnum.primary_ui_window);
        Events.AddEventNow(Event.OpenXiwuProgress);
    }

    private void OnXiwuInterrupt(SCPackage msg)
    {
        const int BrokenText = 2512032;
        if (msg.body?.guildXiwuInterrupt?.reason == 1 && m_curXiWuRid != 0)
        {
            BreakOffDrill(BrokenText);
        }
    }

    private void OnXiwuRewardPush(SCPackage msg)
    {
        const int RewardText = 2512012, BefriendText = 2512013, AskedText = 2512016, Title = 2512025;
        var (partner, reward) = (_lastPartner, TextData.GetText(RewardText, $"{msg.body?.guildXiwu?.exp ?? 0}"));
        var name = GetMyGuildMemberByRid(partner).name;
        PullGuildXiWuData(null);
        PullGuildMembers(null);
        // The partner's clock may have been the first to end it.
        FinishDrill();
        if (partner == 0 || FriendSys.Instance.IsInFriendList(partner))
        {
            HandleErrorWindow.Tell(reward, null, TextData.GetText(Title));
            return;
        }
        HandleErrorWindow.m_footStr = TextData.GetText(BefriendText, name);
        HandleErrorWindow.Ask(reward, () =>
        {
            BaseUI.ShowTips(AskedText, name);
            FriendSys.Instance.SendAddFriend(partner);
        }, null, TextData.GetText(Title));
    }
}
