/*
 * Decides whether a guide step may go on by what happens in scenes and fights. Conditions about
 * the present moment read the singletons for game state, map, level and scene; others take the
 * event data handed to IsEligible, and some accept either. Pass and batch, read from the current
 * scene state, mark how far a level has come. Parameters are read by index, and in several classes
 * one of them chooses the comparison, with an unknown choice giving false.
 */
namespace Client;

public sealed class NewPlayerGuideStepConditionEnterScene : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    public override bool CheckParam() => (int)GameStateMgr.Instance.GetCurStateType() == GetIntParam(0);
}

public sealed class NewPlayerGuideStepConditionDoor : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0, 1);
}

/// <summary>The fight of a level has begun: of any, or of one.</summary>
public sealed class NewPlayerGuideStepConditionEnterLevel : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// All must be true together: the scene flag is set, the fight is of the Fuben type, and
    /// parameter 1 is 0 or the current level's id. If a certain level is asked for and there is no
    /// current level data, the answer is false.
    /// </summary>
    public override bool CheckParam() => CBaseGameType.m_insceneOver && CFightInfoSys.Instance.getFightType() == FightType.TYPE_Fuben
        && (GetIntParam(1) == 0 || CFuBenSys.Instance.getCurrentFightLevelData()?.m_ID == GetIntParam(1));
}

/// <summary>The level that follows one is open.</summary>
public sealed class NewPlayerGuideStepConditionCompleteLevel : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam(npgtd);

    /// <summary>
    /// With parameter 0 true, the level named by parameter 1 supplies the key for a second lookup:
    /// its chapter id modulo 100 (203 becomes 3), the stage from its map row, or 0 without a row,
    /// and its difficulty. The condition holds when that lookup finds a level.
    /// </summary>
    public bool CheckParam(NewPlayerGuideStepConditionData? npgtd) => GetBoolParam(0) && CFuBenSys.Instance.getLevelDataById(GetIntParam(1)) is { } level
        && CFuBenSys.Instance.getLevelDataByStage(level.m_chapterId % 100, TableLoader.Instance.Find<tarvo_resource.map>(level.m_ID)?.stage ?? 0,
            level.m_difficult) != null;
}

public sealed class NewPlayerGuideStepConditionEnterFuben : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd, 0);

    public override bool CheckParam() => MapMgr.Instance.CurrentMapID == GetIntParam(0);
}

/// <summary>The level has come to a pass and batch.</summary>
public sealed class NewPlayerGuideStepConditionNextState : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();

    /// <summary>
    /// Both numbers must match exactly, so it stops holding once the level moves to another batch.
    /// A scene controller of another type gives false.
    /// </summary>
    public override bool CheckParam() => SceneSys.Instance.curSceneController is SceneSinglePlayerComponent { CurrentGameType.m_state: var state }
        && (state.m_pass, state.m_batch) == (GetIntParam(0), GetIntParam(1));
}

public sealed class NewPlayerGuideStepConditionKillMonster : NewPlayerGuideStepCondition
{
    private const int PastBatch = 3;

    /// <summary>
    /// Data of this condition's own type is compared by parameters 0 and 1, and in mode 3 by 2 as
    /// well. Anything else, null included, goes to CheckParam, which is true in mode 3 alone; modes
    /// 1 and 2 therefore need an event.
    /// </summary>
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => npgtd?.m_type != m_type ? CheckParam() : GetIntParam(0) switch
    {
        1 or 2 => CheckParam(npgtd, 0, 1),
        PastBatch => CheckParam(npgtd, 0, 1, 2),
        _ => false,
    };

    /// <summary>
    /// The fight must be strictly past the given batch. With parameters 3, 2, 4, pass 2 batch 4
    /// fails, while pass 2 batch 5 and pass 3 batch 1 hold.
    /// </summary>
    public override bool CheckParam() => GetIntParam(0) == PastBatch && GameStateMgr.Instance.GetState(EGameStateType.GameState) != null
        && SceneSys.Instance.curSceneController?.getCurrentState() is { } state
        && (state.m_pass > GetIntParam(1) || (state.m_pass == GetIntParam(1) && state.m_batch > GetIntParam(2)));
}

