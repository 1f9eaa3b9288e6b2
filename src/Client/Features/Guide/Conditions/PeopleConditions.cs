/*
 * Answers guide conditions about friends, flowers and guilds. The guild conditions ask GuildSys
 * afresh on each check and ignore the event's data, while the friend and flower conditions hand
 * that data to IsToldOrTrue.
 */
namespace Client;

public sealed class NewPlayerGuideStepConditionAddFriend : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd);

    public override bool CheckParam() => FriendSys.Instance.GetFriendList().Count > 0;
}

public sealed class NewPlayerGuideStepConditionSendFlower : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd);
}

/// <summary>The hero leads a guild (1) or doesn't (2).</summary>
public sealed class NewPlayerGuideStepConditionBeGuildLeader : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    public override bool CheckParam() => GetIntParam(0) switch { 1 => GuildSys.Instance.CheckIsLeader(), 2 => !GuildSys.Instance.CheckIsLeader(), _ => false };
}

public sealed class NewPlayerGuideStepConditionHaveGuild : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Parameter 0 is 1 for being in a guild and 0 for being in none; another number can't match.
    /// </summary>
    public override bool CheckParam() => (GuildSys.Instance.CheckHasJoinGuild() ? 1 : 0) == GetIntParam(0);
}
