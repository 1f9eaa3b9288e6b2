namespace Client;

/// <summary>
/// Everything that hangs over the heads of actors in the scene: names with titles and bars (<see cref="HeadNameModule"/>), and bubbles.
/// </summary>
[RegisterSystem(typeof(HeadObjectSys), isInitNeed: false)]
public sealed class HeadObjectSys : TCoreSystem<HeadObjectSys>, IInitializeable, IResetable, IUpdateable
{
    private const string RootName = "Head_Name_Root";

    /// <summary>How far above all heads a hidden name is parked.</summary>
    private const float Hidden = 10000;

    /// <summary>Between a head and what hangs over it.</summary>
    private const float Gap = 0.2f;

    /// <summary>The main screen draws no names of its own.</summary>
    public bool m_OpenSystem = true;

    private readonly SystemModuleMgr m_modulMgr = new();
    private Node? _m_nameRoot;

    /// <summary>Narrow pictures show names smaller.</summary>
    public float m_widthHeightRadio => Math.Min(App.ScreenSize.X / App.ScreenSize.Y / 1.6f, 1);

    public HeadNameModule? HeadNameModuleInstance => field ??= m_modulMgr.GetModule<HeadNameModule>();

    /// <summary>What all names hang under. It outlives the scenes.</summary>
    public Node m_nameRoot
    {
        get
        {
            if (EngineObject.IsGone(_m_nameRoot))
            {
                _m_nameRoot = Scenes.Find(RootName);
                if (_m_nameRoot == null)
                {
                    _m_nameRoot = new(RootName) { Layer = LayerConstants.HeadName };
                    _m_nameRoot.KeepAcrossScenes();
                }
            }
            return _m_nameRoot!;
        }
    }

    public void Init()
    {
        m_modulMgr.SetParent(this);
        if (m_OpenSystem)
        {
            RegisterAll();
        }
        EventSys.Instance.AddHandler(Event.UI_Msg_HideOrShowPlayUI, ShowOrHide);
        // Whatever hid them may have been left behind with its scene.
        EventSys.Instance.AddHandler(Event.EndCreateScene, () => ShowOrHide(false));
    }

    public void RegisterAll()
    {
        m_OpenSystem = true;
        m_modulMgr.RegisterModule<HeadNameModule>();
        m_modulMgr.RegisterModule<HeadBubbleModule>();
    }

    public void Release()
    {
        m_modulMgr.UnRegsiter<HeadNameModule>();
        m_modulMgr.UnRegsiter<HeadBubbleModule>();
    }

    public void Reset()
    {
        ShowOrHide(false);
        m_modulMgr.ModuleReset();
    }

    public void ModuleReset() => m_modulMgr.ModuleReset();

    public void Update() => m_modulMgr.ModuleUpdate();

    /// <summary>A map was entered: who shows his name there?</summary>
    public void SetNameShowType() => HeadNameModuleInstance?.SetShowType();

    /// <summary>Where a label stands for an actor.</summary>
    public static Vector3 PlaceOver(ActorViewComponent target) => target.playerPosition + new Vector3(0, target.playerNameHeight + Gap, 0);

    /// <summary>Puts a label over an actor's head, or out of sight.</summary>
    public void SetCharacterNameLabel(ActorViewComponent? target, Node? name, Node? labelCameraTrans, bool hideName, float offsetY)
    {
        if (target != null && !EngineObject.IsGone(name) && !EngineObject.IsGone(labelCameraTrans))
        {
            name!.Position = (hideName ? target.playerPosition + new Vector3(0, Hidden, 0) : PlaceOver(target)) + new Vector3(0, offsetY, 0);
        }
    }

    /// <summary>The size of a label that looks equally large from any distance.</summary>
    public float GetCameraDistanceWeight(Node cameraTrans, Node labelTrans, out float zDistance)
    {
        zDistance = Vector3.Dot(cameraTrans.Forward, labelTrans.Position - cameraTrans.Position);
        return zDistance * m_widthHeightRadio * 0.03f;
    }

    /// <summary>Turns a label to the camera. A unit of its first child is then as large as one of the interface.</summary>
    public void FaceCamera(Node label, Node camera)
    {
        label.Rotation = camera.Rotation;
        var size = GetCameraDistanceWeight(camera, label, out var depth);
        if (depth > 0)
        {
            var opening = MathF.Tan((Camera.Main?.FieldOfView ?? 60) * MathF.PI / 360);
            Vector3 unit = new(opening * UiRoot.PixelScale / (App.ScreenSize.Y / 2 * m_widthHeightRadio * 0.03f));
            label.LocalScale = new(size);
            if (label.Children[0].LocalScale != unit)
            {
                label.Children[0].LocalScale = unit;
            }
        }
    }

    private void ShowOrHide(bool hide)
    {
        if (!EngineObject.IsGone(_m_nameRoot))
        {
            _m_nameRoot!.OwnActive = !hide;
        }
    }
}
