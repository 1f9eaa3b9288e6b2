/*
 * Builds the hero that matches the present choices and lets him perform. InitPlayerModel runs as a
 * routine: it waits for the stage node, gets the model of the look, arms both hands from the
 * profession's row, and for a show starts camera, moves, voice and effects. Models and weapons
 * stay below their parent nodes under fixed names, so a later choice finds them again instead of
 * loading them. The lists of weapon animators and effects describe only the latest run, and
 * RestHero ends the show.
 */
namespace Client;

/// <summary>The hero on the stage: his looks, his weapons, and the show of his skill.</summary>
public sealed partial class HandleCreateWindow
{
    private const string Suffix = "_create";
    private const string ShowState = "create";
    private const int WeaponQueue = 5;

    /// <summary>How much larger the sparks of a right-hand weapon are here than in the world.</summary>
    private const float SparkScale = 2.3f;

    /// <summary>
    /// Animators of the weapons now in the hands, emptied before arming. PlayShow starts them
    /// together with the hero so that both move in step.
    /// </summary>
    private readonly List<Animator> m_weaponAnimatorList = [];
    /// <summary>
    /// Effects of the latest show, kept so that UnActiveAllFX can hide them before the next one.
    /// </summary>
    private readonly List<Node> m_fxTrans = [];
    private CharacterLightController? m_LightController;

    /// <summary>
    /// Ordered by profession, which counts from 1: weapon 3 with a female hero plays
    /// Role/role_wand_female.
    /// </summary>
    private static readonly string[] s_voices = ["role_knife", "role_doubleknife", "role_wand", "role_bow", "role_qiangdun"];

    /// <summary>Puts the chosen hero on the stage. Those who stood there before wait, hidden, to be chosen again.</summary>
    private IEnumerator InitPlayerModel(bool isPlayAnimation)
    {
        while ((player_Pos ??= Scenes.Find("Player_pos")) == null)
        {
            yield return null;
        }
        // The camera rig takes its place on the stage first.
        yield return null;
        // Tested after the waits, because the stage or the choices may have changed meanwhile. The
        // last condition protects the index m_head - 1, and also ends the routine when the
        // profession has no looks.
        if (player_Pos is not { IsDestroyed: false } spot || m_curResCharacterCreate is not { } row || m_avatarList.Count < m_head)
        {
            yield break;
        }
        m_LightController = spot.GetOrAdd<CharacterLightController>();
        var id = m_avatarList[m_head - 1];
        if (TakeModel(spot, id) is not { } model)
        {
            Log.Error($"The look {id} has no model.");
            yield break;
        }
        m_weaponAnimatorList.Clear();
        // Each showing starts facing front, whatever turn the stage node had before.
        spot.LocalRotation = Quaternion.Identity;
        // Only a female hero's hands are scaled in InitWeapon, so the 1000 has no effect for a
        // male one.
        var scale = m_sex == Sex.Female ? row.femaleScale : 1000;
        // Entry 0 stands for the left hand and entry 1 for the right; 0 or a missing entry leaves
        // that hand empty. A list of 0 and 7 therefore arms the right hand only.
        var hands = new EquipData(row.equipId).m_tableData?.model ?? [];
        var (hasLeft, hasRight) = (hands.Count > 0 && hands[0] != 0, hands.Count > 1 && hands[1] != 0);
        // The order matters: each armed hand replaces the hero's moves, so with two weapons those
        // of the left one remain. The show below picks its camera by the same preference for the
        // left.
        Arm(hasRight, row.createPrefab, model, "weaponNodeRight", scale, true);
        Arm(hasLeft, row.createLeftPrefab, model, "weaponNodeLeft", scale, false);
        TarvoUITools.GetTrans(model, "plane")?.SetActive(false);
        if (isPlayAnimation && (hasLeft || hasRight))
        {
            PlayShow(model, TarvoTools.GetWeaponCtrlName(hasLeft ? row.createLeftPrefab : row.createPrefab, m_sex) + Suffix);
        }
        m_LightController.SetTarget(spot);
        // Also runs without a show, so that changing the look clears away the effects of the show
        // before.
        UnActiveAllFX();
        if (isPlayAnimation)
        {
            row.fx.ForEach(effect => Attach(effect, model));
        }
        spot.SetLayer(LayerConstants.Player, true);
    }

