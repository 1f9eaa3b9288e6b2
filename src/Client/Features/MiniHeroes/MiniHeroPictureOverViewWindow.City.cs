namespace Client;

/// <summary>The album of one city, and how its pictures are raised.</summary>
public sealed partial class MiniHeroPictureOverViewWindow
{
    private const int Tabs = 4;

    private readonly Dictionary<int, Node> m_picTransDic = [];
    private List<int> m_picList = [];
    private List<ResPicture> m_PicShowList = [];

    private MiniHeroSys.PictureData? Chosen => m_PicShowList.ElementAtOrDefault(m_curPicIndex) is { } row ? m_curMiniHero?.GetPicture(row.ID) : null;

    public static string GetBgNameByQua(int quality) => "icon_common_snbg" + MiniHeroRewardWindow.Grade(quality);

    public static string GetFramNameByQua(int quality) => MiniHeroRewardWindow.GetFramNameByQua(quality);

    private void InitDetailWindowInfo()
    {
        SetActive("EffectSkillLevUp", false);
        InitTabs();
        InitPicShowListBySelectTab(m_curTabIndex);
        InitPictureScrollView(true);
        SelectPic(0);
        InitPictureAttrInfo();
    }

    private void InitTabs()
    {
        var tabs = GetTrans(m_detailTrans, "tabs");
        for (var i = 0; i < Tabs; i++)
        {
            var (tab, city) = (GetTrans(tabs, $"{i}_subTab"), Region?.city.ElementAtOrDefault(i));
            SetActive(tab, city != null);
            if (city != null && TableLoader.Instance.Find<ResSceneMap>(city.ID) is { } map)
            {
                var isChosen = i == m_curTabIndex;
                SetActive(GetTrans(tab, "select"), isChosen);
                SetActive(GetTrans(tab, "unSelect"), !isChosen);
                SetLabel(GetTrans(tab, isChosen ? "select_label" : "unSelect_label"), map.mapName);
                SetActive(GetTrans(tab, RedPoint), Minis.CheckPicCanLevelUpInCityLib(m_curMiniHero, city.picture_lib));
            }
        }
    }

    private void InitPicShowListBySelectTab(int index)
    {
        m_picList = Region?.city.ElementAtOrDefault(index) is { } city ? Minis.GetPicListByLibID(city.picture_lib) : [];
        m_PicShowList = [.. m_picList.Select(id => TableLoader.Instance.Find<ResPicture>(id)).OfType<ResPicture>()];
        m_PicShowList.Sort(PictureSort);
    }

    private int PictureSort(ResPicture x, ResPicture y) => (m_curMiniHero!.CheckHasPicture(x.ID), m_curMiniHero.CheckHasPicture(y.ID)) switch
    {
        (true, false) => -1,
        (false, true) => 1,
        _ => x.ID - y.ID,
    };

