namespace Client;

/// <summary>What there is to do in the guild: whether it is open, how often, its red points, and the way there.</summary>
public sealed partial class GuildSys
{
    private const int GuildLevelText = 100469, DailyTasks = 10, RedPointTree = 1;
    private const string MembersDot = "bangpai_chengyuan", ActivitiesDot = "bangpai_huodong", CityBattleDot = "bangpai_chengzhan";

    private readonly List<GuildMenuType> nowGuildMenuType = [GuildMenuType.TreasureTower, GuildMenuType.Donate];

    /// <param name="refreshTab">1 members, 2 activities, 3 what scripts show, 4 the city battle; any other all.</param>
    public void RefreshRedPoint(int refreshTab)
    {
        var isAll = refreshTab is < 1 or > 4;
        if (isAll || refreshTab == 1)
        {
            RedPointSys.Instance.RefreshRedPoint(RedPointTree, MembersDot);
        }
        if (isAll || refreshTab == 2)
        {
            RedPointSys.Instance.RefreshRedPoint(RedPointTree, ActivitiesDot);
        }
        if (isAll || refreshTab == 3)
        {
            LuaRootSys.Instance.LuaMgr.CallLuaFunction("GuildSys_Mount.RefreshRedPoint");
        }
        if (isAll || refreshTab == 4)
        {
            RedPointSys.Instance.RefreshRedPoint(RedPointTree, CityBattleDot);
        }
    }

    public void CheckCanApplyRedPoint()
    {
        Events.AddEvent(Event.UI_Msg_handleRedPointOfGongHui);
        RefreshRedPoint(1);
    }

    public bool CheckApplyRedPoint() => CheclSelfIsLeaderOrViceLeader() && m_data.m_guildApplicants?.Count > 0;

    public bool CheckChengyuanRP() => m_data.m_guildID != 0 && CheckApplyRedPoint();

    public bool CheckHuoDongRP() => m_data.m_guildID != 0 && nowGuildMenuType.Exists(CheckRedPint);

    public bool CheckCityBattleRP() =>
        GuildCityBattleSys.Instance.GetActivityTimeMgr() != null && m_data.m_guildInfo != null && GuildCityBattleSys.Instance.InPrepareOrBattleTime();

    public bool CheckRedPint(int type) => CheckRedPint((GuildMenuType)type);

    public bool CheckRedPint(GuildMenuType type) => type switch
    {
        GuildMenuType.TreasureTower => CanTreasureRedPoint(),
        GuildMenuType.Donate => CheckDonateRedPoint(),
        GuildMenuType.XiWu => CheckXiWuRedPoint(),
        GuildMenuType.Hongbao => CheckRedPacketRedPoint(),
        GuildMenuType.Kaohuo => CheckRoastRedPoint(),
        _ => false,
    };

    public bool CheckRedPacketRedPoint() =>
        RedPacketSys.Instance.CheckNeedShowRedPoint(RedPacketSys.RedPacketPool.Status.CanOpen, RedPacketSys.RPSendPos.Guild);

    public bool CheckGuildFunctionOpen(GuildMenuType type, bool needTip)
    {
        if (m_data.m_guildInfo == null || Tables.Find<ResGuildActivity>((int)type) is not { } row)
        {
            return false;
        }
        if (CAccMgr.Instance.Level >= row.openLevel)
        {
            return CheckGuildActLevel(row);
        }
        if (needTip)
        {
            BaseUI.ShowTips(GuildLevelText, $"{row.openLevel}");
        }
        return false;
    }

    public bool CheckGuildActLevel(ResGuildActivity? guildActivity) => GetMyGuildLevel() >= guildActivity?.guildLevel;

    /// <summary>What is still missing; empty when it is open.</summary>
    public string GetGuildOpenStr(ResGuildActivity? guildActivity)
    {
        const int GuildText = 100497;
        return m_data.m_guildInfo == null || guildActivity == null ? ""
            : CAccMgr.Instance.Level < guildActivity.openLevel ? TextData.GetText(EnumText.ET_MainCityFunctionNotOpen, $"{guildActivity.openLevel}")
            : GetMyGuildLevel() < guildActivity.guildLevel ? TextData.GetText(GuildText, $"{guildActivity.guildLevel}") : "";
    }

