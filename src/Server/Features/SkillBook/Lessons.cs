namespace Server;

/// <summary>Sells levels, advances and the skills of patrons, and keeps the plans of the keys.</summary>
internal sealed class Lessons(World world) : Feature
{
    /// <summary>The line of the comparison of powers.</summary>
    private const int FightBlock = 104;

    private const int Plans = 3, Keys = 4, LastOnKeys = 8, ManualPage = 420001, SkillPoint = 110000, PagesAPoint = 10;
    private const int MostPatronSkills = 5;

    private int PatronPoints => Constant((int)EnumConstants.EC_VIPPointsID);

    public override void Stage(Role role, StagedHero hero)
    {
        if (hero.Level >= StagedHero.Adept.Level)
        {
            role.Give(ManualPage, hero.Level);
        }
    }

    /// <summary>Drill manuals once gave skill points, which nothing takes: whoever still has some gets the pages that their price would buy.</summary>
    public override void Enter(Role role)
    {
        var points = role.Count(SkillPoint);
        role.Take(SkillPoint, points);
        role.Give(ManualPage, PagesAPoint * points);
    }

    public override void Sum(Role role, Attributes sum)
    {
        var learnt = role.Get<Skills>().Learnt.Where(skill => world.Tables.Find<SkillDetail>(skill.id) != null);
        foreach (var series in learnt.GroupBy(skill => Row(skill.id).NeedWeapon))
        {
            var points = series.Sum(skill => Enumerable.Range(1, skill.lev).Sum(level => PlayerSkillLevelUp.StepOf(world.Tables, skill, level)?.costPoint ?? 0));
            var awards = world.Tables.All<SkillPointAward>().Where(row => row.ID.id == series.Key).OrderBy(row => row.ID.level).ToList();
            if ((awards.Find(row => row.needpoints >= points) ?? awards.LastOrDefault()) is { } award)
            {
                sum.Add(Stat.atk, world.Tables.Find<ResBuff>(award.rewardbuff)?.effectmiscValue.FirstOrDefault() ?? 0);
                sum.AddFight(FightBlock, award.score + series.Sum(skill => (5L * (skill.lev - 1)) + (SkillDetail.PowerOfStage * skill.adv)));
            }
        }
    }

    private static SkillInfo Learnt(Role role, int id) => role.Get<Skills>().Learnt.Find(skill => skill.id == id).OrRefuse(CS_ERRNO.ERRNO_SKILL_TYPE_NOT_OWN);

    private static SCSkillUpdataUIRsp Points(Role role) => new() { skillpoint = (int)role.Count(SkillPoint) };

    private int Constant(int id) => (int)(world.Tables.Find<Constant>(id)?.value ?? 0);

    private SkillDetail Row(int id) => world.Tables.Find<SkillDetail>(id).OrRefuse();

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private void TellPoints(Role role, SCPackageBody answer) => answer.SkillUpdataUIRsp = Points(role);

    [Answers(CS_CMD.CS_LOGIC_CMD_SKILL_UPDATAUI)]
    private Answer AnswerPoints(Role role) => new SCPackageBody { SkillUpdataUIRsp = Points(role) };

    /// <summary>
    /// One level of each, and more of who is named again; or with level 0 the cheapest again and again while level and gold last.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SKILL_LEVUP)]
    private Answer Raise(Role role, CSLevupSkillReq request)
    {
        var skills = request.ids.Distinct().Select(id => Learnt(role, id)).ToList();
        Refuse.If(skills.Count == 0 || request.lev is not (0 or 1), CS_ERRNO.ERRNO_SKILL_ACROSS_LEVEL);
        if (request.lev == 1)
        {
            role.Take(Items.Gold, request.ids.Sum(RaiseOnce));
        }
        else
        {
            Refuse.Unless(skills.Exists(MayRise), CS_ERRNO.ERRNO_LEVEL_LESS);
            role.Take(Items.Gold, PlayerSkillLevelUp.RaiseAll(world.Tables, skills, role.Level, role.Count(Items.Gold)));
        }
        SCLevupSkillRsp answer = new();
        answer.info.AddRange(skills.Select(skill => new LevupSkillinfo { id = skill.id, lev = skill.lev }));
        return new SCPackageBody { SkillLevUpRsp = answer };

        bool MayRise(SkillInfo skill) => role.Level >= PlayerSkillLevelUp.StepOf(world.Tables, skill, skill.lev + 1)?.level;

        long RaiseOnce(int id)
        {
            var skill = Learnt(role, id);
            Refuse.Unless(MayRise(skill), CS_ERRNO.ERRNO_LEVEL_LESS);
            return PlayerSkillLevelUp.StepOf(world.Tables, skill, skill.lev++)?.costMoney ?? 0;
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SKILL_ADV)]
    private Answer Advance(Role role, CSAdvSkillReq request)
    {
        var skill = Learnt(role, request.id);
        var (now, next) = (Row(skill.id + skill.adv), world.Tables.Find<SkillDetail>(skill.id + skill.adv + 1).OrRefuse(CS_ERRNO.ERRNO_SKILL_LEVEL_MAX));
        Refuse.If(skill.lev < next.Levellocked, CS_ERRNO.ERRNO_LEVEL_LESS);
        role.Take(now.Money_id, now.Money);
        now.Item.ForEach(cost => role.Take(cost.id, cost.num));
        return new SCPackageBody { SkillAdvRsp = new() { id = skill.id, lev = ++skill.adv } };
    }

