using tarvo_resource;

namespace Client;

/// <summary>The generals who serve the player.</summary>
[Pending]
public sealed class CCardSys
{
    public static CCard? GetDsbCardByID(int id) => null;

    public static int getAllRelationAddPower() => 0;

    public static Dictionary<int, List<int>> m_cardTeamList { get; } = [];

    public static int m_useTeamId { get; set; }

    public static CCard? GetEnableCardByID(int id) => null;

    public static CCard? GetCCardState(int id) => null;

    /// <summary>Those of the lineup in use.</summary>
    public static List<CCard> GetCurrentFightCardInstance() => [];

    /// <summary>A general with what he has become.</summary>
    [ScriptVisible]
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
        public int m_quility;
        public string m_describ = "";
        public CCardPP m_maxHP = new(), m_attack = new(), m_defense = new(), m_magicDefense = new(), m_hit = new(), m_dodge = new(), m_crit = new();
    }

    /// <summary>An attribute of a general.</summary>
    public sealed class CCardPP
    {
        public int m_totalValue;
    }

    public static void InitCard(SCCardData_one_Rsp? cards) { }

    public static void saveCardRelationshipNetData(SCFetterInfoRsp? bonds) { }

    public static void CheckNeedReqAgain() { }

    public static void AddCard(int id, bool showGetUI) { }

    public static CCard? GetMyCardByID(int id) => null;

    public static bool IsOpenCardEquip() => true;

    public static void ForeachCardEquip(Action<CardEquip> action) { }

    public static CardEquip? GetCardEquip(int cardId, CardEquipPos pos) => null;

    public static Dictionary<CardEquipPos, CardEquip> GetCardEquipsByCardIDAndSuitID(int cardID, int suitID) => [];

    public static CardRune GetCardRune(int cardRuneID) => new() { m_ID = cardRuneID, m_resItem = TableLoader.Instance.Find<ResItem>(cardRuneID) };

    public static void WearCardEquip(int cardId, CardEquip gear) => BaseUI.ShowNotOpenYet();

    public static void DemountCardEquip(int cardId, int pos) => BaseUI.ShowNotOpenYet();

    public static void SellCardEquip(List<long> guids, Action? callback) => BaseUI.ShowNotOpenYet();
}