/// <summary>Holds at once: whoever tells of it waits for nothing else.</summary>
public sealed class NewPlayerGuideStepConditionRageFull : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => true;

    public override bool CheckParam() => true;
}

/// <summary>No number of stars was ever settled, so it never holds.</summary>
public sealed class NewPlayerGuideStepConditionObtainStar : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam();
}

public sealed class NewPlayerGuideStepConditionTriggerQTE : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => IsToldOrTrue(npgtd);
}

/// <summary>Among the monsters of the present batch is one of at least (1), at most (2) or exactly (3) a quality.</summary>
public sealed class NewPlayerGuideStepConditionTriggerMonster : NewPlayerGuideStepCondition
{
    /// <summary>
    /// An event of this type brings its own list of qualities as text; otherwise the list is made
    /// from the current scene.
    /// </summary>
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => npgtd?.m_type == m_type ? CheckParam(npgtd.GetStringParam(0)) : CheckParam();

    public override bool CheckParam() => CheckParam(GetGameMonstersQualities());

    /// <summary>
    /// One fitting quality is enough. With parameters 1 and 4, the text "2,4," holds through the 4;
    /// the empty piece after the last comma does not parse and is passed over, so an empty text
    /// gives false.
    /// </summary>
    public bool CheckParam(string str) => str.Split(',').Any(piece => int.TryParse(piece, out var quality) && GetIntParam(0) switch
    {
        1 => quality >= GetIntParam(1),
        2 => quality <= GetIntParam(1),
        3 => quality == GetIntParam(1),
        _ => false,
    });

    /// <summary>
    /// Writes each quality with a comma behind it, the form that CheckParam splits. Map items count
    /// when they are monster points of the current pass and batch, and ids without a table row are
    /// left out.
    /// </summary>
    public static string GetGameMonstersQualities() => SceneSys.Instance.curSceneController?.getCurrentState() is not { } state ? "" : string.Concat(
        (LoadingState.m_reqmap?.m_mapItemList ?? [])
            .Where(item => item.m_pointType == (int)PointType.PT_Monster && (item.m_pass, item.m_batch) == (state.m_pass, state.m_batch))
            .Select(item => TableLoader.Instance.Find<tarvo_resource.ResMonster>(item.m_id)).Where(row => row != null).Select(row => $"{row!.quality},"));
}

/// <summary>So many are near enough, counted under keys above (1), below (2) or at (3) a number.</summary>
public sealed class NewPlayerGuideStepConditionMonsterDistance : NewPlayerGuideStepCondition
{
    public override bool IsEligible(NewPlayerGuideStepConditionData? npgtd) => CheckParam(npgtd);

    /// <summary>
    /// Parameters are the comparison, the number for the keys, the count needed and the greatest
    /// distance. With 1, 10, 3, 5, key 12 at distances 4, 5, 6 adds two and key 15 at distance 2
    /// adds one, which makes the three needed; key 10 is skipped.
    /// </summary>
    public bool CheckParam(NewPlayerGuideStepConditionData? npgtd)
    {
        var count = 0;
        foreach (var (key, distances) in npgtd?.m_dictpars ?? [])
        {
            if (GetIntParam(0) switch { 1 => key > GetIntParam(1), 2 => key < GetIntParam(1), 3 => key == GetIntParam(1), _ => false })
            {
                CheckDistance(distances, GetIntParam(3), ref count);
            }
        }
        // Without a dictionary the answer is false even if the count needed is 0; an empty
        // dictionary would meet that count.
        return npgtd?.m_dictpars != null && count >= GetIntParam(2);
    }

    /// <summary>
    /// Adds to the caller's count and does not reset it, so one total runs over several keys. A
    /// distance equal to the limit counts.
    /// </summary>
    public static void CheckDistance(List<float> diss, float dis, ref int count) => count += diss.Count(each => each <= dis);
}
