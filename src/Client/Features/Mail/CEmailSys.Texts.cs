namespace Client;

// A letter has no text of its own: it names a template and brings the arguments.
public sealed partial class CEmailSys
{
    public static ResEmailItem? GetEmailLabelById(int EmailLabelId) => TableLoader.Instance.Find<ResEmailItem>(EmailLabelId);

    /// <summary>Title, sender and text, filled in.</summary>
    public static ResEmailItem GetEmailTextTitle(int TextId, List<string> ValueStr) => GetEmailLabelById(TextId) is { } row
        ? STRToDigital(row, TextId == CEmailItem.ThaiReceipt && Version.Instance.CheckIsThailand() && ValueStr.Count > 1 ? ValueStr[..1] : ValueStr)
        : new();

    /// <summary>Each of the three texts counts its placeholders from 0. With too many or too few arguments none is filled.</summary>
    public static ResEmailItem STRToDigital(ResEmailItem row, List<string> ValueList)
    {
        const string Mark = "STR";
        var (title, name) = (CalculateSTRNum(row.title, Mark), CalculateSTRNum(row.name, Mark));
        return title + name + CalculateSTRNum(row.content, Mark) != ValueList.Count
            ? new() { title = row.title, name = row.name, content = row.content }
            : new()
            {
                ID = row.ID,
                day = row.day,
                title = TransferString(row.title, ValueList[..title]),
                name = TransferString(row.name, ValueList[title..(title + name)]),
                content = TransferString(row.content, ValueList[(title + name)..]),
            };
    }

    public static int CalculateSTRNum(string? text, string index) => text.AsSpan().Count(index);

    public static string TransferString(string resourceStr, List<string> valueList) =>
        valueList.Index().Aggregate(resourceStr, (text, value) => text.Replace($"#STR{value.Index}#", value.Item, StringComparison.Ordinal));

    public static string? TransfernText(string? text) => text?.Replace("\\n", "\n", StringComparison.Ordinal);

    public static string getDateBySecond(long sec) =>
        DateOf(sec).ToString(Version.Instance.CheckIsVietnam() || Version.Instance.CheckIsThailand() ? "dd-MM-yyyy" : "yyyy-MM-dd",
            CultureInfo.InvariantCulture);

    public static string LongDateFromSecond(long sec)
    {
        const int YearText = 7780, MonthText = 7781, DayText = 7782;
        var (date, edition) = (DateOf(sec), Version.Instance);
        var (year, month, day) = (TextData.GetText(YearText), TextData.GetText(MonthText), TextData.GetText(DayText));
        return edition.CheckIsArabic() ? $"{date.Day:00}{TarvoTools.GetArabicMonthStr(date.Month)}{date.Year}"
            : edition.CheckIsThailand() ? $"{day} - {date.Month:00} - {date.Year}"
            : edition.CheckIsVietnam() ? $"{day} {date.Day:00} {month} {date.Month:00} {year} {date.Year}"
            : $"{date.Year}{year}{date.Month:00}{month}{date.Day:00}{day}";
    }

    private static DateTime DateOf(long sec) => DateTime.UnixEpoch.AddSeconds(Math.Clamp(sec, 0, uint.MaxValue));
}
