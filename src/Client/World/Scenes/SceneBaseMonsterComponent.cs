using tools.MapData;

namespace Client;

/// <summary>
/// Runs a level: groups the items of the map file by the state in which they take part, points the hero's arrow at the next goal, and
/// quits the level.
/// </summary>
public abstract class SceneBaseMonsterComponent : ISceneComponent
{
    private const int GateOfItsOwn = 3405;
    private const float BehindDoor = 2.5f;

    protected readonly Dictionary<CBaseGameType.state, List<ReqMapItem>> m_mapitems = [];
    protected readonly List<CBaseGameType.state> m_stateList = [];
    protected ReqMap? m_reqmap;
    protected float m_loadProgress;

    public virtual bool isUpdate => true;

    /// <summary>1 when the level is ready.</summary>
    public float loadingProgress => m_loadProgress;

    public virtual void Init() { }

    public virtual void PreEnter()
    {
        m_reqmap = LoadingState.m_reqmap;
        Forget();
        foreach (var item in m_reqmap?.m_mapItemList ?? [])
        {
            if (item.m_pass < 0 || item.m_batch < 0)
            {
                continue;
            }
            var state = item.GetState();
            if (!m_mapitems.TryGetValue(state, out var items))
            {
                m_mapitems.Add(state, items = []);
                m_stateList.Add(state);
            }
            items.Add(item);
        }
        m_stateList.Sort();
    }

    public virtual void QuickEnter() { }

    public virtual void Enter() { }

    public virtual void Update() { }

    /// <summary>How far the level is; null where there is none.</summary>
    public virtual CBaseGameType.state? getCurrentState() => null;

    public virtual void NextState() { }

    public virtual void NextPass() { }

    /// <summary>What the arrow points at: a monster of the current state, else its last way out.</summary>
    public virtual ReqMapItem? ArrowTarget()
    {
        ReqMapItem? exit = null;
        foreach (var item in getCurrentState() is { } state ? MapItemsAtState(state) : [])
        {
            switch ((PointType)item.m_pointType)
            {
                case PointType.PT_Monster:
                    return item;
                case PointType.PT_Door or PointType.PT_NPCPassDoor or PointType.SceneTriggerCollider or PointType.CollectionPoint:
                    exit = item;
                    break;
                default:
                    break;
            }
        }
        return exit;
    }

    public virtual void Leave() => Forget();

    /// <summary>Points the hero's arrow at <see cref="ArrowTarget"/>.</summary>
    public void FindArrow()
    {
        if (ArrowTarget() is not { } target)
        {
            return;
        }
        var place = target.m_position.GetVector3();
        var type = (PointType)target.m_pointType;
        if (type == PointType.PT_Door)
        {
            // Who follows the arrow by himself must get to where the door notices him.
            place -= Vector3.Transform(Vector3.UnitZ, Geometry.Rotation(0, target.m_rotation.GetVector3().Y, 0)) * BehindDoor;
        }
        ArrowEvent arrow = target.m_id == GateOfItsOwn ? new(false, PointType.SceneTriggerCollider, place)
            : type == PointType.PT_Monster ? new(false, type, default)
            : new(false, type, place);
        ActorManager.Instance.GetHeroActor()?.SendActorComponentEvent(arrow);
    }

    /// <summary>The items of a state in the order of the map file.</summary>
    public List<ReqMapItem> MapItemsAtState(CBaseGameType.state state) => m_mapitems.GetValueOrDefault(state) ?? [];

    /// <summary>Leaves a level, also before its end.</summary>
    public void GiveupAndQuitFuben()
    {
        var next = CFightInfoSys.Instance.NextChallenge;
        NoInputAutoSys.Instance.GoOnInTown(false);
        EventSys.Instance.AddEventNow(Event.SceneTrigger_RecoverHero);
        sendExitNetMsg();
        GameState.SetLevelStateType(GameState.GetLastLevelStateType(), true);
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            MapMgr.Instance.ExitCurMap(next);
        }
        EventSys.Instance.AddEventNow(Event.GamePause, false);
        CFightInfoSys.Instance.resetFightType();
        EventSys.Instance.AddEventNow(Event.LevelFail, LevelFailReason.ELTE_ExitLv);
        Clock.TimeScale = 1;
    }

    /// <summary>Tells the server that the player leaves.</summary>
    public void sendExitNetMsg()
    {
        var type = MapMgr.Instance.CurrentMapType;
        var command = type switch
        {
            enPworldMapType.enPworldMapType_WeaponKingWaiting => CS_CMD.CS_LOGIC_CMD_KING_OF_ARMS_QUIT_WAIT,
            enPworldMapType.enPworldMapType_HorseRace => CS_CMD.CS_LOGIC_CMD_HORSE_RACE_QUIT,
            enPworldMapType.enPworldMapType_OnlienFuben when OnlineFuBenSys.Instance.isRandBattle => CS_CMD.CS_LOGIC_CMD_RANDOM_BATTLE_QUIT,
            enPworldMapType.enPworldMapType_OnlienFuben => CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT_PWORLD,
            enPworldMapType.enPworldMapType_AcrossBoss => CS_CMD.CS_LOGIC_CMD_ACROSS_BOSS_QUIT,
            _ => CS_CMD.CS_LOGIC_CMD_PWORLD_QUIT,
        };
        CSPackageBody body = new();
        if (command == CS_CMD.CS_LOGIC_CMD_PWORLD_QUIT)
        {
            body.pworldQuitReq = new() { type = (int)type };
        }
        CNetSys.Instance.SendNetMsg(command, body, null);
    }

    private void Forget()
    {
        m_mapitems.Clear();
        m_stateList.Clear();
    }
}
