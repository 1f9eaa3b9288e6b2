/*
 * Brings the hero onto the waiting map and the battlefield, steers him in his camp, and reports
 * kills. Both ways in look up the map and a landing place, then hand over to GoWhenReady, which
 * checks the battle state again just before the move. While the hero stands in camp, the record's
 * safe-zone flag is set and an override is attached to his AI agent, which asks the nested class
 * where to walk and whom to attack. Deaths arrive through HandleActorDead and HandleOnDead, which
 * OnEnter_Battle subscribes.
 */
namespace Client;

// The battle on its map: the ways in, the camp, and who has killed whom.
public partial class JingZhouBattleMgr
{
    private const int RedCampNpc = 30301, BlueCampNpc = 30302, NoticeKind = 3;

    private readonly IOverrideableAIAgentBehaviour m_overrideAIBehaviour = new JingZhouAIAgentBehaviourOverride();

    private static long OwnId => CAccMgr.Instance.RID;

    /// <summary>
    /// 0 while there is no record, which the places below treat like the side other than 1.
    /// </summary>
    private int MySide => m_battleMgr?.GetBattleInfo().myTeamId ?? 0;

    public virtual void EnterPrepareScene(string ip, int port, int aid)
    {
        if (MapMgr.FindMap(m_waitMapID) is not { } map)
        {
            // A missing map or landing place is just logged: the hero stays where he is and the
            // battle state doesn't change.
            Log.Error("map is null");
        }
        else if (TableLoader.Instance.Find<Restran>(map.sceneTranID.FirstOrDefault()) is not { } place)
        {
            Log.Error("scene tran is null");
        }
        else
        {
            EnterMapInfo info = new(m_waitMapID, InHundredths(place)) { identifyID = aid, mapType = m_waitMpaType, ip = ip, port = port };
            GoWhenReady(info);
        }
    }

    public virtual void QuitPrepareScene() { }

    public virtual void EnterBattleScene(AreaAddr addr, int areaId)
    {
        Log.Info($"jingzhou enter battle scene with[ip:{addr.ip} port:{addr.port} area id:{areaId}]");
        if (MapMgr.FindMap(m_battleMapID) == null)
        {
            Log.Error("map is null");
        }
        else if (TableLoader.Instance.Find<Restran>(GetMyReviveTransmitID()) is not { } place)
        {
            Log.Error("scene tran is null");
        }
        else
        {
            var position = InHundredths(place);
            // Set separately, because InHundredths carries over the coordinates alone.
            position.dir = place.rotY;
            EnterMapInfo info = new(m_battleMapID, position) { identifyID = areaId, mapType = m_battleMapType, ip = addr.ip, port = addr.port };
            GoWhenReady(info);
        }
    }

    /// <summary>The call may come while the hero is between two maps.</summary>
    private void GoWhenReady(EnterMapInfo info) => MapMgr.Instance.GoWhenReady(() =>
    {
        // Asked inside the callback, since the player may have quit between the request and the
        // moment the map is ready. Being signed up is enough, so this also lets him onto the
        // waiting map.
        if (IsInBattle())
        {
            MapMgr.Instance.GoToMap(info, null, false);
        }
    });

    /// <summary>Where the own side enters and rises again; 0 without a map.</summary>
    public int GetMyReviveTransmitID()
    {
        if (MapMgr.FindMap(m_battleMapID) is not { } map)
        {
            Log.Error("map is null");
            return 0;
        }
        // Side 1 takes the map's first entry and the other side the second. A map with too few
        // entries gives 0, for which EnterBattleScene then has to find a row.
        var place = map.sceneTranID.ElementAtOrDefault(MySide == 1 ? 0 : 1);
        Log.Info("Jingzhou transmitID: " + place);
        return place;
    }

    public int GetWaitTransmitID()
    {
        if (MapMgr.FindMap(m_waitMapID) is { } map)
        {
            return map.sceneTranID.FirstOrDefault();
        }
        Log.Error("map is null");
        return 0;
    }

    /// <summary>The door of the own camp.</summary>
    public Vector3 GetDoorPos() => MySide == 1 ? new(176.53f, 179.1638f, 244.65f) : new(175.13f, 179.1638f, 97.35f);

    /// <summary>The hero stands in his camp: he attacks nothing, and walks to whoever leads him out.</summary>
    public void OnHeroBornInSafeZone()
    {
        // Without a hero actor nothing happens, and the flag isn't set either. The flag and the
        // override belong together, because the override reads the flag to choose its goal.
        if (ActorManager.Instance?.GetHeroActor() is { } hero)
        {
            m_battleMgr?.SetInSafeZone(true);
            Steer(hero, m_overrideAIBehaviour);
        }
    }

