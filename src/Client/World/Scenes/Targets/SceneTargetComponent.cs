/*
 * Builds the objectives of the current map from the table and keeps them subscribed to events
 * while the scene lasts. PreEnter picks the map id, creates the objectives and calls Init on each;
 * Leave calls Exit on each and empties both lists. Entry i of mSceneTargetsList belongs to row i
 * of mBattleTargetList.
 */
namespace Client;

/// <summary>The objectives of the level, stage by stage.</summary>
public sealed class SceneTargetComponent : ISceneComponent
{
    private const int Kill = 1, Reach = 2, Gather = 3;

    private bool _isBuilt;

    public bool isUpdate => true;

    /// <summary>Whose objectives they are; 0 where there are none.</summary>
    public int m_mapID { get; private set; }

    public List<ResbattleTarget> mBattleTargetList { get; } = [];

    /// <summary>The objectives of each of those rows.</summary>
    public List<List<BaseSceneTarget>> mSceneTargetsList { get; } = [];

    public void Init() { }

    public void PreEnter()
    {
        var maps = MapMgr.Instance;
        m_mapID = maps.isOnlineleFuben() || maps.isSingleFuben() ? maps.CurrentLevelID : maps.isMystery() ? maps.CurrentMapID : 0;
        getResBattleTargets(m_mapID);
        // Only now do the objectives start to listen; getResBattleTargets merely creates them, so
        // another caller of it has to call Init itself.
        mSceneTargetsList.ForEach(stage => stage.ForEach(target => target.Init()));
        // Must come after getResBattleTargets, which calls Leave and so resets the flag.
        _isBuilt = true;
    }

    public void QuickEnter() { }

    public void Enter()
    {
        // Builds only if PreEnter has not run since the last Leave; a second build would throw
        // away the progress counted so far.
        if (!_isBuilt)
        {
            PreEnter();
        }
    }

    public void Update() { }

    public void Leave()
    {
        // Exit has to come before the lists are cleared, or the handlers would stay registered
        // with nothing left here to remove them.
        mSceneTargetsList.ForEach(stage => stage.ForEach(target => target.Exit()));
        mBattleTargetList.Clear();
        mSceneTargetsList.Clear();
        _isBuilt = false;
    }

    public void getResBattleTargets(int mapID)
    {
        Leave();
        if (mapID != 0)
        {
            mBattleTargetList.AddRange(TableLoader.Instance.All<ResbattleTarget>().Where(row => row.ID.map == mapID).OrderBy(row => row.ID.rank));
            // Create gives null for an unknown type and OfType drops it, so a stage can hold fewer
            // objectives than its row names.
            mSceneTargetsList.AddRange(mBattleTargetList.Select(row => row.target.Select(Create).OfType<BaseSceneTarget>().ToList()));
        }
    }

    private static BaseSceneTarget? Create(ResSceneTarget row) => row.type switch
    {
        Kill => new KillMonsterTarget(row),
        Reach => new ReachPassnBatchTarget(row),
        Gather => new CollectionTarget(row),
        _ => null,
    };
}
