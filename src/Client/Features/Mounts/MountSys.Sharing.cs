namespace Client;

/// <summary>A leader carries his team on a mount with several seats.</summary>
public partial class MountSys
{
    private const int InvitationConstant = 908306;

    private long m_mountOwnerId;
    private SceneActor? m_mountOwner;

    /// <summary>Who has said no is not asked again at once.</summary>
    private readonly Dictionary<long, TimeCount> m_inviteDic = [];

    /// <summary>Whose mount the hero rides on; 0 for nobody's.</summary>
    public long SharedMountOwnerId => m_mountOwnerId;

    public bool IsFullInShareMount => IsRideMultiplayerMounts && Passengers?.Count >= ActiveRow!.Num - 1;

    private static List<ScenePlayerData>? Passengers => Hero?.attributeComponent.scenePlayerData?.m_followers;

    /// <summary>The hero is a passenger.</summary>
    public bool IsChengkeState(bool needTips) => Sharing(m_mountOwnerId > 0, needTips);

    /// <summary>Others ride with the hero.</summary>
    public bool InShareMount(bool showtips) => Sharing(IsRideMultiplayerMounts && Passengers?.Count > 0, showtips);

    public bool IsMyFollowers(long rid) => Passengers?.Exists(rider => rider.m_ID == rid) == true;

    public void HandleInvite(long id)
    {
        const int NoSeatText = 2400132, StrangerText = 2400129, NotLeaderText = 2400115;
        if (Passengers is { } riders && !(riders.Count < ActiveRow?.Num - 1))
        {
            BaseUI.ShowTips(NoSeatText);
        }
        else if (TeamSys.Instance.IsLeader && TeamSys.Instance.IsTeamMember(id))
        {
            HandleNoRepeatInvite(id);
        }
        else
        {
            BaseUI.ShowTips(TeamSys.Instance.IsLeader ? StrangerText : NotLeaderText);
        }
    }

    public void HandleNoRepeatInvite(long id)
    {
        const int TooSoonText = 2400128;
        if (m_inviteDic.GetValueOrDefault(id)?.Value is > 0 and var left)
        {
            BaseUI.ShowTips(TooSoonText, Math.Ceiling(left).ToString(CultureInfo.InvariantCulture));
            return;
        }
        m_inviteDic.Remove(id);
        SendCoRideInvite(id);
    }

