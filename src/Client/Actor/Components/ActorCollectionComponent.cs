namespace Client;

/// <summary>Something to gather from: it notices the hero, and glitters while it is wanted.</summary>
public sealed class ActorCollectionComponent : SceneActorComponent
{
    private const int Creature = 5, SizeEntry = 2;

    private ActorCollectionState m_state;
    private float m_afterCollectEffectLifeTime = -1;
    private Node? m_currentTrans;
    private InstanceObject? m_curEffectInstance;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    private ResSceneCollection? Row => GetOwner().attributeComponent.sceneTableData?.m_sceneColliection;

    public static bool CheckIfNeedHideFxAndName(ResSceneCollection? collection) => collection?.collectionType != TaskCollectionSys.LockedBox;

    public override void Initialize() => GetOwner().RegisterComponentEvent<UpdateCollectionStateEvent>(UpdateState);

    public override void UnInitialize()
    {
        ClearCurFX();
        GetOwner().UnRegisterComponentEvent<UpdateCollectionStateEvent>(UpdateState);
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        m_currentTrans = actor.gameObject;
        if (m_currentTrans != null && Row is { collType: not Creature } row)
        {
            if (row.bornPos.Count <= SizeEntry)
            {
                return;
            }
            var box = m_currentTrans.GetOrAdd<BoxCollider>();
            (box.IsTrigger, box.Size, box.Enabled) = (true, Vector3Util.Vector3(row.bornPos[SizeEntry]), true);
            if (row.scale > 0)
            {
                m_currentTrans.LocalScale = new(row.scale);
            }
        }
        SetCollectState(CheckCanShowCollectionFx() ? ActorCollectionState.Collectable : ActorCollectionState.Disable);
    }

    /// <summary>The model goes back to its pool without the glitter.</summary>
    public override void OnActorUnInst(BaseSceneActor actor)
    {
        ClearCurFX();
        m_currentTrans = null;
    }

    public override void OnActorInSight(BaseSceneActor actor) => ShowFxAndName(CheckCanShowCollectionFx());

    public override void Update(float deltaTime)
    {
        if (m_state != ActorCollectionState.Collected)
        {
            return;
        }
        if (m_afterCollectEffectLifeTime > 0)
        {
            m_afterCollectEffectLifeTime -= deltaTime;
        }
        else
        {
            SetCollectState(ActorCollectionState.Disable);
        }
    }

    public void UpdateState(UpdateCollectionStateEvent evt) => SetCollectState(evt.state);

    public void SetCollectState(ActorCollectionState newState)
    {
        var row = Row;
        m_state = newState;
        switch (newState)
        {
            case ActorCollectionState.Disable:
                ClearCurFX();
                ShowFxAndName(!CheckIfNeedHideFxAndName(row));
                break;
            case ActorCollectionState.Collectable:
                ShowFX(row?.effectBeforeCollect);
                ShowFxAndName(true);
                m_currentTrans?.SetActive(true);
                Rearm(m_currentTrans);
                break;
            case ActorCollectionState.Collecting:
                ShowFX(row?.effectCollect);
                break;
            case ActorCollectionState.Collected:
                TaskCollectionSys.Instance.UpdateCollectionLockState(row, true);
                ShowFX(row?.effectAfterCollect);
                ShowFxAndName(!CheckIfNeedHideFxAndName(row));
                break;
        }
    }

    public bool CheckCanShowCollectionFx() => TaskCollectionSys.Instance.IsCollectionInTask(Row);

    public void ShowFX(string? fxName)
    {
        if (string.IsNullOrEmpty(fxName) || m_currentTrans == null)
        {
            return;
        }
        var path = SceneActorShowCtrlSys.Instance.CheckEnableAttackSkillEffect(GetOwner(), $"{ResourcePathConst.MAPEDIT_POINT_PATH}{fxName}.prefab");
        if (path == m_curEffectInstance?.m_ResourcePrefabPath)
        {
            return;
        }
        ClearCurFX();
        if (path.Length > 0)
        {
            m_curEffectInstance = GameActorManager.ThisInstance.OtherInstancePool.CreateInstance(path, OnFxArrived,
                new AddCollectionFxEvent(fxName, -1), false);
        }
    }

    public void ClearCurFX()
    {
        if (m_curEffectInstance != null)
        {
            GameActorManager.ThisInstance.OtherInstancePool.DestroyInstance(m_curEffectInstance);
            m_curEffectInstance = null;
        }
    }

    public void ShowFxAndName(bool isShow) => EventSys.Instance.AddEvent(Event.RefreshActorName, GetOwner(), isShow);

    /// <summary>Lets a point notice anew who stands at it.</summary>
    internal static void Rearm(Node? model)
    {
        if (model?.Get<BoxCollider>() is { } box)
        {
            box.Enabled = false;
            box.Enabled = true;
        }
    }

    private void OnFxArrived(InstanceObject? instance, string? error, string resourcePath, object? param, bool isReuse)
    {
        if (instance?.m_GameObject is { } effect && m_currentTrans != null)
        {
            effect.SetParent(m_currentTrans, keepWorld: false);
            (effect.LocalPosition, effect.LocalScale) = (default, Vector3.One);
            effect.SetActive(true);
            ShowFxAndName(CheckCanShowCollectionFx());
        }
    }
}
