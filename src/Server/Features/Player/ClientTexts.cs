namespace Server;

/// <summary>Texts that the client keeps with a role: what the player has seen already, and the like.</summary>
internal sealed class ClientTexts(World world) : Feature
{
    private const int MostTexts = 200;
    private const int LongestText = 4000;
    private const int MostBytes = 48000;

    [Stored("ClientTexts+Kept")]
    private sealed class Kept
    {
        public Dictionary<int, string> Marks = [];
        public Dictionary<int, string> PlayerData = [];
    }

    /// <summary>The texts that the client sets and gets one by one, by their keys.</summary>
    public static Dictionary<int, string> MarksOf(Role role) => role.Get<Kept>().Marks;

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_SET)]
    private Answer Set(Role role, CSPackageBody request) =>
        Put(role.Get<Kept>().Marks, request.clientstoreSetReq?.type, request.clientstoreSetReq?.value);

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_GET)]
    private Answer Get(Role role, CSPackageBody request) =>
        new SCPackageBody { clientstoreGetRsp = new() { value = role.Get<Kept>().Marks.GetValueOrDefault(request.clientstoreGetReq?.type ?? 0, "") } };

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_PLAYER_STORE_SET)]
    private Answer SetPlayerData(Role role, CSPackageBody request) =>
        Put(role.Get<Kept>().PlayerData, request.clientPlayerStoreSetReq?.type, request.clientPlayerStoreSetReq?.value);

    [Answers(CS_CMD.CS_LOGIC_CMD_CLIENT_PLAYER_STORE_GET)]
    private Answer GetPlayerData(Session session, CSPackageBody request)
    {
        var answer = new SCClientPlayerStoreGetRsp();
        foreach (var (type, value) in session.Role?.Get<Kept>().PlayerData ?? [])
        {
            answer.list.Add(new() { type = type, value = value });
        }
        return new SCPackageBody { clientPlayerStoreGetRsp = answer };
    }

    private Answer Put(Dictionary<int, string> texts, int? type, string? value)
    {
        if (type is not { } key || value is not { Length: <= LongestText } || (texts.Count >= MostTexts && !texts.ContainsKey(key)))
        {
            world.Log("a client wants to keep too much");
            return CS_ERRNO.COMMON_UNDEFINED;
        }
        texts[key] = value;
        // All of them must fit into one answer.
        Refuse.If(texts.Values.Sum(System.Text.Encoding.UTF8.GetByteCount) > MostBytes);
        return Answer.Done;
    }
}
