/*
 * Creates, names and removes the single companion who walks with the hero during a task.
 * StartEscort is the way in: it only renews the title if the scene already has data for the task's
 * NPC, and otherwise replaces the old companion with a new one behind the hero. The methods share
 * _companion, which CloseEscort empties after taking the actor out of the scene.
 */
namespace Client;

/// <summary>Somebody who follows the hero for a task. Only this client knows of him.</summary>
[RegisterSystem(typeof(TaskEscortSys), isInitNeed: false)]
public sealed class TaskEscortSys : TCoreSystem<TaskEscortSys>, IInitializeable, IUpdateable, IResetable
{
    private const int TitleText = 2217;
    private const float Behind = 2;

    /// <summary>
    /// The default value means that nobody follows.
    /// </summary>
    private KeptActor<NPCActor> _companion;

    public NPCActor? m_npcActor => _companion.Actor;

    private static SceneActor? Hero => ActorManager.Instance?.GetHeroActor();

    public void Init() { }

    public void Update() { }

    /// <summary>
    /// Only forgets him; CloseEscort is what destroys the actor.
    /// </summary>
    public void Reset() => _companion = default;

    public void StartEscort(Task? task)
    {
        if (task == null)
        {
            return;
        }
        if (SceneSys.Instance.propManager?.GetSceneTableData(task.param_1) != null)
        {
            RefreshTitle();
        }
        else if (GetTaskEscortNpcData(task) is { } data)
        {
            // Comes after the data is found, so an unknown monster leaves the old companion alone,
            // and before the new one is made, because _companion holds only one.
            CloseEscort();
            CreateEscortMonster(data);
            RefreshTitle();
        }
    }

    /// <summary>Null when he is there already, or unknown.</summary>
    public CreateMonsterParam? GetTaskEscortNpcData(Task task) =>
        TableLoader.Instance.Find<ResMonster>(task.param_1) is not { } monster || SceneSys.Instance.propManager?.GetSceneTableData(monster.ID) != null
            ? null : new()
            {
                m_AsyncLoading = false,
                m_monsterData = new MonsterData(monster.ID, 1, 1, 1, 1, false),
                m_Position = GetEscortNpcPostion(),
                m_Scale = Vector3.One,
                m_Rotation = Hero?.viewComponent.EulerAngle ?? default,
                m_PrefabID = (uint)monster.ID,
                m_pointType = PointType.PT_Table_NPC,
                m_campType = CampType.WhiteCamp,
                m_SerialID = monster.ID + task.ID,
                m_isSupportNetWork = true,
                m_IsAuthorizedActor = true,
                m_parent = Hero,
            };

    /// <summary>
    /// Two units behind the hero: at (10, 0, 5) and facing (0, 0, 1), the place is (10, 0, 3).
    /// Without a hero it is the origin.
    /// </summary>
    public Vector3 GetEscortNpcPostion() => Hero?.viewComponent is { } hero ? hero.position - (Behind * hero.forward) : default;

    public void CreateEscortMonster(CreateMonsterParam? data)
    {
        if (data != null)
        {
            _companion = new(GameActorManager.ThisInstance.CreateMonster(data));
        }
    }

    public void RefreshTitle()
    {
        // Needs both actors, because the title holds the hero's name and then the companion's.
        if (m_npcActor?.attributeComponent is { } npc && Hero is { } hero)
        {
            npc.m_escortTitle = TextData.GetText(TitleText, hero.attributeComponent.creatureData.m_name, npc.creatureData.m_name);
            EventSys.Instance.AddEvent(Event.RefreshActorName, m_npcActor, null);
        }
    }

    public void CloseEscort()
    {
        if (m_npcActor is { } npc)
        {
            // Read before Destroy, while the actor's components can still be relied on.
            var placed = npc.attributeComponent?.sceneTableData?.m_sceneNPC;
            ActorManager.Instance.Destroy(npc.m_SerialID, true);
            if (placed != null)
            {
                // Scene data left behind would make StartEscort believe that he is still there,
                // and it would create nobody.
                SceneSys.Instance.propManager?.RemoveSceneTableData(placed.monsterID);
            }
        }
        _companion = default;
    }
}
