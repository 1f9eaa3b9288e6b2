using System.Numerics;

namespace Client;

/// <summary>Lets a double of the hero cast the skills of a series (the state), far from the scene and before a camera of his own.</summary>
public sealed class SkillPreviewWindow : WindowRoot
{
    private const string Row = "skillitem";
    private const int None = -1, Robot = 1001, CameraPlace = 901166, CameraAngles = 901169;

    private static readonly Vector3 m_actorPos = new(1000), m_actorRot = new(0, 180, 0);

    private readonly List<ResSkill> m_ListSkillItemData = [];
    private SkillInfo? _chosen;
    private Node? m_sceneTran;
    private Camera? m_camera;
    private RenderTexture? m_renderTexture;
    private PlayerActor? m_actor;
    private TarvoScollView? m_ScrollViewSkill;
    private bool m_lastEnableStreamLoading;
    private int m_selectSkillItemIndex, m_weaponSet;
    private int m_playPreviewSkillSeq = None, m_waitCheckChargeSeq = None, m_castChargeSkillSeq = None;

    private static GameActorManager Actors => GameActorManager.ThisInstance;

    private static PlayerNumCtrlModule? Crowd => SceneActorShowCtrlSys.Instance?.PlayNumCtrlModuleInstance;

    public override void InitParams(object? parameters) => _chosen = parameters as SkillInfo;

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, true);
        base.InitWindow(open, state);
        if (!open)
        {
            Dismiss();
            return;
        }
        if (m_actor == null || state != m_weaponSet)
        {
            Dismiss();
            m_weaponSet = state;
            CreateActor();
        }
        ShowStage();
        EventSys.Instance.AddEvent(EEventType.PreviewActorInst, m_actor);
        ShowList(_chosen);
        ResetPreview();
    }

    public override void HandleWidgetClick(Node obj)
    {
        if (!CheckBtnCanClick(obj))
        {
            return;
        }
        base.HandleWidgetClick(obj);
        if (obj.Name == "closebtn")
        {
            CloseSelf();
        }
        else if (obj.Name == "playbtn")
        {
            Play();
        }
        else if (obj.Name.StartsWith(Row, StringComparison.Ordinal) && int.TryParse(obj.Name[Row.Length..], out var index))
        {
            ResetPreview();
            Select(index);
        }
    }

    protected override void OnDestroyed()
    {
        Dismiss();
        m_sceneTran?.Destroy();
        m_renderTexture?.DestroyNow();
        base.OnDestroyed();
    }

    private static Vector3 Constants(int first) => new(ConstantsData.GetValue(first), ConstantsData.GetValue(first + 1), ConstantsData.GetValue(first + 2));

    private static void Cancel(ref int timer)
    {
        if (timer != None)
        {
            TimerSys.Instance?.RemoveTimerEvt(timer);
        }
        timer = None;
    }

    private void CreateActor()
    {
        if (TableLoader.Instance.Find<ResJingZhouRobot>(Robot) is not { } robot || PSkillSys.GetSkillWeaponSeries(m_weaponSet) is not { } series)
        {
            return;
        }
        ScenePlayerData data = new(robot, SceneSys.Instance.GetSerailID(-1)) { m_weapon = series.weapongift, m_sex = CAccMgr.Instance.Sex };
        PlayerData attributes = new(data.m_name, data.m_level, false);
        attributes.SetSvrTotalAttribute(data.m_areaInfo);
        var suit = CClothesSys.Instance.getCurSuitAvatarId(data.m_minstar, data.m_minlevel, data.m_sex);
        // However crowded the town is, he is shown whole.
        Crowd?.SetSkillReviewID(data.m_ID);
        (m_lastEnableStreamLoading, Actors.m_EnableStreamLoading) = (Actors.m_EnableStreamLoading, false);
        m_actor = Actors.CreatePlayer(new CreatePlayerParam
        {
            m_SerialID = data.m_ID,
            m_PrefabID = (uint)(suit != 0 ? suit : CAccMgr.Instance.Profession),
            m_Position = m_actorPos,
            m_Rotation = m_actorRot,
            m_name = data.m_name,
            m_Zonename = data.m_ZoneName,
            m_pointType = data.m_pointType,
            m_playerData = attributes,
            m_sceneData = data,
            m_AddBuffList = data.m_AddBuffList,
            m_EffectBuffList = data.m_EffectBuffList,
            m_IsCreateModelAtFirst = true,
            m_SyncLoading = true,
        });
        Actors.m_EnableStreamLoading = m_lastEnableStreamLoading;
        if (m_actor != null)
        {
            (m_actor.m_IsPreview, m_actor.IsShield, m_actor.m_NeedRefreshScene) = (true, false, false);
            m_actor.gameObject?.Get<CharacterController>()?.Enabled = false;
        }
    }

    private void ShowStage()
    {
        if (m_sceneTran is not { IsDestroyed: false } && (m_sceneTran = ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, "skillPreview") as Node) != null)
        {
            var (lens, angles) = (m_sceneTran.Find("Camera")!, Constants(CameraAngles));
            m_sceneTran.Position = m_actorPos;
            (lens.LocalPosition, lens.LocalRotation) = (Constants(CameraPlace), Geometry.Rotation(angles.X, angles.Y, angles.Z));
            m_camera = lens.Get<Camera>();
        }
        if (m_camera != null && GetTrans("texture")?.Get<TextureView>() is { } view)
        {
            view.Texture = m_camera.Target = m_renderTexture ??= new("skill preview", view.Width * 2, view.Height * 2, depthBits: 24);
            (m_camera.Clear, m_camera.BackColor, m_camera.LayerMask) = (CameraClear.Color, Color.Clear, ~Layers.Mask("UI"));
            view.Shader = TarvoTools.FindShader("Unlit/Premultiplied Colored");
        }
        m_sceneTran?.SetActive(true);
    }

    private void ShowList(SkillInfo? chosen)
    {
        m_ListSkillItemData.Clear();
        m_ListSkillItemData.AddRange(
            from detail in TableLoader.Instance.All<SkillDetail>()
            where detail.NeedWeapon == m_weaponSet && detail.stage == 0
            let skill = TableLoader.Instance.Find<ResSkill>(detail.ID)
            where skill?.showTime > 0
            orderby detail.order
            select skill);
        m_ScrollViewSkill ??= new(GetTrans("SkillScrollViewList"), [new(GetTrans(Row)!, new(0, 10), 1)], ScrollViewDirection.SVD_Vertical, isSelfAdapt: true, panelDepth: 100);
        m_ScrollViewSkill.GetScrollView([new(0, m_ListSkillItemData.Count, (node, i) =>
        {
            node.Name = Row + i;
            LoadUISprite(GetTrans(node, "icon"), m_ListSkillItemData[i].SkillIcon);
            SetLabel(GetTrans(node, "name"), m_ListSkillItemData[i].Name);
        })]);
        m_ScrollViewSkill.ResetScrollView(true);
        Select(Math.Max(m_ListSkillItemData.FindIndex(skill => skill.ID == chosen?.id), 0));
    }

    private void Select(int index)
    {
        m_selectSkillItemIndex = index;
        foreach (var node in m_ScrollViewSkill?.GetParentTrans()?.Children ?? [])
        {
            SetActive(node.Find("select"), node.Name == Row + index);
        }
        SetLabel(GetTrans("describe", "name"), m_ListSkillItemData.ElementAtOrDefault(index)?.Name);
        SetLabel(GetTrans("describe", "label"), m_ListSkillItemData.ElementAtOrDefault(index)?.Describe);
    }

    private void Play()
    {
        if (!ResourceAccessLimitSys.Instance.CheckCanPreviewSkillWithIndexAndTipIfNot(m_selectSkillItemIndex)
            || m_ListSkillItemData.ElementAtOrDefault(m_selectSkillItemIndex) is not { } skill || m_actor == null)
        {
            return;
        }
        ResetPreview();
        SetActive("texture", true);
        SetActive("playbtn", false);
        m_actor.gameObject?.Get<ActorController>()?.PreviewCastSkill(skill.key, skill.ID, m_weaponSet);
        m_playPreviewSkillSeq = TimerSys.Instance.AddTimerEventByLeftTime(ResetPreview, skill.showTime / 1000f);
        m_waitCheckChargeSeq = TimerSys.Instance.AddTimerEventByLeftTime(CheckCharge, 1);
    }

    /// <summary>Nobody holds a button: a charge is let go when it is full.</summary>
    private void CheckCharge()
    {
        m_waitCheckChargeSeq = None;
        if (m_actor?.ActiveState is SkillState { CurrentCombo: { } combo } && combo.m_skill?.m_chargetSkillTime is > 0 and var charge)
        {
            m_castChargeSkillSeq = TimerSys.Instance.AddTimerEventByLeftTime(
                () =>
                {
                    m_castChargeSkillSeq = None;
                    (SkillEvent.Default.m_Combo, SkillEvent.Default.IsRelease) = (combo, true);
                    m_actor?.SendStateEvent(SkillEvent.Default);
                },
                Math.Max(charge - 1, 0));
        }
    }

    private void ResetPreview()
    {
        StopActor();
        SetActive("texture", false);
        SetActive("playbtn", true);
    }

    private void StopActor()
    {
        Cancel(ref m_playPreviewSkillSeq);
        Cancel(ref m_waitCheckChargeSeq);
        Cancel(ref m_castChargeSkillSeq);
        if (m_actor is { m_IsPreview: true, gameObject.IsDestroyed: false })
        {
            m_actor.SendActorComponentEvent(new ClearAttackEvent(true, -1));
            (m_actor.viewComponent.position, m_actor.viewComponent.rotation) = (m_actorPos, Geometry.Rotation(m_actorRot.X, m_actorRot.Y, m_actorRot.Z));
        }
    }

    private void Dismiss()
    {
        StopActor();
        if (m_sceneTran is { IsDestroyed: false })
        {
            m_sceneTran.SetActive(false);
        }
        if (m_actor is { m_IsPreview: true })
        {
            Crowd?.DeleteShowPlayer(m_actor.m_SerialID);
            Crowd?.SetSkillReviewID(None);
            m_actor.gameObject?.Get<CharacterController>()?.Enabled = true;
            Actors.Destroy(m_actor.m_SerialID, true);
        }
        m_actor = null;
    }
}
