namespace Client;

/// <summary>Sends requests that cost something, and drops one while the answer to the last of its kind is awaited: a double click pays once.</summary>
internal sealed class PaidRequests
{
    private readonly HashSet<CS_CMD> _awaited = [];

    public void Send(CS_CMD command, CSPackageBody body, NetMsgCallBack onAnswer)
    {
        if (_awaited.Add(command))
        {
            CNetSys.Instance.SendNetMsg(
                command,
                body,
                answer =>
                {
                    _awaited.Remove(command);
                    onAnswer(answer);
                },
                () => _awaited.Remove(command));
        }
    }

    public void Clear() => _awaited.Clear();
}
