/*
 * Lets one previewed model be turned by drags and act on clicks, then fades it back to rest once
 * the action is nearly over. One of the Init methods has to run first; apart from Init itself they
 * go through Build, which fills the list of actions that RandomAnim draws from. RandomAnim and
 * PlayerAnimation end in Follow, which clears m_stop so that OnFrame watches the action, and
 * OnFrame sets m_stop again when it sends the model to rest. The static fields are shared by all
 * previews and let PlayDefaultAnim go on where the last one stopped.
 */
namespace Client;

/// <summary>Turns a shown model by drags, lets it act when it is clicked, and brings it back to rest.</summary>
public sealed class CDragRotate : Component
{
    private const string Idle = "idle", FightIdle = "fight_idle", Fight2Idle = "fight2idle";
    private const float NearlyOver = 0.95f, FadeSeconds = 0.1f, ProtectSeconds = 0.5f;

    /// <summary>What any preview showed last: the next one of the same model goes on from there.</summary>
    private static string m_lastModelStr = "", m_lastAnimName = "";
    /// <summary>
    /// OnFrame writes this on each frame in which there is an animator, and PlayDefaultAnim passes
    /// it on as the point to start from.
    /// </summary>
    private static float m_lastAnimProcess;

    public bool m_canDragRotate = true;
    public bool m_returnToIdle = true;

    /// <summary>Clicks play nothing.</summary>
    public bool m_isForbidenAnim;

    /// <summary>Pixels for each degree.</summary>
    public float m_rotationSpeed = 2;

    /// <summary>What it can do; the first is how it rests.</summary>
    private readonly List<string> m_randomAninLs = [];

    /// <summary>The player may have turned it since it was first shown.</summary>
    private bool _isShown;

    private Vector3 m_originalRotate;
    private Node? m_currentTrans;
    private Animator? m_animator, m_weaponAnimator;
    private WeaponController? m_weaponController;
    private CardState? m_cardState;

    /// <summary>No action is being followed.</summary>
    private bool m_stop = true;

    private bool m_clickProtect;
    /// <summary>
    /// -1 matches no index, so the first draw after Init rules out no action as a repeat.
    /// </summary>
    private int m_lastRandomIndex = -1;

    public enum CDragRotateType
    {
        Player,
        Card,
        Pet,
        Mount,
        Monster,
        Weapon,
        Shenqi,
    }

    /// <summary>
    /// Idle comes first and is therefore what default gives, so a caller of Card3DView.InitCard who
    /// names no type gets the resting pose.
    /// </summary>
    public enum InitModelAniType
    {
        Idle,
        Attack,
        Random,
    }

    public CDragRotateType m_dragType { get; private set; }

    public Camera? m_camera { get; private set; }

    public int m_cardId { get; private set; }

    /// <summary>
    /// Both ends count: with Start 1 and end 2, the times 1 and 2 are inside.
    /// </summary>
    public static bool IsInTime(float t, float Start, float end) => Start <= t && t <= end;

    /// <param name="trans">What turns.</param>
    /// <param name="camera">Through which it is seen.</param>
    /// <param name="isPlayer">It shows the player.</param>
    /// <param name="sex">Makes no difference.</param>
    /// <param name="isReset">Makes no difference.</param>
    /// <param name="rotationTrans">Where the mouse is felt; none for this node.</param>
    /// <param name="modelStr">Names the player's model.</param>
    public void Init(Node? trans, Camera? camera, bool isPlayer, Sex sex, bool isReset, Node? rotationTrans, string modelStr)
    {
        m_stop = true;
        if (trans == null)
        {
            return;
        }
        // The pose to return to is taken once per showing. If a second Init for the same node took
        // it again, a pose that the player had turned would become the one that OnDisabled
        // restores.
        if (!_isShown || trans != m_currentTrans)
        {
            (_isShown, m_currentTrans, m_originalRotate) = (true, trans, trans.LocalAngles);
        }
        m_camera = camera;
        m_lastRandomIndex = -1;
        m_clickProtect = false;
        (m_animator, m_weaponAnimator) = (trans.GetBelow<Animator>() ?? trans.GetBelow<Animator>(withInactive: true), null);
        // Root motion would let an action carry the model away from its place in the picture.
        m_animator?.RootMotion = false;
        EventSys.Instance.AddHandler(Event.EnableDragRotate, OnEnableDrag);
        var listener = Listener.Of(rotationTrans ?? Node);
        (listener.Drag, listener.Click) = (OnDrag, OnClick);
        if (isPlayer)
        {
            m_dragType = CDragRotateType.Player;
            m_weaponController = Node.GetBelow<WeaponController>();
            // Only RandomAnim plays on the weapon's animator as well; PlayerAnimation and the
            // fades in OnFrame leave it alone.
            m_weaponAnimator = m_weaponController?.Node.GetBelow<Animator>();
            Array.ForEach([Idle, "attack01", "attack02", "attack03"], AddRandomAnim);
            PlayDefaultAnim(modelStr);
        }
    }

