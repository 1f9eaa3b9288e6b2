using tools.MapData;

namespace Server;

/// <summary>Who may strike whom among heroes, and what a fall between them means.</summary>
internal sealed class Combat(World world) : Feature
{
    public const int SafeArea = 36, DuelArea = 34;

    private const int Peace = 0, Free = 1, LockedPeace = 1;

    /// <summary>In hundredths: how far an area of size 1 reaches from its middle.</summary>
    private const int HalfArea = 200;

    [Stored("stance")]
    private sealed class Stance
    {
        public bool IsFree;
    }

    /// <summary>Areas are squares along the axes.</summary>
    public static bool IsIn(Visitor visitor, int area) =>
        visitor.Room.File.m_mapItemList.Exists(item => item.m_pointType == area && Holds(item, visitor.Position));

    /// <summary>The hero with whom one fights a duel now; null for none. He alone can strike one, and nobody falls.</summary>
    public static ref Visitor? RivalOf(Visitor visitor) => ref visitor.Part<Feuds>().Rival;

    /// <summary>The second has lately struck the first, and has begun it.</summary>
    public static bool HasGrudge(Visitor visitor, Visitor against) => visitor.Room.Time < visitor.Part<Feuds>().Grudges.GetValueOrDefault(against.Role.Id);

    public static bool IsFree(Role role) => role.Get<Stance>().IsFree;

    public bool MayStrike(Visitor attacker, Visitor victim)
    {
        if (attacker == victim || attacker.Room != victim.Room || victim.IsCarried)
        {
            return false;
        }
        if (attacker.Room.Part<Contest>().AreEnemies is { } rule)
        {
            return rule(attacker, victim);
        }
        if ((RivalOf(attacker) ?? RivalOf(victim)) != null)
        {
            return RivalOf(attacker) == victim;
        }
        return attacker.Room.Map.type != (int)enPworldMapType.enPworldMapType_OnlienFuben && !IsYard(attacker.Room) && AreStrangers(attacker, victim)
            && ((IsFree(attacker.Role) && attacker.Room.Map.pvpMode != LockedPeace) || IsFairGame(attacker, victim));
    }

    /// <summary>Outside safe areas, both past the novices' level, and of neither one team nor one guild.</summary>
    public bool AreStrangers(Visitor one, Visitor other) => !IsIn(one, SafeArea) && !IsIn(other, SafeArea)
        && Math.Min(one.Role.Level, other.Role.Level) >= world.Constant(EnumConstants.PVP_NovicePlayerProtectLV)
        && (Teams.Of(one.Role) is not { } team || team != Teams.Of(other.Role))
        && (Guilds.IdOf(one.Role) == 0 || Guilds.IdOf(one.Role) != Guilds.IdOf(other.Role));

    public void SetFree(Role role, bool isFree)
    {
        role.Get<Stance>().IsFree = isFree;
        world.Get<Places>().ShowAnew(role);
    }

    public override void Show(Role role, UnitDetailInfo unit) => unit.model.wild_pvp_mode = IsFree(role) ? Free : Peace;

    private static bool Holds(ReqMapItem area, Possition place) =>
        Math.Abs(place.x - (area.m_position.x * 100)) <= area.m_scale.x * HalfArea
            && Math.Abs(place.z - (area.m_position.z * 100)) <= area.m_scale.z * HalfArea;

    /// <summary>Fighters only wait there. Who fell could not rise.</summary>
    public static bool IsYard(Room room) => (enPworldMapType)room.Map.type is enPworldMapType.enPworldMapType_WeaponKingWaiting
        or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_DongkuWaiting;

    /// <summary>Even a peaceful hero may strike him, and gets no bad name by it.</summary>
    private bool IsFairGame(Visitor attacker, Visitor victim) =>
        HasGrudge(attacker, victim) || world.Get<Evil>().IsOutlaw(victim.Role) || GuildWars.AreEnemies(attacker.Role, victim.Role);

    private static bool IsOnOpenLand(Visitor visitor) => visitor.Room.Part<Contest>().AreEnemies == null && RivalOf(visitor) == null;

    [AddsTo(CS_CMD.CS_LOGIC_CMD_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer) => answer.wildPvpInfoRsp = new() { mode = IsFree(role) ? Free : Peace, evil = Evil.Of(role) };

    [Answers(CS_CMD.CS_LOGIC_CMD_WILD_PVP_CHANGE_MODE)]
    private void ChangeMode(Role role, CSWildPvpChangeMode wish)
    {
        Refuse.Unless(wish.mode is Peace or Free);
        SetFree(role, wish.mode == Free);
    }

    /// <summary>Clients say when their fights begin and end, and go by the answer. Nothing here depends on it.</summary>
    [Answers(CS_CMD.CS_AREA_CMD_COMBAT_FLAG)]
    private static Answer Flag(Role role, CSPackageBody request) => new SCPackageBody();

    [Hears]
    private void OnWounded(Wounded deed)
    {
        var victim = deed.Visitor;
        if (IsOnOpenLand(victim) && victim.Seen.Find(other => other.Role.Id == deed.Attacker) is { } attacker)
        {
            // A quarrel lasts while either strikes, and stays his who began it.
            var (wronged, culprit) = HasGrudge(attacker, victim) ? (attacker, victim) : (victim, attacker);
            wronged.Part<Feuds>().Grudges[culprit.Role.Id] = victim.Room.Time + world.Constant(EnumConstants.PVP_Temp_Enemy_Time);
        }
    }

    [Hears]
    private void OnFell(Fell deed)
    {
        var victim = deed.Visitor;
        if (victim.Room.Present.Find(other => other != victim && other.Role.Id == deed.Killer) is not { } killer)
        {
            return;
        }
        if (IsOnOpenLand(victim))
        {
            world.Get<GuildWars>().CountKill(killer.Role, victim.Role);
            if (victim.Room.Map.pkPunish != 0 && !IsFairGame(killer, victim))
            {
                world.Get<Evil>().Add(killer.Role, Evil.OfMurder);
            }
        }
        world.Tell(new HeroSlain(killer, victim));
    }

    private sealed class Feuds
    {
        /// <summary>Until when the hero may strike back at those who have wronged him, in the room's time, by role.</summary>
        public readonly Dictionary<long, double> Grudges = [];

        public Visitor? Rival;
    }
}
