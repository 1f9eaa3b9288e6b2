namespace Client;

/// <summary>A pet from the rankings: its gifts, attributes and skills. It is opened with the pet's row of the list.</summary>
public sealed class HandlePetRankDetailWindow : WindowRoot
{
    private const int GiftTab = 1, AttributeTab = 2, Slots = 12, SlotsInRow = 4, SlotSize = 74;

    /// <summary>For each line, the place of its gift in the server's list and its caption.</summary>
    private static readonly (int Entry, int Text)[] s_gifts = [(2, 2610638), (1, 2610639), (0, 2610642), (4, 2610641), (3, 2610640)];

    private static readonly (string Name, int Text)[] s_attributes = [("atk", 2307), ("max_hp", 2306), ("def", 2309), ("magic_def", 2310), ("crit", 2313)];

    public int m_state;

    private RankInfo? m_rankInfo;
    private PetInfo? m_petInfo;
    private PetSys.PetData? m_petData;
    private Node? m_petRootTrans, m_rightTrans, m_CenterTrans, m_topTrans, m_bgstageTrans, m_shuxingTrans, m_zizhiTrans, m_skillItemTrans;
    private TarvoScollView? m_skillScrollView;
    private List<Node>? m_PBTransList;

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        base.InitWindow(open, state, animated, parameters);
        (m_state, m_rankInfo) = (state, parameters as RankInfo);
        if (open)
        {
            InitWindowDetail();
        }
        else
        {
            Destory();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "1_subTab" or "2_subTab")
        {
            HandleTabChange(obj.Name == "1_subTab" ? GiftTab : AttributeTab);
        }
    }

    public void Destory()
    {
        m_rankInfo = null;
        m_petInfo = null;
        m_petData = null;
        m_PBTransList = null;
    }

    public void SetLeftWnd() => InitPetModel();

    private static string GetAttrName(int type) => type is >= 1 and <= 5 ? TextData.GetText(s_attributes[type - 1].Text) : "";

    private int GetValue(int type) => type is >= 1 and <= 5 ? (int)m_petData!.GetAttribute(s_attributes[type - 1].Name) : 0;

    private void InitWindowDetail()
    {
        if (m_rankInfo != null)
        {
            InitTrans();
            btnState(GiftTab);
            GetPetDetails();
            InitPetModel();
        }
    }

    private void InitTrans()
    {
        (m_petRootTrans, m_rightTrans, m_CenterTrans) = (GetTrans("card3dview"), GetTrans("right"), GetTrans("center"));
        (m_topTrans, m_bgstageTrans) = (GetTrans(m_CenterTrans, "top"), GetTrans(m_CenterTrans, "bgstage"));
        (m_shuxingTrans, m_zizhiTrans, m_skillItemTrans) = (GetTrans(m_rightTrans, "shuxingContent"), GetTrans(m_rightTrans, "zizhiContent"),
            GetTrans("sKillItem"));
    }

    private void btnState(int index)
    {
        ShowChosen(GetTrans("1_subTab"), index == GiftTab, other: "unSelect");
        ShowChosen(GetTrans("2_subTab"), index == AttributeTab, other: "unSelect");
        SetActive(m_zizhiTrans, index == GiftTab);
        SetActive(m_shuxingTrans, index == AttributeTab);
    }

    /// <summary>An owner whose id does not fit the request is not asked for: cut short, it would be somebody else's.</summary>
    private void GetPetDetails()
    {
        if (m_rankInfo is not { rid: > 0 and <= int.MaxValue } asked)
        {
            return;
        }
        CNetSys.Instance.SendNetMsg(CS_CMD.CS_LOGIC_CMD_PET_QUERY_REQ, new() { petQueryReq = new() { rid = (int)asked.rid, pet = asked.pet } }, answer =>
        {
            if (answer.body?.petInfo is { } pet && m_rankInfo == asked && !Node.IsDestroyed)
            {
                SetWndDetail(m_petInfo = pet);
                HandleTabChange(GiftTab);
                SetPetSkill();
            }
        });
    }

    private void InitPetModel()
    {
        if (m_petRootTrans != null && m_rankInfo?.pet is { } pet)
        {
            Card3DView.AddTo(m_petRootTrans)
                .InitPet(pet.id, this, GetTrans(m_petRootTrans, "cardTexture"), GetTrans(m_petRootTrans, "cardpersonRoot"), 1, false, 1);
        }
    }

    private void SetWndDetail(PetInfo petInfo)
    {
        m_petData = new(petInfo);
        if (m_petData.m_petCfg is not { } row)
        {
            return;
        }
        SetLabel(GetTrans(m_topTrans, "label_name"), petInfo.name);
        SetLabel(GetTrans(m_topTrans, "label_level"), $"Lv.{petInfo.level}");
        SetSprite(m_bgstageTrans, PetSys.GetStageBg(row.quality));
        SetLabel(GetTrans(m_bgstageTrans, "label_stage"), TextData.GetText(EnumText.ET_StageWord) + row.petstage);
        SetLabel(GetTrans(m_CenterTrans, "label_zdl"), m_petData.m_fight);
        SetActive(GetTrans(m_topTrans, "type_1"), row.attrtype == 1);
        SetActive(GetTrans(m_topTrans, "type_2"), row.attrtype == 2);
        SetLabel(GetTrans("carryl_level", "num"), row.limitLevel);
        SetActive(GetTrans(m_topTrans, "bgTop"), row.type == 2);
        var soul = GetTrans(m_topTrans, "lianhun");
        SetActive(soul, true, includeChildren: false);
        SetLabel(GetTrans(soul, "label"), TextData.GetText(EnumText.ET_SoulLevel, $"{petInfo.extract_level}"));
    }

    private void HandleTabChange(int index)
    {
        btnState(index);
        if (m_petInfo == null)
        {
            return;
        }
        if (index == GiftTab)
        {
            SetLabel(GetTrans("growth", "growthNum"), m_petInfo.growth);
            foreach (var (line, (entry, text)) in s_gifts.Index())
            {
                HandleZizhiItem(GetTrans(m_zizhiTrans, $"{line + 1}_zizhiItem"), TextData.GetText(text), m_petInfo.aptitude.ElementAtOrDefault(entry) ?? new());
            }
            return;
        }
        for (var type = 1; type <= s_attributes.Length; type++)
        {
            Write(type, GetAttrName(type), $"{GetValue(type)}");
        }
        Write(6, TextData.GetText(EnumText.ET_Hit), Percent(PetSys.HitConstant));
        Write(7, TextData.GetText(EnumText.ET_Dodge), Percent(PetSys.DodgeConstant));

        static string Percent(int constant) => FormattableString.Invariant($"{ConstantsData.GetValue(constant) / 10}%");

        void Write(int line, string caption, string value)
        {
            var row = GetTrans(m_shuxingTrans, $"{line}_shuxing");
            SetLabel(GetTrans(row, "label"), caption + ":");
            SetLabel(GetTrans(row, "num"), value);
        }
    }

    private void HandleZizhiItem(Node? row, string text, PetAptitude apti)
    {
        SetLabel(GetTrans(row, "labeltype"), text);
        SetLabel(GetTrans(row, "num"), $"{GetQualityColorByQuality(apti.max)}{apti.cur}/{apti.max}");
        SetSlider(row, apti.max > 0 ? (float)apti.cur / apti.max : 0);
    }

    private void SetPetSkill()
    {
        m_skillScrollView ??= new(GetTrans("skillScrollView"), [new(m_skillItemTrans!, new(SlotSize), SlotsInRow)], ScrollViewDirection.SVD_Vertical);
        m_PBTransList = m_skillScrollView.GetScrollView(Slots);
        foreach (var (index, slot) in m_PBTransList.Index())
        {
            setPetSkillData(slot, index);
        }
    }

    private void setPetSkillData(Node slot, int index)
    {
        slot.Name = $"{index}_skillItem";
        if (index >= m_petData!.skills.Count)
        {
            Array.ForEach(["ico", "square", "square1"], name => SetActive(GetTrans(slot, name), false));
            InitToolShowPetSkill(slot, 0, isDisable: true);
            return;
        }
        var (id, tables) = (m_petData.skills[index], TableLoader.Instance);
        var (icon, quality) = tables.Find<ResSkill>(id) is { } strike ? (strike.SkillIcon, strike.quality)
            : tables.Find<ResPetSkill>(id) is { } trait ? (trait.icon, trait.quality) : (null, 0);
        if (icon != null)
        {
            SetActive(GetTrans(slot, "ico"), true);
            SetActive(GetTrans(slot, "square"), true);
            SetActive(GetTrans(slot, "square1"), index == 0);
            SetSprite(GetTrans(slot, "ico"), icon);
            SetQulity(GetTrans(slot, "square"), quality);
            InitToolShowPetSkill(slot, id);
        }
    }
}
