/*
 * Answers the first requests of a client: who the account is, the making of its hero, the
 * heartbeat and the client's log lines. GetAccount reports that there is no hero yet, NewHero then
 * checks the wish, creates the role and ties it to the session, and both reply with what Describe
 * reads from that session. Show fills in how a hero looks and fights for those who see him, from
 * the tables and his level.
 */
namespace Server;

/// <summary>Lets accounts in, makes their heroes, and tells the time.</summary>
internal sealed class Heroes(World world) : Feature
{
    private const int LongestName = 12;

    /// <summary>Factors count in thousandths.</summary>
    private const int Whole = 1000;

    /// <summary>
    /// Written on entering as well as on leaving, so that it holds the latest of the two.
    /// </summary>
    public override void Enter(Role role) => role.Get<Hero>().LastSeen = world.Now;

    public override void Leave(Role role) => role.Get<Hero>().LastSeen = world.Now;

    public override void Show(Role role, UnitDetailInfo unit)
    {
        var hero = role.Get<Hero>();
        (unit.model.avatar, unit.model.level) = (hero.Model, hero.Level);
        // The weapon is the one that goes with his way to fight, not one he has put on; 0 if the
        // tables lack the row.
        unit.model.weapon = world.Tables.Find<tarvo_resource.ResCharacterCreate>(hero.Character)?.equipId ?? 0;
        // The values come from the row of his level alone. Without such a row areaInfo is left as
        // it was.
        if (world.Tables.Find<tarvo_resource.Role>(hero.Level) is { } growth)
        {
            unit.areaInfo = new()
            {
                m_currentHP = growth.maxHP,
                m_max_hp_coef = 1,
                m_atk_coef = 1,
                m_property = new()
                {
                    max_hp = growth.maxHP,
                    atk = (uint)growth.attack,
                    def = (uint)growth.defense,
                    magic_def = (uint)growth.magicDefense,
                    hit = (uint)growth.hit,
                    dodge = (uint)growth.dodge,
                    crit = (uint)growth.crit,
                    move_speed = (uint)growth.moveSpeed,
                    move_speed_mul = Whole,
                    attack_speed_mul = Whole,
                },
            };
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACC)]
    private Answer GetAccount(Session session, CSPackageBody request)
    {
        var body = new SCPackageBody { clientSwitch = new(), accInfoRsp = Describe(session) };
        // The body goes along with the error too, so a client without a hero still gets its
        // account and the time.
        return session.Role == null ? new Answer(CS_ERRNO.ERRNO_NO_CREATE_USER, body) : body;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_NEW_USER)]
    private Answer NewHero(Session session, CSPackageBody request)
    {
        if (session.Role != null)
        {
            return CS_ERRNO.ERRNO_CMD_REPEATED;
        }
        var wish = request.newUserReq;
        // A request without a wish becomes an empty name, which IsAllowed turns down. That is why
        // wish can be used without a check further on.
        var name = wish?.nickName?.Trim() ?? "";
        if (!IsAllowed(name))
        {
            return CS_ERRNO.ERRNO_NAME_INVALID;
        }
        // Looks must belong to the chosen way to fight, and that way must be open for choice. With
        // an empty table any pair passes.
        if (!IsOffered(wish!.character, wish.model))
        {
            world.Log($"account {session.Account} asks for a hero that nobody can choose");
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        // Comes after the other checks, because it creates the role. No result is answered as a
        // name already in use.
        if (world.Store.CreateRole(session.Account, session.Zone, name) is not { } info)
        {
            return CS_ERRNO.ERRNO_NAME_ALREADY_USE;
        }
        session.Role = world.Find(info.Id)!;
        var hero = session.Role.Get<Hero>();
        (hero.Model, hero.Character, hero.Created) = (wish.model, wish.character, world.Now);
        // Changes the hero's own position, so it must run before Describe reports it.
        StepAside(hero.Position, info.Id);
        return new SCPackageBody { accInfoRsp = Describe(session) };
    }

    /// <summary>
    /// Sends the client's ratio back as it came, or 0 if there was none.
    /// </summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_HEARTBEAT)]
    private Answer Heartbeat(Session session, CSPackageBody request) =>
        new SCPackageBody { heartbeat = new() { smtime = world.Time.GetUtcNow().ToUnixTimeMilliseconds(), ratio = request.heartbeat?.ratio ?? 0 } };

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_LOG)]
    private Answer ClientLog(Session session, CSPackageBody request)
    {
        // A request without lines logs nothing and is still answered as done.
        foreach (var line in request.ClientLogReq?.context ?? [])
        {
            world.Log($"client of account {session.Account}: {line}");
        }
        return Answer.Done;
    }

    /// <summary>Each way to fight comes with looks of its own. A server without tables knows of no rule.</summary>
    private bool IsOffered(int character, int model) => world.Tables.All<tarvo_resource.ResCharacterCreate>() is [] ||
        (world.Tables.Find<tarvo_resource.ResCharacterCreate>(character) is { createable: not 0 } way
        && (way.maleAvatarId.Contains(model) || way.femaleAvatarId.Contains(model)));

    /// <summary>
    /// One to twelve characters, without blanks even in the middle. Banned words count anywhere in
    /// the name and in any case. Blank rows are skipped, since every name contains an empty word
    /// and all would be refused.
    /// </summary>
    private bool IsAllowed(string name) =>
        name.Length is > 0 and <= LongestName
        && !name.Any(letter => char.IsControl(letter) || char.IsSurrogate(letter) || char.IsWhiteSpace(letter))
        && !world.Tables.All<tarvo_resource.ResBannedNamedWordsItem>().Any(row =>
            row.content.Trim() is { Length: > 0 } word && name.Contains(word, StringComparison.OrdinalIgnoreCase));

    /// <summary>Newcomers stand in two files beside the basin, the next one far from the last.</summary>
    private static void StepAside(Possition place, long id)
    {
        // The ids fill ten places, two across and five deep, before one repeats. Id 7 moves 120 in
        // x and 1 * 120 back in z; id 8 stays in x and goes 4 * 120 back.
        const int Places = 5, Gap = 120;
        (place.x, place.z) = (place.x + (int)(id % 2) * Gap, place.z - (int)(id * 3 % Places) * Gap);
    }

    private SCLogicAccInfo Describe(Session session)
    {
        var now = world.Time.GetUtcNow();
        // Without a hero the answer ends here: account, time and an empty name.
        var info = new SCLogicAccInfo { uid = (int)session.Account, smtime = now.ToUnixTimeMilliseconds(), stime = world.Now, name = "" };
        if (session.Role is { } role)
        {
            var hero = role.Get<Hero>();
            (info.rid, info.name, info.level, info.exp) = (role.Id, role.Info.Name, hero.Level, hero.Experience);
            (info.model, info.character, info.rtime) = (hero.Model, hero.Character, hero.Created);
            (info.area_id, info.position, info.day_login_times) = (hero.Map, hero.Position, 1);
        }
        return info;
    }
}
