/*
 * Creates monsters from table rows through the current RTObjectMainMgr and follows them until they
 * are destroyed. Init ties this to server pushes and game events: server lists and story batches
 * both end in Create, kills of field monsters are reported to the server, and its finish push
 * makes the monster die here. For a story, a shared count tells how many monsters still stand, and
 * OnDestroyed announces the end of the batch when it reaches zero.
 */
namespace Client;

/// <summary>Monsters that rows put on maps: those of the fields, which the server keeps alive, and the batches of a story.</summary>
[RegisterSystem(typeof(RealTimeMonsterSys), isInitNeed: false)]
public sealed class RealTimeMonsterSys : TCoreSystem<RealTimeMonsterSys>, IInitializeable, IResetable
{
    /// <summary>
    /// Raised by CreateBatch, lowered by OnDestroyed and cleared when the story is left, so that
    /// monsters destroyed after that announce nothing.
    /// </summary>
    private int m_SinglePlotMonsterCount;
    private bool m_IsLastBatch;

    /// <summary>
    /// Reset puts a new manager here instead of emptying the old one, so a reference kept across a
    /// reset points to the old one.
    /// </summary>
    public RTObjectMainMgr CurWorkMgr { get; private set; } = new();

    public static ResRTMonster? GetResRTMonster(ResRTMonsterID key) => TableLoader.Instance.Find<ResRTMonster>(key);

    /// <summary>Where the first of a kind lives on this map; zero for nowhere.</summary>
    public static Vector3 GetOneMonsterPosByID(int monsterId) =>
        RowsOf(monsterId).Find(row => row.zoneType == MapMgr.Instance.CurrentMapID)?.bornPos0 is { } home ? new(home.x, home.y, home.z) : default;

    /// <summary>
    /// Takes the map of the first row of that kind; -1 means that no row has it.
    /// </summary>
    public static int GetMonsterSceneIdByID(int monsterId) => RTMonsterForMonsterID(monsterId, false)?.zoneType ?? -1;

    public static ResRTMonster? RTMonsterForMonsterID(int monsterId, bool isRandom) =>
        RowsOf(monsterId) is { Count: > 0 } rows ? rows[isRandom ? Dice.Shared.Next(rows.Count) : 0] : null;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.Battle_Kill_Actor, ReportKill);
        EventSys.Instance.AddHandler(Event.ActorDestroy, OnDestroyed);
        EventSys.Instance.AddHandler(Event.CreateSinglePlotMonster, CreateBatch);
        EventSys.Instance.AddHandler(Event.LeaveSinglePlot, () => m_SinglePlotMonsterCount = 0);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_ENTER_PUSH, OnList);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_RTMONSTER_REFRESH_PUSH, OnList);
        MapNetSys.Instance.RegPvpPush(CS_CMD.SC_AREA_CMD_RTMONSTER_FINISH_PUSH, OnFinish);
    }

    public void Reset() => CurWorkMgr = new();

    public SceneActor? GetRTCretureByID(int type, ResRTMonsterID key) => CurWorkMgr.GetRTCretureByID(type, new(key));

    public void CreateObjects(List<SceneObjectData> monsters)
    {
        foreach (var monster in monsters.TakeWhile(monster => monster is SceneRTMonsterData).Cast<SceneRTMonsterData>())
        {
            Create(monster.m_ResID, monster.m_svrSeq);
        }
    }

    private static List<ResRTMonster> RowsOf(int monsterId) => [.. TableLoader.Instance.All<ResRTMonster>().Where(row => row.monsterID == monsterId)];

    private static RTMonsterBaseData? DataOf(SceneActor actor) => actor.GetActorComponent<ActorRTMonsterComponent>()?.m_rtObjectData;

    private static void ReportKill(SceneActor actor)
    {
        // An actor without the monster component has no data and is passed over, and story
        // monsters are not reported.
        if (DataOf(actor) is { m_IsSinglePlot: false } data)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(
                CS_CMD.CS_AREA_CMD_RTMONSTER_FINISH,
                new() { areaRTmonsterFinishReq = new() { type = data.m_ID.type, id = data.m_ID.id, seq = data.m_svrSeq } },
                canAbandon: true,
                needErrowWindow: false);
        }
    }

    private bool Create(ResRTMonsterID key, long seq)
    {
        // A row for another map is refused, except for story monsters, which may be created on
        // whatever map is current.
        if (GetResRTMonster(key) is not { } row || (row.zoneType != MapMgr.Instance.CurrentMapID && row.isSinglePlot != 1))
        {
            return false;
        }
        // The sequence number is kept because ReportKill sends it back with the kill.
        RTMonsterData data = new() { m_IsSinglePlot = row.isSinglePlot == 1, m_svrSeq = seq };
        data.Init(key);
        return CurWorkMgr.CreatureObject(data) != null;
    }

    /// <summary>Only those count that come to stand there, or the batch would never end.</summary>
    private void CreateBatch(List<ResRTMonsterID> keys, bool isLast)
    {
        m_IsLastBatch = isLast;
        // Added to the count, not set, so survivors of an earlier batch still count. With three
        // keys of which one has no row, it grows by 2.
        m_SinglePlotMonsterCount += keys.Count(key => GetResRTMonster(key) is { } row && Create(key, SceneSys.Instance.GetSerailID(row.monsterID)));
    }

    private void OnDestroyed(SceneActor actor)
    {
        if (DataOf(actor) is not { } data)
        {
            return;
        }
        // Only the actor that the manager holds under this ID is removed. If another has taken its
        // place, that one stays.
        if (CurWorkMgr.GetRTCretureByID(data.m_ID.type, data.m_ID) == actor)
        {
            CurWorkMgr.DestroyObject(data.m_ID);
        }
        // The event is raised only on the step from 1 to 0. The check for more than zero keeps the
        // count from going negative after the story was left.
        if (data.m_IsSinglePlot && m_SinglePlotMonsterCount > 0 && --m_SinglePlotMonsterCount == 0)
        {
            EventSys.Instance.AddEventNow(Event.SinglePlotBatchMonsterDead, m_IsLastBatch);
        }
    }

    private void OnList(SCPackage package)
    {
        // A package without a list counts as an empty one.
        foreach (var monster in package.body?.RTmonsterList?.info ?? [])
        {
            Create(new() { type = monster.type, id = monster.id }, monster.seq);
        }
    }

    private void OnFinish(SCPackage package)
    {
        if (package.body?.areaRTmonsterFinishPush is { } kill)
        {
            // The lookup is inside the callback, so the monster is searched for when that runs,
            // and one that is gone by then is skipped.
            SyncSys.Instance.WhenArrived(() => GetRTCretureByID(kill.type, new() { type = kill.type, id = kill.id })
                ?.Die(ActorManager.Instance.GetActorByID(kill.killer_seq) as SceneActor));
        }
    }
}
