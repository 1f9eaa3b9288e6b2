namespace Client;

/// <summary>A piece of a general's gear.</summary>
[Pending]
public sealed class CardEquip
{
    public CardEquipID m_ID;
    public ResItem? m_resItem;
    public CardEquipPos m_pos;
    public int m_star;
    public int m_score;

    /// <summary>The general who wears it; 0 for none.</summary>
    public int m_owner;
    public bool m_isNewGet;
    public Dictionary<CardEquipAttribute, int> m_dic_attribute = [];

    public bool m_isMaxStar => false;

    public bool m_IsCanStarUp => false;

    /// <summary>A better one lies in the bag.</summary>
    public bool m_IsReplaced => false;

    public static bool CheckCardEquipAvailable(CardEquip? gear) => gear?.m_resItem != null;

    public static string GetPosStrByEnum(CardEquipPos pos) => "";

    public static string GetAttText(CardEquipAttribute kind) => "";

    public static string GetActiveAttributeStr(int cardID, int suitID, bool isEquiped) => "";

    public static int GetGearSuitMaxAttributeCount(int suitID) => 0;
}
