namespace Client;

/// <summary>The pictures that a mini hero has brought home: a map of its region, or one city's album.</summary>
public sealed partial class MiniHeroPictureOverViewWindow : WindowRoot
{
    /// <summary>Beside each mini hero and each city that has a picture to raise.</summary>
    private const string RedPoint = "redPoint";

    private readonly Dictionary<int, Node> m_cityNodeDic = [];
    private int m_curWindowType = (int)MiniHeroOverViewWindowType.Type_OverView;
    private int m_curMiniHeroIndex;
    private MiniHeroSys.MiniHeroData? m_curMiniHero;
    private int m_curTabIndex;
    private int m_curPicIndex;
    private Node? m_detailTrans, m_overViewTrans, m_MiniHeroHeadRoot, m_headModel, m_MiniHeroAttrRoot, m_attrModel, m_MiniHeroPicRoot, m_picModel;
    private TarvoLimitScrollView? m_MiniHeroScrollView, m_MiniHeroAttrScrollView, m_MiniHeroPicScrollView;

    public enum MiniHeroOverViewWindowType
    {
        Type_OverView = 1,
        Type_Detail = 2,
    }

    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    private bool ShowsCity => m_curWindowType == (int)MiniHeroOverViewWindowType.Type_Detail;

    private ResTravelRegion? Region => TableLoader.Instance.Find<ResTravelRegion>(m_curMiniHero?.resData?.regionID ?? 0);

    public static string GetAttrNameByType(int type) => TextData.GetText(type + 100);

    /// <summary>Two kinds are in tenths of a percent.</summary>
    public static string GetAttrValueByType(int type, int value)
    {
        const int PercentText = 6200051;
        return type is 45 or 46 ? TextData.GetText(PercentText, FormattableString.Invariant($"{value / 10f}")) : $"{value}";
    }