    /// <summary>Picks the plan in use, and unless change_way is 0 saves that plan.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_SKILL_KEY_CHANGE)]
    private Answer ChangeKeys(Role role, CSSkillKeyChange request)
    {
        var plans = role.Get<Skills>().Keys.ElementAtOrDefault(request.type - 1).OrRefuse(CS_ERRNO.ERRNO_SKILL_TYPE_NOT_OWN);
        Refuse.If(request.way is < 1 or > Plans || request.change_way is < 0 or > Plans, CS_ERRNO.COMMON_UNDEFINED);
        plans.skill_way = request.way;
        if (request.change_way != 0)
        {
            var named = request.skillId.FindAll(id => id != 0).ConvertAll(id => Row(Learnt(role, id).id));
            Refuse.If(request.skillId.Count != Keys || named.Distinct().Count() != named.Count, CS_ERRNO.COMMON_UNDEFINED);
            Refuse.If(named.Exists(row => row.NeedWeapon != request.type || row.order is < 1 or > LastOnKeys), CS_ERRNO.ERRNO_SKILL_TYPE_NOT_OWN);
            var kept = request.change_way switch { 1 => plans.skillId, 2 => plans.skillId2, _ => plans.skillId3 };
            kept.Clear();
            kept.AddRange(request.skillId);
        }
        return new SCPackageBody();
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_SKILL_ACTIVE_VIP)]
    private Answer TeachPatron(Role role, CSSkillActiveVip request)
    {
        var (row, learnt) = (Row(request.skill_id), role.Get<Skills>().Learnt);
        Refuse.If(row is not { stage: 0, ifVIPskill: 1 } || row.NeedWeapon != request.type, CS_ERRNO.ERRNO_SKILL_TYPE_NOT_OWN);
        Refuse.If(learnt.Exists(skill => skill.id == row.ID), CS_ERRNO.ERRNO_SKILL_IS_ACTIVED);
        Refuse.If(role.Level < row.Levellocked, CS_ERRNO.ERRNO_LEVEL_LESS);
        var owned = learnt.Count(skill => world.Tables.Find<SkillDetail>(skill.id)?.ifVIPskill == 1);
        var byRank = Constant((int)EnumConstants.EC_PatronSkillsByRank);
        Refuse.If(owned >= MostPatronSkills, CS_ERRNO.ERRNO_SKILL_VIP_SKILL_MAX);
        if (owned < byRank)
        {
            Refuse.If(!world.Tables.All<VIP>().Any(rank => rank.pointneed <= role.Count(PatronPoints) && rank.VIPskill > owned), CS_ERRNO.ERRNO_VIP_LEVEL_LESS);
        }
        else
        {
            role.Take(Constant((int)EnumConstants.EC_PatronSkillMoney), Constant((int)EnumConstants.EC_PatronSkillPrice3 + owned - byRank));
        }
        learnt.Add(new() { id = row.ID, lev = 1 });
        world.Get<SkillBook>().Announce(role);
        return new SCPackageBody();
    }

    [Gm("patron", "gives the points of a patron's rank")]
    private void MakePatron(Role role, int rank)
    {
        if (world.Tables.Find<VIP>(rank).OrRefuse().pointneed - role.Count(PatronPoints) is > 0 and var lacking)
        {
            role.Give(PatronPoints, lacking);
        }
    }
}
