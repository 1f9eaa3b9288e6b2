/*
 * Turns the server's pushes about pets on shared maps into actors, moves, skills and changed data,
 * and shows the speech bubbles of the hero's pet. Init registers the push handlers, which find
 * their actor by the sequence number in the push. OnPetChange removes the pet that leaves and
 * leads to CreateOnlinePet, which builds the new actor and, for the hero's own pet, stores it in
 * PetSys. IsOwn and the bubble code read it back from there, so PetSys holds the shared state.
 * Update only runs the clock for idle lines.
 */
namespace Client;

/// <summary>Pets on maps that players share, where the server says which is out; and what the hero's pet says, anywhere.</summary>
[RegisterSystem(typeof(OnlinePetSys), isInitNeed: false)]
public sealed class OnlinePetSys : TCoreSystem<OnlinePetSys>, IInitializeable, IResetable, IUpdateable
{
    public const int IdleLine = 1, LevelUpLine = 2;

    private const int MinBubbleConstant = 911716, MaxBubbleConstant = 911717, BubbleSeconds = 3;

    /// <summary>
    /// Init replaces the two limits from the constants. NextBubbleTime stays at 5 until the first
    /// idle line is due, so the first wait does not depend on the table.
    /// </summary>
    private int MinBubbleTime = 5, MaxBubbleTime = 10, NextBubbleTime = 5;
    private float nowTickTime;

