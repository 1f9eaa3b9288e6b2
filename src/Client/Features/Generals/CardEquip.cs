/*
 * Reads what a piece of gear is worth from the table row of its item, and keeps most answers after
 * the first question. Stars form a chain: each row names the item of the next star, and the
 * missing experience is summed along that chain. What the bag holds is asked of CCardSys anew each
 * time, because it changes apart from the piece. The static methods turn slots, attributes and
 * suits into texts, using the two tables at the top of the class.
 */
using static Client.CardEquipAttribute;

namespace Client;

/// <summary>A piece of a general's gear. Each star is an item of its own.</summary>
[ScriptVisible]
public sealed class CardEquip(CardEquipID id) : IEquatable<CardEquip>
{
    /// <summary>
    /// The index in s_slots is added to this number, so Helmet has text 6100025 and Weapon 6100030;
    /// reordering the slots would shift their names.
    /// </summary>
    private const int FirstSlotText = 6100025;

    /// <summary>The slots of a general's gear by the item's <c>pos</c>, from 1 on; their names follow in the same order.</summary>
    private static readonly CardEquipPos[] s_slots =
        [CardEquipPos.Helmet, CardEquipPos.Breastplate, CardEquipPos.Trousers, CardEquipPos.Scapula, CardEquipPos.Shoes, CardEquipPos.Weapon];

    /// <summary>
    /// One line ties an attribute to its column, its text and the general's attribute. A kind may
    /// stand here only once, or ToDictionary throws. For a kind that is not listed, Array.Find
    /// returns a tuple of zeros, hence the test for text 0 in GetAttText.
    /// </summary>
    private static readonly (CardEquipAttribute Kind, Func<ResItem, int> Value, int Text, int OfGeneral)[] s_attributes =
    [
        (Hp, row => row.maxHP, 2306, CreatureAttributeType.MaxHP),
        (Attack, row => row.attack, 2307, CreatureAttributeType.PhysicalAttack),
        (Defense, row => row.defense, 2309, CreatureAttributeType.PhysicalDefense),
        (MagicDefense, row => row.magicDefense, 2310, CreatureAttributeType.MagicDefense),
        (Hit, row => row.hit, 2311, CreatureAttributeType.Hit),
        (Dodge, row => row.dodge, 2312, CreatureAttributeType.Dodge),
        (Crit, row => row.crit, 2313, CreatureAttributeType.Crit),
        (SecretAttack, row => row.mysteryhurt, 6100002, CreatureAttributeType.SecretAttack),
        (SecretDefense, row => row.mysterydefense, 6100003, CreatureAttributeType.SecretDefense),
    ];

    public readonly CardEquipID m_ID = id;

    /// <summary>The general who wears it; 0 for none.</summary>
    public int m_owner;
    public bool m_isNewGet;

    /// <summary>
    /// Only a row that was found is kept; after a miss the next read of m_resItem searches again.
    /// </summary>
    private ResItem? _resItem;
    private int _exp;
    private bool? _isMaxStar;
    /// <summary>
    /// The star table's entry at index m_star, less what was fed, is the need; the total adds the
    /// needs of later stars, which start unfed. At star 2 with entries 10, 20, 30, 40 and 5 fed,
    /// the need is 30 - 5 = 25. If star 4 is the last, the total is 25 + 40 + 0 = 65.
    /// </summary>
    private int? _need_exp, _max_exp;
    private CardEquipPos _pos;
    private Dictionary<CardEquipAttribute, int>? _dic_attribute;

    public CardEquip(int id, long guid) : this(new CardEquipID(id, guid)) { }

    public CardEquip(SCCardEquipItem item) : this(item.id, item.guid) => _exp = item.star_step;

    public ResItem? m_resItem => _resItem ??= TableLoader.Instance.Find<ResItem>(m_ID.m_id);

    /// <summary>What it has been fed towards the next star.</summary>
    public int m_exp
    {
        get => _exp;
        // Both sums depend on the experience and are dropped with it. _isMaxStar may stay, as it
        // follows from the item alone.
        set => (_exp, _need_exp, _max_exp) = (value, null, null);
    }

    public int m_star => m_resItem?.starlevel ?? 0;

    public int m_score => m_resItem?.score ?? 0;

    /// <summary>
    /// The row counts slots from 1 and the array from 0, so pos 1 gives Helmet. A missing row leads
    /// to index -1, for which ElementAtOrDefault gives the enum's default instead of throwing.
    /// </summary>
    public CardEquipPos m_pos => _pos != CardEquipPos.None ? _pos : _pos = s_slots.ElementAtOrDefault((m_resItem?.pos ?? 0) - 1);

    public int m_int_pos => (int)m_pos;

    public int m_next_star_card_equip_id => m_resItem?.nextequip ?? 0;

