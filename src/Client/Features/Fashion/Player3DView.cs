namespace Client;

/// <summary>
/// Shows a hero in a window, with weapon, wings and halo, or a married couple. It sits on "PlayerControl" and draws into
/// "PlayerRenderTexture" beside it, which feels the mouse. Models come when they are loaded; of several requests the last one counts.
/// </summary>
public sealed partial class Player3DView : Tarvo3DView
{
    private const string Picture = "PlayerRenderTexture", Stage = "uiPlayerPrefab", LoadFailed = "load resource failed:";

    /// <summary>The hero moves as he does with his weapon; else he only poses with it.</summary>
    public bool m_isAddWeaponAnim = true;
    public Vector3 m_playerLocalPos, m_localEuler;
    public Vector3 m_playerLocalPos1 = new(0.4f, 0, 0), m_playerLocalPos2 = new(-0.4f, 0, 0);

    private Node? uiPlayerPrefabTrans;
    private Node? gb;
    private string m_oldModel1 = "", m_oldModel2 = "";
    private int _lastRequest;

    /// <summary>The hero that was last asked for has not come yet.</summary>
    internal bool IsLoading { get; private set; }

    private Node? HeroRoot => uiPlayerPrefabTrans?.FindDeep("heroPrefabRoot");

    /// <param name="useWeapon">None for the main weapon.</param>
    /// <param name="curClothesModelName">Empty for the costume that is worn.</param>
    /// <param name="mCurWeaponIndex">The weapon's stars as they are, never as a section.</param>
    public void InitPlayer(EquipData? useWeapon, string curClothesModelName, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string? mHaloEffect)
    {
        var look = LookOf(useWeapon, curClothesModelName, sex, suitBuff, canRotate, scale, mCurWeaponIndex, mHaloEffect);
        if (PrepareStage(windowRoot, xOffset, storeType, isCouple: false))
        {
            HeroRoot!.Children.FirstOrDefault()?.DestroyNow();
            Request(look.Clothes, sex, tellsOfFailure: true, model => InitPlayerGb(gb = model, look));
            InitCameraTexture(true);
        }
    }

    public void InitPlayerAndWing(EquipData? useWeapon, string curClothesModelName, int wingID, Sex sex, RessStorgeType storeType, ResEquipSuitBuff? suitBuff,
        WindowRoot windowRoot, bool canRotate, int xOffset, float scale, int mCurWeaponIndex, string? mHaloEffect)
    {
        var look = LookOf(useWeapon, curClothesModelName, sex, suitBuff, canRotate, scale, mCurWeaponIndex, mHaloEffect);
        if (PrepareStage(windowRoot, xOffset, storeType, isCouple: false))
        {
            Request(look.Clothes, sex, tellsOfFailure: false, model => InitPlayerAndWingGb(gb = model, look, wingID));
            InitCameraTexture(true);
        }
    }

    /// <summary>A married couple, side by side and with empty hands.</summary>
    public void InitPlayerCouple(string clothesModelName1, Sex sex1, string clothesModelName2, Sex sex2, RessStorgeType storeType, WindowRoot windowRoot,
        bool canRotate, int xOffset, float scale)
    {
        if (!PrepareStage(windowRoot, xOffset, storeType, isCouple: true) || string.IsNullOrEmpty(clothesModelName1) || string.IsNullOrEmpty(clothesModelName2))
        {
            return;
        }
        var root = HeroRoot!;
        if (clothesModelName1 != m_oldModel1 || clothesModelName2 != m_oldModel2 || root.Find("Player1") == null || root.Find("Player2") == null)
        {
            Array.ForEach([.. root.Children], old => old.DestroyNow());
        }
        (m_oldModel1, m_oldModel2) = (clothesModelName1, clothesModelName2);
        CreatePlayerCoupleGb(1, new(clothesModelName1, sex1, canRotate, scale), m_playerLocalPos1);
        CreatePlayerCoupleGb(2, new(clothesModelName2, sex2, canRotate, scale), m_playerLocalPos2);
        InitCameraTexture(true);
    }

    private static Sex Own(Sex sex) => sex == Sex.None ? CAccMgr.Instance.Sex : sex;

