/*
 * Hands the mail system's red point check to callers of WrapSys.
 */
namespace Client;

public static partial class WrapSys
{
    public static bool CEmailSys_ChecRedPoinit() => CEmailSys.Instance.checkRedPoint();
}
