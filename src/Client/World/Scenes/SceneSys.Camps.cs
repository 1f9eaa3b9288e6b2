/*
 * Keeps one list of actors for each camp and answers who is an enemy, a friend or in range. The
 * handlers that Init registers for actor creation and destruction fill and empty the lists, and
 * ChangeActorCamp moves an actor between them. The list queries copy from these lists into the
 * result and then filter the copy, so a caller may change what it gets. CheckIsEnemy reads camp
 * and health from the actors themselves and does not look at the lists. Some queries clear the
 * caller's list first and others append to it, so check which before reusing one.
 */
namespace Client;

/// <summary>Who stands on which side. The lists are filled into the caller's own, so that asking each frame costs no memory.</summary>
public sealed partial class SceneSys
{
    /// <summary>
    /// Besides the dead, this rejects an actor whose life state is anything but Instantiated, so
    /// one that is registered but not in that state is left out too.
    /// </summary>
    private static readonly Predicate<SceneActor> s_isOut = static actor =>
        actor.StateType == ActorStateType.Dead || actor.State != BaseSceneActor.LifeState.Instantiated;

    private static readonly Predicate<SceneActor> s_isInvincible = static actor => actor.attributeComponent.m_isInvincible;

    private static readonly Predicate<SceneActor> s_isNoPlayer = static actor => actor is not PlayerActor;

    /// <summary>
    /// The index is the camp's number. ActorsOf tolerates a number outside the five slots, but
    /// AddOthers indexes directly, so the camps from RedCamp up to WhiteCamp need a slot here.
    /// </summary>
    private readonly List<SceneActor>[] m_sceneActors = [[], [], [], [], []];

    /// <summary>An actor is about to change sides.</summary>
    public void ChangeActorCamp(SceneActor actor, CampType oldCamp, CampType newCamp)
    {
        // Works from the camps passed in, not from the actor's own camp field. That field has to
        // match the new camp by the time the actor is destroyed, because UnregisterSceneActor
        // searches only the list of the current camp.
        ActorsOf(oldCamp)?.Remove(actor);
        Add(actor, newCamp);
    }

    /// <summary>Everyone whom an actor may fight; into <paramref name="outlist"/> when there is one.</summary>
    public List<SceneActor> GetEnemys(
        SceneActor? actor, List<SceneActor>? outlist = null, bool includeDestructible = false, bool includeInvincible = false)
    {
        outlist ??= [];
        // Cleared before the early return, so a missing or white actor yields an empty list and
        // not the last answer.
        outlist.Clear();
        if (actor == null || actor.attributeComponent.camp == CampType.WhiteCamp)
        {
            return outlist;
        }
        AddOthers(actor.attributeComponent.camp, outlist, includeDestructible);
        outlist.RemoveAll(s_isOut);
        if (!includeInvincible)
        {
            outlist.RemoveAll(s_isInvincible);
        }
        // Runs last, so the duel module is handed a list already without the dead and, unless they
        // were asked for, the invincible.
        if (MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_WeaponKingArena)
        {
            WeaponKingSys.Instance.DuelMgrModule.OpponentHandle(outlist);
        }
        return outlist;
    }

    public List<SceneActor> GetEnemysByMonsterID(CampType campType, int monsterID, List<SceneActor>? outlist = null)
    {
        outlist ??= [];
        if (campType == CampType.WhiteCamp)
        {
            return outlist;
        }
        // Marks where this call's own entries begin. With 3 entries from the caller and 4 added,
        // the loop checks indexes 6 down to 3 and leaves the first three alone.
        var first = outlist.Count;
        AddOthers(campType, outlist, true);
        for (var i = outlist.Count - 1; i >= first; i--)
        {
            // An actor without monster data gives null here, which differs from any id, so it is
            // removed. The dead stay in, as s_isOut is not applied.
            if ((outlist[i].attributeComponent.creatureData as MonsterData)?.m_ID != monsterID || outlist[i] is not NPCActor)
            {
                outlist.RemoveAt(i);
            }
        }
        return outlist;
    }

    /// <summary>
    /// Appends without clearing, but the filter covers the whole list, so dead entries the caller
    /// already had go as well. An actor of this camp finds itself among its friends.
    /// </summary>
    public List<SceneActor> GetFriends(CampType campType, List<SceneActor>? outList = null)
    {
        outList ??= [];
        outList.AddRange(ActorsOf(campType) ?? []);
        outList.RemoveAll(s_isOut);
        return outList;
    }

    /// <summary>
    /// Appends without clearing and without a filter: the dead and the invincible are included.
    /// </summary>
    public List<SceneActor> GetAllActors(List<SceneActor>? outList = null)
    {
        outList ??= [];
        foreach (var actors in m_sceneActors)
        {
            outList.AddRange(actors);
        }
        return outList;
    }

