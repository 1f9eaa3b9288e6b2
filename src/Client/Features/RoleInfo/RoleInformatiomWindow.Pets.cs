namespace Client;

/// <summary>The tab of the pets that fight for the hero.</summary>
public partial class RoleInformatiomWindow
{
    /// <summary>The captions by the server's names for the values, in the order of the lines.</summary>
    private readonly OrderedDictionary<string, int> m_attrDescriptDic = [], m_giftDescriptDic = [];

    private readonly List<PetSys.PetData> m_petList = [];
    private PetSys.PetData? m_curShowPetData;
    private PetTabType m_curShowPetTabType;
    private Node m_transModelPet = null!;
    private TarvoLimitScrollView? m_skillScrollView;

    public enum PetTabType
    {
        None,
        Gift,
        Attribute,
    }

    private Node? PetPart(string name) => GetTrans(m_transModelPet, name);

    private void InitPetAttrGiftDescript()
    {
        var (values, gifts) = (m_attrDescriptDic, m_giftDescriptDic);
        values["max_hp"] = 2306;
        values["atk"] = 2307;
        values["magic_def"] = 2310;
        values["def"] = 2309;
        values["crit"] = 2313;
        gifts["atk"] = 2610638;
        gifts["max_hp"] = 2610639;
        gifts["crit"] = 2610642;
        gifts["magic_def"] = 2610641;
        gifts["def"] = 2610640;
    }

    private void InitPetData()
    {
        InitPetAttrGiftDescript();
        m_curShowPetData = null;
        m_petList.Clear();
        m_petList.AddRange(Answer.team_pet_info.Select(info => new PetSys.PetData(info)).Where(pet => pet.m_petCfg != null));
    }

    private void UpdatePetInfo()
    {
        const int NoneText = 4031121;
        ShowPower(null);
        SetActive(PetPart("showContent"), m_petList.Count > 0);
        if (m_petList.Count == 0)
        {
            ShowNothing(NoneText);
            return;
        }
        foreach (var (index, head) in PetPart("pets")!.Children.Index())
        {
            (head.Name, head.OwnActive) = ($"pet_{index}", index < m_petList.Count);
            if (m_petList.ElementAtOrDefault(index) is { m_petCfg: { } row, m_petInfo: var info })
            {
                SetSprite(GetTrans(head, "ico_pic"), row.head);
                SetQulity(GetTrans(head, "ico_qulity"), row.quality);
                SetLabel(GetTrans(head, "label_level"), info.level);
                SetActive(GetTrans(head, "hun"), info.extract_level > 0);
            }
        }
        OnSelectPet(0);
    }

    private void OnSelectPet(int index)
    {
        if (m_petList.ElementAtOrDefault(index) is not { m_petCfg: { } row, m_petInfo: var info } pet)
        {
            return;
        }
        foreach (var (place, head) in PetPart("pets")!.Children.Index())
        {
            SetActive(GetTrans(head, "ico_select"), place == index);
        }
        m_curShowPetData = pet;
        if (PetPart("card3dview") is { } stand)
        {
            Card3DView.AddTo(stand).InitPet(info.petID.id, this, PetPart("cardTexture"), PetPart("cardpersonRoot"), 1, false, 1);
        }
        SetLabel(PetPart("zdl_value"), pet.m_fight);
        SetLabel(PetPart("label_lv"), $"Lv.{info.level}");
        SetLabel(PetPart("label_name"), row.name);
        SetActive(PetPart("type_1"), row.attrtype == 1);
        SetActive(PetPart("type_2"), row.attrtype == 2);
        SetLabel(PetPart("label_stage"), TextData.GetText(EnumText.ET_StageWord) + row.petstage);
        SetActive(PetPart("lianhun"), true);
        SetLabel(GetTrans(PetPart("lianhun"), "label"), TextData.GetText(EnumText.ET_SoulLevel, $"{info.extract_level}"));
        SwitchPetInfoTab((int)(m_curShowPetTabType == PetTabType.None ? PetTabType.Gift : m_curShowPetTabType));
        RefreshPetSkill(pet);
    }

    private void RefreshPetSkill(PetSys.PetData pet)
    {
        m_skillScrollView ??= TarvoLimitScrollView.Column(PetPart("skillScrollView")!, PetPart("sKillItem")!, InitPetSkillItem);
        m_skillScrollView.InitItemCount(pet.skills.Count, true);
    }

    private void InitPetSkillItem(Node item, int index)
    {
        var id = m_curShowPetData!.skills[index];
        var (icon, quality) = TableLoader.Instance.Find<ResSkill>(id) is { } active ? (active.SkillIcon, active.quality)
            : TableLoader.Instance.Find<ResPetSkill>(id) is { } passive ? (passive.icon, passive.quality) : ("ico_unknown", 1);
        item.Name = $"skillItem{index}";
        SetSprite(GetTrans(item, "ico"), icon);
        SetQulity(GetTrans(item, "square"), quality);
        InitToolShowPetSkill(item, id, false);
    }

    private void SwitchPetInfoTab(int type)
    {
        var tab = (PetTabType)type;
        ShowChosen(PetPart("petTabGift"), tab == PetTabType.Gift);
        ShowChosen(PetPart("petTabAttr"), tab == PetTabType.Attribute);
        if (m_curShowPetData is not { } pet)
        {
            return;
        }
        SetActive(PetPart("zizhiContent"), tab == PetTabType.Gift);
        SetActive(PetPart("shuxingContent"), tab == PetTabType.Attribute);
        ((m_curShowPetTabType = tab) == PetTabType.Gift ? (Action<PetSys.PetData>)RefreshPetGift : RefreshPetAttribute)(pet);
    }

    private void RefreshPetGift(PetSys.PetData pet)
    {
        SetLabel(PetPart("growthNum"), pet.m_petInfo.growth);
        WriteLines(PetPart("gifts"), [.. m_giftDescriptDic.Select(gift => (TextData.GetText(gift.Value),
            pet.GetAptitude(gift.Key) is { } own ? $"{GetQualityColor(PetSys.Instance.GetAptitudeQua(own.max))}{own.cur}/{own.max}" : ""))], "labeltype");
    }

    private void RefreshPetAttribute(PetSys.PetData pet)
    {
        WriteLines(PetPart("shuxingContent"),
        [
            .. m_attrDescriptDic.Select(value => Line(value.Value, (long)pet.GetAttribute(value.Key))),
            Line((int)EnumText.ET_Dodge, FormattableString.Invariant($"{PetSys.PetDodgeValue}%")),
            Line((int)EnumText.ET_Hit, FormattableString.Invariant($"{PetSys.PetHitValue}%")),
        ]);

        static (string, object) Line(int caption, object value) => (TextData.GetText(caption) + "：", value);
    }
}