    private void InitPictureScrollView(bool isResetCamera)
    {
        if (m_MiniHeroPicScrollView == null)
        {
            m_MiniHeroPicScrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_MiniHeroPicRoot!);
            m_MiniHeroPicScrollView.Init(m_MiniHeroPicRoot!, m_picModel!, initPicItem, null, null, new(160, 200), new(3, 3),
                LimitScrollViewDirection.SVD_Vertical);
            SetActive(m_picModel, false);
        }
        m_picTransDic.Clear();
        m_MiniHeroPicScrollView.InitItemCount(m_PicShowList.Count, isResetCamera);
    }

    /// <summary>Cells are used again, so each is drawn with its mark.</summary>
    private void initPicItem(Node node, int index)
    {
        if (m_PicShowList.ElementAtOrDefault(index) is not { } row)
        {
            return;
        }
        m_picTransDic[index] = node;
        node.Name = $"MiniHeroPic_{index}";
        var (ground, picture) = (GetTrans(node, "bg"), m_curMiniHero?.GetPicture(row.ID));
        SetSprite(ground, row.icon_name);
        SetGray(ground, picture == null, false);
        SetActive(GetTrans(node, "info"), picture != null);
        SetActive(GetTrans(node, "lock"), picture == null);
        SetActive(GetTrans(node, "select"), picture != null && index == m_curPicIndex);
        SetActive(GetTrans(node, RedPoint), Minis.CheckMIniHeroPicCanLevelUp(m_curMiniHero, row.ID));
        MiniHeroRewardWindow.ShowFrame(GetTrans(node, "fram"), picture == null ? "frame1" : GetFramNameByQua(picture.quality));
        SetActive(GetTrans(node, "new"), picture?.isNew == true);
        if (picture != null)
        {
            SetLabel(GetTrans(GetTrans(node, "info"), "labelName"), $"{GetQualityColorByQuality(picture.quality)}{picture.name} Lv.{picture.level}");
        }
    }

    /// <summary>Moves the mark; the caller then remembers the place.</summary>
    private void SelectPic(int index)
    {
        if (index == 0 && m_curPicIndex == 0)
        {
            SetActive(GetTrans(m_picTransDic.GetValueOrDefault(0), "select"), Chosen != null);
            return;
        }
        SetActive(GetTrans(m_picTransDic.GetValueOrDefault(m_curPicIndex), "select"), false);
        SetActive(GetTrans(m_picTransDic.GetValueOrDefault(index), "select"), true);
    }

    private void ClickPicture(int index)
    {
        const int NotYetText = 6200036;
        if (m_PicShowList.ElementAtOrDefault(index) is not { } row || m_curMiniHero?.CheckHasPicture(row.ID) != true)
        {
            ShowTips(NotYetText);
            return;
        }
        SelectPic(index);
        foreach (var seen in (ReadOnlySpan<int>)[m_curPicIndex, index])
        {
            SetActive(GetTrans(m_picTransDic.GetValueOrDefault(seen), "new"), false);
        }
        m_curPicIndex = index;
        InitPictureAttrInfo();
    }

    private void InitPictureAttrInfo()
    {
        var hasAny = m_curMiniHero?.CheckHasCityPicture(m_curTabIndex) == true;
        SetActive("pictureAttr", hasAny);
        SetActive("NOpicture", !hasAny);
        if (hasAny && Chosen is { } picture)
        {
            m_curMiniHero!.SetPicHasView(picture.pictureID);
            SetLabel(GetTrans("pictureAttr", "name"), $"{picture.name} Lv.{picture.level}");
            SetSprite(GetTrans("pictureAttr", "bg_ui_root"), GetBgNameByQua(picture.quality));
            RefreshPicAttrDetail(picture);
            RefreshLevelUpArea(picture);
        }
    }

    private void RefreshPicAttrDetail(MiniHeroSys.PictureData picture)
    {
        if (MiniHeroSys.PictureData.RowOf(picture) is not { } row)
        {
            return;
        }
        var lines = GetTrans("shuxing");
        for (var i = 0; i < lines?.Children.Count; i++)
        {
            var (line, attribute) = (GetTrans(lines, $"{i + 1}_shuxing"), row.attr.ElementAtOrDefault(i));
            SetActive(line, attribute != null);
            if (attribute != null)
            {
                SetLabel(GetTrans(line, "label"), GetAttrNameByType(attribute.type) + ":");
                SetLabel(GetTrans(line, "num"), GetAttrValueByType(attribute.type, attribute.value));
            }
        }
    }

    private int PiecesOf(int kind) => m_curMiniHero?.pictureChips.Find(pieces => pieces.id == kind)?.num ?? 0;

    private void RefreshLevelUpArea(MiniHeroSys.PictureData picture)
    {
        var isMost = picture.level >= ConstantsData.GetIntValue(EnumConstants.EC_HighestPicture);
        SetActive("lab_max", isMost);
        SetActive("UpLevelArea", !isMost);
        var cost = TableLoader.Instance.Find<ResPicture>(picture.pictureID)?.cost_id ?? 0;
        if (isMost || picture.resData is not { } row || TableLoader.Instance.Find<ResItem>(cost) is not { } item)
        {
            return;
        }
        var place = GetTrans("UpLevelArea", "consume");
        SetItemIcon(GetTrans(place, "icon"), "ico", "quality", cost, 1);
        SetLabel(GetTrans(place, "name"), item.name);
        var (own, colour) = (PiecesOf(cost), PiecesOf(cost) < row.cost_num ? "[f82b2b]" : "[4be432]");
        SetLabel(GetTrans(place, "num"), Version.Instance.CheckIsArabic() ? $"{own}/{row.cost_num}{colour}" : $"{colour}{own}/{row.cost_num}");
        InitWinClickShowItem(GetTrans(place, "icon"), item);
    }

    private void HandlePicLevelUpClick(bool isOneKey)
    {
        const int TooFewText = 6200040;
        if (Chosen is not { resData: { } row } picture || m_curMiniHero?.miniHeroID is not { } owner
            || TableLoader.Instance.Find<ResPicture>(picture.pictureID) is not { cost_id: var cost } || TableLoader.Instance.Find<ResItem>(cost) == null)
        {
            return;
        }
        if (PiecesOf(cost) < row.cost_num)
        {
            ShowTips(TooFewText);
            return;
        }
        Minis.SendPictureLevelUpReq(picture.pictureID, owner.guid, isOneKey, () =>
        {
            if (!IsDestroyed)
            {
                InitTabs();
                RefreshScrollView();
                InitPictureScrollView(false);
                SelectPic(m_curPicIndex);
                InitPictureAttrInfo();
                PlayLevelUpEffect();
            }
            EventSys.Instance.AddEvent(Event.MiniHeroRefreshRedPointInMainWindow);
        });
    }

    private void PlayLevelUpEffect()
    {
        SetActive("EffectSkillLevUp", false);
        SetActive("EffectSkillLevUp", true);
    }
}
