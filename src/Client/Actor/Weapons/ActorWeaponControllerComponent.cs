/*
 * Holds the weapon sets of one actor and decides which of them is current. InitData picks the
 * pieces, InitWeapon builds sets from them, and the curWeapon setter hands over from one set to
 * the next by calling UnActive on the old and Active on the new. The owner's events drive the
 * rest: a changed weapon, a preview, a spell, hiding, a hit, a new map. InitData has to run before
 * InitWeapon, which in turn only notes the set; the models are fetched when the figure is ready
 * and Renew activates it.
 */
namespace Client;

/// <summary>Decides which weapons a player's figure holds, and keeps them in step with his equipment, the fight and the place.</summary>
public sealed partial class ActorWeaponControllerComponent : SceneActorComponent
{
    private WeaponGameInstance? m_mainWeaponInstance;
    /// <summary>
    /// Built for the hero alone, so it stays null for other actors.
    /// </summary>
    private WeaponGameInstance? m_cutsceneWeaponInstance;
    private WeaponGameInstance? m_curWeapon;
    /// <summary>
    /// What IsShowWeapon last decided, after the veto of place and mount; the sets read it whenever
    /// they show a model.
    /// </summary>
    private bool m_isShowWeapon = true;

    /// <summary>The models of a weapon, and the animations that go with it.</summary>
    public readonly record struct WeaponModelInfo(string leftName, string rightName, string actorAnimCtrl, string weaponAnimCtrl, Vector3 scale);

    public override UpdateType m_UpdateType => UpdateType.Visiable;

    /// <summary>The set in the hands. Another one takes its place at once.</summary>
    public WeaponGameInstance? curWeapon
    {
        get => m_curWeapon;
        set
        {
            if (value != m_curWeapon)
            {
                // Must be read before UnActive, which clears ActorAnimController. If the next set
                // has the same path, it takes over the loaded controller instead of loading it
                // again.
                var (path, controller) = (m_curWeapon?.GetPlayerAnimControllerPath(), m_curWeapon?.ActorAnimController);
                m_curWeapon?.UnActive();
                m_curWeapon = value;
                value?.Active(path, controller);
            }
        }
    }

    /// <summary>Weapons show unless the place or a mount forbids it.</summary>
    public bool IsShowWeapon
    {
        get => m_isShowWeapon;
        set
        {
            // The value is only a wish: true in a horse race still ends as false. The models are
            // touched only when the outcome differs from the one before.
            var isShown = value && CheckNeedShowWeapon();
            if (isShown != m_isShowWeapon)
            {
                m_isShowWeapon = isShown;
                m_curWeapon?.SetWeaponActiveState();
            }
        }
    }

    /// <summary>A <see cref="WeaponGameInstance.DisappearType"/>.</summary>
    public int disapperType { get; private set; } = (int)WeaponGameInstance.DisappearType.All;

    /// <summary>The weapon in use.</summary>
    public EquipData? CurWeapon => m_curWeapon?.m_equipData;

    /// <summary>
    /// Null for an empty hand, and also while the pool has not yet delivered the model.
    /// </summary>
    public Node? CurWeaponRightTrans => m_curWeapon?.RightModel;

    public Node? CurWeaponLeftTrans => m_curWeapon?.LeftModel;

    public EquipData? MainWeapon { get; private set; }

    /// <summary>
    /// Kept as data only: no set of models is built for it here, since the hands show the main
    /// weapon.
    /// </summary>
    public EquipData? SecWeapon { get; private set; }

    /// <summary>-1 when nobody said.</summary>
    public int MainWeaponStar { get; private set; } = -1;

    public int SecondaryWeaponStar { get; private set; } = -1;

    public bool HasSecondWeapon => SecWeapon != null;

    public override void Initialize()
    {
        var owner = GetOwner();
        // InitWeapon makes the same test, so such an actor neither listens to events nor gets
        // sets.
        if (owner.NameObjectStatus)
        {
            return;
        }
        owner.RegisterComponentEvent<SkillWeaponAnimEvent>(HandleWeaponAnim);
        owner.RegisterComponentEvent<HitEvent>(HandleHit);
        // This event and the next are unregistered by name in UnInitialize, unlike the component
        // events, so another of their kind needs its own line there.
        owner.ActorUnInstEvent.RegisterHandler(HandleModelGone);
        owner.AfterActorChangePrefabEvent.RegisterHandler(HandleModelThere);
        owner.RegisterComponentEvent<ActorBattleChangeWeaponEvent>(HandleSwap);
        owner.RegisterComponentEvent<ActorChangeAnyWeaponEvent>(HandlePreview);
        owner.RegisterComponentEvent<ActorChangeWeaponEvent>(HandleChangeWeapon);
        owner.RegisterComponentEvent<ActorMogrifyWeaponEvent>(HandleMogrify);
        owner.RegisterComponentEvent<ActorHideWeaponEvent>(HandleHide);
        owner.RegisterComponentEvent<MapChangeEvent>(HandleMapChange);
        if (owner.m_IsHero)
        {
            EventSys.Instance.AddHandler(Event.EndCreateScene, Renew);
        }
    }