    public void OnHeroExitSafeZone()
    {
        if (ActorManager.Instance?.GetHeroActor() is { } hero)
        {
            m_battleMgr?.SetInSafeZone(false);
            // Null takes the override off and gives the agent back its own behaviour.
            Steer(hero, null);
        }
        if (m_battleMgr is { m_isHasAddBuff: true } record)
        {
            MapNetSys.Instance.SendMsgToPVPSrv(
                CS_CMD.CS_AREA_CMD_JINGZHOU_ADD_POINTS, new() { jingZhouAddPoints = new() { add_buff = true } }, needErrowWindow: false);
            /// <summary>
            /// Cleared after sending, so that leaving the camp again, or ending the battle by way
            /// of EndBattleState, doesn't claim the points twice.
            /// </summary>
            record.m_isHasAddBuff = false;
        }
    }

    public void HandleExitSafeZone()
    {
        // The event may arrive when no battle is known; the hero's AI is then left alone.
        if (GetCurrentState() == JZState.None)
        {
            Log.Error("jingzhou not in battle, exit safe zone event ignored");
            return;
        }
        m_battleMgr?.SetInSafeZone(false);
        OnHeroExitSafeZone();
    }

    /// <summary>Stops a hero who fights by himself; null when he does not. What it returns lets him go on.</summary>
    public Action? StopAIwhileTeleport()
    {
        // No hero, a dead hero, or an AI that is missing or switched off: there is nothing to
        // stop, and null tells the caller that nothing is to be resumed.
        if (ActorManager.Instance?.GetHeroActor() is not { } hero || hero.StateType == ActorStateType.Dead
            || hero.GetActorComponent<ActorAIComponent>() is not { EnableAI: true })
        {
            return null;
        }
        hero.SendActorComponentEvent(new ActorAIEvent(false));
        // The caller has to invoke this after the teleport, or the AI stays off. It holds on to
        // the hero found above and doesn't look him up again.
        return () => hero.SendActorComponentEvent(new ActorAIEvent(true));
    }

    public void HandleActorDead(SceneActor? killer, SceneActor victim)
    {
        // Deaths outside the running battle, without a killer, or without a record are dropped.
        if (GetCurrentState() != JZState.Started || killer == null || m_battleMgr is not { } record)
        {
            return;
        }
        var events = EventSys.Instance;
        var (killerLine, victimLine) = (record.GetPlayerInfo(killer.m_SerialID), record.GetPlayerInfo(victim.m_SerialID));
        // Sorted by whether killer and victim are players. A monster killing a monster matches no
        // case, nor does a player whom the record doesn't know.
        switch (killer is PlayerActor, victim is PlayerActor)
        {
            case (true, true) when killerLine != null && victimLine != null:
                events.AddEventNow(Event.JingZhouBattle_KillNotify, killerLine, victimLine);
                break;
            case (true, false) when killerLine != null:
                if (victim.attributeComponent.creatureData is not MonsterData fallen)
                {
                    Log.Info("actor2 monsterData is null:" + victim.m_SerialID);
                    break;
                }
                // The event goes out just for the own hero's kill, whereas the notice below is
                // raised for any recorded player who fells one of the listed monsters.
                if (killerLine.playerId == OwnId)
                {
                    events.AddEventNow(Event.JingZhouBattle_Kill_Monster, killerLine, fallen.m_ID);
                }
                if (GetNoticeTextForKillMonster(killerLine, fallen) is { } text)
                {
                    events.AddEventNow(Event.UI_Msg_NoticeText, text, NoticeKind);
                }
                break;
            case (false, true) when victimLine != null:
                if (killer.attributeComponent.creatureData is not MonsterData monster)
                {
                    Log.Info("actor1 monsterData is null:" + killer.m_SerialID);
                }
                else if (victimLine.playerId == OwnId)
                {
                    events.AddEventNow(Event.JingZhouBattle_KilledBy_Monster, monster.m_ID, victimLine);
                }
                break;
        }
    }

    /// <summary>The hero rises in his camp as soon as he has fallen.</summary>
    public void HandleOnDead(SceneActor owner)
    {
        if (owner is { m_IsHero: true })
        {
            // Reviving comes first, then the hero is marked as standing in camp and steered out of
            // it again.
            ReviveSys.Instance.ReviveInSafeZone();
            OnHeroBornInSafeZone();
        }
    }

