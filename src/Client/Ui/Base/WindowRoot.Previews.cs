namespace Client;

/// <summary>Figures in a window: heroes, artifacts and generals, and the effects that they wear.</summary>
public partial class WindowRoot
{
    /// <summary>For an id or a star: the player's own.</summary>
    private const int Own = -1;

    private const int WeaponCostume = 2;
    private const string PlayerNode = "PlayerControl";
    private const string liangHuaTaiStr = "lianhuatai_prefab";

    private readonly List<Node> m_clothesFxTransList = [];

    private Camera? PreviewCamera => m_cameraStruct?.m_camera ?? Camera.Main;

    /// <summary>The player as he looks, or with other things tried on: -1 and a missing halo stand for his own.</summary>
    public void InitPlayerAndWingModel(int weaponId, int avatarId, int wingID, Node? heroTrans, RessStorgeType storeType = RessStorgeType.RST_Never,
        ResEquipSuitBuff? suitBuff = null, bool canRotate = true, int xOffset = 0, float scale = 1, int mCurWeaponStar = Own, string? mHaloEffectName = null)
    {
        var (equipment, fashion) = (EquipSys.Instance, FashionSys.Instance);
        var weapon = weaponId == Own ? fashion.getCurShowWeaponEquip() : new(weaponId);
        if (weaponId == Own && weapon?.m_equipID.equip_id != equipment.GetMainWeapon(WeaponSwapType.Normal)?.m_equipID.equip_id)
        {
            mCurWeaponStar = 1;
        }
        if (PackSys.Instance.GetAvatar(avatarId) is { is_fashion: WeaponCostume } blade)
        {
            (weapon, avatarId) = (int.TryParse(blade.prefeb, out var id) ? new(id) : null, Own);
        }
        if (avatarId == Own)
        {
            avatarId = fashion.curWearFashionID != 0 ? fashion.curWearFashionID
                : ShizhuangMainWindow.getCurSuitAvatarId(equipment.GetEquipedMinStar(true, null), CAccMgr.Instance.Sex);
        }
        if (weapon != null && PackSys.Instance.GetAvatar(FashionSys.OnHero(avatarId)) is { } costume)
        {
            StageOf(heroTrans)?.InitPlayerAndWing(weapon, costume.prefeb, wingID == Own ? WingSys.Instance.curWearWingID : wingID, (Sex)costume.sex, storeType,
                suitBuff, this, canRotate, xOffset, scale, mCurWeaponStar == Own ? equipment.GetEquipedMainWeaponStar() : mCurWeaponStar,
                mHaloEffectName ?? PackSys.Instance.GetCurHaloName());
        }
    }

    /// <summary>Another player, as the server describes him.</summary>
    public void InitPlayerAndWingModel(ScenePlayerData? scenePlayerData, Node? heroTrans, RessStorgeType storeType = RessStorgeType.RST_Never,
        ResEquipSuitBuff? suitBuff = null, bool canRotate = true, int xOffset = 0, float scale = 1, string? mHaloEffectName = null)
    {
        if (scenePlayerData is not { } player || new EquipData(player.m_weapon) is not { m_tableData: { } item } weapon
            || PackSys.Instance.GetAvatar(player.m_avatar) is not { } costume)
        {
            return;
        }
        var worn = player.m_weaponAvatars.TryGetValue(item.set, out var look) ? FashionSys.Instance.getWeaponModelData(look) : null;
        StageOf(heroTrans)?.InitPlayerAndWing(worn ?? weapon, costume.prefeb, player.m_wingID, (Sex)costume.sex, storeType, suitBuff, this, canRotate,
            xOffset, scale, worn != null ? 1 : player.m_mainweapon_star, mHaloEffectName ?? PackSys.Instance.GetCurHaloName());
    }

    public void InitPlayerModel(int weaponId, int avatarId, Node? heroTrans, RessStorgeType storeType = RessStorgeType.RST_Never,
        ResEquipSuitBuff? suitBuff = null, bool canRotate = true, int xOffset = 0, float scale = 1, int mCurWeaponStar = 0)
    {
        if (PackSys.Instance.GetAvatar(avatarId) is { } costume)
        {
            StageOf(heroTrans)?.InitPlayer(new(weaponId), costume.prefeb, (Sex)costume.sex, storeType, suitBuff, this, canRotate, xOffset, scale,
                mCurWeaponStar, "");
        }
    }

    public void InitPlayerPrefab(EquipData? useWeapon, string curClothesModelName, Node? heroTrans, Sex sex, RessStorgeType storeType,
        ResEquipSuitBuff? suitBuff, int mWeaponStarIndex, string mHaloEffect) =>
        StageOf(heroTrans)?.InitPlayer(useWeapon, curClothesModelName, sex, storeType, suitBuff, this, true, 0, 1, mWeaponStarIndex, mHaloEffect);

