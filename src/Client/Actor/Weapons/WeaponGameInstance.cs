/*
 * Brings one weapon set into an actor's hands and takes it out again. Active loads the animation
 * controllers, lets FindModels choose the model names and has Arm request each from the pool;
 * InitWeaponModel then hangs the delivered model on its bone. UnActive returns the models and
 * forgets the controllers. Loads can finish after the set was dropped, so their callbacks test
 * m_isActive first. Whether and in which hand weapons are shown is read from the component, which
 * also calls Update to bring finished motions back to rest.
 */
namespace Client;

/// <summary>
/// One set of weapons as it hangs in an actor's hands: a model for each, and the animations that go with the series. Models come from the pool
/// when the set becomes current, and go back after.
/// </summary>
public sealed class WeaponGameInstance
{
    private const string Models = ResourcePathConst.WEAPON_ROOT_PATH;
    private const string Animations = ResourcePathConst.PLAYER_ANIMCONR_PATH;

    private readonly ActorWeaponControllerComponent m_weaponComponent;
    /// <summary>
    /// The animators of both hands together. InitWeaponModel fills it and Active empties it.
    /// </summary>
    private readonly List<Animator> m_weaponAnimtorList = [];
    private readonly string m_playerControllerName;
    /// <summary>
    /// Put on the hand bone, not on the model, whose own scale is kept at one.
    /// </summary>
    private readonly Vector3 m_scale;
    /// <summary>
    /// Borrowed from the pool, and null until the model has arrived. It leaves this field only
    /// through Return, which gives it back.
    /// </summary>
    private InstanceObject? m_weaponRightPrefab;
    private InstanceObject? m_weaponLeftPrefab;
    private AnimationController? m_weaponController;
    /// <summary>
    /// False from UnActive to the next Active. Loads that land in between are discarded.
    /// </summary>
    private bool m_isActive = true;
    /// <summary>
    /// While true, Update leaves the animators alone, so a looping motion is not cut off at its
    /// end.
    /// </summary>
    private bool m_isAnimRepteated;

    public WeaponGameInstance(ActorWeaponControllerComponent component, in ActorWeaponControllerComponent.WeaponModelInfo info, EquipData? equipData)
    {
        m_weaponComponent = component;
        m_playerControllerName = info.actorAnimCtrl;
        LeftWeaponName = info.leftName;
        RightWeaponName = info.rightName;
        WeaponAnimName = info.weaponAnimCtrl;
        m_scale = info.scale;
        m_equipData = equipData;
    }

    public enum Type
    {
        Equip = 0,

        /// <summary>Shown in a costume window only.</summary>
        Preview = 1,
    }

    /// <summary>Which hand follows the switch that hides weapons.</summary>
    public enum DisappearType
    {
        All = 1,
        LeftWeapon = 2,
        RightWeapon = 3,
        /// <summary>
        /// Works like All: SetWeaponActiveState compares only with 2 and 3, so 1 and 4 both address
        /// the two hands.
        /// </summary>
        Both = 4,
    }

    /// <summary>
    /// Equip when not given, as for the cutscene set.
    /// </summary>
    public Type m_type { get; init; }

    /// <summary>The piece that it belongs to; none for the weapon of a scene.</summary>
    public EquipData? m_equipData { get; }

    public string LeftWeaponName { get; }

    public string RightWeaponName { get; }

    public string WeaponAnimName { get; }

    /// <summary>
    /// Null until the load is done and again after UnActive. The component passes it on to the next
    /// set.
    /// </summary>
    public AnimationController? ActorAnimController { get; private set; }

    public Node? LeftModel => m_weaponLeftPrefab?.m_GameObject;

    public Node? RightModel => m_weaponRightPrefab?.m_GameObject;

    private SceneActor Owner => m_weaponComponent.GetOwner();

    /// <summary>In peaceful places, figures move in a simpler way.</summary>
    public static string GetWeaponAnimCtrlName(string name) =>
        MapMgr.Instance.CurrentMapType is enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_MainCity
            or enPworldMapType.enPworldMapType_Mine or enPworldMapType.enPworldMapType_GuildLord ? name + "_simple" : name;

    /// <summary>
    /// The path depends on the map at the moment of the call: "bow" gives bow_simple.prefab in the
    /// main city and bow.prefab elsewhere in the world. No name gives null, and Active then leaves
    /// the figure's animations as they are.
    /// </summary>
    public static string? GetAnimatorControllerPathFromName(string? name) =>
        string.IsNullOrEmpty(name) ? null : $"{Animations}{GetWeaponAnimCtrlName(name)}.prefab";

    public string? GetPlayerAnimControllerPath() => GetAnimatorControllerPathFromName(m_playerControllerName);

