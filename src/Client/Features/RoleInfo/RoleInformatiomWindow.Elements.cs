/*
 * Shows the hero's fifteen element values, a score made from them and a tip about the element
 * suit. UpdateElementInfo closes the tip, then writes the lines and the score, both from
 * ElementValues. The tip compares the suit table with the grade in m_roleDetailinfo.
 */
namespace Client;

/// <summary>The tab of the five elements.</summary>
public partial class RoleInformatiomWindow
{
    /// <summary>Attack, defence and piercing of fire, water, metal, wood and earth.</summary>
    private int[] ElementValues
    {
        get
        {
            // The order below is a contract: captions go by place, and the weights count on
            // attack, defence and piercing repeating in threes.
            var own = Answer.property ?? new();
            return
            [
                own.fire_atk, own.fire_def, own.fire_pen, own.water_atk, own.water_def, own.water_pen, own.metal_atk, own.metal_def, own.metal_pen,
                own.wood_atk, own.wood_def, own.wood_pen, own.earth_atk, own.earth_def, own.earth_pen,
            ];
        }
    }

    private Node? ElementPart(string name) => GetTrans(Center(RoleInformationType.Element), name);

    private void UpdateElementInfo()
    {
        ResetElementTrans();
        RefreshElementAttributeValues();
        RefreshElementScore();
    }

    private void ResetElementTrans()
    {
        OnElementSuitClosed();
        SetActive(ElementPart("zdl_root"), true);
    }

    private void RefreshElementAttributeValues()
    {
        const int FirstText = 1601120;
        WriteLines(Right(RoleInformationType.Element), [.. ElementValues.Select((value, index) => (CaptionOf(FirstText + index), value))]);
    }

    private void RefreshElementScore()
    {
        const int FirstWeight = 1210003;
        // The remainder picks one of three weights shared by all elements. The metal defence is at
        // place 7, 7 % 3 is 1, so it is multiplied by constant 1210004.
        SetLabel(GetTrans(ElementPart("zdl_root"), "value"),
            ElementValues.Select((value, index) => value * ConstantsData.GetIntValue(FirstWeight + (index % 3))).Sum());
    }

    private void OnElementSuitClick()
    {
        const int GradeText = 1601182;
        var tip = ElementPart("tip_taozhuang");
        SetActive(tip, true);
        SetLabel(GetTrans(tip, "content"), GetElementSuitDes());
        SetLabel(GetTrans(tip, "now"), TextData.GetText(GradeText, $"{m_roleDetailinfo.element_grades}"));
    }

    private void OnElementSuitClosed() => SetActive(ElementPart("tip_taozhuang"), false);

    /// <summary>
    /// Suits above the hero's grade are greyed. The colour codes inside their text are replaced
    /// too, or those parts would keep their own colour.
    /// </summary>
    private string GetElementSuitDes() => string.Concat(TableLoader.Instance.All<ResElementSuit>().Select(suit =>
        (suit.grade > m_roleDetailinfo.element_grades ? Faded + suit.suitDescription.Replace("4be432", "a8a8a8").Replace("ffffff", "a8a8a8")
            : suit.suitDescription) + "\n"));
}
