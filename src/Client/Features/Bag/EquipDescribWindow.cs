namespace Client;

/// <summary>Explains an item on the left, and on the right how to come by it and by each of its materials.</summary>
[ScriptVisible]
public sealed partial class EquipDescribWindow : ItemWindow
{
    private const int RecipeText = 3180, SourcesText = 3156;
    private const int NoteText = 3138, LevelText = 1027, LevelTooHighText = 1028, OwnedText = 3155;
    private const string GuideParam = "1";

    private static ResItem? m_item;
    private static EquipType m_windowType;

    /// <summary>From the item down to the material that is looked at.</summary>
    private static readonly List<ResItem> m_pathItemLs = [];

    private Tween? m_tweenPos, m_rightPos, m_tweenAlpha;
    private bool m_needResetTween, m_needPlayForward = true;

    /// <summary>Something lacked when he went to see where it comes from. Once he has it, the recipe shows again.</summary>
    private bool m_seeksMaterial;

    public static CCardSys.CCard? m_card { get; private set; }

    public static int m_ifNeedCount { get; private set; } = 1;

    public static void InitWindowByEquip(EquipType type, ResItem? item, CCardSys.CCard? card, int count)
    {
        m_windowType = type;
        m_item = item;
        m_card = card;
        m_ifNeedCount = count;
    }

    public static void InitWindowItemForLua(EquipType type, int itemID, int count) => InitWindowByEquip(type, Bag.GetResItem(itemID), null, count);

    public override void InitWindow(bool open, int state)
    {
        m_needPlayForward |= TarvoWindowMgr.Instance?.m_returnToMainCity == true;
        base.InitWindow(open, state);
        if (open)
        {
            InitWindowDetail();
        }
        else
        {
            m_needPlayForward = true;
            NewPlayerGuideSys.Instance?.RemoveSpecialParam(GuideParam);
            CFuBenSys.Instance.m_wantNotice = false;
        }
    }

    public override void OnFucus()
    {
        InitWindowDetail();
        if (m_seeksMaterial && leftState == SourceView && m_pathRoot > 1 && CheckCanCombain(m_pathItemLs[0].ID) == NothingLacks)
        {
            CutPath(1);
        }
        else if (!m_needPlayForward)
        {
            RefreshRightPanel();
        }
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "Btn" when m_windowType is EquipType.Weared or EquipType.Nolevel or EquipType.JustShow:
            case "bgBtn":
                InitWindow(false, 0);
                break;
            case "Btn" when m_windowType != EquipType.Canweared && m_item != null:
                m_pathItemLs.Clear();
                m_pathItemLs.Add(m_item);
                OpenRightPanel();
                break;
            case "backBtn":
                GoBack();
                break;
            case "combainBtn":
                Combain();
                break;
            case var name when name.EndsWith(MaterialSuffix, StringComparison.Ordinal) && int.TryParse(name.Split('_')[0], out var id)
                && Bag.GetResItem(id) is { } material:
                m_pathItemLs.Add(material);
                m_seeksMaterial = CheckCanCombain(m_pathItemLs[0].ID) != NothingLacks;
                RefreshRightPanel();
                break;
            case var _ when NumberAfter("item", obj) is > 0 and var level && level < m_pathRoot:
                CutPath(level);
                break;
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        m_tweenPos = GetTrans("equipDetailRoot")?.Get<TweenPosition>();
        (m_rightPos, m_tweenAlpha) = (GetTrans("combainRoot")?.Get<TweenPosition>(), GetTrans("combainRoot")?.Get<TweenAlpha>());
        EventSys.Instance.AddHandler(Event.UpdateEquipDetailWindow, OnUpdate);
        EventSys.Instance.AddHandler(Event.UI_Msg_BackToEquipDescribute, OnBack);
        EventSys.Instance.AddHandler(Event.BagChange, OnBagChange);
        SetActive("firstrow", false);
    }

    private static EquipType KindWhenOwned(ResItem item) =>
        Bag.GetSPItemCountByID(item.ID) < 1 ? m_windowType : HeroLevel < item.equiplevel ? EquipType.Nolevel : EquipType.Canweared;

