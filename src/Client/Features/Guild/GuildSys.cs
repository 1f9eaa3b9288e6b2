namespace Client;

/// <summary>The player's guild.</summary>
[Pending]
[RegisterSystem(typeof(GuildSys), isInitNeed: false)]
public sealed class GuildSys : TCoreSystem<GuildSys>
{
    /// <summary>The hero is in his guild's territory.</summary>
    public static bool b_InGuildScene { get; set; }

    public void ShowJiaRuBangPai(Action? callback) => BaseUI.ShowNotOpenYet();

    /// <summary>The wars that other guilds have declared.</summary>
    public List<SCGuildWildWarWarringOneState> m_MyGuildWaringStates { get; } = [];

    /// <summary>The main screen counts down to one of them.</summary>
    public bool m_bWildWaring { get; set; }

    /// <summary>Asks for the wars of the player's guild.</summary>
    public void GetMyGuildWildWarInfo(Action? callback) => callback?.Invoke();

    /// <summary>The player is in the paired drill, or waits for a partner.</summary>
    public bool IsInXiwu() => false;

    public XiwuState m_curXiwuState { get; set; }

    /// <summary>The hero's guild; empty without one.</summary>
    public string GetGuildName() => "";

    public void InitZhujiuRankData(SCPackage answer) { }

    public void InitMyWildGuildWarInfo(SCPackage answer) { }

    public void GetCommanderLs(Action? callback) { }

    public void InitMyGuildBuildTrainInfo(SCPackage answer) { }

    public void ShowCityBattleSignUpNotice(SCPackage answer) { }

    public void OnPushedGuildID(SCPackage answer) { }

    /// <summary>0 for a good name, 1 for one with a space or a bad word, 2 for none or too long a one.</summary>
    public static int CheckGuildNameIsEligible(string name)
    {
        const int MostLetters = 220004;
        return name.Length == 0 || TarvoTools.GetCharacterCount(name) > ConstantsData.GetIntValue(MostLetters) ? 2
            : name.AsSpan().ContainsAny(" []<>") || CChatSys.Instance?.NameHaveBannedWord(name) == true ? 1 : 0;
    }

    /// <summary>0 without a guild.</summary>
    public int GetSelfGuildID() => 0;

    public bool CheckHasJoinGuild() => GetSelfGuildID() != 0;

    public SCGuildInfoRsp? getGuildInfo() => null;

    /// <summary>Buys throws of the treasure tower's die.</summary>
    public void BuyTimes(int times) => BaseUI.ShowNotOpenYet();

    public void BuyRollByDiamondALL() => BaseUI.ShowNotOpenYet();

    public GuildMember? GetGuildMember(long rid) => null;

    public void JumpToGuild(GuildMenuType activity) => BaseUI.ShowNotOpenYet();

    public void ShowGuildUI(bool show) => BaseUI.ShowNotOpenYet();

    public void ShowGuildTreasureTowerWindow(bool show) => BaseUI.ShowNotOpenYet();

    public void ApplyJoinGuild(int guildId, string guildName) => BaseUI.ShowNotOpenYet();

    /// <summary>Who stands for the guild's mount in its territory.</summary>
    public int MountNPCId => 9999;

    public void PullGuildWildListData(int mode) => BaseUI.ShowNotOpenYet();

    /// <summary>The monster that stands for a guild's mount.</summary>
    public static int MountMonsterID => 0;

    public void PullGuildMembers(NetMsgCallBack? onPulled) => onPulled?.Invoke(new());

    public void InviteJoinGuild(long rid, Action? action) => BaseUI.ShowNotOpenYet();

    public void SengGuildRename(string name, Action? callback) => BaseUI.ShowNotOpenYet();

    public void GoToGuildLord(Possition? defaultPos, Action? endCreateCallBack, int guildID, string guildName, bool isXiwu) => BaseUI.ShowNotOpenYet();

    public void ShowMainGuildWindow(bool show, bool isFromMain) => BaseUI.ShowNotOpenYet();

    public List<GuildMember> GetMyGuildMemberList() => [];

    /// <summary>The guilds in the challenge, and the player's own among them.</summary>
    public List<SCGuildKHeroRankData> ZhujiuRanks => [];

    public SCGuildKHeroRankData? ZhujiuSelfRank => null;

    public int GetMyGuildLevel() => 0;
}
