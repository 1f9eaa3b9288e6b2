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
            events.AddHandler(EEventType.UI_Msg_PeerlessPreBegin, HandleHeroPreBegin);
            events.AddHandler(EEventType.UI_Msg_PeerlessPreEnd, (_, _, _) => ResumeAnimation());
            events.AddHandler(EEventType.UI_Msg_PeerlessBegin, HandleHeroBegin);
            events.AddHandler(EEventType.UI_Msg_PeerlessEnd, HandleHeroEnd);
            events.AddHandler(EEventType.UI_Msg_PausePeerless, HandleHeroEnd);
            events.AddHandler(EEventType.CullingCameraEnd, HandleCameraEnd);
        }
        else if (!MapMgr.Instance.IsInMainCity())
        {
            events.AddHandler(EEventType.UI_Msg_PeerlessPreBegin, HandleOtherBegin);
            events.AddHandler(EEventType.UI_Msg_PeerlessEnd, HandleOtherEnd);
            events.AddHandler(EEventType.UI_Msg_Revive_PeerlessEnd, HandleOtherEnd);
        }
    }

    private void HandleHeroPreBegin(EEventType eventId, object? param1, object? param2)
    {
        PlayGameStateSound("SFX/PlayerAction/s_wushuang_zi");
        Animation.PauseAnimation();
    }

    private void HandleHeroBegin(EEventType eventId, object? series, object? param2)
    {
        GetOwner().attributeComponent.IsInPeerless = true;
        EventSys.Instance.AddEventNow(EEventType.MoveCamera, $"wushuang{series}", default(MoveCameraEvent.CameraMoveParams));
        SetPeerlessArmor(true);
        if (Surroundings.Scene.Fog)
        {
            (m_cleared = Surroundings.Scene).Fog = false;
        }
    }

    private void HandleHeroEnd(EEventType eventId, object? param1, object? param2)
    {
        m_cleared?.Fog = true;
        m_cleared = null;
        GetOwner().attributeComponent.IsInPeerless = false;
        if (eventId == EEventType.UI_Msg_PausePeerless)
        {
            HideFloorPlates();
        }
    }

    private void HandleCameraEnd(EEventType eventId, object? param1, object? param2)
    {
        GetOwner().attributeComponent.IsInPeerless = false;
        SetPeerlessArmor(false);
        HideFloorPlates();
        EventSys.Instance.AddEventNow(EEventType.UI_Msg_PeerlessEnd);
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

    private void HandleOtherBegin(EEventType eventId, object? param1, object? param2)
    {
        GetOwner().attributeComponent.IsInPeerless = true;
        SendActorComponentEvent(ClearAttackEvent.Default);
        Animation.PauseAnimation();
    }

    private void HandleOtherEnd(EEventType eventId, object? param1, object? param2)
    {
        var owner = GetOwner();
        if (eventId == EEventType.UI_Msg_Revive_PeerlessEnd && !owner.attributeComponent.IsInPeerless)
        {
            return;
        }
        owner.attributeComponent.IsInPeerless = false;
        ResumeAnimation();
        if (owner.StateType is ActorStateType.Skill or ActorStateType.Appear)
        {
            owner.GoIdle();
        }
    }
}
