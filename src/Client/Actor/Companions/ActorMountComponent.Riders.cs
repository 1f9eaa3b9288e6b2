namespace Client;

/// <summary>Seats the owner and his passengers, and moves them with the mount.</summary>
public partial class ActorMountComponent
{
    /// <summary>Passengers whose models are on their way.</summary>
    private readonly List<MountRider> m_comingRiders = [];

    private string m_motion = "idle";

    public static string? MountAnimControllerName(Sex sex) => sex switch { Sex.Male => "male_mount", Sex.Female => "female_mount", _ => null };

    /// <summary>How the rider moves in the saddle.</summary>
    public string GetMountAnimContrlPath() => ControllerPath(GetOwner().attributeComponent.sex);

    public void SetRideAnimController()
    {
        if (GetOwner() is not { viewComponent: { } view } owner || m_curMountInfo is not { } row)
        {
            Log.Error("Set RideAnimatorController Error! \n" + Environment.StackTrace);
            return;
        }
        MountRider leader = new() { sex = owner.attributeComponent.sex, isMulti = row.Num > 1, isLeader = true, instance = owner.m_ActorInstance };
        if (owner.m_ActorController != null)
        {
            leader.animContext = view.m_AnimationContext;
            if (m_riderController == null)
            {
                LoadController(leader);
            }
            else
            {
                leader.animContext.SetAnimator(m_riderController, true);
            }
        }
        if (Model is not { } model)
        {
            return;
        }
        view.RideOnMount(model, leader.rootName);
        EmptySeats();
        m_mountRiders.Add(leader);
        var followers = owner.attributeComponent.scenePlayerData?.m_followers ?? [];
        for (var seat = 1; seat <= followers.Count && seat < row.Num; seat++)
        {
            EventSys.Instance.AddEvent(Event.Mount_CreateRider, followers[seat - 1]);
            CreateRider(followers[seat - 1], seat, view.m_playerTrans?.LocalScale ?? Vector3.One);
        }
        DidSetRideAnimCtr();
        EventSys.Instance.AddEvent(Event.MountRideFinished, owner);
    }

    public void CreateRider(ScenePlayerData data, int index, Vector3 scale)
    {
        var owner = GetOwner();
        var looks = data.m_ID == CAccMgr.Instance.RID ? FashionSys.Instance.getCurAvatarID() : data.m_avatar;
        if (owner.GetSceneActorPrefabInfo((uint)looks, null, false) is not { } model)
        {
            return;
        }
        MountRider rider = new()
        {
            master_rid = owner.m_SerialID,
            index = index,
            rid = data.m_ID,
            isMulti = true,
            sex = data.m_sex,
            m_prefabInfo = model,
            scale = scale,
            wingID = data.m_wingID,
        };
        m_comingRiders.Add(rider);
        LoadingProcessStart();
        GameActorManager.ThisInstance.ActorInstancePool.CreateInstance(
            Variant(GameActorManager.GetMountModelPath(model.m_ResourcePath)), InitRiderModel, InitRiderModel, rider, false, _CreateRiderFailCallBack);
    }

    public void RemoveAllCoRiders()
    {
        foreach (var rider in m_mountRiders.Where(rider => !rider.isLeader))
        {
            rider.RideOffMount();
        }
    }

    public void PlayMountIdle()
    {
        m_mountAnimContext.PlayIdle(1);
        PlayRiderMotion("idle", 1);
    }

    public void PlayMountStandby()
    {
        m_mountAnimContext.playStandby(1, "upgrade");
        PlayRiderMotion("standby", 1);
    }

    public void PlayMountMove(float speed)
    {
        m_mountAnimContext.PlayMove();
        PlayRiderMotion("run", speed);
    }

    public void PlayRiderMotion(string motion, float speed)
    {
        m_motion = motion;
        foreach (var rider in m_mountRiders)
        {
            PlayMotion(rider);
        }
    }

    private static string ControllerPath(Sex sex) => $"{Prefabs}AnimatorController/{MountAnimControllerName(sex)}.prefab";

    private void PlayMotion(MountRider rider)
    {
        if (m_curMountInfo is { } row)
        {
            rider.animContext?.PlayAnimator(
                row.Num > 1 ? $"{row.RiderAnim}_{m_motion}_{rider.index}" : $"{row.RiderAnim}_{m_motion}", 1,
                callback: rider.isLeader && m_motion == "standby" ? () => PlayRiderMotion("idle", 1) : null);
        }
    }

