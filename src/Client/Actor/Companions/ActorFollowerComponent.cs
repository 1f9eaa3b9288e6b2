namespace Client;

/// <summary>The generals, pets and summoned monsters that follow an actor, and how long they stay.</summary>
public sealed class ActorFollowerComponent : SceneActorComponent
{
    private const int General = 1, Pet = 2, Ridden = 3;
    private const int ForPet = 1, ForCarrier = 2, PetBuffFrames = 5;

    private readonly List<CallMonsterInfo> m_callMonsterList = [];

    /// <summary>When the general leaves.</summary>
    private float m_cardLifeTime;

    public override UpdateType m_UpdateType => cardActor != null || m_callMonsterList.Count > 0 ? UpdateType.Normal : UpdateType.NoUpdate;

    public SceneActor? cardActor { get; set; }

    public SceneActor? petActor { get; set; }

    public SceneActor? rideActor { get; set; }

    public override void Initialize()
    {
        var owner = GetOwner();
        owner.RegisterComponentEvent<CallMonsterEvent>(HandleCallMonster);
        owner.RegisterComponentEvent<ActorAddCardBuffEvent>(HandleCardBuffs);
        owner.RegisterComponentEvent<ActorAddPetBuffEvent>(HandlePetBuffs);
        owner.RegisterComponentEvent<ActorFollowerEvent>(HandleFollower);
        owner.RegisterComponentEvent<DestoryFollowerEvent>(DismissGeneral);
        owner.ActorDestroyEvent.RegisterHandler(OnOwnerDestroyed);
        EventSys.Instance.AddHandler(Event.BeginEnterMap, Forget);
        if (owner.m_IsHero)
        {
            EventSys.Instance.AddHandler(Event.ScenePassDoor, OnPassDoor);
        }
        petActor = rideActor = null;
    }

    public override void UnInitialize()
    {
        var owner = GetOwner();
        owner.RemoveHander(this);
        owner.ActorDestroyEvent.UnRegisterHandler(OnOwnerDestroyed);
        EventSys.Instance?.RemoveHandleByEventType(Event.BeginEnterMap, Forget);
        EventSys.Instance?.RemoveHandleByEventType(Event.ScenePassDoor, OnPassDoor);
    }

    public override void Update(float deltaTime)
    {
        var isTimeStopped = GetOwner().attributeComponent.IsInPeerless;
        m_cardLifeTime += isTimeStopped ? deltaTime : 0;
        if (m_cardLifeTime < GameRoot.m_gameTime && cardActor is { StateType: not ActorStateType.Skill })
        {
            DismissGeneral(default);
        }
        for (var i = m_callMonsterList.Count - 1; i >= 0 && !isTimeStopped; i--)
        {
            if ((m_callMonsterList[i].m_liveTime -= deltaTime) <= 0)
            {
                Dismiss(m_callMonsterList[i]);
            }
        }
    }

    /// <summary>The actor may have become somebody else since.</summary>
    private static void Remove(SceneActor follower, long id)
    {
        if (follower.m_SerialID == id)
        {
            follower.SendActorComponentEvent(ClearAttackEvent.Default);
        }
        ActorManager.Instance.Destroy(id, false);
    }

    private static void AddBuffs(SceneActor from, SceneActor to, List<int> buffs, BuffCauseType cause) =>
        to.SendActorComponentEvent(new ActorAddBuffEvent { m_fromActor = from, m_targetActor = to, m_buffIds = buffs, m_causeType = cause });

    private void Dismiss(CallMonsterInfo summon)
    {
        var goesByOwnId = ConstantsData.GetValue(EnumConstants.BF_IsActiveDestroyCalledMonsterByNewCode) != 0;
        m_callMonsterList.Remove(summon);
        Remove(summon.m_sceneActor, goesByOwnId ? summon.m_SerialID : summon.m_sceneActor.m_SerialID);
    }

    private void DismissGeneral(DestoryFollowerEvent evt)
    {
        if (cardActor != null)
        {
            Remove(cardActor, cardActor.m_SerialID);
        }
        (cardActor, m_cardLifeTime) = (null, 0);
    }

