/*
 * Keeps calls from older scripts working by giving them a harmless answer: the void methods do
 * nothing, and the others return a constant. Nothing here reads or changes state.
 */
namespace Client;

/// <summary>Names that scripts still call, though what they stood for is gone.</summary>
public static partial class WrapSys
{
    public static void WindowBaseLua_LoadLua(string fileName) { }

    public static void GuildSys_CheckOnXiwuProGress() { }

    public static void StoreSys_OpenStore(int ty) { }

    public static void ChunjieQianghongbao() { }

    public static void SanJieShiLian() { }

    public static void DiaoYu() { }

    public static void JingJiChang() { }

    public static void PVPSys_OpenPvpWin() { }

    public static void zhaocaimao_showCritItem(object? LS) { }

    public static void CardBattleSys_ShowRewardItems(int battleStatus, int battleID) { }

    public static void AdventureBattleSys_ShowRewardItems(int battleStatus, int battleID) { }

    public static void TarvoTools_ProfileTimerEnd(string name) { }

    /// <summary>
    /// Ignores the id, so a script that asks before opening a feature gets past the check.
    /// </summary>
    public static bool CheckHasOpen(EnumFunctionID id) => true;

    /// <summary>
    /// Gives nil to the script, not an empty list.
    /// </summary>
    public static List<Item>? CBattlePVPSys_GetBattlePriceItem(int rank, int rid) => null;

    public static List<int>? GetSingleJingzhouRewards() => null;
}