    /// <summary>Puts the weapons into the hands and gives the figure its animations.</summary>
    /// <param name="previousPath">The animations that the figure has now.</param>
    /// <param name="previous">The same, loaded.</param>
    public void Active(string? previousPath, AnimationController? previous)
    {
        (m_isActive, m_isAnimRepteated) = (true, false);
        // Renew calls Active on a set that is already in use, and InitWeaponModel adds the
        // animators anew; without this they would be listed twice.
        m_weaponAnimtorList.Clear();
        if (GetPlayerAnimControllerPath() is { } path)
        {
            // The figure already has these animations, so the controller is only noted. The path
            // alone is not enough: it also matches while nothing has been loaded yet.
            if (path == previousPath && previous != null)
            {
                ActorAnimController = previous;
            }
            else
            {
                Load(path, InitPlayerAnim);
            }
        }
        // Requested before the models, because InitWeaponModel gives each animator the controller
        // as it stands at that moment. A renewed set keeps the one it has.
        if (WeaponAnimName.Length > 0 && m_weaponController == null)
        {
            Load($"{ResourcePathConst.WEAPON_ANIM_PATH}{WeaponAnimName}.prefab", controller => m_weaponController = controller);
        }
        var (left, right) = FindModels();
        Arm(left, false);
        Arm(right, true);
    }

    /// <summary>Gives the figure the weapon's animations back, after a ride.</summary>
    public void AttachPlayerAim()
    {
        // Call it once IsRide is false; during a ride InitPlayerAnim only stores the controller.
        if (ActorAnimController is { } controller)
        {
            InitPlayerAnim(controller);
        }
    }

    public void UnActive()
    {
        // Cleared so that loads still under way come to nothing: controllers are ignored, and late
        // models go straight back to the pool.
        m_isActive = false;
        Return(ref m_weaponRightPrefab);
        Return(ref m_weaponLeftPrefab);
        (ActorAnimController, m_weaponController) = (null, null);
    }

    /// <summary>Shows or hides the models as the component says.</summary>
    public void SetWeaponActiveState()
    {
        // With LeftWeapon (2) the right hand gets null, so Show leaves it as it is and only the
        // left one follows IsShowWeapon. RightWeapon (3) is the mirror case.
        var hand = (DisappearType)m_weaponComponent.disapperType;
        Show(hand == DisappearType.RightWeapon ? null : LeftModel);
        Show(hand == DisappearType.LeftWeapon ? null : RightModel);
    }

    /// <summary>Plays a state on the moving parts of the weapons.</summary>
    public void PlayerAnimator(string name, float speed, bool isRepeated)
    {
        // Holds for the whole set, not for one animator, until the next call or Active.
        m_isAnimRepteated = isRepeated;
        foreach (var animator in m_weaponAnimtorList)
        {
            animator.Speed = speed;
            animator.Play(name.Length == 0 ? "idle" : name);
        }
    }

    /// <summary>Weapons fall back to rest when a motion is over.</summary>
    public void Update()
    {
        for (var i = 0; i < m_weaponAnimtorList.Count && !m_isAnimRepteated; i++)
        {
            // A time above 0.99 counts as finished. Idle itself is excepted, or it would be
            // started again and again.
            if (m_weaponAnimtorList[i] is { IsRunning: true } animator && !animator.Status.Is("idle") && animator.Status.Time > 0.99f)
            {
                animator.Play("idle");
            }
        }
    }

    /// <summary>
    /// Takes the field by reference to empty it along with the return, so the same model can't be
    /// handed to the pool twice.
    /// </summary>
    private static void Return(ref InstanceObject? model)
    {
        GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(model);
        model = null;
    }

    private void Load(string path, Action<AnimationController> loaded)
    {
        void Take(EngineObject? asset, string? error, string from, object? param)
        {
            // The controller is taken from the Animator of a loaded node. If the set was dropped
            // or any part is missing, nothing is called and the present animations stay.
            if (m_isActive && asset is Node holder && holder.Get<Animator>()?.Controller is { } controller)
            {
                loaded(controller);
            }
        }
        // Only a real piece of a real user is loaded in the background, the hero's first. The
        // cutscene set has no piece and takes the other way.
        if (CAccMgr.Instance.isRealUserInfo && m_equipData != null)
        {
            ResourceManager.Instance.LoadResourceAsync(
                path, typeof(Node), Take, null, Owner.m_IsHero ? CoroutineJobQueue.JobPriority.High : CoroutineJobQueue.JobPriority.Normal);
        }
        else
        {
            ResourceManager.Instance.LoadResource(path, typeof(Node), Take);
        }
    }

    /// <summary>A rider's animations belong to his mount.</summary>
    private void InitPlayerAnim(AnimationController controller)
    {
        // Stored before the test for a mount, so that AttachPlayerAim can apply it after the ride.
        ActorAnimController = controller;
        if (Owner is PlayerActor { mountComponent.IsRide: false, m_ActorController: not null } player)
        {
            player.viewComponent.m_AnimationContext.SetAnimator(controller, true);
        }
    }

