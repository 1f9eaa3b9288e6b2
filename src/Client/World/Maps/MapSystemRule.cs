namespace Client;

/// <summary>Which features may be opened.</summary>
public sealed class MapSystemRule : MapRuleBase
{
    public static MapSystemRule Instance { get; } = new();

    public bool ZhengbaSys_CheckBtnOpen() => Current switch
    {
        enPworldMapType.enPworldMapType_HorseRace => Refuse(NotNowText, InRaceText),
        enPworldMapType.enPworldMapType_JingzhouWaiting => Refuse(NotNowText, (int)EnumText.ET_GatheringOfHeroes),
        _ => true,
    };
}