    public void InitPlayerAndWingPrefab(EquipData? useWeapon, string curClothesModelName, int wingID, Node? heroTrans, Sex sex, RessStorgeType storeType,
        ResEquipSuitBuff? suitBuff, int mWeaponStarIndex, string mHaloEffect) =>
        StageOf(heroTrans)?.InitPlayerAndWing(useWeapon, curClothesModelName, wingID, sex, storeType, suitBuff, this, true, 0, 1, mWeaponStarIndex,
            mHaloEffect);

    /// <summary>The player's portrait, in "PlayerControl".</summary>
    public void ShowPeopleAndWing(string curClothesModelName) => ShowPortrait(
        EquipSys.Instance.GetMainWeapon(WeaponSwapType.Normal), curClothesModelName, Sex.None, null, EquipSys.Instance.GetEquipedMainWeaponStar(), "");

    public void ShowOtherPeopleAndWing(EquipData mainWeapon, string curClothesModelName, Sex sex, DetailInfo info) => ShowPortrait(
        mainWeapon, curClothesModelName, sex, info, StarsOf(info, mainWeapon.m_equipID.equip_id), WeaponModelSys.getHaloEffect(info.fuwenInfo));

    /// <summary>Those of another player's weapon. Without any it looks as with one; 0 would take the stars of the hero's own weapon of that kind.</summary>
    protected static int StarsOf(DetailInfo info, int weapon) => Math.Max(1, RankSys.Instance.getCurWeaponStar(info.new_equips, weapon));

    /// <summary>Looks at the figure on a stand as the camera of an effect does.</summary>
    protected static void LookThrough(Node? shot, Node? stand)
    {
        if (stand?.FindDeep("heroCamera") is { } camera && shot?.Get<Camera>() is { } lens)
        {
            camera.LocalPosition = shot.LocalPosition;
            camera.Get<Camera>()?.FieldOfView = lens.FieldOfView;
            camera.Get<PostprocessChainBehavior>()?.Enabled = QualitySys.Instance.CheckEnableCameraEffect(CameraEffectType.Bloom);
        }
    }

    public void InitArtifactPrefab(string artifactName, Node? rotationTrans) => InitArtifactPrefabAndEffect(artifactName, rotationTrans, "");

    public void InitArtifactPrefabAndEffect(string artifactName, Node? rotationTrans, string effectName) =>
        InitArtifactPrefabAndEffect(artifactName, rotationTrans, effectName, Vector3.One);

    public void InitArtifactPrefabAndEffect(string artifactName, Node? rotationTrans, string effectName, Vector3 scale, string fabao_ball_effect_name = "")
    {
        if (!string.IsNullOrEmpty(artifactName) && (rotationTrans ?? GetTrans("artifactModelRoot")) is { } node)
        {
            node.SetActive(true);
            node.GetOrAdd<Artifact3DView>().InitArtifact(
                artifactName, node, scale, RessType.RT_Artifact, this, "artifactprefabroot", effectName, fabao_ball_effect_name);
        }
    }

    public void AddDragRotation(Node trans, bool canDragRotate = true, Sex sex = Sex.None, bool isReset = false)
    {
        var drag = DragOf(trans);
        drag.Init(trans, PreviewCamera, true, sex, isReset && m_cameraStruct != null, null, "");
        drag.m_canDragRotate = canDragRotate;
        drag.AddRandomAnim("idle");
    }

    public void AddPetDragRotation(Node trans, int petID, bool canDragRotate = true)
    {
        var drag = DragOf(trans);
        drag.m_canDragRotate = canDragRotate;
        drag.InitPetModel(trans, petID, PreviewCamera);
    }

    public CDragRotate AddCardDragRotation(Node trans, int cardID)
    {
        var drag = DragOf(trans);
        drag.InitCardModel(trans, PreviewCamera, cardID, CDragRotate.InitModelAniType.Idle, null);
        return drag;
    }

    /// <summary>A general with the glow of what he has reached, in a piece "card3dview".</summary>
    public void InitCardModel(Node? card3dViewTrans, CCardSys.CCard? card)
    {
        if (card3dViewTrans != null && card != null)
        {
            var effect = card.m_leapTime_Suc >= 1 ? Card3DView.LeapEffect : card.m_wakeUpSort >= 1 ? "fx_juexing_" + card.m_wakeUpSort : "";
            Card3DView.AddTo(card3dViewTrans).InitCard(card, effect, GetTrans(card3dViewTrans, "cardTexture"), this,
                GetTrans(card3dViewTrans, "cardpersonRoot"), aniType: CDragRotate.InitModelAniType.Attack);
        }
    }

