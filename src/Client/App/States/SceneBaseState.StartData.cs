/*
 * Fills the feature systems from the server's answers and records in m_initDataSwitch which parts
 * have come. InitMustData starts the routine OtherNetReq, which waits for the first map
 * connection, registers the push handlers, sends the requests and, a frame later, those for the
 * scripts. Ask ties a request to a callback and a bit of the switch; two of the answers go on
 * through HandOut to a table of shares. Each answer sets its own bit, so the switch doesn't depend
 * on the order in which they come.
 */
namespace Client;

/// <summary>
/// Asks for the start data, once after signing in, and hands each feature its share. A feature that fails is logged; the others still get
/// theirs.
/// </summary>
public abstract partial class SceneBaseState
{
    /// <summary>
    /// Bits are only added here, with |=; MainCityState.ResetNetData sets them back to None. Asked
    /// and SecondStep tell how far OtherNetReq got, the others that an answer was dealt with.
    /// </summary>
    protected StartData m_initDataSwitch;

    private Routine? _asking;

    /// <summary>
    /// HandOut passes a body that is never null, but answer.body itself can be null for a share
    /// that takes the whole answer.
    /// </summary>
    private delegate void Share(SCPackage answer, SCPackageBody body);

    /// <summary>
    /// Who reads the answer that tells most of the features only once, and in this order. Whoever may read it again when a day begins registers for it
    /// himself.
    /// </summary>
    private static readonly Share[] s_features =
    [
        (_, body) => CCardSys.Instance.saveCardRelationshipNetData(body.fetterinfoRsp),
        (answer, _) => PhalanxSys.Instance.OnReqPhalanxData(answer),
        (answer, _) => NewPlayerGuideSys.Instance.OnPullGuideDataSuc(answer, true),
        (_, body) => OpenFunctionAdvanceSys.Instance.InitForbidSys(body.sysForbidRsp),
        (answer, _) => CFuWenSys.Instance.OnFuWenInfoReqCallBack(answer),
        (answer, _) => TeamSys.Instance.InitData(answer, false),
        (answer, _) => MountSys.Instance.InitData(answer),
        (_, body) => PVPSys.Instance.OnHeroLogin(body.wildPvpInfoRsp),
        (answer, _) => GuildSys.Instance.InitMyWildGuildWarInfo(answer),
        (_, _) => GuildSys.Instance.GetCommanderLs(null),
        (answer, _) => GuildSys.Instance.InitMyGuildBuildTrainInfo(answer),
        (answer, _) => CPlayerTitleSys.Instance.OnTitleInfoNetCallBack(answer),
        (_, _) => DailySys.Instance.PullDailyData(null),
        (_, _) => PortraitSys.Instance.ResetPushData(),
        (answer, _) => RideMatchSys.Instance.NetModuleInstance.HandleRideMatchSysInfoFromSvr(answer),
        (answer, _) => WingSys.Instance.InitData(answer),
        (answer, _) => XingZuoSys.Instance.InitData(answer),
        (answer, _) => FashionSys.Instance.InitData(answer),
        (answer, _) => HolySys.Instance.InitData(answer),
        (answer, _) => ServerLevelBreakthroughSys.Instance.InitServelLevelData(answer),
        (answer, _) => EpicEquipSys.Instance.InitNetData(answer),
        (answer, _) => MarriageSys.Instance.InitNetData(answer),
        (answer, _) => SmeltSys.Instance.InitData(answer),
        (answer, _) => VipSys.Instance.SetIsBoudTel(answer),
        (answer, _) => InvestSys.Instance.InvestTaskInfo(answer),
        (answer, _) => GuildSys.Instance.ShowCityBattleSignUpNotice(answer),
        (_, body) =>
        {
            if (body.getParcelPrize is { } prize)
            {
                StreammingPackageSys.Instance.SetHasRewardPicked(prize.is_picked);
            }
            else
            {
                Log.Error("invalid smallPkg reward data");
            }
        },
    ];

