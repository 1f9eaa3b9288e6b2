namespace Client;

/// <summary>Peace and war between players on open maps.</summary>
[Pending]
[RegisterSystem(typeof(PVPSys), isInitNeed: false)]
public sealed class PVPSys : TCoreSystem<PVPSys>
{
    /// <summary>The game's time of the hero's last hit.</summary>
    public float m_last_attack_time;

    /// <summary>Players below this level are not harmed.</summary>
    public static int PVP_NOVICEPLAYER_PROTECT_LEVEL => ConstantsData.GetIntValue(904007);

    /// <summary>Seconds for which an attacker stays an enemy.</summary>
    public const float PVP_TEMP_ENEMY_TIME = 30;

    /// <summary>The hero is at war with others.</summary>
    public bool m_IsPVPState => false;

    public int HeroEvilValue => 0;

    public bool m_IsInFight => false;

    public PvpModel HeroPVPState => PvpModel.Peace;

    /// <summary>1 and 2 for players who have killed too many; -1 for all others.</summary>
    public int GetEvilNameColor(int evilID) => -1;

    public int GetMinEvilValueByID(int id) => 0;

    /// <summary>Puts a player into the camp that the rules between players give him.</summary>
    public void SetActorCamp(SceneActor actor) { }

    public void CheckShowPlayerHP(SceneActor actor) { }

    /// <summary>Tells the server that the hero's fight with monsters began (1) or ended (0).</summary>
    public void CSStateChange(int state, bool force, Action? callback, bool isFromSingleMap) { }

    public void OnHeroLogin(SCWildPvpInfoRsp? info) { }

    /// <summary>Reckons anew on which side everybody stands.</summary>
    public void RefreshPVPCamp() { }

    /// <summary>Takes the rules of the current map.</summary>
    public void SetPvPModeFromTable() { }

    public void ShowEvilTips(int source) { }

    /// <summary>Who has beaten the hero; null when it was no player.</summary>
    public SceneActor? GetPvPKiller() => null;

    public int GetHeroEvilColor() => 0;

    public void RequestChangePVPModel() => BaseUI.ShowNotOpenYet();
}
