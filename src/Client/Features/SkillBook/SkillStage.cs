/*
 * Builds an actor from a robot row and the account's sex, stands it at a fixed far point and films
 * it into a texture for the window. Show comes first: it sets the weapon series, creates the actor
 * when there is none or the series differs, and connects camera and view. Play then works through
 * timers kept in four fields: Cast and CheckCharge drive the actor, and the caller's callback
 * marks the end. Stop cancels those timers and resets the actor, Dismiss also removes it, and
 * Destroy also frees the scene and the texture.
 */
namespace Client;

/// <summary>A double of the hero who casts skills for a window: far from the scene, before a camera of his own.</summary>
internal sealed class SkillStage
{
    private const int None = -1, Robot = 1001, CameraPlace = 901166, CameraAngles = 901169;
    private static readonly Vector3 m_actorPos = new(1000), m_actorRot = new(0, 180, 0);

    private Node? m_sceneTran;
    private Camera? m_camera;
    private RenderTexture? m_renderTexture;
    private PlayerActor? m_actor;
    /// <summary>
    /// Numbers of the pending timers, None where there is none. Any new timer that touches the
    /// actor needs a field here and a line in Stop, or it could fire after the actor is gone.
    /// </summary>
    private int m_playPreviewSkillSeq = None, m_resetPlayPreviewSkillSeq = None, m_waitCheckChargeSeq = None, m_castChargeSkillSeq = None;

    /// <summary>The series of his weapon.</summary>
    public int m_weaponSet { get; private set; }

    /// <summary>
    /// The end timer does not clear its own number, so this stays true until Stop is called; the
    /// callback given to Play has to see to that.
    /// </summary>
    public bool m_isPlay => m_resetPlayPreviewSkillSeq != None;

    private static GameActorManager Actors => GameActorManager.ThisInstance;

    private static PlayerNumCtrlModule? Crowd => SceneActorShowCtrlSys.Instance?.PlayNumCtrlModuleInstance;

    /// <summary>Puts him on the stage with a weapon of a series, and the stage into a window's texture.</summary>
    public void Show(int series, Node? texture)
    {
        // The same series with the double still present keeps him; after Dismiss he is null and is
        // made anew.
        if (m_actor == null || series != m_weaponSet)
        {
            Dismiss();
            m_weaponSet = series;
            CreateActor();
        }
        ShowStage(texture?.Get<TextureView>());
        EventSys.Instance.AddEvent(Event.PreviewActorInst, m_actor);
    }

    /// <param name="ended">Runs when the skill has had its time, unless it is stopped before.</param>
    public void Play(ResSkill skill, float delay, TimerSys.CallBack ended)
    {
        // Clears what is left of the previous skill, so that its timers cannot end or disturb this
        // one.
        Stop();
        m_playPreviewSkillSeq = TimerSys.Instance.AddTimerEventByLeftTime(() => Cast(skill), delay);
        // showTime is in milliseconds and the timers count seconds: 2500 with no delay ends after
        // 2.5.
        m_resetPlayPreviewSkillSeq = TimerSys.Instance.AddTimerEventByLeftTime(ended, (skill.showTime / 1000f) + delay);
        m_waitCheckChargeSeq = TimerSys.Instance.AddTimerEventByLeftTime(CheckCharge, 1);
    }

    public void Destroy()
    {
        Dismiss();
        m_sceneTran?.Destroy();
        m_renderTexture?.DestroyNow();
    }

    public void Stop()
    {
        Cancel(ref m_playPreviewSkillSeq);
        Cancel(ref m_resetPlayPreviewSkillSeq);
        Cancel(ref m_waitCheckChargeSeq);
        Cancel(ref m_castChargeSkillSeq);
        // Touches the double only while his node still exists; he may have been destroyed along
        // with other actors.
        if (m_actor is { m_IsPreview: true, gameObject.IsDestroyed: false })
        {
            // Breaks off the attack before he is put back, since a skill may have moved or turned
            // him.
            m_actor.SendActorComponentEvent(new ClearAttackEvent(true, -1));
            (m_actor.viewComponent.position, m_actor.viewComponent.rotation) = (m_actorPos, Geometry.Rotation(m_actorRot.X, m_actorRot.Y, m_actorRot.Z));
        }
    }

