namespace Client;

/// <summary>The skills of patrons, one for each weapon: shows each at work, and teaches it if the rank allows.</summary>
public sealed class HandleVIPSkillWindow : WindowRoot
{
    private const string Tab = "vipskill_";

    private readonly SkillStage _stage = new();
    private List<VIPSkillItem> m_ListSkillItemData = [];
    private int m_selectSkillItemIndex;

    private sealed record VIPSkillItem(ResSkill m_ResSkill, SkillDetail m_SkillDetail)
    {
        public bool m_isLock => Book.GetSkillInfoById(m_SkillDetail.ID) == null;

        public bool IsTooHard => CAccMgr.Instance.Level < m_SkillDetail.Levellocked;
    }

    private static PSkillSys Book => PSkillSys.Instance;

    /// <summary>The rank that the next of these skills needs.</summary>
    private static int RankNeeded => VipSys.Instance.GetVIPSkilllv(Book.GetCurVIPSkillNum() == 1);

    private VIPSkillItem? Chosen => m_ListSkillItemData.ElementAtOrDefault(m_selectSkillItemIndex);

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false);
        base.InitWindow(open, state);
        if (!open)
        {
            _stage.Dismiss();
            return;
        }
        m_ListSkillItemData =
        [
            .. from detail in TableLoader.Instance.All<SkillDetail>()
               where detail is { ifVIPskill: 1, stage: 0 }
               let skill = TableLoader.Instance.Find<ResSkill>(detail.ID)
               where skill?.showTime >= 1
               let item = new VIPSkillItem(skill, detail)
               orderby !item.m_isLock, detail.NeedWeapon
               select item,
        ];
        Choose(0);
    }

    public override void OnFucus()
    {
        ShowTabs();
        ShowBottom();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btnfree":
                Activate();
                break;
            case "btnpay":
                HandleDiamondNotEngough();
                break;
            case "playbtn":
                Play();
                break;
            case "toUnlock":
                WeaponUnlockUIWindow.SetData(_stage.m_weaponSet);
                OpenWindow(TarvoWindowEnum.weapon_unlock_ui_window);
                break;
            case var _ when TarvoUITools.NumberAfter(obj, Tab) is { } index && m_ListSkillItemData.ElementAtOrDefault(index) is { } item
                && !(_stage.m_isPlay && item.m_SkillDetail.NeedWeapon == _stage.m_weaponSet):
                Choose(index);
                break;
        }
    }

    protected override void OnDestroyed()
    {
        _stage.Destroy();
        base.OnDestroyed();
    }

    private void Choose(int index)
    {
        m_selectSkillItemIndex = index;
        if (Chosen is { } item)
        {
            _stage.Show(item.m_SkillDetail.NeedWeapon, GetTrans("texture"));
        }
        OnFucus();
        Play();
    }

    private void Play()
    {
        const float Pause = 0.3f;
        ResetPreview();
        if (Chosen is { } item && ResourceAccessLimitSys.Instance.CheckCanPreviewSkillWithIndexAndTipIfNot(m_selectSkillItemIndex))
        {
            SetActive("texture", true);
            SetActive("playbtn", false);
            SetActive(GetTrans("stage", "shadow"), false);
            _stage.Play(item.m_ResSkill, Pause, ResetPreview);
        }
    }

    private void ResetPreview()
    {
        _stage.Stop();
        SetActive("playbtn", true);
        SetActive(GetTrans("stage", "shadow"), true);
    }

    private void ShowTabs()
    {
        const int LearntText = 3300012;
        foreach (var (i, tab) in GetTrans("tab")!.Children.Index())
        {
            SetActive(tab, i < m_ListSkillItemData.Count);
            if (m_ListSkillItemData.ElementAtOrDefault(i) is not var (skill, detail) || m_ListSkillItemData[i] is not { m_isLock: var isLocked })
            {
                continue;
            }
            SetLabelActive(tab.Find("tab"), isLocked ? null : TextData.GetText(LearntText));
            SetActive(
                GetTrans(tab, "redPoint"),
                isLocked && !m_ListSkillItemData[i].IsTooHard && EquipSys.Instance.CheckHasUnlockWeapon(detail.NeedWeapon) && Book.CheckCanUnlockVIPSkill());
            LoadUISprite(GetTrans(tab, "ico"), skill.SkillIcon);
            foreach (var look in new[] { GetTrans(tab, "select"), GetTrans(tab, "unselect") })
            {
                SetLabel(GetTrans(look, "name"), skill.Name);
                SetLabel(GetTrans(look, "type"), PSkillSys.GetSkillWeaponSeries(detail.NeedWeapon)?.WeaponName);
            }
            ShowChosen(tab, i == m_selectSkillItemIndex);
        }
        SetLabel(GetTrans("details", "title"), Chosen?.m_ResSkill.Name);
        SetLabel(GetTrans("details", "details_label"), Chosen?.m_ResSkill.Describe);
    }

    private void ShowBottom()
    {
        const int LearntText = 3300003, WeaponFirstText = 3300004, FromLevelText = 4039083;
        var (granted, owned) = (VipSys.Instance.GetCurrentVip()?.VIPskill ?? 0, Book.GetCurVIPSkillNum());
        var shown = Chosen is not { } item ? null
            : !EquipSys.Instance.CheckHasUnlockWeapon(item.m_SkillDetail.NeedWeapon) ? "unlock"
            : !item.m_isLock ? "activated"
            : granted < 1 || (granted, owned) == (1, 1) ? "cant_activate"
            : "can_activate";
        foreach (var panel in new[] { "cant_activate", "can_activate", "activated", "unlock" })
        {
            SetActive(panel, panel == shown);
        }
        SetLabel(GetTrans("unlock", "hint"), TextData.GetText(WeaponFirstText));
        SetLabel(GetTrans("activated", "hint"), TextData.GetText(LearntText));
        SetLabel(
            GetTrans("can_activate", "forvip"),
            Chosen is { IsTooHard: true } hard ? TextData.GetText(FromLevelText, $"{hard.m_SkillDetail.Levellocked}")
                : TextData.GetText(EnumText.ET_FromPatronRank, $"{RankNeeded}"));
        SetGray(GetTrans("can_activate", "btnfree"), Chosen is { IsTooHard: true });
        SetActive(GetTrans("can_activate", "forvip"), Book.PatronPrice == null || Chosen is { IsTooHard: true });
        SetActive(GetTrans("can_activate", "price"), Book.PatronPrice != null && Chosen is { IsTooHard: false });
        ShowCost(GetTrans("can_activate", "price"), ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillMoney), Book.PatronPrice ?? 0);
        SetLabel(GetTrans("cant_activate", "forvip"), TextData.GetText(EnumText.ET_FromPatronRank, $"{VipSys.Instance.GetVIPSkilllv(granted >= 1)}"));
        SetSprite(GetTrans("cant_activate", "diamond"), GetResItem(ConstantsData.GetIntValue(EnumConstants.EC_PatronSkillMoney))?.icon);
        var price = granted < 1 ? EnumConstants.EC_PatronSkillPrice1 : EnumConstants.EC_PatronSkillPrice2;
        SetLabel(GetTrans("cant_activate", "cast_num"), ConstantsData.GetIntValue(price));
    }

    private void Activate()
    {
        const int PatronsOnlyText = 3300000, PayText = 4039088;
        if (VipSys.Instance.GetVipLv() < RankNeeded)
        {
            HandleErrorWindow.Ask(TextData.GetText(PatronsOnlyText), static () => OpenWindow(TarvoWindowEnum.charge_ui_window));
        }
        else if (Chosen is { m_SkillDetail: var row, m_ResSkill: var skill })
        {
            if (Book.PatronPrice is { } price)
            {
                HandleErrorWindow.Ask(TextData.GetText(PayText, skill.Name, $"{price}"), () => PSkillSys.PayForPatronSkill(price, Learn));
            }
            else
            {
                Learn();
            }

            void Learn() => Book.UnlockVIPSkillReq(row.NeedWeapon, row.ID, () =>
            {
                RedPointSys.Instance.RefreshGrapNodeColor(RedPointSys.MainGraph, "ico_skill");
                CloseSelf();
            });
        }
    }
}
