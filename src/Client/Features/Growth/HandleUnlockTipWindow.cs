namespace Client;

/// <summary>The card of something that has just opened. Its state is the thing's id; the queue of pop-ups hands over of which kind it is.</summary>
public sealed class HandleUnlockTipWindow : WindowRoot
{
    public const int Skill = 0, WeaponSeries = 1, Function = 2, EpicEquip = 3, LegendWeaponSkill = 4;

    private const string NameColor = "[d1ddec]", MarkColor = "[19d42b]";

    private static string Unlocked => MarkColor + TextData.GetText(EnumText.ET_S_UNLOCKED);

    /// <param name="kind">One of the constants above.</param>
    /// <param name="id">Of a skill: minus the id of its details, or ten times its own.</param>
    public static void Queue(int kind, int id)
    {
        PopupWindowManager.getinstance().Unlock();
        PopupWindowManager.getinstance().PushWindow(new(TarvoWindowEnum.tip_unlock_ui_window, kind, id));
    }

    protected internal override string[] GoOnButtons => ["btn_ok"];

    public override void InitWindow(bool open, int state)
    {
        InitCamera(open, false, true, false, -1);
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail(state);
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "exit_cover" or "btn_ok")
        {
            EquipSys.Instance.CheckHasBetterEquip(false);
            CloseSelf();
        }
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        PopupWindowManager.MakeWayForFight(this);
    }

    protected override void CreateWindow()
    {
        has_scale = false;
        base.CreateWindow();
    }

    private void InitWindowDetail(int id)
    {
        const int NewSkill = 3300009;
        switch (s_argc1)
        {
            case Skill when id == 0:
                Log.Error("[HandleUnlockTipWindow] skill id is wrong!!!");
                break;
            case Skill when id < 0:
                var detail = PSkillSys.GetSkillDetailTableData(-id);
                Show("skill", "ico", detail?.icon, TextData.GetText(NewSkill), detail?.Describes, detail?.Name);
                break;
            case Skill when PSkillSys.Instance.GetSkillById(id / 10) is { } skill && PSkillSys.GetSkillDetailTableData(skill.m_id + skill.m_adv) is { } advance:
                Show("skill", "ico", advance.icon, $"{NameColor}{skill.m_name} {NameColor}{advance.Name} {Unlocked}", advance.Describes);
                break;
            case WeaponSeries when EquipSys.GetEquipConfig(id) is { } item && TableLoader.Instance.Find<ResWeaponSeries>(item.set) is { } series:
                Show("other", "icon", series.weapon_icon, $"{NameColor}{series.WeaponName} {Unlocked}", item.describe, hasFrame: true);
                break;
            case Function when OpenFunctionAdvanceSys.Instance.GetFunctionByID(id) is { } function:
                Show("other", "icon", function.SmallIcon, NameColor + function.Function, function.text);
                break;
            case Function:
                CloseSelf();
                break;
            case EpicEquip when TableLoader.Instance.Find<ResEpicEquip>(id) is { } piece:
                Show("icon", "ico", piece.icon, $"{NameColor}{piece.name} {Unlocked}", "");
                break;
            case LegendWeaponSkill when TableLoader.Instance.Find<tarvo_resource.LegendWeaponSkill>(id) is { } legend:
                Show("skill", "ico", legend.icon, legend.skillDescription, "", legend.name);
                break;
        }
    }

    /// <summary>Fills the whole card, so that nothing of the one before is left on it.</summary>
    private void Show(string holder, string sprite, string? icon, string name, string? text, string? heading = null, bool hasFrame = false)
    {
        const int SomethingNew = 4015001;
        var card = GetTrans("animation_ui_root");
        foreach (var part in (ReadOnlySpan<string>)["skill", "other", "icon"])
        {
            SetActive(card?.Find(part), part == holder);
        }
        SetActive(card?.Find("frame"), hasFrame);
        SetActive(GetTrans("other", "quality"), hasFrame);
        SetSprite(GetTrans(card?.Find(holder), sprite), icon);
        SetActive("wenzi1 (1)", holder != "icon");
        SetActive("wenzi1 (2)", holder == "icon");
        SetLabel(GetTrans("wenzi1 (1)"), heading ?? TextData.GetText(SomethingNew));
        SetLabel(GetTrans("skill_name"), name);
        SetLabel(GetTrans("content"), text);
    }
}