    /// <summary>The effects of a costume's level, in place of those shown before.</summary>
    public void ShowClothesFX(Node? peopleTrans, int clothesHolelevel, float scale = 1)
    {
        m_clothesFxTransList.ForEach(effect => effect.SetActive(false));
        m_clothesFxTransList.Clear();
        if (peopleTrans?.GetBelow<Animator>() is { } figure && TableLoader.Instance.Find<ResAvatarUpgradeItem>(clothesHolelevel) is { } level)
        {
            UpdateBuffEffect(level.addbuff, figure.Node, 0, scale);
        }
    }

    /// <summary>Puts on a figure what a buff shows in the world.</summary>
    public void UpdateBuffEffect(int buffID, Node rootTrans, int buffSource, float scale = 1)
    {
        const int OverHead = 1, Body = 2, Feet = 3, Bone = 4, Middle = 5, Ground = 6;
        var buff = TableLoader.Instance.Find<ResBuff>(buffID);
        foreach (var row in buff?.fx ?? [])
        {
            (Node? Parent, float Height) place = row.pos switch
            {
                OverHead => (rootTrans, (rootTrans.Get<CharacterController>()?.Height ?? rootTrans.Get<BoxCollider>()?.Size.Y ?? 0) + 0.2f),
                Body => (rootTrans.FindDeep("Bip001"), 0),
                Feet => (rootTrans, 0.1f),
                Bone => (string.IsNullOrEmpty(row.boneName) ? rootTrans : rootTrans.FindDeep(row.boneName), 0),
                Middle or Ground => (rootTrans, 0),
                _ => (null, 0),
            };
            if (place.Parent != null && !string.IsNullOrEmpty(row.name))
            {
                AddFx(row.name, buff!.duration / 1000f, place.Parent, new(0, place.Height, 0), row.pos, buffID, buffSource, scale);
            }
        }
    }

    /// <summary>An effect that stays until its figure goes; those of source 0 go at the next <see cref="ShowClothesFX"/>.</summary>
    public void AddFx(string name, float time, Node parent, Vector3 pos, int type, int buffID, int buffSource, float scale = 1)
    {
        const int Ground = 6;
        if (parent.FindDeep(name) is not { } effect)
        {
            if (ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, name, overrideUseableFunc: _ => false) is not Node made)
            {
                Log.Error("Not Find buffFX" + name);
                return;
            }
            (effect = made).Name = name;
            RoundAreaRandomFx.InitIn(effect);
            TarvoUITools.SetParent(parent, effect);
            effect.LocalPosition = pos;
            var factor = scale < 1 ? scale * 0.5f : 1;
            foreach (var sparks in effect.GetAllBelow<ParticleSystem>(withInactive: true))
            {
                (sparks.StartSpeed, sparks.StartSize, sparks.Gravity) = (sparks.StartSpeed * factor, sparks.StartSize * factor, sparks.Gravity * factor);
            }
            if (type == Ground)
            {
                // It no longer moves with the figure, but still goes with the window.
                effect.SetParent(Node);
            }
        }
        if (buffSource == 0)
        {
            m_clothesFxTransList.Add(effect);
        }
        SetLayer(effect, parent.Layer);
        effect.SetActive(true);
    }

    /// <summary>Puts the lotus under a figure, unless the caller has one from the last call.</summary>
    public Node? ShowLianHuaTai(Node parentTrans, Node? lianHuaTaiGO, float scale = 1)
    {
        if (lianHuaTaiGO != null || ResourceMgr.GetInstantiateAsset(RessType.RT_SkillItem, liangHuaTaiStr, overrideUseableFunc: _ => false) is not Node lotus)
        {
            return lianHuaTaiGO;
        }
        lotus.SetParent(parentTrans, false);
        lotus.SetLocal(default, Quaternion.Identity, new(scale));
        SetLayer(lotus, parentTrans.Layer);
        return lotus;
    }

    private static CDragRotate DragOf(Node trans)
    {
        var drag = trans.GetOrAdd<CDragRotate>();
        drag.Enabled = true;
        return drag;
    }

    private Player3DView? StageOf(Node? heroTrans)
    {
        var node = heroTrans ?? GetTrans(PlayerNode);
        node?.SetActive(true);
        return node?.GetOrAdd<Player3DView>();
    }

    private void ShowPortrait(EquipData? weapon, string clothes, Sex sex, DetailInfo? info, int star, string halo)
    {
        var node = GetTrans(PlayerNode);
        node?.LocalScale = new(TarvoWindowMgr.Instance!.GetScreenHeight() / 2);
        InitPlayerPrefab(weapon, clothes, null, sex, RessStorgeType.RST_Never, EquipSys.Instance.GetSelfEquipSuitBuffItem(info), star, halo);
        if (node?.FindDeep("Player")?.FindDeep("shadow") is { } shadow)
        {
            shadow.LocalPosition = shadow.LocalPosition with { Y = 0.005f };
        }
    }
}
