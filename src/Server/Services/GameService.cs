namespace Server;

/// <summary>The logic service, or the area service: takes the players' requests and gives each its one answer.</summary>
internal sealed class GameService(World world, Dictionary<(ulong Account, int Zone), Session> sessions, bool isArea)
{
    private static readonly SCPackageBody s_signedInElsewhere = new() { kickoff = new() { why_id = 990001001 } };

    public async Task Serve(Connection connection)
    {
        var first = PackageCodec.UnPackRequest(connection.First, 0, connection.First.Length, connection.Cipher).body;
        var hello = first?.ConnectServerReq;
        if (hello == null || !Array.Exists(Zones.All, zone => zone.Id == hello.sid))
        {
            throw new WireException("the first message does not say which server is meant");
        }
        var session = await world.Ask(() => Join(connection, hello, first?.ClientInfoReq?.mac ?? ""));
        try
        {
            while (await connection.Read() is { } message)
            {
                var request = PackageCodec.UnPackRequest(message, 0, message.Length, connection.Cipher);
                world.Post(() => Receive(session, connection, request));
            }
        }
        finally
        {
            world.Post(() => Part(session, connection));
        }
    }

    private Link? LinkOf(Session session) => isArea ? session.Area : session.Logic;

    private Session Join(Connection connection, CSConnectServerReq hello, string device)
    {
        var key = (connection.Account, hello.sid);
        if (!sessions.TryGetValue(key, out var session))
        {
            sessions.Add(key, session = new(key.Account, key.sid));
            session.Role = world.Store.FindRole(key.Account, key.sid) is { } info ? world.Find(info.Id) : null;
        }
        if (!isArea)
        {
            if (hello.is_reconnect && session.Device != device && session.Role is { Session: not null })
            {
                // Somebody has signed in elsewhere meanwhile. Letting both reconnect would have them drive each other out for ever.
                connection.Greet();
                new Link(connection, [], world.Time).Push(CS_CMD.CS_LOGIC_CMD_KICKOFF, s_signedInElsewhere);
                connection.Close();
                return session;
            }
            session.Device = device;
        }
        var old = LinkOf(session);
        Dictionary<int, KeptAnswer> answers = [];
        if (hello.is_reconnect)
        {
            answers = old?.Answers
                ?? world.Store.AnswersTo(key.Account, key.sid, isArea).ToDictionary(answer => answer.Number);
        }
        else
        {
            world.Store.ForgetAnswers(key.Account, key.sid, isArea);
            if (!isArea)
            {
                old?.Push(CS_CMD.CS_LOGIC_CMD_KICKOFF, s_signedInElsewhere);
            }
        }
        old?.Connection.Close();
        var link = new Link(connection, answers, world.Time);
        if (isArea)
        {
            session.Area = link;
        }
        else
        {
            session.Logic = link;
            if (session.Role is { } role)
            {
                Enter(session, role);
            }
        }
        connection.Greet();
        return session;
    }

    private void Receive(Session session, Connection connection, CSPackage request)
    {
        // A connection that was replaced has nothing to say any more.
        if (LinkOf(session) is not { } link || link.Connection != connection || request.head is not { } head)
        {
            return;
        }
        if (link.Answers.TryGetValue(head.seq, out var given))
        {
            link.Repeat(given);
            return;
        }
        KeptAnswer kept;
        var hadRole = session.Role != null;
        try
        {
            var answer = world.Features.Carry(session, head.cmd, request.body ?? new());
            kept = Keep(answer);
            if (answer.Error == CS_ERRNO.COMMON_SUCCESS)
            {
                world.Commit(kept);
            }
            else
            {
                world.Undo();
            }
        }
        catch (Exception fault)
        {
            world.Log($"command {head.cmd}: {fault}");
            world.Undo();
            kept = Keep(CS_ERRNO.COMMON_DISPATCHER_PCALL_ERROR);
            if (!hadRole && session.Role is { } unsaved)
            {
                world.Forget(unsaved);
                session.Role = null;
            }
        }
        // Nobody waits for the answer to a request that may get lost.
        const int MayGetLost = 1;
        if (head.mask != MayGetLost || kept.Body != null)
        {
            link.Answer(kept);
        }
        if (!hadRole && session.Role is { } role)
        {
            Enter(session, role);
        }

        KeptAnswer Keep(Answer answer) => new(
            session.Account, session.Zone, isArea, head.seq, head.cmd, (int)answer.Error, answer.Body is { } body ? body.data ?? Wire.Encode(body) : null);
    }

    private void Enter(Session session, Role role)
    {
        if (role.Session == null)
        {
            role.Session = session;
            world.Features.Enter(role);
        }
    }

    private void Part(Session session, Connection connection)
    {
        if (LinkOf(session)?.Connection != connection)
        {
            return;
        }
        if (session.Role is not { Session: not null } role)
        {
            return;
        }
        if (isArea)
        {
            world.Features.LeaveArea(role);
        }
        else
        {
            role.Session = null;
            world.Features.Leave(role);
            // The player is nowhere now. Whoever comes back learns so on both lines, and enters anew.
            session.Area?.Connection.Close();
        }
    }
}
