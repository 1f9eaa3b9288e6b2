namespace Client;

/// <summary>What the server says of the room that the player has entered last, and of the host.</summary>
public sealed class VoiceChannelInfo
{
    public string host_name = "";

    /// <summary>The names of those who speak.</summary>
    public List<string> role_name = [];
    public int channel_type, speak_type = 1, host_avatar;

    /// <summary>When the members may be called again.</summary>
    public long outTS;
    public long host_rid;
    public bool has_pull_outTS;
    public List<VoiceRidJob> Role_Job = [];

    public void SetData(SCVoiceEnterChannel room)
    {
        has_pull_outTS &= room.channel_type == channel_type;
        role_name = room.role_name_list;
        channel_type = room.channel_type;
        speak_type = room.speak_type;
        Role_Job = room.channel_man;
    }

    public void SetData(int channelType) => (role_name, channel_type) = ([], channelType);

    public void SetHostData(string? hostName, long rid, int avatar) => (host_name, host_rid, host_avatar) = (hostName ?? "", rid, avatar);

    public void SetMember(VoiceRidJob member, bool isInRoom)
    {
        Role_Job.RemoveAll(known => known.rid == member.rid);
        if (isInRoom)
        {
            Role_Job.Add(member);
        }
    }
}
