/*
 * Holds how far one general has come and finds the table rows that belong to him. Generals and
 * GeneralRunes change the fields; the row methods build their keys from the present values, so a
 * row fetched before a change describes the old state.
 */
namespace Server;

/// <summary>A general whom a hero owns.</summary>
internal sealed class General
{
    public int Id;
    public int Level = 1, Experience;
    public int Star, Infusions;
    public int Grade, WakeInfusions;
    public int Leaps, Misses;

    /// <summary>The items that he wears, by slot.</summary>
    public Dictionary<int, int> Runes = [];

    /// <summary>The client reads his misses from either field.</summary>
    public CardInfo_one ToInfo() => new()
    {
        id = Id,
        level = Level,
        exp = Experience,
        star_level = Star,
        star_adv = Infusions,
        jiang_type = Grade,
        jiang_adv = WakeInfusions,
        red_level = Leaps,
        up_red_fail_count = Misses,
        up_red_suc_count = Misses,
    };

    /// <summary>
    /// With ahead at 0 this is the row of his present star, with 1 that of the next; null if there
    /// is none.
    /// </summary>
    public CardStar? StarRow(World world, int ahead = 0) => world.Tables.Find<CardStar>(new CardStarID(Id, Star + ahead));

    public ResCardWakeUp? WakeRow(World world, int grade) => world.Tables.Find<ResCardWakeUp>(new CardWakeUpID { card = Id, wakeSort = grade });

    /// <summary>
    /// Misses are part of the key, so a failed attempt can lead to another price and other odds.
    /// </summary>
    public ResRedcard? LeapRow(World world, int leaps) => world.Tables.Find<ResRedcard>(new RedcardID { suc = leaps, fail = Misses });

    public IEnumerable<ResItem> RuneRows(World world) => Runes.Values.Select(world.Tables.Find<ResItem>).OfType<ResItem>();

    public ResResonance? Resonance(World world) => ResResonance.Of(world.Tables, [.. RuneRows(world).Select(rune => rune.runelevel)]);
}