    private void InitWindowDetail()
    {
        SetActive("nothing_label", false);
        SetActive("left", true);
        SetActive("right", true);
        FillLeftPanel();
        if (m_needPlayForward)
        {
            SetActive("combainRoot", false);
        }
        if (m_needResetTween && m_needPlayForward)
        {
            Rewind(m_tweenPos);
            Rewind(m_rightPos);
        }
        if (m_windowType == EquipType.JustShow)
        {
            Write(Node, "Btn", TextData.GetText(EnumText.ET_ErrSure));
            SetActive("lv", false);
        }
        m_itemTraceScrollView?.Clear();

        static void Rewind(Tween? tween)
        {
            tween?.Restart();
            tween?.Enabled = false;
        }
    }

    private void FillLeftPanel()
    {
        if (m_item is not { } item)
        {
            return;
        }
        Write(Node, "EquipName", item.name);
        foreach (var name in (string[])["right", "bg7", "LifeWidget", "lv", "jiantou", "Combain"])
        {
            SetActive(name, m_windowType != EquipType.Jinjie);
        }
        SetActive("note", m_windowType is not (EquipType.Jinjie or EquipType.JustShow or EquipType.CanCombain));
        SetActive("lv", m_windowType != EquipType.Jinjie && item.equiplevel > 0);
        Write(Node, "note", TextData.GetText(NoteText));
        Write(Node, "lv", TextData.GetText(HeroLevel < item.equiplevel ? LevelTooHighText : LevelText, $"{item.equiplevel}"));
        ShowItem(Node, "EquipOne", "squre_quality", item);
        TarvoUITools.CheckGemIsCanShow(GetTrans("IconIcon"), item, true, GetTrans("EquipOne"), 0, 2);
        Write(Node, "propertyLabel", GetItemPPLabel(item, 1) is { Length: > 0 } attributes ? attributes : item.describe);
        ShowOwnedAndAction(item);
    }

    private void ShowOwnedAndAction(ResItem item)
    {
        const string Gold = "[f6b202]";
        var owned = Bag.GetSPItemCountByID(item.ID);
        Write(Node, "equiplabel_num", Gold + TextData.GetText(OwnedText, (owned > 0 ? ItemColours.Green : ItemColours.Red) + owned + Gold));
        if (m_windowType == EquipType.Nowear)
        {
            m_windowType = KindWhenOwned(item);
        }
        Write(Node, "Label", TextData.GetText(m_windowType switch
        {
            EquipType.Weared or EquipType.Nolevel => (int)EnumText.ET_OK,
            EquipType.Canweared => (int)EnumText.ET_CardEquip,
            EquipType.Jinjie => (int)EnumText.ET_CardGetPath,
            EquipType.JustShow => (int)EnumText.ET_ErrSure,
            EquipType.Nowear when RecipeOf(item.ID) == null => SourcesText,
            _ => RecipeText,
        }));
    }

    private void OpenRightPanel()
    {
        const NewPlayerGuideConditionType Special = NewPlayerGuideConditionType.Special;
        SetActive("combainRoot", true);
        RefreshRightPanel();
        m_tweenAlpha?.ClearFinished();
        m_tweenPos?.ClearFinished();
        m_tweenPos?.AddFinished(() =>
        {
            if (NewPlayerGuideSys.Instance.IsNeedTrigger(Special))
            {
                NewPlayerGuideSys.Instance.Trigger(Special, [GuideParam]);
            }
        });
        if (m_needPlayForward)
        {
            Slide(forward: true);
        }
    }

    private void Slide(bool forward)
    {
        m_tweenPos?.Play(forward);
        m_rightPos?.Play(forward);
        m_tweenAlpha?.Restart(forward);
        (m_needResetTween, m_needPlayForward) = (forward, !forward);
    }

    private void GoBack()
    {
        if (m_pathRoot < 1)
        {
            return;
        }
        SetActive("right", true);
        SetActive("firstrow", false);
        CutPath(m_pathRoot - 1);
        if (m_pathRoot == 0)
        {
            Slide(forward: false);
            if (m_windowType == EquipType.Jinjie)
            {
                InitWindow(false, 0);
            }
            FillLeftPanel();
        }
    }

    private void OnBack()
    {
        if (Node.Active)
        {
            GoBack();
        }
    }

    private void OnUpdate()
    {
        if (m_open && m_item != null)
        {
            ShowOwnedAndAction(m_item);
            OpenRightPanel();
        }
    }

    /// <summary>The new counts may come after the answer.</summary>
    private void OnBagChange()
    {
        if (!m_needPlayForward)
        {
            OnUpdate();
        }
    }
}