    private static Look LookOf(EquipData? weapon, string clothes, Sex sex, ResEquipSuitBuff? suit, bool canRotate, float scale, int stars, string? halo)
    {
        weapon ??= EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal);
        return new(string.IsNullOrEmpty(clothes) ? FashionSys.Instance.getCurClothesModelName() : clothes, sex, canRotate, scale)
        {
            Weapon = EquipSys.CheckEquipAvailable(weapon) ? weapon : new(EquipSys.FirstWeapon),
            Stars = stars,
            Suit = suit,
            Halo = halo,
        };
    }

    /// <summary>
    /// Hands over a copy of the pool's template, or none. An idle instance would still carry what the world has done to it, and a stage
    /// changes its models in ways that the world must not inherit.
    /// </summary>
    private static void Fetch<T>(InstancePool<T> pool, string path, Func<bool> isWanted, Action<Node?> done) where T : InstanceObject, new() =>
        pool.PrefetchResource(path, false, (template, _, _, _) =>
        {
            if (isWanted())
            {
                done((template as Node)?.Copy());
            }
        });

    private void Request(string clothes, Sex sex, bool tellsOfFailure, Action<Node> dress)
    {
        var (actors, request) = (GameActorManager.ThisInstance, _lastRequest);
        var path = actors.GetFinalPlayerModelPath(ResourceMgr.GetRessTypePath(RessType.RT_Hero, clothes), Own(sex));
        IsLoading = true;
        Fetch(actors.ActorInstancePool, path, () => request == _lastRequest && !IsDestroyed && Enabled, model =>
        {
            IsLoading = false;
            if (model != null)
            {
                dress(model);
            }
            else if (tellsOfFailure)
            {
                Log.Error(LoadFailed + path);
            }
        });
    }

    private void InitPlayerGb(Node model, Look look) => Dress(model, look, null, 1);

    private void InitPlayerAndWingGb(Node model, Look look, int wingID) => Dress(model, look, WingSys.Instance.GetResWingByKeyID(wingID), look.Scale);

    private void Dress(Node model, Look look, ResWing? wing, float haloScale)
    {
        Array.ForEach([.. HeroRoot!.Children], old => old.DestroyNow());
        m_modelTrans = model;
        Place(model, "Player", m_playerLocalPos, look.Scale);
        ShowSuitFx(model, look.Suit);
        if (look.Weapon?.m_tableData is { } row)
        {
            foreach (var (hand, index) in (ReadOnlySpan<(string, int)>)[("weaponNodeRight", 1), ("weaponNodeLeft", 0)])
            {
                model.FindDeep(hand)?.DestroyChildren();
                if (row.model.ElementAtOrDefault(index) != 0)
                {
                    InitWeapon(EquipSys.Instance.getWeaponPrefab(look.Weapon, look.Stars, isRightHand: index == 1), model, hand, row.femaleModelScale,
                        look.Sex, m_isAddWeaponAnim);
                }
            }
        }
        if (wing != null)
        {
            InitWing(wing, model, "Bip001 Spine1", look.Sex);
        }
        Present(look);
        if (!string.IsNullOrEmpty(look.Halo))
        {
            AddHaloFx(model, look.Halo, haloScale);
        }
    }

    private void CreatePlayerCoupleGb(int index, Look look, Vector3 place)
    {
        if (HeroRoot!.Find($"Player{index}") is { } standing)
        {
            InitPlayerCoupleGb(standing, index, look, place);
        }
        else
        {
            Request(look.Clothes, look.Sex, tellsOfFailure: true, model => InitPlayerCoupleGb(model, index, look, place));
        }
    }

    private void InitPlayerCoupleGb(Node model, int index, Look look, Vector3 place)
    {
        Place(model, $"Player{index}", place, look.Scale);
        Present(look);
        Animate(model, TarvoTools.GetNoWeaponCtrlName(Own(look.Sex)))?.Play("idle");
    }

    /// <summary>Particles follow the scale of their nodes by themselves.</summary>
    private void Place(Node model, string name, Vector3 place, float scale)
    {
        (model.Name, model.Tag) = (name, "Untagged");
        model.SetParent(HeroRoot, false);
        model.SetLocal(place, Geometry.Rotation(m_localEuler), new(scale));
        model.SetActive(true);
        PutOnStage(model);
        model.FindDeep("MeshRenderer")?.GetOrAdd<ShaderController>();
        model.GetAllBelow<Collider>(withInactive: true).ForEach(collider => collider.Enabled = false);
    }

    private void Present(Look look)
    {
        WindowRoot.SetLayer(Node, m_window!.Node.Layer);
        Node.Get<CDragRotate>()?.Enabled = look.CanRotate;
        if (look.CanRotate)
        {
            var drag = Node.GetOrAdd<CDragRotate>();
            drag.Init(uiPlayerPrefabTrans, WindowCamera, true, Own(look.Sex), false, m_texture?.Node, look.Clothes);
            drag.m_isForbidenAnim = false;
        }
    }

    /// <summary>Also makes all earlier requests void. False when there is no stage to be had.</summary>
    private bool PrepareStage(WindowRoot window, int xOffset, RessStorgeType storeType, bool isCouple)
    {
        _lastRequest++;
        m_XOffset = xOffset;
        m_window = window;
        m_rootTrans = Node;
        m_rotationTrans = Node;
        if ((m_texture?.Node ?? Node.Parent?.FindDeep(Picture)) is not { } picture)
        {
            if (Attach(Make(RessType.RT_UIItem, Picture, storeType), Node.Parent) is not { } made)
            {
                return false;
            }
            (picture, made.Name, made.LocalPosition) = (made, Picture, Node.LocalPosition);
            WindowRoot.SetLayer(picture, window.Node.Layer);
        }
        picture.SetActive(true);
        m_texture = picture.GetOrAdd<TextureView>();
        Node.LocalScale = new(TarvoWindowMgr.Instance!.GetScreenHeight() / 2f);
        var isUnlock = !isCouple && window.m_currentWindowEnum == TarvoWindowEnum.weapon_unlock_ui_window;
        uiPlayerPrefabTrans ??= Node.Children.FirstOrDefault()
            ?? Attach(Make(RessType.RT_UIItem, isUnlock ? "uiPlayerPrefabWeaponUnlock" : Stage, storeType), Node);
        m_camera ??= Node.FindDeep("heroCamera")?.Get<Camera>();
        return HeroRoot != null;
    }

    /// <summary>What was asked for.</summary>
    private sealed record Look(string Clothes, Sex Sex, bool CanRotate, float Scale)
    {
        public EquipData? Weapon { get; init; }

        public int Stars { get; init; }

        public ResEquipSuitBuff? Suit { get; init; }

        public string? Halo { get; init; }
    }
}
