namespace Client;

/// <summary>The tournament for the king of weapons.</summary>
[Pending]
[RegisterSystem(typeof(WeaponKingSys), isInitNeed: false)]
public sealed class WeaponKingSys : TCoreSystem<WeaponKingSys>
{
    public void ReLoginAndReconnectToWeaponKingCamp() { }

    public bool IsInWeaponKingCampaign => MapMgr.Instance.IsWeaponKing();

    public WeaponKingDuelMgrModule DuelMgrModule { get; } = new();

    public bool IsInWeaponKingDuel => false;
}
