namespace Client;

/// <summary>The guilds' battle for cities.</summary>
[Pending]
[RegisterSystem(typeof(GuildCityBattleSys), isInitNeed: false)]
public sealed class GuildCityBattleSys : TCoreSystem<GuildCityBattleSys>
{
    public void Init() { }

    public bool IsTeamMate(SceneActor actor) => false;

    public BattleInfoMgr m_battleMgr { get; } = new();

    public BattleInfoMgr GetBattleInfoMgr() => m_battleMgr;

    /// <summary>The battle under way.</summary>
    public sealed class BattleInfoMgr
    {
        /// <summary>The city that is fought for.</summary>
        public int m_cityId;
    }

    public void InitActiveTimeInfo(ActiveTimeInfo info) { }

    public ActiveTimeInfo? GetActiveTimeInfo() => null;

    public int GetMyReviveTransmitID() => 0;

    public CityBattleState GetCurrentState() => CityBattleState.Rest;

    public bool InPrepareOrBattleTime() => false;

    /// <summary>Runs the callback once it is known who holds which city.</summary>
    public void RequestCityBattleInfo(Action? callback) => callback?.Invoke();

    public Dictionary<int, CbCityInfo> GetCityInfoDic() => [];

    public sealed record CbCityInfo(CityUserObject? owner, List<CityUserObject> attackers);
}
