/*
 * Answers two requests of one hero about another: the full picture with a comparison of fight, or
 * the comparison alone. View builds the picture with Of, which tells Viewed so that listeners,
 * ShowEquipment here among them, add their details to the same answer, and then appends the lines
 * of Compare. Contrast leaves out the picture and thus the Viewed deed. In both, the asker is the
 * own side, and the hero that Wanted finds is the opponent.
 */
namespace Server;

/// <summary>What one hero may know of another, and how the two compare.</summary>
internal sealed class Portraits(World world) : Feature
{
    /// <summary>The line on a hero that lists show.</summary>
    public static Opponent BriefOn(Role role, viewModelInfo? model = null)
    {
        // A caller that has already shown the hero passes the model, as Of does, and saves a
        // second Show.
        model ??= role.Show().model;
        var brief = new Opponent { rid = role.Id, name = role.Name, level = model.level, fight = model.fight, avtar = model.avatar, vip = model.vip };
        brief.guildID = model.gid;
        brief.guildName = model.guildName;
        brief.break_state_level = model.break_state_level;
        brief.wing_id = model.ware_wing_id;
        (brief.main_weapon, brief.assist_weapon, brief.main_weapon_star) = (model.weapon, model.assis_weapon, model.mainweapon_star);
        brief.avatar_weapons.AddRange(model.avatar_weapons);
        return brief;
    }

    /// <summary>All about a hero but the comparison.</summary>
    public SCArenaOpponetModelInfoRsp Of(Role role)
    {
        var unit = role.Show();
        var answer = new SCArenaOpponetModelInfoRsp
        {
            rid = role.Id,
            basicInfo = BriefOn(role, unit.model),
            detailInfo = new() { online = role.IsOnline },
            model = unit.model,
            property = unit.areaInfo.m_property,
            is_online = role.IsOnline,
        };
        answer.detailInfo.mainweaponSkills.AddRange(unit.model.mainweaponSkills);
        answer.detailInfo.secondaryweaponSkills.AddRange(unit.model.secondaryweaponSkills);
        // The answer must have its detailInfo by now, since Viewed.Detail only points to it.
        // Listeners write into this very object before it is returned.
        world.Tell(new Viewed(role, answer));
        return answer;
    }

    /// <summary>Every block and part that either of them has.</summary>
    private static IEnumerable<ConstrastInfo> Compare(Attributes own, Attributes other)
    {
        Attributes[] both = [own, other];
        // Part 0 stands for a block's total. Sorting the pairs puts it before the block's parts:
        // blocks 5 and 7 with a part (5, 2) give (5, 0), (5, 2), (7, 0). Distinct leaves one line
        // for a pair that both heroes have.
        foreach (var (block, part) in both.SelectMany(sum => sum.FightByBlock.Keys.Select(block => (block, 0)).Concat(sum.FightByPart.Keys)).Distinct().Order())
        {
            // A hero without this block or part counts 0. The value is capped before the cast, as
            // a larger one would not fit the int.
            int ShareOf(Attributes sum) =>
                (int)Math.Min(part == 0 ? sum.FightByBlock.GetValueOrDefault(block) : sum.FightByPart.GetValueOrDefault((block, part)), int.MaxValue);
            var line = new ConstrastInfo { rankviewID = block, subID = part, fight = ShareOf(own), opponentfight = ShareOf(other) };
            line.my_params.AddRange(own.RemarkOn(block, part));
            line.opponent_params.AddRange(other.RemarkOn(block, part));
            yield return line;
        }
    }

    private Role Wanted(CSArenaOpponentModelInfoReq wish) => world.Find(wish.rid).OrRefuse(CS_ERRNO.ERRNO_ROLE_NOT_EXIST);

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_MODEL_INFO)]
    private SCPackageBody View(Role role, CSArenaOpponentModelInfoReq wish)
    {
        var other = Wanted(wish);
        var answer = Of(other);
        answer.constrastinfo.AddRange(Compare(role.Attributes, other.Attributes));
        return new() { arenaOpponentModelInfoRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ARENA_OPPONENT_FIGHT_CONTRAST)]
    private SCPackageBody Contrast(Role role, CSArenaOpponentModelInfoReq wish)
    {
        var other = Wanted(wish).Attributes;
        var answer = new SCArenaFightInfo { rid = (int)wish.rid, fight = other.Fight };
        answer.constrastinfo.AddRange(Compare(role.Attributes, other));
        return new() { ArenaFightInfoRsp = answer };
    }

    [Hears]
    private static void ShowEquipment(Viewed deed)
    {
        foreach (var (slot, piece) in deed.Role.Get<Outfit>().Worn)
        {
            var worn = new Equip { id = piece.id, pos = slot, strength_level = piece.strength_level, star = piece.star, soul_eater = piece.soul_eater };
            worn.extraAttr.AddRange(piece.extraAttr);
            deed.Detail.new_equips.Add(worn);
        }
    }
}