    public void InitCardModel(Node? trans, Camera? camera, int cardID, InitModelAniType aniType, Node? rotationTrans)
    {
        Build(trans, camera, CDragRotateType.Card, rotationTrans, Idle);
        m_cardId = cardID;
        // The field is overwritten even when there is no row, so PlayerAnimation can't draw skills
        // from the card shown before. The list then holds nothing but idle, and no animation is
        // started here.
        if ((m_cardState = TableLoader.Instance.Find<CardState>(cardID)) == null)
        {
            return;
        }
        m_cardState.showanim.ForEach(AddRandomAnim);
        if (aniType == InitModelAniType.Random)
        {
            // The list is read when the timer fires and not now, so the draw uses whatever actions
            // are listed a second later.
            Later(1, () => PlayAniByModelAniType(aniType));
        }
        else
        {
            PlayAniByModelAniType(aniType);
        }
    }

    public void InitMiniHeroModel(Node? trans, Camera? camera, int monsterID) => BuildMonster(trans, camera, monsterID, Idle);

    public void InitMonsterModel(Node? trans, Camera? camera, int monsterID) =>
        BuildMonster(trans, camera, monsterID, Idle, "attack", "attack01", "skill01", "skill02");

    /// <summary>
    /// The forced call starts "standby", the first entry. With two entries a click can only draw
    /// index 1, "upgrade". petID makes no difference.
    /// </summary>
    public void InitPetModel(Node? trans, int petID, Camera? camera) => Build(trans, camera, CDragRotateType.Pet, null, "standby", "upgrade").RandomAnim(true);

    public void InitMountModel(Node? trans, Camera? camera) => Build(trans, camera, CDragRotateType.Mount, null, "upgrade").RandomAnim(true);

    public void InitYuxiModel(Node? trans, Camera? camera) => Build(trans, camera, CDragRotateType.Shenqi, null, "upgrade").RandomAnim(true);

    /// <summary>
    /// With no actions listed RandomAnim returns at once, so a weapon can be turned but does
    /// nothing on a click.
    /// </summary>
    public void InitWeaponModel(Node? trans, Camera? camera) => Build(trans, camera, CDragRotateType.Weapon, null);

    public void AddRandomAnim(string animName)
    {
        if (!m_randomAninLs.Contains(animName))
        {
            m_randomAninLs.Add(animName);
        }
    }

    public void ClearAnim() => m_randomAninLs.Clear();

