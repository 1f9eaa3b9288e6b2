namespace Server;

/// <summary>The money tree, and the visitor with his envelopes.</summary>
internal sealed class Windfalls(World world) : Feature
{
    private const int TreeFunction = 440000, TreeRows = 2, WaitSeconds = 110002, EnvelopesADay = 3, EnvelopeDrop = 440001;

    /// <summary>What a shake is multiplied by, and how likely that is.</summary>
    private static readonly (int Times, int Weight)[] s_luck = [(1, 70), (2, 22), (3, 6), (10, 2)];

    [Stored("windfalls")]
    private sealed class Day
    {
        public int Shakes, Envelopes, NextEnvelope;
    }

    public override void NewDay(Role role)
    {
        (role.Get<Day>().Shakes, role.Get<Day>().Envelopes) = (0, 0);
        role.Push(CS_CMD.CS_LOGIC_CMD_HAS_REDENVELOPE, new());
    }

    private static int ShakesLeft(Role role) => Math.Max(role.Patron.goldentimes - role.Get<Day>().Shakes, 0);

    [Answers(CS_CMD.CS_LOGIC_CMD_SHAKEMONEY_UIINFO)]
    private static Answer TellOfTree(Role role) => new SCPackageBody { UIinfoRsp = new() { rest_shake_count = ShakesLeft(role) } };

    [Answers(CS_CMD.CS_LOGIC_CMD_SHAKEMONEY_SHAKE)]
    private Answer Shake(Role role, CSRequestShakeReq request)
    {
        Refuse.Unless(world.Get<Functions>().IsOpen(role, TreeFunction), CS_ERRNO.ERRNO_LEVEL_LESS);
        Refuse.If(request.shake_count < 1 || request.shake_count > ShakesLeft(role), CS_ERRNO.ERRNO_SHAKEMONEY_OVERTIMES);
        var (answer, gold) = (new SCShakeResultsRsp(), 0L);
        for (var i = 0; i < request.shake_count; i++)
        {
            var number = ++role.Get<Day>().Shakes;
            var row = world.Tables.All<Buytimes>().LastOrDefault(row => row.ID.sys == TreeRows && row.ID.num <= number).OrRefuse();
            role.Take(row.coinid, row.coinnum);
            answer.shake_m.Add(world.Chance.Pick(s_luck, luck => luck.Weight).Times);
            gold += (long)row.outputnum * answer.shake_m[^1];
            world.Tell(new TreeShaken(role));
        }
        role.Give(Items.Gold, gold * (world.Tables.Find<ResLevelFunctionItem>(role.Level)?.moneytreeparam ?? 1));
        return new SCPackageBody { ShakeResultsRsp = answer };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_REDENVELOPE_DATA)]
    private Answer TellOfVisitor(Role role)
    {
        var day = role.Get<Day>();
        return new SCPackageBody
        {
            redEnvelopeDataRsp = new()
            {
                status = day.Envelopes < EnvelopesADay ? 1 : 0,
                times = day.Envelopes,
                remainingTime = Math.Max(day.NextEnvelope - world.Now, 0)
            }
        };
    }

    [Answers(CS_CMD.CS_LOGIC_CMD_REDENVELOPE_GRAB)]
    private Answer TakeEnvelope(Role role)
    {
        var (day, answer) = (role.Get<Day>(), new SCRedEnvelopeGrabRsp());
        Refuse.If(++day.Envelopes > EnvelopesADay, CS_ERRNO.ERRNO_REDENVELOPE_TIMES_LIMIT);
        Refuse.If(world.Now < day.NextEnvelope, CS_ERRNO.ERRNO_REDENVELOPE_LESS);
        day.NextEnvelope = world.Now + (int)world.Constant(WaitSeconds);
        var gifts = world.Tables.Find<AwardItem>(EnvelopeDrop).OrRefuse().item;
        var gift = gifts[world.Chance.Next(gifts.Count)];
        role.Give(gift.id, gift.num);
        answer.items.Add(new(gift.id, gift.num));
        world.Tell(new EnvelopeTaken(role));
        if (day.Envelopes == EnvelopesADay)
        {
            role.Push(CS_CMD.CS_LOGIC_CMD_NO_REDENVELOPE, new());
        }
        return new SCPackageBody { redEnvelopeGrabRsp = answer };
    }
}
