namespace Client;

/// <summary>Shows a new level once and for a moment, with the stamina that it brought, and queues the cards of what it has opened.</summary>
public sealed class HandlePlayerLvUpWindow : WindowRoot
{
    public const float ShownSeconds = 3;

    private const int Depth = 150;

    /// <summary>The level that the player knows of.</summary>
    private int _before;

    private static int Level => CAccMgr.Instance.Level;

    public override void InitWindow(bool open, int state)
    {
        if (open && CAccMgr.Instance.m_lastShowLv >= Level)
        {
            return;
        }
        if (open)
        {
            // Several levels may have been gained since the last banner.
            var shown = CAccMgr.Instance.m_lastShowLv;
            (_before, CAccMgr.Instance.m_lastShowLv) = (shown > 0 ? shown : UITempDataPool.GetData(EnumUITempData.ETD_CPlayerPreLv) as int? ?? Level, Level);
        }
        InitCamera(open, true, Depth);
        base.InitWindow(open, state);
        CancelCalls(nameof(Leave));
        if (open)
        {
            InitWindowDetail();
            CallLater(nameof(Leave), ShownSeconds);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "closeBtn" or "Btn")
        {
            Leave();
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_open && PopupWindowManager.IsPictureTaken)
        {
            Leave();
        }
    }

    private static void CheckPopSkillUnlockWindow(int pre_lv, int curr_lv)
    {
        const int Untold = -1;
        if (PSkillSys.Instance?.skill_unlock_level is not { } levels || levels[3] == Untold)
        {
            return;
        }
        var series = EquipSys.Instance.GetCurMainWeaponSet();
        if (TableLoader.Instance.All<SkillDetail>()
            .Where(row => row is { stage: 0, ifVIPskill: not 1 } && row.NeedWeapon == series && pre_lv < levels[row.order] && levels[row.order] <= curr_lv)
            .MaxBy(row => levels[row.order]) is { } skill)
        {
            HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Skill, -skill.ID);
            Guide(NewPlayerGuideConditionType.ObtaicSkill, skill.ID);
        }
        EventSys.Instance.AddEvent(Event.RedPoint_CheckEvent, RedPointEventType.skill);
    }

    private static void CheckNewFunction()
    {
        if (OpenFunctionAdvanceSys.Instance.CheckHasNewFunctionOpen() is { destination.Length: > 0 } function)
        {
            HandleUnlockTipWindow.Queue(HandleUnlockTipWindow.Function, function.ID);
        }
    }

    private static void Guide(NewPlayerGuideConditionType condition, int argument)
    {
        if (NewPlayerGuideSys.Instance.IsNeedTrigger(condition))
        {
            NewPlayerGuideSys.Instance.Trigger(condition, [$"{argument}"]);
        }
    }

    private void InitWindowDetail()
    {
        var pre = CAccMgr.Instance.OldLevel = _before;
        CheckPopSkillUnlockWindow(pre, Level);
        var power = PhysicalPower.Instance;
        var newMax = power.getMaxPhysicalNum() + Level - pre;
        InitLabel(GetTrans("atrrs", "1_attr"), power.getPhysical() - PhysicalPower.GetAddPower(pre, Level), power.getPhysical());
        InitLabel(GetTrans("atrrs", "2_attr"), power.getMaxPhysicalNum(), newMax);
        SetLabel(GetTrans("label"), Level);
        power.UpdateMaxPhysical(newMax);
        CheckNewFunction();
        EventSys.Instance.AddEventNow(Event.UI_Msg_RefreshMainWindow);
        EventSys.Instance.AddEventNow(Event.UI_Msg_PlayerLvUp, pre, Level);
        TaskSys.Instance.SetActivityNeedRequest(true);
        Guide(NewPlayerGuideConditionType.PlayerLevelUp, Level);
        ShowEffects(true);
    }

    private void Leave()
    {
        ShowEffects(false);
        CloseSelf();
    }

    private void InitLabel(Node? line, int pre, int now)
    {
        SetLabel(GetTrans(line, "old_Num"), Math.Max(pre, 0));
        SetLabel(GetTrans(line, "new_Num"), Math.Max(now, 0));
    }

    private void ShowEffects(bool show)
    {
        SetActive("fx_pian_mo_01", show);
        SetActive("fx_pian_mo_02", show);
    }
}
