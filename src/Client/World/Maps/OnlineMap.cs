/*
 * Turns a server's description of a shared map into actors, in two steps joined by m_sceneDatas.
 * PrepareEnterMap stores the description through SaveSceneData, and HandleCreatSceneEnd has
 * BaseCreateActors empty the store into the scene once that exists. CreateActorsImmedately does
 * both at once when the scene is already there, after removing server monsters that are no longer
 * described. Subclasses that override these steps call the base first and then adjust what it has
 * set.
 */
namespace Client;

/// <summary>
/// A kind of map that players share on an area server. The answer to the entry describes who is there; it is kept until the scene is
/// loaded and then becomes actors.
/// </summary>
public abstract class OnlineMap : MapBase
{
    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        base.PrepareEnterMap(msg, dataBase);
        ActorManager.Instance.m_EnableStreamLoading = true;
        SaveSceneData(msg);
    }

    public override void HandleCreatSceneEnd()
    {
        base.HandleCreatSceneEnd();
        CFightInfoSys.Instance.resetFightType();
        BaseCreateActors();
        PVPSys.Instance.SetPvPModeFromTable();
        // A subclass may set another level state after this call, as OnlineFubenMap does; the last
        // one set holds.
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_InsceneAnim, true);
        InitLocalBuff();
        LuaRootSys.Instance.GetLuaSystem("BattleSys")?.CallLuaFunc("CheckNeedMatchNextBattle");
        if (MapMgr.Instance.CheckIsPublicMap())
        {
            LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.CallLuaFunc("RestartPVPMatch");
        }
    }

    public override void LeaveMapByType(enPworldMapType oldMapType)
    {
        // The camera's values are handed to MapMgr only when the hero comes out of the main city;
        // other departures leave the stored ones as they are.
        if (oldMapType == enPworldMapType.enPworldMapType_MainCity)
        {
            var maps = MapMgr.Instance;
            (maps.m_DefaltCamAngles, maps.m_DefaltCamDistance, maps.m_DefaltVisualType) =
                (FollowCamera.m_OriginEulerAngles, FollowCamera.m_OriginDistanceToTarget, FollowCamera.m_VisualType);
        }
    }

    public override void SafeReviveInCurrentMap()
    {
        // An ID of 0 means there is nowhere to go, and the hero stays as he is.
        if (GetSafeReviveTransmitId() is > 0 and var place)
        {
            MapMgr.Instance.GoToMap(place, static () =>
            {
                // The hero is looked up when the callback runs and not before the journey, so no
                // actor from the old scene is held on to.
                if (ActorManager.Instance.GetHeroActor() is { } hero)
                {
                    ReviveSys.Instance.SetReviveState(hero, false);
                }
            });
        }
    }

    /// <summary>The player is in again after a lost connection.</summary>
    public virtual void OnReEnterMapSuccessed(SCPackage msg) { }

    /// <summary>Where the hero rises in safety; 0 for nowhere.</summary>
    public virtual int GetSafeReviveTransmitId() => MapMgr.FindMap(MapMgr.Instance.CurrentMapID)?.sceneTranID.FirstOrDefault() ?? 0;

    /// <summary>Keeps what the answer to an entry describes.</summary>
    public void SaveSceneData(SCPackage? msg)
    {
        // A message without a body leaves the store untouched. One with a body replaces it
        // entirely, even if its lists are empty.
        if (msg?.body is not { } body)
        {
            return;
        }
        ForgetSceneData();
        foreach (var unit in body.battleEnter?.units ?? [])
        {
            // The player's own unit is reported to CombatSys and still stored like the others, so
            // the hero is among the players handed to CreatePlayerList.
            if (unit.rid == CAccMgr.Instance.RID)
            {
                CombatSys.Instance.TellEntry(unit);
            }
            SaveSceneData(new ScenePlayerData(unit));
            // A pet has no entry of its own in the answer; it comes with its owner's unit and is
            // stored as a separate object.
            if (unit.petInfo != null)
            {
                SaveSceneData(new ScenePetData(unit));
            }
        }
        foreach (var monster in body.RTmonsterList?.info ?? [])
        {
            SaveSceneData(new SceneRTMonsterData(new() { type = monster.type, id = monster.id }, monster.seq));
        }
        foreach (var item in body.itemList?.items ?? [])
        {
            SaveSceneData(new SceneCollectionData(item));
        }
        foreach (var monster in body.AImonsterList?.info ?? [])
        {
            SaveSceneData(new SceneOnlineFubenMonsterData(monster));
        }
    }

    /// <summary>Brings everyone into the scene who was kept.</summary>
    public void BaseCreateActors()
    {
        // The values are copied into a new list, so clearing the store below does not empty what
        // the creators are about to receive.
        List<SceneObjectData> Take(SceneObjectType type) => [.. m_sceneDatas[type].Values];
        var players = Take(SceneObjectType.Player);
        var monsters = Take(SceneObjectType.RTMonster);
        var creatures = Take(SceneObjectType.OnlineFubenMonster);
        var items = Take(SceneObjectType.Collection);
        var pets = Take(SceneObjectType.Pet);
        // Clearing before creation means that a second call without a new answer creates nobody
        // twice, and that anything stored during creation is not wiped.
        ForgetSceneData();
        GameActorManager.ThisInstance.CreatePlayerList(players);
        RealTimeMonsterSys.Instance.CreateObjects(monsters);
        creatures.ForEach(OnlineMonsterSys.Instance.CreateOnlineMonster);
        OnlineMonsterSys.Instance.CreateCollectionList(items);
        OnlinePetSys.Instance.CreateOnlinePet(pets);
        OfferNextMatch();
        TimerSys.Instance.AddFrameEvtByLeftFrame(PVPSys.Instance.RefreshPVPCamp, 1);
    }

    /// <summary>Fills the scene that is there, described anew. One that still loads gets its people when it is there.</summary>
    public void CreateActorsImmedately(SCPackage msg)
    {
        SaveSceneData(msg);
        // If the scene still loads, the data just saved waits for HandleCreatSceneEnd.
        if (MapMgr.Instance.m_ChangeMapEnd)
        {
            // Must run between saving and creating: it compares actors with the store, which
            // BaseCreateActors empties. Run afterwards, it would find nobody described and destroy
            // every server monster.
            DestroyWhoHasGone();
            BaseCreateActors();
            if (msg.body?.battleEnter?.units.Find(unit => unit.rid == CAccMgr.Instance.RID)?.areaInfo is { } hero)
            {
                // The server's health value decides, not what the client believed before: above 0
                // the hero stands up, at 0 the revival is offered again.
                if (hero.m_currentHP > 0)
                {
                    ReviveSys.Instance.StandUp();
                }
                else
                {
                    ReviveSys.Instance.OfferAnew();
                }
            }
        }
    }

    /// <summary>Back from a contest between servers; a team is asked through its leader.</summary>
    private static void OfferNextMatch()
    {
        const int AloneText = 1600678, TeamText = 1600679;
        if (MapMgr.Instance.m_LastMapType != enPworldMapType.enPworldMapType_PVP || !PVPMap.Instance.needShowPVPTips
            || LuaRootSys.Instance.GetLuaSystem("ZhengBaSys") is not { } contest)
        {
            return;
        }
        var isTeam = contest.GetLuaData("Had3v3Or1v1") is true;
        // Members who do not lead are not asked, and the flag stays set for them because only an
        // answer clears it.
        if (isTeam && TeamSys.Instance is { m_IsTeamState: true, IsLeader: false })
        {
            return;
        }
        // Both answers end here, so accepting or declining keeps the question from coming back on
        // the next scene.
        static void Answered() => PVPMap.Instance.needShowPVPTips = false;
        HandleErrorWindow.Ask(
            TextData.GetText(isTeam ? TeamText : AloneText),
            () =>
            {
                contest.CallLuaFunc(isTeam ? "Start3v3Matching" : "Start1v1Matching");
                Answered();
            },
            Answered);
    }

    /// <summary>Who has fallen or left while the line was down is not described any more.</summary>
    private void DestroyWhoHasGone()
    {
        var actors = ActorManager.Instance;
        // Works on a copy, because destroying actors can change the list being walked.
        foreach (var actor in actors.GetActorByType(GameActorManager.NPCType)?.ToArray() ?? [])
        {
            // Only monsters run by the server are candidates. With serial IDs 5 and 9 in the
            // store, monster 7 goes and 5 and 9 stay; one match under any object type is enough.
            if (actor is NPCActor { attributeComponent.m_createMonsterData.IsServers: true }
                && m_sceneDatas.Values.All(kept => !kept.ContainsKey(actor.m_SerialID)))
            {
                actors.Destroy(actor.m_SerialID, true);
            }
        }
    }

    private void ForgetSceneData()
    {
        foreach (var kept in m_sceneDatas.Values)
        {
            kept.Clear();
        }
    }
}