    public void Dismiss()
    {
        Stop();
        if (m_sceneTran is { IsDestroyed: false })
        {
            m_sceneTran.SetActive(false);
        }
        if (m_actor is { m_IsPreview: true })
        {
            Crowd?.DeleteShowPlayer(m_actor.m_SerialID);
            // Gives up the exemption from the crowd limit that CreateActor asked for.
            Crowd?.SetSkillReviewID(None);
            m_actor.gameObject?.Get<CharacterController>()?.Enabled = true;
            Actors.Destroy(m_actor.m_SerialID, true);
        }
        m_actor = null;
    }

    /// <summary>
    /// Reads a vector from three constants in a row: 901166 gives X from 901166, Y from 901167 and
    /// Z from 901168, which is why the angles begin at 901169.
    /// </summary>
    private static Vector3 Constants(int first) => new(ConstantsData.GetValue(first), ConstantsData.GetValue(first + 1), ConstantsData.GetValue(first + 2));

    /// <summary>
    /// Takes the field by reference so that number and timer go together; calling it twice does no
    /// harm.
    /// </summary>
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
        // Without the robot row or the weapon series m_actor stays null. Show still puts up the
        // stage, and the later steps skip the missing actor.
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
        // The switch belongs to the shared manager, so it is turned off for this one creation and
        // then put back for the other actors.
        var m_lastEnableStreamLoading = Actors.m_EnableStreamLoading;
        Actors.m_EnableStreamLoading = false;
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
            // With the controller off, nothing holds him to the ground or to obstacles at his far
            // place; Dismiss turns it on again before handing him back.
            m_actor.gameObject?.Get<CharacterController>()?.Enabled = false;
        }
    }

    private void ShowStage(TextureView? view)
    {
        // The scene is loaded once and used again while its node exists. Place and angles of the
        // camera are therefore read from the constants only on loading.
        if (m_sceneTran is not { IsDestroyed: false } && (m_sceneTran = ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, "skillPreview") as Node) != null)
        {
            var (lens, angles) = (m_sceneTran.Find("Camera")!, Constants(CameraAngles));
            m_sceneTran.Position = m_actorPos;
            (lens.LocalPosition, lens.LocalRotation) = (Constants(CameraPlace), Geometry.Rotation(angles.X, angles.Y, angles.Z));
            m_camera = lens.Get<Camera>();
        }
        if (m_camera != null && view != null)
        {
            // The texture is made for the first view, at twice its width and height, and shared by
            // later ones: a view of 400 by 300 gets 800 by 600.
            view.Texture = m_camera.Target = m_renderTexture ??= new("skill preview", view.Width * 2, view.Height * 2, depthBits: 24);
            (m_camera.Clear, m_camera.BackColor, m_camera.LayerMask) = (CameraClear.Color, Color.Clear, ~Layers.Mask("UI"));
            view.Shader = TarvoTools.FindShader("Unlit/Premultiplied Colored");
        }
        m_sceneTran?.SetActive(true);
    }

    /// <summary>Goes through the whole chain, as if the button were held.</summary>
    private void Cast(ResSkill skill)
    {
        const float Pulse = 0.2f;
        m_actor?.gameObject?.Get<ActorController>()?.PreviewCastSkill(skill.key, skill.ID, m_weaponSet);
        // Uses the same field as the delayed start, so one Cancel in Stop breaks the chain at
        // whichever link it is.
        m_playPreviewSkillSeq = TimerSys.Instance.AddTimerEventByLeftTime(GoOn, Pulse);

        void GoOn()
        {
            m_playPreviewSkillSeq = None;
            // Casts again only if the combo has a next attack, is waiting for the key and is not a
            // charge, which CheckCharge lets go instead.
            if (m_actor?.ActiveState is SkillState { CurrentCombo: { m_nextAttack: not null, m_iscleanKey: CCombo.WaitsForKey, IsChargeSkill: false } })
            {
                Cast(skill);
            }
        }
    }

    /// <summary>Nobody holds a button: a charge is let go when it is full.</summary>
    private void CheckCharge()
    {
        m_waitCheckChargeSeq = None;
        if (m_actor?.ActiveState is SkillState { CurrentCombo: { } combo } && combo.m_skill?.m_chargetSkillTime is > 0 and var charge)
        {
            // The check itself runs one second after Play, so that second is taken off: a charge
            // of 3 is released 2 seconds from now, one of 0.5 at once.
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
}
