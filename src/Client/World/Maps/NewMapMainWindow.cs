using System.Globalization;
using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>The map of the land around the hero, and a list of who is there. A touch on a line sends the hero on his way.</summary>
public sealed class NewMapMainWindow : WindowRoot
{
    private const string m_StrTabItem = "TabItem";
    private const int People = 1, Monsters = 2, Team = 3;

    /// <summary>Frames between two looks at where the hero is.</summary>
    private const int playerUIUpdateRate = 9;

    private readonly List<SceneTableData> mListResNpc = [];
    private readonly List<ResRTMonster> mListRTMonster = [];
    private TarvoLimitScrollView? m_ScrollView;
    private MapMarks? _townspeople, _players, _bosses;
    private Node? mSelfPoint;
    private float playerRefreshTimer, bossRefreshTimer;
    private int m_curShowTab;
    private int _frames;
    private bool bInit;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        if (!open)
        {
            return;
        }
        if (!bInit)
        {
            bInit = true;
            ShowLand();
        }
        SetActive("tab1", mListRTMonster.Count > 0);
        initSelfPos();
        OnTabClick(People, true);
    }

    public override void HandleWidgetClick(Node obj)
    {
        if (!CheckBtnCanClick(obj))
        {
            return;
        }
        base.HandleWidgetClick(obj);
        if (obj.Name == "btn_switch")
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.map_world_ui_window, true);
        }
        else if (obj.Name.StartsWith("tab", StringComparison.Ordinal))
        {
            OnTabClick(int.Parse(obj.Name.AsSpan(3), CultureInfo.InvariantCulture) + 1, false);
        }
        else if (obj.Name.StartsWith(m_StrTabItem, StringComparison.Ordinal))
        {
            OnScrollItemClick(int.Parse(obj.Name.AsSpan(m_StrTabItem.Length), CultureInfo.InvariantCulture));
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
            mark.SetActive(false);
        }
        if (GetTrans("scroll_view_root") is { } root && GetTrans("taskItem") is { } line)
        {
            m_ScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_ScrollView.Init(root, line, ShowLine, null, null, default, default, LimitScrollViewDirection.SVD_Vertical);
            SetActive(line, false);
        }
        SetActive("btn_switch", TarvoWindowMgr.Instance?.HasWindow(TarvoWindowEnum.map_world_ui_window) == true);
        EventSys.Instance.AddHandler(EEventType.EndCreateScene, HandleResetMapItem);
    }

    protected override void OnFrame()
    {
        const int PlayerMilliseconds = 1000001, BossMilliseconds = 1000002;
        base.OnFrame();
        if (_frames++ % playerUIUpdateRate == 0)
        {
            initSelfPos();
        }
        if (IsDue(ref playerRefreshTimer, PlayerMilliseconds))
        {
            _players?.Refresh(ActorManager.Instance.GetActorByType(ActorManager.PlayerType) ?? [], MapMarks.GetPlayerMapIco);
        }
        if (IsDue(ref bossRefreshTimer, BossMilliseconds))
        {
            _bosses?.Refresh(ActorManager.Instance.GetActorByType(ActorManager.NPCType) ?? [], actor => MapMarks.GetBossMark(actor)?.icon);
        }

        static bool IsDue(ref float timer, int constant)
        {
            timer += Clock.Delta;
            var isDue = timer >= ConstantsData.GetValue(constant) / 1000;
            timer = isDue ? 0 : timer;
            return isDue;
        }
    }

    /// <summary>Another land, other people.</summary>
    private void HandleResetMapItem(EEventType id, object? map, object? unused) => bInit = false;

    private void ShowLand()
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
        mListResNpc.Clear();
        mListRTMonster.Clear();
        _townspeople?.Clear();
        foreach (var npc in TableLoader.Instance.All<ResNPC>())
        {
            if (npc.sceneID == map && npc.showInMap == 1 && TaskNPCSys.Instance.CanNpcShow(npc) && !TaskNPCSys.Instance.m_closedNpcList.Contains(npc.ID))
            {
                AddTownsman(npc);
            }
        }
        foreach (var monster in TableLoader.Instance.All<ResRTMonster>())
        {
            if (monster.zoneType == map && monster.ID.id != 0 && monster.showInMap == 1)
            {
                mListRTMonster.Add(monster);
            }
        }
    }

    private void AddTownsman(ResNPC npc)
    {
        SceneTableData described = new(npc);
        mListResNpc.Add(described);
        var mark = _townspeople?.Add($"{npc.name}_{npc.ID}", described.position, TableLoader.Instance.Find<ResMiniMap>(npc.mapshowtype)?.icon ?? "map_blue");
        if (npc.maptext.Length > 0 && CAccMgr.Instance.Level >= npc.maptextlevel)
        {
            SetActive(GetTrans(mark, "ico"), false);
            SetLabel(GetTrans(mark, "name"), npc.maptext);
        }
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

    private void OnTabClick(int tabIndex, bool isForced)
    {
        const int YouTravelAlone = 2200009;
        if (tabIndex == m_curShowTab && !isForced)
        {
            return;
        }
        if (tabIndex == Team)
        {
            // Without a team there is nobody to list.
            ShowTips(YouTravelAlone);
            return;
        }
        m_curShowTab = tabIndex;
        for (var tab = People; tab <= Team; tab++)
        {
            SetActive(GetTrans(GetTrans("tab" + (tab - 1)), "selected"), tab == tabIndex);
        }
        m_ScrollView?.InitItemCount(tabIndex == Monsters ? mListRTMonster.Count : mListResNpc.Count, true);
    }

    private void ShowLine(Node line, int index)
    {
        var (id, name, sign, what) = m_curShowTab == Monsters
            ? (mListRTMonster[index].monsterID, mListRTMonster[index].monsterName, "ico_attack", "")
            : DescribeTownsman(mListResNpc[index].m_sceneNPC!);
        line.Name = m_StrTabItem + id;
        SetLabel(GetTrans(line, "label"), name);
        SetLabel(GetTrans(line, "title"), what);
        SetSprite(GetTrans(line, "icon"), sign);
    }

    private static (int Id, string Name, string Sign, string What) DescribeTownsman(ResNPC npc) =>
        (npc.ID, npc.name, TableLoader.Instance.Find<ResMiniMap>(npc.mapshowtype)?.icon ?? "map_blue", npc.titleInMap.Length > 0 ? npc.titleInMap : npc.title);

    private void OnScrollItemClick(int id)
    {
        if (m_curShowTab == Monsters)
        {
            autoGuideMonster(mListRTMonster.Last(monster => monster.monsterID == id));
        }
        else
        {
            AddNavTarget(TableLoader.Instance.Find<ResNPC>(id)?.name ?? "");
            TaskSys.Instance.GotoTaskNpc(id, -1, null);
        }
        CloseSelf();
    }

    private static void autoGuideMonster(ResRTMonster monster)
    {
        const float StopDistance = 0.5f;
        AddNavTarget(monster.monsterName);
        Vector3 place = new(monster.bornPos0.x, monster.bornPos0.y, monster.bornPos0.z);
        EventSys.Instance.AddEventNow(EEventType.DORNIK2_PlayerGotoPos, new SceneNavRequest(place, null, StopDistance, SceneNavType.Manual));
    }
}
