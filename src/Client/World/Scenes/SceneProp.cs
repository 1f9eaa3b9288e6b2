using tools.MapData;

namespace Client;

/// <summary>A thing that the map file places in the scene and that is no creature. Its model comes from the scene's pool.</summary>
public abstract class SceneProp(ReqMapItem? item)
{
    private const float UsualHeight = 2;

    private bool m_isLoading;

    public ReqMapItem? reqItem => item;

    public abstract string resPath { get; }

    /// <summary>Wants <see cref="Update"/> each frame.</summary>
    public abstract bool isUpdate { get; }

    /// <summary>0 not loaded, 1 hidden, 2 shown.</summary>
    public int m_loadLevel { get; private set; }

    public Vector3 position => Model?.Position ?? item?.m_position.GetVector3() ?? default;

    public Vector3 forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 right => Vector3.Transform(Vector3.UnitX, Rotation);

    public float height => Model is not { } model ? UsualHeight
        : model.Get<CharacterController>() is { } body ? body.Height * model.LocalScale.X
        : model.Get<BoxCollider>() is { } box ? box.Size.Y * model.LocalScale.Y
        : UsualHeight;

    protected InstanceObject? m_instance { get; private set; }

    protected Node? Model => m_instance?.m_GameObject is { IsDestroyed: false } model ? model : null;

    private Quaternion Rotation => Model?.Rotation ?? Geometry.Rotation(item?.m_rotation.GetVector3() ?? default);

    /// <summary>Something touches the prop; told again at each step of physics while it does.</summary>
    public virtual void HandleColliderEnter(Collider collider, Node sourceObject) { }

    public virtual void HandleColliderExit(Collider collider, Node sourceObject) { }

    public virtual void Update() { }

    public void Init() => Enable();

    /// <summary>Shows the prop, and loads it first when it must.</summary>
    public void Enable()
    {
        if (m_loadLevel == 0)
        {
            CreateInstance(true);
        }
        else if (m_loadLevel == 1)
        {
            m_loadLevel = 2;
            OnEnable();
        }
    }

    public void Disable()
    {
        if (m_loadLevel == 2)
        {
            OnDisable();
            m_loadLevel = 1;
            if (Model is { } model)
            {
                model.SetActive(false);
            }
            else
            {
                CreateInstance(false);
            }
        }
    }

    /// <summary>Loads the prop without showing it.</summary>
    public void LoadRes()
    {
        if (m_loadLevel == 0)
        {
            CreateInstance(false);
        }
        else
        {
            Disable();
        }
    }

    public void UnLoadRes()
    {
        m_isLoading = false;
        if (m_loadLevel == 0)
        {
            return;
        }
        OnUnLoadRes();
        var left = m_instance;
        (m_instance, m_loadLevel) = (null, 0);
        left?.Destroy();
    }

    protected virtual void OnLoadRes() { }

    protected virtual void OnEnable() => Model?.SetActive(true);

    protected virtual void OnDisable() { }

    protected virtual void OnUnLoadRes() { }

    /// <summary>Puts the model where the map file has it, and tells the prop what touches it.</summary>
    protected void Place(bool isTouchable = true)
    {
        if (Model is not { } model || item == null)
        {
            return;
        }
        model.SetActive(true);
        model.Position = item.m_position.GetVector3();
        model.LocalScale = item.m_scale.GetVector3();
        model.LocalRotation = Geometry.Rotation(item.m_rotation.GetVector3());
        if (isTouchable)
        {
            model.GetOrAdd<ScenePropTrigger>().m_scenProp = this;
        }
    }

    private void CreateInstance(bool isShow)
    {
        if (m_isLoading)
        {
            return;
        }
        m_isLoading = true;
        SceneSys.Instance.ResourcePool.CreateInstance(resPath, (instance, _, _, _, _) => TakeInstance(instance, isShow), null, false);
    }

    private void TakeInstance(InstanceObject? instance, bool isShow)
    {
        if (!m_isLoading)
        {
            // Its scene was left meanwhile. It would stand in all that follow.
            instance?.Destroy();
            return;
        }
        m_isLoading = false;
        m_instance = instance;
        if (Model is { } model && SceneSys.Instance.propManager?.propsParentRoot is { } root)
        {
            model.SetParent(root, false);
        }
        OnLoadRes();
        m_loadLevel = 1;
        if (isShow)
        {
            Enable();
        }
        else
        {
            Model?.SetActive(false);
        }
    }
}
