namespace Client;

/// <summary>
/// Turns stick, keys and buttons into orders for the hero. The road of a move: the stick or a held key gives a direction on the screen,
/// <see cref="GetMoveDir"/> turns it into the world, and the hero's controller makes a state event of it.
/// </summary>
[RegisterSystem(typeof(FightInput), isInitNeed: false)]
public sealed partial class FightInput : TCoreSystem<FightInput>, IInitializeable, IUpdateable
{
    private readonly Dictionary<PlayerManualOperation, float> m_playerManualOpRecord = [];

    /// <summary>Skill keys that a kind of map forbids; none after the release.</summary>
    private Dictionary<enPworldMapType, List<string>>? m_ForbiddenSkillDic;

    private ActorController? m_PlayerController;

    /// <summary>The stick has reported in this frame.</summary>
    private bool m_JoyStickDown;

    /// <summary>The held direction keys: right and up are +1.</summary>
    public Vector2 m_KeyBoardDir { get; private set; }

    /// <summary>Not while a guide wants a button clicked, nor in a pause.</summary>
    private static bool CanSteer => !WindowRoot.CheckNeedClickBtn() && GameState.GetLevelStateType() != GameState.ELevelStateType.Level_Pause;

    public void Init()
    {
        EventSys.Instance.AddHandler(Event.PlayerInSceneOver, InitJoystickFunction);
        EventSys.Instance.AddHandler(Event.UI_Msg_Attack, HandleSkill);
        EventSys.Instance.AddHandler(Event.UI_Msg_DidSetWindowStatus, HandleWindowChange);
        m_ForbiddenSkillDic = [];
    }

    public void Release() => m_ForbiddenSkillDic = null;

    /// <summary>From now on this is the hero's controller.</summary>
    public void AttachController(ActorController playerController) => m_PlayerController = playerController;

    public void DetachController()
    {
        m_PlayerController = null;
        ForgetGoal();
    }

    /// <summary>The direction in the world for one on the screen: up is away from the camera.</summary>
    public Vector3 GetMoveDir(Vector2 axisDir)
    {
        if (Camera.Main is not { } camera)
        {
            return default;
        }
        var way = Vector3.Transform(new Vector3(axisDir.X, 0, axisDir.Y), camera.Node.Rotation) with { Y = 0 };
        return way == default ? default : Vector3.Normalize(way);
    }

    /// <summary>Takes the stick's reports.</summary>
    public void InitJoystickFunction() =>
        (JoystickTouch.On_JoystickMove, JoystickTouch.On_JoystickTouchUp, JoystickTouch.On_JoystickTap) = (On_JoystickMove, On_JoystickTouchUp, On_JoystickTap);

    public void RemoveJoyStickFunction() =>
        (JoystickTouch.On_JoystickMove, JoystickTouch.On_JoystickTouchUp, JoystickTouch.On_JoystickTap) = (null, null, null);

    /// <summary>Each frame while a finger is on the stick. However far it is out, the hero walks as fast.</summary>
    public void On_JoystickMove(bool isPress, Vector2 vec)
    {
        if (Camera.Main == null)
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_AnythingClick, null);
        m_JoyStickDown = isPress;
        if (vec == default || !CanSteer)
        {
            return;
        }
        EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, 1, new Vector3(vec, 0));
        m_PlayerController?.Move(GetMoveDir(vec));
    }

    public void On_JoystickTouchUp(bool isPress, Vector2 vec) => EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, 0, default(Vector3));

    public void On_JoystickTap(bool isPress, Vector2 vec)
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_AnythingClick, null);
        EventSys.Instance.AddEventNow(Event.UI_Msg_TouchAlpha, 0, default(Vector3));
    }

    /// <summary>Notes when the player himself last steered.</summary>
    public void RecordLastManualOperation(PlayerManualOperation operation)
    {
        m_playerManualOpRecord[operation] = GameRoot.m_gameTime;
        ForgetGoal();
    }

    /// <summary>Whether the player did one of these within the last seconds of the game; anything at all when none is named.</summary>
    public bool HasManualOperation(float time, params PlayerManualOperation[] operations)
    {
        if (operations.Length == 0)
        {
            return HasManualOperation(time, PlayerManualOperation.Move, PlayerManualOperation.Cast);
        }
        foreach (var operation in operations)
        {
            if (m_playerManualOpRecord.TryGetValue(operation, out var last) && GameRoot.m_gameTime - last < time)
            {
                return true;
            }
        }
        return false;
    }
}
