namespace Client;

/// <summary>
/// Shows a hero in a window, with weapon, wings and halo. It sits on "PlayerControl" and draws into "PlayerRenderTexture" beside it, which
/// feels the mouse. The weapon's stars come as they are, never as a section.
/// </summary>
public sealed class Player3DView : Tarvo3DView
{
    private const string Picture = "PlayerRenderTexture";
    private const int EffectQueue = 5;

    /// <summary>The hero moves as he does with his weapon; else he only poses with it.</summary>
    public bool m_isAddWeaponAnim = true;
    public Vector3 m_playerLocalPos, m_localEuler;

    private Node? uiPlayerPrefabTrans;

    public void InitPlayer(EquipData? useWeapon, string curClothesModelName, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string mHaloEffect) =>
        InitPlayerAndWing(useWeapon, curClothesModelName, 0, sex, storeType, suitBuff, windowRoot, canRotate, xOffset, scale, mCurWeaponIndex, mHaloEffect);

    public void InitPlayerAndWing(EquipData? useWeapon, string curClothesModelName, int wingID, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string mHaloEffect)
    {
        string clothes = string.IsNullOrEmpty(curClothesModelName) ? FashionSys.Instance.getCurClothesModelName() : curClothesModelName;
        if (PrepareStage(windowRoot, xOffset) is not { } spot)
        {
            return;
        }
        InitCameraTexture(true);
        if (Make(RessType.RT_Hero, clothes) is not { } model)
        {
            Log.Error("load resource failed:" + clothes);
            return;
        }
        Array.ForEach([.. spot.Children], old => old.DestroyNow());
        (m_modelTrans, model.Name) = (model, "Player");
        model.SetParent(spot, false);
        model.SetLocal(m_playerLocalPos, Geometry.Rotation(m_localEuler), new(scale));
        model.SetActive(true);
        model.FindDeep("plane")?.SetActive(false);
        model.FindDeep("MeshRenderer")?.GetOrAdd<ShaderController>();
        model.GetAllBelow<Collider>(withInactive: true).ForEach(collider => collider.Enabled = false);
        ShowSuitFx(model, suitBuff);
        sex = sex == Sex.None ? CAccMgr.Instance.Sex : sex;
        var weapon = useWeapon ?? EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal);
        Arm(model, EquipSys.CheckEquipAvailable(weapon) ? weapon : new(EquipSys.FirstWeapon), mCurWeaponIndex, sex);
        if (TableLoader.Instance.Find<ResWing>(wingID) is { } wing)
        {
            InitWing(wing, model, "Bip001 Spine1", sex);
        }
        if (!string.IsNullOrEmpty(mHaloEffect) && Attach(RessType.RT_SkillItem, mHaloEffect, model) is { } halo)
        {
            WindowRoot.AutoSizeParticle(halo, scale);
        }
        WindowRoot.SetLayer(Node, windowRoot.Node.Layer);
        Node.Get<CDragRotate>()?.Enabled = canRotate;
        if (canRotate)
        {
            var drag = Node.GetOrAdd<CDragRotate>();
            drag.Init(uiPlayerPrefabTrans, WindowCamera, true, sex, false, m_texture?.Node, clothes);
            drag.m_isForbidenAnim = false;
        }
    }

    /// <summary>A married couple, side by side.</summary>
    [Pending]
    public void InitPlayerCouple(string clothesModelName1, Sex sex1, string clothesModelName2, Sex sex2, RessStorgeType storeType, WindowRoot windowRoot,
        bool canRotate, int xOffset, float scale)
    {
    }

    /// <summary>Never one that another stage has hidden.</summary>
    private static Node? Make(RessType kind, string name) => ResourceMgr.GetInstantiateAsset(kind, name, overrideUseableFunc: _ => false) as Node;

    private static Node? Attach(RessType kind, string name, Node? mount)
    {
        if (mount == null || Make(kind, name) is not { } thing)
        {
            return null;
        }
        thing.SetParent(mount, false);
        thing.SetLocal(default, Quaternion.Identity, Vector3.One);
        thing.SetActive(true);
        thing.GetAllBelow<ParticleSystem>(withInactive: true).ForEach(sparks => sparks.Node.GetOrAdd<TarvoRenderQueueController>().m_rendererQueue = EffectQueue);
        return thing;
    }

    private static void ShowSuitFx(Node parent, ResEquipSuitBuff? suitBuff)
    {
        var effects = suitBuff is { ID: not 0 } ? EquipSys.GetEquipBuffTableData(suitBuff.addbuff)?.fx : null;
        effects?.FindAll(fx => !string.IsNullOrEmpty(fx.boneName)).ForEach(fx => Attach(RessType.RT_SkillItem, fx.name, parent.FindDeep(fx.boneName)));
    }

    private static void InitWing(ResWing rw, Node player, string Nodename, Sex sex)
    {
        var wing = Attach(RessType.RT_Wing, rw.Model, player.FindDeep(Nodename));
        wing?.SetLocal(new(rw.OffX, rw.OffY, rw.OffZ), Geometry.Rotation(new Vector3(rw.PosX, rw.PosY, rw.PosZ)), new(sex == Sex.Female ? rw.FemaleScale : rw.maleScale));
        wing?.Get<Animator>()?.Play(sex == Sex.Female ? "female_idle" : "male_idle");
    }

    private void Arm(Node model, EquipData weapon, int stars, Sex sex)
    {
        var row = weapon.m_tableData!;
        foreach (var (hand, index) in new[] { (model.FindDeep("weaponNodeRight"), 1), (model.FindDeep("weaponNodeLeft"), 0) })
        {
            string name = EquipSys.Instance.getWeaponPrefab(weapon, stars, isRightHand: index == 1);
            if (row.model.ElementAtOrDefault(index) == 0 || Attach(RessType.RT_Weanpon, name, hand) is not { } held)
            {
                continue;
            }
            if (held.GetBelow<Animator>() != null)
            {
                held.GetOrAdd<WeaponController>();
            }
            if (sex == Sex.Female && row.femaleModelScale is { X: not 0, Y: not 0, Z: not 0 } size)
            {
                hand!.LocalScale *= new Vector3(size.X, size.Y, size.Z) / 1000;
            }
            var animator = model.Get<Animator>();
            animator?.Culling = AnimatorCulling.Always;
            string moves = TarvoTools.GetWeaponCtrlName(m_isAddWeaponAnim ? name : "idle", sex);
            TarvoTools.ReplaceAnimator(animator, ResourceMgr.InitAsset(RessType.RT_WeanponController, moves) as AnimationController);
            if (!m_isAddWeaponAnim)
            {
                animator?.Play(name.Split('_')[0] + "_idle");
            }
        }
    }

    /// <summary>Gives the node that the hero stands on.</summary>
    private Node? PrepareStage(WindowRoot window, int xOffset)
    {
        (m_XOffset, m_window, m_rootTrans, m_rotationTrans) = (xOffset, window, Node, Node);
        if ((m_texture?.Node ?? Node.Parent?.FindDeep(Picture)) is not { } picture)
        {
            if (Attach(RessType.RT_UIItem, Picture, Node.Parent) is not { } made)
            {
                return null;
            }
            (picture, made.Name, made.LocalPosition) = (made, Picture, Node.LocalPosition);
            WindowRoot.SetLayer(picture, window.Node.Layer);
        }
        picture.SetActive(true);
        m_texture = picture.GetOrAdd<TextureView>();
        Node.LocalScale = new(TarvoWindowMgr.Instance!.GetScreenHeight() / 2f);
        uiPlayerPrefabTrans ??= Attach(
            RessType.RT_UIItem, window.m_currentWindowEnum == TarvoWindowEnum.weapon_unlock_ui_window ? "uiPlayerPrefabWeaponUnlock" : "uiPlayerPrefab", Node);
        m_camera ??= Node.FindDeep("heroCamera")?.Get<Camera>();
        return uiPlayerPrefabTrans?.FindDeep("heroPrefabRoot");
    }
}
