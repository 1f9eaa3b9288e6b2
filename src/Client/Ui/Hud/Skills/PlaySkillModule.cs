/*
 * Turns presses on the fight buttons into UI_Msg_Attack events and connects the module to the game
 * events that redraw it. Click sorts plain clicks by node name, while the attack and skill buttons
 * get press handlers in CreateModule that hear both down and up. Holding attack sets
 * m_isPressingX, and KeepAttacking, registered on the window's update, orders a normal attack as
 * long as it stays set. InitModule clears that hold and, on opening, redraws the buttons.
 * CheckBtnCanClick guards the presses, so passengers and escorts start no attack.
 */
namespace Client;

/// <summary>The fight buttons at the lower right: what a press on them orders.</summary>
public sealed partial class PlaySkillModule : ModuleRoot
{
    private const string ClickEffect = "fx_gongjifankui";

    /// <summary>
    /// Counted from 0, while the matching names in btns are taken from 1: s_slots[0] belongs to
    /// btns[1].
    /// </summary>
    private static readonly SkillMessageType[] s_slots = [SkillMessageType.Skill01, SkillMessageType.Skill02, SkillMessageType.Skill03,
        SkillMessageType.Skill04];

    private bool m_IsSkillGroup1 = true, m_skillSilence, m_isPressingX;

