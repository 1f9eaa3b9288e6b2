namespace Client;

/// <summary>Friendly duels between two players.</summary>
[Pending]
[RegisterSystem(typeof(QiecuoSys), isInitNeed: false)]
public sealed class QiecuoSys : TCoreSystem<QiecuoSys>
{
    public TarvoQiecuoState QiecuoState => TarvoQiecuoState.Out;

    public PlayerActor? QiecuoOpponent => null;

    public void QuitFightScene() { }

    /// <summary>Asks another player for a duel.</summary>
    public void SendQiecuoInviteTo(long rid) { }

    public void AskForSurrender() => BaseUI.ShowNotOpenYet();

    public void SendQiecuoSurrender() { }
}
