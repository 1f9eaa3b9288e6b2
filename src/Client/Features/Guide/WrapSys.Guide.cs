namespace Client;

/// <summary>The tutorial, for scripts.</summary>
public static partial class WrapSys
{
    public static bool InPlayerGuide(int id) => NewPlayerGuideSys.Instance.GetCurGuide()?.ID?.ModuleID == id;

    /// <summary>-1 while no guide runs.</summary>
    public static int GetCurPlayerGuideModule() => NewPlayerGuideSys.Instance.GetCurGuide()?.ID?.ModuleID ?? -1;
}