    public void SendCoRideInvite(long rid)
    {
        const int AskedText = 2400135;
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = rid } }, _ => BaseUI.ShowTips(AskedText));
    }

    public void SendCoRideAccept(long rid) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_ACCEPT, new() { mountShareAccept = new() { rid = rid } }, _ =>
    {
        if (TeamSys.Instance.IsFollowTeamLeader)
        {
            TeamSys.Instance.EnableTeamFollow(false, () => RideOnOthersMount(rid));
        }
        else
        {
            RideOnOthersMount(rid);
        }
    });

    public void SendCoRideReject(long rid) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_REJECT, new() { mountShareReject = new() { rid = rid } }, null);

    /// <summary>Takes the seat, or leaves it with 0. The area server learns it as the hero enters the map anew.</summary>
    public void RideOnOthersMount(long rid) => MapMgr.Instance.WhenFree(() =>
    {
        ActorManager.Instance.DestroyOtherPlayer();
        ActorManager.Instance.DestroyAllActorByType(ActorManager.NPCType);
        if (rid < 1)
        {
            LeaveSeat();
        }
        else
        {
            ChangeRideState(false, false, null);
        }
        m_mountOwnerId = rid;
        MapMgr.Instance.GoToMap(new() { mandate = true }, null, true);
    });

    public void QuitSharedMount() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_QUIT, new(), _ =>
    {
        MapBase.SaveLastMapInfo();
        RideOnOthersMount(0);
    });

    /// <summary>Sets down somebody who rides with the hero.</summary>
    public void KickoffCoRiderByIndex(int index)
    {
        if (Passengers?.ElementAtOrDefault(index) is { } rider)
        {
            KickoffCoRiderById(rider.m_ID);
        }
    }

    public void KickoffCoRiderById(long rid) =>
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_KICKOFF, new() { mountShareKickoff = new() { rid = rid } }, null);

    private static bool Sharing(bool isSo, bool needTips)
    {
        if (isSo && needTips)
        {
            BaseUI.ShowTips(SharingText);
        }
        return isSo;
    }

    private static string OfferOf(string name)
    {
        const int OfferText = 2400109;
        return TextData.GetText(OfferText, TextMarkup.Defuse(name));
    }

    private void HandleCoRideInvite(SCPackage msg)
    {
        if (msg.body?.mountShareInvitePush is not { } offer)
        {
            return;
        }
        (HandleErrorWindow.m_yesTextID, HandleErrorWindow.m_noTextID) = ((int)EnumText.ET_Yes, (int)EnumText.ET_No);
        // Who has fallen or gone elsewhere can't climb up any more. What the other one does, the server tells.
        var here = MapMgr.Instance.CurrentMapID;
        HandleErrorWindow.Call(
            OfferOf(offer.name), () => SendCoRideAccept(offer.rid), Decline, Decline,
            () => TeamSys.Instance.IsTeamMember(offer.rid) && MapMgr.Instance.CurrentMapID == here && Hero?.StateType != ActorStateType.Dead,
            ConstantsData.GetIntValue(InvitationConstant));

        void Decline() => SendCoRideReject(offer.rid);
    }

    /// <summary>The seat is taken, or its mount has gone.</summary>
    private void HandleCoRideQuit(SCPackage msg)
    {
        if (TeamSys.Instance.GetTeamMateNameByRid(msg.body?.mountShareQuitPush?.rid ?? 0) is { } name)
        {
            HandleErrorWindow.Withdraw(OfferOf(name));
        }
    }

    /// <summary>The seats show it.</summary>
    private void HandleCoRideAccept(SCPackage msg) { }

    private void HandleCoRideReject(SCPackage msg)
    {
        const int RejectedText = 2400110;
        if (msg.body?.mountShareRejectPush is { } answer)
        {
            m_inviteDic.TryAdd(answer.rid, new() { Value = ConstantsData.GetValue(InvitationConstant) });
            BaseUI.ShowTips(RejectedText);
        }
    }

    private void HandleCoRideKickoff(SCPackage msg) => MapMgr.Instance.WhenFree(() =>
    {
        LeaveSeat();
        MapMgr.Instance.ChangeNextMapBySer(msg);
    });

    private void HandleCoRideJump(SCPackage msg)
    {
        if (msg.body?.areaFollowerJumpPush is { } jump)
        {
            MapMgr.Instance.WhenFree(() =>
            {
                EventSys.Instance.AddEventNow(Event.Mount_RemoveRider, null);
                m_mountOwnerId = jump.rid;
                if (!MapSwitchRule.Instance.CheckEnterMapLevel((int)jump.scene_id))
                {
                    QuitSharedMount();
                    return;
                }
                MapMgr.Instance.GoToMap(new((int)jump.scene_id, jump.pos) { area_line = jump.area_line }, null, false);
            });
        }
    }

    /// <summary>The hero is no passenger any more.</summary>
    internal void LeaveSeat()
    {
        (m_mountOwnerId, m_mountOwner) = (0, null);
        EventSys.Instance.AddEventNow(Event.Mount_RemoveRider, null);
        Hero?.SendActorComponentEvent(new AttachActorEvent(null));
    }

    private void FindMountOwner()
    {
        if (m_mountOwnerId > 0 && m_mountOwner?.m_SerialID != m_mountOwnerId && Hero is { } hero
            && ActorManager.Instance.GetActorByID(m_mountOwnerId) is SceneActor owner)
        {
            m_mountOwner = owner;
            hero.SendActorComponentEvent(new AttachActorEvent(owner));
        }
    }

    private void SweepInvitations()
    {
        const int Few = 5;
        if (m_inviteDic.Count <= Few)
        {
            return;
        }
        foreach (var (rid, left) in m_inviteDic)
        {
            if (left.Value <= 0)
            {
                m_inviteDic.Remove(rid);
            }
        }
    }

    private void OnEndCreateScene() => m_mountOwner = null;

    private void OnBeforePlayerLeaveScene(long rid)
    {
        if (m_mountOwnerId > 0 && m_mountOwnerId.Equals(rid))
        {
            m_mountOwner = null;
            Hero?.SendActorComponentEvent(default(AttachNullEvent));
        }
    }
}
