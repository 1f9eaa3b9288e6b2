namespace Client;

/// <summary>What leads from one <see cref="WeaponKingState"/> to another.</summary>
public enum WeaponKingEvent
{
    SignUpStart = 0,
    ApplySuccess = 1,
    QuitSuccess = 2,
    EnterMeleeWaiting = 3,
    EnterMeleeStart = 4,
    EnterMeleeFinish = 5,
    EnterDuelWaiting = 6,
    EnterDuelStart = 7,
    EnterDuelFinish = 8,
    BattleStart = 9,
    BattleFinish = 10,
    Exit = 11,
}
