namespace Server;

/// <summary>A hero's equipment.</summary>
[Stored("outfit")]
public sealed class Outfit
{
    public const int ArmourSlots = 8, MainHand = 9, SecondHand = 10;

    /// <summary>The worn pieces by slot. They have case 0.</summary>
    public Dictionary<int, UEquip> Worn = [];

    /// <summary>Spare pieces that nothing tells apart, counted by id.</summary>
    public Dictionary<int, int> Plain = [];

    /// <summary>Spare pieces with a case of their own.</summary>
    public List<UEquip> Cases = [];

    public int LastCase;

    /// <summary>The series of weapons that he has learnt.</summary>
    public List<int> Series = [];

    /// <summary>The kinds of contest that he enters with his second weapon in hand.</summary>
    public List<int> Swaps = [];

    public int BestSuit;

    /// <summary>The fewest stars of his armour; 0 while a slot is empty.</summary>
    public int Suit() => Enumerable.Range(1, ArmourSlots).Min(slot => Worn.GetValueOrDefault(slot)?.star ?? 0);
}
