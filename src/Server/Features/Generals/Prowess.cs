namespace Server;

/// <summary>The attributes and the power of a general, reckoned as his window shows them: in single precision, and cut off at the same steps.</summary>
internal sealed class Prowess
{
    private const int AttributeBuff = 1, LastBasic = 6, FixedValue = 1;
    private const float Thousandth = 0.001f;

    private readonly Attributes _own = new();

    /// <summary>By how many thousandths his suits raise each attribute.</summary>
    private readonly Dictionary<Stat, int> _suits = [];

    private readonly List<ResBuff> _gifts = [];
    private readonly int _share;
    private int _power;

    public Prowess(World world, General general, IEnumerable<int> gear)
    {
        if (world.Tables.Find<CardState>(general.Id) is not { } row || general.StarRow(world) is not { } star
            || world.Tables.Find<ResCardModel>(general.Level) is not { } level)
        {
            return;
        }
        var awakened = GeneralGrowth.ShareOfAwakenings(grade => general.WakeRow(world, grade), general.Grade, general.WakeInfusions);
        GeneralGrowth growth = new(star, general.Infusions, level, GeneralGrowth.FactorOf(world.Tables, row), awakened);
        _own.AddBasics([.. growth.Basics().Select(part => part.Star + part.Infused + part.Awakened + part.Level)]);
        _power = growth.Power;
        _share = star.attributeAddition;
        AddGear(world, [.. gear.Select(world.Tables.Find<ResItem>).OfType<ResItem>()]);
        AddRunes(world, general);
        _gifts.AddRange(SkillsOf(world, general).SelectMany(id => world.Tables.Find<CardSkill>(id)?.buff ?? []).Select(world.Tables.Find<ResBuff>)
            .OfType<ResBuff>());
    }

    /// <summary>Adds thousandths of his attributes to the hero's, and tells as much of his power.</summary>
    public float Lend(Attributes hero, int share)
    {
        foreach (var stat in Enum.GetValues<Stat>())
        {
            hero.Add(stat, (long)GeneralGrowth.WithSuit((int)_own[stat], _suits.GetValueOrDefault(stat)) * share / Attributes.Whole);
        }
        return _power * (share * Thousandth);
    }

    public void AddTo(Attributes hero)
    {
        Lend(hero, _share);
        hero.AddFight(Lineups.FightBlock, _power);

        // All other buffs are the client's to run.
        foreach (var gift in _gifts.Where(buff => buff is { effecttype: AttributeBuff, duration: -1, effectid: <= LastBasic }))
        {
            Action<Stat, long> add = gift.effectvalueType == FixedValue ? hero.Add : hero.Raise;
            add(Stat.max_hp + gift.effectid, gift.effectmiscValue[1]);
        }
    }

    /// <summary>The skills of a general's stars, unless an awakening has put others in their place.</summary>
    private static IEnumerable<int> SkillsOf(World world, General general)
    {
        var awakenings = Enumerable.Range(1, general.Grade).Select(grade => general.WakeRow(world, grade)).OfType<ResCardWakeUp>().ToList();
        return Enumerable.Range(0, general.Star).SelectMany(back => general.StarRow(world, -back)?.skill ?? [])
            .Concat(awakenings.Select(row => row.skill)).Except(awakenings.Select(row => row.replaceSkill));
    }

    private void AddGear(World world, List<ResItem> gear)
    {
        foreach (var piece in gear)
        {
            _own.AddBasics(piece.Basics());
            _own.Add(Stat.mysteryhurt, piece.mysteryhurt);
            _own.Add(Stat.mysterydefense, piece.mysterydefense);
            _power += piece.score;
        }
        foreach (var (suit, worn) in gear.CountBy(piece => piece.SuitID))
        {
            foreach (var step in world.Tables.Find<ResCardEquipSuit>(suit)?.suitpro.Where(step => step.activation <= worn) ?? [])
            {
                _suits[(Stat)step.type] = _suits.GetValueOrDefault((Stat)step.type) + step.num;
                _power += step.scroe;
            }
        }
    }

    private void AddRunes(World world, General general)
    {
        foreach (var rune in general.RuneRows(world))
        {
            _own.Add(rune.Attributes);
            _power += rune.score;
        }
        if (general.Resonance(world) is { } resonance)
        {
            _own.Add(resonance.Attributes);
            _power += resonance.score;
        }
        if (general.Leaps > 0 && general.LeapRow(world, general.Leaps) is { } leap)
        {
            leap.Attributes.ForEach(each => _own.Add((Stat)each.type, each.value));
            _power += leap.score;
        }
    }
}
