namespace Client;

/// <summary>Which functions of the game are open to the player.</summary>
[Pending]
[RegisterSystem(typeof(OpenFunctionAdvanceSys), isInitNeed: false)]
public sealed class OpenFunctionAdvanceSys : TCoreSystem<OpenFunctionAdvanceSys>
{
    public bool CheckConditionFitById(int id) => false;

    public int GetConditionLevelByFunction(EnumFunctionID id) => 0;

    public object? GetFunctionByID(EnumFunctionID id) => null;

    public void InitForbidSys(SCSysForbidRsp? forbidden) { }

    public void PullOpenedData() { }
}
