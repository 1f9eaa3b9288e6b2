namespace Client;

/// <summary>Runes and gems: what is set into equipment.</summary>
[Pending]
public sealed class CFuWenSys
{
    /// <summary>The colour of a kind of gem; 30 more is that of its light.</summary>
    public static Color GetColorByType(int colorType) => Color.White;

    public static void OnFuWenInfoReqCallBack(SCPackage answer) { }
}
