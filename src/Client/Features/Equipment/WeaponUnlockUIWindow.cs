/*
 * Shows one weapon series with its model, stars and price, and passes the player's wish to unlock
 * it to EquipSys. SetData must name the series before the window opens, because the choice sits in
 * static fields that InitWindow clears when it closes or refuses to open. On opening, InitWindow
 * checks the hero's level, ShowPrice works out currency, cost and remaining discount time, and
 * ShowSeries fills in the rest. The unlock button leads to OnUnlockClicked, by way of the diamond
 * check when the price is in diamonds, and the answer shuts the window.
 */
namespace Client;

/// <summary>Teaches the hero a series of weapons, for a token or for diamonds.</summary>
public sealed class WeaponUnlockUIWindow : ItemWindow
{
    private const int DiscountEndsText = 2609010, Stars = 5;
    private const int StaffLevel = 15;

    private static int m_weaponType;

    /// <summary>The piece that led here.</summary>
    private static EquipData? m_weapon;

    private int cost, costid;

    /// <summary>The seconds for which the spear is cheaper.</summary>
    private long m_LSTime;

    private static ResWeaponSeries? Series => EquipSys.GetWeaponUnlockConfig(m_weaponType);

    /// <summary>
    /// The discount is in thousandths and counts while time is left: cost 300 with discount 800
    /// gives 300 * 800 / 1000 = 240. Integer division drops any fraction.
    /// </summary>
    private int Price => m_LSTime > 0 ? cost * (Series?.discount ?? 1000) / 1000 : cost;

    public static void SetData(int weaponType) => (m_weaponType, m_weapon) = (weaponType, null);

    public static void SetData(EquipData ed, EquipPos ep) => (m_weaponType, m_weapon) = (ed.m_tableData?.set ?? 0, ed);

    public override void InitWindow(bool open, int state)
    {
        // The stricter of two limits holds: the level of the whole function and that of this
        // series. With 40 and 55 the hero needs 55.
        var level = Math.Max(OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SecondWeapon), Series?.UnlockLevel ?? 0);
        if (open && HeroLevel < level)
        {
            ShowTips(EnumText.ET_MainCityFunctionNotOpen, $"{level}");
            open = false;
        }
        if (open && Series is { } series)
        {
            base.InitWindow(true, state);
            ShowPrice(series);
            ShowSeries(series);
            return;
        }
        // Closing, a level that is too low and an unknown series all end here, so the next opening
        // needs a new SetData.
        base.InitWindow(false, state);
        SetData(0);
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "closebtn" or "bg" or "buttonRethink")
        {
            CloseSelf();
        }
        else if (obj.Name == "unlockbtnR" && costid is ItemIds.BoundDiamonds or ItemIds.Diamonds)
        {
            TarvoTools.DiamondIsNeedBuqi(Price, (_, _) => OnUnlockClicked(), 2, costid == ItemIds.Diamonds);
        }
        else if (obj.Name == "unlockbtnR")
        {
            OnUnlockClicked();
        }
    }

    protected override void UpdatePerSecond()
    {
        // ShowPrice works out the time anew, so the tick on which it reaches zero draws the normal
        // price, and later ticks do nothing.
        if (m_LSTime > 0 && Series is { } series)
        {
            ShowPrice(series);
        }
    }

    private static System.Collections.IEnumerator ShowOff(Node? stand)
    {
        yield return Wait.Seconds(0.05f);
        stand?.Get<CDragRotate>()?.RandomAnim(true);
    }

    private void ShowPrice(ResWeaponSeries series)
    {
        (costid, cost) = series.PriceFor(TableLoader.Instance, EquipSys.Instance.CheckActivedWeaponNum(), id => Bag.GetSPItemCountByID(id)) ?? (ItemIds.BoundDiamonds, 0);
        // The end is in seconds and the clock in milliseconds, hence the division: an end of 1000
        // and a clock of 940500 leave 60. A result of zero or less counts as no discount.
        m_LSTime = series.ID == (int)EquipWeaponType.Box && costid is ItemIds.BoundDiamonds or ItemIds.Diamonds
            ? WeaponSys.Instance.LanceShieldActiveTime - (TimerSys.Instance.GetCurrentDateMTimes() / 1000)
            : 0;
        SetActive("ico_cost", m_LSTime <= 0);
        SetActive("tentimes", m_LSTime > 0);
        SetSprite(GetTrans("ico_cost"), Bag.GetResItem(costid) is { } row ? row.icon1.Length > 0 ? row.icon1 : row.icon : null);
        SetPrice(GetTrans("cost_value"), cost, Bag.GetSPItemCountByID(costid));
        if (m_LSTime > 0)
        {
            SetSprite(GetTrans("diamond_money", "itemIcon"), costid == ItemIds.Diamonds ? "icon_common_Ingots" : "icon_diamondlock");
            Write(GetTrans("diamond_money"), "num", $"{cost}");
            Write(GetTrans("Discount", "money"), "num", $"{Price}");
            Write(GetTrans("tentimes"), "time", TextData.GetText(DiscountEndsText) + TarvoTools.TransformTimeToString(m_LSTime));
        }
    }

    private void ShowSeries(ResWeaponSeries series)
    {
        var stand = GetTrans("PlayerControl");
        InitPlayerPrefab(EquipSys.Instance.GetWeaponBySet(series.ID), FashionSys.Instance.getCurClothesModelName(), stand, Sex.None, RessStorgeType.RST_Never,
            EquipSys.Instance.GetSelfEquipSuitBuffItem(null), 0, "");
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(stand);
        // Stopped by name first, so that showing the series again does not leave two animations
        // waiting.
        StopRoutine(nameof(ShowOff));
        StartRoutine(ShowOff(stand), nameof(ShowOff));
        SetSprite(GetTrans("weapon_pic"), series.skill_icon);
        SetGray(GetTrans("unlockbtn"), series.ID == (int)EquipWeaponType.Fan && HeroLevel < StaffLevel, false);
        Write(Node, "fontName", series.WeaponName);
        Write(Node, "feature", series.text1);
        Write(Node, "lable_js", series.text5);
        for (var star = 1; star <= Stars; star++)
        {
            // A text4 of "3" lights start1 to start3; a text that is no number lights none.
            SetActive("start" + star, int.TryParse(series.text4, out var stars) && star <= stars);
        }
    }

    private void OnUnlockClicked()
    {
        // Read before the request, because the window may close and clear the static choice before
        // the answer comes.
        var shown = m_weapon?.m_equipID.equip_id ?? Series?.weapongift;
        EquipSys.Instance.ReqOpenWeapon((EquipWeaponType)m_weaponType, _ =>
        {
            if (shown is { } weapon)
            {
                HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.WeaponSeries, weapon);
                EventSys.Instance.AddEvent(Event.UI_Msg_RefreshWeaponUIWindow);
            }
            ShutWindow(TarvoWindowEnum.weapon_unlock_ui_window);
        });
    }
}
