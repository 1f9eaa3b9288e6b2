/*
 * Gives the client one place to ask about the tournament. The map check, the texts and the exit
 * pass on to MapMgr, TextData and BaseUI, while the other queries answer with fixed values. The
 * duel and melee modules are made once, together with the system.
 */
namespace Client;

/// <summary>The tournament for the king of weapons.</summary>
[Pending]
[RegisterSystem(typeof(WeaponKingSys), isInitNeed: false)]
public sealed class WeaponKingSys : TCoreSystem<WeaponKingSys>
{
    public void ReLoginAndReconnectToWeaponKingCamp() { }

    /// <summary>
    /// Asks the map again at each read, so the answer follows a map change without any event.
    /// </summary>
    public bool IsInWeaponKingCampaign => MapMgr.Instance.IsWeaponKing();

    public WeaponKingDuelMgrModule DuelMgrModule { get; } = new();

    public bool CheckIsEnemy(long rid) => false;

    public bool IsInBingQiZhiWang => false;

    public bool IsInWeaponKingDuel => false;

    public int WeaponKingConfigType => 0;

    public string? GetWeaponKingText(int id, params string[] args) => TextData.GetText(id, args);

    /// <summary>The chest of the tournament can be reached from where the hero is.</summary>
    public bool CanNavToBoxPos() => false;

    public int CAMPAIGNID => -1;

    public void InitActiveTimeInfo(ActiveTimeInfo info) { }

    public ActiveTimeInfo? GetActiveTimeInfo() => null;

    public void ExitWeaponKingMap() => BaseUI.ShowNotOpenYet();

    public WeaponKingMeleeMgrModule MeleeMgrModule { get; } = new();
}
