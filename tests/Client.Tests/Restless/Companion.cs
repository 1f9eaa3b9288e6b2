/*
 * Plays a second player beside the client under test, so that the hero meets someone who invites,
 * fights and befriends him. The public Do takes the name of a deed, stages and connects the
 * companion when needed, and passes the deed on to the private Do, which turns it into messages to
 * the server. Some go over his main connection and some over that of his area. A lost connection
 * only makes him leave, and the next deed brings him back.
 */
using Server;

namespace Client.Tests;

/// <summary>Another player, who comes to the hero, wants this and that of him, and goes. The server refuses what it likes.</summary>
public sealed class Companion
{
    /// <summary>
    /// One is drawn with equal chances, so a deed that stands here twice comes twice as often:
    /// "strike" in 2 of 22 draws.
    /// </summary>
    public static readonly string[] Deeds =
    [
        "come", "come", "match", "invite", "join", "start", "ready", "quit", "kick", "lead", "follow", "drill", "duel", "duel", "yield", "strike", "strike",
        "ride", "friend", "flowers", "card", "leave",
    ];

    /// <summary>
    /// Zero until he is staged. It outlives Leave, so that he comes back as the same player and
    /// isn't staged again.
    /// </summary>
    private long _id;
    /// <summary>
    /// Null while he is away.
    /// </summary>
    private Peer? _peer;

    public void Do(string deed, GameServer server)
    {
        // Handled first, as he would otherwise be staged and connected just to go.
        if (deed == "leave")
        {
            Leave();
            return;
        }
        try
        {
            _id = _id == 0 ? server.Stage(StagedHero.Veteran, "companion") : _id;
            // Connects on the first deed and again after each Leave.
            _peer ??= new(server, "companion") { Id = _id };
            Do(deed, _peer, CAccMgr.Instance.RID);
        }
        catch (EndOfStreamException)
        {
            // The server has lost patience with him.
            Leave();
        }
    }

    /// <summary>Before the server ends, as he can't do it afterwards.</summary>
    public void Leave()
    {
        _peer?.Dispose();
        _peer = null;
    }

    /// <summary>
    /// A deed that is unknown, or whose condition fails, does nothing.
    /// </summary>
    private static void Do(string deed, Peer me, long hero)
    {
        switch (deed)
        {
            case "come" when ActorManager.Instance.GetHeroActor() is { } actor:
                var (maps, place) = (MapMgr.Instance, actor.viewComponent.srvPosition);
                // He has to enter the very area where the hero is: the level in an online dungeon,
                // else the room in which the server has the hero as a visitor, and the map's own
                // id if there is none.
                var area = maps.CurrentMapType == enPworldMapType.enPworldMapType_OnlienFuben ? maps.CurrentLevelID
                    : me.With(role => role.World.Find(hero) is { } friend ? role.World.Get<Places>().VisitorOf(friend)?.Room.Id : null) ?? maps.CurrentMapID;
                // He appears 200 units beside the hero along x, in the server's coordinates.
                me.Area.Try(MapMgr.GetOnlineCMD(maps.CurrentMapType),
                    new() { areaEnter = new() { aid = area, pos = new() { x = place.x + 200, y = place.y, z = place.z } } });
                me.Try(CS_CMD.CS_LOGIC_CMD_WILD_PVP_CHANGE_MODE, new() { wildPvpChangeMode = new() { mode = 1 } });
                break;
            case "match":
                me.Try(CS_CMD.CS_LOGIC_CMD_ACROSS_PVP_1V1_START);
                break;
            case "invite":
                // The team has to exist before he can invite anyone into it.
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_CREATE, new() { teamPVECreate = new() { instID = 10001, maxLv = 100 } });
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_INVITE, new() { teamPVEInvite = new() { rid = hero } });
                break;
            case "join":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_JOIN, new() { teamPVEJoin = new() { instID = 10001 } });
                break;
            case "start":
                // Starting comes with his own assent, so that only the others' is still open.
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_START, new() { teamPVEEnterPworld = new() { aid = 418401 } });
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY);
                break;
            case "ready":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_READY);
                break;
            case "quit":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_QUIT);
                break;
            case "kick":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_KICKOFF, new() { teamPVEKickoff = new() { rid = hero } });
                break;
            case "lead":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_SET_LEADER, new() { teamPVESetLeader = new() { rid = hero } });
                break;
            case "follow":
                me.Try(CS_CMD.CS_LOGIC_CMD_TEAM_PVE_FOLLOW_INVITE);
                break;
            case "drill":
                me.Try(CS_CMD.CS_LOGIC_CMD_GUILD_XIWU_INVITE, new() { guildXiwuInviteReq = new() { rid = hero } });
                break;
            case "duel":
                me.Area.Try(CS_CMD.CS_AREA_CMD_QIECUO_INVITATION, new() { qiecuoInvitation = new() { rid = hero } });
                break;
            case "yield":
                me.Area.Try(CS_CMD.CS_AREA_CMD_QIECUO_SURRENDER);
                break;
            case "strike":
                // The attacker reports the finished damage: one blow that takes 20,000 from the
                // hero, under the companion's own id.
                AttackItemInfo blow = new()
                {
                    skill = new() { id = 910000, step = 910000 },
                    damages = { new() { targetRid = hero, targetType = 5, hpChanged = 20000 } },
                };
                me.Area.Try(CS_CMD.CS_AREA_CMD_NORMAL_ATTACK_DAMAGE,
                    new() { normalAttackDamage = new() { attackInfo = { new() { attackerID = me.Id, attackItems = { blow } } } } });
                break;
            case "ride":
                me.Try(CS_CMD.CS_LOGIC_CMD_MOUNT_SHARE_INVITE, new() { mountShareInvite = new() { rid = hero } });
                break;
            case "friend":
                me.Try(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADD, new() { friendsAdd = new() { rid = hero } });
                break;
            case "flowers":
                // Takes the first flower of the table, so no id has to be kept here.
                me.Try(CS_CMD.CS_LOGIC_CMD_SENDFLOWERS_SEND,
                    new() { sendflowersSendReq = new() { flower_id = TableLoader.Instance.All<ResSendFlower>()[0].ID, sender_rid = hero } });
                break;
            case "card":
                me.Try(CS_CMD.CS_LOGIC_CMD_BAG_SEND_ITEM, new() { bagSendItemReq = new() { id = 100150, rid = { hero } } });
                break;
        }
    }
}
