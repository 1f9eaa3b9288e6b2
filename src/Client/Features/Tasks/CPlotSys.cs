namespace Client;

/// <summary>The talks that a level has in store.</summary>
[Pending]
public static class CPlotSys
{
    public static void InitPlot() { }

    public static bool CheckHasPlot(PlotTriggerType type) => false;
}
