namespace Client;

/// <summary>Escorts that one player runs alone.</summary>
[Pending]
[RegisterSystem(typeof(PVEEscortSys), isInitNeed: false)]
public sealed class PVEEscortSys : TCoreSystem<PVEEscortSys>
{
    public bool IsPVEEScortting => false;

    public void AddSpeedUpBuff() { }

    /// <summary>Runs on to the next point of the way.</summary>
    public void PerformSoloEscort(SceneActor hero, bool reportIndex) { }

    /// <summary>Asks whether to give up.</summary>
    public void PausePVEEscort() { }

    public string GetTaskTitle(string title) => title;
}
