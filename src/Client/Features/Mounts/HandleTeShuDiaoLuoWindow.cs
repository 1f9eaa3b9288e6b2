/*
 * Shows the mount that was left in UITempDataPool under ETD_NewMount, with its name and model,
 * until the collider is clicked. The caller has to put the mount there before the window opens.
 * Fog is switched off for that time and restored on closing if it was on.
 */
namespace Client;

/// <summary>Presents a mount that a boss has dropped.</summary>
public sealed class HandleTeShuDiaoLuoWindow : WindowRoot
{
    /// <summary>The scene had fog, which is off while the window is open.</summary>
    private bool m_isRenderingSettings;

    public int m_currentState { get; private set; }

    protected override int SpecialDepth => 50;

    protected override bool IsSystemWindow => true;

    protected override bool IsFullCoverage => true;

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        Node.Get<Panel>()?.Depth = 3;
        if (open)
        {
            m_currentState = state;
            AudioSys.Instance.PlayEffect("UI/UI_summon", default, 1);
            InitWindowDetail();
            // The old value is kept with |= because a second opening finds the fog already off. A
            // plain assignment would then forget it, and closing would not bring it back.
            m_isRenderingSettings |= Surroundings.Scene.Fog;
            Surroundings.Scene.Fog = false;
        }
        else if (m_isRenderingSettings)
        {
            (Surroundings.Scene.Fog, m_isRenderingSettings) = (true, false);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "collider")
        {
            HandleCertainClick();
        }
    }

    public void InitWindowDetail() => InitMount();

    public void InitMount()
    {
        // Without a mount in the pool or a row for its level, the name and model stay untouched.
        if (UITempDataPool.GetData(EnumUITempData.ETD_NewMount) is MountInfo mount && MountSys.Instance.GetMountForId_Level(mount.id, mount.adv) is { } row)
        {
            SetLabel(GetTrans("fontContent", "fontName"), row.Name);
            MountStage.Show(this, row);
        }
    }

    public void HandleCertainClick() => InitWindow(false, 0);

    public void InitTransState() { }
}
