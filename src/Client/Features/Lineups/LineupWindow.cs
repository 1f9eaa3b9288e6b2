using static tarvo.enPworldMapType;

namespace Client;

/// <summary>What the windows of lineups, the formation and bonds have in common.</summary>
public abstract class LineupWindow : GeneralWindow
{
    public const int Slots = 3;

    protected const string SuitColour = "[f8f4cc]";

    protected static PhalanxSys Formation => PhalanxSys.Instance;

    /// <summary>The level at which a slot of a lineup opens.</summary>
    public static int LevelOfSlot(int index) => ConstantsData.GetIntValue((int)EnumConstants.EC_CardOpenTeamCount1Lv + index);

    /// <summary>A general who has leapt has the finest frame.</summary>
    public static int QualityOf(CCardSys.CCard card) => card.m_leapTime_Suc >= 1 ? 10 : card.m_quility;

    /// <summary>His stars or, once he has awakened, his grade; neither for nobody.</summary>
    public static void ShowRank(Node? stars, Node? grade, CCardSys.CCard? card)
    {
        SetLabelActive(stars, card?.CheckIsWake() == false ? GetCardStar(card.m_starLevel) : null);
        SetLabelActive(grade, card?.CheckIsWake() == true ? card.SplitNameWithAwake() : null);
    }

    /// <summary>Lineups stay as they are during a level; this says so.</summary>
    protected static bool RefusesInLevel()
    {
        var isInLevel = MapMgr.Instance.CurrentMapType is enPworldMapType_SingleFuben or enPworldMapType_OnlienFuben or enPworldMapType_SinglePlot
            or enPworldMapType_SingleClimbeTower or enPworldMapType_GuoGuanZhanJiang or enPworldMapType_Mystery;
        if (isInLevel)
        {
            ShowTips(EnumText.ET_NotChangedHere);
        }
        return isInLevel;
    }

    /// <summary>Face, frame and mark of rarity; all hidden for nobody.</summary>
    protected void ShowFace(Node? place, string face, string frame, CCardSys.CCard? card)
    {
        Show(place, face, card != null);
        Show(place, frame, card != null);
        place?.Find("type_bg")?.SetActive(card != null);
        if (card != null)
        {
            SetSprite(GetTrans(place, face), card.m_icon);
            SetCardQulity(GetTrans(place, frame), QualityOf(card));
            if (place?.Find("type_bg") != null)
            {
                SetCardTypeBg(place, card);
            }
        }
    }

    protected void ShowSuit(Node line, PhalanxSys.StateInfo state, string suffix = "")
    {
        var lines = Formation.GetPhalanxInfoText(state);
        Write(line, "label1", SuitColour + lines[0] + suffix);
        Write(line, "label2", lines[1]);
        Write(line, "label3", lines[2].TrimEnd());
    }
}