    /// <summary>
    /// Finds or loads the model of a look below the stage node, where each is named by its id.
    /// Returns null when the asset cannot be loaded; the other models are hidden by then.
    /// </summary>
    private Node? TakeModel(Node spot, int id)
    {
        var name = id.ToString();
        foreach (var child in spot.Children)
        {
            // The lights hang below the same node and must stay on whichever model is shown.
            if (child.Name is not "character_lights")
            {
                child.SetActive(child.Name == name);
            }
        }
        if (spot.Find(name) is { } known)
        {
            return known;
        }
        var look = TableLoader.Instance.Find<ResAvatar>(id)?.prefeb;
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_Hero, look + Suffix, RessStorgeType.RST_NONE) is not Node model)
        {
            return null;
        }
        (model.Name, model.Tag) = (name, "Untagged");
        TarvoUITools.SetParent(spot, model);
        // Reached only for a freshly loaded model; one that is found again already has its shader
        // controllers.
        foreach (var renderer in model.GetAllBelow<Renderer>(withInactive: true))
        {
            renderer.Node.GetOrAdd<ShaderController>();
        }
        // The stage node has a capsule collider of its own, added with the camera, so those of the
        // model are switched off.
        foreach (var collider in model.GetAllBelow<Collider>(withInactive: true))
        {
            collider.Enabled = false;
        }
        model.SetActive(true);
        return model;
    }

    private void Arm(bool isArmed, string weapon, Node model, string hand, int scale, bool isRight)
    {
        if (isArmed)
        {
            InitWeapon(weapon, model, hand, new() { X = scale, Y = scale, Z = scale }, m_sex, isRight);
            return;
        }
        // The hand itself stays active and only its contents are hidden, which removes a weapon
        // left there by another profession.
        var node = TarvoUITools.GetTrans(model, hand);
        node?.SetActive(true);
        SetActiveChildren(node, false);
    }

    /// <summary>Puts a weapon into a hand, and gives the hero the moves that belong to it.</summary>
    /// <param name="isMainCity">The sparks of the weapon are large.</param>
    private void InitWeapon(string weaponName, Node model, string nodeName, Scale scale, Sex sex, bool isMainCity)
    {
        if (TarvoUITools.GetTrans(model, nodeName) is not { } hand)
        {
            return;
        }
        hand.SetActive(true);
        // Weapons of earlier choices stay in the hand for reuse, so all are hidden before the
        // right one is shown.
        SetActiveChildren(hand, false);
        var weapon = hand.Find(weaponName);
        if (weapon == null)
        {
            weapon = ResourceMgr.GetInstantiateAsset(RessType.RT_Weanpon, weaponName, RessStorgeType.RST_NONE) as Node;
            if (weapon == null)
            {
                return;
            }
            EnlargeSparks(weapon, isMainCity ? SparkScale : 1);
        }
        weapon.SetActive(true);
        var animator = weapon.GetBelow<Animator>(withInactive: true);
        // A weapon with an animator takes part in the show and gets its own moves below; one
        // without gets an AttackCollision instead.
        if (animator != null)
        {
            weapon.GetOrAdd<WeaponController>();
            m_weaponAnimatorList.Add(animator);
        }
        else
        {
            weapon.GetOrAdd<AttackCollision>();
        }
        weapon.GetOrAdd<ShaderController>();
        weapon.Name = weaponName;
        TarvoUITools.SetParent(hand, weapon);
        weapon.SetLayer(LayerConstants.Player, true);
        // Sex.None stands for the sex of the account. Only female hands are resized, and a 0 on
        // any axis means normal size instead of a vanished weapon.
        if ((sex == Sex.None ? CAccMgr.Instance.Sex : sex) == Sex.Female)
        {
            hand.LocalScale = scale.X == 0 || scale.Y == 0 || scale.Z == 0 ? Vector3.One : scale.ToVector3() * Constants.VALUE_RATIO;
        }
        var moves = TarvoTools.GetWeaponCtrlName(weaponName, sex);
        if (animator != null)
        {
            TarvoTools.ReplaceAnimator(animator, Moves(RessType.RT_WeaponAnimController, "wc_" + moves));
        }
        // The animator may sit on the model or on a node below it.
        TarvoTools.ReplaceAnimator(model.Get<Animator>() ?? model.GetBelow<Animator>(), Moves(RessType.RT_WeanponController, moves + Suffix));
    }

    /// <summary>Once for each weapon: they are used again.</summary>
    private static void EnlargeSparks(Node weapon, float factor)
    {
        foreach (var sparks in weapon.GetAllBelow<ParticleSystem>(withInactive: true))
        {
            sparks.Node.GetOrAdd<TarvoRenderQueueController>().m_rendererQueue = WeaponQueue;
            sparks.StartSpeed *= factor;
            sparks.StartSize *= factor;
            sparks.Gravity *= factor;
        }
    }

    private static AnimationController? Moves(RessType kind, string name) =>
        TarvoTools.MovesOf(ResourceMgr.InitAsset(kind, name));

    private void PlayShow(Node model, string camera)
    {
        EventSys.Instance.AddEventNow(Event.CameraPlayAnimation, camera, camera.Contains("shuangdao") ? 0.9f : 0.95f);
        if (model.Get<Animator>() is { } animator)
        {
            animator.Culling = AnimatorCulling.Always;
            animator.Play(ShowState, 0.01f);
        }
        m_weaponAnimatorList.ForEach(weapon => weapon.Play(ShowState, 0.01f));
        PlayRoleAudioEffect(m_sex, m_weapon);
    }

    /// <summary>After the show the hero breathes again.</summary>
    private void RestHero() =>
        player_Pos?.Find(m_avatarList.ElementAtOrDefault(m_head - 1).ToString())?.Get<Animator>()?.FadeSeconds("idle", 0.5f);

    private void Attach(ResFXParam effect, Node model)
    {
        // An effect for camera_root hangs on the stage camera, which is null until the rig has
        // loaded; the others hang on a node of the hero. Without a carrier the effect is not
        // attached. A female hero uses the name with _female added.
        var carrier = effect.Node.Contains("camera_root") ? CameraTrans() : TarvoUITools.GetTrans(model, effect.Node);
        if (GetFxTransByName(effect.Name + (m_sex == Sex.Female ? "_female" : "")) is { } node && carrier != null)
        {
            node.SetLayer(LayerConstants.Player, true);
            node.SetActive(true);
            TarvoUITools.SetParent(carrier, node);
        }
    }

    private Node? GetFxTransByName(string name)
    {
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, name) is not Node effect)
        {
            return null;
        }
        effect.Name = name;
        m_fxTrans.Add(effect);
        return effect;
    }

    private void UnActiveAllFX()
    {
        m_fxTrans.ForEach(effect => effect.SetActive(false));
        m_fxTrans.Clear();
    }

    private static void PlayRoleAudioEffect(Sex sex, int weapon)
    {
        Log.Info($"play audio for sex, weapon:{sex}, {weapon}");
        // The Vietnamese edition has no voices here, and a sex other than male or female has none
        // to play.
        if (Version.Instance.CheckIsVietnam() || sex is not (Sex.Male or Sex.Female))
        {
            return;
        }
        if (weapon < 1 || weapon > s_voices.Length)
        {
            Log.Error($"no audio effect for sex, weapon:{sex}, {weapon}");
            return;
        }
        AudioSys.Instance?.PlayUniqueEffect($"Role/{s_voices[weapon - 1]}_{(sex == Sex.Male ? "male" : "female")}");
    }
}