    private void HandleFollower(ActorFollowerEvent evt)
    {
        switch (evt.m_type)
        {
            case General:
                DismissGeneral(default);
                (cardActor, m_cardLifeTime) = (evt.m_sceneActor, GameRoot.m_gameTime + evt.m_lifeTime);
                break;
            case Pet:
                petActor = evt.m_sceneActor;
                break;
            case Ridden:
                rideActor = evt.m_sceneActor;
                return;
            default:
                return;
        }
        Fetch(evt.m_sceneActor);
        evt.m_sceneActor?.SendActorComponentEvent(new AddFxEvent { fxName = "fx_fujiangchuxian", lifeTime = 1 });
    }

    private void HandleCallMonster(CallMonsterEvent evt)
    {
        var step = evt.m_callEnemy;
        var kin = m_callMonsterList.FindAll(summon => summon.m_callEnemy.m_id == step.m_id);
        if (kin.Count >= step.m_maxNum && kin.MinBy(summon => summon.m_liveTime) is { } oldest)
        {
            Dismiss(oldest);
        }
        m_callMonsterList.Add(new()
        {
            m_sceneActor = evt.m_callActor,
            m_callEnemy = step,
            m_liveTime = step.m_duration,
            m_SerialID = evt.m_callActor.m_SerialID
        });
    }

    private void HandleCardBuffs(ActorAddCardBuffEvent evt)
    {
        SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.Card));
        var isPeaceful = MapMgr.Instance.CheckIsPublicMap() || MapMgr.Instance.IsInWaitArea();
        foreach (var card in evt.list)
        {
            var ofSkills = card.GetSkillIds().SelectMany(id => CCardSys.Instance.GetResCardSkill(id)?.buff ?? []);
            // The first minute of a fight doesn't begin with a walk through the town.
            var ofGear = card.GetListCardEquipBuff().Where(id => !isPeaceful || TableLoader.Instance.Find<ResBuff>(id) is not { isshow: 1 });
            AddBuffs(GetOwner(), GetOwner(), [.. ofSkills, .. ofGear], BuffCauseType.Card);
        }
    }

    private void HandlePetBuffs(ActorAddPetBuffEvent evt)
    {
        var (pet, carrier) = (GetOwner(), ActorManager.Instance.GetActorByID(evt.petData.m_carriaerRid) as SceneActor);
        pet.SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.Pet));
        carrier?.SendActorComponentEvent(new ActorRemoveBuffByType(BuffCauseType.Pet));
        if (evt.isAdd)
        {
            TimerSys.Instance.AddFrameEvtByLeftFrame(() => { Give(pet, ForPet); Give(carrier, ForCarrier); }, PetBuffFrames);
        }

        void Give(SceneActor? to, int type)
        {
            List<int> buffs = [.. evt.petData.m_petInfo.random_skills
                .SelectMany(id => TableLoader.Instance.Find<ResPetSkill>(id) is { } row && row.type == type ? row.buff : [])];
            if (to != null && buffs.Count > 0)
            {
                AddBuffs(pet, to, buffs, BuffCauseType.Pet);
            }
        }
    }

    /// <summary>Brings a follower to the owner's side: a general to the right, a pet to the left, either to the other where there is no room.</summary>
    private void Fetch(SceneActor? follower)
    {
        const float Beside = 1.5f;
        var view = GetOwner().viewComponent;
        var side = view.right * (follower == petActor ? -Beside : Beside);
        follower?.viewComponent.position = FreePlace(view.position, side) ?? FreePlace(view.position, -side) ?? view.position;
    }

    /// <summary>The ground some way off, unless a wall or a step lies between.</summary>
    internal static Vector3? FreePlace(Vector3 from, Vector3 way)
    {
        const int Solid = 1 << LayerConstants.Building | 1 << LayerConstants.Door;
        const float Room = 0.6f, Step = 0.5f;
        return TarvoTools.FindGround(from + way) is { } place && Math.Abs(place.Y - from.Y) < Step
            && !PositionMoveHandle.IsNearWall(Vector3.Lerp(from, place, 0.5f) + Vector3.UnitY, (way.Length() / 2) + Room)
            && !Physics.Ray(from + Vector3.UnitY, Vector3.Normalize(way), out _, way.Length() + Room, Solid, triggers: false) ? place : null;
    }

    private void OnPassDoor()
    {
        Fetch(cardActor);
        Fetch(petActor);
    }

    private void OnOwnerDestroyed()
    {
        while (m_callMonsterList is [.., var last])
        {
            Dismiss(last);
        }
        Forget();
    }

    private void Forget()
    {
        (m_cardLifeTime, cardActor) = (0, null);
        m_callMonsterList.Clear();
    }
}
