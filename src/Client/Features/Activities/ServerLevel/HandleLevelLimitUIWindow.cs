namespace Client;

/// <summary>The server's level and the time to its next; during a breakthrough, the exchanges.</summary>
public sealed class HandleLevelLimitUIWindow : WindowRoot
{
    private const string Row = "item_";

    private List<ServerLevelExchangeData> m_exchangeDataList = [];
    private TarvoLimitScrollView? m_exchangeScrollViewScript;
    private Node? m_limitTimeTrans, m_sliderTimeProgress, m_exchangeTipTrans, m_fx_jindutiaojihuo, _rules;

    private static ServerLevelBreakthroughSys Server => ServerLevelBreakthroughSys.Instance;

    protected override void Opened(int state)
    {
        Array.ForEach([m_exchangeTipTrans, m_fx_jindutiaojihuo, _rules], node => SetActive(node, false));
        RegisterPerSecondUpdate(UpdateServerLevelTiem);
        RefreshWindow();
        RefreshExchangeScrollView(true);
    }

    public void RefreshWindow()
    {
        var (isBreaking, isFull) = (Server.m_isBreakthrough, Server.IsServerLevelFull());
        SetActive(GetTrans("bottom", "banner"), !isBreaking);
        SetActive(GetTrans("bottom", "exchangeContainer"), isBreaking);
        SetActive(GetTrans("animation_ui_root", "level"), !isFull);
        SetActive("fullLevel", isFull);
        SetActive("fullLevelInfo", isFull);
        SetLabel(GetTrans("current_lv", "num"), Server.m_serverLevel);
        SetLabel(GetTrans("limit_lv", "num"), Server.m_nextServerLevel);
        SetLabel(GetTrans("fullLevel", "num"), Server.m_serverLevel);
        SetActive(m_limitTimeTrans, !isBreaking && !isFull);
        SetActive(m_sliderTimeProgress, isBreaking && !isFull);
        SetLabelActive(GetTrans("player_information"), Server.IsReachServerLevelShowCondition() ? Server.GetStringLimitLevel() : null);
        ShowTime();
    }

