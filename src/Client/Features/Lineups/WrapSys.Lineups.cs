/*
 * Passes static calls on to PhalanxSys.Instance, which must exist by then.
 */
namespace Client;

public static partial class WrapSys
{
    public static bool PhalanxSys_CheckRedPoint() => PhalanxSys.Instance.CheckPhalanxRedPoint();

    public static int PhalanxSys_GetCurAllPosLevel() => PhalanxSys.Instance.GetCurAllPosLevel();
}
