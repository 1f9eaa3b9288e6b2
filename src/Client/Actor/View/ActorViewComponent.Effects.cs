namespace Client;

/// <summary>Effects that hang on the figure, are left behind, or wait for its model.</summary>
public partial class ActorViewComponent
{
    private const string Effects = ResourcePathConst.SKILL_ITEM_PATH;
    private const string WarFlagKey = "jingyanbuff";

    /// <summary>The wardrobe's first, so that what the hero tries on there takes its place.</summary>
    private const string HaloKey = ShizhuangMainWindow.HaloKey + "0";

    /// <summary>They wait for a model, with the time at which they were wished for.</summary>
    private readonly List<(AddFxEvent Wish, float Since)> m_eventQueue = [];
    private readonly List<ActorEffectController> m_beHitFXControllers = [];
    private readonly Dictionary<string, (ActorEffectController Effect, AddFxEvent Wish)> m_stringkeyFxControllers = [];
    private int m_warFlagNum;

    /// <summary>How many war flags the actor carries.</summary>
    public int warFlagNum
    {
        get => Math.Max(m_warFlagNum, 0);
        set => m_warFlagNum = value;
    }

    /// <summary>The file, as long as there is a model to show the effect on.</summary>
    public string? HandleEffectName(string srcFileName) => m_currentTrans == null ? null : srcFileName;

    public void RefreshWarFlagFx()
    {
        if (m_warFlagNum > 0)
        {
            RemoveFx(WarFlagKey);
            SendActorComponentEvent(new AddFxEvent { fxName = "fx_buff_jingyan", lifeTime = -1, isControl = true, isFollow = true, keyWord = WarFlagKey });
        }
    }

    /// <summary>The light that a player's gems give him lies round his feet, or his mount's. Of whom only the name shows has none.</summary>
    public void RefreshHalo()
    {
        if (GetOwner() is not PlayerActor player)
        {
            return;
        }
        RemoveFx(HaloKey);
        var halo = player.m_IsHero ? PackSys.Instance.GetCurHaloName()
            : TableLoader.Instance.Find<ResWaiguan>(player.attributeComponent.scenePlayerData?.m_halo ?? 0) is { } row ? $"{row.effect}_others" : "";
        if (halo.Length > 0 && !player.NameObjectStatus
            && (player.m_IsHero || SceneActorShowCtrlSys.Instance.CheckEnableFXPlayType(player, FXPlayType.OtherCarryEffect)))
        {
            HandleAddFx(new() { fxName = halo, lifeTime = -1, isControl = true, isFollow = true, isWorn = true, keyWord = HaloKey });
        }
    }

    private void HandleAddFx(AddFxEvent fx)
    {
        fx.rid = GetOwner().m_SerialID;
        if (GetOwner().gameObject == null || m_currentTrans == null)
        {
            // Or all that befalls somebody far away would be seen at once when he comes near.
            m_eventQueue.RemoveAll(IsOver);
            m_eventQueue.Add((fx, GameRoot.m_gameTime));
        }
        else
        {
            CreateFx(fx);
        }
    }

    private static bool IsOver((AddFxEvent Wish, float Since) waiting) =>
        waiting.Wish.lifeTime != ActorEffectController.Endless && GameRoot.m_gameTime - waiting.Since > waiting.Wish.lifeTime;

    private void CreateFx(AddFxEvent fx)
    {
        if (fx.fxName.Length == 0)
        {
            return;
        }
        var plain = $"{(fx.fxResourcesPath.Length == 0 ? Effects : fx.fxResourcesPath)}{fx.fxName}.prefab";
        var path = fx.isWorn ? plain : SceneActorShowCtrlSys.Instance.CheckEnableAttackSkillEffect(GetOwner(), plain);
        if (path.Length > 0)
        {
            Create(path, path == plain ? null : (_, _, _) => Create(plain, null));
        }

        void Create(string from, InitializeInstanceFailCallback? failed) =>
            GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(from, (instance, _, _, _, _) => InstacneObjectAddFX(instance, fx), null,
                false, failed);
    }

    private void InstacneObjectAddFX(InstanceObject? instance, in AddFxEvent fx)
    {
        if (instance?.m_GameObject is not { IsDestroyed: false } node)
        {
            return;
        }
        var isOurs = m_currentTrans != null && fx.rid == GetOwner().m_SerialID;
        if (isOurs)
        {
            node.SetParent((MountSys.Instance?.IsTransform == true ? null : GetTrans(fx.parentName)) ?? m_currentTrans, keepWorld: false);
            (node.LocalPosition, node.LocalAngles) = (fx.offsetPos, fx.localEuler);
            if (!fx.isFollow)
            {
                node.SetParent(null);
            }
        }
        else
        {
            // The view serves another actor by now; the effect plays where it was wanted.
            node.SetParent(null);
            (node.Position, node.LocalAngles) = (fx.position + fx.offsetPos, fx.localEuler);
        }
        node.SetActive(true);
        var controller = node.GetOrAdd<ActorEffectController>();
        controller.Init(this, instance, false, 0, fx.lifeTime, cb: fx.cb);
        fx.initCB?.Invoke(instance);
        if (fx.isControl && isOurs)
        {
            if (fx.keyWord.Length > 0)
            {
                RemoveFx(fx.keyWord);
                m_stringkeyFxControllers[fx.keyWord] = (controller, fx);
            }
            else
            {
                m_beHitFXControllers.Add(controller);
            }
        }
        node.SetLayer(Math.Max(m_layer, 0), true);
        if (isOurs && GetOwner().IsShield)
        {
            ShowRenderers(node, false);
        }
    }

    private void HandleRemoveFx(RemoveFxEvent evt) => RemoveFx(evt.key);

    private void RemoveFx(string key)
    {
        m_eventQueue.RemoveAll(fx => fx.Wish.keyWord == key);
        if (m_stringkeyFxControllers.Remove(key, out var shown) && !shown.Effect.IsDestroyed)
        {
            shown.Effect.SetUnActiveParticle();
        }
    }

    /// <summary>The model goes, and serves another actor next. What has no end shows again on this one's next model.</summary>
    private void TakeEffectsOff()
    {
        m_beHitFXControllers.ForEach(effect => effect.SetUnActiveParticle());
        m_beHitFXControllers.Clear();
        foreach (var (key, (_, wish)) in m_stringkeyFxControllers.ToArray())
        {
            RemoveFx(key);
            if (wish.lifeTime == ActorEffectController.Endless)
            {
                m_eventQueue.Add((wish, GameRoot.m_gameTime));
            }
        }
    }

    private void RemoveEffect(ActorDisableEffectEvent evt)
    {
        if (evt.m_actorComponent == this)
        {
            m_beHitFXControllers.Remove(evt.m_effectController);
            // The pool hands it to somebody else next; its key must not end it there.
            m_stringkeyFxControllers.Remove(m_stringkeyFxControllers.FirstOrDefault(pair => pair.Value.Effect == evt.m_effectController).Key ?? "");
        }
    }

    private void HandleHitEvent(HitEvent evt)
    {
        if (!evt.isHitOrHited && SceneActorShowCtrlSys.Instance.CheckEnableFXPlayType(GetOwner(), FXPlayType.HitWhiteEffect))
        {
            m_rendererTrans?.GetOrAdd<ShaderController>().HitLightOn();
        }
    }
}
