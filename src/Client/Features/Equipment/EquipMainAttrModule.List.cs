namespace Client;

/// <summary>The list: a panel of basic attributes, one of finer ones, and one of elements. Their rows count from 1.</summary>
public sealed partial class EquipMainAttrModule
{
    private const int NoGuildText = 72021, ElementsFunction = 1056, MainAttributes = 7, BasicRows = 10, SeniorRows = 12, ElementRows = 15;

    /// <summary>The last rows of both panels have plain names, and their values stand so much further on.</summary>
    private const int LateNameTexts = 188230, LateTipTexts = 188235, LatePlaces = 28;

    private const int ElementTexts = 1601119, ElementTipTexts = 188222;

    private TarvoScollView? m_ScrollView;
    private List<CScrollConstruct> m_ScrollViewCC = [];
    private Node? _basics;

    private static SceneActor? Hero => GameActorManager.ThisInstance?.GetHero();

    private static AttributeSet? Attributes => Hero?.attributeComponent.creatureData is { } data ? new(data) : null;

    /// <summary>Each element has three rows: attack, guard and pierce.</summary>
    private static int ElementValue(AttributeSet set, int row) =>
        set.ElementAttributes.GetValueOrDefault(((row - 1) / 3) + 1)?.GetValueOrDefault(AttributeSet.AttributeTpye.fireAttack + (row - 1)) ?? 0;

    private static string? TipOf(Node row) => (NumberAfter("ico", row), NumberAfter("senior", row), NumberAfter("element", row)) switch
    {
        ( > 0 and var n, _, _) => TextData.GetText(n + (n <= MainAttributes ? 188200 : LateTipTexts)),
        (_, > 0 and var n, _) => TextData.GetText(n + n switch { <= 6 => 188207, <= 8 => 188209, <= 10 => 188205, _ => LateTipTexts }),
        (_, _, > 0 and var n) => ElementTip(n),
        _ => null,
    };

    private static string ElementTip(int row)
    {
        double value = Attributes is { } set ? ElementValue(set, row) : 0,
            usual = TableLoader.Instance.Find<ResLevelFunctionItem>(Account.Level)?.elementres ?? 0;
        var whole = row % 3 == 2 ? value + usual : usual;
        return row % 3 == 1 ? TextData.GetText(ElementTipTexts + row) : TextData.GetText(ElementTipTexts + row, $"{(whole > 0 ? value / whole * 100 : 0):f2}");
    }

    private void InitSrollView() => FillList(fromTheTop: true);

    private void FillList(bool fromTheTop)
    {
        if (IsDestroyed)
        {
            return;
        }
        if (m_ScrollView == null)
        {
            m_ScrollViewCC = [new(GetTrans("jichu")!, new(444, 240), 1), new(GetTrans("Gaoji")!, new(444, 300), 1), new(GetTrans("wuxin")!, new(444, 227), 1)];
            m_ScrollView = new(GetTrans("ScrollViewRoot"), m_ScrollViewCC, ScrollViewDirection.SVD_Vertical);
        }
        if (Attributes is not { } set)
        {
            return;
        }
        List<CScrollGet> panels = [new(0, 1, (panel, _) => ShowBasics(panel, set)), new(1, 1, (panel, _) => ShowSenior(panel, set))];
        if (WeaponMainUIWindow.isWeaponElementOpen && OpenFunctionAdvanceSys.Instance.CheckConditionFitById(ElementsFunction))
        {
            panels.Add(new(2, 1, (panel, _) => ShowElements(panel, set)));
        }
        m_ScrollView.GetScrollView(panels, fromTheTop);
    }

    private void ShowBasics(Node panel, AttributeSet set)
    {
        const int TitleSize = 80;
        _basics = panel;
        SetActive(TryGetTrans("taozhuang"), false);
        foreach (var (name, isChosen) in ((string, bool)[])[("base_attr_btn", true), ("attr_suit_btn", false)])
        {
            SetActive(TryGetTrans(TryGetTrans(name), "select"), isChosen);
            SetActive(TryGetTrans(TryGetTrans(name), "unselect"), !isChosen);
        }
        var (plate, titles) = (GetTrans(panel, "chenghao"), CPlayerTitleSys.Instance);
        if (titles.GetCurEquipTitle() is { } title)
        {
            CPlayerTitleSys.SetTitleForAttr(plate, title.m_resData);
        }
        else
        {
            CPlayerTitleSys.SetTitle(plate, null, TitleSize, titles.m_isOutTime, true, -1);
        }
        var (guildLine, guild) = (GetTrans(panel, "bangpai"), GuildSys.Instance.GetGuildName());
        SetLabel(GetTrans(guildLine, "label"), string.IsNullOrEmpty(guild) ? TextData.GetText(NoGuildText) : TextMarkup.Defuse(guild));
        Array.ForEach(["label2", "bangpai_btn"], part => SetActive(GetTrans(guildLine, part), string.IsNullOrEmpty(guild)));
        ShowInfamy();
        SetLabel(GetTrans("id", "label"), $"#{Hero?.m_SerialID}");
        for (var row = 1; row <= BasicRows; row++)
        {
            var line = GetTrans(panel, "ico" + row);
            if (row <= MainAttributes)
            {
                ShowSplitLine(line, (int)EnumText.ET_AttackLine + row - 1, set.Values[row - 1]);
            }
            else
            {
                ShowLine(line, TextData.GetText(LateNameTexts + row), $"{set.Values[LatePlaces + row]}");
            }
        }
    }

    private void ShowInfamy()
    {
        var (line, infamy) = (TryGetTrans(_basics, "erenzhi"), PVPSys.Instance.m_HeroEvilValue);
        SetLabel(TryGetTrans(line, "value"), $"{infamy}");
        SetActive(TryGetTrans(line, "atone"), infamy > 0);
    }

    private void ShowSenior(Node panel, AttributeSet set)
    {
        for (var row = 1; row <= SeniorRows; row++)
        {
            var (line, k) = (GetTrans(panel, "senior" + row), row + 6);
            if (row > BasicRows)
            {
                ShowLine(line, TextData.GetText(LateNameTexts + row), $"{set.Values[LatePlaces + row]}%");
                continue;
            }
            var (text, place) = k switch { <= 12 => ((int)EnumText.ET_AttackLine + k, k), <= 14 => (188115 - k, k + 4), _ => (188028 + k, k - 2) };
            ShowSplitLine(line, text, set.Values[place]);
        }
    }

    private void ShowElements(Node panel, AttributeSet set)
    {
        for (var row = 1; row <= ElementRows; row++)
        {
            ShowLine(GetTrans(panel, "element" + row), TextData.GetText(ElementTexts + row), $"{ElementValue(set, row)}");
        }
    }

    private void ShowSplitLine(Node? line, int text, int value)
    {
        var parts = TextData.GetText(text, $"{value}").Split(ConstantsData.GetSplitStrConstant());
        ShowLine(line, parts[0], parts.ElementAtOrDefault(1) ?? $"{value}");
        if (parts is [_, _, var icon, ..])
        {
            SetSprite(GetTrans(line, "sign"), icon);
        }
    }

    private void ShowLine(Node? line, string name, string value)
    {
        SetLabel(GetTrans(line, "txt1"), name);
        SetLabel(GetTrans(line, "txt2"), value);
    }
}
