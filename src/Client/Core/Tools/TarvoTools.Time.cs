namespace Client;

public static partial class TarvoTools
{
    private const int Hour = 3600;
    private const int Day = 86400;

    private static string Days => TextData.GetText(7760);

    private static string Hours => TextData.GetText(7761);

    private static string Minutes => TextData.GetText(7762);

    private static string Seconds => TextData.GetText(7763);

    private static string Year => TextData.GetText(7780);

    private static string Month => TextData.GetText(7781);

    private static string DayOfMonth => TextData.GetText(7782);

    /// <summary>With a leading zero below 10; "00" below 1.</summary>
    public static string GetNormalStr(int t) => t < 1 ? "00" : $"{t:00}";

    /// <summary>Clock text; without hours, whole hours are dropped.</summary>
    public static string GetSecToStr(int t, bool withHour) => withHour ? $"{GetNormalStr(t / Hour)}:{GetSecToShortStr(t)}" : GetSecToShortStr(t);

    public static string GetSecToShortStr(int t) => $"{GetNormalStr(t % Hour / 60)}:{GetNormalStr(t % 60)}";

    public static string GetTimeStringBySecond(int t) => GetTimeStrMinSec(t);

    /// <summary>Minutes, which may pass 59, and seconds.</summary>
    public static string GetTimeStrMinSec(long t) => $"{t / 60:00}:{t % 60:00}";

    public static string GetTimeStrHourMinSec(long t) => $"{t / Hour}:{t % Hour / 60:00}:{t % 60:00}";

    public static string GetTimeStrHourMin(long t) => GetTimeStrHourMin(t, true);

    /// <summary>The time of day; midnight reads 24 unless <paramref name="zero"/> is set.</summary>
    public static string GetTimeStrHourMin(long t, bool zero)
    {
        var hour = t % Day / Hour;
        return $"{(hour == 0 && !zero ? 24 : hour)}:{t % Hour / 60:00}";
    }

    public static string SecTo_xx_xx_xx(long t) => TextData.GetText(107009, [$"{t / Hour:00}", $"{t % Hour / 60:00}", $"{t % 60:00}"]);

    /// <summary>What is left in all its units; empty when nothing is.</summary>
    public static string GetLeftTimeStr(int t, bool isNeedHead)
    {
        if (t < 1)
        {
            return "";
        }
        var text = isNeedHead ? TextData.GetText(100953) + ": " : "";
        if (t >= Day)
        {
            text += $"{t / Day}{Days}";
        }
        if (t >= Hour)
        {
            text += $"{t % Day / Hour:00}{Hours}";
        }
        if (t >= 60)
        {
            text += $"{t % Hour / 60:00}{Minutes}";
        }
        if (t >= 60 || t % 60 > 0)
        {
            text += $"{t % 60:00}{Seconds}";
        }
        return FixLocalLeftTimeStr(text);
    }

    /// <summary>What is left in its largest unit.</summary>
    public static string GetLeftTimeStrSplitByADay(int t, bool isNeedHead, bool needColor)
    {
        if (t < 1)
        {
            return "";
        }
        var prefix = (needColor ? LeftTimeColor(t) : "") + (isNeedHead ? TextData.GetText(188075) : "");
        return FixLocalLeftTimeStr(prefix + t switch
        {
            >= Day => $"{t / Day}{Days}",
            >= Hour => $"{t / Hour:00}{Hours}",
            >= 60 => $"{t / 60:00}{Minutes}",
            _ => $"{t:00}{Seconds}",
        });
    }

    /// <summary>What is left in its two largest units, coloured, down to minutes.</summary>
    public static string GetLeftTimeStrByTimeScale(int t, bool isNeedHead)
    {
        if (t < 1)
        {
            return "";
        }
        var prefix = LeftTimeColor(t) + (isNeedHead ? TextData.GetText(188075) : "");
        return FixLocalLeftTimeStr(prefix + t switch
        {
            >= Day => $"{t / Day}{Days}{t % Day / Hour:00}{Hours}",
            >= Hour => $"{t / Hour:00}{Hours}{t % Hour / 60:00}{Minutes}",
            >= 60 => $"{t / 60:00}{Minutes}",
            _ => "",
        });
    }

    /// <summary>The two largest units, with plain numbers.</summary>
    public static string TransformTimeToString(long t) => t switch
    {
        >= Day => $"{t / Day}{Days}{t % Day / Hour}{Hours}",
        >= Hour => $"{t / Hour}{Hours}{t % Hour / 60}{Minutes}",
        < 60 => $"{t}{Seconds}",
        _ => $"{t / 60}{Minutes}{t % 60}{Seconds}",
    };

