using tarvo_resource;

namespace Client;

/// <summary>What townspeople can do for the player.</summary>
public partial class TaskNPCSys
{
    /// <summary>The sign of a function's window; others have none.</summary>
    public static string IconForNPCFunc(ResNPCFunc function) => (NpcFuncType)function.type == NpcFuncType.Feature
        ? TableLoader.Instance.Find<ResOpenNewFunctionAdvance>(function.param1)?.SmallIcon ?? "" : "";

    public void ExecuteNpcFunc(ResNPCFunc function, SceneActor npc)
    {
        switch ((NpcFuncType)function.type)
        {
            case NpcFuncType.Travel:
                MapMgr.Instance.GoToMap(function.param1, null);
                break;
            case NpcFuncType.Feature when OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(function.param1, function.param2):
                CloseTaskNPCWindow();
                break;
        }
    }
}
