namespace Server;

/// <summary>One player on the logic or area service: the connection, and the answers that were given on it and its forerunners.</summary>
internal sealed class Link(Connection connection, Dictionary<int, KeptAnswer> answers, TimeProvider time)
{
    private const int MostAnswers = 200;

    public Connection Connection => connection;

    public Dictionary<int, KeptAnswer> Answers => answers;

    public void Push(CS_CMD command, SCPackageBody body) => Send((int)command, 0, 0, body);

    /// <summary>Answers a request, and remembers the answer for the case that the request comes again.</summary>
    public void Answer(KeptAnswer answer)
    {
        if (answers.Count >= MostAnswers)
        {
            answers.Remove(answers.Keys.Min());
        }
        answers[answer.Number] = answer;
        Repeat(answer);
    }

    public void Repeat(KeptAnswer answer) =>
        Send(answer.Command, answer.Number, answer.Error, answer.Body == null ? null : new() { data = answer.Body });

    private void Send(int command, int number, int error, SCPackageBody? body)
    {
        var head = new SCPackageHead { cmd = command, seq = number, errno = error, time = time.GetUtcNow().ToUnixTimeSeconds() };
        connection.Send(PackageCodec.Pack(new SCPackage { head = head, body = body }, connection.Cipher));
    }
}
