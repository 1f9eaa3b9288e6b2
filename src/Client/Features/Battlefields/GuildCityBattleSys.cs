namespace Client;

/// <summary>The guilds' battle for cities.</summary>
[Pending]
[RegisterSystem(typeof(GuildCityBattleSys), isInitNeed: false)]
public sealed class GuildCityBattleSys : TCoreSystem<GuildCityBattleSys>
{
    public void Init() { }

    public bool IsTeamMate(SceneActor actor) => false;

    /// <summary>The city that is fought for; 0 for none.</summary>
    public int CurCityId => 0;
}
