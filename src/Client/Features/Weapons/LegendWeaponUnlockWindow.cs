/*
 * Shows a newly joined weapon with its name, its starting score and two effects, held by the
 * player's own figure. InitWindow takes the weapon id as its state and, on opening, has
 * InitWindowDetail fill the labels and call ShowInHand. LegendWeaponViewWindow calls ShowInHand
 * too, with a delay of its own, so a change there affects both windows.
 */
namespace Client;

/// <summary>Presents a legend weapon that has just been joined, in the hero's own hand. The state is the weapon.</summary>
public sealed class LegendWeaponUnlockWindow : WindowRoot
{
    private const float StillFor = 1;

    /// <summary>0 while the window is closed.</summary>
    private int _currentWeaponId;

    private Node? _fx1, _fx2;

    /// <summary>Puts a weapon in the hand of the player's own figure, which moves after a while.</summary>
    internal static void ShowInHand(WindowRoot window, Node? stand, int equipId, float stillFor)
    {
        if (stand == null)
        {
            return;
        }
        window.InitPlayerPrefab(
            new(equipId), FashionSys.Instance.getCurClothesModelName(), stand, CAccMgr.Instance.Sex, RessStorgeType.RST_Never,
            EquipSys.Instance.GetSelfEquipSuitBuffItem(null), -1, "");
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(stand, 1);
        TimerSys.Instance.AddTimerEventByLeftTime(
            () =>
            {
                // The timer is not cancelled when the window closes, so the node may be gone by
                // the time it fires.
                if (!stand.IsDestroyed)
                {
                    stand.GetBelow<CDragRotate>()?.RandomAnim(false, Sex.None);
                }
            },
            stillFor);
    }

    public override void InitWindow(bool open, int state)
    {
        base.InitWindow(open, state);
        SetActive(_fx1, open);
        SetActive(_fx2, open);
        _currentWeaponId = open ? state : 0;
        if (open)
        {
            InitWindowDetail();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name == "buttonRethink")
        {
            // Closing goes through InitWindow as well, which hides the effects and sets the id
            // back to 0.
            InitWindow(false, 0);
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        (_fx1, _fx2) = (GetTrans("animation_ui_root", "fx_lan"), GetTrans("animation_ui_root", "fx_huodefujiang"));
    }

    private void InitWindowDetail()
    {
        var weapons = LegendWeaponSys.Instance;
        // A weapon without a table row leaves the labels and the figure untouched.
        if (weapons.LwTableMgr.GetInfo(_currentWeaponId) is { } row)
        {
            SetLabel(GetTrans("fontContent", "fontName"), row.name);
            // Grade 1 with star 0 is the first step of growth; if it has no row, 0 is shown.
            SetLabel(GetTrans("fontContent", "num"), weapons.LwUpgradeTableMgr.GetInfo(row.ID, 1, 0)?.score ?? 0);
            ShowInHand(this, GetTrans("playerroot", "PlayerControl"), row.equipID, StillFor);
        }
    }
}
