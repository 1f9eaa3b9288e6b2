using tools.MapData;

namespace Client;

/// <summary>A gate of a race. It opens when it is the hero's next, and shuts behind him; other riders pass it as they come.</summary>
public sealed class SceneRideMatchDoor(ReqMapItem item) : SceneProp(item)
{
    private const string StartMark = "fx_saima_kaishi", ShutFence = "Fx_Fence_close", OpenFence = "Fx_Fence_open";

    private readonly int _id = item.m_id;
    private BoxCollider? _m_Collider;
    private Node? _m_Transform;

    /// <summary>It is shut.</summary>
    public bool m_isTriggered { get; private set; } = true;

    public override string resPath =>
        reqItem?.m_pointType == (int)PointType.PT_RideMatch_Door ? "Assets/Dornik/Resources/Prefab/MapElement/Door_saima.prefab" : "";

    public override bool isUpdate => Race.CurActiveMatch?.IsInGame() == true;

    private static RideMatchSys Race => RideMatchSys.Instance;

    private BoxCollider? m_Collider => _m_Collider ??= Model?.Get<BoxCollider>();

    private Node? m_Transform => _m_Transform ??= Model;

    public override void Update()
    {
        if (Race.LogicModuleInstance is { HasFinished: false } logic && _id == logic.CurProgressPoint + 1)
        {
            OpenDoor();
        }
    }

    public override void HandleColliderEnter(Collider collider, Node sourceObject)
    {
        if (collider.Node.Tag != "Player" || collider.Node.Get<PlayerActorController>()?.sceneActor is not { } rider)
        {
            return;
        }
        if (Race is { IsInSinglePlay: true, SingleModuleInstance: { } single } && rider.m_SerialID < 0)
        {
            EventSys.Instance.AddEventNow(
                Event.SingleRideMatch_Robot_PassDoor,
                new PassDoorData(rider.m_SerialID, _id, TimerSys.Instance.GetCurrenLocaltDateTime(), single.GetCircleNumBySerail(rider.m_SerialID)));
        }
        if (rider.m_IsHero && !m_isTriggered)
        {
            EventSys.Instance.AddEventNow(Event.RideMatch_Door_Collider, _id);
            LeaveDoor();
        }
    }

    public void OpenDoor()
    {
        if (m_isTriggered)
        {
            OpenTrigger(true);
            ShowFence(isShut: false);
            AddTipsFX(false);
        }
    }

    public void LeaveDoor()
    {
        OpenTrigger(false);
        ShowFence(isShut: true);
        foreach (var sparks in m_Transform?.FindDeep(ShutFence)?.GetAllBelow<ParticleSystem>() ?? [])
        {
            sparks.Rewind();
            sparks.Play();
        }
    }

    public void OpenTrigger(bool isEnable)
    {
        m_Collider?.IsTrigger = isEnable;
        m_isTriggered = !isEnable;
    }

    /// <summary>The mark over the first gate, before the race.</summary>
    public void AddTipsFX(bool isAdd)
    {
        if (m_Transform?.FindDeep(StartMark) is { } mark)
        {
            mark.SetActive(isAdd);
        }
        else if (isAdd)
        {
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance($"{RideMatchBaseLogicModule.SkillItems}{StartMark}.prefab", InitFX, InitFX, true,
                false, null);
        }
    }

    public void InitFX(InstanceObject? instance, string? error, string path, object? isShown)
    {
        if (instance?.m_GameObject is { } mark)
        {
            mark.SetParent(m_Transform, false);
            (mark.LocalPosition, mark.LocalScale, mark.Name) = (new(0, 3, 0), Vector3.One, StartMark);
            mark.SetActive(isShown is true && m_isTriggered && m_Transform != null);
        }
    }

    protected override void OnEnable()
    {
        Place(isTouchable: false);
        m_Transform?.Layer = LayerConstants.RaceFence;
        foreach (var name in (string[])["Cube", "Cube1", "Cube2"])
        {
            m_Transform?.FindDeep(name)?.GetOrAdd<ScenePropTrigger>().m_scenProp = this;
        }
        OpenTrigger(false);
        ShowFence(isShut: true);
        // A race against robots gets its times only after its gates are there.
        var isBeforeStart = Race.CurActiveMatch is { } race && (race.IsInSign() || race.m_signEndTime == 0);
        AddTipsFX(_id == 1 && isBeforeStart && Race.LogicModuleInstance is { CurProgressPoint: < 1 });
    }

    protected override void OnUnLoadRes() => (_m_Collider, _m_Transform) = (null, null);

    private void ShowFence(bool isShut)
    {
        m_Transform?.FindDeep(ShutFence)?.SetActive(isShut);
        m_Transform?.FindDeep(OpenFence)?.SetActive(!isShut);
    }
}
