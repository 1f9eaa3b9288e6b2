namespace Server;

/// <summary>What a player is sent: the answer to the request of this number, or a push, whose number is 0.</summary>
internal sealed record Message(int Number, int Command, int Error, byte[]? Body)
{
    public static Message Push(CS_CMD command, SCPackageBody? body) => new(0, (int)command, 0, body == null ? null : Link.Encode(body).data);
}
