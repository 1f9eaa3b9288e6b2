namespace Client;

public sealed partial class OnlineMonsterSys
{
    private const int GoText = 72022, ComingTitle = 2602022, ComingText = 2602023, BornText = 2602012;

    /// <summary>One for each notice of a wild boss, in their order.</summary>
    private readonly List<(int Map, Vector3 Place, string Name)> _announced = [];

    public void OnWildBossPrePush(SCPackage msg)
    {
        if (msg.body?.wildBossPreRefresh is { } push && TableLoader.Instance.Find<ResWildBossPlace>(push.place_id) is { } place
            && MapMgr.FindMap(place.zoneType) is { } map && TableLoader.Instance.Find<ResMonster>(push.boss_id) is { } boss)
        {
            Announce(ComingTitle, TextData.GetText(ComingText, boss.name, push.time.ToString(), map.mapName), map.ID,
                new Vector3(place.pos.x, place.pos.y, place.pos.z) / 100, boss.name);
        }
    }

    private void ListenForWildBosses()
    {
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WILD_BOSS_PRE_REFRESH, OnWildBossPrePush);
        CNetSys.Instance.RegisterMsgHandler(CS_CMD.SC_LOGIC_CMD_WILD_BOSS_NOTICE_PUSH, OnWildBossPush);
        EventSys.Instance.AddHandler(Event.ActorFallDown, (_, dead) =>
        {
            if (dead.attributeComponent is { m_createMonsterData.m_WildBossType: > 0, creatureData.m_name: var boss })
            {
                Withdraw(boss);
            }
        });
        NoticeSys.Instance.RegisterCBByType(NoticeType.WildBossBorn, GoToBoss, _announced.RemoveAt, _announced.Clear, true, TextData.GetText(GoText));
    }

    private void OnWildBossPush(SCPackage msg)
    {
        if (msg.body?.wildBossNotice is { pos: { } place } push)
        {
            Announce(push.text_id, TextData.GetText(BornText, push.boss_name, push.map_name), push.scene_id, place.ToMetres(), push.boss_name);
            EventSys.Instance.AddEventNow(Event.WildBoss_Born);
        }
    }

    private void Announce(int title, string text, int map, Vector3 place, string boss)
    {
        Withdraw(boss);
        _announced.Add((map, place, boss));
        NoticeSys.Instance.AddNoticeItemByType(NoticeType.WildBossBorn, TextData.GetText(title), TimerSys.Instance.GetCurrentDate().ToString("HH:mm"), text);
    }

    /// <summary>Nobody needs an old notice of a boss who has fallen before his eyes, or who is announced anew.</summary>
    private void Withdraw(string boss)
    {
        while (_announced.FindIndex(notice => notice.Name == boss) is >= 0 and var index)
        {
            _announced.RemoveAt(index);
            NoticeSys.Instance.RemoveNoticeItemByType(NoticeType.WildBossBorn, index);
        }
    }

    private void GoToBoss(int index)
    {
        var (map, place, name) = _announced[index];
        _announced.RemoveAt(index);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.notice_ui_window, false);
        BaseUI.AddNavTarget(name);
        MapMgr.Instance.GoToMapBySafeTran(map, place, isThere =>
        {
            if (isThere)
            {
                TalkToBoss(place);
            }
        }, 0.5f, SceneNavType.Manual, true);
    }

    /// <summary>One who belongs to nobody yet wants to be challenged in a talk.</summary>
    private void TalkToBoss(Vector3 place)
    {
        const float Near = 20;
        if (SceneSys.Instance.GetAllActors().Where(CheckIsFengYaoBoss).MinBy(boss => Vector3.Distance(boss.viewComponent.position, place)) is
            { pointType: PointType.PT_Table_NPC, attributeComponent.m_createMonsterData.m_sceneData: { } townsman } boss
                && Vector3.Distance(boss.viewComponent.position, place) < Near)
        {
            TaskNPCSys.Instance.HandleNPCNavSuccess(townsman.Id, 0);
        }
    }
}
