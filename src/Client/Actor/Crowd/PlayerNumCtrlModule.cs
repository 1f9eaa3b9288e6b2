namespace Client;

/// <summary>
/// How many other players are full figures; the rest are only names. Team-mates go first, then whoever came first. A player is in one of
/// the two lists from his arrival until he is out of sight.
/// </summary>
public sealed class PlayerNumCtrlModule : ISystemModule
{
    private const int FreePlacesConstant = 901161;

    // Both have the oldest first.
    private readonly List<long> m_showPlayerList = [];
    private readonly List<long> m_unShowPlayerList = [];
    private int m_showPlayerNumLimit;
    private long m_skillReviewID = -1;

    public override void Init()
    {
        InitShowPlayer();
        EventSys.Instance.AddHandler(Event.SetScreenPeopleNum, HandleSetScreenPeopleNum);
        EventSys.Instance.AddHandler(Event.ActorOutSight, HandleActorUnSight);
        EventSys.Instance.AddHandler(Event.ActorInSight, HandleActorInSight);
        // Whoever left before his model had come was never in sight.
        EventSys.Instance.AddHandler(Event.ActorDestroy, actor => DeleteShowPlayer(actor.m_SerialID));
        EventSys.Instance.AddHandler(Event.WeaponKing_ShowActorModel, HandleActorInSight);
        EventSys.Instance.AddHandler(Event.PVP_RefreshActorPVPCamp, HandleSomebodyJoinTeam);
    }

    public override void Reset()
    {
        m_unShowPlayerList.Clear();
        InitShowPlayer();
    }

    public bool CheckShowPlayerListFull() => m_showPlayerList.Count >= m_showPlayerNumLimit;

    /// <summary>Whether a player may be a full figure. With <paramref name="needAddList"/> he counts from now on.</summary>
    public bool CheckPlayerCanShow(long rid, bool needAddList)
    {
        var canShow = !CheckShowPlayerListFull() || m_showPlayerList.Contains(rid);
        if (needAddList)
        {
            Add(canShow ? m_showPlayerList : m_unShowPlayerList, rid);
        }
        return canShow;
    }

    public void DeleteShowPlayer(long rid)
    {
        if (!m_showPlayerList.Remove(rid))
        {
            m_unShowPlayerList.Remove(rid);
        }
    }

    /// <summary>The player whose skills a window shows is always a full figure.</summary>
    public void SetSkillReviewID(long id) => m_skillReviewID = id;

    /// <summary>Makes room: the oldest full figure who isn't preferred becomes a name.</summary>
    public void RemoveOneNonTeammate()
    {
        var index = m_showPlayerList.FindIndex(rid => !CheckIfShowFirst(rid));
        if (index >= 0)
        {
            Demote(m_showPlayerList[index]);
        }
    }

    public void HandleActorInSight(SceneActor actor)
    {
        if (actor is not PlayerActor { m_IsHero: false } player)
        {
            return;
        }
        var rid = player.m_SerialID;
        if (CheckShowPlayerListFull() && CheckIfShowFirst(rid))
        {
            RemoveOneNonTeammate();
        }
        var isShown = m_showPlayerList.Contains(rid);
        if (isShown ? m_showPlayerList.Count > m_showPlayerNumLimit : CheckShowPlayerListFull() && !player.NameObjectStatus)
        {
            Demote(rid);
        }
        else if (!isShown && !CheckShowPlayerListFull())
        {
            Promote(rid);
        }
        else if (!isShown)
        {
            // Whoever comes back as a name waits for a place again.
            Add(m_unShowPlayerList, rid);
        }
    }

    public void HandleActorUnSight(SceneActor actor)
    {
        if (actor is PlayerActor)
        {
            m_showPlayerList.Remove(actor.m_SerialID);
            m_unShowPlayerList.Remove(actor.m_SerialID);
        }
        if (m_showPlayerNumLimit >= m_showPlayerList.Count + ConstantsData.GetIntValue(FreePlacesConstant))
        {
            ResetShowPlayer();
        }
    }

    /// <summary>Fills free places, or clears those that are too many, the oldest first.</summary>
    public void ResetShowPlayer()
    {
        while (!CheckShowPlayerListFull() && m_unShowPlayerList.Count > 0)
        {
            Promote(m_unShowPlayerList[0]);
        }
        while (m_showPlayerList.Count > m_showPlayerNumLimit)
        {
            Demote(m_showPlayerList[0]);
        }
    }

    /// <summary>A name becomes a figure when its player joins the hero's team.</summary>
    public void HandleSomebodyJoinTeam(long rid)
    {
        if (m_unShowPlayerList.Contains(rid))
        {
            if (CheckShowPlayerListFull())
            {
                RemoveOneNonTeammate();
            }
            Promote(rid);
        }
    }

    private static void Add(List<long> list, long rid)
    {
        if (!list.Contains(rid))
        {
            list.Add(rid);
        }
    }

    private static void SendChangeModelEvent(long rid, bool isToNameObject)
    {
        var actor = ActorManager.Instance.GetActorByID(rid);
        actor?.SendActorComponentEvent(new ChangeModelEvent(isToNameObject));
        if (actor is PlayerActor player)
        {
            GameActorManager.ThisInstance.ShieldSinglePet(player, isToNameObject);
        }
    }

    private bool CheckIfShowFirst(long rid) => rid == m_skillReviewID || TeamSys.Instance.CheckIsTeamMate(rid)
        || (WeaponKingSys.Instance is { IsInWeaponKingDuel: true } kings && kings.DuelMgrModule.CheckIfShowFirst(rid));

    private void InitShowPlayer()
    {
        m_showPlayerNumLimit = QualitySys.Instance.ScreenShowNum;
        m_showPlayerList.Clear();
    }

    private void HandleSetScreenPeopleNum()
    {
        if (m_showPlayerNumLimit != QualitySys.Instance.ScreenShowNum)
        {
            m_showPlayerNumLimit = QualitySys.Instance.ScreenShowNum;
            ResetShowPlayer();
        }
    }

    private void Promote(long rid)
    {
        m_unShowPlayerList.Remove(rid);
        Add(m_showPlayerList, rid);
        SendChangeModelEvent(rid, false);
    }

    private void Demote(long rid)
    {
        m_showPlayerList.Remove(rid);
        Add(m_unShowPlayerList, rid);
        SendChangeModelEvent(rid, true);
    }
}