    public override void UnInitialize()
    {
        var owner = GetOwner();
        owner.RemoveHander(this);
        owner.ActorUnInstEvent.UnRegisterHandler(HandleModelGone);
        owner.AfterActorChangePrefabEvent.UnRegisterHandler(HandleModelThere);
        EventSys.Instance.RemoveHander(this);
        // Goes through the property so that UnActive gives the models back to the pool before the
        // references are dropped.
        curWeapon = null;
        (m_mainWeaponInstance, m_cutsceneWeaponInstance) = (null, null);
    }

    /// <summary>
    /// The weapons come from the first source that applies: the scene's description of the player,
    /// then the hero's own equipment, then the first weapon with no second one.
    /// </summary>
    public override void InitData(object data1)
    {
        if (data1 is not CreatePlayerParam player)
        {
            return;
        }
        if (player.m_sceneData is { } described)
        {
            // An id of 0 means no weapon: the main hand then gets FirstWeapon with -1 stars,
            // whatever star count came along, while the second weapon becomes null.
            MainWeapon = new(described.m_weapon == 0 ? EquipSys.FirstWeapon : described.m_weapon);
            MainWeaponStar = described.m_weapon == 0 ? -1 : described.m_mainweapon_star;
            SecWeapon = described.m_seconedWeapon == 0 ? null : new(described.m_seconedWeapon);
            SecondaryWeaponStar = described.m_seconedWeapon == 0 ? -1 : described.m_seconedWeapon_star;
        }
        else if (player.m_IsHero)
        {
            (MainWeapon, SecWeapon) = (GetMainWeaponById(0), GetSecWeaponById(0));
            MainWeaponStar = EquipSys.StarsOf(MainWeapon);
        }
        else
        {
            (MainWeapon, SecWeapon) = (new(EquipSys.FirstWeapon), null);
        }
    }

    public override void OnActorInst(BaseSceneActor actor) => InitWeapon();

    /// <summary>
    /// Written to the field, so neither the check of the place nor the current set is involved; the
    /// next model starts from "shown".
    /// </summary>
    public override void OnActorDestory(BaseSceneActor actor) => m_isShowWeapon = true;

    public override void Update(float deltaTime) => m_curWeapon?.Update();

    /// <summary>Makes the sets anew; they come into the hands once the model stands.</summary>
    public void InitWeapon()
    {
        var owner = GetOwner();
        if (owner.NameObjectStatus)
        {
            return;
        }
        // The field is set, not the property, so nothing is loaded yet. Active comes with Renew,
        // after AfterActorChangePrefabEvent, when there are bones to hang the models on. Without
        // this assignment Renew would find null and do nothing.
        m_curWeapon = m_mainWeaponInstance = Build(MainWeapon, EquipSys.Instance.getCurWeaponStarSection(MainWeaponStar));
        if (owner.m_IsHero)
        {
            // Without real user info the male animations are used. The set has a right-hand model
            // only and no EquipData, so spells and costumes leave it alone.
            var isFemale = CAccMgr.Instance.isRealUserInfo && CAccMgr.Instance.Sex != Sex.Male;
            m_cutsceneWeaponInstance = new(this, new("", DefaultModel, isFemale ? "female_interlude" : "male_interlude", "", Vector3.One), null);
        }
    }

    /// <summary>For scenes in which the hero acts.</summary>
    public void MarkCurWeaponToCutScene() => curWeapon = m_cutsceneWeaponInstance;

    /// <summary>
    /// Also ends a preview, because HandlePreview never stores its set as the main one.
    /// </summary>
    public void ReturToWeapon() => curWeapon = m_mainWeaponInstance;

    public void PlayAnimator(string name, float speed, bool isRepeated) => m_curWeapon?.PlayerAnimator(name, speed, isRepeated);

    public bool CheckNeedShowWeapon() =>
        MapMgr.Instance.CurrentMapType is not (enPworldMapType.enPworldMapType_HorseRace or enPworldMapType.enPworldMapType_SingleHorseRace)
        && !GetOwner().viewComponent.RideMount;

    /// <summary>The equipment or the server gives other weapons.</summary>
    public void ChangeWeapon(SCAreaUpdateWeapon? body)
    {
        if (body == null)
        {
            return;
        }
        // The old section has to be worked out before MainWeaponStar is overwritten on the next
        // line, or the two would always be equal.
        var (section, before) = (EquipSys.Instance.getCurWeaponStarSection(body.main_weapon_star), EquipSys.Instance.getCurWeaponStarSection(MainWeaponStar));
        MainWeaponStar = body.main_weapon_star;
        // A new set is needed only for another piece or another star section. If 3 and 4 stars
        // fall into one section, going from 3 to 4 updates the number and keeps the set.
        if (MainWeapon?.m_equipID.equip_id != body.weapon || section != before)
        {
            MainWeapon = GetMainWeaponById(body.weapon);
            m_mainWeaponInstance = Build(MainWeapon, section);
        }
        if (SecWeapon?.m_equipID.equip_id != body.assis_weapon)
        {
            SecWeapon = GetSecWeaponById(body.assis_weapon);
        }
        // Lets go of the old set and activates the new one. If the main set was kept and is
        // already in the hands, the setter does nothing; a preview or cutscene set gives way to
        // it.
        curWeapon = m_mainWeaponInstance;
        // The actor's scene data must name the same weapons as this component. Without attributes
        // or scene data, the skill list is left as it was too.
        if (GetOwner().attributeComponent is { scenePlayerData: { } described } attributes)
        {
            (described.m_weapon, described.m_seconedWeapon, described.m_mainweapon_star) = (body.weapon, body.assis_weapon, body.main_weapon_star);
            InitSkillList(attributes.creatureData, MainWeapon, SecWeapon, body.mainweaponSkills, body.secondaryweaponSkills);
        }
    }