    /// <summary>Some editions write other units than the texts have.</summary>
    public static string FixLocalLeftTimeStr(string text)
    {
        if (text.Length == 0)
        {
            return text;
        }
        if (Version.Instance.CheckIsEuropeAndAmerica())
        {
            return WithUnits("d", "h", "m", "s");
        }
        return Version.Instance.CheckIsArabic() ? WithUnits(":", ":", ":", "") : text;

        string WithUnits(string day, string hour, string minute, string second) =>
            text.Replace(Days, day).Replace(Hours, hour).Replace(Minutes, minute).Replace(Seconds, second);
    }

    /// <summary>The device's clock in seconds since 1970.</summary>
    public static long GetNowUnixTime() => Clock.Calendar.GetUtcNow().ToUnixTimeSeconds();

    public static long GetTimeInterval(long unixTime) => unixTime == 0 ? 0 : GetNowUnixTime() - unixTime;

    /// <summary>How long ago something was, by the server's clock.</summary>
    public static string GetTimeStr(long unixTime) =>
        GetTimeStrHour(unixTime == 0 ? 0 : (TimerSys.Instance.GetCurrentDateMTimes() / 1000) - unixTime);

    /// <summary>An age in its largest unit.</summary>
    public static string GetTimeStrHour(long age) => age switch
    {
        0 => TextData.GetText(100344),
        < Hour => TextData.GetText(100341),
        < Day => age / Hour + TextData.GetText(100326),
        < 30 * Day => age / Day + TextData.GetText(100327),
        < 365 * Day => age / (30 * Day) + TextData.GetText(100328),
        _ => age / (365 * Day) + TextData.GetText(100343),
    };

    /// <summary>The device's calendar date of a timestamp.</summary>
    public static DateTime ConvertIntDateTime(long unixTime) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(unixTime), Clock.Calendar.LocalTimeZone);

    public static string GetTimeStrYear(long unixTime)
    {
        var date = ConvertIntDateTime(unixTime);
        if (Version.Instance.CheckIsArabic())
        {
            return $"{date.Day} {date.Hour}:00{GetArabicMonthStr(date.Month)}{date.Year}";
        }
        var day = $"{date.Year}{Year}{date.Month}{Month}{date.Day}";
        return Version.Instance.CheckIsEuropeAndAmerica() ? $"{day} {date.Hour}:00" : $"{day}{DayOfMonth}{date.Hour}{Hours}";
    }

    public static string GetTimeStrMonthDay(long unixTime)
    {
        var date = ConvertIntDateTime(unixTime);
        return Version.Instance.CheckIsArabic()
            ? $"{date.Day} {GetArabicMonthStr(date.Month)}"
            : $"{date.Month}{Month}{date.Day}{DayOfMonth}";
    }

    public static string GetTimeNeed(long unixTime, bool needYear, bool needMonth, bool needDay, bool needHour, bool needMin, bool needSec)
    {
        var date = ConvertIntDateTime(unixTime);
        return (needYear ? date.Year + Year : "") + (needMonth ? date.Month + Month : "") + (needDay ? date.Day + DayOfMonth : "")
            + (needHour ? date.Hour + Hours : "") + (needMin ? date.Minute + Minutes : "") + (needSec ? date.Second + Seconds : "");
    }

    public static string GetArabicMonthStr(int month) =>
        Version.Instance.CheckIsArabic() && month is >= 1 and <= 12 ? TextData.GetText(7940000 + month) : "";

    /// <summary>The words for 0 to 10.</summary>
    public static string? GetChineseNumeric(int n) => n is >= 0 and <= 10 ? TextData.GetText(1124 + n) : null;

    /// <summary>Letters that the star font draws as the stars of a level from 1 to 10.</summary>
    public static string? GetStar(int level) => level switch
    {
        >= 1 and <= 5 => new string('s', level),
        > 5 and <= 10 => new string('j', level - 5) + new string('s', 10 - level),
        _ => null,
    };

    /// <summary>Abroad a discount is the percentage taken off.</summary>
    public static int SetDiscountLocalize(int discount, int unit) =>
        Version.Instance.CheckIsOversea() ? Math.Max(0, (unit - discount) * 10) : discount;

    private static string LeftTimeColor(int t) => TextData.GetText(t >= Day ? 2615011 : 2615012);
}
