namespace Client;

/// <summary>The map of the land around the hero, and a list of who is there. A touch on a line sends the hero on his way.</summary>
public sealed class NewMapMainWindow : WindowRoot
{
    private const string m_StrTabItem = "TabItem";

    /// <summary>Frames between two looks at where the hero is.</summary>
    private const int playerUIUpdateRate = 9;

    /// <summary>Between two questions where the team is.</summary>
    private const float AskSeconds = 3;

    private readonly List<SceneTableData> mListResNpc = [];
    private readonly List<ResRTMonster> mListRTMonster = [];
    private TarvoLimitScrollView? m_ScrollView;
    private MapMarks? _townspeople, _players, _bosses, _mates;
    private Node? mSelfPoint;
    private TabType m_curShowTab;
    private int _frames;
    private float _sinceAsked;
    private bool bInit;

    private enum TabType
    {
        NPC = 1,
        Monster,
        Teamate,
    }

    private static List<TeamPVEMember> Mates => TeamSys.Instance.TeamInfo?.members ?? [];

    private static List<TeamPVEMember> MatesHere =>
        Mates.FindAll(mate => mate.aid == MapMgr.Instance.CurrentMapID && mate.rid != CAccMgr.Instance.RID && mate.pos != null);

    public override void InitWindow(bool open, int state)
    {
        const int Opened = 1500001;
        base.InitWindow(open, state);
        _mates?.Clear();
        if (!open)
        {
            return;
        }
        GameAnalyzeSys.Instance.AddDataPacket(Opened);
        if (!bInit || TaskNPCSys.Instance.m_closedNpcList.Count > 0)
        {
            bInit = true;
            initMapName();
            initNpcItemPos();
            initMonsterItemPos();
        }
        SetActive("tab1", mListRTMonster.Count > 0);
        SetActive("btn_switch", !MapMgr.Instance.isJingZhouBattle());
        initSelfPos();
        RefreshTabStatus(TabType.NPC);
        _sinceAsked = 0;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA, null, answer => OnTeamTold(answer, isFirst: true));
    }

    public override void Click(Node obj)
    {
        const int Closed = 1500002, Switched = 1502200, FirstTab = 1502101, TournamentText = 1600585;
        switch (obj.Name)
        {
            case "btn_close":
                GameAnalyzeSys.Instance.AddDataPacket(Closed);
                break;
            case "btn_switch" when WeaponKingSys.Instance.IsInWeaponKingCampaign:
                ShowTips(TournamentText);
                break;
            case "btn_switch":
                GameAnalyzeSys.Instance.AddDataPacket(Switched);
                OpenWindow(TarvoWindowEnum.map_world_ui_window);
                break;
            case var _ when TarvoUITools.NumberAfter(obj, "tab") is { } tab:
                GameAnalyzeSys.Instance.AddDataPacket(FirstTab + tab);
                OnTabClick((TabType)(tab + 1));
                break;
            case var _ when m_curShowTab != TabType.Teamate && TarvoUITools.NumberAfter(obj, m_StrTabItem) is { } id:
                OnScrollItemClick(id);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        mSelfPoint = GetTrans("me");
        if (GetTrans("MapNpc") is { } mark)
        {
            _townspeople = new(GetTrans("mapNpc")!, mark);
            _players = new(GetTrans("mapPlayer")!, mark);
            _bosses = new(GetTrans("mapBoss")!, mark);
            _mates = new(GetTrans("TeamList")!, mark);
            mark.SetActive(false);
        }
        if (GetTrans("scroll_view_root") is { } root && GetTrans("taskItem") is { } line)
        {
            m_ScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_ScrollView.Init(root, line, TaskItemShow, null, null, default, default, LimitScrollViewDirection.SVD_Vertical);
            SetActive(line, false);
        }
        EventSys.Instance.AddHandler(Event.EndCreateScene, HandleResetMapItem);
        EventSys.Instance.AddHandler(Event.UI_Msg_UpdateMiniMap, HandleResetMapItem);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_frames++ % playerUIUpdateRate == 0)
        {
            initSelfPos();
            foreach (var mate in MatesHere)
            {
                if (GetTrans("TeamList")?.Find("Teamate_" + mate.rid) is { } mark)
                {
                    Place(mark, mate);
                }
            }
        }
        if ((_sinceAsked += Clock.Delta) >= AskSeconds && Mates.Count > 0)
        {
            _sinceAsked = 0;
            CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_DATA, null, answer => OnTeamTold(answer, isFirst: false));
        }
        _players?.RefreshMapPlayer();
        _bosses?.RefreshMapBoss();
    }

    /// <summary>Lists the people anew on another map, or when one of them has come or gone.</summary>
    private void HandleResetMapItem() => bInit = false;

    private void initMapName()
    {
        var map = MapMgr.Instance.CurrentMapID;
        SetLabel(GetTrans("mapName"), MapMgr.Instance.GetNowMapStringName());
        if (GetTrans("miniZoneMap")?.Get<TextureView>() is { } picture && PrimaryMiniMapModule.SetMinMapById(picture, map) is { X: > 0 } metres)
        {
            // A unit of what carries the marks is a metre, and marks keep their size.
            var scale = picture.Width / metres.X;
            GetTrans("map")!.LocalScale = new(scale, scale, 1);
            GetTrans("MapNpc")!.LocalScale = mSelfPoint!.LocalScale = new(1 / scale, 1 / scale, 1);
        }
    }

    private void initNpcItemPos()
    {
        const int Holding = 4;
        mListResNpc.Clear();
        _townspeople?.Clear();
        foreach (var npc in TableLoader.Instance.All<ResNPC>().Where(MapMarks.CanNpcShow))
        {
            mListResNpc.Add(new(npc));
            var isNamed = npc.mapshowtype == Holding && MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildCityBattle;
            SetLabelActive(_townspeople?.CreateMapNpcItem(npc).Find("name_down"), isNamed ? npc.name : null);
        }
    }

    private void initMonsterItemPos()
    {
        mListRTMonster.Clear();
        mListRTMonster.AddRange(TableLoader.Instance.All<ResRTMonster>()
            .Where(row => row.zoneType == MapMgr.Instance.CurrentMapID && row.ID.id != 0 && row.showInMap == 1));
        foreach (var monster in mListRTMonster)
        {
            if (_townspeople?.Add(monster.monsterName, new(monster.bornPos0.x, monster.bornPos0.y, monster.bornPos0.z), "ico_attack") is { } mark)
            {
                _townspeople.SetName(mark, monster.monsterName);
            }
        }
    }

    private void OnTeamTold(SCPackage answer, bool isFirst)
    {
        if (IsDestroyed || !m_open)
        {
            return;
        }
        TeamSys.Instance.InitData(answer, false);
        if (Mates.Count > 0 || !isFirst)
        {
            initTeamateItemPos();
        }
        if (Mates.Count > 0 && isFirst)
        {
            RefreshTabStatus(TabType.Teamate);
        }
        else if (m_curShowTab == TabType.Teamate)
        {
            m_ScrollView?.InitItemCount(Mates.Count, false);
        }
    }

    private void initTeamateItemPos()
    {
        _mates?.Clear();
        foreach (var mate in MatesHere)
        {
            if (_mates?.Add("Teamate_" + mate.rid, default, "map_green") is { } mark)
            {
                Place(mark, mate);
                _mates.SetName(mark, TextMarkup.Defuse(mate.name));
            }
        }
    }

    /// <summary>Whoever is in sight has a mark among the players too, which this one covers.</summary>
    private static void Place(Node mark, TeamPVEMember mate)
    {
        const int Centimetres = 100;
        mark.LocalPosition = PrimaryMiniMapModule.PointOf(MapMgr.Instance.CurrentMapID,
            (ActorManager.Instance.GetActorByID(mate.rid) as SceneActor)?.viewComponent.position ?? new(mate.pos.x / Centimetres, 0, mate.pos.z / Centimetres));
    }

    private void initSelfPos()
    {
        if (ActorManager.Instance?.GetHeroActor()?.viewComponent is not { } hero || mSelfPoint == null)
        {
            return;
        }
        var place = hero.position;
        SetLabel(GetTrans("coordinate", "label"), string.Create(CultureInfo.InvariantCulture, $"{(int)place.X},{(int)place.Z}"));
        mSelfPoint.LocalPosition = PrimaryMiniMapModule.PointOf(MapMgr.Instance.CurrentMapID, place);
        mSelfPoint.LocalRotation = Geometry.Rotation(0, 0, -hero.EulerAngle.Y);
    }

    private void OnTabClick(TabType tab)
    {
        const int YouTravelAlone = 2200009;
        if (tab == TabType.Teamate && Mates.Count == 0)
        {
            ShowTips(YouTravelAlone);
        }
        else if (tab != m_curShowTab)
        {
            RefreshTabStatus(tab);
        }
    }

    private void RefreshTabStatus(TabType shown)
    {
        m_curShowTab = shown;
        foreach (var tab in Enum.GetValues<TabType>())
        {
            SetActive(GetTrans(GetTrans("tab" + ((int)tab - 1)), "selected"), tab == shown);
        }
        m_ScrollView?.InitItemCount(shown switch { TabType.Monster => mListRTMonster.Count, TabType.Teamate => Mates.Count, _ => mListResNpc.Count }, true);
    }

    private void TaskItemShow(Node line, int index)
    {
        var (id, name, sign, what) = m_curShowTab switch
        {
            TabType.Monster => (mListRTMonster[index].monsterID, mListRTMonster[index].monsterName, "ico_attack",
                TextData.GetText(EnumText.ET_LevelOf, $"{RTMonsterBaseData.LevelOf(mListRTMonster[index])}")),
            TabType.Teamate => DescribeMate(Mates.ElementAtOrDefault(index) ?? new()),
            _ => DescribeTownsman(mListResNpc[index].m_sceneNPC!),
        };
        line.Name = m_StrTabItem + id;
        SetLabel(GetTrans(line, "label"), name);
        SetLabel(GetTrans(line, "title"), what);
        SetSprite(GetTrans(line, "icon"), sign);
    }

    private static (long Id, string Name, string Sign, string What) DescribeMate(TeamPVEMember mate)
    {
        const int LeaderText = 3143;
        var place = mate is { pos_gid: >= 1, pos_gname.Length: > 0 } ? mate.pos_gname
            : MapMgr.FindMap((int)mate.aid)?.mapName ?? MapMgr.Instance.GetMapStringName((int)(mate.aid / 10));
        return (mate.rid, (mate.rid == TeamSys.Instance.TeamInfo?.leader ? $"【{TextData.GetText(LeaderText)}】" : "") + TextMarkup.Defuse(mate.name),
            "map_green", place);
    }

    private static (long Id, string Name, string Sign, string What) DescribeTownsman(ResNPC npc) =>
        (npc.ID, npc.name, TableLoader.Instance.Find<ResMiniMap>(npc.mapshowtype)?.icon ?? "map_blue", npc.titleInMap.Length > 0 ? npc.titleInMap : npc.title);

    private void OnScrollItemClick(int id)
    {
        const int PreparingText = 1001117;
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_GuildCityBattle
            && GuildCityBattleSys.Instance.GetCurrentState() == GuildCityBattleSys.CityBattleState.Prepare)
        {
            ShowTips(PreparingText);
            return;
        }
        if (m_curShowTab == TabType.Monster)
        {
            AddNavTarget(mListRTMonster.Last(monster => monster.monsterID == id).monsterName);
            autoGuideMonster(id);
        }
        else
        {
            TaskSys.Instance.SetCurrentTask(null);
            AddNavTarget(TableLoader.Instance.Find<ResNPC>(id)?.name ?? "");
            autoGuideMove(id);
        }
        CloseSelf();
    }

    private static void autoGuideMove(int npc) => TaskSys.Instance.GotoTaskNpc(npc, -1, null);

    /// <summary>The hero walks there and fights.</summary>
    private static void autoGuideMonster(int monster)
    {
        const float StopDistance = 0.5f;
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos,
            new SceneNavRequest(RealTimeMonsterSys.GetOneMonsterPosByID(monster), Fight, StopDistance, SceneNavType.Manual));

        static void Fight(bool hasArrived)
        {
            if (hasArrived)
            {
                ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(true));
            }
        }
    }
}
