/*
 * Shows a panel beside a clicked team mate with what the player may do: befriend him, look at him,
 * kick him or hand him the lead. InitAndShowMemberTips leaves its arguments in static fields and
 * opens the window, and InitWindow turns the place into the member's ID. Each action looks the
 * member up again by that ID, so nothing is done to one who has left meanwhile.
 */
namespace Client;

/// <summary>What can be done with a team mate, beside his place.</summary>
public sealed class HandleTeamMemberTipsWindow : TeamWindow
{
    private static int m_memberIndex = -1;
    private static Node? m_showTrans;
    private static TarvoScollView? m_scollView;
    private static TarvoLimitScrollView? m_limitScrollView;

    private Node? m_rooTrans;

    /// <summary>Places shift while the window is open; it stays with whom it was opened for.</summary>
    private long _rid;

    private TeamPVEMember? Member => Teams.TeamMemberForId(_rid);

    /// <param name="index">The member's place in the team.</param>
    /// <param name="trans">What was clicked.</param>
    /// <param name="scrollView">The list that holds it, if it is of this kind.</param>
    /// <param name="limitScrollView">Or of this.</param>
    public static void InitAndShowMemberTips(int index, Node? trans, TarvoScollView? scrollView, TarvoLimitScrollView? limitScrollView)
    {
        // OpenWindow carries none of these values, so they must be set before the call; InitWindow
        // and InitPos read them from the fields.
        m_memberIndex = index;
        m_showTrans = trans;
        m_scollView = scrollView;
        m_limitScrollView = limitScrollView;
        OpenWindow(TarvoWindowEnum.newteam_membertips_ui_window);
    }

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, hasScrollView: false);
        base.InitWindow(open, state);
        if (open)
        {
            // Without a team, or with an index that has no member, the ID becomes 0.
            _rid = Teams.TeamInfo?.members.ElementAtOrDefault(m_memberIndex)?.rid ?? 0;
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_add":
                AddFriend();
                break;
            case "btn_look":
                LookMemeber();
                break;
            case "btn_kick":
                KickPeopel();
                break;
            case "btn_setLeader":
                UpdateToCapter();
                break;
            case "back":
                CloseSelf();
                break;
        }
    }

    private void InitWindowDetail()
    {
        if (TeamOrClose() == null)
        {
            return;
        }
        m_rooTrans = GetTrans("member_show_tips")!;
        // If the clicked node is gone, the mate has left or he is the player himself, the panel
        // keeps the state it has.
        if (m_showTrans is not { IsDestroyed: false } || Member == null || _rid == CAccMgr.Instance.RID)
        {
            return;
        }
        // The leader gets member_show_tips and its two buttons, the others get member_show_tips2.
        foreach (var name in (string[])["btn_kick", "btn_setLeader", "member_show_tips"])
        {
            SetActive(m_rooTrans.Find(name), Teams.IsLeader);
        }
        SetActive(m_rooTrans.Find("member_show_tips2"), !Teams.IsLeader);
        SetGray(m_rooTrans.Find("btn_add"), FriendSys.Instance.IsInFriendList(_rid));
        InitPos(m_rooTrans, m_showTrans);
    }

    /// <summary>At the right edge of what was clicked. What its list has drifted sideways does not count.</summary>
    private void InitPos(Node root, Node clicked)
    {
        const int UsualWidth = 100;
        root.Position = TarvoUILayerMgr.GetNodePositionByTrans(clicked, m_cameraStruct!.m_camera);
        // The first kind of list wins if both are given. With neither, list is null and the drift
        // is zero.
        var (list, isVertical) = m_scollView?.GetScrollView() is { } view ? (view.Node, view.Movement == ScrollMovement.Vertical)
            : (m_limitScrollView?.Node, m_limitScrollView?.Direction == LimitScrollViewDirection.SVD_Vertical);
        var drift = (list?.LocalPosition ?? default) * (isVertical ? Vector3.UnitX : Vector3.UnitY);
        // Only the drift across the scrolling direction is taken off. With a vertical list at (30,
        // 400), a clicked width of 120 and the panel at (200, 50), x becomes 200 - 30 + 60 = 230
        // and y stays 50.
        root.LocalPosition = (root.LocalPosition - drift + (Vector3.UnitX * ((clicked.Get<Widget>()?.Width ?? UsualWidth) / 2))) with { Z = 0 };
    }

    private void AddFriend()
    {
        if (Member != null)
        {
            FriendSys.Instance.SendAddFriend(_rid);
            CloseSelf();
        }
    }

    private void LookMemeber()
    {
        if (Member != null)
        {
            OtherRoleInfo.View(_rid);
        }
    }

    private void KickPeopel()
    {
        const int RidesAlongText = 2400130;
        // RidesAlong also shows a tip, so it is asked last, when nothing else stands against the
        // kick.
        if (Teams.IsLeader && Member != null && !RidesAlong(RidesAlongText))
        {
            Teams.HandleKickMember(_rid, () => CloseSelf(), InitWindowDetail);
        }
    }

    private void UpdateToCapter()
    {
        const int NotHereText = 1600054, RidesAlongText = 2400116;
        if (!Teams.IsLeader)
        {
            return;
        }
        // Both bounds are exclusive, so this covers maps 100001 to 399999 of this type. There the
        // lead cannot be handed over, and the window closes after the tip.
        if (MapMgr.Instance is { CurrentMapType: enPworldMapType.enPworldMapType_OnlienFuben, CurrentMapID: > 100000 and < 400000 })
        {
            ShowTips(NotHereText);
            CloseSelf();
        }
        else if (Member != null && !RidesAlong(RidesAlongText))
        {
            Teams.HandleSetTeamLeader(_rid, () => CloseSelf());
        }
    }

    /// <summary>
    /// Tells the player the reason itself, so that callers only have to stop when it returns true.
    /// </summary>
    private bool RidesAlong(int text)
    {
        var rides = MountSys.Instance.IsMyFollowers(_rid);
        if (rides)
        {
            ShowTips(text);
        }
        return rides;
    }
}