    /// <summary>
    /// Read from the answer to CS_LOGIC_CMD_WEAK_INFO_NEW, which is asked for with StartData.None,
    /// so no bit shows whether these shares have run.
    /// </summary>
    private static readonly Share[] s_lessUrgent =
    [
        (answer, _) => FriendSys.Instance.loadData(answer),
        (_, body) =>
        {
            if (body.noticeInfo is { } notice)
            {
                Version.Instance.SetNetActivityVersion(notice);
            }
        },
        (answer, _) => GuildSys.Instance.OnPushedGuildID(answer),
        (answer, _) => RedPacketSys.Instance.InitData(answer),
        (_, body) =>
        {
            if (CSendFlowersSys.Instance.checkNeedReq())
            {
                CSendFlowersSys.Instance.SaveNetFlowersData(body.sendflowersDataRsp);
            }
        },
    ];

    public void LoadMainCityData() => InitMustData();

    public void InitMustData()
    {
        // A second call replaces a routine that is still waiting or halfway, so two don't run side
        // by side. Callbacks already given to SendNetMsg are not withdrawn here and can still set
        // their bits.
        _asking?.Stop();
        _asking = GameRoot.StartMonoCoroutine(OtherNetReq());
    }

    /// <summary>What the hero is made of: generals, weapons, skills.</summary>
    public void HandleCWSCallBack(SCPackage answer)
    {
        Guard(() =>
        {
            // The event follows InitCard inside the same guard, so it is not sent when InitCard
            // throws. Weapons and skills are still set up then.
            CCardSys.Instance.InitCard(answer.body?.cardData_one_Rsp);
            EventSys.Instance.AddEvent(Event.LoginInitCardFinished);
        });
        Guard(() => WeaponSys.Instance.InitData(answer));
        Guard(() => PSkillSys.Instance.InitPSkill(answer, true));

        // Faults end here in the local log. The HandleSysCallBack that Ask wraps around this
        // method doesn't see them, and the Role bit is set even if a step failed.
        static void Guard(Action step)
        {
            try
            {
                step();
            }
            catch (Exception fault)
            {
                Log.Error($"[Exception]{fault}");
            }
        }
    }

    /// <summary>Runs a step whose failure the server shall know of.</summary>
    public static void HandleSysCallBack(Action callback)
    {
        try
        {
            // Covers only what the callback throws before it returns, not what it leaves to run
            // later.
            callback();
        }
        catch (Exception fault)
        {
            CNetSys.Instance.SendImportantLog([$"[Exception]{fault}"]);
        }
    }

    public IEnumerator OtherNetReq()
    {
        // Looks once a frame; until the first map is connected, no handler is registered and no
        // request is sent.
        while (!MapMgr.Instance.IsFirstMapConnected)
        {
            yield return null;
        }
        // Comes before the requests, so that a push arriving among their answers already finds its
        // handler.
        RegisterPushes();
        AskForMost();
        // Says only that the first requests went out; Ask sets the bits for the answers one by one
        // as they come.
        m_initDataSwitch |= StartData.Asked;
        YaBiaoSys.Instance.GetGuildEscortInfo(null);
        PetSys.Instance.GetPetsInfo(null);
        PhysicalPower.Instance.Request();
        InitOptionalData();
        yield return null;
        // The bit is set by the callback, so it can come after SecondStep, which is set as soon as
        // the three calls have returned.
        LuaRootSys.Instance.SendLuaMustData(() => m_initDataSwitch |= StartData.Scripts);
        LuaRootSys.Instance.SendLuaWeakData(null);
        LuaRootSys.Instance.SendActivityData();
        m_initDataSwitch |= StartData.SecondStep;
        UserIdleDetectSys.Instance.Init();
        JingZhouBattleSys.Instance.Init();
        GuildCityBattleSys.Instance.Init();
        if (GameRoot.StunMsg.Length > 0)
        {
            CNetSys.Instance.SendImportantLog([GameRoot.StunMsg]);
        }
    }

    private static void HandOut(Share[] shares, SCPackage answer)
    {
        // An empty body stands in for a missing one, so that a share can read its part without
        // checking the body first.
        var body = answer.body ?? new();
        foreach (var share in shares)
        {
            // Guarded one by one: if the third share throws, the fault is reported and the fourth
            // still runs.
            HandleSysCallBack(() => share(answer, body));
        }
    }