    /// <summary>Plays one of its actions, never the same twice, unless one is under way. Forced, it plays the first.</summary>
    public void RandomAnim(bool force, Sex sex = Sex.None)
    {
        if (m_randomAninLs.Count == 0 || m_animator == null)
        {
            return;
        }
        // Resting in idle may be cut short at any time. Any other state has to be no longer
        // followed and at least 0.95 through, so quick clicks don't break off an action.
        if (m_animator.Status.Is(Idle) || (m_stop && m_animator.Status.Time >= NearlyOver))
        {
            var (count, index) = (m_randomAninLs.Count, 0);
            // Index 0 is the resting entry and is drawn only when forced or alone. With 4 entries
            // and 2 played last, the loop ends on 1 or 3. With 2 entries just index 1 is left, so
            // the repeat check has to be off or the loop would never end.
            while (!force && count > 1 && (index == 0 || (count > 2 && index == m_lastRandomIndex)))
            {
                index = Dice.Shared.Range(1, count);
            }
            m_lastRandomIndex = index;
            m_animator.Play(m_lastAnimName = m_randomAninLs[index]);
            m_weaponAnimator?.Play(m_lastAnimName);
        }
        // Runs even if no new action was started, so a click during an action renews the
        // protection and keeps it followed.
        Follow();
    }

    /// <summary>Plays an action, or one of the general's skills in its place.</summary>
    public void PlayerAnimation(string animName, bool isSkillAnim)
    {
        // This needs a card row, its monster and at least one skill. If the drawn skill has no row
        // or no name, the animName passed in is kept.
        if (isSkillAnim && m_cardState != null && TableLoader.Instance.Find<ResMonster>(m_cardState.monsterID)?.skill is [_, ..] skills)
        {
            animName = TableLoader.Instance.Find<ResSkill>(skills[Dice.Shared.Range(0, skills.Count)])?.AnimName ?? animName;
        }
        m_animator?.Play(animName);
        m_lastAnimName = animName;
        Follow();
    }

    /// <summary>
    /// Random skips the resting entry when there are others; a lone entry is played itself, and an
    /// empty list gives an empty name. It may repeat the last action, since it doesn't look at
    /// m_lastRandomIndex.
    /// </summary>
    public void PlayAniByModelAniType(InitModelAniType aniType) => PlayerAnimation(
        aniType switch
        {
            InitModelAniType.Random => m_randomAninLs.ElementAtOrDefault(m_randomAninLs.Count > 1 ? Dice.Shared.Range(1, m_randomAninLs.Count) : 0) ?? "",
            InitModelAniType.Attack => "attack",
            InitModelAniType.Idle => Idle,
            _ => "",
        },
        false);

    /// <summary>
    /// The same model goes on with the last action at its last point, and m_stop is cleared so that
    /// OnFrame still brings it to rest. Any other model starts in idle and needs no following.
    /// </summary>
    public void PlayDefaultAnim(string modelStr)
    {
        if (m_animator != null && modelStr == m_lastModelStr)
        {
            m_animator.Play(m_lastAnimName, m_lastAnimProcess);
            m_stop = false;
        }
        else
        {
            m_animator?.Play(Idle);
        }
        m_lastModelStr = modelStr;
    }

    public void PlayUIStand() => PlayIdle();

    public void PlayIdle() => MiniHeroPlayAction(m_lastAnimName = Idle);

    public void MiniHeroPlayAction(string animName) => m_animator?.Play(animName);

    public void PlayCardEquipSuccessAnim() => PlayListed(1);

    public void PlayCardAdvSuccessAnim() => PlayListed(0);

    public void PlayWeaponAnim() { }

    /// <summary>From now on the model strikes when an activity's window asks for it.</summary>
    public void ActAddHander() => EventSys.Instance.AddHandler(Event.UI_Msg_PlayActPlayerActionAnim, OnAct);

    protected override void OnFrame()
    {
        if (m_animator == null)
        {
            return;
        }
        var state = m_animator.Status;
        // Stored ahead of the early return, so that the point is also kept while nothing is
        // followed.
        m_lastAnimProcess = state.Time;
        if (m_clickProtect || m_stop || state.Time < NearlyOver || !m_returnToIdle)
        {
            return;
        }
        m_stop = true;
        var fights = m_dragType == CDragRotateType.Player && m_animator.HasState(FightIdle) && m_animator.HasState(Fight2Idle);
        if (fights && state.Is(FightIdle))
        {
            // A player goes home in two steps: "attack01" fades to "fight_idle" at 0.95, and that
            // fades to "fight2idle" once its Time is above 2. Until then m_stop becomes false
            // again, so the next frame checks anew.
            if (m_stop = state.Time > 2)
            {
                m_animator.FadeSeconds(Fight2Idle, FadeSeconds);
            }
        }
        else if (!state.Is(Idle) && !(fights && state.Is(Fight2Idle)))
        {
            m_lastAnimName = Idle;
            m_animator.FadeSeconds(fights ? FightIdle : Idle, FadeSeconds);
            if (fights)
            {
                // m_stop was set above and would end the following here. It is cleared after 0.3
                // seconds, when the fade of 0.1 seconds is over, so that the second step can come.
                Later(0.3f, FollowAgain);
            }
        }
    }