    private void HandleChangeWeapon(ActorChangeWeaponEvent evt) => ChangeWeapon(evt.m_weaponInfo);

    private void HandleWeaponAnim(SkillWeaponAnimEvent evt) => PlayAnimator(evt.m_animName, 1, evt.m_isRepeated);

    /// <summary>
    /// The models hang on the figure's bones, so they go back to the pool when it goes. InitWeapon
    /// builds new sets for the next figure.
    /// </summary>
    private void HandleModelGone() => curWeapon = null;

    private void HandleModelThere() => Renew();

    private void HandleMapChange(MapChangeEvent evt) => IsShowWeapon = CheckNeedShowWeapon();

    private void HandleMogrify(ActorMogrifyWeaponEvent evt)
    {
        // Renew makes the set look up its models again, and that is where the spell's shape is
        // found. A preview is left out, as it ignores spells.
        if (m_curWeapon is { m_type: WeaponGameInstance.Type.Equip })
        {
            Renew();
        }
    }

    private void HandleHide(ActorHideWeaponEvent evt)
    {
        if (m_curWeapon != null)
        {
            // Has to come before IsShowWeapon, whose setter makes the set read this value to know
            // which hand to touch.
            disapperType = evt.disappearType;
            // An event that shows the weapons still leaves them hidden while the owner is
            // shielded.
            IsShowWeapon = !evt.isHide && !GetOwner().IsShield;
        }
    }

    /// <summary>
    /// The set is held only as the current one. MainWeapon and the main set stay as they are,
    /// though CurWeapon now reports the previewed piece.
    /// </summary>
    private void HandlePreview(ActorChangeAnyWeaponEvent evt) =>
        curWeapon = Build(GetMainWeaponById(evt.m_weaponInfo.weapon), evt.m_weaponInfo.main_weapon_star, WeaponGameInstance.Type.Preview);

    /// <summary>The hero takes his other weapon in a fight; the server follows.</summary>
    private void HandleSwap(ActorBattleChangeWeaponEvent evt)
    {
        if (!GetOwner().m_IsHero)
        {
            return;
        }
        // A swap has two events. The start only announces itself; the end asks the server. No set
        // changes here: the hands follow when an ActorChangeWeaponEvent reaches ChangeWeapon.
        if (evt.IsStart)
        {
            EventSys.Instance.AddEventNow(Event.ResetMainCamera, false);
            EventSys.Instance.AddEvent(Event.ChangeWeaponStart);
        }
        else
        {
            EquipSys.Instance.ReqSwapWeapon_noWaitSvr(WeaponSwapType.Normal, () => { }, 1);
            EventSys.Instance.AddEventNow(Event.ChangeWeaponEnd, MainWeapon?.m_tableData?.set);
        }
    }

    private void HandleHit(HitEvent evt)
    {
        var owner = GetOwner();
        if (evt.isHitOrHited || !SceneActorShowCtrlSys.Instance.CheckEnableFXPlayType(owner, FXPlayType.HitWhiteEffect))
        {
            return;
        }
        // The first hit puts a ShaderController on the model and later hits reuse it. An empty
        // hand is skipped.
        CurWeaponLeftTrans?.GetOrAdd<ShaderController>().HitLightOn();
        CurWeaponRightTrans?.GetOrAdd<ShaderController>().HitLightOn();
        if (owner.m_IsHero && MountSys.Instance.IsRide)
        {
            MountSys.Instance.ChangeRideState(false, false, null);
        }
    }

    /// <summary>
    /// Hands the set its own path and controller, so a loaded controller is kept and only the
    /// models are looked up again. Before the first load the controller is null, and Active fetches
    /// it.
    /// </summary>
    private void Renew() => m_curWeapon?.Active(m_curWeapon.GetPlayerAnimControllerPath(), m_curWeapon.ActorAnimController);

    /// <summary>
    /// Only settles the names; nothing is loaded until the set is activated.
    /// </summary>
    private WeaponGameInstance Build(EquipData? weapon, int section, WeaponGameInstance.Type type = WeaponGameInstance.Type.Equip) =>
        new(this, ParseWeaponData(GetOwner(), weapon, section), weapon) { m_type = type };
}
