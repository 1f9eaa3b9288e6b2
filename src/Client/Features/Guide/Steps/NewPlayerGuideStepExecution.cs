namespace Client;

/// <summary>What a step does while it runs, and the widget that it is about.</summary>
public class NewPlayerGuideStepExecution : NewPlayerGuideStepConditionData
{
    /// <summary>Places of the parameters.</summary>
    protected const int GuiderParam = 0, TextParam = 1, MaskParam = 2, WindowParam = 3, TargetParam = 4, PauseParam = 5, LuaWindowParam = 6, ReturnParam = 7,
        DirectionParam = 8, OffsetParam = 12, EventParam = 14, KoreanEventParam = 15;

    public ResGuideID? m_guideID;
    public string m_targetName = "";
    public Node? m_targetGO;
    public WindowRoot? m_targetWindow;
    public Vector3 m_targetUIPos;
    public bool m_isMainCity;

    /// <summary>The guide's window closes when the step ends.</summary>
    public bool m_cancleMask;
    public bool m_forceEnd;

    /// <summary>The target is the only button that can be pressed.</summary>
    public bool m_isButton;
    public bool m_isEnd;

    public void Init(ResGuideStepCondition rgsc, ResGuideID guideID, bool cancleMask, bool isButton)
    {
        Init(rgsc);
        (m_guideID, m_cancleMask, m_isButton) = (guideID, cancleMask, isButton);
    }

    public virtual void Execute() => m_isEnd = false;

    public virtual void End() => m_isEnd = true;

    public virtual void ForceEnd() => m_forceEnd = true;

    /// <summary>Gives back all that the step holds: clicks, lists, the fight's time. It may begin again.</summary>
    public virtual void Release() => m_isEnd = true;

    public virtual void SetIsMainCity() => m_isMainCity = GetEnumParam<TarvoWindowEnum>(WindowParam) == TarvoWindowEnum.primary_ui_window;

    public virtual void SetTargetWindow()
    {
        var window = GetEnumParam<TarvoWindowEnum>(WindowParam);
        m_targetWindow = TarvoWindowMgr.Instance?.GetWindowRoot(window, GetStringParam(LuaWindowParam));
        if (m_targetWindow == null)
        {
            Log.Error($"no this window {window}");
        }
    }

    /// <summary>Keeps the last one when there is none now.</summary>
    public virtual void SetTarget()
    {
        if (m_targetWindow == null)
        {
            return;
        }
        var isSpecial = NewPlayerGuideSys.Instance.IsExecuteIDSpecial(m_ID);
        m_targetGO = FindTarget(isSpecial) ?? m_targetGO;
        if (m_targetGO is null or { IsDestroyed: true })
        {
            m_targetGO = null;
            Log.Error($"no this {(isSpecial ? "special " : "")}target {m_targetName} {m_ID}");
        }
    }

    /// <summary>The child at a path, or the first such below any child.</summary>
    public static Node? GetTrans(Node? trans, string transName) => trans?.FindDeep(transName);

    public virtual void SetTargetUIPos(Camera? uiCam)
    {
        if (m_targetGO is { IsDestroyed: false } target)
        {
            m_targetUIPos = target.Position;
        }
        else
        {
            Log.Error($"no this target {m_targetName} {m_ID}");
        }
    }

    /// <summary>Where a place of the scene lies on the screen of a window.</summary>
    public static Vector3 WorldPosToScreenPos(Vector3 pos, Camera uiCam) => Camera.Main is { } eye ? uiCam.ScreenToWorld(eye.WorldToScreen(pos)) : default;

    /// <summary>Below (1) or above (2) the target, edge to edge.</summary>
    public virtual Vector3 GetFloatObjectPos(int dir, Node floatTrans)
    {
        if (m_targetGO is not { } target)
        {
            return default;
        }
        var apart = (GetWidgetMaxBound(target).Y / 2) + (GetWidgetMaxBound(floatTrans).Y / 2);
        return target.LocalPosition + new Vector3(0, dir switch { 1 => -apart, 2 => apart, _ => 0 }, 0);
    }

    public virtual Vector2 GetWidgetMaxBound(Node widget, ref Node? trans) => LargestWidget(widget, ref trans);

    public virtual Vector2 GetWidgetMaxBound(Node widget)
    {
        Node? unused = null;
        return LargestWidget(widget, ref unused);
    }

    /// <summary>The size of the largest widget here or below, the last of equal ones, and its node.</summary>
    public static Vector2 LargestWidget(Node widget, ref Node? trans)
    {
        Vector2 largest = default;
        foreach (var each in widget.GetAllBelow<Widget>().Append(widget.Get<Widget>()))
        {
            if (each != null && each.Size.X * each.Size.Y >= largest.X * largest.Y)
            {
                (largest, trans) = (each.Size, each.Node);
            }
        }
        return largest;
    }

    /// <summary>Which of the four fingers points.</summary>
    public virtual int GetTargetrDir() => GetIntParam(DirectionParam) is >= 1 and <= 4 and var dir ? dir : 3;

    public virtual bool CheckCanExecute() => true;

    public virtual EventCamera? GetUICamera() => null;

    /// <summary>While a button of the main screen is asked for, only the house of that name can be clicked.</summary>
    public bool CheckCanClickMainCityBuilding(string btn) =>
        !m_isMainCity || (btn.Length >= 4 && m_targetName.Length >= 4
            && btn.AsSpan(0, btn.Length - 3).SequenceEqual(m_targetName.AsSpan(0, m_targetName.Length - 4)));

    public static bool CheckIsMainCity() =>
        TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.primary_ui_window) is { m_open: true, m_currentWindowEnum: TarvoWindowEnum.primary_ui_window };

    public bool IsNeedAddItem() => items.Exists(item => item is { id: > 0, num: > 0 });

    public static void DestroyObject(ref Node? o)
    {
        o?.Destroy();
        o = null;
    }

    private Node? FindTarget(bool isSpecial)
    {
        if (isSpecial)
        {
            return NewPlayerGuideSys.GetSpecialBtn(m_ID, 0);
        }
        using var search = TarvoUITools.MayBeMissing();
        return m_targetWindow!.GetTrans(m_targetName, true) ?? GetTrans(m_targetWindow.GetCurrentTrans(), m_targetName);
    }
}
