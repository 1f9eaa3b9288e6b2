namespace Client;

/// <summary>Friendly duels between two players.</summary>
[Pending]
[RegisterSystem(typeof(QiecuoSys), isInitNeed: false)]
public sealed class QiecuoSys : TCoreSystem<QiecuoSys>
{
    public TarvoQiecuoState QiecuoState => TarvoQiecuoState.Out;

    /// <summary>A duel is under way.</summary>
    public bool IsFighting => QiecuoState == TarvoQiecuoState.Fighting;

    public void QuitFightScene() { }

    /// <summary>Asks another player for a duel.</summary>
    public void SendQiecuoInviteTo(long rid) { }
}