    /// <summary>What all are told when a guard or a neutral monster falls; null for any other.</summary>
    public string? GetNoticeTextForKillMonster(PlayerScoreInfo player, MonsterData monster)
    {
        bool Is(params ReadOnlySpan<EnumConstants> constants)
        {
            foreach (var constant in constants)
            {
                // A constant that reads 0 is skipped, so an entry left at 0 can't match a monster.
                if (ConstantsData.GetIntValue(constant) is not 0 and var id && id == monster.m_ID)
                {
                    return true;
                }
            }
            return false;
        }

        // The groups are tried from top to bottom and the first match decides the text. 0 stands
        // for no match and becomes null below.
        var text = Is(EnumConstants.JingZhou_Team1NPC1Id, EnumConstants.JingZhou_Team1NPC2Id, EnumConstants.JingZhou_Team2NPC1Id,
            EnumConstants.JingZhou_Team2NPC2Id) ? 2610757
            : Is(EnumConstants.JingZhou_Monster1Id) ? 2610758
            : Is(EnumConstants.JingZhou_Monster2Id) ? 2610759
            : Is(EnumConstants.GJingZhou_Team1NPC1Id, EnumConstants.GJingZhou_Team1NPC2Id, EnumConstants.GJingZhou_Team2NPC1Id,
                EnumConstants.GJingZhou_Team2NPC2Id) ? 6113057
            : Is(EnumConstants.GJingZhou_Monster1Id) ? 6113058
            : 0;
        return text == 0 ? null : TextData.GetText(text, player.playerName, monster.m_name);
    }

    /// <summary>
    /// Copies the three coordinates as they stand in the row, without any conversion, and leaves
    /// out the facing.
    /// </summary>
    private static Possition InHundredths(Restran place) => new(new(place.posX, place.posY, place.posZ));

    private static void Steer(SceneActor hero, IOverrideableAIAgentBehaviour? behaviour)
    {
        // The agent's type has to agree with NeedVnPvPActor. An agent of the other kind passes the
        // first two cases by and is not steered.
        switch (hero.GetActorComponent<ActorAIComponent>()?.AiAgent)
        {
            case VNPVPPlayerAIAgent agent when WrapSys.NeedVnPvPActor():
                agent.SetOverrideBehaviour(behaviour);
                break;
            case PlayerFubenAIAgent agent when !WrapSys.NeedVnPvPActor():
                agent.SetOverrideBehaviour(behaviour);
                break;
            // Who was called elsewhere on his way into the battle has nothing to take off.
            case not null when behaviour == null && MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_Jingzhou:
                break;
            default:
                // Reached without an agent, and also with one of an unexpected kind, unless an
                // override is being taken off on another map.
                Log.Error("jingzhou OnExit_Battle: ai agent is null");
                break;
        }
    }

    /// <summary>Leads a hero who fights by himself out of his camp, and to the middle.</summary>
    public sealed class JingZhouAIAgentBehaviourOverride : IOverrideableAIAgentBehaviour
    {
        private static readonly Vector3 s_middle = new(177, 178, 172);

        /// <summary>
        /// Looked up at each question, so an override that is still attached stops having effect
        /// once the current manager is out of battle.
        /// </summary>
        private static BattleInfoMgr? Battle =>
            JingZhouBattleSys.Instance.m_curJZMgr is { } manager && manager.IsInBattle() ? manager.GetBattleInfoMgr() : null;

        public Vector3 GetDesPos_ForOverride_HandleMoveToPos(out bool shouldOverride)
        {
            var battle = Battle;
            // Without a battle the flag is false and the returned default position is not meant to
            // be used.
            shouldOverride = battle != null;
            return battle == null ? default
                : !battle.IsInSafeZone ? s_middle
                : GetNpcPosition(battle.GetMyCampId() == 1 ? RedCampNpc : BlueCampNpc);
        }

        public SceneActor? GetTarget_ForOverride(out bool shouldOverride)
        {
            // In camp the flag is true while the target is null: that answer, having no target,
            // replaces the agent's own choice. Outside the camp the agent chooses for itself.
            shouldOverride = Battle is { IsInSafeZone: true };
            return null;
        }

        /// <summary>
        /// The assignment is also the return value, so both are false and the agent's own check
        /// stands.
        /// </summary>
        public bool TargetExist_ForOverRide(out bool shouldOverride) => shouldOverride = false;

        public Vector3 GetNpcPosition(int npcid)
        {
            if (TableLoader.Instance.Find<ResNPC>(npcid) is not { } npc)
            {
                Log.Error("cannot get npc with id:" + npcid);
            }
            else if (npc.bornPos.FirstOrDefault() is not { } place)
            {
                Log.Error("empty npc pos");
            }
            else
            {
                return new(place.x, place.y, place.z);
            }
            return default;
        }
    }
}
