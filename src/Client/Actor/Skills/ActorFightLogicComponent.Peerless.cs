namespace Client;

/// <summary>The hero's peerless skill: it has a camera of its own, and everybody else stands still meanwhile.</summary>
public partial class ActorFightLogicComponent
{
    /// <summary>The part of the skill's effect that stands in for the hidden ground.</summary>
    public const string FloorPlate = "diban";

    private bool m_hasPeerlessArmor;

    /// <summary>The air whose fog was switched off.</summary>
    private Surroundings? m_cleared;

    public override void InitData(object data1)
    {
        var events = EventSys.Instance;
        events.RemoveHander(this);
        if (GetOwner().m_IsHero)
        {
            events.AddHandler(Event.UI_Msg_PeerlessPreBegin, HandleHeroPreBegin);
            events.AddHandler(Event.UI_Msg_PeerlessPreEnd, ResumeAnimation);
            events.AddHandler(Event.UI_Msg_PeerlessBegin, HandleHeroBegin);
            events.AddHandler(Event.UI_Msg_PeerlessEnd, HandleHeroEnd);
            events.AddHandler(Event.UI_Msg_PausePeerless, HandleHeroPause);
            events.AddHandler(Event.CullingCameraEnd, HandleCameraEnd);
        }
        else if (!MapMgr.Instance.IsInMainCity())
        {
            events.AddHandler(Event.UI_Msg_PeerlessPreBegin, HandleOtherBegin);
            events.AddHandler(Event.UI_Msg_PeerlessEnd, HandleOtherEnd);
            events.AddHandler(Event.UI_Msg_Revive_PeerlessEnd, HandleRevival);
        }
    }

    private void HandleHeroPreBegin()
    {
        PlayGameStateSound("SFX/PlayerAction/s_wushuang_zi");
        Animation.PauseAnimation();
    }

    private void HandleHeroBegin(int series)
    {
        GetOwner().attributeComponent.IsInPeerless = true;
        EventSys.Instance.AddEventNow(Event.MoveCamera, $"wushuang{series}", default(MoveCameraEvent.CameraMoveParams));
        SetPeerlessArmor(true);
        if (Surroundings.Scene.Fog)
        {
            (m_cleared = Surroundings.Scene).Fog = false;
        }
    }

    private void HandleHeroEnd()
    {
        m_cleared?.Fog = true;
        m_cleared = null;
        GetOwner().attributeComponent.IsInPeerless = false;
    }

    private void HandleHeroPause()
    {
        HandleHeroEnd();
        HideFloorPlates();
    }

    private void HandleCameraEnd()
    {
        GetOwner().attributeComponent.IsInPeerless = false;
        SetPeerlessArmor(false);
        HideFloorPlates();
        EventSys.Instance.AddEventNow(Event.UI_Msg_PeerlessEnd);
    }

    /// <summary>The armour is counted, and anybody's skill can end the camera: only what was put on is taken off.</summary>
    private void SetPeerlessArmor(bool isOn)
    {
        if (isOn != m_hasPeerlessArmor)
        {
            GetOwner().attributeComponent.LargeSuperArmor = m_hasPeerlessArmor = isOn;
        }
    }

    private void HideFloorPlates()
    {
        foreach (var effect in m_currentFX.Where(effect => !effect.IsDestroyed))
        {
            effect.Node.FindDeep(FloorPlate)?.SetActive(false);
        }
    }

    private void HandleOtherBegin()
    {
        GetOwner().attributeComponent.IsInPeerless = true;
        SendActorComponentEvent(ClearAttackEvent.Default);
        Animation.PauseAnimation();
    }

    private void HandleRevival()
    {
        if (GetOwner().attributeComponent.IsInPeerless)
        {
            HandleOtherEnd();
        }
    }

    private void HandleOtherEnd()
    {
        var owner = GetOwner();
        owner.attributeComponent.IsInPeerless = false;
        ResumeAnimation();
        if (owner.StateType is ActorStateType.Skill or ActorStateType.Appear)
        {
            owner.GoIdle();
        }
    }
}
