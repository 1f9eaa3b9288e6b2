namespace Client;

/// <summary>The eight ornaments round the hero. The chosen one is strengthened with gold, and advances to a new form with materials.</summary>
public sealed partial class OrnamentWindow : ItemWindow
{
    private const int Slots = 8, PlainSlots = 6, OpensAtText = 1760, RealmText = 6220022;
    private const int OpenedPoint = 1403001, ClosedPoint = 1403002, DiamondPoint = 1403103;

    /// <summary>The chosen ornament; it is remembered while the window is closed.</summary>
    private static Weapon? m_weapon;

    private List<Weapon> m_weaponList = [];
    private int m_selectWeaponIndex;
    private bool m_isNeedPrefab = true;

    protected override bool IsFullCoverage => true;

    internal static Weapon? Selected => m_weapon;

    private static WeaponSys Ornaments => WeaponSys.CreateInstance();

    private static List<Weapon> Catalogue => Ornaments.GetRoleEquipByType(WeaponType.Weapon_RoleEquip);

    private static int Level => CAccMgr.Instance.Level;

    /// <summary>The look of the suit at a star, by the wardrobe's own rule.</summary>
    public static int getCurSuitAvatarId(int star, Sex sex) => ShizhuangMainWindow.getCurSuitAvatarId(star, sex);

    public static void CenterAlignedTrans(Node parent, Node? label, Vector3 position) => parent.LocalPosition = position;

    protected override void Opened(int state)
    {
        GameAnalyzeSys.Instance.AddDataPacket(OpenedPoint);
        showPeople();
        m_isNeedPrefab = false;
        InitWindowDetail();
        SendNetRequest(CS_CMD.CS_LOGIC_CMD_SHIPIN_INFO, new(), OnInfo);
    }

    public override void OnFucus()
    {
        if (NewPlayerGuideSys.Instance.CanWeaponStrongWindowRefresh())
        {
            InitWindowDetail();
        }
    }

