namespace Server;

/// <summary>Teaches a hero the skills of all weapons as his level reaches them.</summary>
internal sealed class SkillBook(World world) : Feature
{
    /// <summary>Comes after the features that put the weapons into the hands.</summary>
    public override int Order => 10;

    public override void Create(Role role) => Learn(role);

    /// <summary>The tables may have got new skills since.</summary>
    public override void Enter(Role role) => Learn(role);

    public override void Stage(Role role, StagedHero hero)
    {
        Learn(role);
        role.Get<Skills>().Learnt.ForEach(skill => skill.lev = Math.Max(hero.Level * 3 / 4, 1));
    }

    public override void Show(Role role, UnitDetailInfo unit)
    {
        unit.model.mainweaponSkills.AddRange(For(role, unit.model.weapon));
        unit.model.secondaryweaponSkills.AddRange(For(role, unit.model.assis_weapon));
    }

    /// <summary>What the hero has learnt for a weapon, by its item.</summary>
    public List<SkillInfo> For(Role role, int weapon) => world.Tables.Find<ResItem>(weapon) is { } item
        ? role.Get<Skills>().Learnt.FindAll(skill => world.Tables.Find<SkillDetail>(skill.id)?.NeedWeapon == item.set)
        : [];

    /// <summary>Tells the client all that the hero has learnt.</summary>
    public void Announce(Role role)
    {
        SCSkillNewRsp news = new();
        news.new_skill_Rsp.AddRange(role.Get<Skills>().Learnt);
        role.Push(CS_CMD.SC_LOGIC_CMD_SKILL_NEWSKILL, new() { skillnewRsp = news });
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_CWS_INFO)]
    private void Describe(Role role, SCPackageBody answer)
    {
        var skills = role.Get<Skills>();
        answer.SkillDataRsp = new() { point_buycount = skills.PointsBought, key_info = new() };
        answer.SkillDataRsp.skill_data_Rsp.AddRange(skills.Learnt);
        answer.SkillDataRsp.key_info.type.AddRange(skills.Keys);
    }

    [Hears]
    private void OnLevel(LevelReached deed)
    {
        if (Learn(deed.Role))
        {
            Announce(deed.Role);
        }
    }

    /// <summary>True when there was something new.</summary>
    private bool Learn(Role role)
    {
        var skills = role.Get<Skills>();
        var (known, first) = (skills.Learnt.Count, world.Tables.Find<PlayerSkillLevelUp>(1)?.skill ?? []);
        foreach (var row in world.Tables.All<SkillDetail>().Where(row => row is { stage: 0, ifVIPskill: 0 }))
        {
            if (role.Level >= first.ElementAtOrDefault(row.order)?.level && !skills.Learnt.Exists(skill => skill.id == row.ID))
            {
                skills.Learnt.Add(new() { id = row.ID, lev = 1 });
            }
        }
        while (skills.Keys.Count < world.Tables.All<ResWeaponSeries>().Count())
        {
            skills.Keys.Add(new() { skillId = { 0, 0, 0, 0 }, skillId2 = { 0, 0, 0, 0 }, skillId3 = { 0, 0, 0, 0 }, skill_way = 1 });
        }
        return skills.Learnt.Count > known;
    }
}