    /// <summary>
    /// Looked up afresh at the time of use and null while there is no hero, so callers have to test
    /// it.
    /// </summary>
    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    private bool IsInLevel => m_currentWindowEnum == TarvoWindowEnum.play_ui_window;

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "Inventory_Btn":
                GameAnalyzeSys.Instance.AddDataPacket(3303004);
                OpenWindow(TarvoWindowEnum.packsack_main_ui_window, WeaponMainUIWindow.BagState);
                break;
            case "allFunction":
                (windowRoot as HandlePrimaryWindow)?.HandleFightSysSwitch();
                break;
            case "fujiang":
                CallCardCreature(obj);
                break;
            case "defenseBtn":
                Order(SkillMessageType.Dodge, obj);
                TriggerNewPlayerGuideBtn("defenseBtn");
                break;
            case "peerlessBtn":
                NewPlayerGuideSys.Instance.CheckEndGuilde();
                Order(SkillMessageType.Peerless, obj);
                CFightInfoSys.Instance.setUsePeerless();
                break;
            case "changeWeaponBtn":
                Order(SkillMessageType.ChangeWeapon1, obj);
                break;
            case "zidong_btn":
                StartAutoFight();
                break;
            case "zidongzhong_btn":
                GameAnalyzeSys.Instance.AddDataPacket(3303006);
                Hero?.SendActorComponentEvent(new ActorAIEvent(false));
                break;
            default:
                // Names without a case of their own are passed on to the side buttons.
                HandleSideClick(obj);
                break;
        }
    }

    protected override bool MayClick(Node obj) => CheckBtnCanClick(obj);

    /// <summary>
    /// tongzhi_btn and youjian_btn skip MayFight, so they still work for a passenger or an escort,
    /// though the base check holds for them too. MayFight stands last because it can show a tip,
    /// which a click already refused should not raise.
    /// </summary>
    public new bool CheckBtnCanClick(Node go, bool resetTime = false) =>
        CheckBtnCanClickBase(go, resetTime) && (go.Name is "tongzhi_btn" or "youjian_btn" || MayFight());

    /// <summary>Neither a passenger nor an escort does; a tip says so.</summary>
    public static bool MayFight()
    {
        // Asked first, so a passenger does not get the escort tip on top.
        if (MountSys.Instance.IsChengkeState(true))
        {
            return false;
        }
        if (PVEEscortSys.Instance.IsPVEEScortting)
        {
            ShowTips(EnumText.ET_InEscort);
            return false;
        }
        return true;
    }

    /// <summary>The button lets the hero strike, dodge or change his weapon. The news beside it open windows.</summary>
    public static bool IsBlow(Node button) => button.Name is "attackBtn" or "peerlessBtn" || Array.IndexOf(btns, button.Name) > 0;

    /// <summary>
    /// A press sends the skill's own type, and a release sends ReleaseSkillBtn with the skill as
    /// its argument. The release skips CheckBtnCanClick, so a skill held down is let go even if
    /// clicking has been forbidden in the meantime.
    /// </summary>
    public void HandleSkillBtn(Node button, bool isPresss, SkillMessageType skillType)
    {
        EventSys.Instance.AddEvent(Event.RTBattle_UI_HideScoreBroad);
        if (!isPresss)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.ReleaseSkillBtn, skillType);
        }
        else if (CheckBtnCanClick(button))
        {
            CheckWeaponShowIfHide();
            Order(skillType, button, "fx_jinengdianji_ui");
            // To the guide, the buttons of the second hand are those of the first.
            var name = button.Name.Replace('6', '1').Replace('7', '2').Replace('8', '3');
            TriggerNewPlayerGuideBtn(name);
            NewPlayerGuideSys.Instance.ClickedSkillBtn(name);
        }
    }

    public void DoAttackBtn(Node button, bool ispress)
    {
        // Just a press is refused. A release passes, so that m_isPressingX falls even when the
        // hero may no longer fight; otherwise KeepAttacking would go on.
        if (!CheckBtnCanClick(button) && ispress)
        {
            return;
        }
        CheckWeaponShowIfHide();
        EventSys.Instance.AddEvent(Event.RTBattle_UI_HideScoreBroad);
        TriggerNewPlayerGuideBtn("attackBtn");
        m_isPressingX = ispress;
        if (ispress)
        {
            TarvoTools.AddFx(ClickEffect, 0.3f, button, default);
        }
        SetActive("fujiangzhaohuan", false);
    }

    public static void CheckWeaponShowIfHide()
    {
        // One hidden hand is enough. A hand without a node does not match, and without a hero or a
        // weapon controller nothing is sent.
        if (Hero?.GetActorComponent<ActorWeaponControllerComponent>() is { CurWeaponLeftTrans.OwnActive: false } or { CurWeaponRightTrans.OwnActive: false })
        {
            Hero.SendActorComponentEvent(new ActorHideWeaponEvent(true));
        }
    }

    /// <summary>
    /// Drops the hold when the guide allows it and otherwise leaves it alone. It cannot start an
    /// attack, because &amp;= keeps false as false.
    /// </summary>
    public void SetAttackFalse() => m_isPressingX &= !NewPlayerGuideSys.Instance.CanSetAttackFalse();

    public void ClearPressingX() => m_isPressingX = false;

    protected override void CreateModule()
    {
        HearOfFight();
        HearNews();
        var isReplaced = Version.Instance.CheckIsPrePublish() && Version.Instance.CheckIsIpaReplaseUI();
        SetActive("plain_skill_bg", isReplaced);
        SetActive("plain_attack_bg", isReplaced);
        Listener.Of(GetTrans("attackBtn")!).Press = DoAttackBtn;
        for (var slot = 1; slot <= s_slots.Length; slot++)
        {
            // Copied inside the loop so that each handler keeps its own type; the loop variable is
            // shared and would stand at 5 by the time a button is pressed. The same handler serves
            // both groups, so turning them needs no new wiring.
            var type = s_slots[slot - 1];
            Listener.Of(GetTrans(Group(true), btns[slot])!).Press = Listener.Of(GetTrans(Group(false), btns[slot])!).Press =
                (button, isDown) => HandleSkillBtn(button, isDown, type);
        }
    }

    protected override void InitModule(bool isOpen, int state)
    {
        // Cleared on closing as well as on opening, so a hold from before does not carry on
        // attacking when the window returns.
        ClearPressingX();
        InitSideButtons(isOpen);
        if (!isOpen)
        {
            return;
        }
        windowRoot!.RegisterUpdate(KeepAttacking);
        windowRoot.RegisterUpdate(UpdateCardCountDownUI);
        InitSummonSkill();
        UpdateRage();
        HandleAIEnable();
        InitSkillBg();
        SetActive("xuli", false);
    }

    /// <summary>
    /// The order goes out at once, and the effect is then shown on the button. The null stands
    /// where a release names its skill.
    /// </summary>
    private static void Order(SkillMessageType type, Node button, string effect = ClickEffect)
    {
        EventSys.Instance.AddEventNow(Event.UI_Msg_Attack, type, null);
        TarvoTools.AddFx(effect, 0.3f, button, default);
    }

    /// <summary>
    /// Orders an attack at every update during a hold; nothing here limits the pace of the blows.
    /// </summary>
    private void KeepAttacking()
    {
        if (m_isPressingX)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_Attack, SkillMessageType.NormalAttack, null);
        }
    }

    private void HearOfFight()
    {
        var events = EventSys.Instance;
        // A pause ends the hold and resuming does not restore it: true becomes false on pausing,
        // and false stays false afterwards. The player has to press again.
        events.AddHandler(Event.GamePause, isPaused => m_isPressingX &= !isPaused);
        // These three events lead to the same full redraw of the skill icons.
        events.AddHandler(Event.WeaponChange, InitSkillBg);
        events.AddHandler(Event.UI_Msg_RefreshSecondSkillWindow, InitSkillBg);
        events.AddHandler(Event.UI_MSG_RefreshSkillModule, InitSkillBg);
        events.AddHandler(Event.ChangeWeaponEnd, OnWeaponTaken);
        events.AddHandler(Event.ChangeAutoFightAI, HandleAIEnable);
        events.AddHandler(Event.UI_Msg_UpdatePlayerRage, UpdateRage);
        events.AddHandler(Event.UI_Msg_UpdatePlayerSkillCD, UpdateCDList);
        events.AddHandler(Event.UI_Msg_PeerlessBegin, () => MakeRoomForPeerless(true));
        events.AddHandler(Event.UI_Msg_PeerlessEnd, () => MakeRoomForPeerless(false));
        events.AddHandler(Event.ChargeUIEvent, HandleChargeUIEvent);
        events.AddHandler(Event.UI_Msg_PrimaryFX, HandleAddFx);
        events.AddHandler(Event.CardCallSucc, HandleCardCallSucc);
        events.AddHandler(Event.SkillSilence, ShowSilence);
    }

    private void OnWeaponTaken(int? set)
    {
        // An event without a set is ignored, but set 0 passes, since the pattern tests for null
        // and not for zero.
        if (set is { } taken)
        {
            HandleChangeWeaponEnd(taken);
        }
    }
}
