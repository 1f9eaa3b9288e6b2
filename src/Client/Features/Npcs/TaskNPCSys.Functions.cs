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
                MapMgr.Instance.GoToMap(function.param1, LookAhead);
                break;
            case NpcFuncType.Feature when OpenFunctionAdvanceSys.Instance.TryOpenWindowForFunctionId(function.param1, function.param2):
                CloseTaskNPCWindow();
                break;
        }
    }

    /// <summary>Whoever runs through a gate runs on; with the camera as it was he would often run straight back.</summary>
    private static void LookAhead()
    {
        if (FollowCamera.m_VisualType != VisualType.DefaultVisual && ActorManager.Instance.GetHeroActor() is { } hero)
        {
            FollowCamera.m_OriginEulerAngles = FollowCamera.m_OriginEulerAngles with { Y = hero.viewComponent.EulerAngle.Y };
            EventSys.Instance.AddEventNow(EEventType.ResetMainCamera, false);
        }
    }
}