    public override void Click(Node obj)
    {
        var line = m_exchangeDataList.ElementAtOrDefault(TarvoUITools.NumberAfter(obj.Parent, Row) ?? -1);
        switch (obj.Name)
        {
            case "btn_closeServerLevelWindow" or "btn_OK":
                CloseSelf();
                break;
            case "btn_showTips" or "tipsBg":
                UpdateTipsPanelState();
                break;
            case "materialTipsBg" or "btn_goGet":
                UpdateMaterialTipsState(line);
                break;
            case "btn_commit" when line != null:
                Server.Commit(line, () =>
                {
                    SetActive(m_fx_jindutiaojihuo, false);
                    SetActive(m_fx_jindutiaojihuo, true);
                });
                break;
            case "btn2" when TarvoUITools.NumberAfter(obj.Parent, "") is { } item:
                GoGetMaterial(item);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        EventSys.Instance.AddHandler(Event.OnServerLevelInfoChange, OnChanged);
        (m_limitTimeTrans, m_sliderTimeProgress, m_exchangeTipTrans) = (GetTrans("limit_time"), GetTrans("limit_countdown"), GetTrans("bottom", "tips"));
        (m_fx_jindutiaojihuo, _rules) = (GetTrans(m_sliderTimeProgress, "fx_jindutiaojihuo"), GetTrans("rules", "tips"));
    }

    private static void GoToMonster(ResRTMonster monster)
    {
        const float StopDistance = 1.5f;
        if (TableLoader.Instance.Find<ResSceneMap>(monster.zoneType) == null)
        {
            Log.Error("sceneMap == null!,zoneType = " + monster.zoneType);
            return;
        }
        System.Numerics.Vector3 home = new(monster.bornPos0.x, monster.bornPos0.y, monster.bornPos0.z);
        TaskSys.Instance.EndRun();
        MapMgr.Instance.GoToMap(monster.zoneType, home, default, Hunt, MutexFlag.None, -1);

        void Hunt()
        {
            AddNavTarget(monster.monsterName);
            EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(home, Fight, StopDistance, SceneNavType.Manual));
        }

        static void Fight(bool hasArrived)
        {
            if (hasArrived)
            {
                GameActorManager.ThisInstance.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(true));
            }
        }
    }

    private void OnChanged()
    {
        if (m_open)
        {
            RefreshWindow();
            RefreshExchangeScrollView(false);
        }
    }

    private void UpdateServerLevelTiem()
    {
        if (Server.IsServerLevelFull())
        {
            UnRegisterPerSecondUpdate(UpdateServerLevelTiem);
        }
        else if (Server.GetBreakthroughLastTime() < 1)
        {
            Server.ReqServelLevelInfo(null);
        }
        else
        {
            Server.AddBreakthroughPassTime(1);
            ShowTime();
        }
    }

    private void ShowTime()
    {
        var label = Server.m_isBreakthrough ? GetTrans(m_sliderTimeProgress, "time") : GetTrans(m_limitTimeTrans, "label_nextBreakthroughTime");
        SetLabel(label, TarvoTools.GetLeftTimeStr(Math.Max(Server.GetBreakthroughLastTime(), 0), false));
        SetSlider(m_sliderTimeProgress, Server.GetBreakthroughProgress());
    }

    private void RefreshExchangeScrollView(bool isResetCamera)
    {
        if (!Server.m_isBreakthrough)
        {
            return;
        }
        m_exchangeScrollViewScript ??=
            TarvoLimitScrollView.Column(GetTrans("exchangeScrollview")!, GetTrans("bottom", "item")!, InitExchangeScrollViewItem);
        m_exchangeDataList = Server.GetExchangeData();
        m_exchangeScrollViewScript.InitItemCount(m_exchangeDataList.Count, isResetCamera);
    }

    private void InitExchangeScrollViewItem(Node node, int index)
    {
        const int LeftText = 5102;
        var (line, commit) = (m_exchangeDataList[index], GetTrans(node, "btn_commit"));
        node.Name = Row + index;
        SetActive(commit, line.m_exchangeState != ExchangeState.CanNotExchange);
        SetActive(GetTrans(node, "btn_goGet"), line.m_exchangeState == ExchangeState.CanNotExchange);
        SetGray(commit, line.m_isTimesUseUp);
        SetActive(GetTrans(commit, "hint"), !line.m_isTimesUseUp);
        SetLabel(node.Find("label"),
            $"[560202]{TextData.GetText(LeftText)}{(line.m_isTimesUseUp ? "[f82b2b]" : "[289702]")}{line.m_exchangeNum}/{line.config.finishTimes}");
        InitItem(line.config.material, GetTrans(node, "materials")!);
        InitItem(line.config.reward, GetTrans(node, "award")!);
    }

    private void InitItem(List<tarvo_resource.Item> items, Node container)
    {
        foreach (var (i, slot) in container.Children.Index())
        {
            slot.SetActive(i < items.Count);
            if (items.ElementAtOrDefault(i) is not { } line)
            {
                continue;
            }
            var (item, owned) = (GetResItem(line.id), PackSys.Instance.GetItemByID(line.id).num);
            slot.Name = $"{line.id}";
            SetItemIcon(slot, "ico", "quality", line.id);
            InitWinClickShowItem(GetTrans(slot, "bg"), item);
            SetLabel(TryGetTrans(slot, "num"), $"{(owned < line.num ? "[f82b2b]" : "[4be432]")}{owned}/{line.num}");
            SetLabel(TryGetTrans(slot, "award_num"), WrapLargeNumber(line.num));
            SetLabel(TryGetTrans(slot, "name"), GetQualityColor(item?.quality ?? 0) + item?.name);
        }
    }

    private void UpdateTipsPanelState()
    {
        const int FirstRuleText = 61485, Rules = 6, FirstLevel = 901303;
        var gap = ServerLevelBreakthroughSys.GetConfigByLevel(Server.m_serverLevel)?.diffLevel;
        SetActive(_rules, _rules?.OwnActive == false);
        for (var i = 0; i < Rules; i++)
        {
            SetLabel(GetTrans(_rules, i == 0 ? "dian" : $"dian{i}"),
                TextData.GetText(FirstRuleText + i, $"{(i == 0 ? ConstantsData.GetIntValue(FirstLevel) : gap)}"));
        }
    }

    private void UpdateMaterialTipsState(ServerLevelExchangeData? line)
    {
        SetActive(m_exchangeTipTrans, line != null);
        InitItem(line?.config.material ?? [], GetTrans(m_exchangeTipTrans, "materials")!);
    }

    private void GoGetMaterial(int itemId)
    {
        CloseSelf();
        if (ServerLevelBreakthroughSys.GetSuitableMonsterByItemID(itemId) is { } monster)
        {
            GoToMonster(monster);
        }
    }
}
