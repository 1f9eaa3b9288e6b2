/*
 * Builds a small stage with a camera for one model and shows what it sees as a picture in a
 * window. The public Init methods look up a table row, work out size, offset and rotation, and
 * hand them to the private InitMonster, which gets a stage from StageOf and a model from MakeModel
 * and puts the model on the stage's spot. Methods whose figure can be turned then call Finish,
 * which must come after InitMonster because it enables the CDragRotate that StageOf has disabled.
 * m_path and m_effectPath remember what is shown, so a repeated call only refreshes the picture.
 */
namespace Client;

/// <summary>
/// Shows a general, a townsman, a beast or a thing in a window. The piece "card3dview" has the nodes that it needs: the picture "cardTexture",
/// and "cardpersonRoot", which the stage hangs on and which feels the mouse.
/// </summary>
[ScriptVisible]
public sealed class Card3DView : Tarvo3DView
{
    public const string LeapEffect = "fx_wujiang_zhibian_ui";

    private const string CardStage = "cardprefabroot", ShadowStage = "cardprefabshadowroot", MountStage = "mountprefabroot";
    private const string TalkStage = "talkNPCroot", BeastStage = "monsterPrefabRoot";
    private const string Spot = "cardModelRoot";
    private const int SealOffsetConstant = 908618, EffectQueue = 5;

    private static readonly Vector3 s_aslant = new(0, -35, 0);

    /// <summary>Place and size of the next effect on the model.</summary>
    public Vector3 m_effectOffset;
    /// <summary>
    /// Set this and the offset before an Init method: AddFX reads them while the model is built,
    /// and a repeated call with the same model and effect doesn't reach it.
    /// </summary>
    public float m_effectScale = 1;

    /// <summary>
    /// m_path holds the name that GetAccessablePetPrefabName gave back, which may differ from the
    /// one asked for.
    /// </summary>
    private string m_path = "", m_effectPath = "";

    /// <summary>Two views in one window need different ones, before they are filled.</summary>
    public int XOffset { set => m_XOffset = value; }

    /// <summary>
    /// Three constants in a row give x, y and z: 908618, 908619 and 908620.
    /// </summary>
    private static Vector3 SealOffset =>
        new(ConstantsData.GetValue(SealOffsetConstant), ConstantsData.GetValue(SealOffsetConstant + 1), ConstantsData.GetValue(SealOffsetConstant + 2));

    /// <summary>What turns with the whole stage. One that stands aside would swing out of sight with the node that it hangs on.</summary>
    private Node? Turntable => m_XOffset == 0 ? m_rotationTrans : m_rootTrans;

    /// <summary>
    /// A node that already has a view gives back the same one, along with the stages in its slots.
    /// </summary>
    public static Card3DView AddTo(Node trans) => trans.GetOrAdd<Card3DView>();

    public void InitCard(CCardSys.CCard card, Node? textureTrans, WindowRoot windowRoot, Node? rotationTrans, bool ignoreScale = false,
        bool hasShadow = false, CDragRotate.InitModelAniType aniType = default) =>
        InitCard(card, "", textureTrans, windowRoot, rotationTrans, ignoreScale, hasShadow, aniType);

