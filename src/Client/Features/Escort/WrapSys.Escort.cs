/*
 * Passes on whether PVEEscortSys has a solo escort under way.
 */
namespace Client;

public static partial class WrapSys
{
    public static bool PVEEscort_IsPVEEscorting() => PVEEscortSys.Instance.IsPVEEScortting;
}
