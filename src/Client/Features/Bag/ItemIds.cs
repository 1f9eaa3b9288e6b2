namespace Client;

/// <summary>The items that the code knows by their number.</summary>
public static class ItemIds
{
    public const int Gold = 100000;
    public const int Stamina = 100010;
    public const int BoundDiamonds = 100030;
    public const int Diamonds = 100035;
    public const int Experience = 100040;
    public const int RefiningStone = 100120;
    public const int SkillPoints = 110000;
    public const int LotteryTicket = 40060;
}