    public override void OnWillDestroy()
    {
        m_weapon = null;
        base.OnWillDestroy();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_return":
                InitWindow(false, 0);
                break;
            case "btn_close":
                GameAnalyzeSys.Instance.AddDataPacket(ClosedPoint);
                InitWindow(false, 0);
                break;
            case "btn_final" when m_isUseDiamond:
                TarvoTools.DiamondIsNeedBuqi((int)needDiamond, (_, _) => ClickStrongEquip(OneStep), 2);
                break;
            case "btn_final" or "btn_jinjie_final":
                ClickStrongEquip(OneStep);
                break;
            case "btn_one_keyfinal":
                ClickStrongEquip(OneKey);
                break;
            case ['e', 'q', 'u', 'i', 'p', >= '1' and <= '8' and var slot]:
                ClickItems(slot - '1');
                break;
            case "checkbox":
                GameAnalyzeSys.Instance.AddDataPacket(DiamondPoint);
                m_isUseDiamond = !m_isUseDiamond;
                RefreshOther();
                break;
            case not "detailBtn":
                SwitchPack_ShiPing_Title_JueWei(obj.Name);
                break;
        }
    }

    public void InitWindowDetail()
    {
        RefreshLeftView();
        RefreshRight();
        RefreshOther();
        TryGetTrans("bg_blk")?.GetOrAdd<BlurBackgroundRender>();
        SetActive(TryGetTrans("fx_qianghua"), false);
    }

    public void ClickItems(int index)
    {
        if (Catalogue.ElementAtOrDefault(index) is not { ID.equip: var id })
        {
            return;
        }
        if (WeaponSys.MissingRealm(id) is > 0 and var realm)
        {
            ShowTips(RealmText, RealmName(realm));
            return;
        }
        if (Level < Ornaments.GetUnlockLevel(id))
        {
            ShowTips(OpensAtText, $"{Ornaments.GetUnlockLevel(id)}");
            return;
        }
        (m_selectWeaponIndex, m_weapon) = (index, Ornaments.Owned(id));
        if (m_weapon != null)
        {
            InitWindowDetail();
            TarvoTools.AddFx("fx_shipingqiehuan_01", 1, GetTrans("ornament_root"), new(m_weapon.IsAtAdvance ? 252 : 134, 144, 0));
        }
    }

    public void initLeftList()
    {
        SetActive(TryGetTrans("final1"), true);
        SetActive(TryGetTrans("final"), false);
    }

    protected override void PreCreateWindow() => RegisterModule(ModuleType.CommonBackgroundModule, "StepTab");

    private static string RealmName(int realm) => TableLoader.Instance.Find<ResBreakState>(realm)?.stateName ?? "";

    private static string Plus(Weapon ornament) => ornament.equiplevel == 0 ? "" : $"+{ornament.equiplevel}";

    private void OnInfo(SCPackage answer)
    {
        Ornaments.InitData(answer);
        if (m_open)
        {
            InitWindowDetail();
        }
    }

    private void showPeople() => InitPlayerAndWingModel(
        -1, -1, -1, GetTrans("PlayerControl"), suitBuff: EquipSys.Instance.GetSelfEquipSuitBuffItem(null), mHaloEffectName: PackSys.Instance.GetCurHaloName());

    private void RefreshLeftView()
    {
        m_weaponList = Ornaments.GetCurrentWeapons(WeaponType.Weapon_RoleEquip);
        m_weapon = Ornaments.Owned(m_weapon?.ID.equip ?? WeaponSys.FirstOrnament);
        foreach (var (index, entry) in Catalogue.Take(Slots).Index())
        {
            ShowSlot(index, Ornaments.GetWeaponByID(entry.ID.equip) ?? entry);
        }
        SetLabel(TryGetTrans("zdl_value"), "1");
        if (m_isNeedPrefab)
        {
            m_isNeedPrefab = false;
            showPeople();
        }
    }

    private void ShowSlot(int index, Weapon ornament)
    {
        var id = ornament.ID.equip;
        var slot = GetTrans($"equip{id - WeaponSys.FirstOrnament + 1}");
        var (opensAt, realm) = (Ornaments.GetUnlockLevel(id), WeaponSys.MissingRealm(id));
        var isOpen = Level >= opensAt && realm == 0;
        SetActive(slot, index < PlainSlots || Level >= opensAt || TableLoader.Instance.Find<ResWeapon>(new WeaponId { equip = id })?.breakState == 0);
        Show(slot, "chose", ornament == m_weapon);
        Show(GetTrans(slot, "chose"), "select", ornament == m_weapon);
        ShowOrnament(slot, ornament);
        SetColor(GetTrans(slot, "icon"), isOpen ? Color.White : new(0, 0, 0, 0.5f));
        Show(slot, "quality", isOpen);
        Show(slot, "lock", !isOpen);
        Show(slot, "redPoint", isOpen && m_weaponList.Contains(ornament) && Ornaments.CheckEquipHasQuest(id - WeaponSys.FirstOrnament) != WeaponSys.CannotGrow);
        Write(slot, "lock_level", $"Lv.{opensAt}");
        WriteOrHide(slot, "num", isOpen ? Plus(ornament) : null);
        WriteOrHide(slot, "Label", isOpen ? null : realm > 0 ? TextData.GetText(RealmText, RealmName(realm))
            : TextData.GetText(EnumText.ET_LevelOf, $"{opensAt}"));
        if (!isOpen)
        {
            Show(slot, "texiao", false);
        }
    }

    private void ShowOrnament(Node? cell, Weapon ornament)
    {
        LoadUISprite(GetTrans(cell, "icon"), ornament.icon);
        SetQulity(GetTrans(cell, "quality"), ornament.qualityid);
        SetTexiao(GetTrans(cell, "texiao"), ornament.qualityid);
    }

    /// <summary>Fine ornaments glow.</summary>
    private void SetTexiao(Node? texiao, int quality)
    {
        const int Fine = 5;
        SetActive(texiao, quality >= Fine);
        ShowChild(texiao, ["texiao", quality switch { Fine => "fx_gaojizhuangbei_zi_02", 7 => "fx_gaojizhuangbei_cheng_02", 10 => "fx_gaojizhuangbei_hong_02",
            _ => "" }], true);
    }

    private void RefreshOther()
    {
        SetFightLable(GetTrans("zdl_root", "value"), m_weaponList.Sum(ornament => ornament.score));
        Show(GetTrans("checkbox"), "checkico", m_isUseDiamond);
        Ornaments.RefreshRedPoint();
    }
}
