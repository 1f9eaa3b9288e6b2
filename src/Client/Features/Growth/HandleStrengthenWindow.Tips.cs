namespace Client;

/// <summary>What the grades mean, and what a grade earns.</summary>
public partial class HandleStrengthenWindow
{
    private const int AllFeaturesText = 4015030;

    private static readonly (string Name, int Text)[] s_grades = [("rumen", 2612301), ("qiangjing", 2612302), ("dengfeng", 2612303), ("zaoji", 2612304)];

    private void ShowTip()
    {
        const int PowerText = 2612300, GradeText = 2612324, NeedsText = 2612308, ForText = 2612305;
        SetActive("tip", isTipShowed = !isTipShowed);
        if (!isTipShowed)
        {
            return;
        }
        var tip = GetTrans("tip");
        SetLine("zdl", PowerText, $"{Power}");
        SetLine("section", AtYourLevelText, Strength.QuJian(CombatValue.m_playerLv));
        SetLine("grade", GradeText, Strength.Pingfen(Power));
        SetLine("require", NeedsText, TextData.GetText(ForText, $"{Strength.m_upper_limit}"));
        for (var i = 0; i < s_grades.Length; i++)
        {
            SetLine(s_grades[i].Name, s_grades[i].Text, $"{m_combats[i + 1]}");
        }

        void SetLine(string name, int caption, string value)
        {
            var line = GetTrans(tip, name);
            SetLabel(line, TextData.GetText(caption));
            SetLabel(GetTrans(line, "label"), value);
        }
    }

    private void ShowLittleTip(Node gb, int index)
    {
        const int OnTheWayText = 2612328, YouGetText = 2612329, FromText = 2612330;
        SetActive("itemtips", isLittleTipsShowed = !isLittleTipsShowed);
        if (!isLittleTipsShowed)
        {
            return;
        }
        var tip = GetTrans("itemtips");
        tip?.Position = gb.Position;
        if (CombatValue.m_rCG?.award.ElementAtOrDefault(index) is { } award)
        {
            SetLabel(GetTrans(tip, "EquipName"), award.items);
            SetLabel(GetTrans(tip, "text"), $"X{award.num}");
            SetSprite(GetTrans(tip, "EquipOne"), award.icon);
            SetQualityOf(award.id, GetTrans(tip, "square"));
        }
        SetLabel(GetTrans(tip, "title"), TextData.GetText(OnTheWayText, TextData.GetText(EnumText.ET_FirstGrade + index)));
        SetLabel(GetTrans(tip, "title2"), TextData.GetText(YouGetText));
        SetLabel(GetTrans(GetTrans(tip, "title"), "label"), TextData.GetText(FromText, $"{m_combats[index + 1]}"));
    }
}
