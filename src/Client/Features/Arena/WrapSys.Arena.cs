/*
 * Forwards static calls to the arena and PVP systems, reading their state at each call; the evil
 * info is a new snapshot every time.
 */
namespace Client;

public static partial class WrapSys
{
    public static void ArenaSys_OpenArenaInfoWindow() => ArenaSys.OpenArenaInfoWindow();

    public static bool PVPSys_GetPVPState() => PVPSys.Instance.m_IsPVPState;

    public static bool PVPSys_IsInFight() => PVPSys.Instance.m_IsInFight;

    public static object PVPSys_EvilInfo() =>
        new EvilInfo(PVPSys.Instance.m_HeroEvilValue, PVPSys.Instance.GetDebuffStrByEvil(PVPSys.Instance.m_HeroEvilValue, true));
}
