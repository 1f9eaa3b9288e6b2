namespace Server;

/// <summary>Somebody looks at a hero, who may be away. Each feature adds what it shows, and changes nothing.</summary>
public sealed record Viewed(Role Role, SCArenaOpponetModelInfoRsp Answer) : Deed(Role)
{
    public DetailInfo Detail => Answer.detailInfo;
}
