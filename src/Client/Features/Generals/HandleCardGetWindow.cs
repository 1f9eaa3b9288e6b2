/*
 * Shows a won general, pet, mount, seal or costume, and on closing lets the next announcement
 * come. The longer InitWindow stores the id of a pet or costume; the ids of generals and mounts
 * are read from UITempDataPool, which must be filled before the window opens. The shorter one
 * keeps the state, from which InitWindowDetail chooses the method that draws. Closing goes through
 * OnClosed, which brings back the fog, raises the close event, hands over the general and calls
 * AnnounceNext; a confirming click runs m_callBack after that.
 */
namespace Client;

/// <summary>
/// Presents what the player has won. The state says what: below 1000 a general, then by thousands a pet, a mount, the jade seal and
/// a new look of the seal; -1 a costume for the artifact.
/// </summary>
public sealed class HandleCardGetWindow : WindowRoot
{
    /// <summary>
    /// From NewGeneral up, the kinds are lower bounds of ranges: 2500 is a mount. WithCallBack lies
    /// inside the range of the generals and is drawn as one.
    /// </summary>
    public const int Costume = -1, NewGeneral = 0, WithCallBack = 2, Pet = 1000, Mount = 2000, Seal = 3000, SealLevel = 4000;

    private const int ConfirmText = 1508, JoinsText = 1516, BecomesTokensText = 1517, LeaptText = 6114014, LeaptNameText = 6114050;
    private const int PetText = 2610603, MountText = 2400147, SealText = 2609036, SealLevelText = 8020536, NumberText = 1124;
    private const int PetScaleConstant = 911750, SealType = 3, CostumeType = 4, MountTurn = 44;

    /// <summary>Runs once, when the player confirms state 2.</summary>
    public static Action? m_callBack;

    private int m_currentState, m_petUid, fabaoFashinID;
    private CCardSys.CCard? m_currentCard;

    /// <summary>The camera of the stage stands higher, and its picture too: a spear needs room above the head.</summary>
    private bool _hasHeadroom;

    /// <summary>The scene had fog when the window opened.</summary>
    private bool m_isRenderingSettings;

    protected internal override string[] GoOnButtons => ["btn_certain"];

    protected override int SpecialDepth => 960;

    protected override bool IsSystemWindow => true;

    protected override bool IsFullCoverage => true;

    private Card3DView Stage => Card3DView.AddTo(GetTrans("card3dview")!);

    private Node? Picture => GetTrans("card3dview", "cardTexture");

    private Node? Turntable => GetTrans("card3dview", "cardpersonRoot");

    public override void InitWindow(bool open, int state, bool animated, object? parameters)
    {
        // Only an int is taken; with anything else the id of an earlier opening stays. Every state
        // but Costume writes to m_petUid, though only ShowPet reads it.
        if (open && parameters is int id)
        {
            (state == Costume ? ref fabaoFashinID : ref m_petUid) = id;
        }
        base.InitWindow(open, state, animated, parameters);
    }

    public override void InitWindow(bool open, int state)
    {
        // Read before the base call, which may change m_open; closing a window that is not open
        // must not run OnClosed and announce again.
        var wasOpen = m_open;
        base.InitWindow(open, state);
        if (open)
        {
            Node.Get<Panel>()?.Depth = 3;
            m_currentState = state;
            AudioSys.Instance.PlayEffect("UI/UI_summon");
            InitWindowDetail();
            // Or-ed, not assigned: if the window is opened again while open, the fog is already
            // off, and a plain assignment would forget that it has to come back.
            m_isRenderingSettings |= Surroundings.Scene.Fog;
            Surroundings.Scene = Surroundings.Scene with { Fog = false };
        }
        else if (wasOpen)
        {
            OnClosed();
        }
    }

    public override void Click(Node obj)
    {
        if (obj.Name != "btn_certain")
        {
            return;
        }
        // Closing comes first, so OnClosed has done its work before the callback runs.
        InitWindow(false, m_currentState);
        if (m_currentState == WithCallBack)
        {
            (var callBack, m_callBack) = (m_callBack, null);
            // The field is already empty here, so a callback that sets a new one for the next
            // window does not have it wiped.
            callBack?.Invoke();
        }
    }

    protected override void CreateWindow()
    {
        base.CreateWindow();
        SetLabel(GetTrans("btn_certain", "label"), TextData.GetText(ConfirmText));
    }

    private static ResShenqi? Treasure(int type, int grade, int star) =>
        TableLoader.Instance.Find<ResShenqi>(new ResShenqiID { type = type, grade = grade, star = star });

