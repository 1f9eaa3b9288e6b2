namespace Server;

/// <summary>Turns experience into levels, and levels into attributes.</summary>
internal sealed class Levels(World world) : Feature, IGoods
{
    /// <summary>The line of the comparison of powers.</summary>
    private const int FightBlock = 101;

    public override int Order => -90;

    /// <summary>The last level of the table.</summary>
    public int Top => world.Tables.All<tarvo_resource.Role>() is [.., var last] ? last.ID : 1;

    public override void Sum(Role role, Attributes sum)
    {
        sum.Add(Stat.move_speed_mul, Attributes.Whole);
        sum.Add(Stat.attack_speed_mul, Attributes.Whole);
        if (world.Tables.Find<tarvo_resource.Role>(role.Level) is not { } growth)
        {
            return;
        }
        sum.Add(Stat.max_hp, growth.maxHP);
        sum.Add(Stat.atk, growth.attack);
        sum.Add(Stat.def, growth.defense);
        sum.Add(Stat.magic_def, growth.magicDefense);
        sum.Add(Stat.hit, growth.hit);
        sum.Add(Stat.dodge, growth.dodge);
        sum.Add(Stat.crit, growth.crit);
        sum.Add(Stat.move_speed, growth.moveSpeed);
        sum.AddFight(FightBlock, growth.score);
    }

    public bool Keeps(int id) => id == Items.Experience;

    /// <summary>Nobody can pay with it.</summary>
    public long Count(Role role, int id) => 0;

    void IGoods.Add(Role role, IReadOnlyList<Lot> lots, int source)
    {
        var coming = Expect(role, lots[0].Count, source);
        var amount = coming.Amount;
        Bag.Announce(role, [new() { id = Items.Experience, source = source }], [(Items.Experience, amount)], source);
        var (level, experience) = (role.Level, role.Get<Hero>().Experience + amount);
        while (level < coming.HighestLevel && experience >= Needed(level))
        {
            experience -= Needed(level++);
        }
        Set(role, level, (int)Math.Min(experience, level < Top ? int.MaxValue : Needed(level)));
    }

    /// <summary>Rewards with the experience that they come to for this hero, as a window should tell them. Asked before they are given.</summary>
    public IEnumerable<CSItem> Told(Role role, IEnumerable<CSItem> rewards) =>
        rewards.Select(reward => reward.id == Items.Experience ? new CSItem(reward.id, (int)Expect(role, reward.num, Role.ShownByWindow).Amount) : reward);

    private ExperienceComing Expect(Role role, long amount, int source)
    {
        var coming = new ExperienceComing(role, source) { Amount = amount, HighestLevel = Top };
        world.Tell(coming);
        coming.Amount = Math.Clamp(coming.Amount, 0, int.MaxValue);
        return coming;
    }

    /// <summary>Puts a hero on a level, by way of all those between.</summary>
    public void Set(Role role, int level, int experience = 0)
    {
        var hero = role.Get<Hero>();
        var before = hero.Level;
        (hero.Level, hero.Experience) = (level, experience);
        var hasGift = false;
        for (var passed = before + 1; passed <= level; passed++)
        {
            var deed = new LevelReached(role, passed) { Before = before };
            world.Tell(deed);
            hasGift |= deed.HasGift;
        }
        Push(role, hasGift);
        world.Get<Places>().ShowAnew(role);
    }

    [Hears]
    private static void TellAgain(Reconnected deed) => Push(deed.Role, hasGift: false);

    private static void Push(Role role, bool hasGift) => role.Push(
        CS_CMD.CS_LOGIC_CMD_ROLE_LEVEL_CHANGE, new() { roleLevelChange = new() { level = role.Level, exp = role.Get<Hero>().Experience, reward = hasGift } });

    private int Needed(int level) => world.Tables.Find<tarvo_resource.Role>(level)?.exp ?? int.MaxValue;

    [Gm("level", "puts the hero on a level")]
    private void SetByCommand(Role role, int level) => Set(role, Math.Clamp(level, 1, Top));
}
