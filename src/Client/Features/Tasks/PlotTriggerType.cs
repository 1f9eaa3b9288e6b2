namespace Client;

/// <summary>What begins a talk in a level.</summary>
public enum PlotTriggerType
{
    PTT_PlayerInscene = 1,
}