    private void OnClosed()
    {
        if (m_isRenderingSettings)
        {
            Surroundings.Scene = Surroundings.Scene with { Fog = true };
        }
        // Cleared so that the next opening goes by the fog it finds itself.
        m_isRenderingSettings = false;
        EventSys.Instance.AddEventNow(Event.UI_Msg_GetCardWindowClose);
        // States 0 to 999 hand over the general kept by ShowGeneral. A failure is only logged,
        // because AnnounceNext must still run or the announcements behind this one would not be
        // called up from here.
        if (m_currentState is >= NewGeneral and < Pet)
        {
            try
            {
                CCardSys.Instance.AddPickCardMember(m_currentCard);
            }
            catch (Exception fault)
            {
                Log.Error($"card opne err :{fault}");
            }
        }
        CCardSys.Instance.AnnounceNext();
    }

    private void InitWindowDetail()
    {
        // The methods below mostly hide what their kind does not need, so all captions are first
        // switched on; otherwise those hidden for an earlier prize would stay away.
        SetAllActive(GetTrans("captions"), true);
        SetActive("card3dview", m_currentState != Costume);
        SetActive("artifactModel", m_currentState == Costume);
        // The arms are tried from the highest bound down, and their order matters: with Pet first,
        // 2500 would count as a pet. A negative state other than Costume draws nothing.
        Action? show = m_currentState switch
        {
            >= SealLevel => ShowSealLevel,
            >= Seal => ShowSeal,
            >= Mount => ShowMount,
            >= Pet => ShowPet,
            >= NewGeneral => ShowGeneral,
            Costume => ShowCostume,
            _ => null,
        };
        show?.Invoke();
        MakeHeadroom();
        TriggerNewPlayerGuideUIWindow();
    }

    private void MakeHeadroom()
    {
        const float Metres = 0.5f, PixelsOfAMetre = 219;
        // The moves below are relative, so they may happen only once for the window. While the
        // picture or camera is not found the flag stays false and the next opening tries again.
        if (!_hasHeadroom && Picture is { } picture && GetTrans("card3dview")?.FindDeep("cardModelCamera") is { } camera)
        {
            _hasHeadroom = true;
            // Raising the camera makes the figure sink in its picture; raising the picture by 219
            // * 0.5 = 109.5 pixels, at scale 1, makes up for it.
            camera.Position += camera.Up * camera.WorldScale.Y * Metres;
            picture.LocalPosition += Vector3.UnitY * picture.LocalScale.Y * PixelsOfAMetre * Metres;
        }
    }

    private void Hide(params string[] names) => Array.ForEach(names, name => SetActive(name, false));

    private void ShowGeneral()
    {
        var generals = CCardSys.Instance;
        if (UITempDataPool.GetData(EnumUITempData.ETD_GetCardID) is not int id || generals.GetCardStateById(id) is not { } row)
        {
            // Emptied so that OnClosed does not hand over the general of an earlier opening.
            m_currentCard = null;
            return;
        }
        // The first lookup that knows the id wins, enabled generals before the others.
        var card = m_currentCard = generals.GetEnableCardByID(id) ?? generals.GetDsbCardByID(id) ?? generals.GetOrgionCardByID(id);
        var hasLeapt = card.m_leapTime_Suc > 0;
        // State 0 never counts as a repeat. Otherwise he must be enabled already and, if he has a
        // star-up item, at least one of it must be in the pack.
        var cameAgain = m_currentState != NewGeneral && card.m_hasEnable
            && (card.m_starUpItem is not { } token || PackSys.Instance.GetSPItemCountByID(token.ID) > 0);
        SetActive("toItemBg", cameAgain);
        // A repeat names the item and the number he turns into; a leapt general in state 0 gets
        // the leap text, and all others the joining text.
        SetLabel(GetTrans("toItemLabel"), cameAgain
            ? TextData.GetText(BecomesTokensText, GetCardQualityColor(card.m_quility) + GetResItem(row.itermid)?.name, $"{row.itermnum}")
            : m_currentState == NewGeneral && hasLeapt ? TextData.GetText(LeaptText, row.name) : TextData.GetText(JoinsText));
        Stage.InitCard(card, Picture, this, Turntable, ignoreScale: true, hasShadow: true, CDragRotate.InitModelAniType.Random);
        Hide("mountInfo", "pet");
        SetLabel(GetTrans("cardName"), row.name);
        SetFightLable(GetTrans("zdl", "label_zdl"), card.m_combatValue);
        SetLabel(GetTrans("cardStar"), GetCardStar(row.initStarLevel));
        SetCardType(GetTrans("cardinfo"), card);
        SetActive(GetTrans("cardinfo", "country_type"), false);
        SetCardCountry(GetTrans("cardinfo", "country_type"), card);
        // A general who has leapt shows "Qua" with its own name and power in place of these
        // captions.
        Array.ForEach(["zdl", "cardName", "starbg", "cardStar", "type_bg"], name => SetActive(name, !hasLeapt));
        SetActive(GetTrans("cardinfo", "Qua"), hasLeapt);
        if (hasLeapt)
        {
            SetLabel(GetTrans("Qua", "name"), TextData.GetText(LeaptNameText, row.name));
            SetLabel(GetTrans("Qua_zdl", "Qua_label_zdl"), card.m_combatValue);
        }
    }