    public void InitCard(CCardSys.CCard card, string effect, Node? textureTrans, WindowRoot windowRoot, Node? rotationTrans, bool ignoreScale = false,
        bool hasShadow = false, CDragRotate.InitModelAniType aniType = default)
    {
        if (NeedMonster(card.m_monsterID) is { } row)
        {
            // A card that has leapt at least once shows LeapEffect, whatever effect the caller
            // asked for.
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, ignoreScale ? 1 : card.m_modelSize, default, default,
                hasShadow ? ShadowStage : CardStage, effect: card.m_leapTime_Suc >= 1 ? LeapEffect : effect);
            // The null makes CDragRotate listen on its own node, which is m_rotationTrans.
            Finish(hasShadow)?.InitCardModel(Turntable, WindowCamera, card.m_id, aniType, null);
        }
    }

    public void InitTalk(int monsterId, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1)
    {
        if (NeedMonster(monsterId) is { } row)
        {
            // There is no Finish here, so a CDragRotate that StageOf disabled stays off, and a
            // talking figure can't be dragged or clicked.
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, scale, default, default, TalkStage,
                row.modelPathType switch { 1 => RessType.RT_Pet, 2 => RessType.RT_Mount, _ => RessType.RT_MonsterPrefab });
        }
    }

    /// <summary>
    /// Only the model's name is taken from the row; its UIScale, Offset and Rotate have no effect
    /// here.
    /// </summary>
    public void InitTalkMount(ResMount mount, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1) =>
        InitMonster(mount.Model, windowRoot, textureTrans, rotationTrans, scale, default, default, TalkStage, RessType.RT_Mount);

    public void InitPlayer(string curPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1) =>
        InitPlayer(curPath, windowRoot, textureTrans, rotationTrans, TalkStage, scale);

    public void InitPlayer(string curPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, string rootName, float scale = 1) =>
        InitMonster(curPath, windowRoot, textureTrans, rotationTrans, scale, default, default, rootName, RessType.RT_Hero);

    public void InitMount(ResMount mount, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1, bool hasShadow = false) =>
        InitMount(mount, "", windowRoot, textureTrans, rotationTrans, scale, hasShadow);

    public void InitMount(ResMount mount, string effect, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1,
        bool hasShadow = false)
    {
        static Vector3 Of(ResVector3? way) => way == null ? default : new(way.x, way.y, way.z);
        // The row's size and the caller's multiply: a UIScale of 0.9 with a scale of 0.8 gives
        // 0.72. A missing Offset or Rotate counts as zero.
        InitMonster(mount.Model, windowRoot, textureTrans, rotationTrans, mount.UIScale * scale, Of(mount.Offset), Of(mount.Rotate),
            hasShadow ? ShadowStage : MountStage, RessType.RT_Mount, effect: effect);
        m_modelTrans?.FindDeep("piaodai")?.SetActive(false);
        // The model itself turns here, not the stage, so the rotation from the row is part of the
        // pose that CDragRotate returns to.
        Finish(hasShadow)?.InitMountModel(m_modelTrans, WindowCamera);
    }

    public void InitShenqi(ResShenqi shenqi, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1, bool hasShadow = false)
    {
        // The row gives a place, or zero if it has none, and a turn about the upright axis only.
        InitMonster(shenqi.prefab, windowRoot, textureTrans, rotationTrans, scale, shenqi.uiposition is { } at ? new(at.X, at.Y, at.Z) : default,
            new(0, shenqi.uirotationY, 0), hasShadow ? ShadowStage : MountStage, RessType.RT_Artifact);
        Finish(hasShadow)?.InitYuxiModel(m_modelTrans, WindowCamera);
    }

    public void InitYuxi(ResShenqi shenqi, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1, bool hasShadow = false)
    {
        // Unlike InitShenqi, this takes the place from SealOffset and ignores the row's position
        // and rotation.
        InitMonster(shenqi.prefab, windowRoot, textureTrans, rotationTrans, scale, SealOffset, default, hasShadow ? ShadowStage : MountStage,
            RessType.RT_Artifact);
        Finish(hasShadow)?.InitYuxiModel(m_modelTrans, WindowCamera);
    }

    public void InitNewYuxi(string modelName, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans)
    {
        InitMonster(modelName, windowRoot, textureTrans, rotationTrans, 1, SealOffset, default, ShadowStage, RessType.RT_Artifact);
        Finish(false)?.InitYuxiModel(m_modelTrans, WindowCamera);
    }

    public void InitNpc(int npcId, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, Vector3 offset, float scale = 1)
    {
        // A missing NPC or monster shows nothing and logs nothing, because Monster passes a null
        // id through as a null row.
        if (Monster(TableLoader.Instance.Find<ResNPC>(npcId)?.monsterID) is { } row)
        {
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, scale, offset, default);
        }
    }

    public void InitPetWithAction(
        int petId, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, Vector3 offset, float scale = 1, bool hasShadow = false, int flag = 1)
    {
        if (TableLoader.Instance.Find<ResPet>(petId) is { } pet && Monster(pet.monsterid) is { } row)
        {
            // modelUIsize is in hundredths: 80 with a scale of 1 gives 0.8. The lift is part of
            // the model's offset here, whereas InitPet raises the spot beneath the model.
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, pet.modelUIsize / 100f * scale, offset + Lift(pet), s_aslant,
                BeastStage, KindOfPet(row), flag);
            Finish(hasShadow)?.InitPetModel(m_modelTrans, petId, WindowCamera);

            // It stands on the ground that takes its shadow.
            if (m_modelTrans is { } model && m_camera?.Node.Parent?.FindDeep("ShadowReceiver") is { } ground)
            {
                ground.Position = model.Position;
            }
        }
    }

    public void InitPet(int petId, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale = 1, bool hasShadow = false, int flag = 1)
    {
        if (TableLoader.Instance.Find<ResPet>(petId) is { } pet && Monster(pet.monsterid) is { } row)
        {
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, pet.modelUIsize / 100f * scale, default, s_aslant, BeastStage,
                KindOfPet(row), flag);
            Finish(hasShadow)?.InitMonsterModel(Turntable, WindowCamera, row.ID);
            // Has to follow InitMonster, which puts the spot in place. The position is assigned
            // and not added, so showing the pet again doesn't raise it further.
            m_rotationTrans?.FindDeep(Spot)?.LocalPosition = Lift(pet);
        }
    }

    public void InitMiniHero(
        int miniHeroID, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, int actionIndex = -1, float scale = 1, bool hasShadow = false,
        int flag = 1)
    {
        var hero = TableLoader.Instance.Find<ResTravelMonster>(miniHeroID);
        // A negative index takes the hero's own UImodel, any other the monster of that action. An
        // index past the end finds no monster, and nothing is shown.
        if (Monster(actionIndex < 0 ? hero?.UImodel : hero?.action.ElementAtOrDefault(actionIndex)?.monsterID) is { } row)
        {
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, scale, default, s_aslant, BeastStage, KindOfPet(row), flag, keepsSize: true);
            Finish(hasShadow)?.InitMiniHeroModel(Turntable, WindowCamera, row.ID);
            // The stage stays in its slot between calls, so a lift left on the spot by InitPet has
            // to be taken back.
            m_rotationTrans?.FindDeep(Spot)?.LocalPosition = default;
        }
    }

    public void InitWildBoss(int monsterID, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, Vector3 rot, float scale = 1)
    {
        if (NeedMonster(monsterID) is { } row)
        {
            InitMonster(row.modelPath, windowRoot, textureTrans, rotationTrans, scale, default, rot, BeastStage);
            Finish(false)?.InitMonsterModel(Turntable, WindowCamera, monsterID);
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Without this, the next call for the same model would take the short way in InitMonster
        // and not build it anew.
        m_path = m_effectPath = "";
    }

    private static ResMonster? Monster(int? id) => id is { } known ? TableLoader.Instance.Find<ResMonster>(known) : null;

    /// <summary>
    /// For callers to whom a missing row is an error; Monster alone leaves it unreported.
    /// </summary>
    private static ResMonster? NeedMonster(int id)
    {
        var row = Monster(id);
        if (row == null)
        {
            Log.Error("ResMonster is null  :  " + id);
        }
        return row;
    }

    /// <summary>
    /// Any type but 0 counts as a pet here, while InitTalk tells 1 and 2 apart.
    /// </summary>
    private static RessType KindOfPet(ResMonster row) => row.modelPathType != 0 ? RessType.RT_Pet : RessType.RT_MonsterPrefab;

    /// <summary>
    /// offY is in thousandths: 250 raises the pet by 0.25.
    /// </summary>
    private static Vector3 Lift(ResPet pet) => new(0, pet.offY / 1000f, 0);

    /// <summary>Never one that another stage has hidden.</summary>
    private static Node? Make(RessType kind, string name) => ResourceMgr.GetInstantiateAsset(kind, name, overrideUseableFunc: _ => false) as Node;

    /// <summary>Adds the shadow, and gives what turns the model.</summary>
    private CDragRotate? Finish(bool hasShadow)
    {
        if (hasShadow)
        {
            HandleShadow();
        }
        // Gives null when no rotation node was ever passed, which is why the callers go on with
        // "?.".
        var drag = m_rotationTrans?.GetOrAdd<CDragRotate>();
        drag?.Enabled = true;
        return drag;
    }

    private void InitMonster(string monsterPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scala, Vector3 offset, Vector3 rotate,
        string rootName = CardStage, RessType ressType = RessType.RT_MonsterPrefab, int flag = 1, string effect = "", bool keepsSize = false)
    {
        var limits = ResourceAccessLimitSys.Instance;
        var name = limits.GetAccessablePetPrefabName(monsterPath, ref ressType, out var isThere);
        // The same model with the same effect is kept, and the new scale, offset, rotation and
        // stage name are not applied. The names are compared after GetAccessablePetPrefabName,
        // since that may have swapped the model.
        if (name == m_path && effect == m_effectPath && m_modelTrans != null)
        {
            InitCameraTexture(true);
            return;
        }
        if (!isThere)
        {
            limits.TipGeneralCannotAccess();
        }
        (m_window, m_texture) = (windowRoot, textureTrans?.GetOrAdd<TextureView>());
        // The model is made last, so none is created without a spot to stand on. If anything is
        // missing, the old model stays where it is.
        if (StageOf(flag, rootName, rotationTrans) is not { } stage || stage.FindDeep(Spot) is not { } spot
            || MakeModel(name, ressType, keepsSize) is not { } model)
        {
            return;
        }
        // The names are kept only while the node is active, because it is OnDisabled that clears
        // them.
        if (Node.Active)
        {
            (m_path, m_effectPath) = (name, effect);
        }
        // Goes over a copy, since destroying a child changes the list, and runs before the new
        // model is hung on the spot, which would otherwise be destroyed too.
        Array.ForEach([.. spot.Children], old => old.DestroyNow());
        model.Name = "CarRealModle";
        model.SetParent(spot, false);
        model.SetLocal(offset, Geometry.Rotation(rotate), new(scala));
        model.SetActive(true);
        // Found once and then kept, even if a later call uses the stage of another slot.
        m_camera ??= stage.FindDeep("cardModelCamera")?.Get<Camera>();
        AddFX(model, effect);
        m_modelTrans = model;
        // Comes after AddFX, so that the effect already hangs on the stage when the layer is set.
        WindowRoot.SetLayer(stage, windowRoot.Node.Layer);
        InitCameraTexture(true);
    }

    /// <summary>A slot keeps the stage that it got first.</summary>
    private Node? StageOf(int flag, string rootName, Node? rotationTrans)
    {
        // Flag 2 and 3 choose the second and third slot, any other value the first. The ref lets
        // the assignment below fill the chosen field itself.
        ref var stage = ref flag == 2 ? ref m_secondTrans : ref flag == 3 ? ref m_thirdTrans : ref m_rootTrans;
        if (rotationTrans != null)
        {
            m_rotationTrans = rotationTrans;
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
            // rootName counts only while the slot is empty. Without a rotation node no stage is
            // made, and an empty slot gives null, at which InitMonster gives up.
            if (stage == null)
            {
                stage = Make(RessType.RT_UIItem, rootName);
                stage?.SetParent(rotationTrans, false);
            }
            // A disabled CDragRotate ignores drags and clicks while the model is exchanged.
            rotationTrans.Get<CDragRotate>()?.Enabled = false;
        }
        return stage;
    }

    private static Node? MakeModel(string name, RessType kind, bool keepsSize)
    {
        // The variant is what gets loaded, but the animator below is set up by the plain name.
        var variant = QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, kind, name, true);
        if (Make(kind, variant) is not { } model)
        {
            // The error is logged only if this check gives true.
            if (ResourceAccessLimitSys.Instance.CheckResourceAccessAndTipWhenGetNull())
            {
                Log.Error("monsterModel is null , modifyResName : = " + variant);
            }
            return null;
        }
        TarvoUITools.InitMonsterAnimator(model, name, PlayerAnimatorType.Simple);
        if (model.Get<Animator>() is { } animator)
        {
            (animator.Culling, animator.RootMotion) = (AnimatorCulling.Always, false);
        }
        model.FindDeep("MeshRenderer")?.GetOrAdd<ShaderController>();
        PutOnStage(model, keepsSize);
        return model;
    }

    private void AddFX(Node parentTrans, string effect)
    {
        if (effect.Length == 0 || Make(RessType.RT_MonsterPrefab, effect) is not { } fx)
        {
            return;
        }
        fx.SetActive(true);
        // Hung on the model, the effect takes on its scale, turns with it and is destroyed with
        // it.
        fx.SetParent(parentTrans, false);
        fx.SetLocal(m_effectOffset, Quaternion.Identity, new(m_effectScale));
        // Cleared once the effect is in place, or the trails could draw a streak from where it was
        // made.
        fx.GetAllBelow<TrailRenderer>(withInactive: true).ForEach(trail => trail.Clear());
        fx.GetAllBelow<ParticleSystem>(withInactive: true).ForEach(sparks => sparks.Node.GetOrAdd<TarvoRenderQueueController>().m_rendererQueue = EffectQueue);
    }
}