    protected override void OnDisabled()
    {
        if (m_currentTrans != null)
        {
            m_currentTrans.LocalAngles = m_originalRotate;
        }
        // The next Init takes the pose afresh, and clearing the shared model name makes the next
        // PlayDefaultAnim for a named model start from idle.
        _isShown = false;
        m_lastModelStr = "";
    }

    protected override void OnDestroyed() => EventSys.Instance?.RemoveHander(this);

    /// <summary>
    /// Init has to come before the list is filled and the type is set, because ClearAnim drops
    /// whatever an earlier use of this component had listed.
    /// </summary>
    private CDragRotate Build(Node? trans, Camera? camera, CDragRotateType type, Node? rotationTrans, params string[] actions)
    {
        Init(trans, camera, false, Sex.None, false, rotationTrans, "");
        ClearAnim();
        m_randomAninLs.AddRange(actions);
        m_dragType = type;
        return this;
    }

    private void BuildMonster(Node? trans, Camera? camera, int monsterID, params string[] actions)
    {
        // Beasts strike otherwise than people.
        Build(trans, camera, CDragRotateType.Monster, null, actions).m_randomAninLs.RemoveAll(action => m_animator?.HasState(action) == false);
        // The name is the monster's model path, so two monsters with the same model count as the
        // same one for PlayDefaultAnim. Without a row nothing is played.
        if (TableLoader.Instance.Find<ResMonster>(monsterID) is { } row)
        {
            PlayDefaultAnim(row.modelPath);
        }
    }

    private void PlayListed(int index)
    {
        if (index < m_randomAninLs.Count)
        {
            PlayerAnimation(m_randomAninLs[index], false);
        }
    }

    /// <summary>
    /// Just after Play the animator may still report the state before, with a Time past 0.95.
    /// Without the half second of protection OnFrame could take that for the end of the new action.
    /// </summary>
    private void Follow()
    {
        (m_clickProtect, m_stop) = (true, false);
        Later(ProtectSeconds, () => m_clickProtect = false);
    }

    private void FollowAgain() => m_stop = false;

    /// <summary>
    /// A timer can outlast this component, so the action is dropped if the component has been
    /// destroyed by then. Being disabled doesn't stop it.
    /// </summary>
    private void Later(float seconds, Action action) => TimerSys.Instance.AddTimerEventByLeftTime(
        () =>
        {
            if (!IsDestroyed)
            {
                action();
            }
        },
        seconds);

    private void OnDrag(Node touched, Vector2 delta)
    {
        if (Enabled && m_canDragRotate && m_currentTrans != null)
        {
            // Only sideways movement counts. At the default speed of 2, a drag of 90 pixels to
            // positive X turns the node by -45 degrees about its upright axis.
            m_currentTrans.LocalRotation *= Geometry.Rotation(0, -delta.X / m_rotationSpeed, 0);
        }
    }

    private void OnClick(Node touched)
    {
        if (Enabled && !m_isForbidenAnim)
        {
            RandomAnim(false);
        }
    }

    private void OnEnableDrag() => m_canDragRotate = true;

    private void OnAct()
    {
        Node.Angles = Node.Angles with { Y = -90 };
        PlayerAnimation("attack04", false);
        Later(2.5f, () => Node.Get<TweenRotation>()?.Restart());
    }
}
