/*
 * Describes a rune through the table row of its item and remembers what it has looked up.
 * Position, level, score and attributes come straight from that row, while the next level is
 * another CardRune reached by the id in it. Whether the rune can rise or is outclassed is worked
 * out on each read from PackSys and CCardSys, since the pack and the bag change.
 */
namespace Client;

/// <summary>A general's rune. Each level is an item of its own.</summary>
[ScriptVisible]
public sealed class CardRune(int id) : IEquatable<CardRune>
{
    public readonly int m_ID = id;

    /// <summary>The general who wears it; 0 for one of the bag.</summary>
    public int m_owner;

    private ResItem? _resItem;
    /// <summary>
    /// Kept for the life of the object, which is possible because m_ID never changes; a rune that
    /// rises is a different item and needs a new object.
    /// </summary>
    private bool? _isMaxLevel;
    private ResRunemoveup? _resRunemoveup;
    private CardRunePos _pos;
    /// <summary>
    /// Entries without a positive id and number are left out, and those with the same id are added
    /// up: (1, 10), (1, 5) and (2, 0) become 15 for property 1 alone.
    /// </summary>
    private Dictionary<int, int>? _dic_attribute;
    private List<int>? _list_enum_attribute;
    private CardRune? _next_Level_card_rune;

    public CardRune(SCCradRuneOne worn) : this(worn.rune_id) => m_owner = worn.card_id;

    public ResItem? m_resItem => _resItem ??= TableLoader.Instance.Find<ResItem>(m_ID);

    public CardRunePos m_pos => _pos != CardRunePos.None ? _pos : _pos = (CardRunePos)(m_resItem?.pos ?? 0);

    public int m_int_pos => (int)m_pos;

    public int m_level => m_resItem?.runelevel ?? 0;

    public int m_score => m_resItem?.score ?? 0;

    public int m_next_Level_card_rune_id => m_resItem?.runenextid ?? 0;

    public CardRune? m_next_Level_card_rune => GetNextLevelCardRune();

    /// <summary>The price and the odds of the next level.</summary>
    public ResRunemoveup? m_resRunemoveup =>
        _resRunemoveup ??= TableLoader.Instance.Find<ResRunemoveup>(new ResRunemoveupID { runelevel = m_level, costtype = m_resItem?.costtype ?? 0 });

    /// <summary>
    /// Either a missing next item or a missing price row ends the climb. m_IsCanLevelUp relies on
    /// the second test when it reads the cost without a null check.
    /// </summary>
    public bool m_isMaxLevel => _isMaxLevel ??= m_next_Level_card_rune == null || m_resRunemoveup == null;

    /// <summary>
    /// Each cost has to be covered by itself; an empty cost list counts as paid.
    /// </summary>
    public bool m_IsCanLevelUp => !m_isMaxLevel && m_resRunemoveup!.cost.TrueForAll(cost => PackSys.Instance.GetSPItemCountByID(cost.id) >= cost.num);

    /// <summary>
    /// Runes that share the top score are all best, as the comparison is for equality.
    /// </summary>
    public bool m_IsBestRune => m_owner == 0 && m_score == BestInBag;

    /// <summary>It is worn, and a better one lies in the bag.</summary>
    public bool m_IsReplaced => m_owner != 0 && m_score < BestInBag;

    /// <summary>What the rune gives, by property.</summary>
    public Dictionary<int, int> m_dic_attribute => _dic_attribute ??=
        (m_resItem?.Attributes ?? []).Where(each => each is { id: > 0, num: > 0 }).GroupBy(each => each.id)
            .ToDictionary(same => same.Key, same => same.Sum(each => each.num));

    public List<int> m_list_enum_attribute => _list_enum_attribute ??= [.. m_dic_attribute.Keys];

    private int BestInBag => CCardSys.Instance.GetNotWoreMaxRuneScoreFromBagByPos(m_pos);

    /// <summary>
    /// The rune made here has m_owner 0, whoever wears this one. A miss is not kept, so the last
    /// level searches again on each call.
    /// </summary>
    public CardRune? GetNextLevelCardRune() =>
        _next_Level_card_rune ??= m_next_Level_card_rune_id != 0 && new CardRune(m_next_Level_card_rune_id) is { m_resItem: not null } next ? next : null;

    /// <summary>
    /// Only the item counts, not the wearer: a worn rune equals one in the bag with the same id, so
    /// a search by equality may return either.
    /// </summary>
    public bool Equals(CardRune? other) => m_ID == other?.m_ID;

    public override bool Equals(object? obj) => Equals(obj as CardRune);

    public override int GetHashCode() => m_ID.GetHashCode();
}