    /// <summary>Everyone within a distance on the ground, measured to their bodies.</summary>
    public List<SceneActor> GetRangeActors(SceneActor actor, float radius, List<SceneActor>? outList = null)
    {
        outList ??= [];
        outList.Clear();
        GetAllActors(outList);
        // Walks backwards so that RemoveAt shifts only entries already checked. The asking actor
        // stays in if it is listed, and a distance equal to the radius still counts as within.
        for (var i = outList.Count - 1; i >= 0; i--)
        {
            if (outList[i] != actor && actor.viewComponent.GetDistanceToView(outList[i].viewComponent, 0) > radius)
            {
                outList.RemoveAt(i);
            }
        }
        return outList;
    }

    public List<SceneActor> GetAllPlayerActor(List<SceneActor>? outList = null)
    {
        outList ??= [];
        outList.Clear();
        GetAllActors(outList);
        outList.RemoveAll(s_isNoPlayer);
        return outList;
    }

    /// <summary>Whether the hero may fight an actor.</summary>
    public bool CheckIsEnemy(SceneActor? target) => CheckIsEnemy(target, ActorManager.Instance.GetHeroActor());

    /// <summary>
    /// A missing actor, a white camp on either side, equal camps or health at 0 or below all give
    /// false. Unlike GetEnemys, black needs no flag here.
    /// </summary>
    public bool CheckIsEnemy(SceneActor? targetA, SceneActor? targetB) =>
        targetA?.attributeComponent is { camp: not CampType.WhiteCamp } one && targetB?.attributeComponent is { camp: not CampType.WhiteCamp } other
        && one.camp != other.camp && one.creatureData.m_currentHP > 0 && other.creatureData.m_currentHP > 0;

    public bool CheckIsMyPet(SceneActor? target) => target?.attributeComponent.m_PetData?.m_carriaerRid == CAccMgr.Instance.RID;

    /// <summary>
    /// On a PVP map the Lua system decides; if that system is missing, the comparison with true
    /// turns null into false.
    /// </summary>
    public bool CheckIsTeamMate(SceneActor target) => MapMgr.Instance.CurrentMapType == enPworldMapType.enPworldMapType_PVP
        ? LuaRootSys.Instance.GetLuaSystem("ZhengBaSys")?.GetLuaBoolData("CheckIsMate", target.m_SerialID) == true
        : TeamSys.Instance.CheckIsTeamMate(target.m_SerialID);

    /// <summary>A team mate, or a member of the hero's guild; a contest knows only team mates.</summary>
    public bool CheckIsFriend(SceneActor target) =>
        CheckIsTeamMate(target)
        || (MapMgr.Instance.CurrentMapType != enPworldMapType.enPworldMapType_PVP && GuildSys.Instance.GetGuildName() is { Length: > 0 } guild
            && target.attributeComponent.scenePlayerData?.m_GuildName == guild);

    private void RegisterSceneActor(BaseSceneActor created)
    {
        if (created is SceneActor actor)
        {
            Add(actor, actor.attributeComponent.camp);
        }
    }

    /// <summary>
    /// Undoes RegisterSceneActor and also drops the monster's serial id, so that GetSerialList
    /// stops naming an actor that is gone.
    /// </summary>
    private void UnregisterSceneActor(BaseSceneActor destroyed)
    {
        if (destroyed is not SceneActor actor)
        {
            return;
        }
        ActorsOf(actor.attributeComponent.camp)?.Remove(actor);
        if (actor is NPCActor && actor.attributeComponent.creatureData is MonsterData monster)
        {
            RemoveSerialByID(monster.m_ID, (int)actor.m_SerialID);
        }
    }

    private List<SceneActor>? ActorsOf(CampType camp) => m_sceneActors.ElementAtOrDefault((int)camp);

    /// <summary>
    /// IgnoreDamage is read only at this moment; a later change of it neither adds nor removes the
    /// actor. The Contains test keeps an actor from appearing twice in query results.
    /// </summary>
    private void Add(SceneActor actor, CampType camp)
    {
        if (!actor.attributeComponent.IgnoreDamage && ActorsOf(camp) is { } actors && !actors.Contains(actor))
        {
            actors.Add(actor);
        }
    }

    /// <summary>All that an actor of a camp may be up against; black are things to break.</summary>
    private void AddOthers(CampType own, List<SceneActor> outlist, bool withDestructible)
    {
        // Relies on the order of the enum: the loop ends before WhiteCamp, so white actors are
        // never added.
        for (var camp = CampType.RedCamp; camp < CampType.WhiteCamp; camp++)
        {
            if (camp != own && (withDestructible || camp != CampType.BlackCamp))
            {
                outlist.AddRange(m_sceneActors[(int)camp]);
            }
        }
    }
}
