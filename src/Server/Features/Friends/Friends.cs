namespace Server;

/// <summary>Friends, requests and the black list. Both sides change together, also when one is away.</summary>
internal sealed class Friends(World world) : Feature
{
    /// <summary>The other does not want to hear of the hero; the hero does not want to hear of the other.</summary>
    public const CS_ERRNO Unwanted = (CS_ERRNO)5175, Blocked = (CS_ERRNO)4032090;

    private const CS_ERRNO ListIsFull = (CS_ERRNO)66111;
    private const int MostInvitors = 50, MostFound = 20, Batch = 8, FriendsOfTitle = 24;

    public static bool Are(Role role, long other) => role.Get<Circle>().Friends.Contains(other);

    /// <summary>The role has the other on its black list.</summary>
    public static bool Blocks(Role role, long other) => role.Get<Circle>().Black.Contains(other);

    /// <summary>Refuses if either has the other on the black list.</summary>
    public static void RequireWelcome(Role role, Role other)
    {
        Refuse.If(Blocks(role, other.Id), Blocked);
        Refuse.If(Blocks(other, role.Id), Unwanted);
    }

    public static Role Find(Role role, long id) => role.Zone.FindRole(id).OrRefuse(CS_ERRNO.ERROR_FRIENDS_NO_ROLE);

    public static FriendInfo Describe(Role role)
    {
        var model = role.Show().model;
        return new()
        {
            rid = role.Id,
            name = role.Name,
            level = model.level,
            fight = model.fight,
            avatar = model.avatar,
            vip = model.vip,
            gid = (int)model.gid,
            gname = model.guildName ?? "",
            is_online = role.IsOnline ? 1 : 0,
            charm = Flowers.CharmOf(role),
            is_married = model.mate_data == null ? 0 : 1,
            break_state_level = model.break_state_level,
        };
    }

    /// <summary>Makes two heroes friends, whatever stood between them.</summary>
    public void Join(Role one, Role other)
    {
        foreach (var (role, friend) in Are(one, other.Id) ? [] : new[] { (one, other), (other, one) })
        {
            var circle = role.Get<Circle>();
            Array.ForEach([circle.Invitors, circle.Black, circle.Former], list => list.Remove(friend.Id));
            circle.Friends.Add(friend.Id);
            role.Push(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADDED, new() { friendsAdd = new() { info = Describe(friend) } });
            world.Tell(new Befriended(role, friend));
        }
    }

    public override void Enter(Role role) => Announce(role, isOnline: 1);

    public override void Leave(Role role) => Announce(role, isOnline: 0);

    private static bool HasRoom(Role role) => role.Get<Circle>().Friends.Count < role.Patron.friendNum;

    private static List<Role> RolesOf(Role role, IEnumerable<long> ids) => [.. ids.Select(role.Zone.FindRole).OfType<Role>()];

    private static SCFriendsSearch Found(IEnumerable<Role> roles)
    {
        SCFriendsSearch found = new();
        found.result.AddRange(roles.Select(Describe));
        return found;
    }

    private static void Announce(Role role, int isOnline) => RolesOf(role, role.Get<Circle>().Friends).ForEach(friend =>
        friend.Push(CS_CMD.SC_LOGIC_CMD_FRIENDS_ONLINE_PUSH, new() { friendsOnlinePush = new() { rid = role.Id, is_online = isOnline } }));

    private static void Part(Role role, Role friend)
    {
        role.Get<Circle>().Friends.Remove(friend.Id);
        friend.Get<Circle>().Friends.Remove(role.Id);
        friend.Push(CS_CMD.CS_LOGIC_CMD_FRIENDS_DELETED, new() { friendsDeleted = new() { rid = role.Id } });
    }

