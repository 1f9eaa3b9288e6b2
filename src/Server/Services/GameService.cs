namespace Server;

/// <summary>The logic service, or the area service: takes the players' requests and gives each its one answer.</summary>
internal sealed class GameService(World world, Dictionary<(ulong Account, int Zone), Session> sessions, bool isArea)
{
    /// <summary>The mask of a request for whose answer nobody waits.</summary>
    private const int MayGetLost = 1;

    private const int SignedInElsewhere = 990001001, AwayTooLong = 990001002;

    /// <summary>What was sent shortly before a player's last sign may have been lost too.</summary>
    private static readonly TimeSpan OnItsWay = TimeSpan.FromSeconds(5);

    public void Open(Connection connection, byte[] message)
    {
        var request = PackageCodec.UnPackRequest(message, 0, message.Length, connection.Cipher);
        if (request.body is not { ConnectServerReq: { } hello } first || !Array.Exists(Zones.All, zone => zone.Id == hello.sid))
        {
            throw new WireException("the first message does not say which server is meant");
        }
        var key = (connection.Account, hello.sid);
        if (!sessions.TryGetValue(key, out var session))
        {
            sessions.Add(key, session = new(key.Account, key.sid));
        }
        session.Role ??= world.Store.FindRole(key.Account, key.sid) is { } info ? world.RoleOf(info) : null;
        connection.Greet();
        if (isArea)
        {
            Join(session, connection, hello.is_reconnect);
            return;
        }
        var device = first.ClientInfoReq?.mac ?? "";
        var missed = hello.is_reconnect ? session.Role?.Told.After(request.head!.sn) : [];
        if (hello.is_reconnect && session.Device is { } last && last != device)
        {
            // Letting both reconnect would have them drive each other out for ever.
            TurnAway(connection, SignedInElsewhere);
        }
        else if (missed == null && session.Role != null)
        {
            TurnAway(connection, AwayTooLong);
        }
        else
        {
            session.Device = device;
            Join(session, connection, hello.is_reconnect, missed);
        }
    }

    private static Message KickOff(int text) => Message.Push(CS_CMD.CS_LOGIC_CMD_KICKOFF, new() { kickoff = new() { why_id = text } });

    private void TurnAway(Connection connection, int text)
    {
        new Link(connection, [], world.Clock).Send(KickOff(text));
        connection.Close();
    }

    private static CSPackageBody BodyOf(CSPackage request)
    {
        try
        {
            return Wire.Decode<CSPackageBody>(request.body?.data);
        }
        catch (WireException)
        {
            throw new Refusal();
        }
    }

    /// <summary>The scripts ask for their start data under the same two numbers every time, and an old heartbeat tells an old time.</summary>
    private static bool IsAlwaysNew(CSPackageHead head) =>
        (CS_CMD)head.cmd is CS_CMD.CS_LOGIC_CMD_LUA_INFO_NEW or CS_CMD.CS_LOGIC_CMD_LUA_WEAK_INFO_NEW or CS_CMD.CS_LOGIC_CMD_HEARTBEAT;

    private Link? LinkOf(Session session) => isArea ? session.Area : session.Logic;

    /// <param name="missed">What the player was told while his line was down.</param>
    private void Join(Session session, Connection connection, bool isReconnect, List<Told.Line>? missed = null)
    {
        var old = LinkOf(session);
        OrderedDictionary<int, Message> answers = [];
        if (isReconnect)
        {
            answers = old?.Answers ?? world.Store.AnswersTo(session, isArea);
        }
        else
        {
            world.Try("signing in", () => world.Store.ForgetAnswers(session, isArea));
            if (!isArea)
            {
                old?.Send(KickOff(SignedInElsewhere));
                if (old != null)
                {
                    // Its client is away at once, so that the new one comes in like any other.
                    Part(session, old);
                }
                if (session.Role is { } owner)
                {
                    var unheard = old == null ? [] : owner.Told.Since(old.LastSign - OnItsWay);
                    world.Try("signing in", () => world.Tell(new SignedInAnew(owner, unheard)));
                    owner.Told.Clear();
                }
            }
        }
        old?.Connection.Close();
        // With the answers goes which of them let him in.
        var link = new Link(connection, answers, world.Clock) { Entry = isReconnect ? old?.Entry ?? -1 : -1 };
        connection.Reader = (_, message) =>
            Receive(session, link, PackageCodec.UnPackRequest(message, 0, message.Length, connection.Cipher, keepsBody: true));
        connection.Ended = () => Part(session, link);
        if (isArea)
        {
            session.Area = link;
            return;
        }
        (session.Logic, session.IsBack) = (link, isReconnect);
        if (session.Role is { } role)
        {
            missed?.ForEach(line => link.Send(line.Message, line.Serial));
            world.Enter(role, session);
            if (isReconnect)
            {
                world.Try("coming back", () => world.Tell(new Reconnected(role)));
                while (session.Area?.Early.TryDequeue(out var request) == true)
                {
                    world.Post(request);
                }
            }
        }
    }

    private void Receive(Session session, Link link, CSPackage request)
    {
        var head = request.head!;
        link.LastSign = world.Clock.Running;
        if (link.Answers.TryGetValue(head.seq, out var given) && given.Command == head.cmd)
        {
            link.Send(given);
            return;
        }
        var hadRole = session.Role != null;
        var isRepeatable = head.mask != MayGetLost && !IsAlwaysNew(head);
        if (isArea && isRepeatable && session.Role is { IsOnline: false })
        {
            // His other line is still on its way back. Until then he is nowhere, and a no would tell him that there is no such place.
            link.Early.Enqueue(() =>
            {
                if (!link.Connection.IsClosed)
                {
                    Receive(session, link, request);
                }
            });
            return;
        }
        var kept = Keep(Carry([]));
        if (isRepeatable)
        {
            link.Keep(kept);
        }
        if (head.mask != MayGetLost || kept.Body != null)
        {
            link.Send(kept, isRepeatable && !isArea && session.Role is { } owner ? owner.Told.Add(kept) : 0);
        }
        if (!hadRole && session.Role is { } role)
        {
            world.Enter(role, session);
        }

        // Nobody gets into the game without the shared answers, so they are made anew without a feature that fails.
        Answer Carry(List<Feature> failed)
        {
            var before = failed.Count;
            var answer = world.Do($"command {head.cmd}", () =>
            {
                var given = world.Features.Carry(session, head.cmd, BodyOf(request), failed);
                link.Entry = given.Body?.battleEnter == null ? link.Entry : head.seq;
                return given;
            }, Store);
            return failed.Count > before ? Carry(failed) : answer;
        }

        Message Keep(Answer answer) => new(head.seq, head.cmd, (int)answer.Error, answer.Body is { } body ? Link.Encode(body).data : null);

        // With the changes that it tells of. One that came with no change may be given anew.
        void Store(Answer answer)
        {
            if (isRepeatable && head.seq != link.Entry && world.Store.IsChanging)
            {
                world.Store.KeepAnswer(session, isArea, Keep(answer));
            }
        }
    }

    private void Part(Session session, Link link)
    {
        if (LinkOf(session) != link)
        {
            return;
        }
        // Who asks again on his next line must be let in again.
        link.Answers.Remove(link.Entry);
        if (session.Role is not { IsOnline: true } role)
        {
            return;
        }
        if (isArea)
        {
            world.Each(feature => feature.LeaveArea(role));
        }
        else
        {
            world.Leave(role);
            // The player is nowhere now. Whoever comes back learns so on both lines, and enters anew.
            session.Area?.Connection.Close();
        }
    }
}
