namespace Client;

/// <summary>What the main screen has in common with scripts that scale names themselves, and that have a bar at its top.</summary>
[ScriptVisible]
public abstract class SceneBaseWindow : WindowRoot
{
    /// <summary>For scripts: how names shrink with the distance.</summary>
    public float scaleConst = 6, buildScale = 1.2f, basePoint = 8.5f, minScale = 0.5f, scalePower = 15, minPoint = 24;

    /// <summary>For scripts.</summary>
    public bool hideNames;

    /// <summary>For scripts: a button of their own, and the node of the hero's name.</summary>
    public TriggerBtnData? m_triggerBtnData;
    public Node? m_selfNameTrans;

    /// <summary>Empty without a guild.</summary>
    public string m_guildName = "";

    public float addNum => 1 - (basePoint / scalePower);

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        AdjustNameLabel();
        if (open)
        {
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "GM")
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.gm_ui_window, true);
        }
    }

    /// <summary>Scripts put their bar together with this.</summary>
    public void TopBarCreateWindow()
    {
        base.CreateWindow();
        GetTrans("topBarRoot(Clone)")?.Get<Panel>()?.Depth = 0;
    }

    public void TopBarHandleWidgetClick(Node obj) => TellClick(obj);

    /// <summary>Scripts call these two; names hang over heads now and follow by themselves.</summary>
    public void UpdateVipLevel() { }

    public void UpdateTitle() { }

    protected virtual void InitWindowDetail() => m_guildName = GuildSys.Instance.getGuildInfo()?.name ?? "";

    private void AdjustNameLabel()
    {
        scaleConst = ConstantsData.GetValue(501065);
        buildScale = ConstantsData.GetValue(501066);
        basePoint = ConstantsData.GetValue(501067);
        minScale = ConstantsData.GetValue(501068);
        scalePower = ConstantsData.GetValue(501069);
        minPoint = ConstantsData.GetValue(501071);
    }
}
