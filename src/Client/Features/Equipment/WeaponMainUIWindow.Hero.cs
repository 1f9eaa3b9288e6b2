namespace Client;

/// <summary>The left half: the hero between his ten slots.</summary>
public sealed partial class WeaponMainUIWindow
{
    private const int SecondOpensText = 2958, NotInFightText = 1100027, SecondLockedText = 1788, NothingFitsText = 4019018;
    private const int RedQuality = 10, GemHoles = 5;
    private const string Glow = "fx_gaojizhuangbei_", SwapEffect = "fx_wuqiqiehuan_anniu";

    /// <summary>What the preview was built for.</summary>
    private string? lastSuitModelName;
    private (int Id, int Section, string Halo) _lastWeapon;

    private static EquipSys Equipment => EquipSys.Instance;

    internal static bool isWeaponElementOpen => ConstantsData.GetIntValue(EnumConstants.EC_WeaponElements) == 1;

    private static int SecondWeaponLevel => OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SecondWeapon);

    public void RefreshPlayerModel()
    {
        var sex = CAccMgr.Instance.Sex;
        var isTryingOn = m_selfOpenState == SuitState;
        var clothes = isTryingOn ? CClothesSys.Instance.getCurSuitModelName(m_SelectedStarLevel, tempSelectedLevel, sex)
            : FashionSys.Instance.getCurShowClothesName();
        var weapon = (Equipment.GetMainWeapon(WeaponSwapType.Normal)?.m_equipID.equip_id ?? 0,
            Equipment.getCurWeaponStarSection(Equipment.GetEquipedMainWeaponStar()), PackSys.Instance.GetCurHaloName());
        if (!m_open || (clothes == lastSuitModelName && weapon == _lastWeapon))
        {
            return;
        }
        if (GetTrans("playerroot", "PlayerControl") is not { } stand)
        {
            WrapSys.Crashlog_SendExeption("the PlayerModel transform is null");
            return;
        }
        InitPlayerAndWingModel(-1, isTryingOn ? getCurSuitAvatarId(m_SelectedStarLevel, sex) : -1, -1, stand,
            suitBuff: Equipment.GetSelfEquipSuitBuffItem(null));
        (lastSuitModelName, _lastWeapon) = (clothes, weapon);
        CFuWenSys.Instance.CheckAndAddSelfFuWenDragBuffFx(stand);
        stand.FindDeep("Player")?.Get<Animator>()?.RootMotion = false;
    }

    /// <summary>The next opening builds the hero's model anew.</summary>
    private void ForgetPlayerModel() => lastSuitModelName = null;

    /// <summary>The armour, both weapons and the button that swaps them.</summary>
    private void RefreshSlots()
    {
        for (var pos = 1; pos <= EquipSys.ArmourSlots; pos++)
        {
            DrawSlot(GetTrans("equip" + pos), Equipment.GetEquipedEquip((EquipPos)pos), "num", "quality");
        }
        var isLocked = !Equipment.CheckCanWearSecondaryWeapon();
        var second = GetTrans("switch2");
        DrawSlot(GetTrans("switch1"), Equipment.GetEquipedEquip(EquipPos.MainWeapon), "strongLevel", "square_quality");
        DrawSlot(second, isLocked ? null : Equipment.GetEquipedEquip(EquipPos.SecondaryWeapon), "strongLevel", "square_quality");
        Show(second, "lock", isLocked);
        Write(second, "lock_level", $"[f82b2b]{TextData.GetText(EnumText.ET_LevelWord)}{SecondWeaponLevel}");
        SetGray(GetTrans("switchWeaponBtn"), isLocked, false);
        ShowWeaponElement(!m_bClickSell);
    }

    /// <summary>The button of the weapon's element, where the game has elements.</summary>
    private void ShowWeaponElement(bool show)
    {
        SetActive("wuxing", show && isWeaponElementOpen);
        SetSprite(GetTrans("wuxing"), EquipSys.GetWeaponUnlockConfig(Equipment.GetCurMainWeaponSet())?.elementIcon);
    }

    private void DrawSlot(Node? slot, EquipData? piece, string level, string frame)
    {
        var row = piece?.m_tableData;
        Array.ForEach(["ico", frame, "fx_root", "texiao"], name => Show(slot, name, row != null));
        Show(slot, "hint", row == null);
        WriteOrHide(slot, level, piece?.m_strengthLv > 0 ? $"[4be432]+{piece.m_realStrengthLv}" : null);
        WriteOrHide(slot, "label_star", piece?.m_awake > 0 ? GetEquipStarText(piece.m_awake) : null);
        Show(slot, "redPoint", row != null
            && (Equipment.CheckIfStarUpEquip(piece) || Equipment.CheckIfEnhanceEquip(piece) || (row.quality == RedQuality && Equipment.CheckCanPhage(piece))));
        Show(slot, "diamond", row != null && HeroLevel >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.BaoShi));
        if (slot != null && piece != null && row != null)
        {
            ShowItem(slot, "ico", frame, row);
            SetTexiao(GetTrans(slot, "texiao"), piece, row);
            WndBase.AddFXForEquip(slot, piece.m_strengthLv, row.quality, 1, 101);
            SetBaoshiInfo(GetTrans(slot, "diamond"), piece);
        }
    }

    /// <summary>Fine pieces glow when they are strengthened, red ones also for the souls that they have devoured.</summary>
    private static void SetTexiao(Node? effects, EquipData piece, ResItem row)
    {
        var colour = row.quality switch { 5 => "zi", 7 => "cheng", RedQuality => "hong", _ => null };
        bool first = piece.m_strengthLv >= ConstantsData.GetValue(EnumConstants.EC_FirstGlow),
            second = first && piece.m_strengthLv >= ConstantsData.GetValue(EnumConstants.EC_SecondGlow);
        var soul = row.quality != RedQuality ? null
            : TableLoader.Instance.Find<equipDevour>(new ResequipDevourID { type = row.pos, level = piece.m_soul_eater })?.Effect switch
            {
                "packsack_main_fx_gaojizhuangbei_cai_01" => Glow + "shiling_01",
                "packsack_main_fx_gaojizhuangbei_cai_02" => Glow + "shiling_02",
                _ => null,
            };
        foreach (var effect in effects?.Children ?? [])
        {
            effect.SetActive(effect.Name == soul
                || (effect.Name == $"{Glow}{colour}_01" && (first || soul != null)) || (effect.Name == $"{Glow}{colour}_02" && second && soul == null));
        }
    }

    private void SetBaoshiInfo(Node? gems, EquipData piece)
    {
        var holes = CFuWenSys.Instance.GetHoleDataByPos((EquipPos)piece.m_pos, null);
        for (var i = 1; i <= GemHoles; i++)
        {
            var node = GetTrans(gems, "diamond" + i);
            SetActive(node, holes.TryGetValue(i, out var hole));
            var row = hole is { m_open: true } ? hole.m_data?.m_itemInfo : null;
            Show(node, "icon", row != null);
            if (row == null)
            {
                SetSprite(GetTrans(node, "quality"), "fram_common_level0");
                continue;
            }
            ShowItem(node, "icon", "quality", row);
            TarvoUITools.CheckGemIsCanShow(GetTrans(node, "icon"), row, false, GetTrans(node, "icon"), 0.7f, 2);
        }
    }

    private static void OnEquipClicked(int pos)
    {
        if (pos > EquipSys.Slots)
        {
            Log.Error($"pos {pos}out of equip pos");
        }
        else if ((Equipment.GetEquipedEquip((EquipPos)pos) is { m_tableData: not null } worn ? worn : Equipment.GetBestSpare((EquipPos)pos)) is { } piece)
        {
            PacksackTipWindow.SetTipsInfo(WeaponBagItem.Take(piece), isTip: false);
            OpenWindow(TarvoWindowEnum.packsack_tips_ui_window);
        }
        else if (pos == (int)EquipPos.SecondaryWeapon && !Equipment.CheckCanWearSecondaryWeapon())
        {
            ShowTips(SecondOpensText, $"{SecondWeaponLevel}");
        }
        else
        {
            ShowTips(pos == (int)EquipPos.SecondaryWeapon ? (int)EnumText.ET_NoSecondWeapon : NothingFitsText);
        }
    }

    private void OnSwitchWeaponClicked()
    {
        int? refusal = PVPSys.Instance.m_IsInFight ? NotInFightText
            : WeaponKingSys.Instance.IsInBingQiZhiWang ? (int)EnumText.ET_NotDuringContest
            : GameStateMgr.Instance.GetCurStateType() != EGameStateType.MainCityState ? null
            : !Equipment.CheckCanWearSecondaryWeapon() ? SecondLockedText
            : !Equipment.CheckHasWearSecondaryWeapon(WeaponSwapType.Normal) ? (int)EnumText.ET_NoSecondWeapon
            : 0;
        if (refusal == 0)
        {
            Equipment.ReqSwapWeapon(WeaponSwapType.Normal, OnWeaponsSwapped, 0);
        }
        else if (refusal is { } text)
        {
            ShowTips(text);
        }
    }

    private void OnWeaponsSwapped(SCPackage answer)
    {
        EventSys.Instance.AddEvent(Event.UI_MSG_RefreshSkillModule);
        if (m_open)
        {
            InitWindowDetail(isResetCameraPosition: false, bResetModel: true);
            StopRoutine(SwapEffect);
            StartRoutine(FlashWeapons(), SwapEffect);
        }
    }

    private IEnumerator FlashWeapons()
    {
        Flash(false);
        Flash(true);
        yield return Wait.Seconds(1);
        Flash(false);

        void Flash(bool on) => Array.ForEach(["switch1", "switch2"], slot => Show(GetTrans(slot), SwapEffect, on));
    }
}
