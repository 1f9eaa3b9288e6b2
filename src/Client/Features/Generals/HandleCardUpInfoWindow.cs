namespace Client;

/// <summary>What a general's new star (state 0) or awakening (state 1) has brought.</summary>
public sealed class HandleCardUpInfoWindow : GeneralWindow
{
    private const int AwakenedText = 181040, NewStarText = 181041, LastStarWidget = 5;

    protected override void Opened(int state)
    {
        SetActive("banner_jx", false);
        Write("banner_sx", TextData.GetText(state != 0 ? AwakenedText : NewStarText));
        AudioSys.Instance.PlayEffect("UI/UI_effect_2");
        InitWindowDetail();
    }

    public void InitWindowDetail()
    {
        if (UITempDataPool.GetData(EnumUITempData.ETD_CardOldUP) is not CCardSys.CCard before
            || UITempDataPool.GetData(EnumUITempData.ETD_CardNewUp) is not CCardSys.CCard after)
        {
            return;
        }
        after.CalculateNewCardSkill(before, out var newSkill, out _);
        Hide(Node, "skill1", "skill2");
        InitSkill(GetTrans("skill3"), newSkill);
        if (newSkill != -1)
        {
            PlayForceAnimation(GetTrans("picdes"), null);
        }
        InitAttr(new(after, 1), new(before, 1));
        PlayStarAnim(after.m_starLevel);
        Array.ForEach(["AttrLabel", "banner_sx", "fx", "bg"], name => PlayForceAnimation(GetTrans(name), null));
    }

    public void InitSkill(Node? trans, int skillId)
    {
        var row = Generals.GetResCardSkill(skillId);
        SetActive(trans, row != null);
        if (row != null)
        {
            var colour = GetQualityColorByQuality(row.quality);
            SetSprite(GetTrans(trans, "EquipOne"), row.icon);
            SetCircleQulity(GetTrans(trans, "quality"), row.quality);
            Write(trans, "EquipName", colour + row.name);
            Write(trans, "desc", row.describ);
            Write(trans, "level", colour + TextData.GetText(EnumText.ET_GeneralLevel, $"{row.level}"));
        }
    }

    public void InitAttr(AttributeSet attributeSet, AttributeSet oldAtributeSet)
    {
        for (var i = 0; i < BasicAttributes; i++)
        {
            var (row, parts) = (GetTrans($"LabelWidget{i}"), AttributeParts(i, attributeSet.Values[i]));
            SetActive(row, true);
            Write(row, "ppName", parts[0]);
            Write(row, "now", parts.ElementAtOrDefault(1));
            Write(row, "pre", $"{oldAtributeSet.Values[i]}");
            LoadUISprite(GetTrans(row, "icon"), parts.ElementAtOrDefault(2));
        }
    }

    public void PlayStarAnim(int starLevel) => PlayStarAnim("star", 0, LastStarWidget, starLevel - 1);

    public override void Click(Node obj)
    {
        if (obj.Name is "btn1" or "btn_close" or "Btn" && m_open)
        {
            InitWindow(false, 0);
        }
    }
}
