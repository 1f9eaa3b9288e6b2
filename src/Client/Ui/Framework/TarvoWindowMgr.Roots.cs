namespace Client;

public sealed partial class TarvoWindowMgr
{
    /// <summary>The update check owns the screen, and its root is taken over.</summary>
    public static bool m_isUpdateSys;

    private Node? m_uiRootTrans;
    private Node? m_windowRootTrans;

    public Node? m_cameraRootTrans { get; private set; }

    /// <summary>The roots of all windows stand; none may be created before.</summary>
    public bool m_hasInitWinMgrDone { get; private set; }

    /// <summary>Width of the picture by its height, in UI units.</summary>
    public int GetScreenWidth() => (int)Math.Round(App.ScreenSize.X / App.ScreenSize.Y * GetScreenHeight(), MidpointRounding.ToEven);

    public int GetScreenHeight() => m_uiRootTrans?.Get<UiRoot>()?.activeHeight ?? 720;

    /// <summary>Room for a notch at the sides; desktop displays have none.</summary>
    public int GetIphoneXOffset()
    {
        const int Notch = 66, FirstModels = 5200000, ModelTexts = 101;
        var hasNotch = Version.Device switch
        {
            DevicePlatform.Ios => NativeUtils.IsIphoneX(),
            DevicePlatform.Android => QVSDKMgr.Instance.GetDeviceModel() is { Length: > 0 } model
                && Enumerable.Range(FirstModels, ModelTexts).Select(id => TextData.GetText(id)).TakeWhile(text => !text.Contains("[NO LABEL]"))
                    .Any(text => text.Contains(model)),
            _ => Constants.M_EDITOR_RUN_IPHONE_X,
        };
        return hasNotch ? Notch : 0;
    }

    /// <summary>Where a side of the screen lies for a node, its anchor's offsets and its window's place included.</summary>
    public Vector3 GetAnchorPostion(AnchorSide side, Node? trans) =>
        GetAnchorPostion(side, trans, GetScreenWidth(), GetScreenHeight(), GetIphoneXOffset());

    public Vector3 GetAnchorPostion(AnchorSide side, Node? trans, int screenWidth, int screenHeight, int iphoneXOffset)
    {
        if (trans == null)
        {
            return default;
        }
        var place = CreateUIScripts.Place(side, trans, screenWidth, screenHeight, iphoneXOffset);
        if (TarvoUITools.FindWindowTrans(trans)?.Get<WindowRoot>() is { } window)
        {
            place += TarvoUILayerMgr.PlaceOf(window);
        }
        return place * trans.WorldScale.X;
    }

    /// <summary>Removes the screen of the update check, once the login screen takes over.</summary>
    public void DestoryUpdateUI()
    {
        m_needDisbleCamera = false;
        Scenes.Find("UIRootTemp")?.DestroyNow();
        m_needDisbleCamera = true;
    }

    protected override void OnWake()
    {
        Instance = this;
        StartRoutine(Begin());
        UiResources.NodeByPath = PrefabRef_ObjectInstantiate;
        m_EnableInteractionBlockCheck = ConstantsData.GetIntValue(190100) == 1;
    }

    // Its successor may stand already when it goes.
    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
            MemoryWarnReporter.UnRegister(OnReceiveMemoryWarning);
        }
    }

    private static Node? PrefabRef_ObjectInstantiate(string path)
    {
        if (PrefabDataTools.m_UITemp?.FindDeep(path) is { } ready)
        {
            var copy = ready.Copy();
            ready.Destroy();
            return copy;
        }
        var full = path.StartsWith("Assets/", StringComparison.OrdinalIgnoreCase) ? path : ResourceMgr.GetRessTypePath(RessType.RT_PrefabRef, path);
        return ResourceManager.Instance.LoadResource<Node>(full)?.Copy();
    }

    private IEnumerator Begin()
    {
        if (!Dn2UpdateSys.m_isUpdating)
        {
            yield return null;
        }
        Scenes.Find("UIRoot")?.Destroy();
        m_uiRootTrans = m_isUpdateSys ? Scenes.Find("UIRootTemp") : null;
        if (m_uiRootTrans == null)
        {
            ResourceManager.m_readFileCallback = TarvoTools.ReadFile;
            ResourceManager.Instance.Init();
            if (StreammingPackageSys.IsTestMode)
            {
                Engine.Log.Error("TEST_SMALL_PKG enabled");
                ResourceManager.Instance.SetResourceLoadProxy(new TestSmallPkgResourceLoadProxy(ResourceManager.Instance.ResourcesOutsidePackage));
            }
            m_uiRootTrans = ResourceMgr.GetInstantiateAsset(RessType.RT_CommonUItem, "UIRoot", RessStorgeType.RST_Always) as Node;
        }
        if (m_uiRootTrans == null)
        {
            Engine.Log.Error("There is no root for windows: the content is missing or damaged.");
            Trouble.Ask($"The game's data is missing or damaged. It should lie in {Folders.Package}.", ("Quit", App.Quit));
            yield break;
        }
        m_uiRootTrans.Name = "UIRoot";
        m_uiRootTrans.OwnActive = true;
        m_uiRootTrans.SetParent(Node, false);
        m_windowRootTrans = TarvoUITools.GetTrans(m_uiRootTrans, "window_root");
        m_cameraRootTrans = TarvoUITools.GetTrans(m_uiRootTrans, "camera_root");
        Dn2Util.m_getShaderCb = TarvoTools.FindShader;
        DebugQv.m_getShaderCb = TarvoTools.FindShader;
        MemoryWarnReporter.Register(OnReceiveMemoryWarning);
        UiResources.TextById = (textID, label) => CreateUIScripts.AutoSetLabelIDCB(textID, label);
        UiResources.PictureByName = RichTextCache.SpriteOf;
        CornerAnchor.Rule = GetAnchorPostion;
        RightToLeft.IsOn = Version.Instance.CheckIsArabic();
        RightToLeft.Fix = TarvoArabFixer.ArabicTextFix.FixArabText;
        m_hasInitWinMgrDone = true;
    }
}
