namespace Client;

/// <summary>Knows where to get what the player lacks.</summary>
[RegisterSystem(typeof(CMoneyNotEnoughSys), isInitNeed: false)]
public sealed class CMoneyNotEnoughSys : TCoreSystem<CMoneyNotEnoughSys>
{
    private const int ForTheGuide = 2;

    private int STRONG_WINDOW_STATE = 1;

    /// <summary>The ways to each resource that the player may see at his level, numbered from 0 in the order of the table.</summary>
    public Dictionary<int, List<Currencyguide>> GetResourceDic() => TableLoader.Instance.All<Currencyguide>()
        .Where(way => way.ID.type == ForTheGuide).GroupBy(way => way.lackitemid)
        .Where(ways => ways.First().apperencelevel is var function && (function == 0 || OpenFunctionAdvanceSys.Instance.isComeInToSysByLevel((EnumFunctionID)function)))
        .Index().ToDictionary(group => group.Index, group => group.Item.ToList());

    public void SetStrongWindowState(int state) => STRONG_WINDOW_STATE = state;

    public int GetStrongWindowState() => STRONG_WINDOW_STATE;
}
