namespace Client;

/// <summary>Whether the player may make or join a team. The callbacks are not used.</summary>
public sealed class MapTeamOptionRule : MapRuleBase
{
    private const int CreateText = 2620001;
    private const int MatchText = 2620002;
    private const int JoinText = 2620003;

    public static MapTeamOptionRule Instance { get; } = new();

    public bool CheckTeamCreate(Action? endCallBack) => Check(CreateText);

    public bool CheckTeamMatch(Action? endCallBack) => Check(MatchText);

    public bool CheckTeamJoin(Action? endCallBack) => Check(JoinText);

    private static bool Check(int text) => Current switch
    {
        enPworldMapType.enPworldMapType_HorseRace => Refuse(text, InRaceText),
        enPworldMapType.enPworldMapType_WeaponKingWaiting => Refuse(text, (int)EnumText.ET_KingsOfWeapons),
        enPworldMapType.enPworldMapType_JingzhouWaiting => Refuse(text, InOpenBattleText),
        _ => true,
    };
}
