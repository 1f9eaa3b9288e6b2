using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>The hero's attributes, in place of the bag. A line that is held explains itself.</summary>
public sealed class EquipMainAttrModule : ModuleRoot
{
    private const int LevelWord = 2959, NoGuildText = 72021, RenameCard = 101101, ElementsFunction = 1056, Elements = 5, ValuesOfAnElement = 3;

    /// <summary>The names of the lines count up from the first, their explanations from the second.</summary>
    private const int NameTexts = 4019100, TipTexts = 4019200, ElementTexts = 1601120, ElementTipTexts = 4019220;

    private static readonly int[] s_basic =
    [
        Type.PhysicalAttack, Type.MaxHP, Type.PhysicalDefense, Type.MagicDefense, Type.Hit, Type.Dodge, Type.Crit, Type.resilience,
        Type.physicalPiercing, Type.magicalPiercing,
    ];

    private static readonly int[] s_senior =
    [
        Type.CritRate, Type.CritValueRate, Type.BuffAddHitRate, Type.DodgeRate, Type.BuffDamageAdd, Type.BuffAttackedDamageAdd, Type.critResister,
        Type.critDamageReduce,
    ];

    private readonly Dictionary<Node, string> _tips = [];

    public override void HandleWidgetClick(Node gameObj)
    {
        switch (gameObj.Name)
        {
            case "bangpai_btn":
                GuildSys.Instance.ShowJiaRuBangPai(Refresh);
                break;
            case "btn_rename":
                OpenRenameWindow(RenameCard);
                break;
            case "atone":
                PVPSys.Instance.ShowEvilTips(0);
                break;
        }
    }

    public override void HandleWidgetPressed(PressRecord pressObj)
    {
        if (_tips.TryGetValue(pressObj.Node, out string? tip) && GetTrans("shuxing_tips") is { } box)
        {
            box.SetActive(true);
            box.LocalPosition = new(0, pressObj.Node.LocalPosition.Y + pressObj.Node.Parent!.LocalPosition.Y + 52, 0);
            SetLabel(GetTrans(box, "label"), tip);
        }
    }

    public override void HandleWidgetRelease(PressRecord pressObj) => SetActive("shuxing_tips", false);

    protected override void InitModule(bool isOpen, int state)
    {
        bool shows = isOpen && state == WeaponMainUIWindow.AttributesState;
        SetActive("shuxing", shows);
        EventSys.Instance.RemoveHander(this);
        if (!shows)
        {
            return;
        }
        windowRoot!.SetActive("pack", false);
        Refresh();
        foreach (var change in (EEventType[])[
            EEventType.UI_Msg_OnSvrValueChange, EEventType.UI_Msg_AttackCombatValueChange, EEventType.UpdatePlayerInSceneLabel, EEventType.PVP_HeroEvilValueChange])
        {
            EventSys.Instance.AddHandler(change, OnChange);
        }
        ServerLevelBreakthroughSys.Instance.ReqServelLevelInfo(UpdateCurExpAdditionState);
    }

    /// <summary>The line that tells of more experience for those below the server's level.</summary>
    [Pending]
    private static void UpdateCurExpAdditionState() { }

    private void OnChange(EEventType eventId, object? p1, object? p2) => Refresh();

    private void Refresh()
    {
        refreshNameInfo();
        if (GameActorManager.ThisInstance?.GetHero()?.attributeComponent.creatureData is not { } hero)
        {
            return;
        }
        foreach (var (i, type) in s_basic.Index())
        {
            ShowLine(GetTrans("jichu", "ico" + (i + 1)), NameTexts + i, $"{(long)hero.GetDoubleTotal(type)}", TipTexts + i);
        }
        foreach (var (i, type) in s_senior.Index())
        {
            int line = s_basic.Length + i;
            ShowLine(GetTrans("Gaoji", "senior" + (i + 1)), NameTexts + line, $"{hero.GetDoubleTotal(type) * 100:0.#}%", TipTexts + line);
        }
        SetActive("wuxin", WeaponMainUIWindow.isWeaponElementOpen && OpenFunctionAdvanceSys.Instance.CheckConditionFitById(ElementsFunction));
        for (int i = 0; i < Elements * ValuesOfAnElement; i++)
        {
            ShowLine(GetTrans("wuxin", "element" + (i + 1)), ElementTexts + i, $"{(long)hero.GetDoubleTotal(Type.fireAttack + i)}", ElementTipTexts + (i % ValuesOfAnElement));
        }
    }

    private void refreshNameInfo()
    {
        var account = CAccMgr.Instance;
        int need = account.GetNeedEXPByLv(-1), evil = PVPSys.Instance.HeroEvilValue;
        string guild = GuildSys.Instance.GetGuildName();
        var rank = CPlayerTitleSys.Instance.GetCurTouxian()?.m_resData;
        SetLabel(GetTrans("touxian", "label"), (rank == null ? "" : rank.name + " ") + TextMarkup.Defuse(account.Name));
        SetLabel(GetTrans("touxian", "label3"), TextData.GetText(LevelWord) + account.Level);
        SetLabel(GetTrans("shuxing", "num"), $"{account.Exp}/{need}");
        SetSlider(GetTrans("shuxing", "exp_slider"), need == 0 ? 0 : (float)account.Exp / need);
        SetLabel(GetTrans("id", "label"), $"#{account.RID}");
        SetLabel(GetTrans("bangpai", "label"), string.IsNullOrEmpty(guild) ? TextData.GetText(NoGuildText) : TextMarkup.Defuse(guild));
        SetActive("bangpai_btn", string.IsNullOrEmpty(guild));
        SetActive("erenzhi", evil > 0);
        SetLabel(GetTrans("erenzhi", "value"), $"{evil}");
    }

    private void ShowLine(Node? line, int nameText, string value, int tipText)
    {
        if (line != null)
        {
            SetLabel(GetTrans(line, "txt1"), TextData.GetText(nameText));
            SetLabel(GetTrans(line, "txt2"), value);
            _tips[line] = TextData.GetText(tipText);
        }
    }
}
