namespace Client;

/// <summary>Clicks on the ground: the hero walks there, and a mark shows where it is.</summary>
public partial class FightInput
{
    private const float StopDistance = 0.2f;

    private Node? _goalMark;
    private int _walks;

    /// <summary>Where the player has clicked while the hero could not walk.</summary>
    private Vector3? _nextGoal;

    /// <summary>Sends the hero to the ground below a pixel of the screen, as soon as he may walk.</summary>
    public void WalkToPixel(Vector2 pixel)
    {
        // In the photo mode a click leads back to the main screen.
        if (GameRoot.m_screenShotMode || m_PlayerController == null || WindowRoot.CheckNeedClickBtn() || GroundAt(pixel) is not { } goal
            || SceneNavComponent.IsRefused(SceneNavType.Manual) || m_PlayerController.m_disableInput)
        {
            return;
        }
        MarkGoal(goal);
        if (m_PlayerController.MayWalk)
        {
            WalkTo(goal);
            return;
        }
        ActorManager.Instance?.GetHeroActor()?.SendActorComponentEvent(new ActorAIEvent(false));
        _nextGoal = goal;
    }

    private void WalkTo(Vector3 goal)
    {
        _nextGoal = null;
        BaseUI.AddNavTarget("");
        // The walk before this one may end only now.
        var walk = ++_walks;
        void Unmark(bool isThere)
        {
            if (walk == _walks && !EngineObject.IsGone(_goalMark))
            {
                _goalMark?.SetActive(false);
            }
        }
        EventSys.Instance.AddEventNow(Event.DORNIK2_PlayerGotoPos, new SceneNavRequest(goal, Unmark, StopDistance, SceneNavType.Manual));
    }

    /// <summary>A click that still waits counts no more.</summary>
    private void ForgetGoal()
    {
        if (_nextGoal != null && !EngineObject.IsGone(_goalMark))
        {
            _goalMark?.SetActive(false);
        }
        _nextGoal = null;
    }

    private static Vector3? GroundAt(Vector2 pixel)
    {
        const int Solid = 1 << LayerConstants.Ground | 1 << LayerConstants.Building;
        const float InFront = 0.6f;
        if (Camera.Main is not { } camera)
        {
            return null;
        }
        var (start, way) = camera.ScreenRay(pixel);
        if (!Physics.Ray((Vector3)start, way, out var hit, camera.Far, Solid, triggers: false))
        {
            return null;
        }
        // A click on a house means the ground before it.
        return hit.Node.Layer == LayerConstants.Ground ? hit.Point : TarvoTools.FindGround(hit.Point - (way * InFront));
    }

    private void MarkGoal(Vector3 goal)
    {
        if (EngineObject.IsGone(_goalMark))
        {
            _goalMark = (ResourceMgr.InitAsset(RessType.RT_MapElement, "fx_goto", RessStorgeType.RST_Always) as Node)?.Copy();
        }
        // Effects start anew when they are switched on.
        _goalMark?.SetActive(false);
        if (_goalMark != null)
        {
            _goalMark.Position = goal + new Vector3(0, 0.05f, 0);
            _goalMark.SetActive(true);
        }
    }
}