    /// <summary>How often it can still be done today.</summary>
    public string GetGuildActTimeStr(ResGuildActivity menuData)
    {
        if (m_data.m_guildInfo is not { } guild)
        {
            return "";
        }
        var (first, second, type) = (menuData.finishItem.ElementAtOrDefault(0), menuData.finishItem.ElementAtOrDefault(1), (GuildMenuType)menuData.ID);
        var escorts = type == GuildMenuType.YaBiaoGuard ? YaBiaoSys.Instance.GuildEscortInfo ?? new() : null;
        var most = type == GuildMenuType.Donate ? ConstantsData.GetIntValue(EnumConstants.EC_GuildDonateCount)
            : (first?.times ?? 0) + (type == GuildMenuType.XiWu ? VipSys.Instance.GetCurrentVip()?.xiwuTimes ?? 0 : 0);
        var left = type switch
        {
            GuildMenuType.TreasureTower => m_data.m_diceData?.surplus_times ?? most,
            GuildMenuType.YaBiaoGuard => most - escorts!.escorted_times,
            GuildMenuType.Donate => most - Math.Min(guild.donate_times, most),
            GuildMenuType.Zhujiu => guild.has_khero_count,
            GuildMenuType.XiWu => m_data.m_xiwuData?.xiwu_times ?? most,
            GuildMenuType.Kaohuo => Math.Max(most - guild.roast_times, 0),
            GuildMenuType.Richang => Math.Max(most - DailySys.Instance.GetFinishTimes(DailyTasks), 0),
            _ => 0,
        };
        return most == 0 ? "" : second is not { times: > 0 } ? Line(first?.des, left, most)
            : TarvoString.LinkString(Line(first?.des, left, most), "\n", Line(second.des, second.times - escorts?.grabed_times ?? 0, second.times));

        static string Line(string? what, int left, int most) => $"{(left > 0 ? "[19d42b]" : "[f51414]")}{what}  {left}/{most}";
    }

    public void ShowGuildMenuItemWindow(GuildMenuType type)
    {
        const int ChoosePartnerText = 2512001;
        if (!CheckGuildFunctionOpen(type, true))
        {
            return;
        }
        switch (type)
        {
            case GuildMenuType.Info:
                PullGuildWildListData(1);
                break;
            case GuildMenuType.TreasureTower:
                GameAnalyzeSys.Instance.AddDataPacket(1204020);
                ShowGuildTreasureTowerWindow(true);
                break;
            case GuildMenuType.YaBiaoGuard:
                StartEscort();
                break;
            case GuildMenuType.Donate:
                GameAnalyzeSys.Instance.AddDataPacket(1204040);
                BaseUI.OpenWindow(TarvoWindowEnum.guild_donate_ui_window, 1);
                break;
            case GuildMenuType.Zhujiu:
                GameAnalyzeSys.Instance.AddDataPacket(1204050);
                BaseUI.OpenWindow(TarvoWindowEnum.guild_zhujiu_ui_window);
                break;
            case GuildMenuType.XiWu:
                GameAnalyzeSys.Instance.AddDataPacket(1204060);
                BaseUI.ShowTips(ChoosePartnerText);
                Events.AddEvent(Event.UI_Msg_OpenGuildMemberWindow);
                break;
            case GuildMenuType.Hongbao:
                BaseUI.OpenWindow(TarvoWindowEnum.hongbao_ui_window, 1);
                break;
            case GuildMenuType.Kaohuo:
                Events.AddEvent(Event.StartGuildKaohuo);
                break;
            case GuildMenuType.Richang when DailySys.Instance.CheckIsFinished(DailyTasks):
                BaseUI.ShowTips(EnumText.ET_DoneToday);
                break;
            case GuildMenuType.Richang:
                Close(TarvoWindowEnum.guild_menu_ui_window);
                WrapSys.DailySys_OnItemClick(DailyTasks);
                break;
            case GuildMenuType.Shop when !EnterGuildTerritory(0):
                // No way leads into the territory's own state, so the shop is opened from here.
                BaseUI.OpenWindow(TarvoWindowEnum.guildBuild_shop_ui_window, 41);
                break;
            default:
                EnterGuildTerritory(0);
                break;
        }
    }

    private static void StartEscort()
    {
        const int Escorts = 57;
        var level = OpenFunctionAdvanceSys.Instance.GetConditionLevelByID(Escorts);
        if (YaBiaoSys.Instance.CheckTaskComp())
        {
            BaseUI.ShowTips(EnumText.ET_NoMoreEscorts);
        }
        else if (CAccMgr.Instance.Level < level)
        {
            BaseUI.ShowTips(EnumText.ET_ThatOpensAtLevel, $"{level}");
        }
        else
        {
            GameAnalyzeSys.Instance.AddDataPacket(1204030);
            TarvoWindowMgr.Instance?.ReturnToMainCity();
            BaseUI.OpenWindow(TarvoWindowEnum.primary_ui_window);
            YaBiaoSys.Instance.AuToGetTask();
        }
    }

    private void InitGuildRedPoint()
    {
        RedPointSys.Instance.BindRPNodeFunc(RedPointTree, MembersDot, CheckChengyuanRP);
        RedPointSys.Instance.BindRPNodeFunc(RedPointTree, ActivitiesDot, CheckHuoDongRP);
        RedPointSys.Instance.BindRPNodeFunc(RedPointTree, CityBattleDot, CheckCityBattleRP);
    }
}
