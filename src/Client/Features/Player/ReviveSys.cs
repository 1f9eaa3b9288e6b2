namespace Client;

/// <summary>Ways back to one's feet.</summary>
[Pending]
[RegisterSystem(typeof(ReviveSys), isInitNeed: false)]
public sealed class ReviveSys : TCoreSystem<ReviveSys>
{
    /// <summary>What the hero pays to rise on the spot; null where there is no such way.</summary>
    public sealed class revieInfo
    {
        public ResReviveItem? btnInfo_coin, btnInfo_power;
    }

    /// <summary>The rule of the current map.</summary>
    public revieInfo m_stRevieInfo { get; } = new();

    public void MoneyRevive() { }

    public void PowerRevive() { }

    /// <summary>Restores the hero.</summary>
    public void OnHeroRevive(int reviveType) { }

    public void ReviveInSafeZone() { }

    public void SetReviveState(SceneActor actor, bool isOutFuben) { }
}
