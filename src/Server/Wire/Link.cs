namespace Server;

/// <summary>One player on the logic or area service: the connection, and the answers that were given on it and its forerunners.</summary>
/// <param name="answers">By number, the oldest first.</param>
internal sealed class Link(Connection connection, OrderedDictionary<int, Message> answers, GameClock clock)
{
    /// <summary>How many of the latest answers are kept for each player and service.</summary>
    public const int MostAnswers = 200;

    /// <summary>Head and cipher need the rest of a frame.</summary>
    private const int LargestBody = Frame.MaxPayload - 128;

    /// <summary>How many bytes of what players have left behind fit into an answer, beside all else in it.</summary>
    public const int Room = LargestBody - 8000;

    public Connection Connection => connection;

    public OrderedDictionary<int, Message> Answers => answers;

    /// <summary>The number of the request that has let the player into his room. He leaves it with the line.</summary>
    public int Entry { get; set; } = -1;

    /// <summary>What he has asked before his other line was back; he is answered then.</summary>
    public Queue<Action> Early { get; } = [];

    /// <summary>When the player was last known to be there.</summary>
    public TimeSpan LastSign { get; set; } = clock.Running;

    /// <summary>The body as it is now, ready to be sent.</summary>
    /// <exception cref="InvalidOperationException">It does not fit into a frame.</exception>
    public static SCPackageBody Encode(SCPackageBody body) => (body.data ?? Wire.Encode(body)) is { Length: <= LargestBody } data
        ? new() { data = data }
        : throw new InvalidOperationException($"a message of more than {LargestBody} bytes can't be sent");

    /// <summary>The first records, as many as there is room for.</summary>
    /// <param name="room">In bytes; what is left of it goes to the next list.</param>
    public static List<T> Fitting<T>(IEnumerable<T> records, ref int room) where T : WireRecord
    {
        const int Head = 5;
        List<T> fitting = [];
        foreach (var record in records)
        {
            var size = Wire.Encode(record).Length + Head;
            if (size > room)
            {
                break;
            }
            room -= size;
            fitting.Add(record);
        }
        return fitting;
    }

    /// <summary>Remembers an answer for the case that its request comes again.</summary>
    public void Keep(Message answer)
    {
        if (!answers.Remove(answer.Number) && answers.Count >= MostAnswers)
        {
            answers.RemoveAt(0);
        }
        answers.Add(answer.Number, answer);
    }

    /// <param name="serial">By which the player can say what he has heard; 0 for what is not kept for him.</param>
    public void Send(Message message, int serial = 0)
    {
        var head = new SCPackageHead
        {
            cmd = message.Command,
            seq = message.Number,
            errno = message.Error,
            sn = serial,
            time = clock.Present.ToUnixTimeSeconds(),
        };
        var body = message.Body == null ? null : new SCPackageBody { data = message.Body };
        connection.Send(PackageCodec.Pack(new SCPackage { head = head, body = body }, connection.Cipher));
    }
}
