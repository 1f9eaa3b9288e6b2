namespace Client;

[Pending]
public enum CityBattleState
{
    None,
    Prepare,
}
