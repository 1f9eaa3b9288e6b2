namespace Client;

/// <summary>Makes up names for heroes, and judges those that players choose.</summary>
public static class AuthCharacter
{
    /// <summary>The widest name.</summary>
    public const int MaxNameCharacter = 12;

    /// <summary>Names that are drawn before the rules or the words are given up.</summary>
    private const int MostTries = 1000;

    private static readonly Lock m_lock = new();
    private static Dictionary<RandNameType, List<int>> m_randRuleCounts = [];
    private static int[] m_nameEles = [];
    private static bool m_isInit;

    public enum RandNameType
    {
        PlayerMale = 1,
        PlayerFemale = 2,
        RobotMale = 3,
        RobotFemale = 4,
    }

    /// <summary>A name for a hero that <see cref="CheckChrName"/> accepts; empty when the tables give none.</summary>
    public static string GetRandChrName(RandNameType randType)
    {
        Init();
        return RandChrNames(randType);
    }

    /// <summary>0 for a good name, 1 for one with forbidden words, spaces or the brackets of tags, 2 for one that is too long.</summary>
    public static int CheckChrName(string chrName)
    {
        Init();
        var isBanned = CChatSys.Instance?.NameHaveBannedWord(chrName) == true || chrName.AsSpan().ContainsAny("[]<>");
        return TarvoTools.GetCharacterCount(chrName) > MaxNameCharacter ? 2 : isBanned ? 1 : 0;
    }

    /// <summary>Reads the tables of name parts and rules, once.</summary>
    public static void Init()
    {
        lock (m_lock)
        {
            if (m_isInit)
            {
                return;
            }
            m_isInit = true;
            m_nameEles = new int[GetRandomNameElementCount()];
            SetNameElesCount();
            SetRandRuleCount();
        }
    }

    private static int GetRandomNameElementCount() => TableLoader.Instance.Find<ResRandomName>(1)?.element.Count ?? 0;

    private static void SetNameElesCount()
    {
        foreach (var row in TableLoader.Instance.All<ResRandomName>())
        {
            for (var column = 0; column < Math.Min(row.element.Count, m_nameEles.Length); column++)
            {
                SetMaxNameEles(row.element[column], row.ID, column);
            }
        }
    }

    private static void SetMaxNameEles(string? value, int id, int column)
    {
        if (!string.IsNullOrEmpty(value))
        {
            m_nameEles[column] = Math.Max(m_nameEles[column], id);
        }
    }

    private static void SetRandRuleCount()
    {
        m_randRuleCounts = new() { [RandNameType.PlayerMale] = [], [RandNameType.PlayerFemale] = [] };
        foreach (var rule in TableLoader.Instance.All<ResRandomNameRule>())
        {
            m_randRuleCounts.GetValueOrDefault((RandNameType)rule.type)?.Add(rule.ID);
        }
    }

    private static string RandChrNames(RandNameType type)
    {
        if (m_randRuleCounts.GetValueOrDefault(type) is not { Count: > 0 } rules)
        {
            Log.Error($"There are no rules for names of the kind {type}.");
            return "";
        }
        for (var tries = 0; tries < MostTries; tries++)
        {
            var id = rules[Range(1, rules.Count + 1) - 1];
            if (TableLoader.Instance.Find<ResRandomNameRule>(id) is not { } rule)
            {
                Log.Warning("no rule " + id);
                continue;
            }
            var name = string.Concat(rule.element.Take(3).Select(column => column < 1 ? "" : RandNameEle(column - 1)));
            if (name.Length > 0 && CheckChrName(name) == 0)
            {
                return name;
            }
        }
        Log.Error($"No name of the kind {type} is allowed.");
        return "";
    }

    private static string RandNameEle(int column) =>
        column < m_nameEles.Length && m_nameEles[column] > 0
        && TableLoader.Instance.Find<ResRandomName>(Range(1, m_nameEles[column] + 1)) is { } row && column < row.element.Count
            ? row.element[column] : "";

    /// <summary>The upper bound is left out.</summary>
    private static int Range(int min, int max) => Dice.Shared.Next(min, max);
}
