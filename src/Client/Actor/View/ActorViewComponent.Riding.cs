namespace Client;

/// <summary>On a mount, which then carries the figure; on a rope; or behind another actor.</summary>
public partial class ActorViewComponent
{
    private Node? m_mountTrans;
    private CharacterController? m_MountCharacterController;
    private NavAgent? m_mountNavAgent;
    private Node? m_handleWood;

    /// <summary>The actor that this one follows everywhere.</summary>
    public ActorViewComponent? attachView { get; private set; }

    public bool RideMount => m_mountTrans != null;

    /// <summary>Sits on a mount's seat; from now on the mount is what moves.</summary>
    public void RideOnMount(Node? mountTrans, string rootName)
    {
        if (m_playerTrans is not { } rider || mountTrans == null)
        {
            return;
        }
        var before = m_currentTrans!;
        var agent = navAgent;
        mountTrans.SetParent(m_mountTrans == null ? rider.Parent : ActorManager.Instance.GetActorRoot(0));
        (mountTrans.Position, mountTrans.Rotation, mountTrans.Layer) = (before.Position, before.Rotation, layer);
        m_mountTrans = mountTrans;
        var seat = Part(mountTrans, rootName);
        if (seat == null)
        {
            // Whoever has no seat isn't shown.
            seat = new(rootName, mountTrans);
            seat.SetActive(false);
        }
        if (m_PlayerCharacterController != null)
        {
            m_PlayerCharacterController.Enabled = false;
        }
        mountTrans.SetActive(rider.OwnActive);
        Hang(rider, seat);
        MoveShadow(mountTrans);
        RefreshWarFlagFx();
        RefreshHalo();
        (m_MountCharacterController, m_mountNavAgent) = (mountTrans.Get<CharacterController>(), mountTrans.Get<NavAgent>());
        m_mountNavAgent?.IsStopped = IsPause;
        HandOverNavigation(agent, m_mountNavAgent);
    }

    public void GetOffMount()
    {
        if (m_mountTrans is not { } mount)
        {
            return;
        }
        if (m_playerTrans is { } rider)
        {
            rider.SetParent(mount.Parent);
            (rider.Position, rider.Rotation, rider.LocalScale) = (mount.Position, mount.Rotation, Vector3.One);
            rider.SetActive(mount.Active);
            if (m_PlayerCharacterController != null)
            {
                m_PlayerCharacterController.Enabled = true;
            }
        }
        HandOverNavigation(m_mountNavAgent, m_playerNavAgent);
        (m_mountNavAgent, m_MountCharacterController, m_mountTrans) = (null, null, null);
        MoveShadow(m_playerTrans);
        RefreshWarFlagFx();
        RefreshHalo();
    }

    /// <summary>Seats another player behind.</summary>
    public void PutCoRiderOnMountBack(Node? rider, string rootName, Vector3 scale)
    {
        if (rider == null || m_mountTrans == null || Part(m_mountTrans, rootName) is not { } seat)
        {
            return;
        }
        Hang(rider, seat);
        rider.LocalScale = scale;
        rider.SetActive(m_mountTrans.OwnActive);
        rider.Find("plane")?.SetActive(false);
        if (rider.Get<NavAgent>() is { } agent)
        {
            agent.Enabled = false;
        }
        if (rider.Get<CharacterController>() is { } body)
        {
            body.Enabled = false;
        }
    }

    /// <summary>Takes the grip of a rope between both hands.</summary>
    public void AddHandleWood(Node handleWood)
    {
        m_handleWood = handleWood;
        if (GetTrans("weaponNodeLeft") is { } left && GetTrans("weaponNodeRight") is { } right)
        {
            handleWood.Position = (left.Position + right.Position) / 2;
            handleWood.Rotation = Geometry.Look(right.Position - left.Position);
            handleWood.SetParent(m_currentTrans);
        }
    }

    /// <summary>Hangs the figure at a point of the rope: by the grip, or by the head while the hands hold none.</summary>
    public void SetZiplinePos(Vector3 point) => position = point - (m_handleWood is { } grip && m_currentTrans is { } trans && grip.Parent == trans
        ? trans.ToWorld(grip.LocalPosition) - trans.Position
        : new Vector3(0, height, 0));

    /// <summary>The walk goes on with other legs.</summary>
    private void HandOverNavigation(NavAgent? oldAgent, NavAgent? newAgent)
    {
        if (oldAgent == null || oldAgent == newAgent)
        {
            return;
        }
        if (newAgent != null && oldAgent.Enabled)
        {
            newAgent.Enabled = true;
            newAgent.SetDestination(m_destinationPos);
            newAgent.Speed = oldAgent.Speed;
        }
        oldAgent.Enabled = false;
    }

    private void MoveShadow(Node? below)
    {
        if (m_shadowTrans != null && below != null)
        {
            m_shadowTrans.SetParent(below);
            m_shadowTrans.Position = position + new Vector3(0, AboveGround, 0);
            if (m_shadowTrans.Active)
            {
                ShowShadow();
            }
        }
    }

    private void HandleAttachEvent(AttachActorEvent evt)
    {
        attachView = evt.attachTo?.viewComponent;
        EventSys.Instance.AddEventNow(Event.MSG_ChangeCameraFollowTarget, attachView ?? this);
        GetOwner().SendStateEvent(attachView == null ? IdleEvent.Default : UnControlEvent.Default);
        if (attachView == null)
        {
            GetOwner().NotifyInSight();
        }
        else
        {
            GetOwner().NotifyOutSight();
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_ShowNavTips, evt.attachTo?.m_SerialID, attachView != null);
    }

    private void HandleAttachNullEvent(AttachNullEvent evt)
    {
        attachView = null;
        EventSys.Instance.AddEventNow(Event.MSG_ChangeCameraFollowTarget, this);
    }
}
