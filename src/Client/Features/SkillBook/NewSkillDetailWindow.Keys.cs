namespace Client;

/// <summary>The page of the keys: it edits the book's working copy of a plan, which is saved when the plan is left.</summary>
public sealed partial class NewSkillDetailWindow
{
    private const int Plans = 3, UsePlanText = 2610315, WearItFirstText = 2610314;

    /// <summary>The learnt skills on the keys, in their order.</summary>
    private readonly List<SkillItem> m_EquipedSkills = [];

    private SkillItem? m_SelectEquipedSkill;
    private int m_ChooseEquipSkillIndex = 1;

    /// <summary>The plan that shows, and the one that will once this is saved.</summary>
    private int m_way = 1, m_selectWay = 1;

    /// <summary>The window stays after saving.</summary>
    private bool m_isSkillWindow = true;

    private static int PlanInUse => PSkillSys.GetCurUsingWay(Book.m_weaponList, m_WeaponSkillType);

    private static bool RefusesInFight()
    {
        if (PVPSys.Instance.m_IsInFight)
        {
            ShowTips(2610319);
        }
        return PVPSys.Instance.m_IsInFight;
    }

    private Node? Slot(int number) => GetTrans(m_SkillEquipRootTrans, $"equipedSkill_{number}");

    private void PlaySlots() => PlayTweensInChildren(GetTrans(m_SkillEquipRootTrans, "equipedSkill"), true);

    private void SetSkillEquipInfo()
    {
        PlaySlots();
        m_WeaponSkillType = EquipSys.Instance.GetCurMainWeaponSet();
        m_way = m_selectWay = PlanInUse;
        m_PlanBtnGroup.ClickButton(GetTrans($"btnplan_{m_way}"));
        SetActive(m_switchLeftTran, false);
        SetActive(m_switchRightTran, false);
        SetUsingTag(m_way);
        GetWeaponSkillItems();
        InitSkillItemTrans();
        UpdateSkillTipTopData();
        ShowPlan();
    }

    private void RefreshSkillWindow()
    {
        SwitchSkillWindowState();
        Book.GetPSkillTreeByID(m_WeaponSkillType)?.m_way = m_way;
        GetWeaponSkillItems();
        ShowPlan();
    }

    private void ShowPlan()
    {
        Book.CopyEquipedSkill(Book.m_weaponList, m_WeaponSkillType, m_way);
        UpdateEquipedSkillData();
        SetEquipedSkillSelectState(1);
        UpdateEquipedSkillState();
    }

    private void SetUsingTag(int plan)
    {
        for (var i = 1; i <= Plans; i++)
        {
            Show(GetTrans($"btnplan_{i}"), i == plan, "tag");
        }
        SetActive("btn_shiyong", plan != m_way);
        SetActive("shiyongzhong", plan == m_way);
    }

    private void UpdateEquipedSkillData()
    {
        m_EquipedSkills.Clear();
        m_EquipedSkills.AddRange(PSkillSys.index_to_key.Skip(1).Take(PSkillSys.SkillKeys)
            .Select(key => m_ListSkillItemData.Find(item => !item.m_bIsLock && item.m_SkillInfo!.id == Book.GetTempEquipedSkill(key)?.m_id))
            .OfType<SkillItem>());
    }

    private void SetEquipedSkillSelectState(int slot)
    {
        (m_ChooseEquipSkillIndex, m_SelectEquipedSkill) = (slot, m_EquipedSkills.ElementAtOrDefault(slot - 1));
        for (var i = 1; i <= PSkillSys.SkillKeys; i++)
        {
            Show(Slot(i), i == slot, "select");
        }
    }

    private void onClickEquipedSkill(int slot)
    {
        SetEquipedSkillSelectState(slot);
        UpdateSkillItemState();
    }

    private void UpdateEquipedSkillState()
    {
        if (Book.GetTempEquipedSkill(PSkillSys.index_to_key[0]) is { } attack)
        {
            LoadUISprite(GetTrans("attackBtn", "skill"), attack.m_icon);
        }
        for (var i = 1; i <= PSkillSys.SkillKeys; i++)
        {
            if (Book.GetTempEquipedSkill(PSkillSys.index_to_key[i]) is not { } skill)
            {
                continue;
            }
            var (slot, isLearnt) = (Slot(i), skill.m_level > 0);
            LoadUISprite(GetTrans(slot, "ico"), skill.m_icon);
            Show(slot, isLearnt, "ico");
            SetLabel(GetTrans(slot, "label"), isLearnt ? "" : TextData.GetText(1011) + Book.GetNeedPlayerLvBySkillLv(1, skill.m_index));
            (isLearnt ? (Action<Node?, bool>)Settouched : SetUntouchable)(slot, false);
        }
        UpdateSkillItemState();
    }