    protected override void Opened(int state) => InitWindowDetail();

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "backToMap":
                m_curWindowType = (int)MiniHeroOverViewWindowType.Type_OverView;
                InitWindowDetail();
                break;
            case "btn_upgrade" or "btn_Onekey":
                HandlePicLevelUpClick(obj.Name == "btn_Onekey");
                break;
            case var name when name.EndsWith("_subTab", StringComparison.Ordinal) && int.TryParse(name.Split('_')[0], out var tab) && tab != m_curTabIndex:
                (m_curTabIndex, m_curPicIndex) = (tab, 0);
                InitDetailWindowInfo();
                break;
            case var name when MiniHeroMainWindow.Number(name, "MiniHero_") is { } hero && hero != m_curMiniHeroIndex:
                (m_curMiniHeroIndex, m_curTabIndex, m_curPicIndex) = (hero, 0, 0);
                InitWindowDetail();
                break;
            case var name when MiniHeroMainWindow.Number(name, "MiniHeroPic_") is { } picture && (picture != m_curPicIndex || Chosen != null):
                ClickPicture(picture);
                break;
            case var name when MiniHeroMainWindow.Number(name, "postcard_") is { } city && m_curMiniHero?.GetCityIndex(city) is >= 0 and var index:
                (m_curTabIndex, m_curWindowType, m_curPicIndex) = (index, (int)MiniHeroOverViewWindowType.Type_Detail, 0);
                RefreshWIndowByWindowType();
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        InitTrans();
        EventSys.Instance.AddHandler(Event.MiniHeroPicWindowRefresh, HandleRefreshPicWindow);
    }

    private void InitTrans()
    {
        var left = GetTrans("left");
        (m_detailTrans, m_overViewTrans) = (GetTrans("detailed"), GetTrans("Overview"));
        (m_MiniHeroHeadRoot, m_headModel) = (GetTrans(left, "scrollView"), GetTrans(left, "model1"));
        (m_MiniHeroAttrRoot, m_attrModel) = (GetTrans(m_overViewTrans, "scrollView"), GetTrans(m_overViewTrans, "shuxing_model"));
        (m_MiniHeroPicRoot, m_picModel) = (GetTrans(m_detailTrans, "scrollView_D"), GetTrans(m_detailTrans, "postcardItem"));
        InitCityNodesTrans();
    }

    private void InitCityNodesTrans()
    {
        foreach (var city in GetTrans(m_overViewTrans, "map")?.Children ?? [])
        {
            if (MiniHeroMainWindow.Number(city.Name, "postcard_") is { } id)
            {
                m_cityNodeDic[id] = city;
            }
        }
    }

    private void InitWindowDetail()
    {
        RefreshScrollView();
        GetMiniHeroData();
        RefreshWIndowByWindowType();
    }

    private void RefreshScrollView()
    {
        // One may have left the house since.
        if (m_curMiniHeroIndex >= Minis.GetMiniHeroList().Count)
        {
            (m_curMiniHeroIndex, m_curTabIndex, m_curPicIndex) = (0, 0, 0);
        }
        if (m_MiniHeroScrollView == null)
        {
            m_MiniHeroScrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_MiniHeroHeadRoot!);
            m_MiniHeroScrollView.Init(m_MiniHeroHeadRoot!, m_headModel!, initHeadItem, null, null, new(90, 90), new(1, 5),
                LimitScrollViewDirection.SVD_Vertical);
            SetActive(m_headModel, false);
        }
        m_MiniHeroScrollView.InitItemCount(Minis.GetMiniHeroList().Count);
    }

    private void initHeadItem(Node node, int index)
    {
        if (Minis.GetMiniHeroList().ElementAtOrDefault(index) is not { } owned)
        {
            return;
        }
        node.Name = $"MiniHero_{index}";
        SetSprite(GetTrans(node, "ico_pic"), owned.resData?.icon);
        SetQulity(GetTrans(node, "square_qulity"), owned.resData?.quality ?? 0);
        SetActive(GetTrans(node, "type_bg"), owned.isActive);
        SetActive(GetTrans(node, "Selection"), index == m_curMiniHeroIndex);
        SetActive(GetTrans(node, RedPoint), Minis.CheckMiniHeroHasPicCanLevelUp(owned));
    }

    private void GetMiniHeroData() => m_curMiniHero = Minis.GetMiniHeroList().ElementAtOrDefault(m_curMiniHeroIndex);

    private void RefreshWIndowByWindowType()
    {
        SetActive("nobody", m_curMiniHero == null);
        SetActive(m_overViewTrans, m_curMiniHero != null && !ShowsCity);
        SetActive(m_detailTrans, m_curMiniHero != null && ShowsCity);
        SetActive("backToMap", m_curMiniHero != null && ShowsCity);
        if (m_curMiniHero == null)
        {
            SetActive("pictureAttr", false);
            SetActive("NOpicture", false);
        }
        else if (ShowsCity)
        {
            InitDetailWindowInfo();
        }
        else
        {
            SetActive("pictureAttr", false);
            SetActive("NOpicture", false);
            InitOverViewWindowInfo();
        }
    }

    private void InitOverViewWindowInfo()
    {
        ReSetMapDisplay();
        InitAttrScrollView();
        RefreshMapInfo();
    }

    private void ReSetMapDisplay()
    {
        foreach (var city in m_cityNodeDic.Values)
        {
            SetActive(GetTrans(city, "info"), false);
            city.Get<Collider>()?.Enabled = false;
        }
    }

    private void InitAttrScrollView()
    {
        if (m_MiniHeroAttrScrollView == null)
        {
            m_MiniHeroAttrScrollView = TarvoLimitScrollView.GetOrAddLimitScr(m_MiniHeroAttrRoot!);
            m_MiniHeroAttrScrollView.Init(m_MiniHeroAttrRoot!, m_attrModel!, initAttrItem, null, null, new(180, 30), new(1, 8),
                LimitScrollViewDirection.SVD_Vertical);
            SetActive(m_attrModel, false);
        }
        m_MiniHeroAttrScrollView.InitItemCount(m_curMiniHero!.totalPictureAttrDic.Count, isResetCameraPosition: true);
        SetLabel(GetTrans(m_overViewTrans, "label_zdl"), m_curMiniHero.pictureTotalScore);
    }

    private void initAttrItem(Node node, int index)
    {
        node.Name = $"attrItem_{index}";
        var type = GetAttrTypeByIndex(index);
        SetLabel(GetTrans(node, "label"), GetAttrNameByType(type) + ":");
        SetLabel(GetTrans(node, "num"), GetAttrValueByType(type, m_curMiniHero?.totalPictureAttrDic.GetValueOrDefault(type) ?? 0));
    }

    private int GetAttrTypeByIndex(int index) => m_curMiniHero?.totalPictureAttrDic.Keys.ElementAtOrDefault(index) ?? 0;

    private void RefreshMapInfo()
    {
        SetLabel(GetTrans(GetTrans(m_overViewTrans, "commander"), "label_name"), m_curMiniHero!.name);
        foreach (var city in Region?.city ?? [])
        {
            if (m_cityNodeDic.GetValueOrDefault(city.ID) is { } node)
            {
                SetActive(GetTrans(node, "info"), true);
                node.Get<Collider>()?.Enabled = true;
                SetActive(GetTrans(node, "remind"), Minis.CheckPicCanLevelUpInCityLib(m_curMiniHero, city.picture_lib));
                SetCityInfo(GetTrans(node, "info"), city);
            }
        }
    }

    private void SetCityInfo(Node? node, TravelCityInfo city)
    {
        if (TableLoader.Instance.Find<ResSceneMap>(city.ID) is { } map)
        {
            SetLabel(GetTrans(node, "label_name"), WrapSys.CPlayerTitleSys_GetQualityColor(city.quality) + map.mapName);
            SetLabel(GetTrans(node, "num"), $"{GetCityCollectNum(city.ID)}/{city.pictureNum}");
        }
    }

    private int GetCityCollectNum(int cityID) => m_curMiniHero?.pictureList.Count(picture => picture.belongCities == cityID) ?? 0;

    private void HandleRefreshPicWindow(long cardGuid)
    {
        if (m_open && cardGuid > 0 && ShowsCity && m_curMiniHero?.miniHeroID?.guid == cardGuid)
        {
            RefreshScrollView();
            GetMiniHeroData();
            InitPictureScrollView(false);
            SelectPic(m_curPicIndex);
            InitPictureAttrInfo();
        }
    }
}