    /// <summary>The models that are really shown: those of a spell first, then those of a costume.</summary>
    private (string Left, string Right) FindModels()
    {
        // Previews and sets without a table row show exactly the names they were built with.
        if (m_type == Type.Preview || m_equipData?.m_tableData is not { } item)
        {
            return (LeftWeaponName, RightWeaponName);
        }
        var attributes = Owner.attributeComponent;
        // A spell counts only for its own series: one with set 2 does nothing to a weapon of set
        // 3.
        if (attributes.WeaponMogrify is { } spell && spell.set == item.set)
        {
            return (spell.leftModel, spell.rightModel);
        }
        // Both the costume's key and its table row must match the weapon's series. An empty fx or
        // fx_r list gives "", which makes Arm empty that hand.
        return attributes.WeaponAvatar?.TryGetValue(item.set, out var costume) == true
            && FashionSys.Instance.getWeaponModelData(costume)?.m_tableData is { } row && row.set == item.set
            ? (row.fx.FirstOrDefault() ?? "", row.fx_r.FirstOrDefault() ?? "")
            : (LeftWeaponName, RightWeaponName);
    }

    private void Arm(string name, bool isRight)
    {
        // An alias for the field of this hand, so what Return does to it below changes the field
        // itself.
        ref var held = ref isRight ? ref m_weaponRightPrefab : ref m_weaponLeftPrefab;
        if (name.Length == 0)
        {
            Return(ref held);
            ClearHand(isRight, null);
            return;
        }
        var wanted = $"{Models}{name}.prefab";
        // The right model is already held, but it must be set up again because Active has emptied
        // the list of animators.
        if (held != null && held.m_ResourcePrefabPath == wanted)
        {
            InitWeaponModel(held, isRight);
            return;
        }
        // Noted before Return clears the field; it is the first fallback below.
        var before = held?.m_ResourcePrefabPath;
        Return(ref held);
        var path = QualitySys.Instance.ModifyResourcePathByQualitySet(QualityType.PlayerQuality, wanted, true, true);
        // The variant for the quality setting is used only if it exists, otherwise the plain
        // model.
        path = ResourceManager.Instance.ContaintsResources(path) ? path : wanted;
        // With no such model, the hand gets back what it held before, or the default weapon for
        // that side if it was empty.
        if (!GameActorManager.IsThere(path))
        {
            path = before ?? $"{Models}{(isRight ? WeaponSys.Instance.GetDefaultRightWeapon() : WeaponSys.Instance.GetDefaultLeftWeapon())}.prefab";
        }
        GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(path, (weapon, _, _, _, _) => InitWeaponModel(weapon, isRight), null, false);
    }

    private void InitWeaponModel(InstanceObject? weapon, bool isRight)
    {
        if (weapon?.m_GameObject is not { IsDestroyed: false } model)
        {
            return;
        }
        // The set was dropped while the model was on its way. Nobody else would return it, so it
        // goes back here.
        if (!m_isActive)
        {
            GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(weapon);
            return;
        }
        if (isRight)
        {
            m_weaponRightPrefab = weapon;
        }
        else
        {
            m_weaponLeftPrefab = weapon;
        }
        foreach (var animator in model.GetAllBelow<Animator>())
        {
            TarvoTools.ReplaceAnimator(animator, m_weaponController);
            m_weaponAnimtorList.Add(animator);
            animator.Play("idle");
        }
        model.SetLayer(Owner.m_IsHero ? LayerConstants.SafeArea : LayerConstants.Weapon, Owner.m_IsHero);
        // Removes whatever else hangs on the bone. The model itself is excepted, as it already
        // hangs there when it is reused.
        ClearHand(isRight, model);
        Owner.viewComponent.SetParentByPlayerTrans(model, Bone(isRight));
        // The size comes from the bone: with m_scale (2, 2, 2) and the model at one, the weapon
        // appears twice as large.
        model.LocalScale = Vector3.One;
        // Comes last so that a model arriving while weapons are hidden is hidden too.
        SetWeaponActiveState();
    }

    private static string Bone(bool isRight) => isRight ? "weaponNodeRight" : "weaponNodeLeft";

    private void ClearHand(bool isRight, Node? except)
    {
        // If the figure lacks the bone, nothing is scaled or cleared.
        if (Owner.viewComponent.GetTransByPlayerTrans(Bone(isRight)) is { } hand)
        {
            hand.LocalScale = m_scale;
            foreach (var held in hand.Children)
            {
                if (held != except)
                {
                    held.Destroy();
                }
            }
        }
    }

    private void Show(Node? model)
    {
        // Null also stands for a hand that the switch doesn't concern, so it must leave things
        // unchanged.
        if (model is not { IsDestroyed: false })
        {
            return;
        }
        model.SetActive(m_weaponComponent.IsShowWeapon);
        if (m_weaponComponent.IsShowWeapon)
        {
            // For a shielded owner the node stays active and only its renderers are turned off.
            foreach (var renderer in model.GetAllBelow<Renderer>())
            {
                renderer.Enabled = !Owner.IsShield;
            }
            SceneActorShowCtrlSys.Instance.CheckEnableCarryFXEffect(Owner, model);
        }
    }
}