    [AddsTo(CS_CMD.CS_LOGIC_CMD_WEAK_INFO_NEW)]
    private static void Tell(Role role, SCPackageBody answer)
    {
        var circle = role.Get<Circle>();
        var info = answer.friendsInfo = new() { flag_auto_accept = circle.AcceptsAll };
        info.friends.AddRange(RolesOf(role, circle.Friends).Select(Describe));
        info.invitors.AddRange(RolesOf(role, circle.Invitors).Select(Describe));
        info.blacklist.AddRange(RolesOf(role, circle.Black).Select(Describe));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_INFO)]
    private static Answer List(Role role)
    {
        SCPackageBody answer = new();
        Tell(role, answer);
        return answer;
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_ONLINES)]
    private static Answer ListOnline(Role role)
    {
        SCFriendsOnlines online = new();
        online.friends.AddRange(RolesOf(role, role.Get<Circle>().Friends).Where(friend => friend.IsOnline).Select(Describe));
        return new SCPackageBody { friendsOnlines = online };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_ROLE_IS_ONLINE)]
    private static Answer WhoIsOnline(Role role, CSRoleIsOnline question)
    {
        SCRoleIsOnline answer = new();
        answer.onlines.AddRange(role.Zone.Online.Select(other => other.Id).Intersect(question.rids));
        return new SCPackageBody { roleIsOnline = answer };
    }

    /// <summary>Looks for heroes by any piece of the name; the shortest names fit best.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_SEARCH)]
    private static Answer Search(Role role, CSFriendsSearch wish)
    {
        var name = wish.name?.Trim() ?? "";
        Refuse.If(name.Length == 0, CS_ERRNO.ERROR_FRIENDS_NO_ROLE);
        return new SCPackageBody
        {
            friendsSearch = Found(role.Zone.Roles
                .Where(other => other != role && other.Name.Contains(name, StringComparison.OrdinalIgnoreCase)).OrderBy(other => other.Name.Length)
                    .Take(MostFound)),
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_DEL)]
    private static void Delete(Role role, CSFriendsDel wish)
    {
        Refuse.Unless(Are(role, wish.rid), CS_ERRNO.ERROR_FRIENDS_NOT_EXIST);
        Part(role, Find(role, wish.rid));
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK)]
    private static void Block(Role role, CSFriendsBlack wish)
    {
        var (circle, pest) = (role.Get<Circle>(), Find(role, wish.rid));
        Refuse.If(pest == role, CS_ERRNO.ERROR_FRIENDS_ADD_SELF);
        if (!Blocks(role, pest.Id))
        {
            Refuse.If(circle.Black.Count > role.Patron.friendNum, ListIsFull);
            circle.Black.Add(pest.Id);
        }
        if (Are(role, pest.Id))
        {
            circle.Former.Add(pest.Id);
            Part(role, pest);
        }
        circle.Invitors.Remove(pest.Id);
        pest.Get<Circle>().Invitors.Remove(role.Id);
        role.Push(CS_CMD.CS_LOGIC_CMD_FRIENDS_BLACK, new() { friendsBlacked = new() { info = Describe(pest) } });
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_SET_AUTOACCEPT)]
    private static void SetAutoAccept(Role role, CSFriendsSetAutoAccept wish) => role.Get<Circle>().AcceptsAll = wish.isAutoAccept;

    [Hears]
    private static void Count(TitleCounts question) =>
        question.Count = question.Kind == FriendsOfTitle ? question.Role.Get<Circle>().Friends.Count : question.Count;

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_RANDOM)]
    private Answer Suggest(Role role) => new SCPackageBody
    {
        friendsRandom = Found(role.Zone.Roles
            .Where(other => other != role && !Are(role, other.Id) && !Blocks(role, other.Id) && !Blocks(other, role.Id)
                && !other.Get<Circle>().Invitors.Contains(role.Id))
            .OrderBy(other => (!other.IsOnline, world.Chance.Next())).Take(Batch)),
    };

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_ADD)]
    private void Invite(Role role, CSFriendsAdd wish)
    {
        var other = Find(role, wish.rid);
        var circle = other.Get<Circle>();
        Refuse.If(other == role, CS_ERRNO.ERROR_FRIENDS_ADD_SELF);
        Refuse.If(Are(role, other.Id), CS_ERRNO.ERROR_FRIENDS_AREADY_FRIEND);
        RequireWelcome(role, other);
        Refuse.Unless(HasRoom(role), CS_ERRNO.ERROR_FRIENDS_NUM_LIMIT);
        Refuse.Unless(HasRoom(other), CS_ERRNO.ERROR_FRIENDS_TARGET_NUM_LIMIT);
        if (circle.AcceptsAll)
        {
            Join(role, other);
            return;
        }
        Refuse.If(circle.Invitors.Contains(role.Id), CS_ERRNO.ERROR_FRIENDS_INVITED);
        Refuse.If(role.Get<Circle>().Invitors.Contains(other.Id), CS_ERRNO.ERROR_FRIENDS_BE_INVITED);
        Refuse.If(circle.Invitors.Count >= MostInvitors, CS_ERRNO.ERROR_FRIENDS_TARGET_NUM_LIMIT);
        circle.Invitors.Add(role.Id);
        var card = Describe(role);
        other.Push(CS_CMD.CS_LOGIC_CMD_FRIENDS_INVITE, new()
        {
            friendsInvite = new() { rid = card.rid, name = card.name, level = card.level, fight = card.fight, avatar = card.avatar, charm = card.charm },
        });
    }

    /// <summary>Says yes or no to those who want to be friends. Of several, those become friends for whom there is room; the client forgets them all.</summary>
    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_RESPOND)]
    private void Respond(Role role, CSFriendsInviteRespond reply)
    {
        var invitors = role.Get<Circle>().Invitors;
        var asking = RolesOf(role, invitors.Intersect(reply.rids));
        invitors.RemoveAll(reply.rids.Contains);
        if (reply.respond != 1)
        {
            return;
        }
        Refuse.If(asking.Count == 0, CS_ERRNO.ERROR_FRIENDS_RESOND_NONE);
        Refuse.Unless(HasRoom(role), CS_ERRNO.ERROR_FRIENDS_NUM_LIMIT);
        Refuse.Unless(asking.Exists(HasRoom), CS_ERRNO.ERROR_FRIENDS_TARGET_NUM_LIMIT);
        foreach (var other in asking.Where(other => HasRoom(role) && HasRoom(other)))
        {
            Join(role, other);
        }
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_FRIENDS_UNBLACK)]
    private void Release(Role role, CSFriendsUnblack wish)
    {
        var circle = role.Get<Circle>();
        foreach (var other in RolesOf(role, circle.Black.Intersect(wish.rid)))
        {
            circle.Black.Remove(other.Id);
            if (!circle.Former.Remove(other.Id))
            {
                continue;
            }
            if (Blocks(other, role.Id))
            {
                // Now it is for the other to forgive.
                other.Get<Circle>().Former.Add(role.Id);
            }
            else if (HasRoom(role) && HasRoom(other))
            {
                Join(role, other);
            }
        }
    }
}
