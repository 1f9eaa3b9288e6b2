namespace Client;

/// <summary>Somebody who can be invited.</summary>
public sealed class TeamInviteInfo
{
    public long rid;
    public string name = "";
    public int avatar;
    public int level;
    public int fight;
    public bool isFriend;
    public bool married;

    /// <summary>The time until he can be invited again.</summary>
    public TimeValue m_time = new();

    public TeamInviteInfo SetFriend(FriendInfo friend)
    {
        (fight, married) = (friend.fight, friend.is_married == 1);
        return Set(friend.rid, friend.name, friend.avatar, friend.level, true);
    }

    public TeamInviteInfo SetGuildMember(GuildMember member)
    {
        (fight, married) = (member.fight, member.is_married == 1);
        return Set(member.rid, member.name, member.avatar, member.level, false);
    }

    public TeamInviteInfo SetPlayerData(ScenePlayerData playerData)
    {
        (fight, married) = (FightOf(playerData), playerData.m_isMarried);
        return Set(playerData.m_ID, playerData.m_name, playerData.m_avatar, playerData.m_level, false);
    }

    public TeamInviteInfo SetCRoleData(CRoleInfo roleInfo)
    {
        if (ActorManager.Instance.GetActorByID(roleInfo.m_roleId) is SceneActor { attributeComponent.scenePlayerData: { } inSight })
        {
            fight = FightOf(inSight);
        }
        return Set(roleInfo.m_roleId, roleInfo.m_roleName, roleInfo.m_roleIco, roleInfo.m_roleLevel, false);
    }

    private static int FightOf(ScenePlayerData player) => (int)(player.m_areaInfo?.m_property?.fight ?? 0);

    private TeamInviteInfo Set(long id, string called, int looks, int reached, bool asFriend)
    {
        rid = id;
        name = called;
        avatar = looks;
        level = reached;
        isFriend = asFriend;
        m_time = TeamSys.Instance.CoolDownOf(id);
        return this;
    }
}