    /// <summary>Asks for a part of the start data. A fault in what is done with it doesn't keep the player waiting.</summary>
    private void Ask(CS_CMD command, StartData part, Action<SCPackage> take, bool showError = false) =>
        CNetSys.Instance.SendNetMsg(
            command, null,
            answer =>
            {
                // The data is taken before the bit is set, so whoever sees the bit finds the work
                // done. HandleSysCallBack swallows a fault, so the bit is set after a failure too.
                HandleSysCallBack(() => take(answer));
                m_initDataSwitch |= part;
            },
            needPopErrWindow: showError);

    private static void OnNoticeVersion(SCPackage push)
    {
        if (push.body?.noticeVersion is { } notice)
        {
            Version.Instance.SetNetActivityVersion(notice.version);
        }
    }

    private static void OnCustomerAnswered(SCPackage push) => Version.Instance.SetCustomServiceResponed(true);

    private static void OnForbidden(SCPackage push) => OpenFunctionAdvanceSys.Instance.InitForbidSys(push.body?.sysForbidRsp);

    private static void RegisterPushes()
    {
        var net = CNetSys.Instance;
        net.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_SKILL_NEWSKILL, PSkillSys.Instance.CbkInitPSkill);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_NOTICE_VERSION_PUSH, OnNoticeVersion);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_NOTICE_CUSTOMER_PUSH, OnCustomerAnswered);
        net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_SYS_FORBID, OnForbidden);
    }

    private void AskForMost()
    {
        Ask(CS_CMD.CS_LOGIC_CMD_CWS_INFO, StartData.Role, HandleCWSCallBack);
        Ask(CS_CMD.CS_LOGIC_CMD_BAG_DATA_REQ, StartData.Bag, answer =>
        {
            // Both steps share one guard: if LoadItem throws, the exchange times are not read from
            // this answer, yet the Bag bit is set.
            PackSys.Instance.LoadItem(answer.body?.bagDataRsp);
            ServerLevelBreakthroughSys.Instance.InitExchangeTimesData(answer);
        });
        Ask(CS_CMD.CS_LOGIC_CMD_CHAT_INFO, StartData.Chat, answer => CChatSys.Instance.saveNetData(answer.body?.chatInfo));
        Ask(CS_CMD.CS_LOGIC_CMD_EQUIP_DATA, StartData.Equipment, EquipSys.Instance.OnReqEquipData);
        Ask(CS_CMD.CS_LOGIC_CMD_TASK_INFO, StartData.Tasks, answer =>
        {
            TaskSys.Instance.InitTask(answer);
            LimitBreakSys.Instance.InitData();
        });
        // One answer serves the whole table; the Features bit is set only after the last share has
        // had its turn.
        Ask(CS_CMD.CS_LOGIC_CMD_INFO_NEW, StartData.Features, answer => HandOut(s_features, answer));
        MiniHeroSys.Instance.InitMiniHeroData(1);
        LegendWeaponSys.Instance.InitNetData(LegendWeaponSys.Instance.RenewBuff, null);
        // StartData.None adds no bit, so this answer and the next three leave no mark in the
        // switch.
        Ask(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW, StartData.None, answer => HandOut(s_lessUrgent, answer), showError: true);
        Ask(CS_CMD.CS_LOGIC_CMD_MAIL_INFOS, StartData.None, CEmailSys.Instance.saveNetData);
        Ask(CS_CMD.CS_LOGIC_CMD_PACKAGE_DATA, StartData.None, AwardItemSys.Instance.InitSys);
        Ask(CS_CMD.CS_LOGIC_CMD_GUILD_KHERO_RANK, StartData.None, GuildSys.Instance.InitZhujiuRankData);
        Ask(CS_CMD.CS_LOGIC_CMD_DIAMOND_UIINFO, StartData.Diamonds, VipSys.Instance.InitDiamondChargeInfo, showError: true);
    }
}
