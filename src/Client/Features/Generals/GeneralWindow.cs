namespace Client;

/// <summary>What the windows of generals have in common.</summary>
public abstract class GeneralWindow : WindowRoot
{
    protected const int SummonText = 3113, InfuseText = 181008, StarUpText = 1009, AwakenText = 1026;
    protected const int BasicAttributes = 7, LargeNumber = 100000;

    /// <summary>A general and one of his slots travel between windows as one number: his id times this, plus the slot.</summary>
    protected const int SlotFactor = 100;

    private const int AskSummonText = 3184, AskStarText = 3135;

    protected static CCardSys Generals => CCardSys.Instance;

    protected static int Coins => Owned(ConstantsData.GetIntValue(EnumConstants.EC_CoinID));

    protected static int Owned(int itemId) => PackSys.Instance.GetSPItemCountByID(itemId);

    protected static int? Number(ReadOnlySpan<char> text) => int.TryParse(text, out var number) ? number : null;

    /// <summary>The number in front of a name like "3_country".</summary>
    protected static int? LeadingNumber(Node? node) => Number(node?.Name.Split('_')[0]);

    protected static string GoldText(int price, string shown) => (PackSys.Instance.GetMoney() < price ? ItemColours.Red : "") + shown;

    /// <summary>Name, value and icon of a basic attribute. The texts are made for gains, so their sign goes.</summary>
    protected static string[] AttributeParts(int index, int value) =>
        TextData.GetText(EnumText.ET_AttackLine + index, $"{value}").Replace("+", "", StringComparison.Ordinal).Split(ConstantsData.GetSplitStrConstant());

    protected static void AskSummon(CCardSys.CCard card, Action ok) =>
        HandleErrorWindow.Ask(TextData.GetText(AskSummonText, $"{card.m_starUpCoinNum}", card.m_name), ok);

    protected static void AskStar((ResItem? Item, int Count, int Coins) cost, Action ok) =>
        HandleErrorWindow.Ask(TextData.GetText(AskStarText, GetShowNumber(cost.Coins, LargeNumber), $"{cost.Count}", cost.Item?.ColouredName ?? ""), ok);

    /// <summary>Asks for the next step towards a star, be it an infusion or the star itself.</summary>
    protected static void SendStarStep(CCardSys.CCard card, ResItem? paidWith, Action<SCCardStarUpRsp> done) => SendNetRequest(
        CS_CMD.CS_LOGIC_CMD_CARD_STAR_UP, new() { cardStarUp = new() { id = card.m_id, starup = !card.ZhulingOrStar(), del_item_id = paidWith?.ID ?? 0 } },
        answer =>
        {
            if (answer.body?.cardStarUpRsp is { } step)
            {
                done(step);
            }
        },
        Generals.HandleNetErr);

    /// <summary>Shows what a star or an awakening has brought.</summary>
    protected static void Celebrate(CCardSys.CCard before, CCardSys.CCard? after, bool isAwakening)
    {
        UITempDataPool.InsetData(EnumUITempData.ETD_CardOldUP, before);
        UITempDataPool.InsetData(EnumUITempData.ETD_CardNewUp, after);
        OpenWindow(TarvoWindowEnum.cardupinfo_ui_window, isAwakening ? 1 : 0);
    }

    /// <summary>Writes on a label, also where it is hidden at the moment.</summary>
    protected void Write(Node? parent, string name, string? text) => SetLabel(GetTrans(parent, name), text);

    protected void Write(string name, string? text) => SetLabel(GetTrans(name), text);

    protected void Show(Node? parent, string name, bool isShown) => SetActive(GetTrans(parent, name), isShown);

    protected void Hide(Node? parent, params string[] names) => Array.ForEach(names, name => Show(parent, name, false));

    /// <summary>The two tabs of a general's page.</summary>
    protected void ShowTab(bool isSecond)
    {
        foreach (var (tab, isChosen) in (ReadOnlySpan<(string, bool)>)[("btn_yq1", !isSecond), ("btn_yq2", isSecond)])
        {
            Show(GetTrans(tab), "btn_yq1_select", isChosen);
            Show(GetTrans(tab), "btn_yq1_unSelect", !isChosen);
        }
        SetActive("skillTab", !isSecond);
        SetActive("attrRoot", isSecond);
    }

    /// <summary>Goes to the window of a tab.</summary>
    protected void TurnTo(string step)
    {
        InitWindow(false, 0);
        OpenWindow(step switch
        {
            "step1" => TarvoWindowEnum.CardSys_ui_window,
            "step2" => TarvoWindowEnum.phalanx_ui_window,
            "step3" => TarvoWindowEnum.cardlineup_ui_window,
            _ => TarvoWindowEnum.fujiang_bro_ui_window,
        });
    }

    /// <summary>Fills "num1", "num2" and so on with properties, and hides the rest.</summary>
    protected void ShowProperties(Node? parent, IEnumerable<(int Property, int Value)> properties, string valueColour = "")
    {
        var lines = properties.Select(each => WrapSys.GetCardAttributeTextByProperty(each.Property) + valueColour
            + (CreatureAttributeType.IsThousandthByProperty(each.Property) ? FormattableString.Invariant($"{each.Value * 0.001:P1}") : $"{each.Value}"))
                .ToList();
        for (var i = 0; TryGetTrans(parent, $"num{i + 1}") is { } line; i++)
        {
            SetActive(line, i < lines.Count);
            SetLabel(line, lines.ElementAtOrDefault(i));
        }
    }
}
