/*
 * Offers mini hero functions as static calls. Those that fetch lists, check a state or send a
 * request go straight to MiniHeroSys and hand back its result unchanged, so their rules live
 * there. The others work out texts from the tables, the marriage and the clock, or decide which of
 * a couple may act.
 */
namespace Client;

public static partial class WrapSys
{
    private static MiniHeroSys Minis => MiniHeroSys.Instance;

    public static List<MiniHeroSys.MiniHeroData> MiniHeroSys_GetMiniHeroList() => Minis.GetMiniHeroList();

    public static List<MiniHeroSys.MiniHeroData> MiniHeroSys_GetMiniHeroTableDataList() => Minis.MiniHeroTableDataList;

    public static void MiniHeroSys_SetCurrentMiniHero(int index) => Minis.SetCurrentMiniHero(index);

    public static MiniHeroSys.MiniHeroData? MiniHeroSys_GetCurrentMiniHero() => Minis.GetCurrentMiniHero();

    public static bool MiniHeroSys_CheckHasType(int id) => Minis.CheckHasType(id);

    public static bool MiniHeroSys_CheckHasAnyMiniHero() => Minis.CheckHasAnyMiniHero();

    public static void MiniHeroSys_SendAdoptReq(int id, LuaFunction? func) => Minis.SendAdoptReq(id, func);

    public static void MiniHeroSys_SendActivyReq(long guid, bool active, LuaFunction? func) => Minis.SendActiveReq(guid, active, func);

    public static void MiniHeroSys_SendBuyItemReq(int id, int num, LuaFunction? func) => Minis.SendBuyItemReq(id, num, func);

    public static bool MiniHeroSys_CheckActivedMiniHeroNumMax() => Minis.CheckActivedMiniHeroNumMax();

    public static bool MiniHeroSys_CheckPrimaryIconShowRedPoint() => Minis.CheckPrimaryIconShowRedPoint();

    /// <summary>An entry of a guest book, with its writer and whatever else it names.</summary>
    public static string MiniHeroGetMessageContent(string operatorName, SCTravelMsg message) => TableLoader.Instance.Find<ResTextRandom>(message.id) is { } row
        ? TextData.GetText((row.text ?? "").Replace("\\n", "\n", StringComparison.Ordinal), [operatorName, .. message.args]) : "";

    /// <summary>The name of one of the couple.</summary>
    public static string MiniHeroSys_GetNameByRid(long rid) => MarriageSys.Instance.GetCurMarriage() is not { } marriage ? CAccMgr.Instance.Name
        : rid == marriage.bride.rid ? marriage.bride.name : marriage.groom.name;

    /// <summary>How long ago a second was; nothing for one to come.</summary>
    public static string MiniHeroSys_GetTimeStr(long time)
    {
        const int Minute = 60, Hour = 3600, Day = 86400, DaysText = 100327, HoursText = 100326, EarlierText = 3370051, JustNowText = 3370050;
        // The cast drops the fraction: 90000 seconds are 1.04 days and show as 1, followed by the
        // days text.
        string Whole(double count, int text) => ((long)count).ToString(CultureInfo.InvariantCulture) + TextData.GetText(text);
        // The arms run from long to short and the first that fits wins. 7200 seconds give 2 with
        // the hours text, more than 60 but less than 3600 the earlier text, and 0 up to 60 the
        // just-now text.
        return (TimerSys.Instance.GetCurrentDoubleTime() - time) switch
        {
            >= Day and var past => Whole(past / Day, DaysText),
            >= Hour and var past => Whole(past / Hour, HoursText),
            > Minute => TextData.GetText(EarlierText),
            >= 0 => TextData.GetText(JustNowText),
            _ => "",
        };
    }

    /// <summary>Of a couple, only the one whom the mini hero likes better may act for it; the other one is told so.</summary>
    public static bool CheckSelfHasOperateRight(MiniHeroSys.MiniHeroData data)
    {
        const int TrustText = 6200020;
        // Without a marriage nobody else has a say, so the answer is yes. Within one, equal
        // affinity or a missing Own or Other makes the comparison false, which leads to the tip
        // and a refusal.
        if (MarriageSys.Instance.GetCurMarriage() == null || data.Own?.affinity > data.Other?.affinity)
        {
            return true;
        }
        BaseUI.ShowTips(TrustText);
        return false;
    }
}