    private void ShowPet()
    {
        Hide("cardinfo", "mountInfo", "cardStar", "starbg", "toItemBg");
        // The Lua call must return a table first, and its m_id must be a known pet; otherwise the
        // stage is not filled.
        if (LuaRootSys.Instance.LuaMgr.CallLuaFunction("PetSys.GetCurShowPetID", m_petUid) is not [LuaTable shown, ..]
            || TableLoader.Instance.Find<ResPet>(Convert.ToInt32(shown["m_id"])) is not { } pet)
        {
            return;
        }
        // Only the exact state 1000 writes the sentence; 1001 to 1999 leave it blank.
        SetLabel(GetTrans("toItemLabel"), m_currentState == Pet ? TextData.GetText(PetText, pet.name) : "");
        SetLabel(GetTrans("zdl", "label_zdl"), Convert.ToInt32(shown["m_fight"]));
        SetLabel(GetTrans("pet", "name"), pet.name);
        Stage.InitPetWithAction(pet.ID, this, Picture, Turntable, new Vector3(0, 0.5f, 0), ConstantsData.GetValue(PetScaleConstant), hasShadow: true);
    }

    private void ShowMount()
    {
        if (UITempDataPool.GetData(EnumUITempData.ETD_NewMount) is not MountInfo info
            || MountSys.Instance?.GetMountForId_Level(info.id, info.adv) is not { } shared)
        {
            return;
        }
        // Encoding and decoding gives a copy of its own. The turn set next would otherwise land in
        // the shared row and show wherever else that row is used.
        var row = Wire.Decode<ResMount>(Wire.Encode(shared));
        (row.Rotate ??= new()).y = MountTurn;
        // The texts of the numbers follow each other: an adv of 3 reads text 1124 + 3 = 1127.
        ShowThing(TextData.GetText(MountText, row.Name, TextData.GetText(NumberText + info.adv)), row.Score);
        Stage.InitMount(row, this, Picture, Turntable, hasShadow: true);
    }

    private void ShowSeal()
    {
        // Without seal data, or with yuxiRisings at 0, the treasure of grade 1 and star 1 is
        // shown.
        var (grade, star) = DailySys.Instance.yuxiInfo is { yuxiRisings: not 0 } seal ? (seal.yuxiRisings, seal.yuxiStar) : (1, 1);
        ShowThing(TextData.GetText(SealText, TextData.GetText(NumberText + 1)), null);
        if (Treasure(SealType, grade, star) is { } row)
        {
            Stage.InitYuxi(row, this, Picture, Turntable, row.scaleUI);
        }
    }

    private void ShowSealLevel()
    {
        var level = SmeltSys.Instance.YuxiLevel;
        ShowThing(TextData.GetText(SealLevelText) + level + TextData.GetText(EnumText.ET_Phalanx12), null);
        if (SmeltSys.Instance.GetSmeltUpgradeData(1, level) is { } row)
        {
            Stage.InitNewYuxi(row.model, this, Picture, Turntable);
        }
    }

    private void ShowCostume()
    {
        // The costume's prefeb has to be a number, which serves as the grade of a type 4 treasure
        // with star 0. If any of the three steps fails, nothing is drawn.
        if (FashionSys.Instance.GetFashionStateByID(fabaoFashinID)?.avatar is not { } costume
            || !int.TryParse(costume.prefeb, out var grade) || Treasure(CostumeType, grade, 0) is not { } row)
        {
            return;
        }
        ShowThing(costume.name, costume.score);
        var picture = GetTrans("artifactModelRoot", "artifactTexture");
        Card3DView.AddTo(GetTrans("artifactModelRoot")!).InitShenqi(row, this, picture, picture, row.scaleUI);
    }

    /// <summary>The captions of what is neither general nor pet.</summary>
    private void ShowThing(string name, int? power)
    {
        Hide("cardinfo", "pet", "starbg", "toItemLabel", "toItemBg");
        SetActive(GetTrans("mountInfo", "LV"), false);
        SetLabel(GetTrans("cardStar"), "");
        SetLabel(GetTrans("mountInfo", "name"), name);
        // A null power hides the whole figure, whereas 0 would be shown as a number.
        SetActive("zdl", power != null);
        SetFightLable(GetTrans("zdl", "label_zdl"), power ?? 0);
    }
}
