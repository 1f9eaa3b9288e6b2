/*
 * Looks up rows of the data tables for scripts, either by the names of table and key class or
 * through typed shortcuts. The named route goes from RecordClass to TableLoader_GetTable to Find;
 * a key of several numbers is first built by reflection, with the numbers in the order of the
 * key's constructor. The typed methods pass their key straight to TableLoader.Instance.Find and
 * mostly hand on null for a missing row. Those that return a field either substitute a default or
 * use RowOf, which throws.
 */
namespace Client;

/// <summary>Rows of the tables. One that is missing is nil, unless a field of it is asked for.</summary>
public static partial class WrapSys
{
    /// <param name="type">The table's full name, such as "tarvo_resource.ResItemsList".</param>
    public static Table? TableLoader_GetTable(string type) =>
        RecordClass(type) is { } table && table.IsAssignableTo(typeof(ITableContainer)) ? TableLoader.Instance.GetTable(table) : null;

    /// <summary>
    /// An unknown table name and a missing row both come back as null, so a misspelt name looks
    /// like an absent row.
    /// </summary>
    public static WireRecord? TableLoader_GetEntry(string type, object? key) => TableLoader_GetTable(type)?.Find(key);

    /// <summary>A row whose key is a record of several numbers.</summary>
    public static WireRecord? TableLoader_GetEntry(string _tableType, string _idType, int[] _keys) => TableLoader_GetEntry(
        _tableType, Activator.CreateInstance(RecordClass(_idType) ?? throw new LuaException($"there is no key called {_idType}"), [.. _keys.Cast<object>()]));

    /// <summary>
    /// A missing constant reads as 0, which the caller can't tell from a stored 0.
    /// </summary>
    public static float GetConstantValue(int ID) => TableLoader.Instance.Find<Constant>(ID)?.value ?? 0;

    public static ResItem? GetItem(int id) => TableLoader.Instance.Find<ResItem>(id);

    public static ResItem? CardBattleSys_GetItemByID(int id) => GetItem(id);

    public static ResItem? AdventureBattleSys_GetItemByID(int id) => GetItem(id);

    public static ResMall? GetMallItem(int mallId) => TableLoader.Instance.Find<ResMall>(mallId);

    public static ResMall? MallSys_GetResItem(int id) => GetMallItem(id);

    public static Currencyguide? GetCurrencyGuide(int id, int type) => TableLoader.Instance.Find<Currencyguide>(new CurrencyguideID { id = id, type = type });

    /// <summary>
    /// Takes two steps: constant 8888 holds the id of the award, and that id then finds the row.
    /// Changing the constant changes the award without touching code.
    /// </summary>
    public static AwardItem? LuaSystemRoot_GetSuperVipAwardItem() => TableLoader.Instance.Find<AwardItem>(ConstantsData.GetIntValue(8888));

    public static Task? TaskSys_GetTask(int id) => TableLoader.Instance.Find<Task>(id);

    public static Task? GetLocalTaskById(int id) => TaskSys_GetTask(id);

    /// <summary>
    /// Throws if there is no such monster, as does GetMonsterIconByID, because a name or icon is
    /// wanted at once and not a row to test.
    /// </summary>
    public static string GetMonsterNameByID(int id) => RowOf<ResMonster>(id).name;

    public static string GetMonsterIconByID(int id) => RowOf<ResMonster>(id).head;

    /// <summary>
    /// Index 1 is the second value, so a row that exists must hold at least two. A missing row
    /// gives 0, and the cast cuts off a fraction.
    /// </summary>
    public static int Buff_GetBuffEffectmiscValue1(int buffid) => (int)(TableLoader.Instance.Find<ResBuff>(buffid)?.effectmiscValue[1] ?? 0);

    public static string? GetEquipBuffStr(int id) => TableLoader.Instance.Find<ResBuff>(id)?.remark;

    public static ResQuizz? QuizzSys_GetCurQuizz(int type, int seq) => TableLoader.Instance.Find<ResQuizz>(new ResQuizzID(type, seq));

    public static ResCardBattle? CardBattleSys_GetCardBattleByID(int id) => TableLoader.Instance.Find<ResCardBattle>(id);

    public static ResAdventure? AdventureBattleSys_GetCardBattleByID(int id) => TableLoader.Instance.Find<ResAdventure>(id);

    public static int CardBattleSys_GetMaxBattleRefreshTimes() => ConstantsData.GetIntValue(EnumConstants.CardBattle_MaxBattleRefreshTimes);

    public static int AdventureBattleSys_GetMaxBattleRefreshTimes() => ConstantsData.GetIntValue(EnumConstants.AdventureBattle_MaxBattleRefreshTimes);

    public static ResBattlePrize? GetResPrizeData(int type, int rank) => TableLoader.Instance.Find<ResBattlePrize>(new BattlePrizeID(type, rank));

    public static ResGonghuiMount? GetResGonghuiMount(int id) => TableLoader.Instance.Find<ResGonghuiMount>(id);

    public static ResGonghuiMountTarget? GetResGonghuiMountTarget(int id) => TableLoader.Instance.Find<ResGonghuiMountTarget>(id);

    public static ResShenqi? GetArtifactInfo(int type, int grade, int star) => TableLoader.Instance.Find<ResShenqi>(new ResShenqiID(type, grade, star));

    public static ResShenbing? HolySys_GetResShenBingByID(int id) => TableLoader.Instance.Find<ResShenbing>(id);

    public static ResShenBingLib? HolySys_GetResShenBingLibByID(int id) => TableLoader.Instance.Find<ResShenBingLib>(id);

    public static ResPetAwake? PetSys_GetPetAwake(int id) => TableLoader.Instance.Find<ResPetAwake>(id);

    public static ResResonance? GetResonanceData(int id) => TableLoader.Instance.Find<ResResonance>(id);

    /// <summary>
    /// The script names only the type; the level is the player's own at the time of the call, so
    /// the result can change after a level-up.
    /// </summary>
    public static ResLevelReward? PVEEscort_GetReward(int id) =>
        TableLoader.Instance.Find<ResLevelReward>(new ResLevelRewardID { level = CAccMgr_Level, type = id });

    /// <summary>What the fortune cat gives for so many feeds: the gold of the last step that is reached.</summary>
    public static int GetGoldCoinNumFromFeedTimes(int num)
    {
        var steps = TableLoader.Instance.All<ResZhaoCaiMao>();
        // Pairs each step with the next and takes the first pair that encloses num, so the rows
        // must be in rising order of ID. With steps 1, 5 and 10, num 7 lies between 5 and 10 and
        // earns the gold of step 5. For 12 no pair fits, the default pair has a null First, and
        // the last step counts.
        return (steps.Zip(steps.Skip(1)).FirstOrDefault(pair => pair.First.ID <= num && num < pair.Second.ID).First ?? steps[^1]).num;
    }

    private static T RowOf<T>(int id)
        where T : WireRecord, INumberedRow =>
        TableLoader.Instance.Find<T>(id) ?? throw new LuaException($"there is no {typeof(T).Name} {id}");

    /// <summary>
    /// Finds classes by full name in the assembly of ResItem, and lets through only those derived
    /// from WireRecord, so a script can't name an arbitrary class.
    /// </summary>
    private static Type? RecordClass(string name) => typeof(ResItem).Assembly.GetType(name) is { } type && type.IsSubclassOf(typeof(WireRecord)) ? type : null;
}
