/*
 * Runs the waiting area through the steps of JingZhouFieldMap, adding a log line before the map is
 * prepared and two windows of its own.
 */
namespace Client;

/// <summary>Where fighters for Jing Province wait for their battle.</summary>
public sealed class JingZhouWaitMap : JingZhouFieldMap
{
    public static JingZhouWaitMap Instance { get; } = new();

    protected override enPworldMapType Kind => enPworldMapType.enPworldMapType_JingzhouWaiting;

    public override void PrepareEnterMap(SCPackage? msg, MapDataBase dataBase)
    {
        Log.Info("jingzhou prepare enter map:wait");
        base.PrepareEnterMap(msg, dataBase);
    }

    /// <summary>
    /// One flag drives both windows, so whoever opens them must call again with false to close
    /// them.
    /// </summary>
    public override void InitOverLay(bool open)
    {
        base.InitOverLay(open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.HeroicAssembly_wait_ui_window, open);
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.play_ui_window, RessType.RT_FightWindow, open);
    }
}