    public void Init()
    {
        (MinBubbleTime, MaxBubbleTime) = (ConstantsData.GetIntValue(MinBubbleConstant), ConstantsData.GetIntValue(MaxBubbleConstant));
        var net = MapNetSys.Instance;
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_PET_MOVE_PUSH, OnPetMove);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_PET_ATTACK_PUSH, OnPetSkill);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_PET_BATTLE_CHANGE_PUSH, OnPetChange);
        net.RegPvpPush(CS_CMD.SC_AREA_CMD_PET_BATTLE_INFO_CHANGE_PUSH, OnPetInfoChange);
    }

    public void Reset() { }

    public void Update()
    {
        if (PetSys.Instance is { m_petData: not null, m_PetActor: not null })
        {
            RandomIdleBubble();
        }
    }

    public void CreateOnlinePet(List<SceneObjectData> descriptors) => descriptors.ForEach(descriptor => CreateOnlinePet(descriptor));

    public NPCActor? CreateOnlinePet(SceneObjectData descriptor)
    {
        // The pattern also demands a pet with a table row, because the prefab id is taken from
        // that row.
        if (descriptor is not ScenePetData { m_petData: { m_petCfg: { } row } record } spawn)
        {
            return null;
        }
        // Whoever is announced again, as after a lost connection, does not get a second one.
        if (Find(spawn.m_ID) != null)
        {
            ActorManager.Instance.Destroy(spawn.m_ID, true);
        }
        // The owner may not be in the scene, in which case it is null and the steps below do
        // without it.
        var (actors, owner) = (GameActorManager.ThisInstance, Find(record.m_carriaerRid));
        MonsterData data = new(record) { m_name = spawn.m_petName };
        CreateMonsterParam param = new()
        {
            m_AsyncLoading = true,
            m_monsterData = data,
            m_Position = TarvoTools.GetRayCastGroundPosition(spawn.m_pos),
            m_PrefabID = (uint)row.monsterid,
            m_pointType = PointType.PT_Pet,
            m_SerialID = spawn.m_ID,
            m_Scale = new(data.m_modelScale),
            m_petData = record,
            m_isSupportNetWork = true,
            IsServers = !spawn.m_isMyPet,
            m_IsAuthorizedActor = spawn.m_isMyPet,
            m_AddBuffList = spawn.m_AddBuffList,
            m_EffectBuffList = spawn.m_EffectBuffList,
            m_campType = CampType.GreenCamp,
        };
        // The hero's pet is attached to the hero and keeps GreenCamp. Another's pet takes the camp
        // of its owner, who in turn notes the pet's seq; if the owner is not there, GreenCamp
        // stays.
        if (spawn.m_isMyPet)
        {
            param.m_parent = ActorManager.Instance.GetHeroActor();
        }
        else if (owner != null)
        {
            (param.m_campType, owner.attributeComponent.m_carryPetSeq) = (owner.attributeComponent.camp, record.seq);
        }
        // On failure PetSys is left as it was, since it is written only further down.
        if (actors.CreateMonster(param) is not { } pet)
        {
            return null;
        }
        // The pet follows its owner. For a PlayerActor either flag is enough; for another kind of
        // owner CheckPlayerNeedSheild decides, but not for the hero's own pet. Without an owner
        // the result is false.
        pet.IsShield = owner is PlayerActor player ? player.NameObjectStatus || player.IsShield
            : !spawn.m_isMyPet && owner != null && actors.CheckPlayerNeedSheild(owner);
        if (spawn.m_isMyPet)
        {
            // The actor goes in before the data, because setting m_petData can raise CurPetChange
            // and its handlers should find the new actor.
            PetSys.Instance.m_PetActor = pet;
            PetSys.Instance.m_petData = record;
        }
        // This flag comes from comparing the owner's rid with the account's, while the checks
        // above use the flag of the descriptor.
        if (record.m_isMyPet)
        {
            pet.SendActorComponentEvent(new ActorAddPetBuffEvent(record, true));
        }
        return pet;
    }

    /// <summary>
    /// Says one random line from the table row for this pet and type. It stays silent in the two
    /// horse race maps, when no pet is out, and when the row is missing or has no lines.
    /// </summary>
    public void ShowPetBubbleByType(int type)
    {
        if (MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace)
            && PetSys.Instance.m_petData?.m_petInfo.petID is { } pet
            && TableLoader.Instance.Find<ResPetBubble>(new PetBubbleID { pet = pet.id, type = type })?.bubble is { Count: > 0 } lines)
        {
            ShowBubble(lines[Dice.Shared.Range(0, lines.Count)]);
        }
    }

    /// <summary>
    /// Gives null both for an unknown id and for an actor that is no SceneActor, so callers test
    /// the result or use "?.".
    /// </summary>
    private static SceneActor? Find(long id) => ActorManager.Instance.GetActorByID(id) as SceneActor;

    /// <summary>This client drives it, and needs no news of it.</summary>
    private static bool IsOwn(long seq) => PetSys.Instance.m_PetActor?.attributeComponent.m_PetData?.seq == seq;

    private static void ShowBubble(string line)
    {
        if (PetSys.Instance.m_PetActor is { } pet)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_AddOrUpdateBubbleMsg, pet, line);
            TimerSys.Instance.AddTimerEventByLeftTime(RemoveBubble, BubbleSeconds);
        }
    }

    /// <summary>
    /// The actor is read when the timer fires, not when the line was shown.
    /// </summary>
    private static void RemoveBubble() => EventSys.Instance.AddEventNow(Event.UI_Msg_RemoveBubbleMsg, PetSys.Instance.m_PetActor, false);

    private static void OnPetMove(SCPackage msg)
    {
        if (msg.body?.areaPetMove is not { } push || IsOwn(push.seq))
        {
            return;
        }
        SCAImonsterMove move = new() { seq = push.seq, posNow = push.cur_pos, path = { push.target_pos }, speed = push.speed };
        // Until the map change has ended, the move is stored in the scene data for that id instead
        // of being sent to an actor. A later push overwrites it, so just the newest move is kept.
        if (MapMgr.Instance.m_ChangeMapEnd)
        {
            Find(push.seq)?.m_ActorCommandComponent?.SendCommand(new ReplicateMonsterMoveEvent(move));
        }
        else
        {
            (MapMgr.Instance.GetSceneDataByID(push.seq) as SceneOnlineFubenMonsterData)?.m_monsterMove = move;
        }
    }

    private static void OnPetSkill(SCPackage msg)
    {
        // A push without rotation or position is dropped. The position goes through ToMetres,
        // while the rotation is taken over as it is.
        if (msg.body?.areaPetAttack is { rotation: { } aim, posNow: { } place } push && !IsOwn(push.seq))
        {
            Find(push.seq)?.m_ActorCommandComponent?.SendCommand(new ReplicateMonsterSkillEvent
            {
                m_Rotation = new(aim.x, aim.y, aim.z),
                m_SkillSeq = 1,
                m_SkillID = push.skill_id,
                m_PosNow = place.ToMetres(),
            });
        }
    }

    private static void OnPetInfoChange(SCPackage msg)
    {
        // There is no IsOwn test here, so the hero's own pet takes these changes too. The actor
        // must exist and carry pet data.
        if (msg.body?.areaPetInfoChangePush is not { } push
            || Find(push.seq)?.attributeComponent is not { m_PetData: { m_petInfo: var info } record } attributes)
        {
            return;
        }
        // A push with a name is treated as a rename and nothing more: its lists and growth are not
        // looked at.
        if (!string.IsNullOrEmpty(push.name))
        {
            attributes.creatureData.m_name = info.name = push.name;
            EventSys.Instance.AddEventNow(Event.UpdatePlayerInSceneLabel, push.seq);
            return;
        }
        // An empty list or a growth of 0 or less means "unchanged", so a push need carry only what
        // differs.
        Replace(info.inborn_skills, push.inborn_skills);
        Replace(info.random_skills, push.random_skills);
        Replace(info.aptitude, push.aptitude);
        info.growth = push.growth > 0 ? push.growth : info.growth;
        // The attributes are worked out from info, so this must follow the changes above, and
        // RefreshPetData must follow this.
        record.CalculateAttr();
        (attributes.creatureData as MonsterData)?.RefreshPetData();

        static void Replace<T>(List<T> list, List<T> news)
        {
            // The list object stays the same and only its content changes. [1, 2] with news [3]
            // becomes [3]; with no news it stays [1, 2].
            if (news.Count > 0)
            {
                list.Clear();
                list.AddRange(news);
            }
        }
    }

    private void RandomIdleBubble()
    {
        // Time adds up only while a pet is out, since Update calls this under that condition. With
        // limits of 5 and 10, a new wait is drawn from that range after each turn, even if no line
        // could be shown.
        nowTickTime += Clock.Delta;
        if (nowTickTime > NextBubbleTime)
        {
            ShowPetBubbleByType(IdleLine);
            (NextBubbleTime, nowTickTime) = (Dice.Shared.Range(MinBubbleTime, MaxBubbleTime), 0);
        }
    }

    private void OnPetChange(SCPackage msg)
    {
        // The push names the pet that leaves by seq, its owner by rid, and the one that comes by
        // petInfo, which is null when none follows. During a map change only the waiting scene
        // data of the leaving pet is dropped.
        if (msg.body?.areaPetChangePush is not { } push)
        {
            return;
        }
        var maps = MapMgr.Instance;
        if (!maps.m_ChangeMapEnd)
        {
            maps.DestroySceneDataByID(push.seq);
        }
        else if (Find(push.seq) is { StateType: ActorStateType.Dead })
        {
            // The one that falls is seen off first. Its heir does not come if the owner or the map has gone meanwhile.
            var map = maps.CurrentMapID;
            // The second function is the condition: the fallen actor is gone or no longer dead.
            // Then the first one runs and checks the map and the owner afresh, which is why the
            // map id is remembered beforehand.
            TimerSys.Instance.AddWaitUntilEvent(
                () => Create(maps.m_ChangeMapEnd && maps.CurrentMapID == map && Find(push.rid) != null),
                () => Find(push.seq) is not { StateType: ActorStateType.Dead });
        }
        else
        {
            if (Find(push.seq) != null)
            {
                ActorManager.Instance.Destroy(push.seq, true);
            }
            Create(true);
        }
        // The hero's pet left without an heir. Its buffs are taken off the hero, and the actor is
        // cleared before the data so that handlers of CurPetChange do not find the old one.
        if (push.petInfo == null && push.rid == CAccMgr.Instance.RID)
        {
            Find(push.rid)?.SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.Pet));
            PetSys.Instance.m_PetActor = null;
            PetSys.Instance.m_petData = null;
        }

        void Create(bool isWanted)
        {
            if (isWanted && push.petInfo != null)
            {
                CreateOnlinePet(new ScenePetData(push.petInfo, push.rid, push.name));
            }
        }
    }
}
