/*
 * Keeps the weapon-change button, the peerless button with its rage bar, and the auto-fight
 * buttons in step with the hero. The events registered in HearOfFight drive much of it: a finished
 * weapon change turns the skill groups and redraws the icons, a rage update refills the bar, and a
 * change of the AI swaps the auto-fight buttons. InitPeerlessBg and UpdateRage both leave the
 * visibility of the peerless nodes to ShowPeerless. TurnGroups flips m_IsSkillGroup1, which
 * records the current skill group.
 */
namespace Client;

/// <summary>The change of weapons, rage with the peerless skill, and fighting by himself.</summary>
public partial class PlaySkillModule
{
    private const int NoPreyText = 4010707;

    /// <summary>They blink in turn while the hero fights by himself.</summary>
    private static readonly string[] s_dots = ["label1", "label2", "label3"];

    /// <summary>The peerless skill is for levels that this client runs, but not for the battle against robots.</summary>
    public static bool HasPeerless => TarvoWindowMgr.Instance?.GetWindowRoot(TarvoWindowEnum.play_ui_window) is { m_open: true }
        && !MapMgr.Instance.CurrentMapIsOnlion && !MapMgr.Instance.isSingleJingZhouBattle();

    public void InitWeaponChangeBg(bool isShow)
    {
        // Three things must hold: the caller asks for it, the weapon list has a combo on key Z,
        // and the level has reached that of SecondWeapon, the exact level included.
        SetActive("changeWeaponRoot", isShow && CComboMgr.GetComboByWeaponAndKey(PSkillSys.Instance.m_weaponList, 0, "Z", 0, "self", false) != null
            && CAccMgr.Instance.Level >= OpenFunctionAdvanceSys.Instance.GetConditionLevelByFunction(EnumFunctionID.SecondWeapon));
        SetActive("changeWeaponCover", false);
    }

    public void HandleChangeWeaponEnd(int set)
    {
        if (Hero != null)
        {
            // RedrawCooldowns is handed on as the callback of the turn, while the peerless and
            // attack icons below are set without waiting for it.
            TurnGroups(RedrawCooldowns);
            InitPeerlessBg(set);
            ShowAttackIcon(set);
        }
    }

    public void InitPeerlessBg(int weaponSet)
    {
        // Outside a level, with no skill on "6", or below the unlock level, the button is hidden.
        // Otherwise the icon is loaded here and UpdateRage decides whether the button is ready.
        if (IsInLevel && SkillOn(weaponSet, "6") is { } skill && CAccMgr.Instance.Level >= PSkillSys.Instance.skill_unlock_level[PSkillSys.PEERLESS_INDEX])
        {
            LoadUISprite(GetTrans("peerlessBtn", "btn_bg"), skill.m_icon);
            UpdateRage();
        }
        else
        {
            ShowPeerless(false, false);
        }
    }

    public void UpdateRage()
    {
        // With the window inactive, or a hero without PlayerData, the buttons stay as they were.
        if (!IsWindowActive() || Hero?.attributeComponent.creatureData is not PlayerData data)
        {
            return;
        }
        if (!HasPeerless)
        {
            ShowPeerless(false, false);
            return;
        }
        // Capped at 1, so rage above the maximum still counts as exactly full.
        var share = Math.Min((int)data.m_rage.GetValue() / ConstantsData.GetValue(EnumConstants.EC_MaxRageValue), 1);
        ShowPeerless(true, share >= 1);
        SetFillSprite(GetTrans("pressProcess", "btn_bg"), share);
        if (share < 1)
        {
            return;
        }
        var weapons = Hero.GetActorComponent<ActorWeaponControllerComponent>();
        // The weapon is read just below to choose the effect, so a controller that has none yet
        // sets one up first.
        if (weapons is { curWeapon: null })
        {
            weapons.InitWeapon();
        }
        // Without table data for the current weapon, the effect of set 1 is used.
        if (PSkillSys.GetSkillWeaponSeries(weapons?.CurWeapon?.m_tableData != null ? EquipSys.Instance.GetCurMainWeaponSet() : 1) is { } series)
        {
            LoadFx(series.uiPrefab, GetTrans("btn_fx"));
            ShowChild(GetTrans("btn_fx"), series.uiPrefab, true);
        }
    }

