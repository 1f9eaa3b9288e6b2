namespace Client;

public static partial class WrapSys
{
    public static void CDragRotate_RandomAnim(Node? trans, bool force, int sex) => trans?.Get<CDragRotate>()?.RandomAnim(force, (Sex)sex);

    /// <summary>Scripts can't switch depth of field on: it is off after every call.</summary>
    public static void Postprocess_ToggleDOF(bool enable) => FollowCamera.m_EnableDOF = false;
}
