using static tarvo.RankEnum;

namespace Server;

/// <summary>The lists of the best, made of the stored roles whenever somebody asks. Five of them are paid each week.</summary>
internal sealed class Ranks(World world) : Feature
{
    private const int Longest = 50, Function = (int)EnumFunctionID.Rank, PieceBlock = 102, SuitBlock = 103, GemBlock = 109, WingBlock = 110;

    /// <summary>The lists that are paid, with their types in the table of prizes.</summary>
    private static readonly (RankEnum Kind, int Prizes)[] s_paid = [(TYPE_GUOGUANZHANJIANG, 1), (TYPE_CLIMBTOWER, 8), (TYPE_MYSTERY, 15), (TYPE_LEVEL, 16),
        (TYPE_FIGHT, 17)];

    public override void NewWeek(Zone zone)
    {
        foreach (var (kind, type) in s_paid)
        {
            foreach (var (role, line) in Of(zone, kind).Where(entry => !entry.Role.IsUnowned && world.Get<Functions>().IsOpen(entry.Role, Function)))
            {
                if (world.Tables.All<ResBattlePrize>().Where(row => row.ID.type == type && row.ID.rank >= line.rank).MinBy(row => row.ID.rank) is { } prizes)
                {
                    world.Get<Mail>().Send(role, prizes.mailID, [line.rank],
                        prizes.prizeitem.Select(prize => new Lot(prize.id, prize.num + (prize.efficient * line.level))));
                }
            }
        }
    }

    /// <summary>What a line is ordered by, the greatest first.</summary>
    private static (long First, long Then) ScoreOf(Role role, RankEnum kind, RankInfo line) => kind switch
    {
        TYPE_LEVEL => (line.level, role.Get<Hero>().Experience),
        TYPE_FIGHT => (line.fight, 0),
        TYPE_ACROSS_PVP_3V3 or TYPE_ACROSS_PVP_1V1 => (line.point, 0),
        TYPE_CLIMBTOWER => (line.layer, -line.used_times),
        TYPE_MYSTERY => (line.mystery_layer, -line.mystery_time),
        TYPE_GUOGUANZHANJIANG => (Math.Sign(line.guoguanzhanjiang), -line.guoguanzhanjiang),
        TYPE_QIANRENZHAN => (line.qianrenzhan, 0),
        TYPE_TOTAL_PAY => (role.Count(role.PatronPoints), 0),
        TYPE_EQUIPMENT_FIGHT => (line.equipment_fight, 0),
        TYPE_CARD_FIGHT => (line.card_fight, 0),
        TYPE_PET_FIGHT or TYPE_FIGHT_PER_PET => (line.pet_fight, 0),
        TYPE_FUWEN_FIGHT => (line.fuwen_fight, 0),
        TYPE_ANCHOR_GIFT => (line.anchor_reward, 0),
        TYPE_WING_FIGHT => (line.wing_fight, 0),
        TYPE_TRIAL => (line.trial, 0),
        _ => default,
    };

    /// <summary>The whole list, with places. Of two equals the older leads.</summary>
    private List<(Role Role, RankInfo Line)> Of(Zone zone, RankEnum kind)
    {
        var ordered = kind switch { TYPE_ARENA => world.Get<Ladder>().Of(zone), TYPE_CHARM => Flowers.Ranking(zone), _ => null };
        List<(Role Role, RankInfo Line)> list = [.. (ordered ?? zone.Roles).Select(role => (role, LineOf(role, kind)))];
        if (ordered == null)
        {
            list = [.. from entry in list let score = ScoreOf(entry.Role, kind, entry.Line) where score.First > 0 orderby score descending, entry.Role.Id
                select entry];
        }
        for (var index = 0; index < list.Count; index++)
        {
            list[index].Line.rank = index + 1;
        }
        return list;
    }

    private RankInfo LineOf(Role role, RankEnum kind)
    {
        var sum = role.Attributes;
        int Power(params int[] blocks) => (int)Math.Min(blocks.Sum(sum.FightByBlock.GetValueOrDefault), int.MaxValue);
        RankInfo line = new()
        {
            rid = role.Id,
            name = role.Name,
            level = role.Level,
            fight = sum.Fight,
            zid = role.Zone.Id,
            zname = "",
            is_online = role.IsOnline
        };
        line.equipment_fight = Power(PieceBlock, SuitBlock);
        line.card_fight = Power(Lineups.FightBlock);
        line.fuwen_fight = Power(GemBlock);
        line.wing_fight = Power(WingBlock);
        line.charm = kind == TYPE_CHARM ? Flowers.CharmOf(role) : 0;
        world.Tell(new Ranked(role, kind, line));
        return line;
    }

    /// <summary>The head of a list as clients show it, and the hero's own place.</summary>
    private SCRankShowInfoRsp Show(Role role, RankEnum kind)
    {
        var list = Of(role.Zone, kind);
        SCRankShowInfoRsp answer = new() { rank_type = (int)kind, rank_page = 1, my_rank = list.FindIndex(entry => entry.Role == role) + 1 };
        foreach (var (hero, line) in list.Take(Longest))
        {
            var model = hero.Show().model;
            line.avatar = model.avatar;
            line.vip = model.vip;
            line.gid = model.gid;
            line.touxian_id = hero.Get<Honours>().Rank;
            answer.infos.Add(line);
        }
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_RANK_SHOWINFO)]
    private Answer List(Role role, CSRankShowInfoReq wish)
    {
        Refuse.Unless(Enum.IsDefined((RankEnum)wish.rank_type));
        return new SCPackageBody { RankShowInfoRsp = Show(role, (RankEnum)wish.rank_type) };
    }

    /// <summary>The hosts of all zones; here there are only those of the own.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_LIMIT_RANK_SHOWINFO)]
    private Answer ListHosts(Role role)
    {
        var hosts = Show(role, TYPE_ANCHOR_GIFT);
        SCLimitRankShowInfoRsp answer = new() { rank_type = 1, rank_page = 1, my_rank = hosts.my_rank };
        answer.infos.AddRange(hosts.infos.Select(host => new LimitRankInfo
        {
            rank = host.rank,
            value = host.anchor_reward,
            rid = (int)host.rid,
            zid = host.zid,
            name = host.name,
            level = host.level,
            avatar = host.avatar,
            zname = $"S{host.zid}",
            vip = host.vip,
            is_online = host.is_online,
        }));
        return new SCPackageBody { limitRankShowInfoRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_RANK_ROLEINFO)]
    private Answer Confirm(Role role, CSRankRoleInfoReq wish) =>
        new SCPackageBody { RankRoleInfoRsp = new() { rid = world.Find(wish.rid).OrRefuse(CS_ERRNO.ERRNO_ROLE_NOT_EXIST).Id } };

    /// <summary>Shows somebody of a list, and of his generals those with whom he fights.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_INFO)]
    private Answer Look(Role role, CSArenaOpponentInfoReq wish)
    {
        var hero = world.Get<Portraits>().Of(world.Find(wish.rid).OrRefuse(CS_ERRNO.ERRNO_ROLE_NOT_EXIST));
        hero.detailInfo.cards.RemoveAll(card => !hero.detailInfo.team.Contains(card.id));
        return new SCPackageBody { arenaOpponentInfoRsp = new() { rid = hero.rid, basicInfo = hero.basicInfo, detailInfo = hero.detailInfo } };
    }
}
