namespace Client;

/// <summary>What moves a battle for Jing Province on.</summary>
public enum JZEvent
{
    ApplySuccess = 0,
    QuitSuccess = 1,
    BattleStart = 2,
    BattleFinish = 3,
    Exit = 4,
    NextRound = 5,
}
