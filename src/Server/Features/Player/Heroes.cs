namespace Server;

/// <summary>Lets accounts in, makes their heroes, and tells the time.</summary>
internal sealed class Heroes(World world) : Feature
{
    private const int LongestName = 12;

    public override int Order => -100;

    public override void Enter(Role role) => role.Get<Hero>().LastSeen = world.Now;

    public override void Leave(Role role) => role.Get<Hero>().LastSeen = world.Now;

    public override void Show(Role role, UnitDetailInfo unit)
    {
        var hero = role.Get<Hero>();
        (unit.model.avatar, unit.model.level, unit.model.zone_name) = (hero.Model, hero.Level, role.Zone.Name);
        unit.model.weapon = world.Tables.Find<tarvo_resource.ResCharacterCreate>(hero.Character)?.equipId ?? 0;
        var sum = role.Attributes;
        unit.model.fight = sum.Fight;
        unit.areaInfo = new() { m_currentHP = sum[Stat.max_hp], m_max_hp_coef = 1, m_atk_coef = 1, m_property = sum.ToProperty() };
    }

    /// <summary>Makes a role that the server plays; see <see cref="World.Play"/>. Nobody can sign in with it.</summary>
    /// <param name="character">The row of the way to fight.</param>
    /// <param name="model">The row of the looks.</param>
    /// <exception cref="Refusal">The name is in use.</exception>
    public Role MakeResident(Zone zone, string name, int character, int model, int level)
    {
        // Names that come from outside are trimmed.
        var role = Make(world.Store.AccountOf($" resident {zone.NextId("residents")}"), zone, name, character, model);
        world.Get<Levels>().Set(role, level);
        return role;
    }

    /// <summary>Makes a staged hero for an account, named like it if that can be.</summary>
    public Role Stage(StagedHero hero, string account, Zone zone)
    {
        var wish = (StagedHero.Find(account) == null ? account : char.ToUpperInvariant(account[0]) + account[1..]).Replace(" ", "").Replace("-", "");
        var name = Enumerable.Range(1, int.MaxValue - 1).Select(number => $"Hero{number}").Prepend(wish)
            .First(name => (name != wish || IsAllowed(name)) && zone.FindRole(name) == null);
        var way = world.Tables.All<tarvo_resource.ResCharacterCreate>().FirstOrDefault();
        var role = Make(world.Store.AccountOf(account), zone, name, way?.ID ?? 0, way?.maleAvatarId[0] ?? 0);
        world.Get<Levels>().Set(role, hero.Level);
        Array.ForEach(world.Features.All, feature => feature.Stage(role, hero));
        return role;
    }

    /// <summary>Whether a hero may bear this name, if nobody else does.</summary>
    public bool IsAllowed(string? name, int longest = LongestName) =>
        name is { Length: > 0 } && name.Length <= longest
        && !name.Any(letter => char.IsControl(letter) || char.IsSurrogate(letter) || char.IsWhiteSpace(letter) || letter is '[' or ']' or '<' or '>')
        && !world.Tables.All<tarvo_resource.ResBannedNamedWordsItem>().Any(row =>
            row.content.Trim() is { Length: > 0 } word && name.Contains(word, StringComparison.OrdinalIgnoreCase));

    [Answers(CS_CMD.CS_LOGIC_CMD_GET_ACC)]
    private Answer GetAccount(Session session, CSPackageBody request)
    {
        var body = new SCPackageBody { clientSwitch = new() { hasPay = true }, accInfoRsp = Describe(session) };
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
        var name = wish?.nickName?.Trim() ?? "";
        if (!IsAllowed(name))
        {
            return CS_ERRNO.ERRNO_NAME_INVALID;
        }
        if (!IsOffered(wish!.character, wish.model))
        {
            world.Log($"account {session.Account} asks for a hero that nobody can choose");
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        session.Role = Make(session.Account, world.ZoneOf(session.Zone), name, wish.character, wish.model);
        world.OnUndo(() => session.Role = null);
        return new SCPackageBody { accInfoRsp = Describe(session) };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_HEARTBEAT)]
    private Answer Heartbeat(Session session, CSPackageBody request) =>
        new SCPackageBody { heartbeat = new() { smtime = world.Time.GetUtcNow().ToUnixTimeMilliseconds(), ratio = request.heartbeat?.ratio ?? 0 } };

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_LOG)]
    private Answer ClientLog(Session session, CSPackageBody request)
    {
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

    private Role Make(ulong account, Zone zone, string name, int character, int model)
    {
        var role = world.AddRole(account, zone, name);
        var hero = role.Get<Hero>();
        hero.Model = model;
        hero.Character = character;
        hero.Created = world.Now;
        hero.LastSeen = world.Now;
        StepAside(hero.Position, role.Id);
        Array.ForEach(world.Features.All, feature => feature.Create(role));
        world.Calendar.Begin(role);
        return role;
    }

    /// <summary>Newcomers stand in two files beside the basin, the next one far from the last.</summary>
    private static void StepAside(Possition place, long id)
    {
        const int Places = 5, Gap = 120;
        (place.x, place.z) = (place.x + (int)(id % 2) * Gap, place.z - (int)(id * 3 % Places) * Gap);
    }

    private SCLogicAccInfo Describe(Session session)
    {
        var now = world.Time.GetUtcNow();
        var info = new SCLogicAccInfo { uid = (int)session.Account, smtime = now.ToUnixTimeMilliseconds(), stime = world.Now, name = "" };
        (info.timezone, info.open_date) = (-Calendar.TimeZone, (uint)world.ZoneOf(session.Zone).Opened);
        if (session.Role is { } role)
        {
            var hero = role.Get<Hero>();
            info.rid = role.Id;
            info.name = role.Info.Name;
            info.level = hero.Level;
            info.exp = hero.Experience;
            (info.model, info.character, info.rtime) = (hero.Model, hero.Character, hero.Created);
            (info.area_id, info.position, info.day_login_times) = (hero.Map, hero.Position, 1);
            info.guild_cd_time = Guilds.FreeAt(role);
        }
        return info;
    }
}
