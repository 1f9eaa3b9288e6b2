namespace Client;

/// <summary>A kind with its parameters: a row of the guide's conditions, or something that just happened and may move the guide on.</summary>
public class NewPlayerGuideStepConditionData
{
    public NewPlayerGuideConditionType m_type;
    public List<string> m_params = [];

    /// <summary>What a distance trigger tells: distances by their keys.</summary>
    public Dictionary<int, List<float>>? m_dictpars;

    /// <summary>The row; 0 for what happened.</summary>
    public int m_ID;

    /// <summary>What ends a step is offered once more, and may begin the next.</summary>
    public bool m_circle;
    public int m_circleCount;

    /// <summary>What the step hands out.</summary>
    public List<tarvo_resource.Item> items = [];

    /// <summary>Seconds until the step's button is pressed for the player; below 1 for never.</summary>
    public int m_limitTime;
    public int m_isAutoTask;

    /// <summary>Only the step's own button can be pressed.</summary>
    public bool m_needLock = true;

    public NewPlayerGuideStepConditionData() { }

    public NewPlayerGuideStepConditionData(int id)
    {
        if (TableLoader.Instance.Find<ResGuideStepCondition>(id) is { } row)
        {
            Init(row);
        }
    }

    public NewPlayerGuideStepConditionData(NewPlayerGuideConditionType type, IEnumerable<string> pars) => Init(type, pars);

    public NewPlayerGuideStepConditionData(NewPlayerGuideConditionType type, List<int> pars) => Init(type, pars);

    public NewPlayerGuideStepConditionData(NewPlayerGuideConditionType type, Dictionary<int, List<float>> pars) => (m_type, m_dictpars) = (type, pars);

    public void Init(ResGuideStepCondition rgsc)
    {
        m_type = (NewPlayerGuideConditionType)rgsc.type;
        m_ID = rgsc.ID;
        m_circle = rgsc.circle == 1;
        m_needLock = rgsc.unlock == 1;
        (items, m_limitTime, m_isAutoTask) = (rgsc.item, rgsc.limitTime, rgsc.autoTask);
        m_params.AddRange(rgsc.param);
    }

    public void Init(NewPlayerGuideConditionType type, IEnumerable<string> pars)
    {
        m_type = type;
        m_params.AddRange(pars);
    }

    public void Init(NewPlayerGuideConditionType type, List<int> pars) => Init(type, pars.Select(value => $"{value}"));

    public string GetStringParam(int index) => m_params.ElementAtOrDefault(index) ?? "";

    public int GetIntParam(int index) => int.TryParse(GetStringParam(index), out var value) ? value : 0;

    public bool GetBoolParam(int index) => GetIntParam(index) == 1;

    /// <summary>The member of that very name; the one with value 0 when there is none. Digits are no name.</summary>
    public T GetEnumParam<T>(int index)
        where T : struct, Enum => NamesOf<T>.Values.GetValueOrDefault(GetStringParam(index));

    public int GetParamsCount() => m_params.Count;

    public bool IsParamsContains(string value) => m_params.Contains(value);

    /// <summary>Whether the other condition is of the same kind and has each parameter of this one in the same place; it may have more.</summary>
    public bool Equals(NewPlayerGuideStepConditionData npgtd) => m_type == npgtd.m_type && m_params.SequenceEqual(npgtd.m_params.Take(m_params.Count));

    private static class NamesOf<T>
        where T : struct, Enum
    {
        public static readonly Dictionary<string, T> Values = Enum.GetNames<T>().ToDictionary(name => name, Enum.Parse<T>);
    }
}
