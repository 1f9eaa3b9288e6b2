/*
 * Holds the target of an entry and builds the request for it. Both GetPackageBody methods try
 * AsPassenger first, which yields a follower's request for someone on a shared mount, and
 * otherwise call Enter with a position, an area ID and whether the zone has to be named. They
 * differ in the position: one sends m_pos, the other the position it is given.
 */
namespace Client;

/// <summary>What it takes to enter a map that an area server runs.</summary>
public sealed class OnlineMapData : MapDataBase
{
    /// <summary>The area server; empty until it is known.</summary>
    public string ip = "";

    public int port = -1;

    /// <summary>The line that the player asks for.</summary>
    public int area_line;

    /// <summary>The server's id of this very copy of the map.</summary>
    public int identifyID = -1;

    public Possition? m_pos;
    public int randBattleID = -1;

    /// <summary>Only the line changes.</summary>
    public bool isLocalChangeLine;

    private bool IsMine => MapMgr.Instance.CheckIsMineMap(m_MapType, m_MapId);

    /// <summary>
    /// The area ID depends on the map type. With m_MapId 20, identifyID 7 and randBattleID 99, a
    /// dungeon sends 7, a random battle 99 and a main city 20. The last argument adds the zone for
    /// the listed types and for mines.
    /// </summary>
    public override CSPackageBody GetPackageBody() => AsPassenger() ?? Enter(
        m_pos,
        m_MapType switch
        {
            enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_OnlienFuben or enPworldMapType.enPworldMapType_HorseRace
                or enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
                or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_JingzhouWaiting
                or enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_GuildCityBattle
                or enPworldMapType.enPworldMapType_AcrossBoss => identifyID,
            enPworldMapType.enPworldMapType_RandomBattle => randBattleID,
            _ => m_MapId,
        },
        m_MapType is enPworldMapType.enPworldMapType_WeaponKingWaiting or enPworldMapType.enPworldMapType_WeaponKingTangle
            or enPworldMapType.enPworldMapType_WeaponKingArena or enPworldMapType.enPworldMapType_JingzhouWaiting
            or enPworldMapType.enPworldMapType_Jingzhou or enPworldMapType.enPworldMapType_GuildCityBattle
            or enPworldMapType.enPworldMapType_RandomBattle or enPworldMapType.enPworldMapType_AcrossBoss || IsMine);

    public override CSPackageBody GetPackageBody(Possition realPos)
    {
        var isBattle = m_MapType is enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou
            or enPworldMapType.enPworldMapType_GuildCityBattle;
        // The or belongs to the type pattern, so a mine is excluded for both types named here. The
        // battles above send identifyID in any case, and whatever remains sends m_MapId.
        var isCopy = isBattle || (!IsMine && m_MapType is enPworldMapType.enPworldMapType_GuildLord or enPworldMapType.enPworldMapType_OnlienFuben);
        return AsPassenger() ?? Enter(realPos, isCopy ? identifyID : m_MapId, isBattle || IsMine);
    }

    /// <summary>Whoever rides along comes in with the owner of the mount, where mounts may go.</summary>
    private CSPackageBody? AsPassenger() =>
        MountSys.Instance is { SharedMountOwnerId: > 0 and var owner } && MapMgr.GetOnlineCMD(m_MapType) == CS_CMD.CS_AREA_CMD_FOLLOWER_ENTER
        ? new() { areaFollowerEnter = new() { aid = m_MapId, rid = (int)owner } } : null;

    private static CSPackageBody Enter(Possition? place, int area, bool isAcrossZones)
    {
        CSAreaEnter enter = new() { pos = place, aid = area };
        // The zone ID is filled in only when asked for, and is 0 while there is no current zone
        // node.
        if (isAcrossZones)
        {
            enter.zid = CNetSys.Instance.getCurZoneNode()?.sid ?? 0;
        }
        return new() { areaEnter = enter };
    }
}