    public CardEquip? m_next_star_card_equip => GetNextStarCardEquip();

    /// <summary>
    /// The chain also ends where the next id has no row, so code behind a negative answer may rely
    /// on a next piece.
    /// </summary>
    public bool m_isMaxStar => _isMaxStar ??= m_next_star_card_equip == null;

    /// <summary>What is missing to the next star.</summary>
    public int m_need_exp => _need_exp ??= !m_isMaxStar
        && TableLoader.Instance.Find<ResCardEquipStar>(new ResCardEquipStarID { equipquality = m_resItem!.quality, equippart = m_resItem.pos }) is { } row
        && m_star < row.star.Count ? row.star[m_star] - _exp : 0;

    /// <summary>What is missing to the last star.</summary>
    public int m_max_exp => _max_exp ??= m_need_exp + (m_next_star_card_equip?.m_max_exp ?? 0);

    public bool m_IsCanStarUp => !m_isMaxStar && CCardSys.Instance.GetMaxStarUpExp() >= m_need_exp;

    /// <summary>A better one lies in the bag.</summary>
    public bool m_IsReplaced => m_score < CCardSys.Instance.GetNotWoreMaxEquipScoreFromBagByPos(m_pos);

    /// <summary>
    /// Without a row every listed kind is still present, with 0. Callers get the cached dictionary
    /// itself, so a change to it would stay with this piece.
    /// </summary>
    public Dictionary<CardEquipAttribute, int> m_dic_attribute =>
        _dic_attribute ??= s_attributes.ToDictionary(each => each.Kind, each => m_resItem == null ? 0 : each.Value(m_resItem));

    public static bool CheckCardEquipAvailable(CardEquip? gear) => gear is { m_ID.m_id: > 0, m_resItem: not null };

    public static string GetPosStrByEnum(CardEquipPos pos) => Array.IndexOf(s_slots, pos) is >= 0 and var i ? TextData.GetText(FirstSlotText + i) : "";

    public static string GetAttText(CardEquipAttribute kind) =>
        Array.Find(s_attributes, each => each.Kind == kind).Text is not 0 and var text ? TextData.GetText(text) : "";

    /// <summary>The steps of a suit, a line each; green those that the general has reached.</summary>
    public static string GetActiveAttributeStr(int cardID, int suitID, bool isEquiped)
    {
        // int.MinValue keeps every step grey for gear that is not worn, even one with activation
        // 0, which a count of 0 would turn green. With two pieces worn, a step at 2 is green and
        // one at 4 grey.
        var worn = cardID > 0 && isEquiped ? CCardSys.Instance.GetCardEquipsByCardIDAndSuitID(cardID, suitID)?.Count ?? 0 : int.MinValue;
        return string.Concat(StepsOf(suitID).Select(step => (worn < step.activation ? ItemColours.Grey : ItemColours.Green) + step.text + "\n"));
    }

    /// <summary>
    /// The cast to int? makes Max return null for a suit without steps, where a plain int would
    /// throw.
    /// </summary>
    public static int GetGearSuitMaxAttributeCount(int suitID) => StepsOf(suitID).Max(step => (int?)step.activation) ?? 0;

    /// <summary>
    /// Builds a new piece on each call, with -1 as its guid, so it does not equal an owned piece
    /// that has another guid. GetNextCardEquipByExp walks this chain and pays the need at each
    /// star: 70 against needs of 25 and 40 climbs two stars.
    /// </summary>
    public CardEquip? GetNextStarCardEquip() =>
        m_next_star_card_equip_id != 0 && new CardEquip(m_next_star_card_equip_id, -1) is { m_resItem: not null } next ? next : null;

    /// <summary>What it would become if it were fed so much.</summary>
    public CardEquip GetNextCardEquipByExp(int exp) =>
        !m_isMaxStar && exp >= m_need_exp ? m_next_star_card_equip!.GetNextCardEquipByExp(exp - m_need_exp) : this;

    /// <summary>
    /// CardEquipID is a record, so both item and guid must match; two pieces of the same item with
    /// different guids are not equal.
    /// </summary>
    public bool Equals(CardEquip? other) => m_ID == other?.m_ID;

    public override bool Equals(object? obj) => Equals(obj as CardEquip);

    public override int GetHashCode() => m_ID.GetHashCode();

    /// <summary>
    /// An unknown suit gives an empty list, so callers need no null check. For a known one it is
    /// the row's own list, to be read and not changed.
    /// </summary>
    internal static List<ResCardGearSuitPro> StepsOf(int suitID) => TableLoader.Instance.Find<ResCardEquipSuit>(suitID)?.suitpro ?? [];

    /// <summary>The general's attribute that gets it.</summary>
    internal static int TypeOf(CardEquipAttribute kind) => Array.Find(s_attributes, each => each.Kind == kind).OfGeneral;
}