    private void UpdateSkillItemState()
    {
        foreach (var (node, item) in m_SkillItemList.Zip(m_ListSkillItemData).Where(pair => !pair.Second.m_bIsLock))
        {
            var fitsKeys = item.m_Index >= 1 && item.m_Index <= m_ListSkillItemData.Count - 2;
            item.m_bIfEquip = fitsKeys && item.m_SkillInfo!.id != m_SelectEquipedSkill?.m_SkillInfo!.id;
            Show(node, false, "equipped", "redPoint", "select");
            Show(node, !fitsKeys, "lock");
            Show(node, item.m_bIfEquip, "zhuang");
            Show(node, fitsKeys && !item.m_bIfEquip, "zhian");
            SetGray(GetTrans(node, "ico"), !item.m_bIfEquip, false);
        }
    }

    /// <summary>Puts a skill of the list on the chosen key. If it was on another, the two change places.</summary>
    private void PutOnKey(int n)
    {
        var item = m_ListSkillItemData[n];
        if (n is 0 or >= PSkillSys.PEERLESS_INDEX || item.m_bIsLock || RefusesInFight())
        {
            return;
        }
        Choose(n);
        if (!item.m_bIfEquip)
        {
            return;
        }
        ShowTips(2610306, item.m_SkillDetail!.Name);
        if (m_EquipedSkills.IndexOf(item) is >= 0 and var former)
        {
            Book.UpdateSkillByWeaponAndKey(m_SelectEquipedSkill, PSkillSys.index_to_key[former + 1]);
        }
        Book.UpdateSkillByWeaponAndKey(m_SelectEquipedSkill = item, PSkillSys.index_to_key[m_ChooseEquipSkillIndex]);
        UpdateEquipedSkillData();
        UpdateEquipedSkillState();
        Sparkle(Slot(m_ChooseEquipSkillIndex));
    }

    private bool CheckSkillIsChange() => Book.GetSettingSkillList(Book.m_weaponList, m_WeaponSkillType, m_way) is { } saved
        && m_EquipedSkills.Where((item, i) => item.m_SkillInfo!.id != saved[i + 1].data?.m_id).Any();

    /// <summary>Saves the keys if they were changed, and goes on, also when they are refused.</summary>
    private void ReqUpdateEquipedSkill(Action<bool> callback)
    {
        if (!CheckSkillIsChange())
        {
            GoOn();
            return;
        }
        m_EquipedSkills.Clear();
        Book.ReqUpdateEquipedSkill(
            m_WeaponSkillType,
            m_way,
            () =>
            {
                ShowTips(2610307);
                GoOn();
                CheckRedPoints();
            },
            GoOn);

        void GoOn()
        {
            m_way = m_selectWay;
            if (m_isSkillWindow && !IsDestroyed && m_SkillWindowStateType == KeysPage)
            {
                RefreshSkillWindow();
            }
            callback(true);
        }
    }

    private void HandleClickPlanBtnGroup(Node button, int plan)
    {
        if (!m_PlanBtnGroup.ClickButton(button))
        {
            return;
        }
        m_selectWay = plan;
        ReqUpdateEquipedSkill(_ =>
        {
            if (!IsDestroyed)
            {
                PlaySlots();
                SetUsingTag(PlanInUse);
            }
        });
    }

    private void UsingSkillWay()
    {
        if (RefusesInFight() || Book.GetPSkillTreeByID(m_WeaponSkillType) is not { } tree)
        {
            return;
        }
        var (former, plan) = (tree.m_usingWay, m_way);
        tree.m_usingWay = plan;
        // The hero shares the book's trees, and the book tells him.
        Book.ReqUpdateEquipedSkill(
            m_WeaponSkillType,
            0,
            () =>
            {
                ShowTips(UsePlanText, TextData.GetText(UsePlanText + plan));
                CheckRedPoints();
                if (!IsDestroyed)
                {
                    SetUsingTag(plan);
                    PlayTweensInChildren(GetTrans("shiyongzhong"), true);
                }
            },
            () => tree.m_usingWay = former);
    }

    private void CheckHasEquipedSkill(Action<bool> callback)
    {
        m_isSkillWindow = false;
        ReqUpdateEquipedSkill(callback);
    }

    /// <summary>Only the keys of the weapon in hand are laid out.</summary>
    private void CheckIsMainWeapon(Action<bool> callback)
    {
        var name = SeriesName ?? "";
        if (m_WeaponSkillType == EquipSys.Instance.GetCurMainWeaponSet())
        {
            callback(true);
        }
        else if (m_WeaponSkillType == EquipSys.Instance.GetCurSecondaryWeaponSet())
        {
            HandleErrorWindow.Ask(TextData.GetText(2610313, name), GoToWeapons, () => callback(false));
        }
        else
        {
            ShowTips(WearItFirstText, name);
            callback(false);
        }

        void GoToWeapons()
        {
            if (WeaponKingSys.Instance.IsInBingQiZhiWang)
            {
                ShowTips(1600584);
                return;
            }
            ShowTips(WearItFirstText, name);
            OpenWindow(TarvoWindowEnum.packsack_main_ui_window, 2);
        }
    }
}
