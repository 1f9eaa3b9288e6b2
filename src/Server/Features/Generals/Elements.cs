namespace Server;

/// <summary>The five elements: each is as deep as the best rune of its slot in the lineup. Once all five have reached a grade, it pays.</summary>
internal sealed class Elements(World world) : Feature
{
    private const int FightBlock = 118, Kinds = 5;

    public override void Sum(Role role, Attributes sum)
    {
        var grade = GradeOf(role);
        if (world.Tables.All<ResElementSuit>().Where(suit => suit.grade <= grade).MaxBy(suit => suit.grade) is { } reached)
        {
            sum.AddFight(FightBlock, reached.Score);
        }
    }

    private int GradeOf(Role role)
    {
        var runes = Lineups.InUse(role).Select(id => Generals.Find(role, id)).OfType<General>().SelectMany(general => general.RuneRows(world)).ToList();
        return Enumerable.Range(1, Kinds).Min(slot => runes.Where(rune => rune.pos == slot).Select(rune => rune.runelevel).DefaultIfEmpty().Max());
    }

    [Hears]
    private void Tell(Viewed deed) => deed.Detail.element_grades = GradeOf(deed.Role);
}