    public void HandleAddFx(string name, float lifeTime)
    {
        if (IsWindowActive() && Hero is { } hero)
        {
            GameActorManager.ThisInstance.CreateInstanceSyncInQualtiySet(
                hero, QualityType.ParticleQuality, ResourceMgr.GetRessTypePath(RessType.RT_SkillItem, name), HandlePeerlessFX, HandlePeerlessFX, lifeTime);
        }
    }

    public void HandlePeerlessFX(InstanceObject? instanceObject, string? error, string resourcePath, object? param)
    {
        if (instanceObject?.m_GameObject is { } effect)
        {
            // A param that is not a float counts as 0 here.
            effect.GetOrAdd<ActorEffectController>().Init(null, instanceObject, false, 0, param as float? ?? 0);
            WindowRoot.SetParentAndReset(effect, windowRoot!.Node);
            effect.SetLayer(Node.Layer, true);
        }
    }

    public void HandleAIEnable()
    {
        var maps = MapMgr.Instance;
        var isForbidden = maps.CurrentMapType is enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_GuildCityBattle
            || WeaponKingSys.Instance.IsInWeaponKingCampaign || maps.isOnlineJingZhouBattle() || NewPlayerGuideSys.Instance.isInNewPlayerGuide;
        var isOn = Hero?.GetActorComponent<ActorAIComponent>()?.EnableAI == true;
        // Auto fight that is on where it is forbidden is ended through its own stop button, so the
        // order goes the same way as a player's click. isOn is not read again, but isForbidden
        // hides both buttons below in either case.
        if (isForbidden && isOn)
        {
            HandleWidgetClick(GetTrans("zidongzhong_btn")!);
        }
        SetActive("zidong_btn", !isForbidden && !isOn);
        SetActive("zidongzhong_btn", !isForbidden && isOn);
        // The list is empty unless the stop button shows, so no blinking is started on hidden
        // dots.
        foreach (var dot in !isForbidden && isOn ? s_dots : [])
        {
            PlayForceAnimation(GetTrans("zidongzhong_btn", dot), null);
        }
    }

    private void StartAutoFight()
    {
        GameAnalyzeSys.Instance.AddDataPacket(3303005);
        if (MarriageSys.Instance.InParade)
        {
            return;
        }
        // It gets him off his horse, too.
        Hero?.SendActorComponentEvent(new ActorAIEvent(true));
        // The order to fight has already gone out, so this tip does not hold him back; inside a
        // level the search for prey is skipped.
        if (!IsInLevel && Hero != null && !HasPrey(Hero))
        {
            ShowTips(NoPreyText);
        }
    }

    /// <summary>On open land he hunts no further than this from where he stands.</summary>
    private static bool HasPrey(SceneActor hero)
    {
        var reach = ConstantsData.GetValue(EnumConstants.PlayerAI_PotrolDistance);
        return SceneSys.Instance.GetEnemys(hero).Exists(enemy => Vector3.Distance(enemy.viewComponent.position, hero.viewComponent.position) <= reach);
    }

    private void TurnGroups(Action? done)
    {
        // The tween takes the flag as it was before the turn. Moving the flip above this call
        // would hand it the opposite value.
        PlayTweenCallBack(GetTrans("SkillRootRotation"), done, m_IsSkillGroup1);
        m_IsSkillGroup1 = !m_IsSkillGroup1;
        SetActive(Group(true), true);
        SetActive(Group(false), false);
    }

    private void ShowPeerless(bool isShown, bool isReady)
    {
        SetActive("peerlessBtn", isShown);
        SetActive("pressProcess", isShown);
        // The cover shows just when the button is visible but rage is short. The pair (false,
        // false) therefore turns off all four nodes, and (true, true) leaves the button lit with
        // its effect and no cover.
        SetActive("peerlessDisable", isShown && !isReady);
        SetActive("btn_fx", isReady);
        SetGray(GetTrans("peerlessBtn"), !isReady, false);
    }

    /// <summary>
    /// The top right corner goes when the skill begins and comes back when it ends, together with
    /// freshly drawn skill icons. The star result is hidden both times.
    /// </summary>
    private void MakeRoomForPeerless(bool begins)
    {
        (windowRoot as HandlePrimaryWindow)?.PlayFightAnimations(!begins, begins ? "Top" : "", null);
        SetActive(windowRoot!.TryGetTrans("3stars_result"), false);
        SetActive(windowRoot.TryGetTrans("topRight"), !begins);
        if (!begins)
        {
            InitSkillBg();
        }
    }
}