    private void EmptySeats()
    {
        if (m_mountRiders.Count + m_comingRiders.Count > 1)
        {
            EventSys.Instance.AddEventNow(Event.Mount_RemoveRider, GetOwner().m_SerialID);
        }
        RemoveAllCoRiders();
        m_mountRiders.Clear();
        m_comingRiders.Clear();
    }

    private void DidSetRideAnimCtr()
    {
        SendActorComponentEvent(ClearAttackEvent.Default);
        var goesOn = GetOwner().StateType is ActorStateType.Idle or ActorStateType.Move or ActorStateType.Sightseeing;
        SendActorComponentEvent(new ActorComponentToStateEvent(goesOn ? RideMountStateEvent.Default : IdleEvent.Default));
        HideWeapon(true);
    }

    private void LoadController(MountRider rider)
    {
        LoadingProcessStart();
        ResourceManager.Instance.LoadResourceAsync(ControllerPath(rider.sex), typeof(Node), InitPlayerAnim, rider);
    }

    /// <summary>Who has got off by now keeps the animations of his weapon.</summary>
    private void InitPlayerAnim(object? resource, string? error, string path, object? record)
    {
        LoadingProcessEnd();
        var rider = (MountRider)record!;
        if ((resource as Node)?.Get<Animator>()?.Controller is { } controller && Model != null && rider.sex != Sex.None)
        {
            rider.animContext?.SetAnimator(controller, true);
            m_riderController = rider.isLeader ? controller : m_riderController;
        }
    }

    private void _CreateRiderFailCallBack(string? error, string resourcePath, object? record)
    {
        if (record is MountRider { m_prefabInfo: { } model })
        {
            GameActorManager.ThisInstance.ActorInstancePool.CreateInstance(model.m_ResourcePath, InitRiderModel, InitRiderModel, record, false, null);
        }
        else
        {
            LoadingProcessEnd();
        }
    }

    private void InitRiderModel(InstanceObject? instance, string? error, string path, object? record)
    {
        LoadingProcessEnd();
        if (instance is not ActorInstance { m_GameObject: { } model, m_eState: InstanceObject.State.Instantiated } figure)
        {
            return;
        }
        var rider = (MountRider)record!;
        if (!m_comingRiders.Remove(rider) || GetOwner().State != BaseSceneActor.LifeState.Instantiated || Model == null)
        {
            GameActorManager.ThisInstance.ActorInstancePool.DestroyInstance(figure);
            return;
        }
        rider.instance = figure;
        rider.animContext!.SetAnimator(model.Get<Animator>(), true, false);
        rider.animContext.SetAnimator(m_riderController, true);
        LoadController(rider);
        SetFollowRiderWing(rider);
        GetOwner().viewComponent.PutCoRiderOnMountBack(model, rider.rootName, rider.scale);
        m_mountRiders.Add(rider);
        PlayMotion(rider);
        EventSys.Instance.AddEvent(Event.Mount_CreateRiderInst, rider);
    }

    private void SetFollowRiderWing(MountRider rider)
    {
        if (WingSys.Instance.GetResWingByKeyID(rider.wingID) is { } row)
        {
            Pool.CreateInstance(ActorWingComponent.PathOf(row), InitWingModel, InitWingModel, rider, false, null);
        }
    }

    private void InitWingModel(InstanceObject? wing, string? error, string path, object? record)
    {
        var rider = (MountRider)record!;
        if (wing?.m_GameObject is not { } model || rider.instance == null)
        {
            Pool.DestroyInstance(wing);
            return;
        }
        (rider.Wing, model.Layer) = (wing, LayerConstants.SafeArea);
        SetWingModel(rider.instance, model, rider.wingID);
    }

    private void SetWingModel(ActorInstance figure, Node wing, int wingID)
    {
        if (figure.m_GameObject?.FindDeep(WingSys.WING_NODE) is not { } bone || WingSys.Instance.GetResWingByKeyID(wingID) is not { } row)
        {
            return;
        }
        bone.LocalScale = Vector3.One;
        Array.ForEach([.. bone.Children.Where(old => old != wing && old.Name.Contains("wing"))], old => old.Destroy());
        ActorWingComponent.Place(wing, bone, row, GetOwner().attributeComponent.sex);
    }
}
