namespace Client;

/// <summary>Which functions of the game are open to the player.</summary>
[Pending]
[RegisterSystem(typeof(OpenFunctionAdvanceSys), isInitNeed: false)]
public sealed class OpenFunctionAdvanceSys : TCoreSystem<OpenFunctionAdvanceSys>
{
    /// <summary>Runs once when the tip of a new function closes.</summary>
    public static Action? m_closeUnlockTipCB { get; set; }

    public bool CheckConditionFitById(int id) => false;

    public int GetConditionLevelByFunction(EnumFunctionID id) => 0;

    /// <summary>The player's level is high enough for a function.</summary>
    public bool isComeInToSysByLevel(EnumFunctionID id) => false;

    /// <summary>The level that a function opens at; the largest number for one that isn't known.</summary>
    public int GetConditionLevelByID(int id) => int.MaxValue;

    public object? GetFunctionByID(EnumFunctionID id) => null;

    public void InitForbidSys(SCSysForbidRsp? forbidden) { }

    public void PullOpenedData() { }

    /// <summary>Opens the window of a function; false, after a tip, when it can't be opened.</summary>
    public bool TryOpenWindowForFunctionId(int id, int param)
    {
        BaseUI.ShowNotOpenYet();
        return false;
    }
}
