namespace Client;

public sealed partial class CChatSys
{
    private static readonly int[] m_KaohuoRank = [0, 1125, 1126, 1127, 1128];

    /// <summary>The channel's name in its colour, for the tip while a voice plays.</summary>
    public static string GetChannelLabel(ChatMessageType channel)
    {
        var (colour, name) = channel switch
        {
            ChatMessageType.World => ("[fff8f3][", 400015),
            ChatMessageType.Guild => ("[32c640][", 400016),
            ChatMessageType.Team => ("[cd8154][", 400632),
            ChatMessageType.Private => ("[ff9bd8][", 400017),
            ChatMessageType.Area => ("[71f6d8][", 1100046),
            ChatMessageType.Recruit => ("[ff9415][", 400633),
            ChatMessageType.Roar => ("[ff9415][", 62047),
            ChatMessageType.System => ("[ff9415][", 400014),
            _ => ("", 0),
        };
        return name == 0 ? "" : $"{colour}{TextData.GetText(name)}{TextData.GetText(62053)}]";
    }

    /// <summary>An announcement in words.</summary>
    public static string GetText(int id, List<string> stringArray)
    {
        const int FeastRanks = 266, Ranks = 267, RareFind = 279, Title = 305, Champion = 335, PairText = 2610526, Rare = 5;
        string Word(int index) => stringArray.ElementAtOrDefault(index) ?? "";
        int Whole(int index) => double.TryParse(Word(index), CultureInfo.InvariantCulture, out var number) ? (int)number : 0;
        string Pairs(int first) =>
            string.Concat(stringArray.Skip(first).Chunk(2).Where(pair => pair.Length == 2).Select(pair => TextData.GetText(PairText, pair)));
        if (TableLoader.Instance.Find<SystemInformation>(id)?.information is not { } template)
        {
            return $"[NO LABEL]{id}";
        }
        if (id == RareFind && Whole(2) < Rare)
        {
            Log.Error("Get high quality item Error!!");
        }
        return (id switch
        {
            FeastRanks => TextData.GetText(template, m_KaohuoRank.ElementAtOrDefault(Whole(0)) is > 0 and var rank ? TextData.GetText(rank) : "") + Pairs(1),
            Ranks => template + Pairs(0),
            306 or 307 or 336 or 337 => TextData.GetText(template, $"{Whole(0)}"),
            Title => TextData.GetText(template, Word(0), TextData.GetText(Whole(1) + EnumText.ET_NotAtThisHour)),
            Champion => TableLoader.Instance.Find<CardState>(Whole(1)) is { } general ? TextData.GetText(template, Word(0), general.championTitle) : "",
            RareFind => TextData.GetText(template, [Word(0), BaseUI.GetQualityColorByQuality(Whole(2)) + Word(1), .. stringArray.Skip(2)]),
            _ => TextData.GetText(template, stringArray),
        }).Replace("\\n", "\n");
    }
}
