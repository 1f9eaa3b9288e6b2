namespace Server;

/// <summary>Turns experience into levels, and levels into attributes.</summary>
internal sealed class Levels(World world) : Feature, IGoods
{
    /// <summary>The line of the comparison of powers.</summary>
    private const int FightBlock = 101;

    private const int GoldForExperience = 800765;

    /// <summary>Experience adds nothing beyond it: who can hold no more gold is refused every reward with some in it.</summary>
    private const int MostGold = 1_000_000_000;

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
        if (role.Level < Top)
        {
            Bag.Announce(role, [new() { id = Items.Experience, source = source }], [(Items.Experience, coming.Amount)], source);
        }
        Grow(role, coming);
    }

    /// <summary>Lets a hero go on with what he has saved up, if he can rise higher by now.</summary>
    public void GoOn(Role role)
    {
        if (role.Get<Hero>().Experience >= Needed(role.Level) && Expect(role, 0, 0) is var coming && role.Level < coming.HighestLevel)
        {
            Grow(role, coming);
        }
    }

    private void Grow(Role role, ExperienceComing coming)
    {
        var (level, experience) = (role.Level, coming.Amount + (role.Level < Top ? role.Get<Hero>().Experience : 0));
        while (level < coming.HighestLevel && experience >= Needed(level))
        {
            experience -= Needed(level++);
        }
        Set(role, level, (int)Math.Min(experience, int.MaxValue));
        if (level == Top)
        {
            // Some windows tell of the experience all the same, so the chat tells of the gold.
            role.Give(Items.Gold, Math.Clamp(MostGold - role.Count(Items.Gold), 0, InGold(experience)),
                coming.Source == Role.ShownByWindow ? Role.ShownLater : coming.Source);
        }
    }

    private long InGold(long experience) => experience * (int)world.Constant(GoldForExperience);

    /// <summary>Rewards with the experience that they come to for this hero, or its gold, as a window should tell them. Asked before they are given.</summary>
    public IEnumerable<CSItem> Told(Role role, IEnumerable<CSItem> rewards) =>
        rewards.Select(reward => reward.id != Items.Experience ? reward
            : Expect(role, reward.num, Role.ShownByWindow).Amount is var amount && role.Level < Top ? new CSItem(reward.id, (int)amount)
            : new CSItem(Items.Gold, (int)Math.Min(InGold(amount), int.MaxValue)));

    private ExperienceComing Expect(Role role, long amount, int source)
    {
        var coming = new ExperienceComing(role, source) { Amount = amount, HighestLevel = Top };
        world.Tell(coming);
        coming.Amount = Math.Clamp(coming.Amount, 0, int.MaxValue);
        return coming;
    }

    /// <summary>Puts a hero on a level, by way of all those between. On the last one his bar stays full.</summary>
    public void Set(Role role, int level, int experience = 0)
    {
        var hero = role.Get<Hero>();
        var before = hero.Level;
        (hero.Level, hero.Experience) = (level, level < Top ? experience : Needed(level));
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
