using tarvo_resource;

namespace Client;

/// <summary>The generals who serve the player.</summary>
[Pending]
public sealed class CCardSys
{
    public static CCard? GetEnableCardByID(int id) => null;

    public static CCard? GetCCardState(int id) => null;

    /// <summary>Those of the lineup in use.</summary>
    public static List<CCard> GetCurrentFightCardInstance() => [];

    /// <summary>A general with what he has become.</summary>
    public class CCard
    {
        public int m_id;
        public string m_name = "";
        public string m_icon = "";

        /// <summary>0 to 13.</summary>
        public int m_advLevel;
        public int m_starLevel;
        public int m_combatValue;

        /// <summary>From 1 on.</summary>
        public int m_country;

        /// <summary>The mark of what he is: a child of the mark's template.</summary>
        public string m_cardTypeIcon = "";
    }

    public static void InitCard(SCCardData_one_Rsp? cards) { }

    public static void saveCardRelationshipNetData(SCFetterInfoRsp? bonds) { }

    public static void CheckNeedReqAgain() { }
}
